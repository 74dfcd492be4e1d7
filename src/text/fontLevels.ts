import type { BookSettings } from '@/app/settings/learnSettings';
import { clamp } from '@/app/values/values';
import { interpolate, readNumber, roundDecimal, roundHalfUp } from './rounding';

// The learner chooses a font level. It decides all font sizes of lesson cards, together with the window's width.

export const WORD_FONT_LEVELS = [-3, -2, -1, 0, 1, 2, 3, 4] as const;
export type WordFontLevel = (typeof WORD_FONT_LEVELS)[number];
export const LOWEST_WORD_FONT_LEVEL = -3;
/** Used if no valid level is stored. New learners get theirs from `DEFAULT_BOOK_SETTINGS`. */
export const DEFAULT_WORD_FONT_LEVEL = 0;
export const HIGHEST_WORD_FONT_LEVEL = 4;

export const SMALL_PHONE_MAX_WIDTH = 375;
export const MIDDLE_WIDTH = 768;
export const DESKTOP_MIN_WIDTH = 1280;

export type SizeByLevel = Readonly<Record<WordFontLevel, number>>;

const tabulate = (sizeOf: (level: WordFontLevel, index: number) => number): SizeByLevel =>
  Object.fromEntries(WORD_FONT_LEVELS.map((level, index) => [level, sizeOf(level, index)])) as SizeByLevel;

type EightSizes = readonly [number, number, number, number, number, number, number, number];

/** The sizes go from the smallest level to the largest. */
const byLevel = (...sizes: EightSizes): SizeByLevel => tabulate((_level, index) => sizes[index] ?? 0);

const share = (table: SizeByLevel, ratio: number): SizeByLevel =>
  tabulate((level) => roundDecimal(table[level] * ratio, 1));

/** Some font sizes for windows of 768 px are interpolated: this far from the phone's size to the desktop's. */
const MIX_AT_768 = 49 / 81;

const buildFixedAdaptiveLevelMapAt768 = (phone: SizeByLevel, desktop: SizeByLevel): SizeByLevel =>
  tabulate((level) => roundDecimal(interpolate(phone[level], desktop[level], MIX_AT_768), 1));

const SMALL_RATIO = 0.4;
const ROLE_RATIO = 0.5;

export const FONT_SIZE_BY_LEVEL = byLevel(27, 36, 45, 54, 63, 72, 90, 108);
const titleByLevel = byLevel(19, 25, 32, 38, 44, 50, 63, 76);
const smallByLevel = share(FONT_SIZE_BY_LEVEL, SMALL_RATIO);
const roleByLevel = share(FONT_SIZE_BY_LEVEL, ROLE_RATIO);

export const MOBILE_WORD_FONT_SIZE_BY_LEVEL = byLevel(16, 22, 28, 34, 39, 45, 52, 68);
const MOBILE_TRANSLATION_TITLE_FONT_SIZE_BY_LEVEL = byLevel(12, 16, 20, 24, 28, 28, 28, 28);
const MOBILE_POS_FONT_SIZE_BY_LEVEL = share(MOBILE_WORD_FONT_SIZE_BY_LEVEL, SMALL_RATIO);
const MOBILE_GRAMMAR_FONT_SIZE_BY_LEVEL = share(MOBILE_WORD_FONT_SIZE_BY_LEVEL, ROLE_RATIO);

const FIXED_768_WORD_FONT_SIZE_BY_LEVEL = byLevel(22, 30, 38, 45, 52, 60, 69, 90);
/** From the fifth size on, translations are as large as English words. */
const FIXED_768_TRANSLATION_TITLE_FONT_SIZE_BY_LEVEL = byLevel(18, 24, 27, 32, 52, 60, 69, 90);
const small768 = share(FIXED_768_WORD_FONT_SIZE_BY_LEVEL, SMALL_RATIO);
const grammar768 = share(FIXED_768_WORD_FONT_SIZE_BY_LEVEL, ROLE_RATIO);
const role768 = buildFixedAdaptiveLevelMapAt768(MOBILE_GRAMMAR_FONT_SIZE_BY_LEVEL, roleByLevel);
const progress768 = buildFixedAdaptiveLevelMapAt768(MOBILE_POS_FONT_SIZE_BY_LEVEL, smallByLevel);

