/*
 * Works out the paddings, gaps and widths of a lesson card from the window's width and the word
 * font level. `cardFrameOf` runs the whole path: the width becomes viewport flags, the flags pick
 * a variant, and the variant's row for the level is laid over a base preset. The title's widths
 * are then derived from that spacing. The table and the base preset are the only shared data, and
 * each resolver returns its result without changing them.
 */
import { isRecord } from '@/app/values/values';
import {
  clampWordFontSizeLevel,
  DESKTOP_MIN_WIDTH,
  MIDDLE_WIDTH,
  SMALL_PHONE_MAX_WIDTH,
  resolveAdaptiveSliderRank,
  resolveStyleOnlySliderRank,
  resolveStyleOnlyWordFontLevel,
  resolveWordFontLevel,
  type WordFontChoice,
  type WordFontLevel,
} from './fontLevels';
import { interpolate, roundDecimal, roundHalfUp } from './rounding';

// Spacing and position of lesson cards.

export type LearnViewportFlags = {
  /**
   * The flags overlap: at exactly 768 px both `isAdaptiveScreen` and `isAdaptiveFixed768Screen`
   * are set, and above that `isAdaptiveScreen` goes with `isAdaptiveRangeScreen`. On a desktop all
   * are false.
   */
  isSmallMobileWordSizeMode: boolean;
  isAdaptiveScreen: boolean;
  isAdaptiveFixed768Screen: boolean;
  isAdaptiveRangeScreen: boolean;
};

/**
 * `Number.isFinite` doesn't narrow the type by itself, hence the type predicate. It turns away
 * undefined, NaN and the infinities.
 */
const isWidth = (width: number | undefined): width is number => Number.isFinite(width);

/** An unknown width counts as 0. */
export function resolveLearnViewportFlags(windowWidth?: number): LearnViewportFlags {
  // As 0 is below the phone limit, a window of unknown width gets the phone's flags.
  const width = isWidth(windowWidth) ? windowWidth : 0;
  return {
    isSmallMobileWordSizeMode: width <= SMALL_PHONE_MAX_WIDTH,
    isAdaptiveScreen: width > SMALL_PHONE_MAX_WIDTH && width < DESKTOP_MIN_WIDTH,
    isAdaptiveFixed768Screen: width === MIDDLE_WIDTH,
    isAdaptiveRangeScreen: width > MIDDLE_WIDTH && width < DESKTOP_MIN_WIDTH,
  };
}

const WORD_SPACING_VARIANTS = {
  DESKTOP: 'desktop',
  STYLE_ONLY_MOBILE: 'styleOnlyMobile',
  ADAPTIVE_768: 'adaptive768',
  ADAPTIVE_768_TO_1280: 'adaptive768To1280',
} as const;

/**
 * Derived from the values above. As the preset table is a `Record` over this union, a new variant
 * doesn't compile until it has its rows.
 */
export type WordSpacingVariant = (typeof WORD_SPACING_VARIANTS)[keyof typeof WORD_SPACING_VARIANTS];

/**
 * Padding of one side, so a box loses twice the horizontal value from its width.
 */
type Padding = { horizontal: number; vertical: number };

export type WordSpacingRow = { translationTitlePadding: Padding; wordInputPadding: Padding; wordGap: number };

type RowByLevel = Readonly<Record<WordFontLevel, WordSpacingRow>>;

/**
 * Both pairs are written horizontal first, then vertical, the reverse of the CSS shorthand.
 */
const row = (title: readonly [number, number], input: readonly [number, number], wordGap: number): WordSpacingRow => ({
  translationTitlePadding: { horizontal: title[0], vertical: title[1] },
  wordInputPadding: { horizontal: input[0], vertical: input[1] },
  wordGap,
});

/**
 * Spreads three rows over eight levels, so moving from level 0 up to 4 changes the font but not
 * the spacing. The negative keys need brackets because a negative number isn't a valid plain
 * property name.
 */
const byLevel = (smallest: WordSpacingRow, small: WordSpacingRow, usual: WordSpacingRow): RowByLevel => ({
  [-3]: smallest,
  [-2]: small,
  [-1]: small,
  0: usual,
  1: usual,
  2: usual,
  3: usual,
  4: usual,
});

