/*
 * Checks `homeFrame` at window sizes around its limits.
 */
import { expect, test } from 'vitest';
import { homeFrame } from './homeLayout';

// Statistics need both a width beyond mobile and a height of 900; the other two rows each miss one
// condition.
test.each([
  [800, 900, 'statistics'],
  [700, 1200, 'goal'],
  [1280, 899, 'goal'],
])('a window of %i × %i shows the %s', (width, height, shown) => {
  expect(homeFrame({ width, height }).showsGoal ? 'goal' : 'statistics').toBe(shown);
});

test.each([
  [320, 480, 2],
  [360, 640, 3],
  [390, 844, 2],
  [844, 390, 5],
  [820, 1180, 3],
  [2560, 1440, 6],
])('in %i × %i the shelf shows %i whole books or more, with titles that can be read', (width, height, books) => {
  const { contentWidth, cardWidth, cardHeight } = homeFrame({ width, height });
  expect(Math.floor(contentWidth / cardWidth)).toBeGreaterThanOrEqual(books);
  // The least height gives this width: 144 × 200 / 274 rounds to 105.
  expect(cardWidth).toBeGreaterThanOrEqual(105);
  expect(cardWidth / cardHeight).toBeCloseTo(200 / 274, 2);
});
