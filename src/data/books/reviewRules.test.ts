/*
 * Checks the review days, the filing of learned words and the reading of stored forms, mostly with
 * small made-up books and days counted back from a fixed moment. Due books are compared as short
 * texts, such as "09 cat dog": the day of the month and its words. Some tests compare with toBe,
 * because a function that changes nothing must hand back the same list.
 */
import { addDays } from '@/app/values/days';
import { merge, RULES } from '@/data/collections/merge';
import { expect, test } from 'vitest';
import {
  addRecords,
  booksByShanghaiDay,
  dropOldBooks,
  DUE_AFTER_DAYS,
  dueBooks,
  getDaysAgo,
  type LearningRecord,
  learningRecordFrom,
  normalizeReviewBooks,
  type ReviewBook,
} from './reviewRules';

const now = new Date('2026-05-10T12:00:00Z');
/**
 * Without a time, a record counts for the date of its book.
 */
const learned = (english: string, addedAt = '') => ({ id: english, english, chinese: '义', addedAt }) as LearningRecord;
/**
 * The default word differs from date to date, as dueBooks would hide a word that repeats one from
 * a later due day.
 */
const dated = (date: string, ...items: LearningRecord[]): ReviewBook => ({
  id: `review-${date}`,
  date,
  items: items.length ? items : [learned(`word of ${date}`)],
  createdAt: '',
  updatedAt: '',
});
const LAST = DUE_AFTER_DAYS.at(-1)!;
const ago = (days: number) => addDays('2026-05-10', -days);
/**
 * Oldest first and ending today: three books are those of the 8th, 9th and 10th.
 */
const dailyBooks = (count: number) => Array.from({ length: count }, (_, index) => dated(ago(count - 1 - index)));

const due = (books: readonly ReviewBook[], at = now, ...mastered: string[]) =>
  dueBooks(books, ({ english }) => mastered.includes(english), at).map(({ date, items }) =>
    [date.slice(-2), ...items.map(({ english }) => english)].join(' '),
  );

test('a day comes back some days later, and then goes', () => {
  const many = dailyBooks(LAST + 3);
  expect(due(many).map((text) => text.slice(0, 2))).toEqual(DUE_AFTER_DAYS.map((count) => ago(count).slice(-2)));
  // Ten books run from the 1st to the 10th. Eight days back is the 2nd, so one book goes and nine
  // stay.
  expect(dropOldBooks(many, now)).toEqual(dailyBooks(LAST + 2));
  const recent = dailyBooks(LAST);
  expect(dropOldBooks(recent, now)).toBe(recent);
});

test("words fall due by the learner's day, though books are filed by another calendar", () => {
  // The word "dawn" was learned on the 10th in Shanghai, but is in the book of the 9th, the day in UTC.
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
  // The UTC date has changed since the line above, but in Shanghai it is 8:30 on the same 10th, so
  // the same words are due.
  expect(due(books, new Date('2026-05-10T00:30:00Z'))).toEqual(['09 evening early record']);
  expect(due(books, new Date('2026-05-10T17:00:00Z'))).toContain('10 dawn noon');
  // On the last day on which "dawn" is due, the book with this word isn't dropped yet.
  const last = new Date(`${ago(-LAST)}T15:00:00Z`);
  // Seven recent books keep the rule for a wrong clock from sparing old ones, so the book of the
  // 9th must stay by its own date.
  const since = Array.from({ length: LAST }, (_, index) => dated(ago(-1 - index)));
  expect(due(dropOldBooks([...since, ...books], last), last)).toContain('10 dawn noon');
  expect([getDaysAgo('2026-05-09', Date.parse('2026-05-09T23:30:00Z')), getDaysAgo('2026-05-10', +last)]).toEqual([
    1,
    LAST,
  ]);
});

test('a word learned on two days is due once, and one that is mastered no more', () => {
  const books = [
    dated(ago(DUE_AFTER_DAYS[0]!), learned('cat'), learned('dog')),
    dated(ago(DUE_AFTER_DAYS[1]!), learned('Cat'), learned('pig')),
    dated(ago(LAST), learned('dog')),
  ];
  const words = (...mastered: string[]) => due(books, now, ...mastered).map((text) => text.slice(3));
  expect(words()).toEqual(['cat dog', 'pig']);
  // The check for mastered words compares spelling, so both forms are named. With "cat" alone,
  // "Cat" of the earlier day would be due.
  expect(words('pig', 'cat', 'Cat')).toEqual(['dog']);
});

test('a clock that is weeks ahead for a day costs no reviews', () => {
  const ahead = new Date('2026-06-20T12:00:00Z');
  const books = [dated('2026-06-20'), ...dailyBooks(LAST + 3)];
  const kept = dropOldBooks(books, ahead);
  expect(due(kept)).toEqual(due(books));
  // The book of the wrong day and the nine latest old ones make ten.
  expect(kept).toHaveLength(LAST + 3); // the other old books are dropped
});

test('each word is learned once a day', () => {
  const record = (english: string) =>
    learningRecordFrom({ english, chinese: english && '义', id: 3 }, { coursePackName: '小学英语' }, now, 0.5);
  // Yesterday's cat doesn't stop today's, "Cat" counts as the same word as "cat", and the record
  // without English is incomplete.
  const books = addRecords([dated('2026-05-09', learned('cat'))], ['cat', 'Cat', 'dog', ''].map(record), now);
  expect(books.map(({ date, items }) => [date, ...items.map(({ english }) => english)])).toEqual([
    ['2026-05-10', 'cat', 'dog'],
    ['2026-05-09', 'cat'],
  ]);
  expect(books[0]?.items[0]).toMatchObject({ type: 'word', originalId: 3, bookName: '小学英语', courseId: '' });
  expect(addRecords(books, [record('DOG')], now)).toBe(books);
});

test("last evening's words, repeated before school, count for the new day, too, whatever device they are learned on", () => {
  const learnCat = (time: string, books: readonly ReviewBook[] = []) => {
    const at = new Date(`${time}+08:00`);
    return addRecords(books, [learningRecordFrom({ english: 'cat', chinese: '猫' }, {}, at, 0.5)], at);
  };
  const days = (books: readonly ReviewBook[]) =>
    booksByShanghaiDay(books).map(({ date, items }) => [date, items.length]);
  const onBothDays = [
    ['2026-05-10', 1],
    ['2026-05-09', 1],
  ];
  const evening = learnCat('2026-05-09T20:00');
  const morning = learnCat('2026-05-10T07:30', evening);
  expect(days(morning)).toEqual(onBothDays);
  // The book of the 9th now holds cat twice, once for each Shanghai day. A third record would
  // repeat the 10th.
  expect(learnCat('2026-05-10T07:40', morning)).toBe(morning);
  const mine = learnCat('2026-05-10T07:30');
  expect(days(merge(RULES.reviewBook, { base: [], mine, theirs: evening }).entries)).toEqual(onBothDays);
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
  // A record of books is taken whole or not at all, so the value 1 beside a good book gives an
  // empty list.
  expect(normalizeReviewBooks(stored).map(({ date }) => date)).toEqual(dates);
});
