/*
 * Works out the sizes, gaps and position of an answer from the page and the lesson's sizes,
 * without drawing anything. A sentence is first fitted into a limited height, which may shrink its
 * words and title; the title is then fitted to one line, and blocksLook derives the rest from the
 * fitted word size. A single word skips the fitting and has null blocks.
 */
import { clamp } from '@/app/values/values';
import { resolveSingleLineTranslationTitleMetrics } from '@/text/fontFit';
import { SMALL_PHONE_MAX_WIDTH } from '@/text/fontLevels';
import { roundHalfUp } from '@/text/rounding';
import { cardFrameOf, resolveMergedAnchorY } from '@/text/spacingPresets';
import { blankWidth } from '@/text/wordWidth';
import { estimateSyntaxBlockHeight, resolveTwoRowSyntaxLayoutMetrics, type SyntaxChunk } from '@/text/syntaxFit';
import type { LessonSizes } from '../lessonSizes';
import type { SyntaxLook } from './SyntaxStructure';

// Sizes and positions of everything in an answer.

const LEAST_WORD_SIZE = 18;
const LEAST_TITLE_SIZE = 12.6;
const LEAST_LABEL_SIZE = 12;

/** Left and right margin of the answer, together. */
const SIDES = 56;

/** Height of the read-aloud button below the answer, with its margins. */
const READ_ALOUD_HEIGHT = 64;

type Answer = {
  window: { width: number };
  /** Height that the answer can fill without scrolling. */
  height: number;
  sizes: LessonSizes;
  wordFontSizeLevel: number;
  chinese: string;
  /** The sentence's grammar; null for a single word, or if the course doesn't have it. */
  chunks: readonly SyntaxChunk[] | null;
  showsPhonetic: boolean;
  showsMeaning: boolean;
};