/**
 * One object serves both adaptive variants. A plain lookup of `adaptive768To1280` therefore gives
 * the 768 px row, and only the interpolating resolver below tells the two apart.
 */
const adaptiveRows = byLevel(row([24, 12], [4, 4], 8), row([28, 16], [8, 8], 12), row([28, 20], [10, 8], 12));

const WORD_SPACING_PRESET_TABLE: Readonly<Record<WordSpacingVariant, RowByLevel>> = {
  desktop: byLevel(row([24, 12], [8, 8], 8), row([28, 16], [10, 8], 12), row([32, 20], [10, 8], 12)),
  styleOnlyMobile: byLevel(row([12, 6], [2, 2], 8), row([14, 10], [4, 4], 12), row([14, 10], [5, 4], 12)),
  adaptive768: adaptiveRows,
  adaptive768To1280: adaptiveRows,
};

type SpacingLevel = { wordFontSizeLevel?: unknown; fallbackLevel?: unknown };

export function resolveWordSpacingPreset({
  variant,
  wordFontSizeLevel,
  fallbackLevel,
}: SpacingLevel & { variant?: WordSpacingVariant | null }): WordSpacingRow {
  // A null, missing or unknown variant falls back to the desktop rows. The row returned is the
  // table's own object, so callers must not change it.
  const rows = (variant && WORD_SPACING_PRESET_TABLE[variant]) || WORD_SPACING_PRESET_TABLE.desktop;
  // The fallback level is clamped first, so that the outer call gets a valid level as its own
  // fallback.
  return rows[clampWordFontSizeLevel(wordFontSizeLevel, clampWordFontSizeLevel(fallbackLevel))];
}

/** The spacing in windows between 768 px and a desktop's width, interpolated. */
export function resolveAdaptiveRangeWordSpacingPreset({
  screenWidth,
  ...level
}: SpacingLevel & { screenWidth?: number }): WordSpacingRow {
  const narrow = resolveWordSpacingPreset({ variant: 'adaptive768', ...level });
  const wide = resolveWordSpacingPreset({ variant: 'desktop', ...level });
  // This is 0 at `MIDDLE_WIDTH` and 1 at `DESKTOP_MIN_WIDTH`. It isn't limited here; `cardFrameOf`
  // takes the range flag and the width from the same window, which keeps it between the two. An
  // unknown width gives the 768 px spacing.
  const t = isWidth(screenWidth) ? (screenWidth - MIDDLE_WIDTH) / (DESKTOP_MIN_WIDTH - MIDDLE_WIDTH) : 0;
  // Two decimals keep fractions of a pixel, so the spacing changes smoothly while a window is
  // resized. At level 0 the title's horizontal padding goes from 28 to 32, so halfway it is 30.
  const blend = (from: number, to: number) => roundDecimal(interpolate(from, to, t), 2);
  const blendPadding = (from: Padding, to: Padding): Padding => ({
    horizontal: blend(from.horizontal, to.horizontal),
    vertical: blend(from.vertical, to.vertical),
  });
  // Often just one part really moves: at level 0 the rows differ in the title's horizontal padding
  // alone, and at level -3 in the input padding alone, from 4 to 8.
  return {
    translationTitlePadding: blendPadding(narrow.translationTitlePadding, wide.translationTitlePadding),
    wordInputPadding: blendPadding(narrow.wordInputPadding, wide.wordInputPadding),
    wordGap: blend(narrow.wordGap, wide.wordGap),
  };
}

/**
 * The flat form of a table row, plus the padding of the word container, which the rows don't have.
 */
export type WordSpacingPreset = {
  translationTitlePaddingHorizontal: number;
  translationTitlePaddingVertical: number;
  wordContainerPaddingHorizontal: number;
  wordContainerPaddingVertical: number;
  wordInputPaddingHorizontal: number;
  wordInputPaddingVertical: number;
  wordGap: number;
};

/**
 * Equal to the desktop row of level -3, with a container padding added. It fills whatever a
 * caller's base preset leaves out.
 */
