/*
 * Shows a dialog that lists the review books with their progress and reports the one chosen.
 * `ReviewPicker` controls the window and hands all else to `Choice`, which works out each row from
 * the book and the shared progress records. The dialog keeps no state of its own: the parent owns
 * `visible` and must change it on both closing and choosing.
 */
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import type { ReviewBook } from '@/data/books/reviewRules';
import type { ProgressItem } from '@/data/courses/progressRecords';
import { formatDateTitle } from '../bookDates';
import { useReviewColors } from '../colors';
import { getReviewBookCompletedCount, getReviewBookItemCount } from '../reviewPractice';

/**
 * The books are listed in the order given, and their ids must differ, as they are the row keys.
 */
type Props = {
  books: readonly ReviewBook[];
  progress: readonly ProgressItem[];
  /**
   * Called by the window, by a press on the veil and by the header alike.
   */
  onClose: () => void;
  /**
   * Choosing does not call `onClose`, so the handler has to hide the dialog itself.
   */
  onChoose: (book: ReviewBook) => void;
};

/** Asks which day's words to review, if several days are due. */
export const ReviewPicker = ({ visible, ...choice }: Props & { visible: boolean }) => (
  <DialogWindow visible={visible} title="选择复习计划" onClose={choice.onClose}>
    <Choice {...choice} />
  </DialogWindow>
);

/**
 * Lists one row per book, including finished ones, which stay pressable so that a day can be
 * practised again.
 */
function Choice({ books, progress, onClose, onChoose }: Props) {
  const { colors } = useAppTheme();
  const { done } = useReviewColors();
  return (
    <DialogCard onVeilPress={onClose} style={styles.card}>
      <DialogHeader title="选择复习计划" onClose={onClose} />
      <ScrollView contentContainerStyle={styles.list}>
        <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>选择要复习的日期</Label>
        {books.map((book) => {
          // Both numbers are worked out anew on each render, so a row follows changes in
          // `progress`.
          const [practised, total] = [getReviewBookCompletedCount(book, progress), getReviewBookItemCount(book)];
          // Without the check for a total above 0, an empty book would count as done, because 0 >=
          // 0. With 12 of 12 practised a row is marked as done, with 11 of 12 it is not.
          const isDone = total > 0 && practised >= total;
          const day = formatDateTitle(book.date);
          return (
            <Pressable
              key={book.id}
              role="button"
              aria-label={`${day} ${practised}/${total}`}
              onPress={() => onChoose(book)}
              style={whenPressed([styles.row, { borderColor: colors.outlineVariant }])}
            >
              <View style={styles.texts}>
                <Label style={[styles.day, { color: colors.onSurface }]}>{day}</Label>
                <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>
                  {practised}/{total}
                </Label>
              </View>
              {isDone && <Label style={[styles.small, { color: done }]}>已完成</Label>}
              <Icon name="chevron-right" size={20} color={colors.onSurfaceVariant} />
            </Pressable>
          );
        })}
      </ScrollView>
    </DialogCard>
  );
}

/**
 * `texts` takes the free width, which keeps the mark and the arrow at the right edge of each row.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 460 },
  list: { padding: 20, gap: 10 },
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 14,
    borderWidth: 1,
    borderRadius: 14,
  },
  texts: { flex: 1, gap: 2 },
  day: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  small: { fontSize: 13, lineHeight: 18 },
});