export function layOutAnswer({
  window: { width },
  height,
  sizes,
  wordFontSizeLevel,
  chinese,
  chunks,
  ...shown
}: Answer) {
  // The wanted size. The fitted size of a sentence may be smaller, and blocksLook compares the
  // two.
  const wordSize = Math.max(LEAST_WORD_SIZE, sizes.english);
  const { spacing, titleWidth, titleTextWidth, titleGap, shouldUseTopThirdMergedAnchor } = cardFrameOf(width, {
    wordFontSizeLevel,
    wordSize,
  });

  // Leaves a gap below the title, since a sentence has small labels for the parts of speech above its words.
  const marginBottom = Math.max(chunks ? 14 : 0, titleGap);
  const titleSize = Math.max(LEAST_TITLE_SIZE, sizes.title);
  // A page 360 wide leaves 304; below 276 the answer keeps 220.
  const answerWidth = Math.max(220, roundHalfUp(width - SIDES));
  // The blocks may use 74 % of the height, less the title's margin and 28: at 600 with a margin of
  // 14, that is 444 - 14 - 28 = 402. On very low pages the limit stays at 160.
  const fit =
    chunks &&
    resolveTwoRowSyntaxLayoutMetrics({
      chunks,
      maxWidth: answerWidth,
      wordFontSize: wordSize,
      posFontSize: sizes.pos,
      roleFontSize: sizes.grammar,
      translationText: chinese,
      translationFontSize: titleSize,
      translationMaxWidth: titleTextWidth,
      maxBundleHeight: Math.max(160, roundHalfUp(height * 0.74) - marginBottom - 28),
      preferredMaxRows: 2,
      fallbackMaxRows: 3,
      minWordFontSize: LEAST_WORD_SIZE,
      minTranslationTitleFontSize: LEAST_TITLE_SIZE,
    });
  // Starts from the size that the sentence's fitting chose, if there is one, so that the title
  // shrinks along with the blocks.
  const title = resolveSingleLineTranslationTitleMetrics({
    text: chinese,
    fontSize: fit?.translationTitleFontSize ?? roundHalfUp(titleSize),
    maxWidth: titleTextWidth,
    minFontSize: LEAST_TITLE_SIZE,
  });
  return {
    wordSize,
    width: answerWidth,
    title: {
      fontSize: title.translationTitleFontSize,
      lineHeight: title.translationTitleLineHeight,
      maxWidth: titleWidth,
      paddingHorizontal: spacing.translationTitlePaddingHorizontal,
      paddingVertical: spacing.translationTitlePaddingVertical,
      marginBottom,
    },
    /** Distance from the top at which the answer is centred. */
    anchor: resolveMergedAnchorY({ centeringViewportHeight: height, shouldUseTopThirdMergedAnchor }),
    blocks: fit && blocksLook(),
  };

  // Called only when fit exists, which the non-null assertions in here rely on.
  function blocksLook(): SyntaxLook {
    const { wordFontSize: size, wordLineHeight } = fit!;
    // How far the words shrank. Labels shrink in step: words fitted from 30 to 24 give 0.8, so
    // role labels of 14 become 11 and are then raised to the least size, 12.
    const share = clamp(size / wordSize, 0.08, 1);
    const labelSize = Math.max(LEAST_LABEL_SIZE, roundHalfUp(sizes.grammar * share));
    const lines = (least: number, part: number, leastLine: number, linePart: number) => ({
      size: Math.max(least, roundHalfUp(size * part)),
      lineHeight: Math.max(leastLine, roundHalfUp(size * linePart)),
      gap: Math.max(2, roundHalfUp(size * 0.08)),
    });
    const phonetic = shown.showsPhonetic ? lines(LEAST_LABEL_SIZE, 0.32, 16, 0.42) : null;
    const meaning = shown.showsMeaning ? lines(LEAST_LABEL_SIZE, 0.24, 16, 0.32) : null;

    // The font size ignores phonetics and meanings: if they make the answer too high, the gaps shrink.
    const hints = [phonetic, meaning].reduce((sum, line) => sum + (line ? line.lineHeight + line.gap : 0), 0);
    // The fitted metrics with the paddings, gaps and extra lines that are really drawn; the
    // estimate below would otherwise come out too low.
    const drawn = {
      ...fit!,
      wordLineHeight: wordLineHeight + hints,
      wordHorizontalPadding: spacing.wordContainerPaddingHorizontal,
      wordVerticalPadding: spacing.wordContainerPaddingVertical,
      tokenGap: spacing.wordGap,
      chunkColumnGap: spacing.wordGap,
    };
    const blocksHeight = estimateSyntaxBlockHeight(chunks!, drawn, answerWidth);
    const titleHeight = title.translationTitleLineHeight + 2 * spacing.translationTitlePaddingVertical + marginBottom;
    const isTight = titleHeight + blocksHeight + READ_ALOUD_HEIGHT > height;
    // On a tight page, a gap is cut to its least value but never widened: with a least of 8, 14
    // becomes 8 and 6 stays 6. The word gap below is also kept at no less than a blank's width, so
    // that words don't run together.
    const gap = (wanted: number, least: number) => (isTight ? Math.min(wanted, least) : wanted);
    return {
      width: answerWidth,
      word: { size, lineHeight: wordLineHeight },
      badgeSize: Math.max(LEAST_LABEL_SIZE, roundHalfUp(sizes.pos * share)),
      role: { size: labelSize, lineHeight: roundHalfUp((labelSize * 10) / 7), gap: gap(fit!.wordToRoleGap, 3) },
      phonetic,
      meaning,
      paddingHorizontal: spacing.wordContainerPaddingHorizontal,
      paddingVertical: spacing.wordContainerPaddingVertical,
      wordGap: Math.max(gap(spacing.wordGap, 8), blankWidth(size)),
      badgeGap: gap(fit!.posToWordGap, 4),
      rowGap: gap(fit!.chunkRowGap, 8),
      columnGap: gap(spacing.wordGap, 6),
      border: 4,
      radius: roundHalfUp(8 + 8 * clamp((width - SMALL_PHONE_MAX_WIDTH) / 649, 0, 1)),
    };
  }
}

/**
 * Derived from the returned object, so it follows changes there. AnswerTitle spreads the title's
 * fields, except fontSize and lineHeight, into its box style; a new field would end up there too.
 */
export type AnswerLayout = ReturnType<typeof layOutAnswer>;
