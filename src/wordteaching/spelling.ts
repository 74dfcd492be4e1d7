import { withoutAccents } from '@/app/values/values';
import type { Due, Turn } from '@/study/machine';

// A word written from its meaning. It's judged by itself once it has all its letters.

const JUDGE_DELAY_MS = 180;
const WRONG_SPELLING_MS = 550;

export type SpellingEvent = { type: 'typed'; text: string } | { type: 'confirmed' } | { type: 'cleared' };
export type SpellingEffect = 'right' | 'wrong';

export type Spelling = {
  target: string;
  text: string;
  result: 'right' | 'wrong' | null;
  due: Due<SpellingEvent> | null;
};

export const startSpelling = (target: string): Spelling => ({ target, text: '', result: null, due: null });

export const isReady = ({ text, target }: Spelling): boolean => text.trim().length === target.length;

export const missingLetters = ({ text, target }: Spelling): number => Math.max(0, target.length - text.length);

/** A keyboard's suggestion brings a space along, and a Chinese one has signs between syllables. */
const STRAY_SIGNS = [/\s/g, /['‘’]/g];

/** Without those, which would take the place of a letter. */
const lettersOf = (text: string, target: string): string =>
  STRAY_SIGNS.filter((signs) => target.search(signs) < 0)
    .reduce((typed, signs) => typed.replace(signs, ''), text)
    .slice(0, target.length);

/** Phones write another apostrophe than dictionaries, and few keyboards have an é. */
const fold = (text: string): string => withoutAccents(text).trim().toLowerCase().replace(/[‘’]/g, "'");

export function stepSpelling(spelling: Spelling, event: SpellingEvent, turn: Turn<SpellingEffect>): Spelling {
  const { target, result } = spelling;
  if (event.type === 'cleared') return startSpelling(target);
  if (result) return spelling;
  if (event.type === 'typed') {
    const typed = { ...spelling, text: lettersOf(event.text, target) };
    return { ...typed, due: isReady(typed) ? { at: turn.now + JUDGE_DELAY_MS, event: { type: 'confirmed' } } : null };
  }
  if (!isReady(spelling)) return spelling;
  if (fold(spelling.text) === fold(target)) {
    turn.effects.push('right');
    return { ...spelling, result: 'right', due: null };
  }
  turn.effects.push('wrong');
  return { ...spelling, result: 'wrong', due: { at: turn.now + WRONG_SPELLING_MS, event: { type: 'cleared' } } };
}
