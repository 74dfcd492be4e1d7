/*
 * Pure rules behind the promoter page: who counts as a promoter, how figures are written, which
 * orders match a filter, and what a withdrawal costs in tax. Nothing here keeps state, so results
 * depend only on the arguments.
 */
import { formatDate, formatMoney } from '@/app/values/formats';
import type { JsonRecord } from '@/app/values/values';
import { inNarrowLetters } from '@/platform/answerTyping';
import type { CommissionOrder, OrderStatus } from './promoterRecords';

/**
 * Entries must be in lower case, as names are lowered before the lookup.
 */
const PROMOTER_ROLES = new Set([
  'streamer',
  'talent',
  'anchor',
  'creator',
  'kol',
  '达人',
  '主播',
  'korrin达人',
  'korrin_talent',
]);

export function isPromoter(user: JsonRecord | null): boolean {
  if (!user) return false;
  const { isStreamer, isTalent, isAnchor, roles, role, identity } = user;
  // Only the boolean `true` counts, not 'true' or 1.
  if ([isStreamer, isTalent, isAnchor].includes(true)) return true;
  // The first filled field wins and the later ones are not read. `String` joins a list with
  // commas, which the split then takes apart again.
  return String(roles || role || identity || '')
    .split(/[,，\s|/]+/)
    .some((name) => PROMOTER_ROLES.has(name.toLowerCase()));
}

export const formatCurrency = (value: unknown): string => formatMoney(Number(value) || 0);

/**
 * Small rates keep one decimal: 0.04 gives "4.0%", 0.1 gives "10%".
 */
export const formatPercent = (rate: number): string => `${(rate * 100).toFixed(rate < 0.1 ? 1 : 0)}%`;

export function middleEllipsis(text: string, head = 8, tail = 4): string {
  const whole = text.trim();
  if (!whole) return '--';
  // With the defaults, 15 characters stay whole, since the shortened form is itself 15 long.
  return whole.length <= head + tail + 3 ? whole : `${whole.slice(0, head)}...${whole.slice(-tail)}`;
}

export const formatDateKey = (date: Date): string => formatDate(date);

/** Whole weeks from Sunday to Saturday, with null for days of other months. */
export function getMonthDays(month: Date): (Date | null)[] {
  const [year, index] = [month.getFullYear(), month.getMonth()];
  const before = new Date(year, index, 1).getDay();
  // Day 0 of the next month is the last day of this one.
  const days = new Date(year, index + 1, 0).getDate();
  return Array.from({ length: Math.ceil((before + days) / 7) * 7 }, (_, slot) => {
    // With 6 blanks before it, slot 6 holds day 1.
    const day = slot - before + 1;
    return day >= 1 && day <= days ? new Date(year, index, day) : null;
  });
}

export type StatusFilter = '全部' | OrderStatus;

export type OrderFilter = { status: StatusFilter; start: string; end: string; query: string };

export const filterOrders = (orders: readonly CommissionOrder[], filter: OrderFilter): CommissionOrder[] => {
  const { status, start, end, query } = filter;
  return orders.filter(({ id, status: own, paidAt }) => {
    // Year-first dates sort as text, so plain comparison works; both bounds are inclusive and an
    // empty one is ignored.
    const day = paidAt.slice(0, 10);
    return (
      (status === '全部' || own === status) &&
      (!start || day >= start) &&
      (!end || day <= end) &&
      id.toLowerCase().includes(inNarrowLetters(query).trim().toLowerCase())
    );
  });
};

/** In yuan: withdrawals up to this sum are free of tax each month. */
export const UNTAXED_AMOUNT = 800;

type Withdrawal = { amount: string; monthWithdrawnAmount: number; taxRate: number };

/** Only the part of this withdrawal that exceeds the month's untaxed amount is taxed. */
export function estimateWithdrawal({ amount, monthWithdrawnAmount, taxRate }: Withdrawal) {
  const currentAmount = Number(amount.normalize('NFKC')); // a Chinese keyboard may write "１００．５"
  const taxableFrom = (total: number) => Math.max(0, total - UNTAXED_AMOUNT);
  // The difference leaves out what earlier withdrawals were already taxed for: going from 900 to
  // 1000 gives 200 − 100 = 100.
  const taxableAmount = taxableFrom(monthWithdrawnAmount + currentAmount) - taxableFrom(monthWithdrawnAmount);
  const withholdingTax = taxableAmount * taxRate;
  return { currentAmount, taxableAmount, withholdingTax, arrivalAmount: Math.max(0, currentAmount - withholdingTax) };
}
