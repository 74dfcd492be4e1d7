import { DAY, shanghaiDay } from '@/app/values/days';
import { toText } from '@/app/values/values';

// Dates and ages of learner books, in Chinese.

/** The start of the day in the device's time zone. */
export function dayOf(date: unknown): Date | null {
  const [, year, month, day] = /^(\d{4})-(\d\d?)-(\d\d?)/.exec(toText(date)) ?? [];
  return year && month && day ? new Date(Number(year), Number(month) - 1, Number(day)) : null;
}

export function momentOf(time: unknown, now = new Date()): Date {
  const moment = new Date(toText(time));
  return Number.isNaN(moment.getTime()) ? now : moment;
}

export const monthAndDay = (day: Date): string => `${day.getMonth() + 1}月${day.getDate()}日`;

export const wholeDate = (day: Date): string => `${day.getFullYear()}年${monthAndDay(day)}`;

export const withWeekday = (day: Date): string => `${wholeDate(day)} 周${'日一二三四五六'[day.getDay()]}`;

/** Rounded, since days have 23 or 25 hours when summer time begins or ends. */
export const nightsSince = (day: Date, now = new Date()): number =>
  Math.round((dayOf(shanghaiDay(now))!.getTime() - day.getTime()) / DAY);

const RECENT: Record<number, string> = { 1: '昨天', 2: '前天' };

export const ageName = (days: number): string => RECENT[days] ?? `${days}天前`;

export const ageNameFromToday = (days: number): string => (days === 0 ? '今天' : ageName(days));
