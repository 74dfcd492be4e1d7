/*
 * Checks the small helpers of the start and library pages: study days, written durations, the page
 * a pack leads to, and recommendations. They are called directly with plain values, many of them
 * odd ones such as missing ids or unknown names.
 */
import { expect, test } from 'vitest';
import { toLocalDateKey } from '@/app/values/days';
import { formatMinutesLabel, formatStudyClock, formatStudyDuration } from './durations';
import { resolvePackTarget } from './libraries';
import { buildIdentityBooks, normalizeIdentityKey } from './recommendations';
import { IDENTITY_RECOMMENDED_WORD_BOOK_IDS } from './recommendedBooks';

test('tells study days by the calendar of Shanghai', () => {
  const key = (value: Parameters<typeof toLocalDateKey>[0]) => toLocalDateKey(value);
  // 17:30 UTC is 01:30 of the next day in Shanghai, eight hours ahead. Null must give "", though
  // `new Date(null)` would be a day in 1970.
  expect(['2026-03-01', '2026-03-01T17:30:00Z', 'soon', '', null].map(key)).toEqual([
    '2026-03-01',
    '2026-03-02',
    '',
    '',
    '',
  ]);
});

test.each([
  [formatMinutesLabel, { 0: '0分钟', '-5': '0分钟', none: '0分钟', 59: '59分钟', 60: '1小时', 135: '2小时15分钟' }],
  [formatStudyDuration, { 59.4: '59秒', 59.5: '1分钟', 8100: '135分钟', none: '0秒' }],
  [(seconds: unknown) => formatStudyClock(Number(seconds)), { 0: '0:00', 754: '12:34', 5400: '90:00' }],
] as const)('writes lengths of time: %o', (format, texts) => {
  // Object keys arrive as text, so the formatters get "59.5" and not 59.5; that one rounds to 60
  // seconds and so becomes a minute.
  for (const [length, text] of Object.entries(texts)) expect(format(length)).toBe(text);
});

test('leads from any list to the right page of a pack', () => {
  expect(resolvePackTarget({ id: ' 7 ', courseType: 'word' })).toEqual({
    name: 'WordLibraryDetail',
    params: { packId: '7', sourceScreen: 'WordLibrary', preferredLearnScreen: 'WordLearn' },
  });
  // `coursePackId` wins over `bookId`, and a pack without a course type counts as a textbook.
  expect(resolvePackTarget({ coursePackId: 'a', bookId: 'b' })).toMatchObject({
    name: 'CoursePacksDetail',
    params: { packId: 'a', preferredLearnScreen: 'Lesson' },
  });
  expect(resolvePackTarget({ title: '无编号' })).toBeNull();
});

test('recommends by identity, in its own order and only what the catalogue has', () => {
  expect([' Kaoyan ', 'teacher', undefined, 'work'].map(normalizeIdentityKey)).toEqual([
    'college',
    'k12',
    'k12',
    'career',
  ]);
  const [first, second] = IDENTITY_RECOMMENDED_WORD_BOOK_IDS.career;
  // Holds the two books in reverse order, one of them twice, and an id that is also the name of an
  // inherited object property.
  const catalogue = [
    { bookId: second, at: 'first' },
    { id: first },
    { bookId: second, at: 'again' },
    { bookId: 'constructor' },
  ];
  expect(buildIdentityBooks(catalogue, 'career', 'words')).toEqual([{ id: first }, { bookId: second, at: 'first' }]);
  // The capital letter makes it a search for textbooks, and none of these ids is in that list.
  expect(buildIdentityBooks(catalogue, 'career', 'Words')).toEqual([]);
});
