import { addDays, shanghaiDay, startOfWeekMonday, WEEKDAYS } from '@/app/values/days';
import { isRecord, toCount } from '@/app/values/values';
import type { DayMap } from '@/data/collections/learnerDataApi';

// Practice is counted in seconds per day, in Shanghai's time zone.

const AI_TALK_DAILY_GOAL_SECONDS = 1200;

/** If more time has passed between two ticks, the device was asleep. */
const MAX_TICK_SECONDS = 10;

export const normalizeDays = (value: unknown): DayMap =>
  isRecord(value) ? Object.fromEntries(Object.entries(value).map(([day, seconds]) => [day, toCount(seconds)])) : {};

/** Merges the cloud's days with this device's: of each day the larger value. */
export function mergeDays(cloud: unknown, local: unknown): DayMap {
  const merged = normalizeDays(cloud);
  for (const [day, seconds] of Object.entries(normalizeDays(local))) merged[day] = Math.max(merged[day] ?? 0, seconds);
  return merged;
}

/** Midnight can lie between two ticks, so the seconds are counted by day. */
export function secondsByDay(previous: number, now: number): DayMap {
  const elapsed = Math.min(MAX_TICK_SECONDS, Math.floor((now - previous) / 1000));
  const days: DayMap = {};
  for (let second = 1; second <= elapsed; second += 1) {
    const day = shanghaiDay(previous + second * 1000);
    days[day] = (days[day] ?? 0) + 1;
  }
  return days;
}

export function addToDays(history: DayMap, added: DayMap): DayMap {
  const sum = { ...history };
  for (const [day, seconds] of Object.entries(added)) sum[day] = (sum[day] ?? 0) + seconds;
  return sum;
}

export type Usage = {
  todaySeconds: number;
  week: { key: string; label: string; isToday: boolean; isComplete: boolean }[];
  streakDays: number;
  isTodayComplete: boolean;
  goalSeconds: number;
};

export function usageOf(history: DayMap, now: number): Usage {
  const today = shanghaiDay(now);
  const isComplete = (day: string) => (history[day] ?? 0) >= AI_TALK_DAILY_GOAL_SECONDS;
  let streakDays = 0;
  while (isComplete(addDays(today, -streakDays))) streakDays += 1;
  return {
    todaySeconds: history[today] ?? 0,
    week: WEEKDAYS.map((label, index) => {
      const key = addDays(startOfWeekMonday(today), index);
      return { key, label, isToday: key === today, isComplete: isComplete(key) };
    }),
    streakDays,
    isTodayComplete: isComplete(today),
    goalSeconds: AI_TALK_DAILY_GOAL_SECONDS,
  };
}
