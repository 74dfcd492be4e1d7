/*
 * Pins down the estimated widths and the search for a fitting scale with numbers worked out by
 * hand. The search is tested with a made-up text whose rows shrink in proportion to the scale, so
 * the right answer is a simple division. Since the expected values follow from the width shares in
 * `fontFit.ts`, a change to those shares needs new numbers here.
 */
import { describe, expect, it } from 'vitest';
import {
  estimateDictationInputTextWidth,
  estimateTextWidth,
  estimateTokenColumnWidth,
  estimateTranslationTextWidth,
  estimateWrappedRowCount,
  isPunctuationToken,
  resolveAdaptiveScaleWithRowFallback,
  resolveScaledFontSize,
  resolveSingleLineTranslationTitleMetrics,
  resolveTranslationTitleFontSizeByWordSize,
} from './fontFit';

describe('the estimated room of a text', () => {
  // 'Hello' is 5 × 20 × 0.62 plus 2.4 for its capital, so 64.4, rounded up. The emoji counts as
  // two characters because it is two UTF-16 units.
  it.each([
    ['Hello', 65],
    ['你好', 40],
    ['😀', 40],
    ['', 0],
  ])('%j', (text, width) => expect(estimateTextWidth(text, 20)).toBe(width));

  // Four characters of 1.04 and a comma of 0.56.
  it('gives Chinese punctuation half the room of a character', () =>
    expect(estimateTranslationTextWidth('你好，世界')).toBeCloseTo(4.72, 10));

  it('makes a column as wide as the wider of word and badge', () => {
    // The word wins: 'The' without its spaces takes 72, plus 16, against 54 for the badge.
    expect(estimateTokenColumnWidth(' The ', '限定词', 36, 14)).toBe(88);
    // The badge wins: five characters of 14, then 8 of padding and the smallest extra of 4.
    expect(estimateTokenColumnWidth('a', '不定式标记', 18, 14)).toBe(70 + 12);
    // Neither text reaches the minimum, which is larger for a Chinese label.
    expect(estimateTokenColumnWidth('a', '', 8, 8)).toBe(26);
    expect(estimateTokenColumnWidth('a', '动', 8, 8)).toBe(38);
  });

  // A row of exactly 250 still fits, and one more pixel wraps. A limit of 50 is raised to 120, so
  // both items of 60 share a row.
  it.each([
    [[100, 100, 100], 250, 10, 2],
    [[120, 120], 250, 10, 1],
    [[120, 121], 250, 10, 2],
    [[500], 250, 10, 1],
    [[60, 60], 50, 0, 1],
    [[NaN, 0, -5], 250, 10, 0],
  ])('lays the widths %j within %i, %i apart, in %i rows', (widths, maxWidth, gap, rows) =>
    expect(estimateWrappedRowCount(widths, maxWidth, gap)).toBe(rows),
  );
});

it.each([
  [{ word: '——…' }, true],
  [{ word: ' ?! ', pos: '' }, true],
  [{ word: 'x', pos: 'PUNCT' }, true],
  [{ word: "'s" }, false],
  [{ word: ' ', pos: '标点' }, false],
])('%j is punctuation: %s', (token, expected) => expect(isPunctuationToken(token)).toBe(expected));

describe('a size at a scale', () => {
  // A scale of 0 counts as missing and so as full size. Results are rounded to whole numbers, but
  // the floor is not: 12.6 stays 12.6 at half scale and becomes 13 at full scale.
  it.each([
    [36, 0.5, 18, 18],
    [36, 0, 18, 36],
    [12.6, 0.5, 12.6, 12.6],
    [12.6, 1, 12.6, 13],
    [10, 0.5, 18, 10],
  ])('%d at %d, at least %d, is %d', (size, scale, floor, scaled) =>
    expect(resolveScaledFontSize(size, scale, floor)).toBe(scaled),
  );

  // 5 × 0.7 would be 3.5, so the smallest title size takes over.
  it('gives a title 0.7 of its word', () =>
    expect([36, 18, 5].map((word) => resolveTranslationTitleFontSizeByWordSize(word))).toEqual([25.2, 12.6, 12.6]));
});

