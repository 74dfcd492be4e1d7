/*
 * Builds books from one-line texts, runs the mistake functions on them and turns the result into
 * text again, so that a case reads as before and after. The tests follow a wrong answer into its
 * book, then cover removal, the reading of stored data and merging. Times are passed in rather
 * than taken from the clock, since the day in UTC and the day in Shanghai both decide the outcome.
 */
import { describe, expect, test } from 'vitest';
import { merge, RULES } from '@/data/collections/merge';
import {
  addMistake,
  isInMistakeBook,
  type MistakeBook,
  mistakeFrom,
  readMistakeBooks,
  removeMistakes,
} from './mistakeRules';

/**
 * 16:00 in Shanghai, so both calendars agree on the 10th.
 */
const now = new Date('2026-05-10T08:00:00Z');

/** Takes a day and its wrong answers: "2026-05-09: cat 3, dog 1". */
const bookOf = (text: string): MistakeBook => {
  const [date = '', words = ''] = text.split(': ');
  const mistakes = words.split(', ').map((word) => {
    const [english, wrongCount] = word.split(' ');
    // A word without a number gets no wrongCount at all, as the case of a copy without a proper
    // count needs. The id, such as "2026-05-09-cat", tells two copies of a word apart.
    return { id: `${date}-${english}`, english, chinese: '义', ...(wrongCount && { wrongCount: Number(wrongCount) }) };
  });
  return { id: `book-${date}`, date, mistakes } as unknown as MistakeBook;
};
const show = (books: readonly MistakeBook[]) =>
  books.map(
    ({ date, mistakes }) => `${date}: ${mistakes.map((item) => `${item.english} ${item.wrongCount}`).join(', ')}`,
  );
/**
 * The same moment dates the mistake and picks its book. The fixed random does no harm, as
 * addMistake sums the counts and doesn't compare the ids of misses.
 */
const miss = (books: readonly MistakeBook[], source: object, at = now) =>
  addMistake(books, mistakeFrom({ chinese: '义', ...source }, at, 0.5), at);

describe('a wrong answer', () => {
  test.each([
    ['opens a book for the day', [], ['2026-05-10: cat 1']],
    ['adds up within the day, in any letter case', ['2026-05-10: dog 1, Cat 2'], ['2026-05-10: dog 1, Cat 3']],
    [
      'takes the word out of its earlier book, with all its misses',
      ['2026-05-09: cat 3, dog 1', '2026-05-08: CAT 1'],
      ['2026-05-10: cat 5', '2026-05-09: dog 1'],
    ],
    ['counts a copy without a proper count once', ['2026-05-09: cat', '2026-05-08: cat -4'], ['2026-05-10: cat 3']],
  ])('%s', (_promise, before, after) => {
    // The third case adds 3 + 1 + 1 = 5, and the book of the 8th goes because cat was its last
    // word.
    expect(show(miss(before.map(bookOf), { word: 'cat' }))).toEqual(after);
  });

  test('in a lesson over the mistake book leaves the word its source', () => {
    const source = { bookName: '我和我的朋友', courseTitle: '在机场', courseId: 'unit_airport' };
    const before = miss([], { word: 'cat', ...source }, new Date('2026-05-09T08:00:00Z'));
    // This source names no book, which makes addMistake take the textbook's fields from the
    // mistake of the day before.
    const [today] = miss(before, { word: 'cat', courseTitle: '错题复习', courseId: 'mistake-book-all' });
    expect(today?.mistakes).toMatchObject([{ ...source, wrongCount: 2 }]);
  });

  test('after midnight in Greenwich goes into a new book', () => {
    const late = miss([], { word: 'cat' }, new Date('2026-05-10T23:59:59Z'));
    expect(show(miss(late, { word: 'dog' }, new Date('2026-05-11T00:00:01Z')))).toEqual([
      '2026-05-11: dog 1',
      '2026-05-10: cat 1',
    ]);
  });

  test('before school counts for the new day, though its book is that of the evening before', () => {
    // Times are given in Shanghai: 20:00 on the 9th is 12:00 UTC, and 07:30 on the 10th is 23:30
    // UTC on the 9th, so both fall into one book.
    const missCat = (time: string, random: number, books: readonly MistakeBook[] = []) => {
      const at = new Date(`${time}+08:00`);
      return addMistake(books, mistakeFrom({ english: 'cat', chinese: '义' }, at, random), at);
    };
    const evening = missCat('2026-05-09T20:00', 0.1);
    // Another random gives this miss another id, so the merge can tell two misses from one that is
    // seen twice.
    const ofAnother = missCat('2026-05-10T07:30', 0.2);
    for (const books of [
      missCat('2026-05-10T07:30', 0.2, evening),
      merge(RULES.mistakeBook, { base: [], mine: evening, theirs: ofAnother }).entries,
      merge(RULES.mistakeBook, { base: [], mine: ofAnother, theirs: evening }).entries,
    ]) {
      expect(show(books)).toEqual(['2026-05-09: cat 2']);
      expect(books[0]!.mistakes[0]!.addedAt).toBe('2026-05-09T23:30:00.000Z');
    }
  });

  test('keeps what the lesson knows of the word, and fills in what was missing the next time', () => {
    const [first] = miss([], {
      word: ' cat ',
      chinese: '',
      translation: '猫',
      phonetic: 'kæt',
      wid: '42',
      id: 7,
      courseId: 'c1',
    });
    const known = {
      english: 'cat',
      chinese: '猫',
      type: 'word',
      soundmark: 'kæt',
      us: '',
      uk: '',
      wid: 42,
      originalId: 7,
      bookName: '',
      coursePackName: '学习练习',
      courseId: 'c1',
      wrongCount: 1,
    };
    expect(first?.mistakes).toMatchObject([known]);
    // The known meaning stays although another is offered, while the empty bookName, courseName
    // and courseTitle are filled.
    const [again] = miss([first!], {
      word: 'cat',
      translation: '别的',
      coursePackName: '小学英语',
      courseTitle: '第一课',
    });
    expect(again?.mistakes).toMatchObject([
      { ...known, wrongCount: 2, bookName: '小学英语', courseName: '第一课', courseTitle: '第一课' },
    ]);
    // Number('') is 0, so a blank wid must be left out rather than converted.
    expect(mistakeFrom({ wid: '' }, now, 0)).not.toHaveProperty('wid');
  });
});

