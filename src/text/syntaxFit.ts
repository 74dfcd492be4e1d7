/*
 * Turns a trial word size into a full set of sizes, estimates from them how wide and high the
 * blocks become, and looks for a scale at which everything fits.
 * `resolveTwoRowSyntaxLayoutMetrics` gives the search a check that builds the metrics for a scale,
 * counts the rows and then tests the height. The final result comes from the same metrics function
 * as the trials, so it has the sizes that were tested. No state is kept between calls.
 */
import { clamp } from '@/app/values/values';
import {
  ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE,
  atLeast,
  estimateInlineRowWidth,
  estimateTextWidth,
  estimateTokenColumnWidth,
  estimateWrappedRowCount,
  isPunctuationToken,
  MIN_SYNTAX_BLOCK_SPACING,
  MIN_SYNTAX_POS_FONT_SIZE,
  MIN_SYNTAX_ROLE_FONT_SIZE,
  MIN_SYNTAX_WORD_FONT_SIZE,
  resolveAdaptiveScaleWithRowFallback,
  resolveMinScaleFromFloor,
  resolveRowWidth,
  resolveScaledTranslationTitleMetrics,
  resolveSingleLineTranslationTitleMetrics,
  resolveTranslationTitleFontSizeByWordSize,
  type RowLimits,
  SYNTAX_BLOCK_TOP_DECOR_HEIGHT,
  SYNTAX_CHUNK_COLUMN_GAP,
  SYNTAX_CHUNK_ROW_GAP,
  SYNTAX_POS_TO_WORD_GAP,
  SYNTAX_WORD_TO_ROLE_GAP,
  type Token,
  type TranslationTitleMetrics,
} from './fontFit';
import { normalizePOSLabel, normalizeRoleLabel } from './labels';
import { roundHalfUp } from './rounding';

// Shrinks the picture of a sentence's grammar to two rows of blocks, or three if two are impossible. A block is a group
// of words with one role, such as the subject.

export type SyntaxChunk = { text?: string; role?: string; tokens?: readonly Token[] };

/**
 * Bounds the scale of labels, paddings and gaps. The word size is not bound by it, because it is
 * taken from `word` directly.
 */
const LEAST_SCALE = 0.28;

export type SyntaxLayoutMetrics = ReturnType<typeof resolveSyntaxLayoutMetrics>;

/** Scales all font sizes and gaps by `wordSize` / `baseWordSize`. */
export function resolveSyntaxLayoutMetrics(
  wordSize: number | undefined,
  baseWordSize: number,
  basePosSize: number,
  baseRoleSize: number,
) {
  // A base of at least 1 keeps the division below from dividing by zero.
  const base = atLeast(1, baseWordSize);
  // A missing or zero size means the base size. The floor is never above the base, so a base that
  // is already smaller than the usual minimum is not enlarged.
  const word = Math.max(Math.min(MIN_SYNTAX_WORD_FONT_SIZE, base), wordSize || base);
  const scale = clamp(word / base, LEAST_SCALE, 1);
  // The minimum applies after rounding: at a scale of 0.28 a padding of 12 becomes 3.36, then 3,
  // and is raised to 5. Small layouts therefore shrink less than their scale says.
  const scaled = (size: number, least: number) => Math.max(least, roundHalfUp(size * scale));
  // Computed before the result because the line height has to follow the size after its minimum
  // was applied.
  const roleFontSize = scaled(baseRoleSize || 0, MIN_SYNTAX_ROLE_FONT_SIZE);
  return {
    scale,
    wordFontSize: roundHalfUp(word),
    wordLineHeight: roundHalfUp(word * 1.1),
    posFontSize: scaled(basePosSize || 0, MIN_SYNTAX_POS_FONT_SIZE),
    roleFontSize,
    roleLineHeight: roundHalfUp((roleFontSize * 10) / 7),
    wordHorizontalPadding: scaled(20, 6),
    wordVerticalPadding: scaled(12, 5),
    tokenGap: scaled(MIN_SYNTAX_BLOCK_SPACING, 3),
    chunkColumnGap: scaled(SYNTAX_CHUNK_COLUMN_GAP, 4),
    chunkRowGap: scaled(SYNTAX_CHUNK_ROW_GAP, 12),
    posToWordGap: scaled(SYNTAX_POS_TO_WORD_GAP, 5),
    wordToRoleGap: scaled(SYNTAX_WORD_TO_ROLE_GAP, 5),
  };
}

/**
 * A missing or blank word gives an empty string, so this also serves as a filter for tokens that
 * have a word.
 */
const wordOf = ({ word }: Token): string => word?.trim() ?? '';

/**
 * Estimates the width of one block, padding included, and whether its words would need a second
 * line inside it. The width is capped at that of the row, so a block that is too long can be
 * recognised only by `hasInternalWrap`.
 */
