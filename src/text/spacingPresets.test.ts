import { describe, expect, it } from 'vitest';
import {
  resolveAdaptiveRangeWordSpacingPreset,
  resolveDictationSpacingPreset,
  resolveLearnViewportFlags,
  resolveMergedAnchorDecision,
  resolveMergedAnchorY,
  resolveResponsiveWordSpacingPreset,
  resolveStyleOnlyTranslationToWordGap,
  resolveWordSpacingPreset,
  type WordSpacingPreset,
} from './spacingPresets';

const numbersOf = (preset: WordSpacingPreset) => Object.values(preset);

/** Computes the spacing of a lesson card in the same way as its views. */
function cardSpacing(windowWidth: number, wordFontSizeLevel: number) {
  const { responsiveWordSpacingLevel, ...flags } = resolveMergedAnchorDecision({ windowWidth, wordFontSizeLevel });
  return resolveResponsiveWordSpacingPreset({
    basePreset: resolveDictationSpacingPreset({ wordFontSizeLevel }),
    wordFontSizeLevel: responsiveWordSpacingLevel,
    screenWidth: windowWidth,
    ...flags,
  });
}

it.each([
  [undefined, ['isSmallMobileWordSizeMode']],
  [375, ['isSmallMobileWordSizeMode']],
  [376, ['isAdaptiveScreen']],
  [767, ['isAdaptiveScreen']],
  [768, ['isAdaptiveScreen', 'isAdaptiveFixed768Screen']],
  [769, ['isAdaptiveScreen', 'isAdaptiveRangeScreen']],
  [1279, ['isAdaptiveScreen', 'isAdaptiveRangeScreen']],
  [1280, []],
])('a window %s wide is %j', (width, expected) => {
  const flags = Object.entries(resolveLearnViewportFlags(width));
  expect(flags.flatMap(([name, isSet]) => (isSet ? [name] : []))).toEqual(expected);
});

describe('the spacing of a lesson card', () => {
  it.each([
    [375, 0, [14, 10, 8, 8, 5, 4, 12]],
    [320, -3, [12, 6, 8, 8, 2, 2, 8]],
    [600, 0, [32, 20, 8, 8, 10, 8, 12]],
    [768, -2, [28, 16, 8, 8, 8, 8, 12]],
    [769, -3, [24, 12, 8, 8, 4.01, 4.01, 8]],
    [1024, 0, [30, 20, 8, 8, 10, 8, 12]],
    [1440, -1, [28, 16, 8, 8, 10, 8, 12]],
  ])('at %i wide and level %i is %j', (width, level, numbers) =>
    expect(numbersOf(cardSpacing(width, level))).toEqual(numbers),
  );

  it('keeps within its two ends between 768 and a desktop', () => {
    const at = (screenWidth?: number) =>
      resolveAdaptiveRangeWordSpacingPreset({ screenWidth, wordFontSizeLevel: -2 }).wordInputPadding.horizontal;
    expect([undefined, 500, 800, 1280, 2000].map(at)).toEqual([8, 8, 8.13, 10, 10]);
  });

  it('stands in for what is missing or unknown', () => {
    const usual = resolveWordSpacingPreset({ variant: 'desktop', wordFontSizeLevel: 0 });
    expect(resolveWordSpacingPreset({ variant: 'poster' as 'desktop', fallbackLevel: 'x' })).toEqual(usual);
    expect(resolveWordSpacingPreset({ variant: 'styleOnlyMobile', fallbackLevel: -3 }).wordGap).toBe(8);
    expect(numbersOf(resolveResponsiveWordSpacingPreset({ basePreset: [1] }))).toEqual([24, 12, 8, 8, 8, 8, 8]);
    expect(resolveResponsiveWordSpacingPreset({ basePreset: { wordGap: 3 } }).wordGap).toBe(3);
  });

  it('finds the level from the word size of the window class', () => {
    expect(resolveDictationSpacingPreset({ wordSize: 27 })).toEqual(
      resolveDictationSpacingPreset({ wordFontSizeLevel: -3 }),
    );
    expect([0, 1].map((wordFontSizeLevel) => resolveStyleOnlyTranslationToWordGap({ wordFontSizeLevel }))).toEqual([
      24, 32,
    ]);
  });
});

describe('the place of a lesson card', () => {
  it.each([
    [375, -1, true],
    [375, 0, false],
    [600, -3, false],
    [768, -3, true],
    [768, 0, false],
    [769, -3, false],
    [undefined, -3, false],
  ])('at %s wide and level %i is a third down: %s', (windowWidth, wordFontSizeLevel, isTopThird) =>
    expect(resolveMergedAnchorDecision({ windowWidth, wordFontSizeLevel }).shouldUseTopThirdMergedAnchor).toBe(
      isTopThird,
    ),
  );

  it.each([
    [601, 200, 301],
    [0, 0, 0],
    [-20, 0, 0],
    [undefined, 0, 0],
    [NaN, 0, 0],
  ])('in a height of %s is %i or %i', (centeringViewportHeight, third, half) => {
    expect(resolveMergedAnchorY({ centeringViewportHeight, shouldUseTopThirdMergedAnchor: true })).toBe(third);
    expect(resolveMergedAnchorY({ centeringViewportHeight })).toBe(half);
  });
});
