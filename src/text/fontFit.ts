/*
 * Estimates text widths from shares of the font size per kind of character, without measuring
 * anything on screen, and searches for the largest scale at which a text fits. Callers usually
 * supply the fit test: the row search first settles how many rows are allowed, then halves the
 * range of scales until it is narrow. The title function runs the same search with its own width
 * test. Missing or unusable numbers are replaced by defaults or minimums on the way in, so the
 * arithmetic after that needs few checks.
 */
import { clamp } from '@/app/values/values';
import { readNumber, roundDecimal, roundHalfUp } from './rounding';

// Estimates how wide texts are, and finds the largest scale at which they fit.

const DEFAULT_MOBILE_TRANSLATION_TITLE_FONT_SIZE = 18;

export const ADAPTIVE_FIT_MIN_WORD_FONT_SIZE = 18;
export const ADAPTIVE_FIT_MIN_ASSIST_FONT_SIZE = 12;
/**
 * Equals the smallest word size of 18 times the title ratio of 0.7, so keep the three in step.
 */
export const ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE = 12.6;
const ADAPTIVE_TRANSLATION_TITLE_WORD_RATIO = 0.7;
const ADAPTIVE_FIT_PREFERRED_MAX_ROWS = 2;
const ADAPTIVE_FIT_FALLBACK_MAX_ROWS = 3;

export const DICTATION_MULTI_WORD_ROW_GAP = 30;

export const MIN_SYNTAX_WORD_FONT_SIZE = 12;
export const MIN_SYNTAX_POS_FONT_SIZE = 8;
export const MIN_SYNTAX_ROLE_FONT_SIZE = 8;
export const MIN_SYNTAX_BLOCK_SPACING = 8;
export const SYNTAX_CHUNK_COLUMN_GAP = 8;
export const SYNTAX_CHUNK_ROW_GAP = 28;
export const SYNTAX_POS_TO_WORD_GAP = 16;
export const SYNTAX_WORD_TO_ROLE_GAP = 16;
export const SYNTAX_BLOCK_TOP_DECOR_HEIGHT = 1;
/**
 * Counts twice in `estimateTokenColumnWidth`, once for each side of the badge.
 */
export const POS_BADGE_PADDING_HORIZONTAL = 4;
export const POS_BADGE_PADDING_VERTICAL = 2;

/** Returns `least` if the value is smaller, missing or not a number. */
export const atLeast = (least: number, value: unknown): number => Math.max(least, readNumber(value) || least);

/**
 * Narrower or unusable widths count as this, so a row has room before the layout is known.
 */
const MIN_ROW_WIDTH = 120;
export const resolveRowWidth = (maxWidth: number): number => atLeast(MIN_ROW_WIDTH, maxWidth);

/** Called a thousand times per layout: a loop is faster than regular expressions. */
export function estimateTextWidth(text: string, fontSize: number): number {
  // Counts UTF-16 units, so an emoji made of two units is two font sizes wide. An accented letter
  // is in this group too and gets a full font size.
  let others = 0;
  let capitals = 0;
  for (let at = 0; at < text.length; at += 1) {
    const code = text.charCodeAt(at);
    if (code > 127) others += 1;
    else if (code >= 65 && code <= 90) capitals += 1;
  }
  const ascii = text.length - others;
  // Capitals are part of `ascii` as well, so one takes 0.62 + 0.12 = 0.74 of the font size.
  return Math.ceil(ascii * fontSize * 0.62 + capitals * fontSize * 0.12 + others * fontSize);
}

/**
 * Spreads the groups into one entry per glyph, so a lookup is a single step. Glyphs not listed get
 * a general width in `glyphWidth`.
 */
const GLYPH_WIDTHS: Readonly<Record<string, number>> = Object.fromEntries(
  (
    [
      ['0123456789', 0.5],
      ['MWQGODR', 0.62],
      ['IJLTF', 0.36],
      ['ABCEHKNPSUVXYZ', 0.54],
      ['mw', 0.56],
      ['il!|.,;:\'"` ', 0.3],
    ] as const
  ).flatMap(([glyphs, width]) => Array.from(glyphs, (glyph) => [glyph, width])),
);

const glyphWidth = (glyph: string): number => GLYPH_WIDTHS[glyph] ?? (glyph < '\u0080' ? 0.46 : 0.92);

/** Free space for the caret after a word, as a share of the font size. */
function tailWidth(word: string): number {
  // Comes before the check for punctuation, so 'cat.' with its four characters gets the small
  // share.
  if (word.length <= 4) return 0.24;
  return word.length >= 8 || /[.,;:!?)]$/.test(word) ? 0.46 : 0.34;
}

