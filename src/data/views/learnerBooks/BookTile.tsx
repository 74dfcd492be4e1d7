/*
 * Draws a book cover as a button: a picture fills the box and three centred texts lie over it,
 * namely a title, a count in a badge and a label. The kind picks the picture and the text colours
 * through useBookLook, while the theme gives the surface behind them. Letters and gaps follow
 * scale but stop at a least size. The box itself keeps its 200 by 261 unless the caller's style
 * changes it, so scale and style have to be chosen together.
 */
import { Image, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { Label } from '@/app/components/Label';
import { type BookKind, useBookLook } from './looks';

type BookTileProps = {
  kind: BookKind;
  title: string;
  count: string;
  label: string;
  onPress: () => void;
  scale?: number;
  style?: StyleProp<ViewStyle>;
};

/** A learner's book on a shelf. */
export function BookTile({ kind, title, count, label, onPress, scale: givenScale = 1, style }: BookTileProps) {
  const { colors } = useAppTheme();
  const { picture, card } = useBookLook(kind);
  // NaN or an infinite scale counts as 1, as it would otherwise reach the font sizes and corner
  // radii.
  const scale = Number.isFinite(givenScale) ? givenScale : 1;
  // Rounds the scaled size, then applies the lower bound: at scale 0.5, size(18, 10) rounds to 9
  // and gives 10, while size(24, 10) gives 12.
  const size = (drawn: number, least: number) => Math.max(least, Math.round(drawn * scale));
  const letters = (drawn: number) => {
    // Letters never fall below 12, and the line height follows the bounded size: 22 at scale 0.5
    // gives 11, so 12 is used with a line height of 16.
    const fontSize = size(drawn, 12);
    return { fontSize, lineHeight: Math.round(fontSize * 1.3) };
  };
  // As round as the corners in the picture, so that no white background shows.
  const spine = { borderTopLeftRadius: 22 * scale, borderBottomLeftRadius: 22 * scale };
  const pages = { borderTopRightRadius: 14 * scale, borderBottomRightRadius: 6 * scale };
  return (
    <Pressable
      role="button"
      aria-label={`${title}，${count}`}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        spine,
        pages,
        { backgroundColor: colors.surface },
        pressed && styles.pressed,
        style,
      ]}
    >
      <Image source={picture} fadeDuration={0} resizeMode="contain" style={styles.picture} />
      <View style={[styles.texts, { paddingHorizontal: size(18, 10) }]}>
        <Label numberOfLines={2} style={[styles.title, letters(22), { color: card.title }]}>
          {title}
        </Label>
        <View
          style={{
            marginTop: size(16, 8),
            marginBottom: size(24, 10),
            paddingHorizontal: size(20, 10),
            paddingVertical: size(8, 6),
            borderRadius: size(20, 12),
            backgroundColor: card.countBadgeBg,
          }}
        >
          <Label numberOfLines={1} style={[styles.count, letters(14), { color: card.countBadgeText }]}>
            {count}
          </Label>
        </View>
        <Label numberOfLines={1} style={[letters(16), { color: card.label }]}>
          {label}
        </Label>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { width: 200, height: 261, overflow: 'hidden' },
  pressed: { opacity: 0.8 },
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  // The middle of the cover, between the spine and the pages.
  texts: { flex: 1, alignItems: 'center', justifyContent: 'center', marginLeft: '9%', marginBottom: '10%' },
  title: { fontWeight: '700', textAlign: 'center' },
  count: { fontWeight: '600' },
});
