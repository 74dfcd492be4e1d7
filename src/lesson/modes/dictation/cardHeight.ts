import { estimateWrappedRowCount } from '@/text/fontFit';
import { roundHalfUp } from '@/text/rounding';
import { groupWithMarks } from '@/text/tokens';
import { isGradable } from '../../engine/compareAnswers';
import type { DictationLayout } from './cardLayout';
import { fieldWidthOf } from './inputWidths';
import type { WordHints } from './wordHints';

/** Above and below the card, and the line that tells how to submit an answer or how many tries are left. */
const AROUND_WORDS = 2 * 12 + 26;

/** Average widths of a character, at font size 1. */
const PHONETIC_WIDTH = 0.5;
const CHINESE_WIDTH = 1;

export const hintLineHeight = (size: number): number => Math.max(14, roundHalfUp(size * 1.4));
export const HINT_GAP = 4;

/** The line below each word for what was typed wrong. */
export const WRONG_TEXT_HEIGHT = 32;

type Words = { words: readonly string[]; texts: readonly string[]; hints: WordHints; hasMissed: boolean };

/** Estimates the height of a card, to choose its sizes before it's drawn. */
export function estimateCardHeight(layout: DictationLayout, { words, texts, hints, hasMissed }: Words): number {
  const { title, field, columnGap, rowGap } = layout;
  const { phonetics, meanings } = hints;
  const widthOf = (word: number): number => {
    const expected = words[word]!;
    const { size, padding, least, fontFamily } = field;
    const typed = fieldWidthOf({ expected, size, padding: 2 * padding, least, fontFamily })(texts[word] ?? '');
    return Math.max(
      typed,
      (phonetics?.[word]?.length ?? 0) * PHONETIC_WIDTH * layout.phoneticSize,
      (meanings?.[word]?.length ?? 0) * CHINESE_WIDTH * layout.meaningSize,
    );
  };
  const groups = groupWithMarks([...words.keys()], (word) => !isGradable(words[word]));
  const widths = groups.map((group) => group.reduce((sum, word) => sum + widthOf(word) + columnGap, -columnGap));
  const rows = estimateWrappedRowCount(widths, layout.rowWidth, columnGap);
  const row =
    field.height +
    (phonetics ? hintLineHeight(layout.phoneticSize) + HINT_GAP : 0) +
    (meanings ? hintLineHeight(layout.meaningSize) + HINT_GAP : 0) +
    (hasMissed ? WRONG_TEXT_HEIGHT : 0);
  return (
    title.lineHeight +
    2 * title.paddingVertical +
    title.marginBottom +
    layout.margin +
    2 * layout.blockPaddingVertical +
    rows * (row + rowGap) -
    rowGap +
    AROUND_WORDS
  );
}