function estimateSyntaxChunkWidth(chunk: SyntaxChunk, metrics: SyntaxLayoutMetrics, maxWidth: number) {
  const { wordFontSize, posFontSize, roleFontSize, tokenGap } = metrics;
  const { text = '', tokens = [] } = chunk;
  const padding = 2 * metrics.wordHorizontalPadding;
  const rowWidth = resolveRowWidth(maxWidth);
  // Leaves room for 32 even where the padding alone would use up the row.
  const innerWidth = Math.max(32, rowWidth - padding);
  const widthOf = (drawn: string) => estimateTextWidth(drawn, wordFontSize);

  const words = tokens.filter(wordOf);
  // The length has to be checked too, since `every` is true for an empty list. A block of
  // punctuation is measured as one joined string, without gaps, labels or role, and never counts
  // as wrapped.
  if (words.length && words.every(isPunctuationToken)) {
    const width = Math.max(32, widthOf(words.map(wordOf).join('')) + padding);
    return { width: Math.min(rowWidth, width), hasInternalWrap: false };
  }

  // Adds some slack to the word, at least 8: at size 36 it is 8.64, rounded to 9.
  const bareWidth = (drawn: string) => widthOf(drawn) + Math.max(8, roundHalfUp(wordFontSize * 0.24));
  // If all words are blank, the tokens still count for the sake of their part-of-speech labels.
  // `text` is measured only when there are no tokens at all.
  const drawn = words.length ? words : tokens;
  const columns = drawn.map((token) =>
    Math.min(
      innerWidth,
      estimateTokenColumnWidth(wordOf(token), normalizePOSLabel(token.pos), wordFontSize, posFontSize),
    ),
  );
  // Words without their labels decide about wrapping. A wide label can thus widen the block, but
  // does not make it count as broken.
  const bare = drawn.length ? drawn.map((token) => bareWidth(wordOf(token))) : [bareWidth(text)];
  const bareRow = estimateInlineRowWidth(bare, tokenGap);
  const content = drawn.length ? estimateInlineRowWidth(columns, tokenGap) : bareRow;
  const role = normalizeRoleLabel(chunk.role);
  const roleWidth = role ? estimateTextWidth(role, roleFontSize) + 2 * tokenGap : 0;
  // The content is capped before the padding is added, and the sum is capped again, because the
  // least inner width of 32 could push it past a narrow row.
  return {
    width: Math.min(rowWidth, Math.min(innerWidth, Math.max(32, content, roleWidth)) + padding),
    hasInternalWrap: bareRow > innerWidth,
  };
}

type SyntaxRowFit = { rowCount: number; hasInternalWrap: boolean };

function estimateSyntaxRowFit(
  chunks: readonly SyntaxChunk[],
  metrics: SyntaxLayoutMetrics,
  maxWidth: number,
): SyntaxRowFit {
  const estimates = chunks.map((chunk) => estimateSyntaxChunkWidth(chunk, metrics, maxWidth));
  const widths = estimates.map(({ width }) => width);
  return {
    rowCount: estimateWrappedRowCount(widths, maxWidth, metrics.chunkColumnGap),
    hasInternalWrap: estimates.some((estimate) => estimate.hasInternalWrap),
  };
}

/**
 * Adds up one row from top to bottom: labels, gap, words and, if needed, the roles. A single role
 * anywhere reserves its space in every row, so all rows count as equally high.
 */
function estimateSyntaxChunkRowHeight(chunks: readonly SyntaxChunk[], metrics: SyntaxLayoutMetrics): number {
  const badges = roundHalfUp(metrics.posFontSize * 1.2) + 6;
  const words = metrics.wordLineHeight + 2 * metrics.wordVerticalPadding + SYNTAX_BLOCK_TOP_DECOR_HEIGHT + 4;
  const hasRoles = chunks.some(({ role }) => normalizeRoleLabel(role));
  return badges + metrics.posToWordGap + words + (hasRoles ? metrics.wordToRoleGap + metrics.roleLineHeight : 0);
}

/**
 * Callers that have already counted the rows pass `rowCount`, which saves measuring every block
 * again. It must come from the same chunks, metrics and width.
 */
export function estimateSyntaxBlockHeight(
  chunks: readonly SyntaxChunk[],
  metrics: SyntaxLayoutMetrics,
  maxWidth: number,
  { rowCount }: SyntaxRowFit = estimateSyntaxRowFit(chunks, metrics, maxWidth),
): number {
  // Without blocks, the formula below would count minus one gap and return a negative height.
  if (!rowCount) return 0;
  return rowCount * estimateSyntaxChunkRowHeight(chunks, metrics) + (rowCount - 1) * metrics.chunkRowGap;
}

