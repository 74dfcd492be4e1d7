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
} from './promoterRules';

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

it.each([
  [0, '1000', [1000, 200, 21.2, 978.8]],
  [900, '100', [100, 100, 10.6, 89.4]],
  [500, '200', [200, 0, 0, 200]],
  [500, '400', [400, 100, 10.6, 389.4]],
  [900, '', [0, 0, 0, 0]],
  [900, 'a', [0, 0, 0, 0]],
])('after %i yuan this month, %s more', (monthWithdrawnAmount, amount, expected) => {
  const estimate = estimateWithdrawal({ amount, monthWithdrawnAmount, taxRate: 0.106 });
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
  expect([new Date(2026, 1, 9), new Date(2026, 7, 9)].map((month) => getMonthDays(month).length)).toEqual([28, 42]);
});

it('orders are found by state, day and number', () => {
  const all = { status: '全部', start: '', end: '', query: '' } as const;
  const count = (filter: object) => filterOrders(commissionOrders, { ...all, ...filter }).length;
  expect(
    [{}, { status: '可提现' }, { start: '2026-01-11' }, { end: '2026-01-08' }, { query: ' 0003 ' }].map(count),
  ).toEqual([4, 2, 2, 1, 1]);
});
