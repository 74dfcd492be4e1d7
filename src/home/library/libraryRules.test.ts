/*
 * Checks the pure rules for paths, category rows, book lists, search and card layout, without
 * rendering anything. Most tests share one small catalogue whose odd keys and empty branches stand
 * for the edge cases, and tables of inputs and results cover the variants.
 */
import { expect, test } from 'vitest';
import { responsiveWindow } from '../shared/useResponsive';
import { coursePacksLayout } from './coursePacksLayout';
import {
  booksAt,
  levelLabel,
  MOST_LEVELS,
  navigationLevels,
  restoredPath,
  searchBooks,
  selectedSummary,
} from './libraryRules';

const book = (bookId: string, bookName?: string, learnedCount?: number) => ({ bookId, bookName, learnedCount });
/**
 * JavaScript lists integer-like keys first, so `2024` leads although it is written last; that
 * makes it the default category. `constructor` is a real category here, while `toString` is merely
 * inherited and must not be found. The round trip through JSON also drops undefined fields, so
 * book `c` has no name at all.
 */
const tree = JSON.parse(
  JSON.stringify({
    小学: { 人教版: { 三年级: [book('a', 'PEP 三上', 5), book('b', '三下')], 空: {} }, 精选: [book('a', 'PEP 三上')] },
    constructor: [book('c')],
    2024: [],
  }),
);

test.each([
  [
    ['小学', '人教版', '三年级'],
    ['小学', '人教版', '三年级'],
  ],
  [
    ['小学', '人教版', '六年级', '上册'],
    ['小学', '人教版'],
  ],
  [
    ['小学', '精选', 'length'],
    ['小学', '精选'],
  ],
  [['toString'], ['2024']],
  [undefined, ['2024']],
])('goes back to %j as far as it still exists', (stored, path) => {
  // The path stops at the first missing name: without 六年级, the 上册 after it is dropped too.
  // `length` isn't accepted as a category of a list of books, and a path with nothing left falls
  // back to the first category.
  expect(restoredPath(tree, stored)).toEqual(path);
});

test('an empty catalogue has no path and no rows', () => {
  expect(restoredPath({}, ['小学'])).toEqual([]);
  expect(navigationLevels({}, [])).toEqual([]);
  expect(navigationLevels(null, ['小学'])).toEqual([]);
});

test.each([
  [['小学'], ['2024 小学* constructor', '人教版 精选']],
  [
    ['小学', '人教版'],
    ['2024 小学* constructor', '人教版* 精选', '三年级 空'],
  ],
  [
    ['小学', '精选'],
    ['2024 小学* constructor', '人教版 精选*'],
  ],
  [
    ['小学', '人教版', '空'],
    ['2024 小学* constructor', '人教版* 精选', '三年级 空*'],
  ],
])('offers the categories along %j, and those below', (path, rows) => {
  // Writes each row as one string with a star after the chosen option, so a row without a star has
  // no choice yet.
  const shown = navigationLevels(tree, path).map(({ options, selectedValue }) =>
    options.map((name) => (name === selectedValue ? `${name}*` : name)).join(' '),
  );
  // The empty category 空 can be chosen but adds no row of its own, and neither does 精选, which
  // holds books directly.
  expect(shown).toEqual(rows);
});

test('shows so many rows at most', () => {
  const path = Array.from({ length: MOST_LEVELS + 4 }, (_, index) => `层${index}`);
  // Nests from the innermost name outwards, giving 14 levels, four more than may be shown.
  const deep = path.reduceRight<object>((node, name) => ({ [name]: node }), []);
  expect(navigationLevels(deep as never, path)).toHaveLength(MOST_LEVELS);
  // The last row lies beyond the named labels, so its label is the number, counted from 1.
  expect(levelLabel(MOST_LEVELS - 1)).toBe(`层级${MOST_LEVELS}：`);
  expect(selectedSummary(navigationLevels(deep as never, path))).toEqual(['层0', '层1', '层2']);
});

test('lists a book in every category where it stands, with the learners that the cloud counts', () => {
  // A count of 0 is a real answer and replaces the book's own 5. The count for `b` belongs to the
  // other library and is ignored.
  const counts = { 'coursepacks:a': 0, 'wordlibrary:b': 9 };
  const books = booksAt(tree, ['小学'], 'coursepacks', counts);
  expect(books.map(({ id, learnedCount }) => [id, learnedCount])).toEqual([
    ['a', 0],
    ['b', undefined],
    ['a', 0],
  ]);
  expect(booksAt(tree, ['小学'], 'coursepacks', {})[0]?.learnedCount).toBe(5);
  expect(booksAt(tree, ['没有'], 'coursepacks', {})).toEqual([]);

  const found = (text: string) => searchBooks(books, text).map(({ id }) => id);
  // Spaces around a word split off empty words, which every text contains, so blank input finds
  // all books.
  expect([' pep ', '三下', '  ', '四'].map(found)).toEqual([['a', 'a'], ['b'], ['a', 'b', 'a'], []]);
  // A missing name must not turn into the searchable word "undefined".
  expect(searchBooks(booksAt(tree, ['constructor'], 'coursepacks', {}), 'undefined')).toEqual([]);
});

test.each([
  ['人教版', ['a', 'b']],
  ['三年级 人教版', ['a']],
  ['外研版 四年级', []],
])('finds books by their edition, as the search field promises: %s', (text, ids) => {
  const shelf = [
    { bookId: 'a', bookName: '三年级上册', publisherName: '人教版' },
    { bookId: 'b', bookName: '四年级上册', publisherName: '人教版' },
    { bookId: 'c', bookName: '三年级上册', publisherName: '外研版' },
  ];
  const books = booksAt({ 小学: shelf }, ['小学'], 'coursepacks', {});
  // Words may stand in any order, but one book must contain them all: 外研版 and 四年级 each match a
  // book, though never the same one.
  expect(searchBooks(books, text).map(({ id }) => id)).toEqual(ids);
});

test.each([
  [280, [1, 272, 96.57, 248]],
  [320, [1, 288, 102.25, 288]],
  [411, [1, 379, 134.56, 379]],
  [540, [1, 508, 180, 508]],
  [700, [2, 328, 116.45, 668]],
  [800, [1, 504, 178.93, 504]],
  [1000, [1, 507, 180, 507]],
  [1280, [2, 486, 172.54, 984]],
  [1600, [3, 426.67, 151.48, 1304]],
  [2560, [4, 507, 180, 2064]],
])('fills a window %i wide with columns, cards and their height', (width, sizes) => {
  const window = responsiveWindow(width, 800);
  // At 800 the sidebar and padding leave 800 - 200 - 96 = 504, one card's width. At 700 the window
  // counts as mobile, so 700 - 32 = 668 holds two cards of 328 and a gap of 12.
  const sidebarWidth = window.isMobile ? 0 : 200;
  const { numColumns, cardWidth, cardHeight, gridContentWidth } = coursePacksLayout({ ...window, sidebarWidth });
  const rounded = [numColumns, cardWidth, cardHeight, gridContentWidth].map((size) => Math.round(size * 100) / 100);
  expect(rounded).toEqual(sizes);
});
