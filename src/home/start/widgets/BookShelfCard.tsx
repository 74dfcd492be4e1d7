/*
 * Draws one book of the shelf, as a word book or an ordinary one, with a badge on the book studied
 * last. While the shelf is being edited, a layer over the cover takes the taps and selects the
 * book instead of opening it, and the book's name appears below. The card keeps no state: the
 * selection comes in through the props and changes through `onToggleSelect`.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { bookTitle } from '@/data/views/BookButton';
import { BookCard } from '@/data/views/BookCard';
import { CHOICE } from '../colors';
import { WordBookCard } from './WordBookCard';

type BookShelfCardProps = {
  bookId: string;
  /**
   * Unknown because it comes from catalogue data; `bookTitle` turns it into text.
   */
  title?: unknown;
  /** The name shown when the book has no title. */
  subtitle?: unknown;
  cover?: unknown;
  /**
   * Chooses the component that draws the cover; both get the same props.
   */
  isWordBook: boolean;
  cardWidth: number;
  cardHeight: number;
  /**
   * Not called while the shelf is being edited.
   */
  onPress: () => void;
  /** Marks the book that was studied last (最近学习). */
  isRecent: boolean;
  isEditing: boolean;
  /**
   * Has an effect only during editing, like `onToggleSelect`.
   */
  isSelected: boolean;
  onToggleSelect: () => void;
  allowTitleFallback: boolean;
};

export function BookShelfCard(props: BookShelfCardProps) {
  const { bookId, cover, isWordBook, allowTitleFallback, onPress, isEditing, isRecent } = props;
  const { colors } = useAppTheme();
  // One name serves the cover, the label of the selection layer and the line below the book, so
  // they always agree.
  const name = bookTitle(props.title, false) || bookTitle(props.subtitle, false);
  // A width that isn't a number becomes 0 and then 1, so the cover never gets a size of zero or
  // less. The same goes for the height.
  const width = Math.max(1, Number(props.cardWidth) || 0);
  const height = Math.max(1, Number(props.cardHeight) || 0);
  // The inset grows with the cover: a height of 200 keeps the lowest 44 free of the title. Without
  // `onPress` the book itself doesn't react during editing.
  const book = {
    bookId,
    cover,
    title: name,
    allowTitleFallback,
    width,
    height,
    titleBottomInset: 0.22 * height, // above the icons at the lower edge
    onPress: isEditing ? undefined : onPress,
  };
  // The inner view has exactly the size of the cover, and the badge and the selection layer are
  // placed against it. The name stands outside, so it adds to the card's height without stretching
  // the layer. The layer comes last in order to lie above the cover and the badge.
  return (
    <View style={{ width }}>
      <View style={{ width, height }}>
        {isWordBook ? <WordBookCard {...book} /> : <BookCard {...book} showBottomOverlayGradient={false} />}
        {isRecent ? (
          <View style={[styles.recent, { backgroundColor: colors.primary }]}>
            <Label style={[styles.recentText, { color: colors.onPrimary }]}>最近学习</Label>
          </View>
        ) : null}
        {isEditing ? <Selection name={name} isSelected={props.isSelected} onToggle={props.onToggleSelect} /> : null}
      </View>
      {isEditing ? (
        <Label numberOfLines={2} style={[styles.name, { color: colors.onSurface }]}>
          {name}
        </Label>
      ) : null}
    </View>
  );
}

/**
 * `name` isn't drawn here; it completes the label for screen readers, which also says whether a
 * tap selects or deselects.
 */
type SelectionProps = { name: string; isSelected: boolean; onToggle: () => void };

/** Covers the whole book, so that a tap anywhere selects it. */
const Selection = ({ name, isSelected, onToggle }: SelectionProps) => (
  <Pressable
    role="button"
    aria-label={`${isSelected ? '取消选择书籍' : '选择书籍'}：${name}`}
    onPress={onToggle}
    style={({ pressed }) => [
      StyleSheet.absoluteFill,
      styles.layer,
      isSelected && styles.chosenLayer,
      pressed && styles.pressedLayer,
    ]}
  >
    <View style={[styles.mark, isSelected && styles.chosenMark]}>
      {isSelected ? <Label style={styles.tick}>✓</Label> : null}
    </View>
  </Pressable>
);

/**
 * `chosenMark` moves from 8 to 6 because the chosen layer has a border 2 wide, and absolute
 * positions count from inside the border: 6 + 2 leaves the mark where it was. `recent` ignores
 * touches, so a tap on the badge still opens the book below it.
 */
const styles = StyleSheet.create({
  layer: { width: '100%', borderRadius: 4 },
  chosenLayer: { borderWidth: 2, borderColor: CHOICE.chosen, backgroundColor: CHOICE.chosenLayer },
  pressedLayer: { backgroundColor: CHOICE.pressedLayer },
  mark: {
    position: 'absolute',
    top: 8,
    right: 8,
    width: 24,
    height: 24,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: CHOICE.markEdge,
    backgroundColor: CHOICE.mark,
    boxShadow: '0 0 4px rgba(0, 0, 0, 0.4)', // makes the mark visible on white covers
    alignItems: 'center',
    justifyContent: 'center',
  },
  chosenMark: { top: 6, right: 6, borderColor: CHOICE.chosen, backgroundColor: CHOICE.chosen },
  tick: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: ON_MAIN },
  name: { marginTop: 8, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  recent: { position: 'absolute', left: 6, bottom: 6, paddingHorizontal: 7, borderRadius: 8, pointerEvents: 'none' },
  recentText: { fontSize: 12, lineHeight: 22, fontWeight: '600' },
});
