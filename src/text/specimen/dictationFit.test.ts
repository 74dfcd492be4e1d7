/*
 * Checks the estimated widths of single inputs, then the fit of a whole dictation card. The card
 * tests share one base card of three rows at full size, and each changes only the fields it is
 * about.
 */
import { describe, expect, it } from 'vitest';
import {
  type DictationFitInput,
  estimateDictationStableInputWidth,
  resolveDictationAdaptiveFitMetrics,
} from './dictationFit';
import { resolveDictationSpacingPreset } from '../spacingPresets';
import { splitLearnSentenceToWordTokens } from '../tokens';

// An empty word gets the least width, 22 from 36 * 0.62, plus twice the padding: 30. The comma
// gets the least width for punctuation, 24, plus 8: 32.
it.each([
  ['cat', 0, 63],
  ['', 4, 30],
  [',', 4, 32],
  ['I', 0, 25],
  ['wonderful', 0, 170],
])('the input of %j with a padding of %i is %i wide', (word, padding, width) =>
  expect(estimateDictationStableInputWidth(word, 36, padding)).toBe(width),
);

describe('the dictation card', () => {
  const english = 'Some people argue that students should be free to skip lectures.';
  const card: DictationFitInput = {
    currentWord: { chinese: '有人主张，学生该有不去听课的自由。' },
    currentWords: splitLearnSentenceToWordTokens(english),
    isMultiWordMode: true,
    inputFontSize: 45,
    basePhoneticFontSize: 18,
    baseInputMeaningFontSize: 22.5,
    dictationSpacingPreset: resolveDictationSpacingPreset({ wordFontSizeLevel: 0 }),
    translationTextMaxWidthBase: 1000,
    estimatedInputWidth: 640,
    dictationLayoutHeight: 700,
    translationToInputGap: 40,
  };
  // Copies the base card for each call, so no test can affect another.
  const fit = (change: DictationFitInput = {}) => resolveDictationAdaptiveFitMetrics({ ...card, ...change });

  it('is drawn at full size with the fit switched off', () => {
    // A height of 100 is far too low for this card, which shows that the limits aren't applied at
    // all.
    const { fitMetrics, ...result } = fit({ enableAdaptiveFontFit: false, dictationLayoutHeight: 100 });
    expect(result).toEqual({ scale: 1, usedMaxRows: 2, usedFallbackRows: false, forcedScale: false });
    // The meaning's 22.5 is rounded half up. A row's text line is 45 * 1.08, rounded to 49, and 48
    // is twice the margin of 16 and the container padding of 8. The three rows go past the limit
    // of two, as nothing enforces it here.
    expect(fitMetrics).toMatchObject({
      inputFontSize: 45,
      phoneticFontSize: 18,
      inputMeaningFontSize: 23,
      wordInputPaddingHorizontal: 10,
      translationTitleFontSize: 32,
      translationTitleLineHeight: 43,
      minTranslationSlotHeight: 43 + 2 * 20,
      inputRows: 3,
      // The padding, three rows with their borders, and the gaps between the rows.
      inputSectionHeight: 48 + 3 * (49 + 4) + 2 * 30,
    });
  });

  it('adds the lines that are shown below and above each input', () => {
    // Both sections are higher than the minimum of 120, so the difference comes from the added
    // lines alone.
    const plain = fit({ enableAdaptiveFontFit: false }).fitMetrics.inputSectionHeight;
    const { inputSectionHeight } = fit({
      enableAdaptiveFontFit: false,
      showInputPhonetic: true,
      showInputMeaning: true,
    }).fitMetrics;
    // Per row, 18 * 1.45 gives 26 for the phonetics, and 23 * 1.35 gives 31 for the meaning.
    expect(inputSectionHeight - plain).toBe(3 * (26 + 31));
  });

  it('shrinks to the rows and the height that it has', () => {
    // The third row has to go, which forces a smaller scale. Any scale clearly below 1 also caps
    // the input padding at 4.
    const fitted = fit();
    expect(fitted).toMatchObject({ usedMaxRows: 2, forcedScale: true });
    expect(fitted.fitMetrics).toMatchObject({ inputRows: 2, wordInputPaddingHorizontal: 4 });
    expect(fitted.fitMetrics.mergedContainerBottom).toBeLessThanOrEqual(700);

    // With less height the row limit is no longer what decides, and the scale drops further.
    const low = fit({ dictationLayoutHeight: 280 });
    expect(low.scale).toBeLessThan(fitted.scale);
    expect(low.fitMetrics.mergedContainerBottom).toBeLessThanOrEqual(280);
  });

  it('judges a single word by its height alone', () =>
    expect(fit({ isMultiWordMode: false, estimatedInputWidth: 200 })).toMatchObject({
      scale: 1,
      fitMetrics: { inputRows: 1 },
    }));

  it('keeps its title when the inputs are hidden, however low it is', () =>
    expect(fit({ hideInputSection: true, dictationLayoutHeight: 10 })).toMatchObject({
      scale: 1,
      fitMetrics: { inputRows: 0, inputSectionHeight: 0 },
    }));

  it('gives an item without a translation a slot of its least height', () => {
    // Without text only the padding of 2 * 20 is left, which is less than the minimum of 44.
    expect(fit({ currentWord: {} }).fitMetrics).toMatchObject({
      translationTextHeight: 0,
      minTranslationSlotHeight: 44,
    });
  });
});
