// No page uses this file yet (see knip.config.ts).

import { DialogWindow, useLast } from '@/app/components/DialogWindow';
import { firstNonEmpty, toCount } from '@/app/values/values';
import type { Mistake } from '@/data/books/mistakeRules';
import { BookItem } from './BookItem';
import { BookPanel } from './BookPanel';
import { BookTile } from './BookTile';
import { ageNameFromToday, dayOf, monthAndDay, nightsSince, withWeekday } from './dates';

/** In the older form, the texts are in other fields. */
type MistakeItem = Partial<Mistake> & { word?: string; meaning?: string; phonetic?: string; mistakeCount?: number };

/**
 * The items may come in either field, and the date may be absent.
 */
export type MistakeGroup = { date?: string; mistakes?: readonly MistakeItem[]; items?: readonly MistakeItem[] };

/**
 * An empty mistakes list still wins over items, since only null or undefined falls through.
 */
const itemsOf = ({ mistakes, items }: MistakeGroup): readonly MistakeItem[] => mistakes ?? items ?? [];

type MistakeBookCardProps = { dateGroup: MistakeGroup; onPress: (dateGroup: MistakeGroup) => void };

/** Titles of the last days also say 今天, 昨天 or 3天前. */
const NAMED_DAYS = 7;

/**
 * The title is the date, with the age added for recent days: with today as 10 May, 7 May reads
 * "5月7日 3天前", while 1 May, nine nights ago, reads "5月1日" alone.
 */
export function MistakeBookCard({ dateGroup, onPress }: MistakeBookCardProps) {
  const day = dayOf(dateGroup.date);
  // Without a readable date the age is -1, which fails the test for age >= 0, so the title stays
  // empty instead of naming a wrong day. A date in the future is negative as well and gets no age.
  const age = day ? nightsSince(day) : -1;
  return (
    <BookTile
      kind="mistake"
      title={[day && monthAndDay(day), age >= 0 && age <= NAMED_DAYS && ageNameFromToday(age)]
        .filter(Boolean)
        .join(' ')}
      count={`${itemsOf(dateGroup).length} 个错题`}
      label="错题本"
      onPress={() => onPress(dateGroup)}
    />
  );
}

type MistakeBookModalProps = {
  visible: boolean;
  dateGroup: MistakeGroup | null;
  onClose: () => void;
  onStartReview?: (dateGroup: MistakeGroup) => void;
  onRemoveMistake?: (item: MistakeItem) => void;
};

/**
 * Lists the mistakes of one day and offers to review them. The caller owns both the group and the
 * visibility.
 */
export function MistakeBookModal({
  visible,
  onClose,
  onStartReview,
  onRemoveMistake,
  ...given
}: MistakeBookModalProps) {
  // A group without items counts as no group, so the dialog closes once the caller passes the
  // group without its last mistake. What is drawn then comes from useLast, and visibility is
  // judged by shownGroup.
  const shownGroup = given.dateGroup && itemsOf(given.dateGroup).length ? given.dateGroup : null;
  const dateGroup = useLast(shownGroup);
  if (!dateGroup) return null;
  const day = dayOf(dateGroup.date);
  const items = itemsOf(dateGroup);
  // Hands over the group before closing, while the caller still has the dialog's state.
  const start = () => {
    onStartReview?.(dateGroup);
    onClose();
  };
  // A group without a readable date gets a general title, and its subtitle counts it as today's.
  const title = day ? withWeekday(day) : '错题详情';
  return (
    <DialogWindow visible={visible && shownGroup !== null} title={title} onClose={onClose}>
      <BookPanel
        kind="mistake"
        title={title}
        subtitle={`${ageNameFromToday(day ? nightsSince(day) : 0)} • 共 ${items.length} 个错题`}
        items={items}
        renderItem={(item) => (
          <BookItem
            kind="mistake"
            source={
              firstNonEmpty(item.coursePackName, item.bookName, item.courseTitle, item.courseName, item.courseId) ||
              '学习练习'
            }
            english={item.english || item.word || ''}
            phonetic={item.soundmark || item.phonetic}
            chinese={item.chinese || item.meaning || '暂无释义'}
            badge={`错${toCount(item.wrongCount) || toCount(item.mistakeCount) || 1}次`}
            remove={
              onRemoveMistake && {
                label: `移除 ${item.english || item.word}`,
                icon: 'trash-can-outline',
                // Removes at once, with no question in between. Without onRemoveMistake the item
                // gets no remove control.
                onPress: () => onRemoveMistake(item),
              }
            }
          />
        )}
        start={{ label: '开始复习错题', onPress: start }}
        onClose={onClose}
      />
    </DialogWindow>
  );
}
