/*
 * Works out the font sizes on a lesson's card. The hooks read the window, the mode and the
 * learner's settings and pass plain values to lessonSizesOf, which clamps the level and picks one
 * of three cases by width: small phone, in between, or desktop. On desktop the other sizes follow
 * from the English one; elsewhere each is looked up by level. The layout scale depends on the
 * window alone.
 */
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
  FONT_SIZE_BY_LEVEL,
  getLevelFontSize,
  MOBILE_FONT_SIZES,
  SMALL_PHONE_MAX_WIDTH,
  resolveLinkedExplanationTitleSize,
  resolveLinkedPhoneticFontSize,
  resolveLinkedPosFontSize,
  resolveLinkedRoleFontSize,
} from '@/text/fontLevels';
import { getWordFontFamilyStyle, resolveWordTextColor, type WordFontFamilyStyle } from '@/text/fonts';

// The font sizes on a lesson's card, by the learner's choice and the window.

type Window = { width: number; height: number };

/** Each row's factor applies up to its limit; above all limits the factor is 1. */
const factorOf = (value: number, rows: readonly (readonly [limit: number, factor: number])[]): number =>
  rows.find(([limit]) => value <= limit)?.[1] ?? 1;

/**
 * Limits must rise from row to row, as the first one that fits wins: a height of 640 gives 0.62,
 * and 641 gives 0.68.
 */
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

/**
 * The factors multiply, so a window that is both low and narrow shrinks twice: 360 by 640 comes to
 * 0.62 times 0.76, or 0.4712, and the lower bound holds it at 0.58.
 */
export const layoutScaleOf = ({ width, height }: Window): number =>
  clamp(factorOf(height, HEIGHT_FACTORS) * factorOf(width, WIDTH_FACTORS), 0.58, 1);

/** Factor for the sizes on a card while a phone's keyboard is open. */
export const SOFT_KEYBOARD_SCALE = 0.72;

export type LessonSizes = {
  layoutScale: number;
  isDesktop: boolean;
  /** Font size of the English word or sentence. */
  english: number;
  /** Font size of the Chinese meaning. */
  title: number;
  pos: number;
  grammar: number;
  phonetic: number;
  meaning: number;
};

export function lessonSizesOf(wordFontSizeLevel: number, window: Window, isTextCopied: boolean): LessonSizes {
  const { width } = window;
  const level = clampWordFontSizeLevel(wordFontSizeLevel);
  const isSmallPhone = width <= SMALL_PHONE_MAX_WIDTH;
  const isDesktop = width >= DESKTOP_MIN_WIDTH;
  const onPhone = (field: keyof typeof MOBILE_FONT_SIZES) => getLevelFontSize(MOBILE_FONT_SIZES[field], level);
  const between = (field: AdaptiveFontSizeField) => getLevelFontSize(adaptiveSizesFor(field, width), level);

  // Copied text takes the phone's size even on desktop: at level 0 that is 34 instead of 54.
  const onDesktop = isTextCopied ? onPhone('mobileWordFontSize') : getLevelFontSize(FONT_SIZE_BY_LEVEL, level);
  const wide = isDesktop ? onDesktop : between('adaptiveEnglishFontSize');
  const english = isSmallPhone ? onPhone('mobileWordFontSize') : wide;
  // Must come after english, which the desktop case passes to linkedTo. The smaller size for
  // copied text therefore reaches the linked sizes too.
  const sizeOf = (
    mobile: keyof typeof MOBILE_FONT_SIZES,
    adaptive: AdaptiveFontSizeField,
    linkedTo: (english: number) => number,
  ) => (isSmallPhone ? onPhone(mobile) : isDesktop ? linkedTo(english) : between(adaptive));
  // On a small phone, phonetic equals pos and meaning equals grammar, since they share a field. On
  // desktop, grammar and meaning share a formula. Changing one of these inputs moves both sizes.
  return {
    layoutScale: layoutScaleOf(window),
    isDesktop,
    english,
    title: sizeOf(
      'mobileTranslationTitleFontSize',
      'adaptiveTranslationTitleFontSize',
      resolveLinkedExplanationTitleSize,
    ),
    pos: sizeOf('mobilePosFontSize', 'adaptivePosFontSize', resolveLinkedPosFontSize),
    grammar: sizeOf('mobileGrammarFontSize', 'adaptiveGrammarFontSize', resolveLinkedRoleFontSize),
    phonetic: sizeOf('mobilePosFontSize', 'adaptivePhoneticFontSize', resolveLinkedPhoneticFontSize),
    meaning: sizeOf('mobileGrammarFontSize', 'adaptiveRoleFontSize', resolveLinkedRoleFontSize),
  };
}

export function useLessonSizes(): LessonSizes {
  const window = useWindow();
  const isTextCopied = useLesson(({ mode }) => isCopied(mode));
  // Deferred, so that the font size slider moves smoothly while the card is re-rendered.
  const wordFontSizeLevel = useDeferredValue(useLearnSettings(({ bookSettings }) => bookSettings.wordFontSizeLevel));
  // lessonSizesOf builds a new object at each call, so the memo keeps its identity while the
  // inputs stay the same.
  return useMemo(
    () => lessonSizesOf(wordFontSizeLevel, window, isTextCopied),
    [wordFontSizeLevel, window, isTextCopied],
  );
}

/** The font that the learner chose for English words, and in dictation also the colour. */
export function useWordStyle(): WordFontFamilyStyle {
  const { dark } = useAppTheme();
  // A mode without typing counts as not from memory and gets the default colour, whatever
  // wordColor says.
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
