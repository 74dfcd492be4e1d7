// Three calendars meet in the app: study time counts days in Shanghai, dated books count UTC days,
// the sync status and sessions count the device's own days. A day is always "YYYY-MM-DD".

const HOUR = 3_600_000;
export const DAY = 24 * HOUR;

const isoDay = (ms: number): string => new Date(ms).toISOString().slice(0, 10);

export const utcDay = (now: number | Date): string => isoDay(Number(now));

/** China has one time zone and no summer time. */
export const shanghaiDay = (now: number | Date): string => isoDay(Number(now) + 8 * HOUR);

export const deviceDay = (now: number | Date): string => {
  const date = new Date(now);
  return isoDay(date.getTime() - date.getTimezoneOffset() * 60_000);
};

export const addDays = (day: string, count: number): string => isoDay(Date.parse(`${day}T00:00:00Z`) + count * DAY);
