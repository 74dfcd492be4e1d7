/*
 * Builds a multiple-choice question from a word's meaning and up to two other meanings of the
 * lesson. Fixed fillers help out in short lessons, and the options are shuffled at the end.
 */
import type { WordLearnWord } from '@/lesson/engine/wordLesson';

export type TranslateOption = { id: string; text: string; isCorrect: boolean };
/** Which meaning is the word's own? */
export type TranslateQuestion = { options: readonly TranslateOption[] };

/** For lessons that are too short to have wrong answers of their own. */
const FILLERS = ['n. 苹果', 'n.书;账簿;v.预订'];
const WRONG_OPTIONS = 2;

/**
 * Swaps each place, from the last down, with a random one at or before it, in a copy. random must
 * stay below 1. If it gives 0.5 each time, [a, b, c] becomes [a, c, b].
 */
function shuffle<Value>(values: readonly Value[], random: () => number): Value[] {
  const mixed = [...values];
  for (let last = mixed.length - 1; last > 0; last -= 1) {
    const other = Math.floor(random() * (last + 1));
    [mixed[last], mixed[other]] = [mixed[other]!, mixed[last]!];
  }
  return mixed;
}

export function prepareTranslateQuestion(
  { chinese }: Pick<WordLearnWord, 'chinese'>,
  words: readonly Pick<WordLearnWord, 'chinese'>[] = [],
  random: () => number = Math.random,
): TranslateQuestion {
  // One word gets two fillers, two words get one, and three or more get none.
  const fillers = words.length ? FILLERS.slice(0, Math.max(0, 3 - words.length)) : FILLERS.slice(0, 1);
  // The set removes repeated meanings, and the word's own is deleted next, so no wrong option
  // equals the right one. Fewer than two may remain.
  const others = new Set([...words.map((word) => word.chinese).filter(Boolean), ...fillers]);
  others.delete(chinese);
  const wrong = shuffle([...others], random).slice(0, WRONG_OPTIONS);
  const options = [
    { id: 'correct', text: chinese, isCorrect: true },
    ...wrong.map((text, index) => ({ id: `distractor-${index}`, text, isCorrect: false })),
  ];
  return { options: shuffle(options, random) };
}
