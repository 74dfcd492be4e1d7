/*
 * Checks the texts that the formatters give for usual, missing and extreme values. Dates are built
 * on the device's clock and relative times get a fixed `now`, so the results don't depend on where
 * or when the tests run.
 */
import { expect, test } from 'vitest';
import {
  formatDate,
  formatDateTime,
  formatDuration,
  formatDurationLong,
  formatFileSize,
  formatMoney,
  formatNumber,
  formatRelativeTime,
  maskEmail,
  truncate,
} from './formats';
import { maskPhone } from './values';

test('writes moments by the device, and nothing for none', () => {
  // Months count from 0, so 2 is March.
  const moment = new Date(2026, 2, 5, 8, 7, 6);
  expect([formatDate(moment), formatDateTime(moment.toISOString()), formatDate('2026-03-05')]).toEqual([
    '2026-03-05',
    '2026-03-05 08:07:06',
    '2026-03-05',
  ]);
  // 0 counts as no date, not as 1970.
  for (const none of [0, '', null, undefined, Number.NaN, 'soon'])
    expect([formatDate(none), formatRelativeTime(none)]).toEqual(['', '']);
});

// Units are rounded down: 47 hours are 1 day, and 100 days are 3 months of 30 days. A negative
// value lies in the future.
test.each([
  [5000, '几秒前'],
  [90_000, '1分钟前'],
  [3_600_000, '1小时前'],
  [47 * 3_600_000, '1天前'],
  [100 * 86_400_000, '3个月前'],
  [800 * 86_400_000, '2年前'],
  [-7_200_000, '2小时后'],
])('tells how long ago %i ms are', (ago, text) => {
  const now = Date.parse('2026-03-05T00:00:00Z');
  expect(formatRelativeTime(now - ago, now)).toBe(text);
});

test('writes numbers, money and sizes', () => {
  expect([1234567.891, '12', undefined, 'many'].map((value) => formatNumber(value, 0))).toEqual([
    '1,234,568',
    '12',
    '0',
    '0',
  ]);
  expect(formatNumber(1234567.891, 2)).toBe('1,234,567.89');
  expect([formatMoney(1234.5), formatMoney(-3), formatMoney(null, '$')]).toEqual(['¥1,234.50', '¥-3.00', '$0.00']);
  // The unit is chosen before rounding: 1048575 bytes are 1023.999 KB, which stays in KB and is
  // written as 1024.
  const sizes = { 0: '0 B', 1023: '1023 B', 1100: '1.07 KB', 1048575: '1024 KB', 1048576: '1 MB' };
  for (const [bytes, text] of Object.entries(sizes)) expect(formatFileSize(Number(bytes))).toBe(text);
});

test('writes lengths of time as clocks', () => {
  // Parts of a second are dropped, and minutes run past 59: 6000 seconds are 100 minutes.
  expect([75, 59.9, 6000, -5, Number.NaN, undefined].map(formatDuration)).toEqual([
    '01:15',
    '00:59',
    '100:00',
    '00:00',
    '00:00',
    '00:00',
  ]);
  expect([3661, 59, 360_000, null].map(formatDurationLong)).toEqual(['01:01:01', '00:00:59', '100:00:00', '00:00:00']);
});

test('hides what others need not read', () => {
  expect(['13812345678', '+8613812345678', '138-1234-567', ''].map(maskPhone)).toEqual([
    '138****5678',
    '+8613812345678',
    '138-1234-567',
    '',
  ]);
  // The last letter shows only in names of more than two letters, as "al" would otherwise be
  // readable in full. Whatever follows a second "@" is dropped.
  expect(['anna@mail.cn', 'al@mail.cn', '@mail.cn', 'a@b@c', 'nobody'].map(maskEmail)).toEqual([
    'a***a@mail.cn',
    'a***@mail.cn',
    '***@mail.cn',
    'a***@b',
    'nobody',
  ]);
  // 21 letters are cut to 20, and the three dots make 23.
  expect([truncate('a'.repeat(20)).length, truncate('a'.repeat(21)).length, truncate('text', 0)]).toEqual([
    20,
    23,
    '...',
  ]);
});
