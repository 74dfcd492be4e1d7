import { addDays, daysBetween, startOfWeekMonday, toLocalDateKey } from '@/app/values/days';
import type { DayEntry } from '@/data/collections/learnerDataApi';
import { HEATMAP_WEEKS } from '@/data/time/studyFigures';

// Study statistics from the seconds studied on each day. For streaks, one second makes a study day.

type SecondsByDay = ReadonlyMap<string, number>;

export const toMinutes = (seconds: number): number => Math.max(0, Math.round(seconds / 60));

/** `todaySeconds` is newer than today's entry in `dayList`. */
function secondsByDay(dayList: readonly DayEntry[], todaySeconds: number, today: string): SecondsByDay {
  const days = new Map<string, number>();
  for (const { date, duration } of dayList) {
    const day = toLocalDateKey(date);
    if (day) days.set(day, Math.max(0, Number(duration) || 0));
  }
  return days.set(today, todaySeconds);
}

const sum = (values: Iterable<number>): number => [...values].reduce((total, value) => total + value, 0);

const minutesOfDays = (days: SecondsByDay, first: string, count: number): number[] =>
  Array.from({ length: count }, (_, index) => toMinutes(days.get(addDays(first, index)) ?? 0));

/** Successive study days up to today, or up to yesterday until the learner studies today. */
function streakUntil(today: string, days: SecondsByDay): number {
  const last = days.get(today) ? today : addDays(today, -1);
  let streak = 0;
  while (days.get(addDays(last, -streak))) streak += 1;
  return streak;
}

/** The longest run of successive days; `days` is sorted. */
function longestRun(days: readonly string[]): number {
  let longest = 0;
  let run = 0;
  days.forEach((day, index) => {
    run = days[index - 1] === addDays(day, -1) ? run + 1 : 1;
    longest = Math.max(longest, run);
  });
  return longest;
}

/** `[days, text]`: the text is shown if the learner last studied at most this many days ago. */
export const STATUSES = [
  [0, '今日活跃'],
  [1, '昨日活跃'],
  [6, '本周活跃'],
  [29, '近30天活跃'],
] as const;

function activeStatus(lastDay: string | undefined, today: string): string {
  if (!lastDay) return '暂无活跃';
  const daysAgo = daysBetween(lastDay, today);
  return STATUSES.find(([most]) => daysAgo <= most)?.[1] ?? `${daysAgo}天未活跃`;
}

export const FOOTPRINT_WEEK_ROWS = HEATMAP_WEEKS.map(({ label }) => label);

export const DARKER_FROM = [0.45, 0.75];

/** A day's shade in the heatmap; 0 without study. */
export const toHeatLevel = (minutes: number, maxMinutes: number): number =>
  minutes ? 1 + DARKER_FROM.filter((share) => minutes / maxMinutes >= share).length : 0;

const WEEK = 7;

export function deriveLearningFigures(dayList: readonly DayEntry[], todaySeconds: number, today: string) {
  const days = secondsByDay(dayList, todaySeconds, today);
  const studied = [...days.keys()].filter((day) => days.get(day)).sort();
  const weekStart = startOfWeekMonday(today);
  const weeks = FOOTPRINT_WEEK_ROWS.map((_, row) =>
    minutesOfDays(days, addDays(weekStart, WEEK * (row + 1 - FOOTPRINT_WEEK_ROWS.length)), WEEK),
  );
  const maxMinutes = Math.max(...weeks.flat());
  const trendValues = weeks.at(-1) ?? [];
  const weeklyActiveDays = trendValues.filter(Boolean).length;
  return {
    /** Minutes studied on each day of this week. */
    trendValues,
    weeklyActiveDays,
    weeklyStudyDays: studied.filter((day) => day >= weekStart).length,
    weeklyCompletionPercent: Math.round((weeklyActiveDays / WEEK) * 100),
    footprintHeatmap: weeks.map((week) => week.map((minutes) => toHeatLevel(minutes, maxMinutes))),
    fourWeekTotalMinutes: sum(weeks.flat()),
    trailing7DayMetrics: { avgMinutes: Math.round(sum(minutesOfDays(days, addDays(today, 1 - WEEK), WEEK)) / WEEK) },
    recentActiveStatus: activeStatus(studied.at(-1), today),
    streakDays: streakUntil(today, days),
    longestRun: longestRun(studied),
    studyDays: studied.length,
    totalMinutes: toMinutes(sum(days.values())),
  };
}