type SentenceAnswer = {
  chunks: readonly SyntaxChunk[];
  maxWidth: number;
  translationText?: string;
  translationFontSize?: number;
  translationMaxWidth: number;
  /** The greatest height of translation and grammar together. */
  maxBundleHeight?: number;
};

function fitsBundleHeight(answer: SentenceAnswer, metrics: SyntaxLayoutMetrics, rowFit: SyntaxRowFit): boolean {
  const { translationText, maxBundleHeight = 0 } = answer;
  // A limit that is missing, zero, negative or not finite means that any height will do.
  if (maxBundleHeight <= 0 || !Number.isFinite(maxBundleHeight)) return true;
  // The title shrinks by the same scale as the grammar, so each trial compares both at matching
  // sizes.
  const { translationTitleFontSize } = resolveScaledTranslationTitleMetrics(answer.translationFontSize, metrics.scale);
  const title = resolveSingleLineTranslationTitleMetrics({
    text: translationText,
    fontSize: translationTitleFontSize,
    maxWidth: answer.translationMaxWidth,
    minFontSize: ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE,
  });
  // A blank translation takes no height, although metrics were computed for it.
  const titleHeight = translationText?.trim() ? title.translationTitleLineHeight : 0;
  return titleHeight + estimateSyntaxBlockHeight(answer.chunks, metrics, answer.maxWidth, rowFit) <= maxBundleHeight;
}

export type TwoRowSyntaxMetrics = SyntaxLayoutMetrics & TranslationTitleMetrics & { adaptiveRowLimit: number };

/** Finds the largest font sizes at which a sentence's translation and grammar fit. */
export function resolveTwoRowSyntaxLayoutMetrics({
  wordFontSize,
  posFontSize,
  roleFontSize,
  preferredMaxRows,
  fallbackMaxRows,
  minWordFontSize = MIN_SYNTAX_WORD_FONT_SIZE,
  minTranslationTitleFontSize,
  ...answer
}: SentenceAnswer &
  RowLimits & {
    wordFontSize: number;
    posFontSize: number;
    roleFontSize: number;
    minWordFontSize?: number;
    minTranslationTitleFontSize?: number;
  }): TwoRowSyntaxMetrics {
  const wordFloor = atLeast(1, minWordFontSize);
  // A requested size below the minimum is raised to it: 12 with a minimum of 18 starts at 18.
  const word = atLeast(wordFloor, wordFontSize);
  const titleFloor = resolveTranslationTitleFontSizeByWordSize(wordFloor, minTranslationTitleFontSize);
  const title = resolveTranslationTitleFontSizeByWordSize(word, atLeast(titleFloor, answer.translationFontSize));
  // Takes the lower of the two limits, so the search can go on after one of word and title has
  // reached its floor.
  const minScale = Math.min(resolveMinScaleFromFloor(word, wordFloor), resolveMinScaleFromFloor(title, titleFloor));
  // `word` is the base here, so a scale of 1 means the size after the floor above, not the
  // requested one.
  const metricsAt = (scale: number) => resolveSyntaxLayoutMetrics(word * scale, word, posFontSize, roleFontSize);

  const fit = resolveAdaptiveScaleWithRowFallback({
    minScale,
    preferredMaxRows,
    fallbackMaxRows,
    // Blocks must keep to the row limit, stay whole and leave room for the title. The row count is
    // made once and shared with the height check, which is skipped if one of the first two
    // conditions fails.
    canUseScaleWithRowLimit(scale, rowLimit) {
      const metrics = metricsAt(scale);
      const rowFit = estimateSyntaxRowFit(answer.chunks, metrics, answer.maxWidth);
      return (
        rowFit.rowCount <= rowLimit &&
        !rowFit.hasInternalWrap &&
        fitsBundleHeight({ ...answer, translationFontSize: title }, metrics, rowFit)
      );
    },
  });
  // A scale near the smallest becomes the smallest, so that sentences look alike.
  const isNearSmallest = !fit.usedFallbackRows && fit.scale <= minScale + Math.min(0.12, 3 / word);
  // The margin is at most three units of font size: for a word of 36 and a smallest scale of 0.5
  // it is 3 / 36, so scales up to 0.583, or size 21, become 0.5. Sentences that needed the extra
  // rows keep the scale that was found.
  const scale = isNearSmallest ? minScale : fit.scale;
  // `adaptiveRowLimit` is the limit that was used, not the number of rows: a sentence on a single
  // row still reports 2 by default.
  return {
    ...metricsAt(scale),
    ...resolveScaledTranslationTitleMetrics(title, scale, titleFloor),
    adaptiveRowLimit: fit.usedMaxRows,
  };
}