/** Each key is the setting that stores the size. */
export const MOBILE_FONT_SIZES = {
  mobileWordFontSize: MOBILE_WORD_FONT_SIZE_BY_LEVEL,
  mobilePosFontSize: MOBILE_POS_FONT_SIZE_BY_LEVEL,
  mobileGrammarFontSize: MOBILE_GRAMMAR_FONT_SIZE_BY_LEVEL,
  mobileTranslationTitleFontSize: MOBILE_TRANSLATION_TITLE_FONT_SIZE_BY_LEVEL,
} satisfies Partial<Record<keyof BookSettings, SizeByLevel>>;

type AdaptiveTables = readonly [phone: SizeByLevel, desktop: SizeByLevel, at768: SizeByLevel];

/** Each key is the setting that stores the size. */
export const ADAPTIVE_FONT_TABLES = {
  adaptiveEnglishFontSize: [MOBILE_WORD_FONT_SIZE_BY_LEVEL, FONT_SIZE_BY_LEVEL, FIXED_768_WORD_FONT_SIZE_BY_LEVEL],
  adaptiveTranslationTitleFontSize: [
    MOBILE_TRANSLATION_TITLE_FONT_SIZE_BY_LEVEL,
    titleByLevel,
    FIXED_768_TRANSLATION_TITLE_FONT_SIZE_BY_LEVEL,
  ],
  adaptivePosFontSize: [MOBILE_POS_FONT_SIZE_BY_LEVEL, smallByLevel, small768],
  adaptiveRoleFontSize: [MOBILE_GRAMMAR_FONT_SIZE_BY_LEVEL, roleByLevel, role768],
  adaptiveGrammarFontSize: [MOBILE_GRAMMAR_FONT_SIZE_BY_LEVEL, roleByLevel, grammar768],
  adaptiveProgressLabelFontSize: [MOBILE_POS_FONT_SIZE_BY_LEVEL, smallByLevel, progress768],
  adaptivePhoneticFontSize: [MOBILE_POS_FONT_SIZE_BY_LEVEL, smallByLevel, small768],
} satisfies Partial<Record<keyof BookSettings, AdaptiveTables>>;

export type AdaptiveFontSizeField = keyof typeof ADAPTIVE_FONT_TABLES;

/** If the table lacks the level, the default level's size counts. */
export const getLevelFontSize = (table: Partial<SizeByLevel>, level: number): number =>
  [table[level as WordFontLevel], table[DEFAULT_WORD_FONT_LEVEL]].find(Number.isFinite) ?? 0;

type LooseTable = Partial<SizeByLevel>;
type LooseTables = readonly [phone: LooseTable, desktop: LooseTable, at768?: LooseTable];

function computeAdaptiveLevels(width: number | undefined, [phone, desktop, at768 = desktop]: LooseTables): SizeByLevel {
  const known = width !== undefined && Number.isFinite(width) ? width : DESKTOP_MIN_WIDTH;
  const [narrow, wide, start, end] =
    known <= MIDDLE_WIDTH
      ? [phone, at768, SMALL_PHONE_MAX_WIDTH, MIDDLE_WIDTH]
      : [at768, desktop, MIDDLE_WIDTH, DESKTOP_MIN_WIDTH];
  const t = (known - start) / (end - start);
  return tabulate((level) =>
    roundDecimal(interpolate(getLevelFontSize(narrow, level), getLevelFontSize(wide, level), t), 1),
  );
}

/** The font sizes for all levels in a window of this width. */
export const adaptiveSizesFor = (field: AdaptiveFontSizeField, width: number | undefined): SizeByLevel =>
  computeAdaptiveLevels(width, ADAPTIVE_FONT_TABLES[field]);

