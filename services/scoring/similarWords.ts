/*
 * Finds taught words that sound like an expected word, so that a reading can be compared with them
 * too. Pronunciations become rows of numbers, one for each distinct sound, and a shared table
 * tells which sounds are alike. The edit distance between such rows then ranks the candidates.
 * `openSimilarWords` converts the taught pronunciations once and returns a function that attaches
 * a search to each word.
 */
import type { Lexicon } from '../content/lexicon.ts';
import { withAccent } from './confusions.ts';
import { expectedWords, withoutRepeats, type ExpectedWord, type Pronunciation } from './expected.ts';

const MOST_SIMILAR_WORDS = 60;
/** The share of a similar word's sounds that can differ. */
const MOST_CHANGED = 0.6;

/** Keep the result, since this takes a second. */
export function taughtPronunciations(lexicon: Lexicon): Pronunciation[] {
  const words = lexicon.taughtForms().flatMap((form) => expectedWords(form, lexicon));
  return withoutRepeats(words.flatMap(({ pronunciations }) => pronunciations));
}

export type AddSimilarWords = (words: readonly ExpectedWord[]) => ExpectedWord[];

/** Only for worker threads, since the search would block other requests. */
export function openSimilarWords(pronunciations: readonly Pronunciation[]): AddSimilarWords {
  const taught = pronunciations.map((pronunciation) => ({ pronunciation, row: rowOf(pronunciation) }));

  // The closest of the word's pronunciations counts. A word without pronunciations gets no similar
  // words, since `Math.min()` of nothing is Infinity.
  function similarWordsTo({ pronunciations }: ExpectedWord): Pronunciation[] {
    const rows = pronunciations.map(rowOf);
    // Leaves out what a Chinese accent makes of the word: "sink" for "think" is only mispronounced, not another word.
    const accents = pronunciations.map((pronunciation) => rowOf(withAccent(pronunciation)));
    const near: { pronunciation: Pronunciation; distance: number }[] = [];
    for (const { pronunciation, row } of taught) {
      const distance = Math.min(...rows.map((own) => distanceOf(own, row)));
      if (distance < Infinity && !accents.some((own) => isSame(own, row))) near.push({ pronunciation, distance });
    }
    near.sort((one, other) => one.distance - other.distance);
    return near.slice(0, MOST_SIMILAR_WORDS).map(({ pronunciation }) => pronunciation);
  }

  // Only attaches a function: the search over all taught words runs when `similarWords` is called.
  return (words) => words.map((word) => ({ ...word, similarWords: () => similarWordsTo(word) }));
}

/**
 * A sound's position here is its number in the rows and in `areAlike`. Both lists only grow,
 * because rows computed earlier must stay valid.
 */
const knownSounds: string[][] = [];
const areAlike: boolean[][] = [];

const rowOf = (pronunciation: Pronunciation): number[] => pronunciation.map(indexOfSound);

function indexOfSound(sound: string[]): number {
  const known = knownSounds.findIndex((other) => other.join() === sound.join());
  if (known >= 0) return known;
  const index = knownSounds.push(sound) - 1;
  areAlike.push([]);
  // The new sound is already in the list, so this loop also marks it as like itself. Both
  // directions are filled in to keep the table symmetric.
  for (const [i, other] of knownSounds.entries())
    areAlike[i]![index] = areAlike[index]![i] = sound.some((phoneme) => other.includes(phoneme));
  return index;
}

const isSame = (one: number[], other: number[]) =>
  one.length === other.length && one.every((sound, i) => areAlike[sound]![other[i]!]);

/**
 * One row of the distance table, reused by all calls to avoid allocating. That works because
 * `distanceOf` runs to its end without calling itself or waiting.
 */
const line: number[] = [];

/** The Levenshtein distance, in sounds. Infinity if the words aren't similar. */
function distanceOf(one: number[], other: number[]): number {
  const limit = MOST_CHANGED * Math.max(one.length, other.length);
  // The distance is at least the difference in length, so this skips hopeless pairs early. With 2
  // and 6 sounds, the limit is 3.6 and the difference 4.
  if (Math.abs(one.length - other.length) > limit) return Infinity;
  for (let j = 0; j < other.length; j++) line[j] = j + 1;
  let left = 0;
  for (let i = 0; i < one.length; i++) {
    const alike = areAlike[one[i]!]!;
    let corner = i;
    left = i + 1;
    for (let j = 0; j < other.length; j++) {
      const above = line[j]!;
      // The three options are replacing, leaving out and adding a sound; replacing is free when
      // the two are alike. `corner` keeps the value that `line[j - 1]` had before this round
      // overwrote it.
      left = Math.min(alike[other[j]!] ? corner : corner + 1, above + 1, left + 1);
      line[j] = left;
      corner = above;
    }
  }
  return left > limit ? Infinity : left;
}
