/*
 * Estimates how high a dictation card becomes at a given scale and finds a scale at which it fits.
 * `modelBlock` prepares the card's texts, floors and base sizes once and returns
 * `estimateMetrics`, which computes the whole layout for one scale.
 * `resolveDictationAdaptiveFitMetrics` hands a test built on it to the scale search, then computes
 * the metrics once more for the scale that was chosen. Nothing is measured on screen: all widths
 * and heights are estimates.
 */
import { clamp, toText } from '@/app/values/values';
import {
  ADAPTIVE_FIT_MIN_ASSIST_FONT_SIZE,
  ADAPTIVE_FIT_MIN_WORD_FONT_SIZE,
  type AdaptiveScaleResult,
  atLeast,
  DICTATION_MULTI_WORD_ROW_GAP,
  estimateDictationInputTextWidth,
  estimateTextWidth,
  estimateWrappedRowCount,
  resolveAdaptiveScaleWithRowFallback,
  resolveMinScaleFromFloor,
  resolveScaledFontSize,
  resolveSingleLineTranslationTitleMetrics,
  resolveTranslationTitleFontSizeByWordSize,
  type RowLimits,
  type TranslationTitleMetrics,
} from '../fontFit';
import { clamp01, roundHalfUp } from '../rounding';
import type { WordSpacingPreset } from '../spacingPresets';
import { type DictationFitWord, isPunctuationOnlyWordToken, resolveDictationFitMeanings } from '../tokens';

// Scales a dictation card to fit, for `Specimen.tsx` only: in lessons, the card scrolls.

/** All heights and positions are in px, from the top of the dictation card's area. */
export type DictationFitInput = RowLimits & {
  /**
   * With false, the card stays at scale 1 however little room it has.
   */
  enableAdaptiveFontFit?: boolean;
  currentWord?: DictationFitWord;
  currentWords?: readonly string[];
  isMultiWordMode?: boolean;
  showInputMeaning?: boolean;
  showInputPhonetic?: boolean;
  /**
   * Takes away the inputs' rows and height. The card then counts as fitting at any scale, so the
   * title isn't shrunk for lack of height.
   */
  hideInputSection?: boolean;
  /**
   * Scales the margin around the inputs and is held between 0.58 and 1, so the margin of 16 can go
   * down to 9.
   */
  compact?: number;
  inputFontSize?: number;
  basePhoneticFontSize?: number;
  baseInputMeaningFontSize?: number;
  /**
   * A missing field counts as 0, not as the default preset's value.
   */
  dictationSpacingPreset?: Partial<WordSpacingPreset>;
  translationTextMaxWidthBase?: number;
  /** The vertical centre of the space for the translation. */
  translationAnchorCenter?: number;
  /** The inputs are at least this far from the top of the card's area. */
  rawInputAnchorTop?: number;
  isSmallMobileWordSizeMode?: boolean;
  smallMobileTranslationToInputGap?: number;
  gapCompressionRatio?: number;
  minTranslationToInputGapFloor?: number;
  /**
   * The width for a row of inputs, before the container's padding is taken off. It matters only in
   * multi-word mode.
   */
  estimatedInputWidth?: number;
  dictationLayoutHeight?: number;
  translationToInputGap?: number;
  centeringViewportHeight?: number;
  questionViewportHeight?: number;
  /** The vertical centre of translation and inputs together. */
  mergedQuestionAnchorY?: number;
  minWordFontSize?: number;
  minAssistFontSize?: number;
  minTranslationTitleFontSize?: number;
};

export type DictationFitMetrics = TranslationTitleMetrics & {
  inputFontSize: number;
  phoneticFontSize: number;
  inputMeaningFontSize: number;
  wordInputPaddingHorizontal: number;
  translationTextHeight: number;
  /**
   * The type allows no other value, so adding it to a height changes nothing.
   */
  smallMobileTitleSafetyHeight: 0;
  minTranslationSlotHeight: number;
  minTranslationToInputGap: number;
  inputRows: number;
  inputSectionHeight: number;
  inputAnchorTop: number;
  mergedContainerBottom: number;
  questionViewportHeight: number;
  /**
   * Gets negative when the inputs would start below the end of the layout.
   */
  availableHeightFromInputAnchor: number;
};

