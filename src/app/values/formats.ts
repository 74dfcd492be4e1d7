import { DAY } from './days';

type Moment = Date | number | string | null | undefined;

/** A date without a time means midnight on the device's clock, not in UTC. */
const dateOf = (value: Moment): Date =>
  new Date(typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value) ? `${value}T00:00` : (value ?? Number.NaN));

const digits = (value: number, length = 2): string => String(value).padStart(length, '0');

/** Returns "" for a missing or invalid date, and for 0. */
export function formatDate(value: Moment, pattern = 'YYYY-MM-DD'): string {
  const date = dateOf(value);
  if (!value || Number.isNaN(date.getTime())) return '';
  const parts: Record<string, string> = {
    YYYY: digits(date.getFullYear(), 4),
    MM: digits(date.getMonth() + 1),
    DD: digits(date.getDate()),
    HH: digits(date.getHours()),
    mm: digits(date.getMinutes()),
    ss: digits(date.getSeconds()),
  };
  return pattern.replace(/YYYY|MM|DD|HH|mm|ss/g, (part) => parts[part] ?? part);
}

/** Ready for future pages: none uses this yet. @public */
export const formatDateTime = (value: Moment, pattern = 'YYYY-MM-DD HH:mm:ss'): string => formatDate(value, pattern);

const MINUTE = 60_000;
const UNITS = [
  [365 * DAY, '年'],
  [30 * DAY, '个月'],
  [DAY, '天'],
  [60 * MINUTE, '小时'],
  [MINUTE, '分钟'],
] as const;

/** For example "3天前" (3 days ago) or "2小时后" (in 2 hours). */
export function formatRelativeTime(value: Moment, now = Date.now()): string {
  const distance = dateOf(value).getTime() - now;
  if (!value || Number.isNaN(distance)) return '';
  const length = Math.abs(distance);
  const [unit, name] = UNITS.find(([least]) => length >= least) ?? [];
  return `${unit ? `${Math.floor(length / unit)}${name}` : '几秒'}${distance > 0 ? '后' : '前'}`;
}

const numberOf = (value: unknown): number => Number(value ?? Number.NaN);

/** For example "1,234.50"; "0" for anything that isn't a number. */
export function formatNumber(value: unknown, fractionDigits = 0): string {
  const number = numberOf(value);
  if (Number.isNaN(number)) return '0';
  return number.toLocaleString('zh-CN', {
    minimumFractionDigits: fractionDigits,
    maximumFractionDigits: fractionDigits,
  });
}

export const formatMoney = (value: unknown, currency = '¥'): string =>
  `${currency}${formatNumber(numberOf(value) || 0, 2)}`;

const SIZES = ['B', 'KB', 'MB', 'GB', 'TB'];

/** For example "1.5 KB". @public */
export function formatFileSize(bytes: number): string {
  let size = bytes || 0;
  let unit = 0;
  while (size >= 1024 && unit < SIZES.length - 1) {
    size /= 1024;
    unit += 1;
  }
  return `${Number(size.toFixed(2))} ${SIZES[unit]}`;
}

const clock = (...parts: number[]): string => parts.map((part) => digits(Math.floor(part))).join(':');

/** Minutes and seconds: "01:15" or "100:00". */
export function formatDuration(seconds: unknown): string {
  const length = Math.max(0, numberOf(seconds) || 0);
  return clock(length / 60, length % 60);
}

/** Hours, minutes and seconds: "01:01:01". */
export function formatDurationLong(seconds: unknown): string {
  const length = Math.max(0, numberOf(seconds) || 0);
  return clock(length / 3600, (length % 3600) / 60, length % 60);
}

/** Hides most letters before the "@": "a***z@example.com". @public */
export function maskEmail<Email>(email: Email): Email | string {
  if (typeof email !== 'string' || !email.includes('@')) return email;
  const [name = '', domain = ''] = email.split('@');
  return `${name.slice(0, 1)}***${name.length > 2 ? name.slice(-1) : ''}@${domain}`;
}

/** `length` doesn't include the suffix. @public */
export function truncate(text: string | null | undefined, length = 20, suffix = '...'): string {
  if (!text) return '';
  return text.length > length ? `${text.slice(0, length)}${suffix}` : text;
}
