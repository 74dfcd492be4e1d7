import { clamp, toText } from '@/app/values/values';
import { isGradable } from '../../engine/compareAnswers';
import { type LessonSizes, SOFT_KEYBOARD_SCALE } from '../../views/lessonSizes';
import {
  ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE,
  DICTATION_MULTI_WORD_ROW_GAP,
  resolveSingleLineTranslationTitleMetrics,
  resolveTranslationTitleFontSizeByWordSize,
} from '@/text/fontFit';
import { MIDDLE_WIDTH, resolveLinkedRoleFontSize } from '@/text/fontLevels';
import type { WordFontFamilyStyle } from '@/text/fonts';
import { getHandwritingTextLineBoxStyle } from '@/text/handwriting';
import { roundHalfUp } from '@/text/rounding';
import { cardFrameOf } from '@/text/spacingPresets';
import { wordWidth } from '@/text/wordWidth';

// Sizes and positions of everything on a dictation card.

/** The progress bar's distance from the left edge: compact cards on phones are aligned with it. */
const PROGRESS_START = 48;

const COMPACT_ROW_GAP = 10;

const LEAST_WORD_SIZE = 18;
const LEAST_HINT_SIZE = 12;
/** Factor for the gap between the title and the words when the card has to shrink. */
const CLOSE_GAP = 0.3;

/** Smallest font size for a word that would be wider than the window. */
const LEAST_FITTED_SIZE = 12;

/** In a word lesson, an item with more words than this is laid out like a sentence. */
const LONGEST_PHRASE = 4;

/** How far a card is shrunk to fit: 1 reduces the gap below the title, each further step all sizes. */
export type Closeness = number;
export const MAX_CLOSENESS = 9;
const SCALE_STEP = 0.06;

export type DictationCard = {
  item: { chinese?: unknown };
  words: readonly string[];
  isSentenceLesson: boolean;
  /** Whether a hardware keyboard is connected. */
  physicalKeyboardConnected: boolean;
  closeness: Closeness;
  window: { width: number; height: number };
  sizes: LessonSizes;
  wordFontSizeLevel: number;
  font: WordFontFamilyStyle;
};

export function layOutDictation({
  item,
  words,
  isSentenceLesson,
  physicalKeyboardConnected,
  closeness,
  window,
  sizes,
  font,
  ...card
}: DictationCard) {
  const { width } = window;
  const { layoutScale } = sizes;
  const isSentence = isSentenceLesson || words.filter(isGradable).length > LONGEST_PHRASE;
  const isCompact = isSentence && (!physicalKeyboardConnected || closeness > 1);
  const scale = !isCompact ? 1 : physicalKeyboardConnected ? 1 - SCALE_STEP * (closeness - 1) : SOFT_KEYBOARD_SCALE;
  const wordSize = Math.max(LEAST_WORD_SIZE, roundHalfUp(sizes.english * scale));

  const { spacing, titleWidth, titleTextWidth, titleGap } = cardFrameOf(width, {
    wordFontSizeLevel: card.wordFontSizeLevel,
    wordSize,
  });
  const title = resolveSingleLineTranslationTitleMetrics({
    text: toText(item.chinese),
    fontSize: resolveTranslationTitleFontSizeByWordSize(wordSize),
    maxWidth: titleTextWidth,
    minFontSize: ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE,
  });
  const [phoneticSize, meaningSize] = sizes.isDesktop
    ? [Math.max(14, wordSize * 0.48), resolveLinkedRoleFontSize(wordSize)]
    : [sizes.phonetic, sizes.meaning];

  const sidePadding = Math.max(8, roundHalfUp(20 * layoutScale));
  const inset = isCompact ? 0 : Math.max(2, roundHalfUp(spacing.wordInputPaddingHorizontal));
  const blockPadding = isCompact ? 0 : spacing.wordContainerPaddingHorizontal;
  const isAtStart = isCompact && width < MIDDLE_WIDTH;
  const leading = isAtStart ? PROGRESS_START - sidePadding : 0;
  const rowWidth = width - leading - 2 * (sidePadding + blockPadding);
  const widest = Math.max(...words.map((word) => wordWidth(word, font.fontFamily)));
  const fitting = Math.floor((rowWidth - 2 * inset - 20) / widest);
  const size = Math.max(LEAST_FITTED_SIZE, Math.min(wordSize, fitting));

  return {
    physicalKeyboardConnected,
    isCompact,
    /** Whether the question and the hints are aligned to the left instead of centred. */
    isAtStart,
    leading,
    title: {
      fontSize: title.translationTitleFontSize,
      lineHeight: title.translationTitleLineHeight,
      maxWidth: titleWidth,
      paddingHorizontal: isCompact ? 0 : spacing.translationTitlePaddingHorizontal,
      paddingVertical: isCompact || closeness ? 0 : spacing.translationTitlePaddingVertical,
      marginBottom: roundHalfUp(titleGap * (closeness ? CLOSE_GAP : scale)),
    },
    field: fieldSizes({
      size,
      inset,
      insetVertical: isCompact ? 0 : spacing.wordInputPaddingVertical,
      font,
      isCompact,
    }),
    phoneticSize: Math.max(LEAST_HINT_SIZE, roundHalfUp(phoneticSize)),
    meaningSize: Math.max(LEAST_HINT_SIZE, roundHalfUp(meaningSize)),
    /** Space above and below the words. */
    margin: Math.max(6, roundHalfUp(16 * clamp(layoutScale * scale, 0.58, 1))),
    blockPadding,
    blockPaddingVertical: isCompact ? 0 : spacing.wordContainerPaddingVertical,
    columnGap: isCompact ? Math.max(2, roundHalfUp(spacing.wordGap * 0.4)) : spacing.wordGap,
    rowGap: isCompact ? COMPACT_ROW_GAP : DICTATION_MULTI_WORD_ROW_GAP,
    rowWidth,
  };
}

export type DictationLayout = ReturnType<typeof layOutDictation>;

type FieldInput = {
  size: number;
  inset: number;
  insetVertical: number;
  font: WordFontFamilyStyle;
  isCompact: boolean;
};

function fieldSizes({ size, inset, insetVertical, font, isCompact }: FieldInput) {
  const { fontFamily } = font;
  const lineHeight = Math.max(14, roundHalfUp(size * 1.32));
  // The handwriting font needs taller lines.
  const line = getHandwritingTextLineBoxStyle(font, size)?.lineHeight ?? lineHeight;
  return {
    fontFamily,
    size,
    lineHeight: line,
    padding: inset,
    height: Math.max(26, line + 2 * insetVertical),
    least: (isCompact ? Math.max(14, roundHalfUp(size * 0.5)) : Math.max(18, roundHalfUp(size * 0.62))) + 2 * inset,
  };
}
