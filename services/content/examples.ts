/*
 * Finds a second example sentence for a dictionary entry. One written by hand in examples.txt
 * comes first; otherwise an index from English words to sentence pairs is searched for a pair
 * whose English has the word and whose Chinese has one of its senses. The index is built once,
 * when the examples are opened.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Entry } from './lexicon.ts';
import { wordsOf, type Pair, type Sources } from './source.ts';

export type OtherExamples = {
  /** A second example for a word, from examples.txt or else from the lessons. */
  of(entry: Entry): Pair | undefined;
  /** The examples in examples.txt, by headword. */
  byHand: Map<string, Pair & { line: number }>;
};

export function openExamples({ words, sentences }: Sources): OtherExamples {
  const byHand = readByHand();
  const byWord = new Map<string, Pair[]>();
  for (const pair of [...words.map(({ example }) => example), ...sentences]) {
    // The set keeps a pair from being listed twice under a word that it repeats.
    for (const word of new Set(wordsOf(pair.english.toLowerCase())))
      byWord.set(word, [...(byWord.get(word) ?? []), pair]);
  }

  function find({ headword, forms = {}, example, meanings }: Entry): Pair | undefined {
    const spellings = [headword, ...Object.values(forms).flat()].map((form) => form.toLowerCase());
    // Only the first meaning counts. If it has no senses, no sentence can match.
    const senses = (meanings[0]?.senses ?? []).map(coreOf).filter(Boolean);
    // The index knows single words, so a phrase is looked up by its first word and `mentions` then
    // checks the whole of it. The shortest sentence wins.
    return spellings
      .flatMap(
        (spelling) => byWord.get(wordsOf(spelling)[0] ?? '')?.filter((pair) => mentions(pair.english, spelling)) ?? [],
      )
      .filter((pair) => pair !== example && senses.some((sense) => pair.chinese.includes(sense)))
      .toSorted((a, b) => a.english.length - b.english.length)[0];
  }

  return { byHand, of: (entry) => byHand.get(entry.headword) ?? find(entry) };
}

export function mentions(english: string, spelling: string): boolean {
  // The added spaces make it match whole words: "cat" isn't found in "category".
  return ` ${wordsOf(english.toLowerCase()).join(' ')} `.includes(` ${spelling.toLowerCase()} `);
}

/** Removes notes in brackets and the ending 的, which translations often leave out. */
function coreOf(sense: string): string {
  const plain = sense.replace(/（[^）]*）/g, '');
  // Senses of one or two letters stay whole: 漂亮的 becomes 漂亮, but 目的 is kept. An ending 地 goes as
  // well.
  return plain.length > 2 ? plain.replace(/[的地]$/, '') : plain;
}

function readByHand(): OtherExamples['byHand'] {
  const lines = readFileSync(join(import.meta.dirname, 'examples.txt'), 'utf8').split('\n');
  return new Map(
    lines.flatMap((text, index) => {
      const [headwords = '', english = '', chinese = ''] = text.split('|').map((field) => field.trim());
      if (!headwords || text.startsWith('#')) return [];
      // Headwords with ", " between them share one example. If a headword appears again, the later
      // line wins.
      return headwords.split(', ').map((headword) => [headword, { english, chinese, line: index + 1 }] as const);
    }),
  );
}
