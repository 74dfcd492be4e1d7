import { describe, expect, it } from 'vitest';
import { DAY } from '@/app/values/days';
import { addToBook, favoriteFrom, findFavorite } from '@/data/books/favoriteRules';
import { addMastered, isMarked, isMastered, masteredFrom, masteredNames } from '@/data/books/masteredRules';
import { addMistake, type MistakeBook, mistakeFrom, removeMistakes } from '@/data/books/mistakeRules';
import { addRecords, learningRecordFrom } from '@/data/books/reviewRules';
import { preparedItems } from '@/study/content/items';
import { reviewItemsOf } from '@/study/content/reviewItems';
import { formatDateTitle, formatRelativeTime } from './bookDates';
import { buildReviewData, favoriteLessonItems, mistakeLessonItems, reviewLesson } from './bookLesson';
import { favoriteGrid } from './favorites/grid';
import {
  type Counts,
  getArcPath,
  getBooksInsightDecision,
  HARDLY_ANYTHING,
  MANY_FAVORITES,
  MOST_RECENT,
  selectRecentBookItems,
} from './hub/hubRules';
import { filterMastered, masteredRows } from './mastered/masteredList';
import {
  buildVisibleMistakeList,
  type CountFilter,
  getSourceText,
  listMistakes,
  type MistakeListEntry,
  onePerWord,
  type SortField,
  type SortOrder,
} from './mistakes/mistakeList';
import { getReviewBookCompletedCount, sortReviewBooksForPractice, wordsToReview } from './reviewPractice';

const NOW = Date.parse('2026-12-20T12:00+08:00');

describe('how much of a review book is practised', () => {
  const book = {
    id: 'review-2026-12-19',
    items: [{ english: 'apple', wid: 1 }, { english: 'in time', type: 'sent' }, { content: { english: 'Pear' } }, {}],
  };
  const progress = (fields: object) => ({
    coursePackId: 'review-book',
    courseId: 'review-book-review-2026-12-19',
    ...fields,
  });
  const finished = (daysAgo: number, ...questionKeys: string[]) => {
    const endedAt = new Date(NOW - daysAgo * DAY).toISOString();
    const sessions = [{ sessionDate: endedAt.slice(0, 10), endedAt, questionKeys }];
    return progress({ completionCount: 1, lastCompletedAt: endedAt, sessions });
  };
  it.each([
    ['nothing', [], 0],
    ['answered words', [progress({ completedQuestions: { 'word:1:apple': {}, 'word:2:gone': {} } })], 1],
    ['a lesson finished nobody knows when', [progress({ completionCount: 1, lastCompletedAt: null })], 0],
    ['a lesson finished today', [{ ...finished(0), sessions: [] }], 3],
    ['one finished when all its words were mastered, before others came', [finished(0)], 0],
    ['one finished before a word came from another device', [finished(0, 'word:1:apple', 'word:Pear:Pear')], 2],
    ['one finished yesterday', [finished(1)], 0],
    [
      'the lesson over all books',
      [progress({ courseId: 'review-book-today-all', completedQuestions: { 'sent:in time:in time': {} } })],
      1,
    ],
    ['another pack', [{ ...progress({ completedQuestions: { 'word:1:apple': {} } }), coursePackId: 'p' }], 0],
  ])('%s', (_, records, count) => {
    expect(getReviewBookCompletedCount(book, records, NOW)).toBe(count);
  });

  it('a review that was finished goes on with the words that came later, and then begins anew', () => {
    const asked = (...questionKeys: string[]) =>
      wordsToReview(book, [finished(0, ...questionKeys)], NOW).map(({ english }) => english);
    expect(asked('word:1:apple', 'word:Pear:Pear')).toEqual(['in time']);
    expect(asked('word:1:apple', 'word:Pear:Pear', 'sent:in time:in time')).toEqual(['apple', 'in time', 'Pear']);
  });

  it('a word learned in two spellings is asked once, and done then', () => {
    const items = ['colour', 'color'].map((english) => ({ english, wid: 7, originalId: 7 }));
    const spelled = { ...book, items };
    expect(getReviewBookCompletedCount(spelled, [], NOW)).toBe(0);
    expect(getReviewBookCompletedCount(spelled, [finished(0, 'word:7:colour')], NOW)).toBe(2);
  });

  it('entries with the same key count once', () => {
    const items = ['first', 'second'].map((originalId) => ({ english: 'apple', wid: 1, originalId }));
    expect(getReviewBookCompletedCount({ ...book, items }, [finished(0, 'word:1:apple')], NOW)).toBe(1);
  });

  it('the oldest book comes first', () => {
    expect(
      sortReviewBooksForPractice([{ date: '2026-12-18' }, { date: '2026-12-13' }]).map(({ date }) => date),
    ).toEqual(['2026-12-13', '2026-12-18']);
  });
});

