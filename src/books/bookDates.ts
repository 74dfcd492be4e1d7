/** Titles a review book by its day: "2026-12-19" becomes "12月19日", and no day becomes 复习计划 (review plan). */
export function formatDateTitle(day: unknown): string {
  const [, month, date] = /^\d{4}-(\d{2})-(\d{2})/.exec(String(day ?? '')) ?? [];
  return month && date ? `${Number(month)}月${Number(date)}日` : '复习计划';
}

export const formatDaysAgoText = (days: number): string => (days > 0 ? `${days}天前` : '今天');

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

export function formatRelativeTime(time: unknown, now = Date.now()): string {
  const moment = time ? new Date(String(time)).getTime() : NaN;
  if (!Number.isFinite(moment)) return '';
  const passed = now - moment;
  if (passed < HOUR_MS) return `${Math.max(1, Math.floor(passed / MINUTE_MS))} 分钟前`;
  if (passed < DAY_MS) return `${Math.floor(passed / HOUR_MS)} 小时前`;
  return `${Math.floor(passed / DAY_MS)} 天前`;
}
