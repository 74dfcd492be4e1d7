import { DAY, shanghaiDay } from '@/app/values/days';
import { toText } from '@/app/values/values';

// How learner books name their days.

/** The beginning, on this device, of a day given as "YYYY-MM-DD"; null when there is none. */
export function dayOf(date: unknown): Date | null {
  const [, year, month, day] = /^(\d{4})-(\d\d?)-(\d\d?)/.exec(toText(date)) ?? [];
  return year && month && day ? new Date(Number(year), Number(month) - 1, Number(day)) : null;
}

/** The moment of a stored time; a book that has none counts as new. */
export function momentOf(time: unknown, now = new Date()): Date {
  const moment = new Date(toText(time));
  return Number.isNaN(moment.getTime()) ? now : moment;
}

export const monthAndDay = (day: Date): string => `${day.getMonth() + 1}月${day.getDate()}日`;

export const wholeDate = (day: Date): string => `${day.getFullYear()}年${monthAndDay(day)}`;

export const withWeekday = (day: Date): string => `${wholeDate(day)} 周${'日一二三四五六'[day.getDay()]}`;

/** Midnights between a day and the learner's today; rounded, as summer time moves one by an hour. */
export const nightsSince = (day: Date, now = new Date()): number =>
  Math.round((dayOf(shanghaiDay(now))!.getTime() - day.getTime()) / DAY);

const RECENT: Record<number, string> = { 1: '昨天', 2: '前天' };

export const ageName = (days: number): string => RECENT[days] ?? `${days}天前`;

export const ageNameFromToday = (days: number): string => (days === 0 ? '今天' : ageName(days));
