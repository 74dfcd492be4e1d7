import { shanghaiDay } from '@/app/values/days';

// Study days as moments: a learner's day begins at midnight in Shanghai. Whoever has "YYYY-MM-DD" at hand goes on with
// the helpers of app/values/days.

type Moment = Date | number | string | null | undefined;

const dateOf = (value: Moment): Date => new Date(value ?? Number.NaN);

/** The study day "YYYY-MM-DD" of a moment; "" for what is none. */
export function toLocalDateKey(value: Moment): string {
  const date = dateOf(value);
  return Number.isNaN(date.getTime()) ? '' : shanghaiDay(date);
}

/** How dark a day is in the heatmap, 0 to 3, beside its busiest day. */
export function toHeatLevel(minutes: number, maxMinutes: number): 0 | 1 | 2 | 3 {
  if (!(minutes > 0 && maxMinutes > 0)) return 0;
  const share = minutes / maxMinutes;
  if (share >= 0.75) return 3;
  return share >= 0.45 ? 2 : 1;
}