/** A safety margin for words that turn out wider than estimated. */
function resolveDictationMeasuredWidthBuffer({ length }: string, fontSize: number): number {
  // At a font size of 36, one letter gets 1, three letters get 2, and nine letters get 4, because
  // the rounded 3 is below that group's minimum.
  if (length <= 1) return clamp(roundHalfUp(fontSize * 0.04), 1, 3);
  if (length <= 4) return clamp(roundHalfUp(fontSize * 0.05), 2, 5);
  return clamp(roundHalfUp(fontSize * 0.08), 4, 8);
}

/** Wide enough for the whole word, so that the input doesn't grow during typing. */
export function estimateDictationStableInputWidth(text: string, fontSize: number, paddingHorizontal = 0): number {
  const word = text.trim();
  const padding = 2 * atLeast(0, roundHalfUp(paddingHorizontal));
  const width = estimateDictationInputTextWidth(word, fontSize);
  // Punctuation needs no margin for typing, so it has its own, simpler minimum and leaves before
  // the word's rules apply.
  if (isPunctuationOnlyWordToken(word)) return Math.max(24, width + 4) + padding;
  // Keeps very short words, and the empty one, wide enough to be seen as an input. For a size of
  // 36 it is 22 plus the padding.
  const least = Math.max(18, roundHalfUp(fontSize * 0.62)) + padding;
  return word
    ? Math.max(least, Math.ceil(width + padding + resolveDictationMeasuredWidthBuffer(word, fontSize) + 2))
    : least;
}

type FontSizes = Pick<DictationFitMetrics, 'inputFontSize' | 'phoneticFontSize' | 'inputMeaningFontSize'>;

/** The width of each input, or of the meaning below it if that is wider. */
const estimateDictationInputItemWidths = (
  words: readonly string[],
  meanings: readonly string[],
  { inputFontSize, inputMeaningFontSize }: FontSizes,
  inputPadding: number,
): number[] =>
  words.map((word, index) => {
    const input = estimateDictationStableInputWidth(word, inputFontSize, inputPadding);
    const meaning = meanings[index]?.trim();
    // A missing or blank meaning takes no width; any other gets 8 px of air.
    const below = meaning ? estimateTextWidth(meaning, inputMeaningFontSize) + 8 : 0;
    const isLast = index === words.length - 1;
    // A meaning wider than its input gets a quarter of the overhang as extra distance to the next
    // item, at most 20. With an input of 60 and a meaning of 100, the item is 110 wide. The last
    // item in the list has no neighbour and gets none.
    return Math.max(input, below) + (isLast ? 0 : clamp(roundHalfUp((below - input) * 0.25), 0, 20));
  });

/**
 * An unset, zero or negative height falls back to the layout's height. The question's height is
 * never less than the centering height, so the fit can't be judged by a smaller space than the
 * block is centred in.
 */
function resolveHeights(card: DictationFitInput) {
  const layout = atLeast(1, card.dictationLayoutHeight);
  const heightOr = (height: number | undefined, fallback: number) => (height && height > 0 ? height : fallback);
  const centering = heightOr(card.centeringViewportHeight, layout);
  return { layout, centering, question: Math.max(centering, heightOr(card.questionViewportHeight, layout)) };
}

