/*
 * Checks the study statistics against a fixed Wednesday, so that no result depends on the real
 * date. The helper `figures` turns pairs of day and seconds into the list that
 * `deriveLearningFigures` takes.
 */
import { expect, test } from 'vitest';
import { addDays } from '@/app/values/days';
import { DARKER_FROM, deriveLearningFigures, STATUSES, toHeatLevel, FOOTPRINT_WEEK_ROWS } from './learningFigures';

const WEDNESDAY = '2026-03-04';
/**
 * Unless a test passes its own counter, today's seconds are taken from the list's entry for
 * `WEDNESDAY`, or are 0. A test with another `today` should pass them itself.
 */
const figures = (days: [string, number][], todaySeconds = new Map(days).get(WEDNESDAY) ?? 0, today = WEDNESDAY) =>
  deriveLearningFigures(
    days.map(([date, duration]) => ({ date, duration })),
    todaySeconds,
    today,
  );

test('a learner who has yet to begin sees zeros, not gaps', () => {
  expect(figures([])).toEqual({
    trendValues: [0, 0, 0, 0, 0, 0, 0],
    weeklyActiveDays: 0,
    weeklyStudyDays: 0,
    weeklyCompletionPercent: 0,
    footprintHeatmap: FOOTPRINT_WEEK_ROWS.map(() => [0, 0, 0, 0, 0, 0, 0]),
    fourWeekTotalMinutes: 0,
    trailing7DayMetrics: { avgMinutes: 0 },
    recentActiveStatus: '暂无活跃',
    streakDays: 0,
    longestRun: 0,
    studyDays: 0,
    totalMinutes: 0,
  });
});

test('the counter stands in for what the list says of today', () => {
  // The 1800 seconds replace the listed 60 and aren't added: 30 minutes. One active day of seven
  // is 14%.
  const { trendValues, weeklyActiveDays, weeklyCompletionPercent, totalMinutes } = figures([[WEDNESDAY, 60]], 1800);
  expect(trendValues).toEqual([0, 0, 30, 0, 0, 0, 0]);
  expect([weeklyActiveDays, weeklyCompletionPercent, totalMinutes]).toEqual([1, 14, 30]);
});

// Active days count rounded minutes, so 29 seconds give 0 and 30 give 1. Study days and runs count
// seconds, so both days belong to them.
test('half a minute makes an active day, and every second one of study', () => {
  const { trendValues, weeklyActiveDays, weeklyStudyDays, longestRun } = figures([
    ['2026-03-02', 29],
    ['2026-03-03', 30],
  ]);
  expect(trendValues.slice(0, 2)).toEqual([0, 1]);
  expect([weeklyActiveDays, weeklyStudyDays, longestRun]).toEqual([1, 2, 2]);
});

test.each([
  [[1, 2, 3, 4], 4, 4],
  [[1, 2, 3], 3, 3], // nothing yet today: the run can still go on
  [[1, 2], 0, 2],
  [[1, 3, 4], 2, 2],
  [[1, 2, 4], 1, 2],
  [[4], 1, 1],
])('on the 4th, study on the days %j of the month is a streak of %i, and %i in a row at most', (days, streak, most) => {
  const { streakDays, longestRun } = figures(days.map((day) => [`2026-03-0${day}`, 600]));
  expect([streakDays, longestRun]).toEqual([streak, most]);
});

// Tries each limit and the day after it; past the last limit, the text states the number of days.
test.each([
  [-1, STATUSES[0][1]], // a device whose clock was ahead
  ...STATUSES.flatMap(([most, status], place): [number, string][] => [
    [most, status],
    [most + 1, STATUSES[place + 1]?.[1] ?? `${most + 1}天未活跃`],
  ]),
])('somebody last active %i days ago reads %s', (daysAgo, status) => {
  expect(figures([[addDays(WEDNESDAY, -daysAgo), 5]]).recentActiveStatus).toBe(status);
});

test('the heatmap ends with this week, the busiest day darkest', () => {
  const first = addDays('2026-03-02', -7 * (FOOTPRINT_WEEK_ROWS.length - 1));
  // The oldest row starts on `first`. The 60,000 seconds of the day before must affect neither the
  // total nor the darkest shade.
  const { footprintHeatmap, fourWeekTotalMinutes, trailing7DayMetrics } = figures([
    [first, 2400],
    [addDays(first, -1), 60_000],
    ['2026-03-01', 1080],
    ['2026-03-04', 60],
  ]);
  // The maximum is 40 minutes. 18 / 40 is exactly 0.45 and reaches the first darker shade; one
  // minute still gets the lightest.
  expect([footprintHeatmap[0], ...footprintHeatmap.slice(-2)]).toEqual([
    [1 + DARKER_FROM.length, 0, 0, 0, 0, 0, 0],
    [0, 0, 0, 0, 0, 0, toHeatLevel(18, 40)],
    [0, 0, 1, 0, 0, 0, 0],
  ]);
  expect(fourWeekTotalMinutes).toBe(59);
  // Only 18 and 1 minutes fall in the seven days up to today: 19 / 7 rounds to 3.
  expect(trailing7DayMetrics.avgMinutes).toBe(3);
});

test('on a Sunday the week is the one that ends', () => {
  expect(figures([['2026-03-02', 600]], 0, '2026-03-08').trendValues).toEqual([10, 0, 0, 0, 0, 0, 0]);
});
