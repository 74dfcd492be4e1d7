/*
 * Draws one place of a shelf: a book of the given size with a slot for text beneath it. Word books
 * and other books receive the same prepared props, so both kinds act alike here. In editing mode a
 * pressable layer covers the book and takes its taps, and the slot shows the name; otherwise the
 * slot marks the book studied last or stays empty.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { bookTitle } from '@/data/views/BookButton';
import { BookCard } from '@/data/views/BookCard';
import { WordBookCard } from './WordBookCard';

type BookShelfCardProps = {
  bookId: string;
  title?: unknown;
  /** Names a book without a title. */
  subtitle?: unknown;
  cover?: unknown;
  isWordBook: boolean;
  cardWidth: number;
  cardHeight: number;
  onPress: () => void;
  /** The one studied last. */
  isRecent: boolean;
  isEditing: boolean;
  isSelected: boolean;
  onToggleSelect: () => void;
  /**
   * Handed on to the card alone; the name under the book is worked out without a fallback.
   */
  allowTitleFallback: boolean;
  labelSlotStyle?: { marginTop: number; minHeight: number };
  bookNameTextStyle?: { fontSize: number; lineHeight: number };
  recentLabelTextStyle?: { fontSize: number; lineHeight: number };
};

/** A place on the shelf: the book, and below it room for a line or two. */
export function BookShelfCard(props: BookShelfCardProps) {
  const { bookId, cover, isWordBook, allowTitleFallback, onPress, isEditing, isRecent } = props;
  const { colors, dark } = useAppTheme();
  // An empty result for the title lets the subtitle step in; if both are empty, the name is empty
  // too.
  const name = bookTitle(props.title, false) || bookTitle(props.subtitle, false);
  // Number() and || 0 turn a missing or unreadable size into 0, and the maximum lifts it to 1: NaN
  // gives 1, -5 gives 1, 120 stays 120.
  const width = Math.max(1, Number(props.cardWidth) || 0);
  const height = Math.max(1, Number(props.cardHeight) || 0);
  // Without onPress the book can't be opened while editing; the Selection layer reports the taps
  // instead.
  const book = {
    bookId,
    cover,
    title: name,
    allowTitleFallback,
    width,
    height,
    onPress: isEditing ? undefined : onPress,
  };
  return (
    <View style={[styles.place, { width }]}>
      <View style={{ width, height }}>
        {isWordBook ? (
          <WordBookCard {...book} />
        ) : (
          <BookCard {...book} showBottomOverlayGradient={false} titleBottomInset={0.05 * width} />
        )}
        {isEditing ? <Selection isSelected={props.isSelected} onToggle={props.onToggleSelect} /> : null}
      </View>
      <View style={[styles.labelSlot, props.labelSlotStyle]}>
        {isEditing ? (
          <Label numberOfLines={2} style={[styles.name, { color: colors.onSurface }, props.bookNameTextStyle]}>
            {name}
          </Label>
        ) : isRecent ? (
          <Label style={[styles.recent, { color: dark ? '#D9DEEF' : '#49454E' }, props.recentLabelTextStyle]}>
            最近学习
          </Label>
        ) : null}
      </View>
    </View>
  );
}

/** Lies over the whole book. */
const Selection = ({ isSelected, onToggle }: { isSelected: boolean; onToggle: () => void }) => (
  <Pressable
    role="button"
    aria-label={isSelected ? '取消选择书籍' : '选择书籍'}
    onPress={onToggle}
    style={[StyleSheet.absoluteFill, styles.layer, isSelected && styles.chosenLayer]}
  >
    <View style={[styles.mark, isSelected && styles.chosenMark]}>
      {isSelected ? <Label style={styles.tick}>✓</Label> : null}
    </View>
  </Pressable>
);

const SKY = '#0EA5E9';

/**
 * The label slot's 36 are two name lines of 18, so the place keeps its height whether or not there
 * is text. A chosen layer has a border of 2, from whose inner edge the mark is placed: 2 + 6
 * equals the 8 of the plain mark, so it doesn't jump. The layer's fill is SKY written as decimals,
 * so change both together.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center' },
  layer: { borderRadius: 4 },
  chosenLayer: { borderWidth: 2, borderColor: SKY, backgroundColor: 'rgba(14, 165, 233, 0.16)' },
  mark: {
    position: 'absolute',
    top: 8,
    right: 8,
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: '#FFFFFF',
    backgroundColor: 'rgba(255, 255, 255, 0.35)',
    boxShadow: '0 0 4px rgba(0, 0, 0, 0.4)', // white covers have it too
    alignItems: 'center',
    justifyContent: 'center',
  },
  chosenMark: { top: 6, right: 6, borderColor: SKY, backgroundColor: SKY },
  tick: { fontSize: 12, lineHeight: 16, fontWeight: '800', color: '#FFFFFF' },
  labelSlot: { alignSelf: 'stretch', marginTop: 8, minHeight: 36 },
  name: { fontSize: 14, lineHeight: 18, textAlign: 'center' },
  recent: { fontSize: 10, lineHeight: 14 },
});
