/*
 * Draws one review book as a card: a header with its date, age, progress and two buttons, and
 * below it, when expanded, a row for each word. The card keeps no state: the parent passes in
 * whether it is expanded and how many words are completed, and presses go back through the two
 * callbacks. From the count it derives whether the book is done, which decides on the stripe, the
 * badge, the stamp and the look and wording of the review button.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsMobile } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { clamp, firstNonEmpty, type JsonRecord, toText } from '@/app/values/values';
import type { ReviewBook } from '@/data/books/reviewRules';
import { getDaysAgo } from '@/data/books/reviewRules';
import { formatDateTitle, formatDaysAgoText } from '../bookDates';
import { DONE_BADGE, useReviewColors } from '../colors';

type Props = {
  book: ReviewBook;
  expanded: boolean;
  completedCount: number;
  onToggle: (bookId: string) => void;
  /**
   * Gets the whole book rather than its id, since the lesson is built from the book's items.
   */
  onStartReview: (book: ReviewBook) => void;
};

/**
 * Limits the preview in a wide card. A longer book gets an ellipsis after the tags, so 3 words
 * show none and 4 words do.
 */
const WORDS_SHOWN = 3;

/** Where a word was learned: "Book A / Unit 1". */
function sourceOf({ bookName, courseContent }: JsonRecord): string {
  const book = toText(bookName);
  // Without a book name the result is empty, even if there is a unit, and the row then leaves the
  // source out. An empty unit is dropped together with its separator, so "Book A" stays "Book A".
  // `replace` with a string removes only the first match.
  return book && [book, toText(courseContent)].filter(Boolean).join(' / ').replace('的内容', '');
}

/** The words of one day, which can be expanded. */
export function ReviewBookListItem({ book, expanded, completedCount, onToggle, onStartReview }: Props) {
  const { colors } = useAppTheme();
  const { done } = useReviewColors();
  // On mobile the second line of the header holds just the count: the preview tags, the ellipsis
  // and the stamp are left out.
  const isWide = !useIsMobile();
  // Read as loose records, because the expanded rows look for each text under two names: `english`
  // or `word`, and `chinese` or `translation`.
  const items = book.items as readonly JsonRecord[];
  const total = items.length;
  // A count that isn't a number becomes 0, and the result stays between 0 and the total: for 5
  // words, a count of 7 shows as 5/5.
  const practised = clamp(Number(completedCount) || 0, 0, total);
  // Without the first condition an empty book would be done, since 0 of 0 passes the comparison.
  const isDone = total > 0 && practised >= total;
  // Also part of both buttons' accessibility labels, which would otherwise sound the same on every
  // card.
  const title = formatDateTitle(book.date);
  // Cuts to three items before the empty texts are filtered out below. If the second of four words
  // has no English, two tags appear, and the fourth word doesn't move up.
  const words = items.slice(0, WORDS_SHOWN).map(({ english }) => toText(english));
  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
      {isDone && <View style={[styles.done, { backgroundColor: done }]} />}
      {isDone && isWide && (
        <View aria-hidden pointerEvents="none" style={[styles.stamp, { borderColor: done }]}>
          <Label style={[styles.stampText, { color: done }]}>已完成</Label>
        </View>
      )}
      <View style={styles.header}>
        <View style={styles.texts}>
          <View style={styles.line}>
            <Label numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
              {title}
            </Label>
            <Tag
              text={formatDaysAgoText(getDaysAgo(book.date))}
              ink={colors.onSurfaceVariant}
              ground={colors.surfaceVariant}
            />
            {isDone && <Tag text="已完成" ink={done} ground={DONE_BADGE.background} />}
          </View>
          <View style={[styles.line, styles.words, isDone && isWide && styles.besideStamp]}>
            <Label style={[styles.small, styles.whole, { color: colors.onSurfaceVariant }]}>
              {practised > 0 ? `${practised}/${total}` : total} 个单词
            </Label>
            {isWide &&
              words
                .filter(Boolean)
                .map((word, place) => (
                  <Tag key={place} text={word} ink={colors.onSurfaceVariant} ground={colors.surfaceVariant} />
                ))}
            {isWide && total > WORDS_SHOWN && <Label style={{ color: colors.onSurfaceVariant }}>...</Label>}
          </View>
        </View>
        <Pressable
          role="button"
          aria-label={`${isDone ? '再复习' : '立即复习'} ${title}`}
          onPress={() => onStartReview(book)}
          style={whenPressed([
            styles.start,
            isDone ? { borderWidth: 1, borderColor: colors.outline } : { backgroundColor: colors.primary },
          ])}
        >
          <Label style={[styles.startText, { color: isDone ? colors.onSurface : colors.onPrimary }]}>
            {isDone ? '再复习' : '立即复习'}
          </Label>
        </Pressable>
        <Pressable
          role="button"
          aria-label={`${expanded ? '收起' : '展开'} ${title}`}
          aria-expanded={expanded}
          hitSlop={8}
          onPress={() => onToggle(book.id)}
          style={whenPressed()}
        >
          <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={26} color={colors.onSurfaceVariant} />
        </Pressable>
      </View>
      {expanded &&
        items.map((item, place) => (
          <View key={toText(item.id) || place} style={[styles.word, { borderColor: colors.outlineVariant }]}>
            <Label style={[styles.english, { color: colors.onSurface }]}>
              {firstNonEmpty(item.english, item.word)}
            </Label>
            {firstNonEmpty(item.chinese, item.translation) !== '' && (
              <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>
                {firstNonEmpty(item.chinese, item.translation)}
              </Label>
            )}
            {sourceOf(item) !== '' && (
              <Label numberOfLines={1} style={[styles.small, { color: colors.onSurfaceVariant }]}>
                {sourceOf(item)}
              </Label>
            )}
          </View>
        ))}
    </View>
  );
}

