import { expect, test } from 'vitest';
import {
  addRecords,
  dropOldBooks,
  dueBooks,
  learningRecordFrom,
  normalizeReviewBooks,
  type ReviewBook,
} from './reviewRules';

const now = new Date('2026-05-10T12:00:00Z');
const dated = (date: string): ReviewBook => ({ id: `review-${date}`, date, items: [], createdAt: '', updatedAt: '' });
const days = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => dated(`2026-05-${String(from + index).padStart(2, '0')}`));

test('a day comes back 1, 2, 4 and 7 days later, and then goes', () => {
  expect(dueBooks(days(1, 10), now).map(({ date }) => date.slice(-2))).toEqual(['03', '06', '08', '09']);
  expect(dropOldBooks(days(1, 10), now).map(({ date }) => date.slice(-2))).toEqual([
    '03',
    '04',
    '05',
    '06',
    '07',
    '08',
    '09',
    '10',
  ]);
  const recent = days(5, 10);
  expect(dropOldBooks(recent, now)).toBe(recent);
});

test('a clock that is weeks ahead for a day costs no reviews', () => {
  const ahead = new Date('2026-06-20T12:00:00Z');
  const books = [dated('2026-06-20'), ...days(1, 10)];
  const kept = dropOldBooks(books, ahead);
  expect(dueBooks(kept, now)).toEqual(dueBooks(books, now));
  expect(kept).toHaveLength(9); // and whoever learns now and then keeps no more
});

test('each word is learned once a day', () => {
  const record = (english: string) =>
    learningRecordFrom({ english, chinese: english && '义', id: 3 }, { coursePackName: '小学英语' }, now, 0.5);
  const books = addRecords([dated('2026-05-09')], ['cat', 'Cat', 'dog', ''].map(record), now);
  expect(books.map(({ date, items }) => [date, ...items.map(({ english }) => english)])).toEqual([
    ['2026-05-10', 'cat', 'dog'],
    ['2026-05-09'],
  ]);
  expect(books[0]?.items[0]).toMatchObject({ type: 'word', originalId: 3, bookName: '小学英语', courseId: '' });
  expect(addRecords(books, [record('DOG')], now)).toBe(books);
});

test.each([
  [[dated('a')], ['a']],
  [{ books: [dated('a')] }, ['a']],
  [{ reviewBooks: [dated('a')], books: [] }, ['a']],
  [{ a: dated('a'), b: { items: [] } }, ['a', undefined]],
  [{ a: dated('a'), b: 1 }, []],
  ['text', []],
  [null, []],
])('reads every form in which books were ever stored: %j', (stored, dates) => {
  expect(normalizeReviewBooks(stored).map(({ date }) => date)).toEqual(dates);
});
