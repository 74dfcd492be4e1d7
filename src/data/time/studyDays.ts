import { addDays, firstOfWeek, shanghaiDay, WEEKDAYS, weekdayOf } from '@/app/values/days';
import { compareTexts, isRecord } from '@/app/values/values';
import type { DayEntry, DayMap } from '@/data/collections/learnerDataApi';

// Study time by day in Shanghai, and what it says of a learner's habit. Lists begin with the oldest day.

/** The most that counts after a gap of the timer. No recording is longer; while a computer slept nobody learned. */
export const MAX_MISSED_SECONDS = 120;

export function historyToList(history: unknown): DayEntry[] {
  if (Array.isArray(history)) return history;
  if (!isRecord(history)) return [];
  return Object.keys(history)
    .sort()
    .map((date) => ({ date, duration: typeof history[date] === 'number' ? history[date] : 0 }));
}

export const listToHistory = (list: readonly DayEntry[]): DayMap =>
  Object.fromEntries(list.flatMap(({ date, duration }) => (date ? [[date, Number(duration) || 0]] : [])));

/** Of each day the longer time, the oldest day first. Times are never added: both sides may have counted the same. */
export function mergeLearningDailyTimeList(
  mine: readonly DayEntry[] = [],
  cloud: readonly DayEntry[] = [],
): DayEntry[] {
  const days = new Map<string, number>();
  for (const { date, duration } of [...cloud, ...mine]) {
    if (date) days.set(date, Math.max(days.get(date) ?? 0, Number(duration) || 0));
  }
  return [...days]
    .map(([date, duration]) => ({ date, duration }))
    .sort((one, other) => compareTexts(one.date, other.date));
}

export const secondsOn = (list: readonly DayEntry[], day: string): number =>
  list.find(({ date }) => date === day)?.duration ?? 0;

/** A year is kept, the same day of last year included. */
function firstDayOfYear(now: number): string {
  const today = shanghaiDay(now);
  return `${Number(today.slice(0, 4)) - 1}${today.slice(4)}`;
}

export const beforeYear = (list: readonly DayEntry[], now: number): readonly DayEntry[] =>
  list.filter(({ date }) => date < firstDayOfYear(now));

export function withinYear(list: readonly DayEntry[], now: number): readonly DayEntry[] {
  const first = firstDayOfYear(now);
  return list.every(({ date }) => date >= first) ? list : list.filter(({ date }) => date >= first);
}

const sum = (list: readonly DayEntry[]): number => list.reduce((total, { duration }) => total + duration, 0);

const minutesOf = (seconds: number): number => Math.floor(seconds / 60);

const since = (list: readonly DayEntry[], first: string) => list.filter(({ date }) => date >= first);

/** Days in a row that end with the newest study day, which need not be today. */
function streakOf(studied: readonly DayEntry[]): number {
  let streak = studied.length && 1;
  for (let index = studied.length - 1; index > 0; index -= 1) {
    const [day, before] = [studied[index], studied[index - 1]];
    if (!day || before?.date !== addDays(day.date, -1)) break;
    streak += 1;
  }
  return streak;
}

export type StudyStats = {
  streakDays: number;
  studyDays: number;
  /** Days of this week with study time, and their share of its days so far in percent. */
  weeklyStudyDays: number;
  weeklyCompletionRate: number;
  /** Over the days since this weekday of last week that have an entry. */
  avgMinutesLast7Days: number;
};

export function studyStats(list: readonly DayEntry[], now: number): StudyStats {
  const today = shanghaiDay(now);
  const studied = list.filter(({ duration }) => duration > 0);
  const weeklyStudyDays = since(studied, firstOfWeek(today)).length;
  const recent = since(list, addDays(today, -7));
  return {
    streakDays: streakOf(studied),
    studyDays: studied.length,
    weeklyStudyDays,
    weeklyCompletionRate: Math.round((weeklyStudyDays / (weekdayOf(today) + 1)) * 100),
    avgMinutesLast7Days: recent.length && Math.round(sum(recent) / 60 / recent.length),
  };
}

export const totalMinutes = (list: readonly DayEntry[]): number => minutesOf(sum(list));

export const weeklyMinutes = (list: readonly DayEntry[], now: number): number =>
  totalMinutes(since(list, firstOfWeek(shanghaiDay(now))));

/** The minutes of this week's days. */
export function weeklyTrend(list: readonly DayEntry[], now: number) {
  const first = firstOfWeek(shanghaiDay(now));
  const seconds = listToHistory(list);
  return WEEKDAYS.map((day, index) => {
    const value = minutesOf(seconds[addDays(first, index)] ?? 0);
    return { day, value, height: Math.min(value * 1.5, 100) };
  });
}

const WEEKS = [
  { label: '三周前', shortLabel: '3周' },
  { label: '上上周', shortLabel: '2周' },
  { label: '上周', shortLabel: '1周' },
  { label: '本周', shortLabel: '本周' },
];

/** From how many minutes on a day is of this intensity. */
export const INTENSITIES = [1, 15, 45];

/** The last four weeks; days to come are empty. */
export function heatmap(list: readonly DayEntry[], now: number) {
  const today = shanghaiDay(now);
  const first = addDays(firstOfWeek(today), -7 * (WEEKS.length - 1));
  const seconds = listToHistory(list);
  return WEEKS.map((week, weekIndex) => ({
    ...week,
    days: WEEKDAYS.map((_, dayIndex) => {
      const day = addDays(first, weekIndex * 7 + dayIndex);
      const minutes = day > today ? 0 : minutesOf(seconds[day] ?? 0);
      return { hasData: minutes > 0, intensity: INTENSITIES.filter((least) => minutes >= least).length };
    }),
  }));
}
