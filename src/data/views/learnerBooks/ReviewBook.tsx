// No page uses this file yet (see knip.config.ts).

import { StyleSheet, View } from 'react-native';
import { DialogWindow, useLast } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { getDaysAgo, type ReviewBook } from '@/data/books/reviewRules';
import { BookItem } from './BookItem';
import { BookPanel } from './BookPanel';
import { BookTile } from './BookTile';
import { ageName, dayOf, monthAndDay, withWeekday } from './dates';
import { useBookLook } from './looks';

type ReviewBookCardProps = { book: ReviewBook; onPress: (book: ReviewBook) => void };

/**
 * The title is the date and, for past days, the age: one day ago on 9 May reads "5月9日 昨天". A book
 * of today, with daysAgo 0, shows the date alone.
 */
export function ReviewBookCard({ book, onPress }: ReviewBookCardProps) {
  // Null for an unreadable date, which then drops out of the title.
  const day = dayOf(book.date);
  const daysAgo = getDaysAgo(book.date);
  return (
    <BookTile
      kind="review"
      title={[day && monthAndDay(day), daysAgo > 0 && ageName(daysAgo)].filter(Boolean).join(' ')}
      count={`${book.items.length} 个内容`}
      label="复习本"
      onPress={() => onPress(book)}
    />
  );
}

/**
 * The book may be null while the dialog is closed.
 */
type ReviewBookModalProps = {
  visible: boolean;
  book: ReviewBook | null;
  onClose: () => void;
  /**
   * The mode is fixed to one value, so callers need no other branch.
   */
  onStartReview?: (book: ReviewBook, mode: 'wordMode') => void;
};

/**
 * Shows a review book with its items and a button to study them. Visibility follows the given
 * book, whereas the content comes from useLast, so the dialog can still be drawn once the book is
 * null.
 */
export function ReviewBookModal({ visible, book: givenBook, onClose, onStartReview }: ReviewBookModalProps) {
  const book = useLast(givenBook);
  // Has to stay above the early return, since React needs the same hooks in the same order at each
  // render.
  const { panel } = useBookLook('review');
  if (!book) return null;
  const day = dayOf(book.date);
  const title = day ? withWeekday(day) : '';
  // Passes on the book first and closes afterwards, even when there is no onStartReview.
  const start = () => {
    onStartReview?.(book, 'wordMode');
    onClose();
  };
  // An empty book shows the empty note and has no start button. The subtitle uses ageName, which
  // has no word for today, so 0 days reads 0天前.
  return (
    <DialogWindow visible={visible && Boolean(givenBook)} title={title} onClose={onClose}>
      <BookPanel
        kind="review"
        title={title}
        subtitle={`${ageName(getDaysAgo(book.date))} • 共 ${book.items.length} 个内容`}
        items={book.items}
        renderItem={({ coursePackName, courseTitle, english, soundmark, chinese }) => (
          <BookItem
            kind="review"
            source={coursePackName || courseTitle || '未分类'}
            english={english}
            phonetic={soundmark}
            chinese={chinese}
          />
        )}
        empty={
          <View style={styles.empty}>
            <Label style={styles.glyph}>✨</Label>
            <Label style={{ color: panel.meaningText }}>暂无学习记录</Label>
          </View>
        }
        start={book.items.length ? { label: '🎯 立即复习', onPress: start } : undefined}
        onClose={onClose}
      />
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  empty: { alignItems: 'center', padding: 32, gap: 12 },
  glyph: { fontSize: 44, lineHeight: 56 },
});
