/*
 * Draws a small book as an SVG, with a cover colour, page style and white symbol that depend on
 * the book type. `LOOKS` holds what differs between the types, and `ShelfBookIcon` draws the shape
 * they share around it.
 */
import Svg, { Defs, G, LinearGradient, Line, Path, Rect, Stop } from 'react-native-svg';

/**
 * `face` runs from the top left corner of the cover to the bottom right. Without `pages` only the
 * cover is drawn.
 */
type Look = {
  face: readonly [from: string, to: string];
  /** Where the book's pages show: behind its cover, or as an edge below the cover. */
  pages?: 'behind' | 'below';
  symbol: React.ReactNode;
};

/**
 * Spread into a path first, so that props after it win, as with the red cross in the mistake
 * symbol.
 */
const stroke = { stroke: '#FFFFFF', strokeWidth: 3.5, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/**
 * `satisfies` checks each entry but keeps the exact keys, from which `BookIconType` is derived; a
 * new entry extends that type by itself.
 */
const LOOKS = {
  review: {
    face: ['#B48BFF', '#7047E8'],
    symbol: <Path d="M27 24h20M27 32h12M28 44l5 5 11-11" {...stroke} fill="none" />,
  },
  mistake: {
    face: ['#FF7B61', '#F43F32'],
    pages: 'behind',
    symbol: (
      <>
        <Path d="M27 23h20M27 31h12" {...stroke} fill="none" />
        <Path d="M41 36a9 9 0 1 1 0 18a9 9 0 1 1 0-18z" fill="#FFFFFF" />
        <Path d="M37.5 41.5l7 7M44.5 41.5l-7 7" {...stroke} stroke="#F43F32" strokeWidth={2.5} />
      </>
    ),
  },
  favorite: {
    face: ['#FFD66B', '#F5A000'],
    pages: 'below',
    symbol: <Path d="M37 21l4.4 9 9.9 1.4-7.2 7 1.7 9.8-8.8-4.6-8.8 4.6 1.7-9.8-7.2-7 9.9-1.4z" fill="#FFFFFF" />,
  },
  mastered: {
    face: ['#5DE1BD', '#10A77B'],
    pages: 'below',
    symbol: <Path d="M27 25h20M27 34h20M27 43h12" {...stroke} fill="none" />,
  },
} satisfies Record<string, Look>;

export type BookIconType = keyof typeof LOOKS;

/**
 * All coordinates refer to the 72 by 72 viewBox, so `size` scales the whole drawing.
 */
export function ShelfBookIcon({ iconType, size = 64 }: { iconType: BookIconType; size?: number }) {
  // The `Look` annotation allows `pages` to be read although some entries leave it out.
  const { face, pages, symbol }: Look = LOOKS[iconType];
  // The ids contain the type because SVG ids are shared across a web page: with fixed ids, one
  // icon could be filled with another's gradient.
  const [bookId, shineId] = [`books-${iconType}-book`, `books-${iconType}-shine`];
  // Later shapes cover earlier ones, so pages come first and the symbol last. The lower pages end
  // at 66 and the cover at 62, which leaves an edge of 4 visible.
  return (
    <Svg width={size} height={size} viewBox="0 0 72 72">
      <Defs>
        <LinearGradient id={bookId} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor={face[0]} />
          <Stop offset="1" stopColor={face[1]} />
        </LinearGradient>
        <LinearGradient id={shineId} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#FFFFFF" stopOpacity="0.35" />
          <Stop offset="0.6" stopColor="#FFFFFF" stopOpacity="0" />
        </LinearGradient>
      </Defs>
      {pages === 'behind' && (
        <G fill={face[0]}>
          <Rect x={18} y={8} width={44} height={54} rx={8} opacity={0.35} transform="rotate(8 40 35)" />
          <Rect x={16} y={8} width={44} height={54} rx={8} opacity={0.55} transform="rotate(4 38 35)" />
        </G>
      )}
      {pages === 'below' && <Rect x={14} y={14} width={44} height={52} rx={8} fill={face[1]} opacity={0.7} />}
      <Rect x={14} y={8} width={44} height={54} rx={8} fill={`url(#${bookId})`} />
      <Rect x={14} y={8} width={44} height={54} rx={8} fill={`url(#${shineId})`} />
      <Line x1={20.5} y1={10} x2={20.5} y2={60} stroke="#FFFFFF" strokeOpacity={0.4} strokeWidth={1.5} />
      {symbol}
    </Svg>
  );
}
