import { taughtLexicon } from '../../content/lexicon.ts';
import { inFullForms } from '../words.ts';

const STOP_WORDS = new Set(
  `a an the i you he she it we they me my your his her our their is are am was were be been do does did to of in on at for
  from with and or so as that this these those there here have has had will would can could`.split(/\s+/),
);

const COMMON_CHARACTERS = new Set('的地得一不了人中有使或在等某者性物是子上为之被与及');
const MOST_CHARACTERS = 6;

const charactersOfWord = new Map<string, string[]>();

/** Words are alike if their translations share a character: hamster 仓鼠, mouse 老鼠. */
function charactersOf(word: string): string[] {
  const known = charactersOfWord.get(word);
  if (known) return known;
  const meanings = STOP_WORDS.has(word) ? [] : (taughtLexicon().find(word)?.meanings ?? []);
  const senses = meanings.flatMap((meaning) => meaning.senses).slice(0, 2);
  const characters = [...new Set(senses.join('').match(/\p{Script=Han}/gu))].filter(
    (character) => !COMMON_CHARACTERS.has(character),
  );
  const first = characters.slice(0, MOST_CHARACTERS);
  // Words without a translation aren't cached, or made-up ones would fill the memory.
  if (first.length > 0) charactersOfWord.set(word, first);
  return first;
}

export const charactersIn = (text: string): string[] => wordsOf(text).flatMap(charactersOf);

const wordsOf = (text: string): string[] =>
  inFullForms(text)
    .replace(/['’]/g, '')
    .match(/[a-z\d]+|\?/g) ?? [];

export function featuresIn(text: string): string[] {
  // Numbers become 0, so that "at 7" and "at 8" are the same pair of words.
  const words = ['^', ...wordsOf(text.replace(/\d+/g, '0')), '$'];
  const pairs = words.slice(1).map((word, at) => `${words[at]} ${word}`);
  const numbers = text.match(/\d+/g) ?? [];
  return [...new Set([...words, ...pairs, ...numbers, ...charactersIn(text)])];
}
