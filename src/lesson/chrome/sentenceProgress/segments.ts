/*
 * Turns the list in the current item's parent sentence into bar segments, looks up each piece
 * among the lesson's statements to see if it is done, and counts the unbroken run from the start.
 */
import { asList, asRecord, toText } from '@/app/values/values';
import { foldCase } from '@/data/collections/merge';
import type { Item } from '@/study/content/items';

/** A part of a sentence, practised before the whole sentence. */
type SentenceSegment = {
  /** Width in percent of the bar. */
  share: number;
  isCompleted: boolean;
};

const IGNORED = /[\s".,!?;:'\-“”‘’、，。！？；：·—]/gu;

const comparisonKey = (text: unknown): string => foldCase(toText(text).replace(IGNORED, ''));

const LEAST_SHARE = 1;

type Progress = {
  segments: SentenceSegment[];
  /** How many segments are done before the first open one. */
  run: number;
};

export function sentenceProgress(
  currentWord: Item | undefined,
  statements: readonly Item[],
  isItemCompleted: (item: Item) => boolean,
): Progress {
  // The last entry is the whole sentence, so a list of one gives no segments.
  const pieces = asList(currentWord?.parentSentence?.list)
    .slice(0, -1)
    .map(asRecord)
    .filter(({ english }) => toText(english));
  const total = pieces.reduce((sum, { english }) => sum + toText(english).length, 0);
  const segments = pieces.map(({ wid, english }): SentenceSegment => {
    const key = comparisonKey(english);
    const item = statements.find(
      (one) => (toText(wid) && toText(one.wid) === toText(wid)) || comparisonKey(one.english) === key,
    );
    // A piece of 1 character in 200 gets 1 instead of 0.5, so the shares can add up to more than
    // 100.
    const share = Math.max(LEAST_SHARE, (100 * toText(english).length) / total);
    return { share, isCompleted: item !== undefined && isItemCompleted(item) };
  });
  const open = segments.findIndex(({ isCompleted }) => !isCompleted);
  // No open segment gives -1, which means all are done.
  return { segments, run: open < 0 ? segments.length : open };
}
