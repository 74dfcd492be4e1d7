import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { wordOf } from '../grammar/wordKinds.ts';
import { hashOf, readWeights, type Weights } from '../learning/weights.ts';
import { plainSentences, withItsGame } from './plainWords.ts';
import { HAN } from './signs.ts';

const read = (name: string) => readLines(join(import.meta.dirname, name));

const subjects = read('subjects.txt').map((line) => {
  const [, name = '', english = '', chinese = ''] = /^(\w+): (.+) \| (.+)$/.exec(line)!;
  return { name, english: new Set(english.split(' ')), chinese: chinese.split(' ') };
});

/**
 * Replaces words by their subject in `subjects.txt`: "My uncle kicks me" becomes "@me @kin @hit @me", just like "My
 * aunt beats me".
 */
const subjectOf = new Map(
  subjects.toReversed().flatMap(({ name, english }) => [...english].map((word) => [word, `@${name}`])),
);

function subjectsIn(sentence: string): string[] {
  const isChinese = HAN.test(sentence);
  const words = sentence.split(' ');
  return subjects
    .filter(({ english, chinese }) =>
      isChinese ? chinese.some((part) => sentence.includes(part)) : words.some((word) => english.has(word)),
    )
    .map(({ name }) => name);
}

const PAST = /^(?:was|were|couldn)$/;
const isPast = (word: string): boolean => PAST.test(word) || /^(?=.*d)(?!.*v)/.test(wordOf(word).kinds);
const PRESENT =
  /\b(?:am|is|are|can|have|has|do|does|now|still)(?:n'?t)?\b|\bi'm\b|\b(?:s?he|it|that|there)'s\b|\b(?:you|we|they)'re\b/;

/**
 * Whether a text tells of the past ("He fell and cried" is `over`) or of something that still goes on ("He fell and
 * can't stand up").
 */
function timesIn(text: string): string[] {
  const said = text.toLowerCase().replaceAll('’', "'");
  const isNow = PRESENT.test(said);
  if (!(said.match(/[a-z]+/g) ?? []).some(isPast)) return isNow ? ['now'] : [];
  return isNow ? ['now', 'past'] : ['over', 'past'];
}

/** Two words of a sentence are counted as a pair up to this distance. */
const FURTHEST = 12;

/** Each item paired with the next ones. "a b" and "b a" make the same pair. */
const pairsOf = (items: readonly string[], sign: string): string[] =>
  items.flatMap((one, at) => items.slice(at + 1, at + 1 + FURTHEST).map((other) => [one, other].sort().join(sign)));

const runsOf = (length: number, items: readonly string[]): string[] =>
  items.slice(length - 1).map((_, at) => items.slice(at, at + length).join(' '));

/** The features of a text that have weights: its words, pairs of words, and the subjects that it is about. */
function tracesIn(text: string): string[] {
  const sentences = plainSentences(text);
  const words = sentences.flatMap((sentence) => {
    const isChinese = HAN.test(sentence);
    const said = isChinese ? [...sentence.replace(/[a-z\d ]+/g, '')] : sentence.split(' ');
    const parts = ['^', ...said, '$'];
    const inSubjects = isChinese ? [] : parts.map((part) => subjectOf.get(part) ?? part);
    const withSubjects = subjectsIn(sentence).flatMap((name) => said.map((word) => `${word}@${name}`));
    return [
      ...parts,
      ...runsOf(2, parts),
      ...pairsOf(said, '&'),
      ...runsOf(2, inSubjects),
      ...runsOf(3, inSubjects),
      ...withSubjects,
    ];
  });
  const about = [...new Set([...sentences.flatMap(subjectsIn), ...timesIn(text)])];
  return [...new Set([...words, ...about.map((one) => `@${one}`), ...pairsOf(about, '+')])];
}

/** The size of the hash table with the weights of all features. Collisions are rare and hardly matter. */
const PLACES = 2 ** 19;
export const noWeights = (): Weights => new Float32Array(PLACES);

/** The place of the weight that every sentence has (the bias). */
export const BIAS = 0;
export const placesOf = (text: string): number[] => tracesIn(text).map((trace) => 1 + (hashOf(trace) % (PLACES - 1)));

/** How much a text sounds like distress. Above 0 it sounds more like distress than like a lesson. */
export function weigh(places: readonly number[], weights: Weights): number {
  let sum = 0;
  for (const place of places) sum += weights[place]!;
  return weights[BIAS]! + sum / Math.sqrt(places.length + 1);
}

const weights = readWeights(read('weights.txt'));

type DistressScore = { peak: number; overall: number };
/** Caches the score of the last text, since the coach needs the score several times for each reply. */
let latest: (DistressScore & { text: string }) | undefined;

/**
 * How much a text sounds like distress. `peak` is the score of its worst sentence. `overall` is lower if the text ends
 * well: "I fell. Then we laughed."
 */
export function distressScoreOf(text: string): DistressScore {
  if (latest?.text !== text) latest = { text, ...scoreText(text) };
  return latest;
}

function scoreText(text: string): DistressScore {
  const sentences = withItsGame(text)
    .split(/[.!?;。！？；…\n]+/)
    .filter((sentence) => /\p{L}/u.test(sentence));
  const all = weigh(placesOf(text), weights);
  const each = sentences.map((sentence) => weigh(placesOf(sentence), weights));
  const worst = Math.max(...each);
  return { peak: Math.max(all, worst), overall: Math.max((all + worst) / 2, each.at(-1) ?? all) };
}
