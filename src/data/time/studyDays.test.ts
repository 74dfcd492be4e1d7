import { expect, test } from 'vitest';
import {
  heatmap,
  historyToList,
  INTENSITIES,
  listToHistory,
  mergeLearningDailyTimeList,
  studyStats,
  totalMinutes,
  weeklyMinutes,
  weeklyTrend,
  withinYear,
} from './studyDays';

/** Wednesday, 11 March 2026, half past midnight in Shanghai; the day before in Europe. */
const now = Date.parse('2026-03-10T16:30:00Z');

const days = (entries: Record<string, number>) => historyToList(entries);

test.each([
  [
    'no study',
    {},
    { streakDays: 0, studyDays: 0, weeklyStudyDays: 0, weeklyCompletionRate: 0, avgMinutesLast7Days: 0 },
  ],
  [
    'three days in a row that ended on Saturday',
    { '2026-03-07': 9, '2026-03-05': 9, '2026-03-06': 9 },
    { streakDays: 3 },
  ],
  ['a day left out', { '2026-03-05': 9, '2026-03-07': 9 }, { streakDays: 1, studyDays: 2 }],
  ['a day of 0 seconds', { '2026-03-05': 9, '2026-03-06': 0, '2026-03-07': 9 }, { streakDays: 1, studyDays: 2 }],
  ['the turn of a month', { '2026-02-28': 9, '2026-03-01': 9 }, { streakDays: 2 }],
  [
    'Monday and Wednesday of this week',
    { '2026-03-08': 9, '2026-03-09': 9, '2026-03-11': 9 },
    { weeklyStudyDays: 2, weeklyCompletionRate: 67 },
  ],
  [
    'a quarter of an hour on average, this weekday of last week included',
    { '2026-03-03': 9000, '2026-03-04': 600, '2026-03-11': 1200 },
    { avgMinutesLast7Days: 15 },
  ],
])('%s', (_what, entries, expected) => expect(studyStats(days(entries), now)).toMatchObject(expected));

test('a year is kept, the same day of last year included', () => {
  const list = days({ '2025-03-10': 1, '2025-03-11': 2, '2026-03-11': 3 });
  expect(listToHistory(withinYear(list, now))).toEqual({ '2025-03-11': 2, '2026-03-11': 3 });
});

test('minutes of the week and of all time are whole', () => {
  const list = days({ '2026-03-08': 59, '2026-03-09': 59, '2026-03-11': 62 });
  expect([weeklyMinutes(list, now), totalMinutes(list)]).toEqual([2, 3]);
});

test('the week shows its days from Monday on', () => {
  const trend = weeklyTrend(days({ '2026-03-08': 600, '2026-03-09': 80 * 60, '2026-03-10': 20 * 60 + 59 }), now);
  expect(trend.slice(0, 3)).toEqual([
    { day: '一', value: 80, height: 100 },
    { day: '二', value: 20, height: 30 },
    { day: '三', value: 0, height: 0 },
  ]);
  expect(trend).toHaveLength(7);
});

test('four weeks show how much was learned each day, and nothing of the days to come', () => {
  const [some, more, much] = INTENSITIES as [number, number, number];
  const minutes = {
    '2026-02-16': some,
    '2026-02-17': more - 1,
    '2026-03-08': more,
    '2026-03-09': much - 1,
    '2026-03-10': much,
    '2026-03-12': 9,
  };
  const weeks = heatmap(
    days(Object.fromEntries(Object.entries(minutes).map(([day, count]) => [day, count * 60]))),
    now,
  );
  const row = (index: number) => weeks[index]?.days.map(({ intensity }) => intensity).join('');
  expect([0, 1, 2, 3].map(row)).toEqual(['1100000', '0000000', '0000002', '2300000']);
  expect(weeks[3]).toMatchObject({ label: '本周', shortLabel: '本周' });
});

test('of a day the longer time holds, the oldest day first', () => {
  const day = (date: string, duration: number) => ({ date, duration });
  expect(
    mergeLearningDailyTimeList([day('d2', 600), day('d1', 5), day('', 9)], [day('d2', 900), day('d3', 1)]),
  ).toEqual([day('d1', 5), day('d2', 900), day('d3', 1)]);
});