describe('the next step', () => {
  const counts = (
    reviewCount: number,
    completedReviewCount: number,
    mistakeCount: number,
    favoriteCount: number,
    masteredCount: number,
  ): Counts => ({ reviewCount, completedReviewCount, mistakeCount, favoriteCount, masteredCount });
  it.each([
    [counts(3, 1, 2, 0, 0), 'review', 'Review'],
    [counts(3, 3, 2, 0, 0), 'mistake', 'MistakeBook'],
    [counts(5, 5, 0, MANY_FAVORITES, 3), 'favorite', 'FavoriteBook'],
    [counts(5, 5, 0, MANY_FAVORITES, MANY_FAVORITES), 'steady', 'FavoriteBook'],
    [counts(0, 0, 0, 0, 0), 'expand', 'CoursePacks'],
    [counts(0, 0, 0, 0, HARDLY_ANYTHING + 1), 'steady', 'CoursePacks'],
  ])('%o: %s', (given, key, route) => {
    expect(getBooksInsightDecision(given)).toMatchObject({ key, route });
  });
});

it('the newest words of all books together, without those that lack English', () => {
  const items = selectRecentBookItems(
    [{ date: '2026-12-19', items: [{ english: 'old' }, { chinese: '无' }] }],
    [{ date: '2026-12-18', mistakes: [{ english: 'missed', addedAt: '2026-12-20T01:00:00Z' }] }],
    [{ items: [{ word: 'liked' }, { word: 'liked with a clock that was ahead', addedAt: '2027-02-20T00:00:00Z' }] }],
    [{ content: { english: 'known', meaning: '知道' }, masteredAt: '2026-12-20T00:00:00Z' }],
    NOW,
  );
  const newest = ['missed MistakeBook', 'known Mastered', 'old Review', 'liked FavoriteBook'];
  expect(items.map(({ word, book }) => `${word} ${book}`).slice(0, 4)).toEqual(newest.slice(0, MOST_RECENT));
});

it.each([
  [30_000, '1 分钟前'],
  [3_599_000, '59 分钟前'],
  [3_600_000, '1 小时前'],
  [49 * 3_600_000, '2 天前'],
])('%d ms ago is %s', (passed, text) => {
  expect(formatRelativeTime(new Date(NOW - passed).toISOString(), NOW)).toBe(text);
});

it('a lesson over a book has its day as title, its words with ids of their own, and none without English', () => {
  expect(reviewLesson({ id: 'review-2026-03-01', date: '2026-03-01' })).toMatchObject({
    courseId: 'review-book-review-2026-03-01',
    courseTitle: '复习本 - 3月1日',
  });
  expect(formatDateTitle(undefined)).toBe('复习计划');
  const entries = [{ originalId: 7, word: 'a', meaning: '一' }, { chinese: '无' }, { english: 'b' }];
  expect(buildReviewData(entries).map(({ id, english }) => [id, english])).toEqual([
    ['7', 'a'],
    ['books-review-2', 'b'],
  ]);
  expect(favoriteLessonItems(entries)[2]?.id).toBe('favorite-2');
});

it.each([
  ['mistake-book', mistakeLessonItems],
  ['favorite-book', favoriteLessonItems],
  ['review-book', buildReviewData],
] as const)('a lesson from the %s finds its answers again after a reload', (source, itemsOf) => {
  const items = [
    { id: 'a', english: 'where', chinese: '哪里', type: 'word', wid: 7 },
    { id: 'b', english: 'my passport', chinese: '我的护照', type: 'phrase' },
    { id: 'c', english: 'Here it is.', chinese: '给你。', type: 'sent' },
    { id: 'd', word: 'pear', translation: '梨' },
    { id: 'e', content: { english: 'kiwi', meaning: '猕猴桃', wid: 8 } },
  ];
  const books = [{ id: 'one', date: '2026-12-19', items }];
  const shelves = { mistakeBooks: books, favoriteBooks: books, reviewBooks: books, reviewBooksToShow: [] };
  const name = source === 'mistake-book' ? 'all' : 'one';
  const questionsOf = (given: unknown) =>
    preparedItems(given, `${source}-${name}`).map(({ key, chinese }) => `${key} ${chinese}`);
  expect(questionsOf(reviewItemsOf(source, `${source}-${name}`, undefined, shelves))).toEqual(
    questionsOf(itemsOf(items)),
  );
  expect(questionsOf(itemsOf(items)).slice(3)).toEqual(['word:pear:pear 梨', 'word:8:kiwi 猕猴桃']);
});

