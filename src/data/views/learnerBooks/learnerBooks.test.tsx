/*
 * Checks the names of days and ages, then plays through the favourite book dialog as a learner
 * would. The dialog tests draw it with callbacks that write to one list, so comparing that list
 * shows which calls came, in which order, and that no others did. Controls are found by role and
 * accessible name, so changing a label in the dialog breaks these tests.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createBook, type FavoriteBook, favoriteFrom, newDefaultBook } from '@/data/books/favoriteRules';
import { draw } from '@/testing/render';
import { ageName, ageNameFromToday, dayOf, nightsSince, withWeekday } from './dates';
import { FavoriteBookModal } from './FavoriteBookModal';

/**
 * Half past midnight in Shanghai is still 9 May in UTC, so counting the days in UTC would give
 * ages one too low.
 */
const now = new Date('2026-05-10T00:30:00+08:00');

// The second row shows that dayOf takes the written date and ignores the time and zone: 23:00 UTC
// on 9 May stays 9 May. The last row spans 30 more days in March, 30 in April and 10 in May, which
// makes 70.
it.each([
  ['2026-05-10', '2026年5月10日 周日', '今天', '0天前'],
  ['2026-05-09T23:00:00Z', '2026年5月9日 周六', '昨天', '昨天'],
  ['2026-05-08', '2026年5月8日 周五', '前天', '前天'],
  ['2026-03-01', '2026年3月1日 周日', '70天前', '70天前'],
])('a book of %s is called %s', (date, name, age, reviewAge) => {
  const day = dayOf(date) as Date;
  const nights = nightsSince(day, now);
  expect([withWeekday(day), ageNameFromToday(nights), ageName(nights)]).toEqual([name, age, reviewAge]);
});

const filed = favoriteFrom({ english: 'tea', chinese: '茶' }, { coursePackName: '', courseId: '' }, now, 0.5);
const travel = { ...createBook('旅行', 'pink', now, 0.5), items: [filed] };

/**
 * Returns the list that the callbacks fill, each entry being the callback's name followed by its
 * arguments.
 */
function open(book: FavoriteBook = travel) {
  const told: unknown[][] = [];
  const tell =
    (what: string) =>
    (...details: unknown[]) =>
      void told.push([what, ...details]);
  draw(
    <FavoriteBookModal
      visible
      book={book}
      onClose={tell('close')}
      onRenameBook={tell('rename')}
      onRemoveItem={tell('remove')}
      onDeleteBook={tell('delete')}
    />,
  );
  return told;
}
const press = (name: string, role = 'button') => fireEvent.click(screen.getByRole(role, { name }));

it('a favourite book is renamed by leaving its name field, to what was really written', () => {
  const told = open();
  // Blanks and the unchanged name must send nothing, so only the third round may leave an entry.
  for (const name of ['  ', '旅行', ' 旅行口语 ']) {
    press('更多操作');
    press('重命名', 'menuitem');
    const field = screen.getByRole('textbox', { name: '收藏本名称' });
    fireEvent.change(field, { target: { value: name } });
    fireEvent.blur(field);
  }
  expect(told).toEqual([['rename', travel.id, '旅行口语']]);
});

it('nothing is deleted before the learner says so, and going back leaves one step at a time', () => {
  const told = open();
  press('更多操作');
  press('删除收藏本', 'menuitem');
  // The first Escape takes away the question alone; the dialog has to stay for the next steps.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(screen.queryByRole('alertdialog')).toBeNull();
  press('取消收藏 tea');
  press('确定');
  // Comparing the whole list also proves that neither a delete nor a close was sent.
  expect(told).toEqual([['remove', travel.id, filed.id]]);
  // With no task left, the same key now closes the dialog.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(told[1]).toEqual(['close']);
});

it('the default book can be neither renamed nor deleted, and an empty one not studied', () => {
  // A new default book has no items, so one drawing covers both the absent menu and the absent
  // start button.
  open(newDefaultBook(now));
  expect(screen.queryByRole('button', { name: '更多操作' })).toBeNull();
  expect(screen.queryByText('开始学习')).toBeNull();
  expect(screen.getByText('暂无收藏内容')).toBeDefined();
});
