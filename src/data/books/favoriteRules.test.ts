/*
 * Tries out the rules for favourite books with one fixed time and one fixed random number, so that
 * dates and ids can be foreseen. Books are built with the rules themselves, go through an
 * addition, a change of default book or a merge, and are then cut down to id, name and English
 * texts for comparison. What a favourite takes from a candidate, and by which values it's found
 * again, is tried on single items.
 */
import { describe, expect, test } from 'vitest';
import { merge, RULES } from '@/data/collections/merge';
import {
  addToBook,
  createBook,
  DEFAULT_BOOK_ID,
  DEFAULT_BOOK_NAME,
  type FavoriteBook,
  type FavoriteCandidate,
  favoriteFrom,
  findFavorite,
  makeDefault,
  newDefaultBook,
} from './favoriteRules';

/**
 * Months count from 0, so this is 10 May 2026 at noon in local time, the day that appears below as
 * 2026510.
 */
const now = new Date(2026, 4, 10, 12);
const favorite = (candidate: FavoriteCandidate) =>
  favoriteFrom({ chinese: '义', ...candidate }, { coursePackName: '', courseId: '' }, now, 0.5);
/**
 * Lets a null from a refused addition through as undefined instead of failing on it.
 */
const show = (books: readonly FavoriteBook[] | null) =>
  books?.map(({ id, name, items }) => [id, name, ...items.map(({ english }) => english)]);

const own = createBook('我的', 'pink', now, 0.5);
/**
 * The result is null when the book refuses the word, which is why callers that go on with it write
 * `!`.
 */
const file = (books: readonly FavoriteBook[], english: string, bookId = DEFAULT_BOOK_ID) =>
  addToBook(books, bookId, favorite({ english }), now);

describe('a favourite', () => {
  test('stands once in a book, and in as many books as the learner likes', () => {
    const books = file([newDefaultBook(now), own], 'cat')!;
    expect(file(books, 'CAT')).toBeNull();
    expect(show(file(books, 'Cat', own.id))).toEqual([
      ['default', DEFAULT_BOOK_NAME, 'cat'],
      [own.id, '我的', 'Cat'],
    ]);
  });

  test('gets a new default book when there is none, but no other', () => {
    expect(show(file([own], 'cat'))).toEqual([
      ['default', DEFAULT_BOOK_NAME, 'cat'],
      [own.id, '我的'],
    ]);
    expect(file([own], 'cat', 'gone')).toBeNull();
  });

  // A type of `word` stays even for 'ice cream', which has a space; the unknown type `phrase`
  // gives way to a look at the text, and 'cat' has neither a space nor an end mark.
  test.each<[FavoriteCandidate, object]>([
    [
      { english: 'cat', id: 42 },
      { type: 'word', wid: 42, originalId: 42 },
    ],
    [
      { word: 'How are you', phonetic: 'x', wordId: 5 },
      { type: 'sent', soundmark: 'x', wid: 5 },
    ],
    [
      { word: 'Really?', usPhonetic: 'a', phoneticUk: 'b' },
      { type: 'sent', us: 'a', uk: 'b', wid: null },
    ],
    [
      { word: 'ice cream', type: 'word', title: '第一课' },
      { type: 'word', courseTitle: '第一课' },
    ],
    [{ english: 'cat', type: 'phrase' }, { type: 'word' }],
  ])('from %j keeps %j', (candidate, kept) => expect(favorite(candidate)).toMatchObject(kept));

  // 7 is the `originalId` and 8 the `wid`; numbers and texts are compared in the same form, so '7'
  // and 7 find the same favourite.
  test.each([[' CAT '], ['7'], [7], [8]])('is found by %j', (value) => {
    const books = addToBook([own], own.id, favorite({ english: 'cat', originalId: 7, wid: 8 }), now)!;
    expect(findFavorite(books, value)).toMatchObject({ bookId: own.id });
    expect(findFavorite(books, '')).toBeNull();
    expect(findFavorite(books, 'dog')).toBeNull();
  });
});

test('a book takes the place of the default book, which stays under a name of its own', () => {
  const books = makeDefault(file([newDefaultBook(now), own], 'cat')!, own.id, now);
  expect(show(books)).toEqual([
    [`book_${now.getTime()}_old_default`, '收藏本_2026510', 'cat'],
    ['default', '我的'],
  ]);
  // A default book that the learner has renamed keeps that name; a dated one replaces just the
  // standard name.
  const renamed = makeDefault([{ ...newDefaultBook(now), name: '常用' }, own], own.id, now);
  expect(renamed[0]?.name).toBe('常用');
});

test('two copies of a book become one with the words of both', () => {
  const [mine, theirs] = [
    file([newDefaultBook(now)], 'cat')!,
    file([{ ...newDefaultBook(now), updatedAt: '' }], 'dog')!,
  ];
  // Both words were made with the same time and random number, so one copy gets another item id to
  // keep them apart.
  const other = theirs.map((book) => ({ ...book, items: book.items.map((item) => ({ ...item, id: 'other' })) }));
  expect(show(merge(RULES.favoriteBook, { mine, theirs: other }).entries)).toEqual([
    ['default', DEFAULT_BOOK_NAME, 'dog', 'cat'],
  ]);
});