/** Estimates the width of a word in its input, with room for the caret. */
export function estimateDictationInputTextWidth(word: string, fontSize: number): number {
  // Without this, an empty word would still get room for the caret.
  if (!word) return 0;
  // `Array.from` walks whole code points, so an emoji counts once here, unlike in
  // `estimateTextWidth`.
  const glyphs = Array.from(word).reduce((width, glyph) => width + fontSize * glyphWidth(glyph), 0);
  const mixed = /[a-z]/i.test(word) && /\d/.test(word) ? 0.16 : 0;
  // Rounds up once, at the end. 'B2' at 36 is (0.54 + 0.5 + 0.24 + 0.16) × 36 = 51.84, so 52.
  return Math.ceil(glyphs + fontSize * tailWidth(word) + fontSize * mixed);
}

function translationCharacterWidth(character: string): number {
  if (/\s/.test(character)) return 0.35;
  if (character < '\u0080') return 0.62;
  return '，。！？、；：'.includes(character) ? 0.56 : 1.04;
}

/** Estimates the width of a Chinese translation at font size 1. */
export const estimateTranslationTextWidth = (text: string): number =>
  Array.from(text).reduce((width, character) => width + translationCharacterWidth(character), 0);

/** Estimates the width of a word with its part of speech above it. */
export function estimateTokenColumnWidth(
  word: string,
  posLabel: string,
  wordFontSize: number,
  posFontSize: number,
): number {
  const label = posLabel.trim();
  // The widest of three: a minimum, the word with 16 to spare, and the badge with its padding. A
  // label of five Chinese characters at 14 takes 70 + 8 + 4 = 82.
  return Math.max(
    /[\u2E80-\u9FFF]/.test(label) ? 38 : 26,
    estimateTextWidth(word.trim(), wordFontSize) + 16,
    estimateTextWidth(label, posFontSize) +
      2 * POS_BADGE_PADDING_HORIZONTAL +
      Math.max(4, roundHalfUp(posFontSize * 0.16)),
  );
}

/**
 * Leaves out NaN, infinite, zero and negative widths, so that an item without a size adds neither
 * width nor a gap.
 */
const isDrawn = (width: number): boolean => Number.isFinite(width) && width > 0;

/**
 * The gap goes between drawn items, not before the first: 100, NaN and 50 with a gap of 10 make
 * 160.
 */
export const estimateInlineRowWidth = (widths: readonly number[], gap = 0): number =>
  widths.filter(isDrawn).reduce((row, width) => (row ? row + gap + width : width), 0);

/** How many rows items of these widths need when they wrap. */
export function estimateWrappedRowCount(widths: readonly number[], maxWidth: number, gap = 0): number {
  const rowWidth = resolveRowWidth(maxWidth);
  const between = atLeast(0, gap);
  let rows = 0;
  // No item can join an infinitely full row, so the first one opens row 1, and an empty list gives
  // 0 rows.
  let taken = Infinity;
  for (const drawn of widths.filter(isDrawn)) {
    // An item wider than the line fills one row instead of counting as several.
    const width = Math.min(drawn, rowWidth);
    const joins = taken + between + width <= rowWidth;
    // Three items of 100 with gaps of 10 in 250: the second brings the row to 210, the third would
    // make 320 and starts a new row.
    taken = joins ? taken + between + width : width;
    if (!joins) rows += 1;
  }
  return rows;
}

export type Token = { word?: string; pos?: string };

