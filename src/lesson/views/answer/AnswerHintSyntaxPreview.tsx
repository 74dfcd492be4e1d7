/*
 * Draws the answer's grammar at a reduced size, for use as a hint. `layOutHint` turns the room and
 * scale into the sizes that `SyntaxStructure` draws with, and `heightOfRows` uses the same sizes
 * to limit how many rows are visible before scrolling. A sentence without grammar data takes the
 * same path, with each word as a chunk of its own.
 */
import { useMemo } from 'react';
import { ScrollView, type TextStyle } from 'react-native';
import { clamp } from '@/app/values/values';
import type { Item } from '@/study/content/items';
import { roundHalfUp } from '@/text/rounding';
import type { Accent } from '@/dictionary/addresses';
import type { TappedWord } from '@/dictionary/popup/popupWord';
import { buildSentenceStructureData, type SyntaxChunk } from './sentenceStructure';
import { type SyntaxLook, SyntaxStructure } from './SyntaxStructure';

/** At full size; a hint beside a phone's keyboard is smaller. */
export function layOutHint(
  width: number,
  compactScale: number,
  showPhonetic: boolean,
  showMeaning: boolean,
): SyntaxLook {
  // A scale of 0 or NaN counts as full size; other values are kept within limits, so 0.3 becomes
  // 0.58 and 1.4 becomes 1.
  const scale = clamp(compactScale || 1, 0.58, 1);
  // Scales a size, but never below what stays legible: a word of 18 becomes 14 at scale 0.8, while
  // at 0.58 it would be 10 and is raised to 12.
  const sized = (least: number, full: number) => Math.max(least, roundHalfUp(full * scale));
  // `phonetic` and `meaning` are null if they are switched off, and `heightOfRows` then reserves
  // no line for them.
  return {
    width: Math.max(180, roundHalfUp(width)),
    word: { size: sized(12, 18), lineHeight: sized(16, 24) },
    badgeSize: sized(7, 9),
    role: { size: sized(8, 10), lineHeight: sized(11, 14), gap: sized(2, 4) },
    phonetic: showPhonetic ? { size: sized(9, 12), lineHeight: sized(12, 16), gap: sized(1, 2) } : null,
    meaning: showMeaning ? { size: sized(7, 9), lineHeight: sized(9, 12), gap: sized(1, 2) } : null,
    paddingHorizontal: sized(6, 10),
    paddingVertical: sized(4, 7),
    wordGap: sized(3, 5),
    badgeGap: sized(2, 4),
    rowGap: 10,
    columnGap: 6,
    border: sized(2, 3),
    radius: 8,
  };
}

/** Of so many rows; what is more is reached by scrolling. */
export function heightOfRows(look: SyntaxLook, rows: number, compactScale: number): number {
  const { word, badgeSize, badgeGap, role, phonetic, meaning, paddingVertical } = look;
  const share = (full: number) => roundHalfUp(full * compactScale);
  // The badge stands above the padded box of a chunk, so its height is added to the row
  // separately.
  const badge = badgeSize + share(4) + 2 + badgeGap;
  const lines = (phonetic ? share(18) : 0) + word.lineHeight + (meaning ? share(14) : 0);
  const row = badge + 2 * paddingVertical + lines + role.lineHeight + role.gap;
  // Gaps lie only between rows, hence one fewer than rows. At full size with phonetics and
  // meanings, a row is 19 + 14 + 56 + 14 + 4 = 107, so two rows take 214 + 28 = 242.
  return rows * row + Math.max(10, share(28)) * (rows - 1);
}

/** A sentence without grammar: its words, each by itself. */
const plainChunks = (text: string): SyntaxChunk[] =>
  text
    .split(/\s+/)
    .filter(Boolean)
    .map((word, place) => ({
      id: `plain-${place}`,
      chunkId: null,
      text: word,
      role: '',
      tokens: [{ word, pos: '', phonetic: '', translation: '' }],
    }));

type PreviewProps = {
  currentWord: Item | undefined;
  /**
   * Used only if no grammar can be built from `currentWord`.
   */
  answerText: string;
  wordFontFamilyStyle: TextStyle;
  pronunciation: Accent;
  showPhonetic?: boolean;
  showMeaningText?: boolean;
  maxWidth: number;
  /**
   * Limits the visible height, not the content; further rows can be scrolled to.
   */
  maxRows: number;
  onWordPress?: (word: TappedWord) => void;
  compactScale?: number;
};

/** The answer as its grammar, small enough to stand over a question. */
export default function AnswerHintSyntaxPreview({
  currentWord,
  answerText,
  wordFontFamilyStyle,
  pronunciation,
  showPhonetic = false,
  showMeaningText = false,
  maxWidth,
  maxRows,
  onWordPress,
  compactScale = 1,
}: PreviewProps) {
  // `??` covers both a missing item and one for which no structure comes back. The text 'I am'
  // then gives two chunks without role, phonetic or translation.
  const chunks = useMemo(
    () =>
      (currentWord && buildSentenceStructureData(currentWord, { pronunciation, showPhonetic, showMeaningText })) ??
      plainChunks(answerText),
    [currentWord, answerText, pronunciation, showPhonetic, showMeaningText],
  );
  const look = layOutHint(maxWidth, compactScale, showPhonetic, showMeaningText);
  // The height is a maximum, so a short answer takes less and a tight parent can shrink it
  // further. Taps are passed on to the words while the keyboard stays open, so the learner can
  // look at a word and go on typing.
  return (
    <ScrollView
      nestedScrollEnabled
      keyboardShouldPersistTaps="always"
      style={{ flexShrink: 1, maxHeight: heightOfRows(look, maxRows, compactScale) }}
    >
      <SyntaxStructure chunks={chunks} look={look} font={wordFontFamilyStyle} onWordPress={onWordPress} />
    </ScrollView>
  );
}
