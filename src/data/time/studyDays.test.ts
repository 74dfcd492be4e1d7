/*
 * Checks which days count as the past year and how two lists of days are merged.
 */
import { expect, test } from 'vitest';
import { historyToList, listToHistory, mergeLearningDailyTimeList, withinYear } from './studyDays';

/** In Shanghai, 11 March has already begun. */
const now = Date.parse('2026-03-10T16:30:00Z');

test('a year is kept, the same day of last year included', () => {
  // Today is 2026-03-11 in Shanghai, so 2025-03-11 is the first day kept.
  const list = historyToList({ '2025-03-10': 1, '2025-03-11': 2, '2026-03-11': 3 });
  expect(listToHistory(withinYear(list, now))).toEqual({ '2025-03-11': 2, '2026-03-11': 3 });
});

test('of a day the longer time holds, the oldest day first', () => {
  const day = (date: string, duration: number) => ({ date, duration });
  // d2 becomes 900, not 1500, and the entry without a date is dropped.
  expect(
    mergeLearningDailyTimeList([day('d2', 600), day('d1', 5), day('', 9)], [day('d2', 900), day('d3', 1)]),
  ).toEqual([day('d1', 5), day('d2', 900), day('d3', 1)]);
});
