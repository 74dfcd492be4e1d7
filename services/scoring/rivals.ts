import type { Lexicon } from '../content/lexicon.ts';
import { withAccent } from './confusions.ts';
import { expectedWords, type ExpectedWord, type Way } from './expected.ts';

const MOST_RIVALS = 60;
/** A word's rival is another word that sounds similar: at most this share of the sounds may differ. */
const MOST_CHANGED = 0.6;

/** All ways to say taught words. Takes a second. */
export function taughtWays(lexicon: Lexicon): Way[] {
  const ways = lexicon.taughtForms().flatMap((form) => expectedWords(form, lexicon).flatMap(({ ways }) => ways));
  return [...new Map(ways.map((way) => [JSON.stringify(way), way])).values()];
}

/** Adds to each word its rivals: the taught words that sound most like it. Long words have few or none. */
export type AddRivals = (words: readonly ExpectedWord[]) => ExpectedWord[];

/** Only for worker threads: in a long text, finding similar words (rivals) would block other requests. */
export function openRivals(ways: readonly Way[]): AddRivals {
  const taught = ways.map((way) => ({ way, row: rowOf(way) }));

  function rivalsOf({ ways }: ExpectedWord): Way[] {
    const rows = ways.map(rowOf);
    // "Sink" is no rival of "think": whoever says it has an accent, and meant the right word.
    const accents = ways.map((way) => rowOf(withAccent(way)));
    const near: { way: Way; distance: number }[] = [];
    for (const { way, row } of taught) {
      const distance = Math.min(...rows.map((own) => distanceOf(own, row)));
      if (distance < Infinity && !accents.some((own) => isSame(own, row))) near.push({ way, distance });
    }
    near.sort((one, other) => one.distance - other.distance);
    return near.slice(0, MOST_RIVALS).map(({ way }) => way);
  }

  return (words) => words.map((word) => ({ ...word, rivals: () => rivalsOf(word) }));
}

/**
 * Each entry lists the model's phones that fit one sound of a word, such as AA and AO. Words are compared by the
 * indexes of these entries, because comparing all combinations of phones would take too long.
 */
const choices: string[][] = [];
const areAlike: boolean[][] = [];

const rowOf = (way: Way): number[] => way.map(numberOf);

function numberOf(choice: string[]): number {
  const known = choices.findIndex((other) => other.join() === choice.join());
  if (known >= 0) return known;
  const number = choices.push(choice) - 1;
  areAlike.push([]);
  for (const [i, other] of choices.entries())
    areAlike[i]![number] = areAlike[number]![i] = choice.some((phone) => other.includes(phone));
  return number;
}

const isSame = (one: number[], other: number[]) =>
  one.length === other.length && one.every((choice, i) => areAlike[choice]![other[i]!]);

const line: number[] = [];

/** How many sounds must be changed, added or left out (Levenshtein distance). Infinity if there are too many. */
function distanceOf(one: number[], other: number[]): number {
  const limit = MOST_CHANGED * Math.max(one.length, other.length);
  if (Math.abs(one.length - other.length) > limit) return Infinity;
  for (let j = 0; j < other.length; j++) line[j] = j + 1;
  let left = 0;
  for (let i = 0; i < one.length; i++) {
    const alike = areAlike[one[i]!]!;
    let corner = i;
    left = i + 1;
    for (let j = 0; j < other.length; j++) {
      const above = line[j]!;
      left = Math.min(alike[other[j]!] ? corner : corner + 1, above + 1, left + 1);
      line[j] = left;
      corner = above;
    }
  }
  return left > limit ? Infinity : left;
}
