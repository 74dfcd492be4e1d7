/*
 * Checks how a stored level or a word size becomes one of the eight levels, and which font sizes a
 * level gives in windows of different widths. Many word sizes here lie exactly halfway between two
 * levels, because the main word and the texts linked to it settle such ties differently.
 */
import { describe, expect, it } from 'vitest';
import {
  adaptiveSizesFor,
  clampWordFontSizeLevel,
  findNearestLevelInMap,
  FONT_SIZE_BY_LEVEL,
  MOBILE_FONT_SIZES,
  MOBILE_WORD_FONT_SIZE_BY_LEVEL,
  resolveAdaptiveSliderRank,
  resolveLinkedExplanationTitleSize,
  resolveLinkedPosFontSize,
  resolveLinkedRoleFontSize,
  resolveStyleOnlySliderRank,
  resolveStyleOnlyWordFontLevel,
  resolveWordFontLevel,
  WORD_FONT_LEVELS,
  type SizeByLevel,
} from './fontLevels';

/**
 * Reads the sizes by level, since JavaScript lists the keys 0 to 4 before the negative ones.
 */
const inOrder = (table: SizeByLevel) => WORD_FONT_LEVELS.map((level) => table[level]);

describe('the level of the main word', () => {
  // A readable level beats the word size and is rounded and clamped: 2.5 becomes 3, and -2.5
  // becomes -2. In a tie, level 0 wins, then the lower level: 49.5 lies between 45 and 54 and
  // gives 0, while 40.5 lies between 36 and 45 and gives -2.
  it.each([
    [{ wordFontSizeLevel: 2.5 }, 3],
    [{ wordFontSizeLevel: -2.5 }, -2],
    [{ wordFontSizeLevel: 7 }, 4],
    [{ wordFontSizeLevel: -10 }, -3],
    [{ wordFontSizeLevel: '2', wordSize: 27 }, 2],
    [{}, 0],
    [{ wordFontSizeLevel: 'large', wordSize: 63 }, 1],
    [{ wordFontSizeLevel: null, wordSize: 500 }, 4],
    [{ wordSize: 49.5 }, 0],
    [{ wordSize: 40.5 }, -2],
    [{ wordSize: 67.5 }, 1],
    [{ wordSize: 31.5 }, -3],
  ])('%j is level %i', (choice, level) => expect(resolveWordFontLevel(choice)).toBe(level));

  // Phones have their own table: 31 is halfway between 28 and 34, and level 0 wins again.
  it.each([
    [31, 0],
    [19, -3],
    [68, 4],
  ])('a phone word of %d is level %i', (wordSize, level) =>
    expect(resolveStyleOnlyWordFontLevel({ wordSize })).toBe(level),
  );

  it('takes what is no level for the given one', () => {
    // Numbers are rounded and clamped; a text or null falls back to level 0.
    expect([-0.4, 'x', null, 5.4].map((value) => clampWordFontSizeLevel(value))).toEqual([0, 0, 0, 4]);
    expect(clampWordFontSizeLevel(undefined, 2)).toBe(2);
    expect(findNearestLevelInMap(FONT_SIZE_BY_LEVEL, undefined)).toBeUndefined();
  });

  it('counts ranks from 1', () => {
    expect([-3, 4].map((wordFontSizeLevel) => resolveStyleOnlySliderRank({ wordFontSizeLevel }))).toEqual([1, 8]);
    // No level means level 0, the fourth of eight.
    expect(resolveAdaptiveSliderRank({})).toBe(4);
  });
});

describe('sizes linked to the main word', () => {
  // Here the lower level wins a tie, even against level 0: 49.5 gives the title size 32 of level
  // -1, not 38. A size below the table takes the lowest level, so 10 gives 0.4 × 27 = 10.8.
  it.each([
    [resolveLinkedExplanationTitleSize, 63, 44],
    [resolveLinkedExplanationTitleSize, 40.5, 25],
    [resolveLinkedExplanationTitleSize, 49.5, 32],
    [resolveLinkedExplanationTitleSize, undefined, 38],
    [resolveLinkedRoleFontSize, 108, 54],
    [resolveLinkedRoleFontSize, 45, 22.5],
    [resolveLinkedPosFontSize, 10, 10.8],
    [resolveLinkedPosFontSize, 63, 25.2],
  ])('%o of %s is %d', (resolve, wordSize, size) => expect(resolve(wordSize)).toBe(size));
});

describe('sizes for a window', () => {
  it('keeps the labels of a phone in proportion to its word', () => {
    // 0.4 of the phone's word sizes, so 16 gives 6.4. The grammar sizes below are half of them.
    expect(inOrder(MOBILE_FONT_SIZES.mobilePosFontSize)).toEqual([6.4, 8.8, 11.2, 13.6, 15.6, 18, 20.8, 27.2]);
    expect(inOrder(MOBILE_FONT_SIZES.mobileGrammarFontSize)).toEqual([8, 11, 14, 17, 19.5, 22.5, 26, 34]);
  });

  // Sizes run in straight lines from 375 to 768 and on to 1280. 1024 is halfway along the second
  // stretch, so 45 and 54 give 49.5. Widths outside take the phone's or the desktop's table, and
  // an unknown width counts as a desktop.
  it.each([
    ['adaptiveEnglishFontSize', 412, [16.6, 22.8, 28.9, 35, 40.2, 46.4, 53.6, 70.1]],
    ['adaptiveEnglishFontSize', 600, [19.4, 26.6, 33.7, 40.3, 46.4, 53.6, 61.7, 80.6]],
    ['adaptiveEnglishFontSize', 767, [22, 30, 38, 45, 52, 60, 69, 89.9]],
    ['adaptiveEnglishFontSize', 768, [22, 30, 38, 45, 52, 60, 69, 90]],
    ['adaptiveEnglishFontSize', 1024, [24.5, 33, 41.5, 49.5, 57.5, 66, 79.5, 99]],
    ['adaptiveEnglishFontSize', 300, inOrder(MOBILE_WORD_FONT_SIZE_BY_LEVEL)],
    ['adaptiveEnglishFontSize', 1280, inOrder(FONT_SIZE_BY_LEVEL)],
    ['adaptiveEnglishFontSize', undefined, inOrder(FONT_SIZE_BY_LEVEL)],
    ['adaptiveTranslationTitleFontSize', 768, [18, 24, 27, 32, 52, 60, 69, 90]],
    ['adaptiveTranslationTitleFontSize', 1024, [18.5, 24.5, 29.5, 35, 48, 55, 66, 83]],
    ['adaptivePosFontSize', 768, [8.8, 12, 15.2, 18, 20.8, 24, 27.6, 36]],
    ['adaptiveGrammarFontSize', 768, [11, 15, 19, 22.5, 26, 30, 34.5, 45]],
    ['adaptiveRoleFontSize', 768, [11.3, 15.2, 19.1, 23, 26.8, 30.7, 37.5, 46.1]],
    ['adaptiveProgressLabelFontSize', 768, [9.1, 12.2, 15.3, 18.4, 21.4, 24.5, 30, 36.9]],
    ['adaptivePhoneticFontSize', 1300, [10.8, 14.4, 18, 21.6, 25.2, 28.8, 36, 43.2]],
  ] as const)('%s at %s', (field, width, sizes) => expect(inOrder(adaptiveSizesFor(field, width))).toEqual(sizes));
});
