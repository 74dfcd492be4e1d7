// Days are written "YYYY-MM-DD" and begin at midnight in Shanghai, wherever the learner is. Only some stored records
// use days in UTC or in the device's time zone.

const HOUR = 3_600_000;
export const DAY = 24 * HOUR;

const isoDay = (ms: number): string => new Date(ms).toISOString().slice(0, 10);

export const utcDay = (now: number | Date): string => isoDay(Number(now));

/**
 * The day in Shanghai, always 8 hours ahead of UTC: China has one time zone and no summer time. To let days begin at
 * another hour, change `shanghaiSecond` too, and `BEFORE_16_UTC` in `data/books/bookRules.ts`.
 */
export const shanghaiDay = (now: number | Date): string => isoDay(Number(now) + 8 * HOUR);

/** The seconds since midnight in Shanghai. */
export const shanghaiSecond = (now: number): number => Math.floor(((now + 8 * HOUR) % DAY) / 1000);

export const deviceDay = (now: number | Date): string => {
  const date = new Date(now);
  return isoDay(date.getTime() - date.getTimezoneOffset() * 60_000);
};

type Moment = Date | number | string | null | undefined;

/** The day in Shanghai at the given moment, or "" for an invalid date. */
export function toLocalDateKey(value: Moment): string {
  const moment = new Date(value ?? Number.NaN).getTime();
  return Number.isNaN(moment) ? '' : shanghaiDay(moment);
}

export const addDays = (day: string, count: number): string => isoDay(Date.parse(`${day}T00:00:00Z`) + count * DAY);

export const daysBetween = (first: string, second: string): number => (Date.parse(second) - Date.parse(first)) / DAY;

/**
 * The days of a week, from Monday to Sunday. The first one also begins the week in rankings. Only the calendar in
 * `results/promoter` begins with Sunday.
 */
export const WEEKDAYS = ['一', '二', '三', '四', '五', '六', '日'];

/** The day's index in `WEEKDAYS`. */
const weekdayOf = (day: string): number => WEEKDAYS.indexOf('日一二三四五六'.charAt(new Date(day).getUTCDay()));

export const firstOfWeek = (day: string): string => addDays(day, -weekdayOf(day));