const BASE_PRESET: WordSpacingPreset = {
  translationTitlePaddingHorizontal: 24,
  translationTitlePaddingVertical: 12,
  wordContainerPaddingHorizontal: 8,
  wordContainerPaddingVertical: 8,
  wordInputPaddingHorizontal: 8,
  wordInputPaddingVertical: 8,
  wordGap: 8,
};

/**
 * Makes a new preset and leaves the given one alone. The container paddings pass through from
 * `preset`, since a row has no value for them.
 */
const layRowOver = (
  preset: WordSpacingPreset,
  { translationTitlePadding, wordInputPadding, wordGap }: WordSpacingRow,
): WordSpacingPreset => ({
  ...preset,
  translationTitlePaddingHorizontal: translationTitlePadding.horizontal,
  translationTitlePaddingVertical: translationTitlePadding.vertical,
  wordInputPaddingHorizontal: wordInputPadding.horizontal,
  wordInputPaddingVertical: wordInputPadding.vertical,
  wordGap,
});

type SpacingFlags = Partial<Omit<LearnViewportFlags, 'isAdaptiveScreen'>>;

/** Desktops, and windows between a phone's width and 768 px, have no special spacing. */
function resolveViewportWordSpacingVariant(flags: SpacingFlags): WordSpacingVariant | null {
  // One window sets at most one of these three flags, so the order of the tests matters only for
  // flags put together by hand.
  if (flags.isSmallMobileWordSizeMode) return 'styleOnlyMobile';
  if (flags.isAdaptiveFixed768Screen) return 'adaptive768';
  return flags.isAdaptiveRangeScreen ? 'adaptive768To1280' : null;
}

export function resolveResponsiveWordSpacingPreset({
  basePreset,
  wordFontSizeLevel,
  fallbackLevel,
  screenWidth,
  ...flags
}: SpacingLevel & SpacingFlags & { basePreset?: unknown; screenWidth?: number }): WordSpacingPreset {
  // Fields of `basePreset` win over the defaults. Spreading `false` adds nothing, so a value that
  // isn't a record leaves the defaults as they are.
  const base = { ...BASE_PRESET, ...(isRecord(basePreset) && basePreset) };
  const variant = resolveViewportWordSpacingVariant(flags);
  // Here the level isn't applied, so a base that should depend on it must already do so, as the
  // one from `cardFrameOf` does.
  if (!variant) return base;
  const level = { wordFontSizeLevel, fallbackLevel };
  return layRowOver(
    base,
    variant === 'adaptive768To1280'
      ? resolveAdaptiveRangeWordSpacingPreset({ ...level, screenWidth })
      : resolveWordSpacingPreset({ ...level, variant }),
  );
}

/**
 * Uses the desktop row whatever the window's width. `cardFrameOf` passes it as the base, so it is
 * the final spacing wherever no variant applies.
 */
export const resolveDictationSpacingPreset = (choice: WordFontChoice): WordSpacingPreset =>
  layRowOver(
    BASE_PRESET,
    resolveWordSpacingPreset({ variant: 'desktop', wordFontSizeLevel: resolveWordFontLevel(choice) }),
  );

/** The gap between the translation and the word inputs on a phone. */
export const resolveStyleOnlyTranslationToWordGap = (choice: WordFontChoice): number =>
  resolveStyleOnlySliderRank(choice) <= 4 ? 24 : 32;

/** With the three smallest word sizes, a card is centred at a third of the window's height. */
const isTopThirdRank = (rank: number): boolean => rank <= 3;

type AnchorChoice = WordFontChoice & { windowWidth?: number };

/**
 * The width is tested before the rank. An unknown width counts as a phone in the flags, yet it
 * doesn't get the top-third anchor.
 */
const shouldUseStyleOnlyTopThirdAnchor = ({ windowWidth, ...choice }: AnchorChoice): boolean =>
  isWidth(windowWidth) && windowWidth <= SMALL_PHONE_MAX_WIDTH && isTopThirdRank(resolveStyleOnlySliderRank(choice));