/** `minScale` is the smallest scale that keeps every text above its minimum size. */
function modelBlock(card: DictationFitInput) {
  const { currentWord = {}, currentWords = [], isMultiWordMode, hideInputSection } = card;
  // All paddings and gaps are read through here, so they are whole numbers and not negative.
  const spacing = (field: keyof WordSpacingPreset) =>
    atLeast(0, roundHalfUp(card.dictationSpacingPreset?.[field] ?? 0));
  const heights = resolveHeights(card);
  const translation = toText(currentWord.chinese);
  const words = currentWords.map((word) => word.trim()).filter(Boolean);
  const meanings = card.showInputMeaning ? resolveDictationFitMeanings(currentWord, currentWords) : [];

  const wordFloor = atLeast(1, card.minWordFontSize ?? ADAPTIVE_FIT_MIN_WORD_FONT_SIZE);
  const assistFloor = atLeast(1, card.minAssistFontSize ?? ADAPTIVE_FIT_MIN_ASSIST_FONT_SIZE);
  // Derived from the word's floor, because the title's size follows the word's size all the way
  // down.
  const titleFloor = resolveTranslationTitleFontSizeByWordSize(wordFloor, card.minTranslationTitleFontSize);
  // A base size below its floor is raised to it, so the search doesn't start from a text that is
  // already too small.
  const baseInput = atLeast(wordFloor, card.inputFontSize);
  const basePhonetic = atLeast(assistFloor, card.basePhoneticFontSize);
  const baseMeaning = atLeast(assistFloor, card.baseInputMeaningFontSize);

  // Takes the least of the four, so the search can go on while any text has room to shrink. Each
  // size is also given its own floor when it is scaled in `estimateMetrics`.
  const minScale = Math.min(
    resolveMinScaleFromFloor(baseInput, wordFloor),
    resolveMinScaleFromFloor(resolveTranslationTitleFontSizeByWordSize(baseInput, titleFloor), titleFloor),
    resolveMinScaleFromFloor(basePhonetic, assistFloor),
    resolveMinScaleFromFloor(baseMeaning, assistFloor),
  );

  // Takes the input's scaled size and derives the title's from it, so the scale isn't applied to
  // the title a second time.
  function estimateTitle(inputFontSize: number) {
    const metrics = resolveSingleLineTranslationTitleMetrics({
      text: translation,
      fontSize: resolveTranslationTitleFontSizeByWordSize(inputFontSize, titleFloor),
      maxWidth: atLeast(
        120,
        (card.translationTextMaxWidthBase ?? 0) - 2 * spacing('translationTitlePaddingHorizontal'),
      ),
      minFontSize: titleFloor,
    });
    // An empty translation has no line, but its slot keeps the minimum height of 44 below.
    const translationTextHeight = translation ? metrics.translationTitleLineHeight : 0;
    return {
      ...metrics,
      translationTextHeight,
      minTranslationSlotHeight: Math.max(44, translationTextHeight + 2 * spacing('translationTitlePaddingVertical')),
    };
  }

  /** The gap gets smaller as the texts get larger. */
  function estimateTitleToInputGap(inputFontSize: number, titleFontSize: number): number {
    // The larger of the two growths counts. An input of 45 gives 0.65 and a title of 32 gives
    // 0.875, so the gap is multiplied by 1 - 0.38 * 0.875, about 0.67. A base of 20 then becomes
    // 13 at a ratio of 1.
    const growth = clamp01(Math.max((inputFontSize - 32) / 20, (titleFontSize - 18) / 16));
    const base = card.isSmallMobileWordSizeMode
      ? (card.smallMobileTranslationToInputGap ?? 0)
      : Math.max(20, roundHalfUp(inputFontSize * 0.42));
    const gap = roundHalfUp(base * atLeast(0, card.gapCompressionRatio) * (1 - 0.38 * growth));
    // The floor is applied last, so neither the ratio nor the growth can push the gap below it.
    return Math.max(card.minTranslationToInputGapFloor ?? 0, gap);
  }

  function estimateInputRows(sizes: FontSizes, inputPadding: number): number {
    if (hideInputSection) return 0;
    // A single word takes one row even if it is wider than the space, so its width never forces a
    // smaller scale.
    if (!isMultiWordMode) return 1;
    const rowWidth = atLeast(200, (card.estimatedInputWidth ?? 0) - 2 * spacing('wordContainerPaddingHorizontal'));
    const widths = estimateDictationInputItemWidths(words, meanings, sizes, inputPadding);
    // Multi-word mode without any words still keeps one row.
    return Math.max(1, estimateWrappedRowCount(widths, rowWidth, spacing('wordGap')));
  }

  function estimateInputSectionHeight(rows: number, sizes: FontSizes): number {
    if (!rows) return 0;
    const { inputFontSize, phoneticFontSize, inputMeaningFontSize } = sizes;
    const textLine = Math.max(14, roundHalfUp(inputFontSize * 1.08));
    const box = Math.max(26, textLine + 2 * Math.max(2, roundHalfUp(inputFontSize * 0.05)));
    const phoneticLine = card.showInputPhonetic ? Math.max(14, roundHalfUp(phoneticFontSize * 1.45)) : 0;
    const meaningLine = card.showInputMeaning ? Math.max(14, roundHalfUp(inputMeaningFontSize * 1.35)) : 0;
    const margin = Math.max(6, roundHalfUp(16 * clamp(card.compact ?? 1, 0.58, 1)));
    // There is one gap fewer than there are rows. A single row at size 45, with margins of 48 and
    // a box of 53, comes to 101 and is raised to 120.
    return Math.max(
      120,
      2 * (margin + spacing('wordContainerPaddingVertical')) +
        rows * (box + phoneticLine + meaningLine) +
        (rows - 1) * DICTATION_MULTI_WORD_ROW_GAP,
    );
  }

  // Called for each scale that is tried, so it must depend on nothing but the scale and the
  // prepared card. The order inside matters: sizes and padding decide the rows, and the rows
  // decide the height.
  function estimateMetrics(scale: number): DictationFitMetrics {
    const sizes: FontSizes = {
      inputFontSize: resolveScaledFontSize(baseInput, scale, wordFloor),
      phoneticFontSize: resolveScaledFontSize(basePhonetic, scale, assistFloor),
      inputMeaningFontSize: resolveScaledFontSize(baseMeaning, scale, assistFloor),
    };
    const { inputFontSize } = sizes;
    const title = estimateTitle(inputFontSize);
    const slotHeight = title.minTranslationSlotHeight;
    // The slot is centred on its anchor but can't begin above the card's area. Without an anchor
    // it begins at the top.
    const slotTop = Math.max(0, roundHalfUp((card.translationAnchorCenter ?? 0) - slotHeight / 2));
    const minTranslationToInputGap = estimateTitleToInputGap(inputFontSize, title.translationTitleFontSize);
    const inputAnchorTop = Math.max(card.rawInputAnchorTop ?? 0, slotTop + slotHeight + minTranslationToInputGap);

    const inputPadding = Math.max(2, roundHalfUp(spacing('wordInputPaddingHorizontal') * clamp(scale, 0.6, 1)));
    // The padding drops at once when the fit sets in: 10 stays 10 at full scale, but at 0.9 the
    // rounded 9 is cut to 4. Giving up padding first leaves more room for the letters.
    const wordInputPaddingHorizontal = scale < 0.999 ? Math.min(4, inputPadding) : inputPadding;
    const inputRows = estimateInputRows(sizes, wordInputPaddingHorizontal);
    const inputSectionHeight = estimateInputSectionHeight(inputRows, sizes);

    // Uses the gap that the caller gave, not the computed minimum gap, which only goes into
    // `inputAnchorTop`. The block's bottom and the inputs' anchor are thus two separate estimates.
    const blockHeight = slotHeight + (card.translationToInputGap ?? 0) + inputSectionHeight;
    // A block too high for its space starts at 0 instead of above it. The whole excess then shows
    // in `mergedContainerBottom`, which the fit is judged by.
    const blockTop = Math.max(0, roundHalfUp((card.mergedQuestionAnchorY ?? heights.centering / 2) - blockHeight / 2));
    return {
      ...sizes,
      ...title,
      wordInputPaddingHorizontal,
      smallMobileTitleSafetyHeight: 0,
      minTranslationToInputGap,
      inputRows,
      inputSectionHeight,
      inputAnchorTop,
      mergedContainerBottom: blockTop + blockHeight + Math.max(16, roundHalfUp(inputFontSize * 0.28)),
      questionViewportHeight: heights.question,
      availableHeightFromInputAnchor: heights.layout - inputAnchorTop,
    };
  }

  return { minScale, estimateMetrics };
}

export function resolveDictationAdaptiveFitMetrics(
  card: DictationFitInput,
): AdaptiveScaleResult & { fitMetrics: DictationFitMetrics } {
  const { minScale, estimateMetrics } = modelBlock(card);
  const fit = resolveAdaptiveScaleWithRowFallback({
    enableAdaptiveFontFit: card.enableAdaptiveFontFit,
    preferredMaxRows: card.preferredMaxRows,
    fallbackMaxRows: card.fallbackMaxRows,
    minScale,
    canUseScaleWithRowLimit(scale, rowLimit) {
      // Must come before the height test, or a hidden section with a low window would still shrink
      // the title.
      if (card.hideInputSection) return true;
      const { inputRows, mergedContainerBottom, questionViewportHeight } = estimateMetrics(scale);
      return (!card.isMultiWordMode || inputRows <= rowLimit) && mergedContainerBottom <= questionViewportHeight;
    },
  });
  // Computed anew from the final scale, so the sizes returned belong to the scale that is returned
  // with them.
  return { ...fit, fitMetrics: estimateMetrics(fit.scale) };
}
