/*
 * Gives `getDailyRecommendedBook` learners with different packs and favourites, and checks which
 * book and source win. The first tests use a small catalogue made up here; the last one reads the
 * catalogues through `courseApi`, so it depends on the names in them.
 */
import { expect, test } from 'vitest';
import { courseApi } from '@/data/content/courseApi';
import { getDailyRecommendedBook } from './dailyBook';

/**
 * The volumes are listed out of order, and as plain text 第10册 would sort before 第2册, so the tests
 * notice if numbers aren't compared by value.
 */
const volume = (number: number) => ({ bookId: `v${number}`, bookName: `第${number}册` });
const catalogue = {
  初中: { 甲社: [volume(10), volume(2), volume(3)], 乙社: [{ bookId: 'other', bookName: '听说' }] },
  职场: { 丙社: [{ bookId: 'mail', bookName: '商务邮件' }] },
  小学: { 丁社: [{ bookId: 'abc', bookName: '字母' }] },
};
/**
 * The first pack named counts as the latest: `studying('v3', 'v2')` saves v3 at 100 and v2 at 99.
 */
const studying = (...packs: string[]) => Object.fromEntries(packs.map((id, index) => [id, { savedAt: 100 - index }]));
const liking = (...words: string[]) => [
  { bookName: '默认收藏本', items: words.map((coursePackName) => ({ coursePackName })) },
];

// Each row fails the steps before its own. With v3, v2 and v10 all begun, for example, no volume
// of 甲社 is left, so the other book of 初中 is next. In the last row 学习 is a stop word and the pack
// "gone" isn't in the catalogue, which leaves only the beginners' step.
test.each([
  ['the next volume by number', { activeCourseMap: studying('v3') }, 'v10', 'next-book', '《第3册》'],
  ['an earlier volume after the last', { activeCourseMap: studying('v10') }, 'v2', 'same-series', '《第10册》'],
  ['the same subject', { activeCourseMap: studying('v3', 'v2', 'v10') }, 'other', 'same-category', '初中'],
  ['what the learner collects', { favoriteBooks: liking('商务英语') }, 'mail', 'behavior-related', '“商务”'],
  ['a beginning', { favoriteBooks: liking('学习'), activeCourseMap: { gone: 'lesson' } }, 'abc', 'cold-start', '入门'],
])('suggests %s', (_what, learner, bookId, source, reason) => {
  const book = getDailyRecommendedBook({ ...learner, categoryBooksData: catalogue });
  expect(book).toMatchObject({ bookId, source, reason: expect.stringContaining(reason) });
});

// None of these five books contains a beginners' word, so the seed draws from all of them and the
// suggestion can change from day to day.
test('keeps to its suggestion all day, and always has one while there are books', () => {
  const learner = { categoryBooksData: { 职场: catalogue.职场, 初中: catalogue.初中 }, userId: 'me' };
  const on = (todayDateKey: string) => getDailyRecommendedBook({ ...learner, todayDateKey })?.bookId;
  const days = Array.from({ length: 20 }, (_, day) => on(`2026-03-${day + 10}`));
  expect(days).toEqual(Array.from({ length: 20 }, (_, day) => on(`2026-03-${day + 10}`)));
  expect(new Set(days).size).toBeGreaterThan(1);
  expect(getDailyRecommendedBook({ categoryBooksData: { 初中: [] } })).toBeNull();
  // The only book has been begun already, so it is suggested again rather than nothing.
  const owned = getDailyRecommendedBook({ categoryBooksData: catalogue.职场, activeCourseMap: studying('mail') });
  expect(owned?.bookId).toBe('mail');
});

test.each(['coursepacks', 'wordlibrary'] as const)(
  'the names in services/content/books still lead a new learner to a school book: %s',
  async (library) => {
    const categoryBooksData = await courseApi.getCategoryBooks(library);
    // Twenty dates give twenty seeds, so one lucky draw can't make the test pass.
    for (let day = 10; day < 30; day++) {
      const book = getDailyRecommendedBook({ categoryBooksData, todayDateKey: `2026-03-${day}` });
      expect(book?.rawBook.categoryName, '`BEGINNER_WORDS` in dailyBook.ts').toMatch(/[中小]学/);
    }
  },
);
