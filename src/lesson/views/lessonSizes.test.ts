/*
 * Pins the layout scale, the English font size by window and level, and the sizes that go with a
 * chosen level.
 */
import { sizesForLevel } from '@/text/fontLevels';
import { expect, it } from 'vitest';
import { layoutScaleOf, lessonSizesOf } from './lessonSizes';

// A height of 800 gives 0.82 and a width of 392 gives 0.76, together 0.6232. For 360 by 640 the
// product 0.4712 is raised to 0.58.
it.each([
  [{ width: 392, height: 800 }, 0.6232],
  [{ width: 1280, height: 1000 }, 1],
  [{ width: 360, height: 640 }, 0.58],
])('%o draws a lesson at %d', (window, scale) => {
  expect(layoutScaleOf(window)).toBeCloseTo(scale, 4);
});

// Copied text at 1600 falls back to 34, the same as on a phone 360 wide.
it.each([
  [360, 'typed from memory', 0, 34],
  [412, 'typed from memory', 0, 35],
  [768, 'copied', 2, 60],
  [1024, 'copied', 0, 49.5],
  [1600, 'typed from memory', 0, 54],
  [1600, 'copied', 0, 34],
] as const)('at %d wide, a word that is %s at level %d is %d', (width, how, wordFontSizeLevel, size) => {
  expect(lessonSizesOf(wordFontSizeLevel, { width, height: 900 }, how === 'copied').english).toBe(size);
});

it('a chosen level is kept with the sizes that follow from it', () => {
  expect(sizesForLevel(2, 1024)).toMatchObject({
    adaptiveEnglishFontSize: 66,
    englishFontSize: 72,
    mobileWordFontSize: 45,
  });
  expect(sizesForLevel(0, 360)).not.toHaveProperty('adaptiveEnglishFontSize');
});