/**
 * The caller chooses both colours, so one shape serves the age, the done badge and the preview
 * words. It may shrink, and text that doesn't fit its single line is cut off.
 */
const Tag = ({ text, ink, ground }: { text: string; ink: string; ground: string }) => (
  <View style={[styles.tag, { backgroundColor: ground }]}>
    <Label numberOfLines={1} style={[styles.small, { color: ink }]}>
      {text}
    </Label>
  </View>
);

/**
 * `card` clips its children, so the `done` stripe follows the rounded corners. `stamp` is
 * positioned absolutely and takes up no room: it covers the strip from 148 to 220 from the card's
 * right edge, and `besideStamp` pads the line of words to keep them clear of it. `words` turns off
 * the wrapping that `line` turns on, so it must come after `line` in a style array, where later
 * entries win.
 */
const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 18, overflow: 'hidden' },
  done: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4 },
  stamp: {
    position: 'absolute',
    top: 8,
    right: 148,
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3,
    borderRadius: 36,
    opacity: 0.45,
    transform: [{ rotate: '-14deg' }],
  },
  stampText: { fontSize: 16, lineHeight: 22, fontWeight: '800' },
  header: { minHeight: 88, flexDirection: 'row', alignItems: 'center', gap: 10, padding: 16 },
  texts: { flex: 1, gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 8 },
  words: { flexWrap: 'nowrap' },
  besideStamp: { paddingRight: 88 },
  title: { fontSize: 19, lineHeight: 26, fontWeight: '700' },
  tag: { flexShrink: 1, maxWidth: 160, paddingHorizontal: 8, paddingVertical: 3, borderRadius: 8 },
  small: { fontSize: 12, lineHeight: 16 },
  whole: { flexShrink: 0 }, // long sentences beside it shrink instead
  text: { fontSize: 14, lineHeight: 20 },
  start: { minHeight: 40, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 20 },
  startText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  word: { gap: 2, paddingHorizontal: 16, paddingVertical: 12, borderTopWidth: 1 },
  english: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
});