describe('the mistake book as a list', () => {
  const entry = (english: string, date: string, wrongCount = 1, addedAt = ''): MistakeListEntry => ({
    bookId: '',
    english,
    date,
    wrongCount,
    addedAt,
  });
  const list = [
    entry('Apple', '2024-05-01', 6),
    entry('apple', '2024-05-03', 6),
    entry('apply', '2024-05-01', 6),
    entry('grape', '2024-05-02', 2),
    entry('', '2024-05-02'),
  ];
  const shown = (
    countFilter: CountFilter,
    field: SortField,
    order: SortOrder,
    least = '',
    most = '',
    searchQuery = '',
  ) =>
    buildVisibleMistakeList(onePerWord(list), {
      countFilter,
      primarySortField: field,
      primarySortOrder: order,
      customMinCount: least,
      customMaxCount: most,
      searchQuery,
    }).map(({ english }) => english);
  it.each([
    [
      ['all', 'date', 'desc'],
      ['apple', 'grape', 'apply'],
    ],
    [
      ['all', 'count', 'asc'],
      ['grape', 'apply', 'apple'],
    ],
    [['low', 'date', 'desc'], ['grape']],
    [['custom', 'date', 'desc', '', '2'], ['grape']],
    [['custom', 'date', 'desc', '5', '3'], []],
    [
      ['all', 'date', 'desc', '', '', ' AP '],
      ['apple', 'apply'],
    ],
  ] as const)('%o', (filter, words) => {
    expect(shown(...(filter as unknown as Parameters<typeof shown>))).toEqual(words);
  });

  it('takes items from books of any age, and names their source only when it is whole', () => {
    expect(listMistakes([{ id: 'b', date: 'd', items: [{ english: 'x' }] }])).toEqual([
      { english: 'x', bookId: 'b', date: 'd' },
    ]);
    expect([getSourceText({ bookName: 'B' }), getSourceText({ bookName: 'B', courseTitle: 'C' })]).toEqual([
      '',
      'B / C',
    ]);
  });
});

describe('"Apple" and "apple" are one word, "May" and "may" are two', () => {
  const now = new Date(NOW);
  type Word = { english: string; chinese: string };
  const word = (english: string): Word => ({ english, chinese: '义' });
  const miss = (...words: Word[]) =>
    words.reduce<MistakeBook[]>((books, one) => addMistake(books, mistakeFrom(one, now, 0.5), now), []);
  const learn = (...words: Word[]) => words.map((one) => learningRecordFrom(one, {}, now, 0.5));
  const master = (one: Word) => masteredFrom(one, now, 0.5);
  const favorite = (one: Word) => favoriteFrom(one, { coursePackName: '', courseId: '' }, now, 0.5);
  it.each<[place: string, isSame: (one: Word, other: Word) => boolean]>([
    ['missed', (one, other) => listMistakes(miss(one, other)).length === 1],
    ['listed in 错题本', (one, other) => onePerWord(listMistakes([{ items: [one, other] }])).length === 1],
    ['deleted from 错题本', (one, other) => !removeMistakes(miss(one), [other.english], now).length],
    ['learned', (one, other) => addRecords([], learn(one, other), now)[0]!.items.length === 1],
    ['marked as mastered', (one, other) => addMastered([master(one)], master(other)).elements.length === 1],
    ['looked up in 掌握列表', (one, other) => isMastered([master(one)], other.english)],
    ['asked in a lesson', (one, other) => isMarked(masteredNames([master(one)]), other)],
    ['starred', (one, other) => !!findFavorite(addToBook([], 'default', favorite(one), now)!, other.english)],
  ])('when %s', (_place, isSame) => {
    expect(isSame(word('Apple'), word('apple'))).toBe(true);
    expect(isSame(word('May'), word('may'))).toBe(false);
  });
});

it('mastered words are found by their beginning, the newest first', () => {
  const rows = masteredRows([
    { id: 'a', content: { english: 'About' }, masteredAt: '2024-03-01T00:00:00Z' },
    { content: { english: 'able' }, masteredAt: '2024-03-02T00:00:00Z' },
    { content: { english: 'cab' } },
  ]);
  expect(filterMastered(rows, ' Ab', 'desc').map(({ word }) => word)).toEqual(['able', 'About']);
});

it.each([
  [280, 2, 122, 159],
  [393, 2, 178, 232],
  [656, 3, 200, 261],
  [1024, 5, 173, 226],
  [1131, 5, 195, 254],
  [1400, 7, 173, 226],
])('at %d wide, favourite books stand %d in a row', (width, columns, cardWidth, cardHeight) => {
  expect(favoriteGrid(width, width)).toMatchObject({ columns, cardWidth, cardHeight });
});

it('the ring of three quarters takes the long way', () => {
  expect(getArcPath(0, 0, 10, 0, 270)).toContain('0 1 1');
});
