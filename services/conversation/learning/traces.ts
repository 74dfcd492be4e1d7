import { taughtLexicon } from '../../content/lexicon.ts';

const SMALL_WORDS = new Set(
  `a an the i you he she it we they me my your his her our their is are am was were be been do does did to of in on at for
  from with and or so as that this these those there here have has had will would can could`.split(/\s+/),
);
/** Chinese characters that occur in the translations of too many words to tell anything. */
const SMALL_SIGNS = new Set('的地得一不了人中有使或在等某者性物是子上为之被与及');
const MOST_SIGNS = 6;

const signsOfWord = new Map<string, string[]>();

/** The Chinese characters in a word's translation. Words that share one are alike: hamster (仓鼠) and mouse (老鼠). */
function signsOf(word: string): string[] {
  const known = signsOfWord.get(word);
  if (known) return known;
  const meanings = SMALL_WORDS.has(word) ? [] : (taughtLexicon().find(word)?.meanings ?? []);
  const senses = meanings.flatMap((meaning) => meaning.senses).slice(0, 2);
  const signs = [...new Set(senses.join('').match(/\p{Script=Han}/gu))].filter((sign) => !SMALL_SIGNS.has(sign));
  const first = signs.slice(0, MOST_SIGNS);
  // Words without a translation aren't cached, or made-up ones would fill the memory.
  if (first.length > 0) signsOfWord.set(word, first);
  return first;
}

export const meaningsIn = (text: string): string[] => wordsOf(text).flatMap(signsOf);

const wordsOf = (text: string): string[] =>
  text
    .toLowerCase()
    .replace(/['’]/g, '')
    .match(/[a-z\d]+|\?/g) ?? [];

/**
 * The features of a sentence that have weights: its words, each two neighbours, and the Chinese characters of their
 * translations.
 */
export function tracesIn(text: string): string[] {
  // Every number becomes 0, so that "at 7" and "at 8" have the same features. The numbers are also added below, since
  // 39 may be a fever.
  const words = ['^', ...wordsOf(text.replace(/\d+/g, '0')), '$'];
  const pairs = words.slice(1).map((word, at) => `${words[at]} ${word}`);
  const numbers = text.match(/\d+/g) ?? [];
  return [...new Set([...words, ...pairs, ...numbers, ...meaningsIn(text)])];
}
