import { useDeferredValue, useMemo } from 'react';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { clamp } from '@/app/values/values';
import { useLesson } from '@/lesson/machine/lessonContext';
import { isCopied } from '@/lesson/engine/mode';
import {
  type AdaptiveFontSizeField,
  adaptiveSizesFor,
  clampWordFontSizeLevel,
  DESKTOP_MIN_WIDTH,
  FIXED_768_WORD_FONT_SIZE_BY_LEVEL,
  FONT_SIZE_BY_LEVEL,
  getLevelFontSize,
  MIDDLE_WIDTH,
  MOBILE_FONT_SIZES,
  SMALL_PHONE_MAX_WIDTH,
  resolveLinkedExplanationTitleSize,
} from '@/text/fontLevels';
import { getWordFontFamilyStyle, resolveWordTextColor, type WordFontFamilyStyle } from '@/text/fonts';
import { roundHalfUp } from '@/text/rounding';

// How large everything of a lesson's card is: from the one size level that the learner chose, and the window.

type Window = { width: number; height: number };

/** The first row whose limit holds the value; the last one has none. */
const factorOf = (value: number, rows: readonly (readonly [limit: number, factor: number])[]): number =>
  rows.find(([limit]) => value <= limit)?.[1] ?? 1;

const HEIGHT_FACTORS = [
  [640, 0.62],
  [700, 0.68],
  [760, 0.74],
  [840, 0.82],
  [920, 0.9],
] as const;
const WIDTH_FACTORS = [
  [560, 0.76],
  [640, 0.84],
  [760, 0.9],
] as const;

export const layoutScaleOf = ({ width, height }: Window): number =>
  clamp(factorOf(height, HEIGHT_FACTORS) * factorOf(width, WIDTH_FACTORS), 0.58, 1);

/** A card that shares a phone's window with its keyboard has less room. */
export const SOFT_KEYBOARD_SCALE = 0.72;

export type LessonSizes = {
  layoutScale: number;
  english: number;
  /** Between a phone's width and a desktop's. */
  isMiddleWidth: boolean;
  adaptiveEnglish: number;
  adaptivePos: number;
  adaptivePhonetic: number;
  adaptiveGrammar: number;
  adaptiveRole: number;
  adaptiveTitle: number;
  mobilePos: number;
  mobileGrammar: number;
  mobileTitle: number;
};

export function lessonSizesOf(wordFontSizeLevel: number, window: Window, isTextCopied: boolean): LessonSizes {
  const { width } = window;
  const level = clampWordFontSizeLevel(wordFontSizeLevel);
  const isMiddleWidth = width > SMALL_PHONE_MAX_WIDTH && width < DESKTOP_MIN_WIDTH;
  const phone = (field: keyof typeof MOBILE_FONT_SIZES) => getLevelFontSize(MOBILE_FONT_SIZES[field], level);
  const adaptive = (field: AdaptiveFontSizeField, mobile: number) =>
    isMiddleWidth ? getLevelFontSize(adaptiveSizesFor(field, width), level) : mobile;

  const mobileWord = phone('mobileWordFontSize');
  const adaptiveEnglish = adaptive('adaptiveEnglishFontSize', getLevelFontSize(FONT_SIZE_BY_LEVEL, level));
  const isFixedWidth = width === MIDDLE_WIDTH;
  const copied = isFixedWidth ? getLevelFontSize(FIXED_768_WORD_FONT_SIZE_BY_LEVEL, level) : adaptiveEnglish;
  const typed = width <= SMALL_PHONE_MAX_WIDTH ? mobileWord : adaptiveEnglish;
  return {
    layoutScale: layoutScaleOf(window),
    isMiddleWidth,
    english: !isTextCopied ? typed : isMiddleWidth ? copied : mobileWord,
    adaptiveEnglish,
    adaptivePos: adaptive('adaptivePosFontSize', phone('mobilePosFontSize')),
    adaptivePhonetic: adaptive('adaptivePhoneticFontSize', phone('mobilePosFontSize')),
    adaptiveGrammar: adaptive('adaptiveGrammarFontSize', phone('mobileGrammarFontSize')),
    adaptiveRole: adaptive('adaptiveRoleFontSize', phone('mobileGrammarFontSize')),
    adaptiveTitle: adaptive('adaptiveTranslationTitleFontSize', phone('mobileTranslationTitleFontSize')),
    mobilePos: phone('mobilePosFontSize'),
    mobileGrammar: phone('mobileGrammarFontSize'),
    mobileTitle: phone('mobileTranslationTitleFontSize'),
  };
}

/** Of the Chinese title over words that are read aloud or put in order. */
export function titleSizeOf(
  { mobileTitle, adaptiveTitle, isMiddleWidth, english }: LessonSizes,
  width: number,
): number {
  const wide = isMiddleWidth ? adaptiveTitle : resolveLinkedExplanationTitleSize(english);
  return Math.max(12, roundHalfUp(width <= SMALL_PHONE_MAX_WIDTH ? mobileTitle : wide));
}

export function useLessonSizes(): LessonSizes {
  const window = useWindow();
  const isTextCopied = useLesson(({ mode }) => isCopied(mode));
  // The slider that changes it is drawn first: a card takes a phone longer than a finger takes for a step.
  const wordFontSizeLevel = useDeferredValue(useLearnSettings(({ bookSettings }) => bookSettings.wordFontSizeLevel));
  return useMemo(
    () => lessonSizesOf(wordFontSizeLevel, window, isTextCopied),
    [wordFontSizeLevel, window, isTextCopied],
  );
}

/** The learner's font for the main word; its colour is for what is typed from memory. */
export function useWordStyle(): WordFontFamilyStyle {
  const { dark } = useAppTheme();
  const isColoured = useLesson(({ mode }) => Boolean(mode.typing?.isFromMemory));
  const family = useLearnSettings(({ bookSettings }) => bookSettings.wordFontFamily);
  const wordColor = useLearnSettings(({ bookSettings }) => bookSettings.wordColor);
  return useMemo(
    () => ({
      ...getWordFontFamilyStyle(family),
      color: resolveWordTextColor(isColoured ? wordColor : 'default', { isDarkMode: dark }),
    }),
    [family, wordColor, isColoured, dark],
  );
}
