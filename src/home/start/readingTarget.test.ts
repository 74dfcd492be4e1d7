import { expect, test } from 'vitest';
import { formatStudyClock, normalizeReadingTargetMinutes } from './readingTarget';

test.each([
  [undefined, 15],
  ['', 15],
  ['7', 15],
  [-30, 15],
  [20.2, 21],
  ['120', 120],
  ['viel', 15],
])('a daily target of %j is %i minutes', (value, minutes) => {
  expect(normalizeReadingTargetMinutes(value)).toBe(minutes);
});

test.each([
  [0, '0:00'],
  [754, '12:34'],
  [5400, '90:00'],
])('%i seconds read %s', (seconds, text) => {
  expect(formatStudyClock(seconds)).toBe(text);
});
