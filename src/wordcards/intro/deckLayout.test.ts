/*
 * Checks how many cards `fanOf` shows, where the outer ones lie and that the first word comes
 * last.
 */
import { expect, it } from 'vitest';
import { fanOf } from './deckLayout';

const words = (count: number) => Array.from({ length: count }, (_, place) => `word${place}`);

// First row: the room is 390 - 32 - 192 = 166, so floor(166 / 15) + 1 = 12 cards fit, with the
// outer ones at 5.5 * 15 = 82.5 from the middle.
it.each([
  [390, 40, 12, -82.5, 82.5],
  [360, 40, 10, -67.5, 67.5],
  [1200, 8, 8, -175, 175],
  [1280, 40, 40, -487.5, 487.5],
  [390, 1, 1, 0, 0],
  [390, 0, 0, undefined, undefined],
])('a window of %i shows of %i words %i, the first one rightmost', (width, count, shown, left, right) => {
  const fan = fanOf(words(count), width);
  expect([fan.length, fan[0]?.x, fan.at(-1)?.x]).toEqual([shown, left, right]);
  if (shown) expect(fan.at(-1)?.word).toBe('word0');
});
