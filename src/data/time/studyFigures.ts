/*
 * Turns a list of study days into the numbers and charts that are shown: streak, averages, weekly
 * bars and a heatmap of four weeks. The functions are pure; they take the current time as an
 * argument and work out the day and week in Shanghai from it. Days are compared as texts, which
 * works because year, month and day stand in that order.
 */
import { addDays, shanghaiDay, startOfWeekMonday, WEEKDAYS, weekdayOf } from '@/app/values/days';
import type { DayEntry } from '@/data/collections/learnerDataApi';
import { listToHistory } from './studyDays';

// Lists begin with the oldest day.

const sum = (list: readonly DayEntry[]): number => list.reduce((total, { duration }) => total + duration, 0);

/**
 * Rounds down, so sum the seconds first: two days of 59 seconds make 1 minute together, but 0 if
 * rounded one by one.
 */
const minutesOf = (seconds: number): number => Math.floor(seconds / 60);

const since = (list: readonly DayEntry[], first: string) => list.filter(({ date }) => date >= first);

/** Successive days up to the latest study day, which can be long ago. */
function streakOf(studied: readonly DayEntry[]): number {
  // 0 without a study day, otherwise 1 for the latest.
  let streak = studied.length && 1;
  for (let index = studied.length - 1; index > 0; index -= 1) {
    const [day, before] = [studied[index], studied[index - 1]];
    // Ends at the first gap. This relies on the order of the list and on one entry per day.
    if (!day || before?.date !== addDays(day.date, -1)) break;
    streak += 1;
  }
  return streak;
}

export function studyStats(list: readonly DayEntry[], now: number) {
  const today = shanghaiDay(now);
  const studied = list.filter(({ duration }) => duration > 0);
  const weeklyStudyDays = since(studied, startOfWeekMonday(today)).length;
  // Days with 0 seconds stay in, so they lower the average, though they are no study days.
  const recent = since(list, addDays(today, -7));
  return {
    streakDays: streakOf(studied),
    studyDays: studied.length,
    weeklyStudyDays,
    /** Percent of this week's days up to today. */
    weeklyCompletionRate: Math.round((weeklyStudyDays / (weekdayOf(today) + 1)) * 100),
    /** Of the days with an entry since the same weekday of last week. */
    avgMinutesLast7Days: recent.length && Math.round(sum(recent) / 60 / recent.length),
  };
}

export const totalMinutes = (list: readonly DayEntry[]): number => minutesOf(sum(list));

export const weeklyMinutes = (list: readonly DayEntry[], now: number): number =>
  totalMinutes(since(list, startOfWeekMonday(shanghaiDay(now))));

export function weeklyTrend(list: readonly DayEntry[], now: number) {
  const first = startOfWeekMonday(shanghaiDay(now));
  const seconds = listToHistory(list);
  return WEEKDAYS.map((day, index) => {
    const value = minutesOf(seconds[addDays(first, index)] ?? 0);
    // The bar is full from 67 minutes on: 20 minutes give 30, 80 would give 120 and are cut to
    // 100.
    return { day, value, height: Math.min(value * 1.5, 100) };
  });
}

export const HEATMAP_WEEKS = [
  { label: '三周前', shortLabel: '3周' },
  { label: '上上周', shortLabel: '2周' },
  { label: '上周', shortLabel: '1周' },
  { label: '本周', shortLabel: '本周' },
];

/**
 * The intensity is the number of limits reached, from 0 to 3: 14 minutes give 1, 15 give 2.
 */
const INTENSE_FROM_MINUTES = [1, 15, 45];

export function heatmap(list: readonly DayEntry[], now: number) {
  const today = shanghaiDay(now);
  // The Monday three weeks before this week's, so the last row is the current week.
  const first = addDays(startOfWeekMonday(today), -7 * (HEATMAP_WEEKS.length - 1));
  const seconds = listToHistory(list);
  return HEATMAP_WEEKS.map((week, weekIndex) => ({
    ...week,
    days: WEEKDAYS.map((_, dayIndex) => {
      const day = addDays(first, weekIndex * 7 + dayIndex);
      const minutes = day > today ? 0 : minutesOf(seconds[day] ?? 0);
      return { hasData: minutes > 0, intensity: INTENSE_FROM_MINUTES.filter((least) => minutes >= least).length };
    }),
  }));
}
