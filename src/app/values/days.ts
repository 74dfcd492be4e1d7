// Days are written "YYYY-MM-DD", and begin at midnight in Shanghai.

const HOUR = 3_600_000;
export const DAY = 24 * HOUR;

const isoDay = (ms: number): string => new Date(ms).toISOString().slice(0, 10);

export const utcDay = (now: number | Date): string => isoDay(Number(now));

/** If a day is to begin at another hour, also change `shanghaiSecond`, `BEFORE_16_UTC` and the rule `reviewBook`. */
export const shanghaiDay = (now: number | Date): string => isoDay(Number(now) + 8 * HOUR);

/** The seconds since midnight in Shanghai. */
export const shanghaiSecond = (now: number): number => Math.floor(((now + 8 * HOUR) % DAY) / 1000);

export const deviceDay = (now: number | Date): string => {
  const date = new Date(now);
  return isoDay(date.getTime() - date.getTimezoneOffset() * 60_000);
};

type Moment = Date | number | string | null | undefined;

/** Returns "" for an invalid date. */
export function toLocalDateKey(value: Moment): string {
  const moment = new Date(value ?? Number.NaN).getTime();
  return Number.isNaN(moment) ? '' : shanghaiDay(moment);
}

export const addDays = (day: string, count: number): string => isoDay(Date.parse(`${day}T00:00:00Z`) + count * DAY);

export const daysBetween = (first: string, second: string): number => (Date.parse(second) - Date.parse(first)) / DAY;

/** The first day also begins the week in rankings. */
export const WEEKDAYS = ['一', '二', '三', '四', '五', '六', '日'];

/** From 0 for the first day of the week. */
export const weekdayOf = (day: string): number => WEEKDAYS.indexOf('日一二三四五六'.charAt(new Date(day).getUTCDay()));

export const startOfWeekMonday = (day: string): string => addDays(day, -weekdayOf(day));
