import { expect, test } from 'vitest';
import {
  addRecords,
  dropOldBooks,
  dueBooks,
  getDaysAgo,
  type LearningRecord,
  learningRecordFrom,
  normalizeReviewBooks,
  type ReviewBook,
} from './reviewRules';

const now = new Date('2026-05-10T12:00:00Z');
const learned = (english: string, addedAt = '') => ({ id: english, english, chinese: '义', addedAt }) as LearningRecord;
const dated = (date: string, ...items: LearningRecord[]): ReviewBook => ({
  id: `review-${date}`,
  date,
  items: items.length ? items : [learned(`word of ${date}`)],
  createdAt: '',
  updatedAt: '',
});
const days = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => dated(`2026-05-${String(from + index).padStart(2, '0')}`));

const due = (books: readonly ReviewBook[], at = now, ...mastered: string[]) =>
  dueBooks(books, ({ english }) => mastered.includes(english), at).map(({ date, items }) =>
    [date.slice(-2), ...items.map(({ english }) => english)].join(' '),
  );

test('a day comes back 1, 2, 4 and 7 days later, and then goes', () => {
  expect(due(days(1, 10)).map((text) => text.slice(0, 2))).toEqual(['09', '08', '06', '03']);
  expect(dropOldBooks(days(1, 10), now)).toEqual(days(2, 10));
  const recent = days(5, 10);
  expect(dropOldBooks(recent, now)).toBe(recent);
});

test("words fall due by the learner's day, though books are filed by another calendar", () => {
  // Learned on the evening of the 9th, before school on the 10th, and after it.
  const books = [
    dated('2026-05-10', learned('noon', '2026-05-10T04:00:00.000Z')),
    dated(
      '2026-05-09',
      learned('evening', '2026-05-09T12:00:00.000Z'),
      learned('dawn', '2026-05-09T23:00:00.000Z'),
      learned('early record'),
    ),
  ];
  expect(due(books, new Date('2026-05-09T23:30:00Z'))).toEqual(['09 evening early record']);
  expect(due(books, new Date('2026-05-10T00:30:00Z'))).toEqual(['09 evening early record']);
  expect(due(books, new Date('2026-05-10T17:00:00Z'))).toEqual(['10 dawn noon', '09 evening early record']);
  // A week later, before school, the words of that morning are there still.
  const last = new Date('2026-05-17T15:00:00Z');
  expect(due(dropOldBooks([...days(11, 17), ...books], last), last)).toContain('10 dawn noon');
  expect([getDaysAgo('2026-05-09', Date.parse('2026-05-09T23:30:00Z')), getDaysAgo('2026-05-10', +last)]).toEqual([
    1, 7,
  ]);
});

test('a word learned on two days is due once, and one that is mastered no more', () => {
  const books = [
    dated('2026-05-09', learned('cat'), learned('dog')),
    dated('2026-05-08', learned('Cat'), learned('pig')),
    dated('2026-05-06', learned('dog')),
  ];
  expect(due(books)).toEqual(['09 cat dog', '08 pig']);
  expect(due(books, now, 'pig', 'cat', 'Cat')).toEqual(['09 dog']);
});

test('a clock that is weeks ahead for a day costs no reviews', () => {
  const ahead = new Date('2026-06-20T12:00:00Z');
  const books = [dated('2026-06-20'), ...days(1, 10)];
  const kept = dropOldBooks(books, ahead);
  expect(due(kept)).toEqual(due(books));
  expect(kept).toHaveLength(10); // more old books than that aren't kept for anybody
});

test('each word is learned once a day', () => {
  const record = (english: string) =>
    learningRecordFrom({ english, chinese: english && '义', id: 3 }, { coursePackName: '小学英语' }, now, 0.5);
  const books = addRecords([dated('2026-05-09', learned('cat'))], ['cat', 'Cat', 'dog', ''].map(record), now);
  expect(books.map(({ date, items }) => [date, ...items.map(({ english }) => english)])).toEqual([
    ['2026-05-10', 'cat', 'dog'],
    ['2026-05-09', 'cat'],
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
