import { shanghaiDay } from '@/app/values/days';
import { compareTexts, isRecord } from '@/app/values/values';
import type { DayEntry, DayMap } from '@/data/collections/learnerDataApi';

// Study time by day in Shanghai. Lists begin with the oldest day.

/** If the study timer stood still for longer, only these seconds count: the computer was probably asleep. */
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

/** Both lists can contain the same seconds, so the longer time of a day wins. */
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

function dayOneYearAgo(now: number): string {
  const today = shanghaiDay(now);
  return `${Number(today.slice(0, 4)) - 1}${today.slice(4)}`;
}

export const beforeYear = (list: readonly DayEntry[], now: number): readonly DayEntry[] =>
  list.filter(({ date }) => date < dayOneYearAgo(now));

export function withinYear(list: readonly DayEntry[], now: number): readonly DayEntry[] {
  const first = dayOneYearAgo(now);
  return list.every(({ date }) => date >= first) ? list : list.filter(({ date }) => date >= first);
}