describe('the search for a scale', () => {
  /** Counts the attempts to find the scale for a text of `rowsAtFullSize` rows. */
  function search(rowsAtFullSize: number, options = {}) {
    let tries = 0;
    const result = resolveAdaptiveScaleWithRowFallback({
      minScale: 0.5,
      canUseScaleWithRowLimit(scale, rowLimit) {
        tries += 1;
        // At half scale, a text of 5 rows takes 2.5 and so breaks a limit of 2.
        return scale * rowsAtFullSize <= rowLimit;
      },
      ...options,
    });
    return { ...result, tries };
  }

  it('keeps the full size when it fits', () =>
    expect(search(2)).toEqual({ scale: 1, usedMaxRows: 2, usedFallbackRows: false, forcedScale: false, tries: 1 }));

  it('shrinks to two rows as little as possible', () => {
    const { scale, tries, ...rest } = search(2.5);
    // The search must end on a scale that fits, so it may come close to 2 / 2.5 = 0.8 but not pass
    // it.
    expect(scale).toBeLessThanOrEqual(0.8);
    expect(scale).toBeCloseTo(0.8, 3);
    expect(rest).toEqual({ usedMaxRows: 2, usedFallbackRows: false, forcedScale: true });
    // Full size, smallest size, full size again inside the search, then twelve halvings.
    expect(tries).toBe(15);
  });

  it('takes a third row only when two are out of reach', () => {
    // Even at 0.5 the text takes 2.4 rows, so the limit becomes 3 and the scale 3 / 4.8 = 0.625.
    expect(search(4.8)).toMatchObject({ usedMaxRows: 3, usedFallbackRows: true, forcedScale: true });
    expect(search(4.8).scale).toBeCloseTo(0.625, 3);
    expect(search(9)).toMatchObject({ scale: 0.5, usedMaxRows: 3, forcedScale: true });
    // A fallback below the preferred two rows is raised to two.
    expect(search(9, { fallbackMaxRows: 1 })).toMatchObject({ scale: 0.5, usedMaxRows: 2, usedFallbackRows: false });
  });

  it('tries nothing when it is off', () =>
    expect(search(9, { enableAdaptiveFontFit: false })).toMatchObject({ scale: 1, forcedScale: false, tries: 0 }));
});

describe('a translation title on one line', () => {
  const fit = (text: string, maxWidth: number) =>
    resolveSingleLineTranslationTitleMetrics({ text, fontSize: 25.2, maxWidth, minFontSize: 12.6 });

  // Fifteen characters take 15.6 times the font size and may fill 0.94 × 300 = 282, so 18 fits
  // with 280.8. Within 100 the title stops at its smallest size. An empty title keeps its size
  // unrounded.
  it.each([
    ['你好', 300, 25, 34],
    ['', 300, 25.2, 34],
    ['我们的学校决定为这条河做点什么', 300, 18, 24],
    ['我们的学校决定为这条河做点什么', 100, 12.6, 17],
  ])('%j within %i', (text, maxWidth, size, lineHeight) =>
    expect(fit(text, maxWidth)).toEqual({ translationTitleFontSize: size, translationTitleLineHeight: lineHeight }),
  );
});

// The last share in each sum is the room for the caret, except for 'B2', where 0.16 for mixing
// letters and digits follows it.
it.each([
  ['cat', 59],
  ['', 0],
  ['Windows', Math.ceil((0.62 + 0.3 + 0.46 * 3 + 0.56 + 0.46 + 0.34) * 36)],
  ['house.', Math.ceil((0.46 * 5 + 0.3 + 0.46) * 36)],
  ['B2', Math.ceil((0.54 + 0.5 + 0.24 + 0.16) * 36)],
  ['café', Math.ceil((0.46 * 3 + 0.92 + 0.24) * 36)],
])('%j takes %i in an input', (word, width) => expect(estimateDictationInputTextWidth(word, 36)).toBe(width));
