/*
 * Checks how stored or typed targets become whole minutes.
 */
import { expect, test } from 'vitest';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { normalizeReadingTargetMinutes, READING_TARGET_OPTIONS } from './readingTarget';

const first = DEFAULT_BOOK_SETTINGS.homeReadingTargetMinutes;
const least = Math.min(...READING_TARGET_OPTIONS);

// Empty, missing and unreadable values give the default. A negative number is still a number, so
// it's raised to the least instead.
test.each([
  [undefined, first],
  ['', first],
  ['viel', first],
  [first, first],
  ['1', least],
  [-30, least],
  [20.2, 21],
  ['120', 120],
])('a daily target of %j is %i minutes', (value, minutes) => {
  expect(normalizeReadingTargetMinutes(value)).toBe(minutes);
});
