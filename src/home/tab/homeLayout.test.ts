/*
 * Checks the layout functions as plain arithmetic, without drawing anything. Some tests pin exact
 * numbers for known windows; others run over a list of windows from small phones to large screens
 * and check that the contents fit.
 */
import { expect, test } from 'vitest';
import {
  expectedPageHeight,
  homeFrame,
  readingGoalSizes,
  recommendationSizes,
  shelfSizes,
  statisticsSizes,
} from './homeLayout';

const NO_INSETS = { top: 0, bottom: 0 };
/**
 * Uses the expected height in place of a measured one, as the page does before its first
 * measurement.
 */
const frameOf = (width: number, height: number) =>
  homeFrame({ width, height }, expectedPageHeight({ width, height }, NO_INSETS));

// Statistics need a width of at least 768 and a height of at least 900; 768 × 900 just meets both.
test.each([
  [800, 1000, 'statistics'],
  [767, 1200, 'goal'],
  [1280, 899, 'goal'],
  [768, 900, 'statistics'],
])('a window of %i × %i shows the %s', (width, height, shown) => {
  expect(frameOf(width, height).isMobileScreen ? 'goal' : 'statistics').toBe(shown);
});

// The phone loses 24 above and 88 for the menu, since 88 exceeds the inset of 20: 844 - 24 - 88 =
// 732. The wide window loses only its insets: 844 - 24 - 20 = 800.
test('a phone has its menu below the page', () => {
  expect(expectedPageHeight({ width: 390, height: 844 }, { top: 24, bottom: 20 })).toBe(732);
  expect(expectedPageHeight({ width: 900, height: 844 }, { top: 24, bottom: 20 })).toBe(800);
});

const windows = [
  [320, 480],
  [390, 844],
  [767, 1200],
  [768, 900],
  [820, 1180],
  [844, 390],
  [1280, 800],
  [1600, 1000],
  [2560, 1440],
] as const;

test.each(windows)('in %i × %i the shelf has room for its books and their names', (width, height) => {
  // The sum below takes every value of `header`, `titleRow`, `row` and `labelSlotStyle` as a
  // height, so a width added to one of them would falsify it.
  const frame = frameOf(width, height);
  const { paddingVertical, header, titleRow, row, cardWidth, cardHeight, labelSlotStyle } = shelfSizes(frame);
  const parts = [header, titleRow, row, labelSlotStyle].flatMap<number>(Object.values);
  const needed = parts.reduce((sum, size) => sum + size, 2 * paddingVertical + cardHeight);
  expect(cardHeight).toBeGreaterThanOrEqual(112);
  expect(cardHeight).toBeLessThanOrEqual(274);
  expect(cardWidth / cardHeight).toBeCloseTo(200 / 274, 2);
  // A phone lying on its side has a higher shelf.
  expect(needed <= frame.bandHeight || cardHeight === 112).toBe(true);
});

test.each(windows)("in %i × %i the goal's texts and button stay inside its card", (width, height) => {
  // `centre.top` is measured from the same edge as `arc.top`, so both must end within
  // `innerHeight`.
  const { card, innerHeight, arc, centre } = readingGoalSizes(frameOf(width, height));
  const { label, time, target, button } = centre;
  const block =
    label.lineHeight + time.lineHeight + target.marginTop + target.lineHeight + button.marginTop + button.height;
  expect(centre.top + block).toBeLessThanOrEqual(innerHeight);
  expect(arc.top + arc.height).toBeLessThanOrEqual(innerHeight);
  expect(card.minHeight).toBe(card.paddingTop + innerHeight + card.paddingBottom);
});

test('the sizes of a common phone', () => {
  // The band is 0.4 × 756, rounded down to 302. A recommendation row is 90 high, so four take 4 ×
  // 90 + 3 × 8 + 10 = 394.
  const frame = frameOf(390, 844);
  expect(frame).toMatchObject({ padding: 12, contentWidth: 366, usableHeight: 756, bandHeight: 302, gap: 11 });
  expect(shelfSizes(frame)).toMatchObject({ cardWidth: 104, cardHeight: 142, cardGap: 10 });
  expect(readingGoalSizes(frame).arc).toMatchObject({ width: 334, stroke: 5 });
  const { cover, blockHeight } = recommendationSizes(frame);
  expect(cover).toEqual({ width: 56, height: 74, borderRadius: 7 });
  expect([0, 1, 4].map(blockHeight)).toEqual([0, 100, 394]);
});

test('the sizes of a common desktop', () => {
  // The rows and their gap, 300 + 320 + 24 = 644, exceed the space left under the shelf, so they
  // set `minHeight`.
  const frame = frameOf(1600, 1000);
  expect(frame).toMatchObject({ padding: 48, contentWidth: 1252, bandHeight: 400 });
  expect(statisticsSizes(frame)).toMatchObject({ panelGap: 22, firstRow: 300, secondRow: 320, minHeight: 644 });
});
