import { wordsToLearn } from './lessons.ts';
import { readDictionaryWords, type Lexicon } from './lexicon.ts';
import type { Meaning, Problem, Sources } from './source.ts';

/**
 * A word's meaning in its sentence is a card of its own, too, and stands there above an empty field. Written for "leave them
 * out", 去 would ask for "go" and take nothing but "leave".
 */
export function misleadingCards({ sentences, words }: Sources, lexicon: Lexicon): Problem[] {
  const usage = new Map(readDictionaryWords().map((word, place) => [word, place]));
  const taught = new Map<string, Set<string>>();
  for (const { headword, meanings } of words)
    for (const sense of meanings.flatMap(sensesOf)) taught.set(sense, (taught.get(sense) ?? new Set()).add(headword));

  /** How far the meaning is from being the first of a word; then how far the word is from being the most used. */
  const distanceOf = (word: string, chinese: string): [number, number] => {
    const places = (lexicon.find(word)?.meanings ?? []).map((meaning) => sensesOf(meaning).indexOf(chinese));
    return [Math.min(...places.filter((place) => place >= 0)), usage.get(word) ?? Infinity];
  };
  const wordFor = (chinese: string, asked: string): string | undefined =>
    [...new Set([asked, ...(taught.get(chinese) ?? [])])]
      .map((word) => ({ word, distance: distanceOf(word, chinese) }))
      .filter(({ distance: [place] }) => place < Infinity)
      .toSorted((a, b) => a.distance[0] - b.distance[0] || a.distance[1] - b.distance[1])[0]?.word;

  return sentences.flatMap((sentence) =>
    wordsToLearn(sentence, lexicon).flatMap(({ english, chinese, isFair }) => {
      const word = wordFor(chinese, english);
      if (isFair || word === english) return [];
      const fault = word ? `leads to "${word}"` : 'is no meaning of it in the dictionary';
      const message = `"${english}" is asked for by "${chinese}" alone, which ${fault}: write ${chinese}- for no card, or ${chinese}+ if it is fair`;
      return [{ file: sentence.file, line: sentence.line + 1, message, severity: 'error' as const }];
    }),
  );
}

/** Without notes. A meaning that explains a form has none, as "生活；生命（life 的复数）": its Chinese asks for "life". */
const sensesOf = ({ senses }: Meaning): string[] =>
  /（\w+ 的/.test(senses.join('')) ? [] : senses.map((sense) => sense.replace(/（.*?）/g, ''));
