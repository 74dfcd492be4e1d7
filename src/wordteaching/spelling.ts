import { inLettersOf, inSpellingOf, SHORTER_SPELLING_MS } from '@/app/values/spellings';
import { withoutAccents } from '@/app/values/values';
import type { Due, Turn } from '@/study/machine';
import { WRONG_SHOWN_MS } from './teaching';

// State machine of the spelling step, in which the learner types a whole word.

export const JUDGE_DELAY_MS = 180;

export type SpellingEvent = { type: 'typed'; text: string } | { type: 'confirmed' } | { type: 'cleared' };
export type SpellingEffect = 'right' | 'wrong';

export type Spelling = {
  target: string;
  text: string;
  result: 'right' | 'wrong' | null;
  /** The last attempt was wrong, and the learner hasn't typed since. */
  isMissed: boolean;
  due: Due<SpellingEvent> | null;
};

export const startSpelling = (target: string): Spelling => ({
  target,
  text: '',
  result: null,
  isMissed: false,
  due: null,
});

/** Counts the letters still to be typed: none after "color", since American spelling is accepted for "colour". */
export const missingLetters = ({ text, target }: Spelling): number =>
  Math.max(0, target.length - inLettersOf(target, text.trim()).length);

export const isReady = (spelling: Spelling): boolean => !missingLetters(spelling) || isRight(spelling);

/** Characters that keyboards add: a space after a suggestion, apostrophes between the syllables of pinyin. */
const ADDED_BY_KEYBOARDS = [/\s/g, /['‘’]/g];

/** Removes characters that the keyboard has added, and letters beyond the word's length. */
function lettersOf(text: string, target: string): string {
  const typed = ADDED_BY_KEYBOARDS.filter((signs) => target.search(signs) < 0).reduce(
    (rest, signs) => rest.replace(signs, ''),
    text,
  );
  return typed.slice(0, target.length + typed.length - inLettersOf(target, typed).length);
}

/** Removes differences that don't count as spelling mistakes: capitals, accents and curly apostrophes. */
const fold = (text: string): string => withoutAccents(text).trim().toLowerCase().replace(/[‘’]/g, "'");

const isRight = ({ text, target }: Spelling): boolean => fold(inSpellingOf(target, text.trim())) === fold(target);

export function stepSpelling(spelling: Spelling, event: SpellingEvent, turn: Turn<SpellingEffect>): Spelling {
  const { target, result } = spelling;
  if (event.type === 'cleared') return { ...startSpelling(target), isMissed: true };
  if (result) return spelling;
  if (event.type === 'typed') {
    const typed = { ...spelling, text: lettersOf(event.text, target), isMissed: false };
    const delay = missingLetters(typed) ? SHORTER_SPELLING_MS : JUDGE_DELAY_MS;
    return { ...typed, due: isReady(typed) ? { at: turn.now + delay, event: { type: 'confirmed' } } : null };
  }
  if (!isReady(spelling)) return spelling;
  if (isRight(spelling)) {
    turn.effects.push('right');
    return { ...spelling, text: target, result: 'right', due: null };
  }
  turn.effects.push('wrong');
  return {
    ...spelling,
    result: 'wrong',
    isMissed: true,
    due: { at: turn.now + WRONG_SHOWN_MS, event: { type: 'cleared' } },
  };
}