const readLevel = (value: unknown): WordFontLevel | undefined => {
  const level = readNumber(value);
  if (!Number.isFinite(level)) return undefined;
  return clamp(roundHalfUp(level), LOWEST_WORD_FONT_LEVEL, HIGHEST_WORD_FONT_LEVEL) as WordFontLevel;
};

export const clampWordFontSizeLevel = (
  value: unknown,
  fallback: WordFontLevel = DEFAULT_WORD_FONT_LEVEL,
): WordFontLevel => readLevel(value) ?? fallback;

/** Of two equally near levels, the first in `visited` wins. */
function findNearestLevel(
  visited: readonly WordFontLevel[],
  table: SizeByLevel,
  wanted: unknown,
): WordFontLevel | undefined {
  const size = readNumber(wanted);
  if (!Number.isFinite(size)) return undefined;
  const distance = (level: WordFontLevel) => Math.abs(table[level] - size);
  return visited.reduce((best, level) => (distance(level) < distance(best) ? level : best));
}

export const findNearestLevelInMap = (table: SizeByLevel, size: unknown): WordFontLevel | undefined =>
  // The default level 0 comes first, so that it wins if another level is equally near.
  findNearestLevel([0, 1, 2, 3, 4, -3, -2, -1], table, size);

/** Without `wordFontSizeLevel`, the level is the one whose font size is nearest to `wordSize`. */
export type WordFontChoice = { wordFontSizeLevel?: unknown; wordSize?: unknown };

const levelResolver =
  (table: SizeByLevel) =>
  ({ wordFontSizeLevel, wordSize }: WordFontChoice): WordFontLevel =>
    readLevel(wordFontSizeLevel) ?? findNearestLevelInMap(table, wordSize) ?? DEFAULT_WORD_FONT_LEVEL;

export const resolveWordFontLevel = levelResolver(FONT_SIZE_BY_LEVEL);
export const resolveStyleOnlyWordFontLevel = levelResolver(MOBILE_WORD_FONT_SIZE_BY_LEVEL);

/** A rank is a level counted from 1: level -3 has rank 1. */
export const resolveStyleOnlySliderRank = (choice: WordFontChoice): number => resolveStyleOnlyWordFontLevel(choice) + 4;
export const resolveAdaptiveSliderRank = ({ wordFontSizeLevel }: Pick<WordFontChoice, 'wordFontSizeLevel'>): number =>
  clampWordFontSizeLevel(wordFontSizeLevel) + 4;

/** A text beside an English word, such as its part of speech, follows the word's size. */
const linkedSize =
  (linked: SizeByLevel) =>
  (wordSize?: unknown): number =>
    linked[findNearestLevel(WORD_FONT_LEVELS, FONT_SIZE_BY_LEVEL, wordSize) ?? DEFAULT_WORD_FONT_LEVEL];

export const resolveLinkedExplanationTitleSize = linkedSize(titleByLevel);
export const resolveLinkedPosFontSize = linkedSize(smallByLevel);
export const resolveLinkedRoleFontSize = linkedSize(roleByLevel);

/** Some parts of the app read these stored sizes instead of the level. */
export function sizesForLevel(wordFontSizeLevel: number, width: number): Partial<BookSettings> {
  const level = clampWordFontSizeLevel(wordFontSizeLevel);
  const fields = Object.keys(ADAPTIVE_FONT_TABLES) as AdaptiveFontSizeField[];
  const isAdaptive = width > SMALL_PHONE_MAX_WIDTH && width <= DESKTOP_MIN_WIDTH;
  return {
    wordFontSizeLevel: level,
    englishFontSize: getLevelFontSize(FONT_SIZE_BY_LEVEL, level),
    ...Object.fromEntries(
      Object.entries(MOBILE_FONT_SIZES).map(([field, table]) => [field, getLevelFontSize(table, level)]),
    ),
    ...(isAdaptive &&
      Object.fromEntries(fields.map((field) => [field, getLevelFontSize(adaptiveSizesFor(field, width), level)]))),
  };
}
