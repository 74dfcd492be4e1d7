/*
 * Checks the figures drawn from a list of study days, against a fixed Wednesday in Shanghai.
 */
import { expect, test } from 'vitest';
import { historyToList } from './studyDays';
import { heatmap, studyStats, totalMinutes, weeklyMinutes, weeklyTrend } from './studyFigures';

/** In Shanghai, Wednesday, 11 March has already begun. */
const now = Date.parse('2026-03-10T16:30:00Z');

/**
 * Without study, the average is 0 too and not the NaN of a division by no entries.
 */
const NONE = { streakDays: 0, studyDays: 0, weeklyStudyDays: 0, weeklyCompletionRate: 0, avgMinutesLast7Days: 0 };

// `toMatchObject` compares just the named fields. The week has 3 days so far, so 2 studied days
// make 67 percent. The average takes 600 and 1200 seconds from 4 March on, which is 15 minutes a
// day; the 9000 of 3 March are too old.
test.each([
  ['no study', {}, NONE],
  ['three days up to Saturday', { '2026-03-07': 9, '2026-03-05': 9, '2026-03-06': 9 }, { streakDays: 3 }],
  ['a day of 0 seconds', { '2026-03-05': 9, '2026-03-06': 0, '2026-03-07': 9 }, { streakDays: 1, studyDays: 2 }],
  ['the turn of a month', { '2026-02-28': 9, '2026-03-01': 9 }, { streakDays: 2 }],
  [
    'Monday and Wednesday of this week',
    { '2026-03-08': 9, '2026-03-09': 9, '2026-03-11': 9 },
    { weeklyStudyDays: 2, weeklyCompletionRate: 67 },
  ],
  [
    'the same weekday of last week',
    { '2026-03-03': 9000, '2026-03-04': 600, '2026-03-11': 1200 },
    { avgMinutesLast7Days: 15 },
  ],
])('%s', (_what, days, expected) => expect(studyStats(historyToList(days), now)).toMatchObject(expected));

test('this week begins on Monday, and its minutes are whole', () => {
  // Sunday's 59 seconds belong to last week. Seconds are added before rounding down: 6059 make 100
  // minutes for the week, 6118 make 101 in total.
  const list = historyToList({ '2026-03-08': 59, '2026-03-09': 80 * 60, '2026-03-10': 20 * 60 + 59 });
  expect(weeklyTrend(list, now).slice(0, 3)).toEqual([
    { day: '一', value: 80, height: 100 },
    { day: '二', value: 20, height: 30 },
    { day: '三', value: 0, height: 0 },
  ]);
  expect([weeklyMinutes(list, now), totalMinutes(list)]).toEqual([100, 101]);
});

test('a day of the last four weeks is the more intense the longer it was, and empty until it comes', () => {
  // The four weeks begin on 16 February. The values sit at the edges of the shades, 59 seconds are
  // no minute yet, and 12 March is still to come.
  const minutes = { '2026-02-16': 1, '2026-02-17': 14, '2026-03-08': 15, '2026-03-09': 44, '2026-03-10': 45 };
  const seconds = Object.entries({ ...minutes, '2026-03-12': 9 }).map(([day, count]) => [day, count * 60]);
  const weeks = heatmap(historyToList({ ...Object.fromEntries(seconds), '2026-02-18': 59 }), now);
  const shades = weeks.map(({ days }) => days.map(({ intensity }) => intensity).join(''));
  expect(shades).toEqual(['1100000', '0000000', '0000002', '2300000']);
  expect(weeks[0]).toMatchObject({ label: '三周前', shortLabel: '3周' });
});