const shouldUseAdaptive768TopThirdAnchor = ({
  windowWidth,
  wordFontSizeLevel,
}: Omit<AnchorChoice, 'wordSize'>): boolean =>
  windowWidth === MIDDLE_WIDTH && isTopThirdRank(resolveAdaptiveSliderRank({ wordFontSizeLevel }));

export function resolveMergedAnchorDecision({ windowWidth, wordFontSizeLevel, wordSize }: AnchorChoice) {
  const flags = resolveLearnViewportFlags(windowWidth);
  // On a phone the level is worked out from level and word size together; elsewhere it passes
  // through as given, even if undefined. Both anchor tests below use this same level, so spacing
  // and position can't go by different sizes.
  const level = flags.isSmallMobileWordSizeMode
    ? resolveStyleOnlyWordFontLevel({ wordFontSizeLevel, wordSize })
    : wordFontSizeLevel;
  return {
    ...flags,
    /** The level of the word font size, by which the spacing is chosen. */
    responsiveWordSpacingLevel: level,
    shouldUseTopThirdMergedAnchor:
      shouldUseStyleOnlyTopThirdAnchor({ windowWidth, wordFontSizeLevel: level, wordSize }) ||
      shouldUseAdaptive768TopThirdAnchor({ windowWidth, wordFontSizeLevel: level }),
  };
}

/** Distance from the top of the card's area to the card's centre. */
export function resolveMergedAnchorY({
  centeringViewportHeight = 0,
  shouldUseTopThirdMergedAnchor = false,
}: {
  centeringViewportHeight?: number;
  shouldUseTopThirdMergedAnchor?: boolean;
}): number {
  // The default covers only undefined; `|| 0` also turns NaN into 0, and a negative height is
  // raised to 0.
  const height = Math.max(0, roundHalfUp(centeringViewportHeight || 0));
  // A height of 700 gives 350, or 233 with the top-third anchor.
  return roundHalfUp(height / (shouldUseTopThirdMergedAnchor ? 3 : 2));
}

export function resolveTranslationToWordGapByWidth(width: number, gap: number): number {
  // Both tests leave out `MIDDLE_WIDTH` itself, so a window of exactly 768 px keeps the caller's
  // gap, as phones and desktops do.
  if (width > MIDDLE_WIDTH && width < DESKTOP_MIN_WIDTH) return 10;
  return width > SMALL_PHONE_MAX_WIDTH && width < MIDDLE_WIDTH ? 5 : gap;
}

const MAX_CARD_WIDTH = 1120;

/** The spacing and the widths of a lesson card in a window of this width. */
export function cardFrameOf(windowWidth: number, choice: WordFontChoice) {
  // The rest, `widthClass`, holds just the viewport flags, ready to be spread into the spacing
  // call below.
  const { responsiveWordSpacingLevel, shouldUseTopThirdMergedAnchor, ...widthClass } = resolveMergedAnchorDecision({
    windowWidth,
    ...choice,
  });
  const isSmallPhone = widthClass.isSmallMobileWordSizeMode;
  const spacing = resolveResponsiveWordSpacingPreset({
    ...widthClass,
    basePreset: resolveDictationSpacingPreset(choice),
    wordFontSizeLevel: responsiveWordSpacingLevel,
    screenWidth: windowWidth,
  });
  // A desktop window of 1440 px is capped at 1120 and gives 1104. A phone of 320 px gives 320 *
  // 0.92 - 16, rounded to 278.
  const titleWidth = roundHalfUp(Math.min(windowWidth, MAX_CARD_WIDTH) * (isSmallPhone ? 0.92 : 1) - 16);
  // The text width is taken from the unlimited title width, and each is then raised to 120 by
  // itself. At 1440 px and level 0 the text gets 1104 - 2 * 32 = 1040.
  return {
    spacing,
    titleWidth: Math.max(120, titleWidth),
    titleTextWidth: Math.max(120, titleWidth - 2 * spacing.translationTitlePaddingHorizontal),
    titleGap: resolveTranslationToWordGapByWidth(
      windowWidth,
      isSmallPhone ? resolveStyleOnlyTranslationToWordGap(choice) : 40,
    ),
    shouldUseTopThirdMergedAnchor,
  };
}
