import { numberWays, numberWords } from '@/app/values/numberWords';
import { isGradable } from '../../engine/compareAnswers';
import type { Question } from '../../engine/question';

// Numbers can be typed as they are heard: "half past nine" is right for "9:30".

/** Words that are ignored when numbers are compared, such as the "and" of "one hundred and five". */
const FREE_WORDS = /\b(?:an?|and|one(?= (?:hundred|thousand|million|half|quarter)))\b/g;

/** Writes digits as words: "7 o'clock" becomes "seven o'clock". */
const inWords = (text: string): string =>
  text.toLowerCase().replace(/\d+/g, (digits) => ` ${numberWords([digits]).join(' ')} `);

const lettersOf = (text: string): string =>
  inWords(text)
    .replace(FREE_WORDS, '')
    .replace(/\b(?:oh|zero)\b/g, 'o')
    .replace(/[^a-z]/g, '');

/** All ways to say a number that is written with digits; none for other words. */
function waysOf({ words }: Question, word: number): string[][] {
  if (!/\d/.test(words[word] ?? '')) return [];
  const places = [...words.keys()].filter((place) => isGradable(words[place]));
  const texts = places.map((place) => words[place]!);
  return numberWays(texts, places.indexOf(word));
}

export const isNumberAsHeard = (question: Question, word: number, text: string): boolean =>
  waysOf(question, word).some((way) => lettersOf(way.join(' ')) === lettersOf(text));

/** Whether the text is only the beginning of the number, such as the "nine" of "nine thirty". */
export const isNumberBegun = (question: Question, word: number, text: string): boolean =>
  text !== '' &&
  waysOf(question, word).some((way) =>
    way.some((_, count) => lettersOf(way.slice(0, count).join(' ')) === lettersOf(text)),
  );

/** Whether the text has only words that are heard for a number: "six thirty" or just "thirty" for "6:30". */
export function isOfNumber(question: Question, word: number, text: string): boolean {
  const ways = waysOf(question, word).flat().join(' ').toLowerCase().split(/\W+/).filter(Boolean);
  return ways.length > 0 && new RegExp(`^(?:${ways.join('|')}|an?|and|oh|zero|\\W)+$`).test(inWords(text));
}
