/*
 * Pins down the rules for promoters, tax, formatting, the calendar and order filters. The tax
 * cases are written relative to `UNTAXED_AMOUNT`, while the order counts depend on the sample
 * orders.
 */
import { expect, it } from 'vitest';
import { commissionOrders } from './promoterRecords';
import {
  estimateWithdrawal,
  filterOrders,
  formatCurrency,
  formatDateKey,
  formatPercent,
  getMonthDays,
  isPromoter,
  middleEllipsis,
  UNTAXED_AMOUNT,
} from './promoterRules';

// Names must match whole: "talent-pending" is not split at its hyphen, and the text 'true' does
// not count as the flag `true`.
it.each([
  [null, false],
  [{ roles: 'user' }, false],
  [{ roles: 'talented talent-pending', isTalent: 'true' }, false],
  [{ roles: 'user,Talent' }, true],
  [{ roles: 'student / KOL' }, true],
  [{ roles: '用户，主播' }, true],
  [{ roles: ['user', 'Korrin达人'] }, true],
  [{ roles: 'user', isAnchor: true }, true],
])('%j is a promoter: %s', (user, expected) => expect(isPromoter(user)).toBe(expected));

// In the fourth case 500 is already withdrawn and 400 follows, so 900 is reached and only 100 is
// taxed.
it.each([
  [0, `${UNTAXED_AMOUNT + 200}`, 200],
  [UNTAXED_AMOUNT + 100, '100', 100],
  [UNTAXED_AMOUNT - 300, '200', 0],
  [UNTAXED_AMOUNT - 300, '400', 100],
  [UNTAXED_AMOUNT + 100, '', 0],
  [UNTAXED_AMOUNT + 100, 'a', 0],
])('after %i yuan this month, of %s more %i are taxed', (monthWithdrawnAmount, amount, taxed) => {
  const estimate = estimateWithdrawal({ amount, monthWithdrawnAmount, taxRate: 0.1 });
  const expected = [Number(amount) || 0, taxed, taxed / 10, (Number(amount) || 0) - taxed / 10];
  // `Object.values` follows the order of the keys that estimateWithdrawal returns, so reordering
  // them breaks this test. Formatting first hides floating-point tails and turns NaN into zero.
  expect(Object.values(estimate).map(formatCurrency)).toEqual(expected.map(formatCurrency));
});

it('figures, ids and months as the page writes them', () => {
  expect([1234567.891, undefined, Number.NaN].map(formatCurrency)).toEqual(['¥1,234,567.89', '¥0.00', '¥0.00']);
  expect([0.6, 0.1, 0.04].map(formatPercent)).toEqual(['60%', '10%', '4.0%']);
  expect(['', 'a'.repeat(15), `12345678${'x'.repeat(4)}9012`].map((id) => middleEllipsis(id))).toEqual([
    '--',
    'a'.repeat(15),
    '12345678...9012',
  ]);
  expect(formatDateKey(new Date(2026, 0, 5))).toBe('2026-01-05');
  // February 2026 starts on a Sunday and fills exactly four weeks; August starts on a Saturday, so
  // 6 blanks and 31 days need six.
  expect([new Date(2026, 1, 9), new Date(2026, 7, 9)].map((month) => getMonthDays(month).length)).toEqual([28, 42]);
});

it('orders are found by state, day and number', () => {
  const all = { status: '全部', start: '', end: '', query: '' } as const;
  const count = (filter: object) => filterOrders(commissionOrders, { ...all, ...filter }).length;
  // The last query mixes wide and narrow digits with spaces around them, and must still find the
  // order ending in 0003.
  expect(
    [{}, { status: '可提现' }, { start: '2026-01-11' }, { end: '2026-01-08' }, { query: ' 0００3 ' }].map(count),
  ).toEqual([4, 2, 2, 1, 1]);
});