export function isPunctuationToken({ word, pos }: Token): boolean {
  const text = word?.trim();
  // A blank word is not punctuation, even if its part of speech says so.
  if (!text) return false;
  return /标点|punct/i.test(pos ?? '') || /^[,.;!?(){}[\]:'"，。！？；：、“”‘’…—-]+$/.test(text);
}

/** Never scales below `floor`, and leaves smaller sizes as they are. */
export function resolveScaledFontSize(fontSize: number, scale = 1, floor = 1): number {
  const size = atLeast(1, fontSize);
  // The scale can't enlarge, and 0 counts as 1. The floor is lowered to the size itself, so a size
  // of 10 with a floor of 18 stays 10.
  return Math.max(Math.min(size, atLeast(1, floor)), roundHalfUp(size * clamp(scale || 1, 0.01, 1)));
}

export const resolveTranslationTitleFontSizeByWordSize = (
  wordSize: number,
  floor = ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE,
): number => Math.max(atLeast(1, floor), roundDecimal(atLeast(1, wordSize) * ADAPTIVE_TRANSLATION_TITLE_WORD_RATIO, 1));

/** The scale at which a font size has shrunk to `floor`. */
export const resolveMinScaleFromFloor = (size: number, floor: number): number =>
  Math.min(1, atLeast(1, floor) / atLeast(1, size));

export type TranslationTitleMetrics = { translationTitleFontSize: number; translationTitleLineHeight: number };

const titleMetrics = (size: number): TranslationTitleMetrics => ({
  translationTitleFontSize: size,
  translationTitleLineHeight: roundHalfUp(size * 1.35),
});

export const resolveScaledTranslationTitleMetrics = (
  titleSize?: number,
  scale = 1,
  floor = ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE,
): TranslationTitleMetrics =>
  titleMetrics(resolveScaledFontSize(titleSize || DEFAULT_MOBILE_TRANSLATION_TITLE_FONT_SIZE, scale, floor));

/**
 * Twelve halvings narrow the range 4096 times: from 0.5 to 1, the result is within about 0.00012.
 */
const SEARCH_STEPS = 12;

type ScaleRange = { minScale?: number; maxScale?: number; iterations?: number };

function boundsOf({ minScale, maxScale }: ScaleRange): [smallest: number, largest: number] {
  const largest = atLeast(0.01, maxScale || 1);
  // A smallest scale above the largest is lowered to it, so the range can't be reversed.
  return [Math.min(largest, atLeast(0.01, minScale || 0.28)), largest];
}

/** The largest scale that `canUseScale` accepts, otherwise the smallest scale. */
function resolveAdaptiveBundleScale({
  iterations = SEARCH_STEPS,
  canUseScale,
  ...range
}: ScaleRange & { canUseScale?: (scale: number) => boolean }): number {
  // `failing` has been refused once the loop starts, but the first `passing` is not tested, so the
  // smallest scale can come back although it doesn't fit. Halving works only if a text that fits
  // at one scale also fits at smaller ones.
  let [passing, failing] = boundsOf(range);
  if (!canUseScale || canUseScale(failing)) return failing;
  for (let step = 0; step < iterations; step += 1) {
    const middle = (passing + failing) / 2;
    if (canUseScale(middle)) passing = middle;
    else failing = middle;
  }
  return passing;
}

export type AdaptiveScaleResult = {
  scale: number;
  /**
   * The row limit that applied, not the number of rows the text takes.
   */
  usedMaxRows: number;
  usedFallbackRows: boolean;
  /** Whether the text had to shrink. */
  forcedScale: boolean;
};

export type RowLimits = { preferredMaxRows?: number; fallbackMaxRows?: number };

/** A text that is too long even at the smallest scale gets more rows. */
export function resolveAdaptiveScaleWithRowFallback({
  enableAdaptiveFontFit = true,
  preferredMaxRows = ADAPTIVE_FIT_PREFERRED_MAX_ROWS,
  fallbackMaxRows = ADAPTIVE_FIT_FALLBACK_MAX_ROWS,
  canUseScaleWithRowLimit: canUse,
  ...range
}: ScaleRange &
  RowLimits & {
    enableAdaptiveFontFit?: boolean;
    canUseScaleWithRowLimit?: (scale: number, rowLimit: number) => boolean;
  }): AdaptiveScaleResult {
  const preferred = Math.max(1, roundHalfUp(preferredMaxRows));
  // Never below the preferred limit, so falling back can't take rows away.
  const fallback = Math.max(preferred, roundHalfUp(fallbackMaxRows));
  const [smallest, largest] = boundsOf(range);
  // Tries the full size first, so a text that fits costs one test. When fitting is off, nothing is
  // tested.
  if (!enableAdaptiveFontFit || !canUse || canUse(largest, preferred)) {
    return { scale: largest, usedMaxRows: preferred, usedFallbackRows: false, forcedScale: false };
  }
  // If the smallest scale needs more than the preferred rows, no scale will do, so the limit rises
  // before the search. With 4.8 rows at full size and a smallest scale of 0.5, 2.4 is over 2, and
  // the search then finds about 3 / 4.8 = 0.625.
  const rows = canUse(smallest, preferred) ? preferred : fallback;
  const scale = resolveAdaptiveBundleScale({ ...range, canUseScale: (tried) => canUse(tried, rows) });
  return { scale, usedMaxRows: rows, usedFallbackRows: rows > preferred, forcedScale: scale < largest - 0.0001 };
}

/** Widths are estimates, so only `fitSafetyRatio` of the line is used. */
export function resolveSingleLineTranslationTitleMetrics({
  text,
  fontSize,
  maxWidth,
  minFontSize = 1,
  fitSafetyRatio,
}: {
  text?: string;
  fontSize?: number;
  maxWidth: number;
  minFontSize?: number;
  fitSafetyRatio?: number;
}): TranslationTitleMetrics {
  const title = text?.trim();
  const size = Math.max(1, fontSize || DEFAULT_MOBILE_TRANSLATION_TITLE_FONT_SIZE);
  if (!title) return titleMetrics(size);

  const limit = atLeast(1, maxWidth) * clamp(fitSafetyRatio || 0.94, 0.5, 1);
  const floor = Math.min(size, atLeast(1, minFontSize));
  // Rounds as the final size does, so the search tests the size that will be used.
  const sizeAt = (scale: number) => resolveScaledFontSize(size, scale, floor);
  // The width at font size 1, so multiplying it by a size gives the width at that size.
  const unscaledWidth = estimateTranslationTextWidth(title);

  const fitted = sizeAt(
    resolveAdaptiveBundleScale({
      minScale: floor / size,
      canUseScale: (scale) => sizeAt(scale) * unscaledWidth <= limit,
    }),
  );
  const width = fitted * unscaledWidth;
  // The search may end on its untested smallest scale. One more shrink follows then, but not below
  // the floor, so a very long title can still be wider than the limit.
  return titleMetrics(width > limit ? resolveScaledFontSize(fitted, limit / width, floor) : fitted);
}
