import { shuffleArray } from '@/app/values/lists';
import type { WordLearnWord } from '@/study/content/wordLesson';

export type TranslateOption = { id: string; text: string; isCorrect: boolean };
export type TranslateQuestion = { options: readonly TranslateOption[] };

/** Wrong options for lessons with too few words to take them from. */
const FILLERS = ['n. 苹果', 'n.书;账簿;v.预订'];
export const WRONG_OPTIONS = 2;

/** The senses of a meaning, without part of speech and notes: "n. 父亲；爸爸" has two. */
const sensesOf = (meaning: string): string[] =>
  meaning
    .replace(/（.*?）|\(.*?\)/g, '')
    .split(/[;；,，、/]/)
    .map((sense) => sense.replace(/^[a-z.&\s]+/i, '').replace(/…|\s/g, ''))
    .filter(Boolean);

/** Two meanings count as the same when one contains the other, as "影响力" contains "影响". */
const isSameSense = (one: string, other: string): boolean => one.includes(other) || other.includes(one);

export function prepareTranslateQuestion(
  { chinese }: Pick<WordLearnWord, 'chinese'>,
  words: readonly Pick<WordLearnWord, 'chinese'>[] = [],
  random: () => number = Math.random,
): TranslateQuestion {
  const fillers = words.length ? FILLERS.slice(0, Math.max(0, 1 + WRONG_OPTIONS - words.length)) : FILLERS.slice(0, 1);
  const others = new Set([...words.map((word) => word.chinese).filter(Boolean), ...fillers]);
  others.delete(chinese);
  // Meanings that share a sense can't be wrong options: "dad" is 爸爸, and so is "father".
  const senses = sensesOf(chinese);
  const unlike = [...others].filter(
    (other) => !sensesOf(other).some((sense) => senses.some((own) => isSameSense(own, sense))),
  );
  const wrong = shuffleArray(unlike, random).slice(0, WRONG_OPTIONS);
  const options = [
    { id: 'correct', text: chinese, isCorrect: true },
    ...wrong.map((text, index) => ({ id: `distractor-${index}`, text, isCorrect: false })),
  ];
  return { options: shuffleArray(options, random) };
}