test.each([
  ['by its English', ['CAT'], ['2026-05-09: dog 1']],
  ['by its id', ['2026-05-08-cat'], ['2026-05-09: cat 1, dog 1']],
  ['from one book', ['cat', 'book-2026-05-09'], ['2026-05-09: dog 1', '2026-05-08: cat 1']],
  ['only when it is named', [undefined], ['2026-05-09: cat 1, dog 1', '2026-05-08: cat 1']],
  ['only where there is one', ['cow'], ['2026-05-09: cat 1, dog 1', '2026-05-08: cat 1']],
])('a word is removed %s', (_how, [key, bookId], after) => {
  const books = ['2026-05-09: cat 1, dog 1', '2026-05-08: cat 1'].map(bookOf);
  // An undefined key must match nothing, though the items here have no originalId.
  const left = removeMistakes(books, [key], now, bookId);
  expect(show(left)).toEqual(after);
  expect(isInMistakeBook(left, 'cat')).toBe(after.join().includes('cat'));
});

test('a word stands in its latest book only, whatever was stored', async () => {
  const stored = [bookOf('2026-05-08: cat 1, pig 1'), bookOf('2026-05-09: Cat 2'), { ...bookOf('2026-05-09: cat 9') }];
  // The result keeps the stored order, though the newest book has first claim on a word. Of the
  // two books for the 9th, the first in the list gets it.
  expect(show(await readMistakeBooks(stored))).toEqual(['2026-05-08: pig 1', '2026-05-09: Cat 2']);
  const { mistakes: items, ...early } = bookOf('2026-05-08: cow 1');
  expect(show(await readMistakeBooks([{ ...early, items }, { date: '' }, null, { date: '2026-05-07' }]))).toEqual([
    '2026-05-08: cow 1',
  ]);
  expect(
    show(
      merge(RULES.mistakeBook, { mine: [bookOf('2026-05-08: cat 4')], theirs: [bookOf('2026-05-09: cat 1')] }).entries,
    ),
  ).toEqual([
    '2026-05-09: cat 4', // both may have counted the same: the larger wins
  ]);
});

test('missed again on a later day, a word keeps what only a later version of the app knows of it', () => {
  const before = bookOf('2026-05-09: cat 1');
  const known = { ...before, mistakes: before.mistakes.map((item) => ({ ...item, hint: 'a pet' })) };
  expect(miss([known], { english: 'cat' })[0]!.mistakes).toMatchObject([{ hint: 'a pet', wrongCount: 2 }]);
});
