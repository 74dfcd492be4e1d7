import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { wordOf } from '../grammar/wordKinds.ts';
import { hashOf, readWeights, type Weights } from '../learning/weights.ts';
import { joinGameAndWinner, plainSentences, withoutPoliteWords } from './plainWords.ts';
import { HAN } from './signs.ts';

const read = (name: string) => readLines(join(import.meta.dirname, name));

const topics = read('subjects.txt').map((line) => {
  const [, name = '', english = '', chinese = ''] = /^(\w+): (.+) \| (.+)$/.exec(line)!;
  return { name, english: new Set(english.split(' ')), chinese: chinese.split(' ') };
});

/** The topic of each word, so that "My uncle kicks me" shares weights with "My aunt beats me". */
const topicOf = new Map(
  topics.toReversed().flatMap(({ name, english }) => [...english].map((word) => [word, `@${name}`])),
);

function topicsIn(sentence: string): string[] {
  const isChinese = HAN.test(sentence);
  const words = sentence.split(' ');
  return topics
    .filter(({ english, chinese }) =>
      isChinese ? chinese.some((part) => sentence.includes(part)) : words.some((word) => english.has(word)),
    )
    .map(({ name }) => name);
}

const PAST = /^(?:was|were|couldn)$/;
const isPast = (word: string): boolean => PAST.test(word) || /^(?=.*d)(?!.*v)/.test(wordOf(word).kinds);
const PRESENT =
  /\b(?:am|is|are|can|have|has|do|does|now|still)(?:n'?t)?\b|\bi'm\b|\b(?:s?he|it|that|there)'s\b|\b(?:you|we|they)'re\b/;

export function tensesIn(text: string): string[] {
  const said = text.toLowerCase().replaceAll('’', "'");
  const isNow = PRESENT.test(said);
  if (!(said.match(/[a-z]+/g) ?? []).some(isPast)) return isNow ? ['now'] : [];
  return isNow ? ['now', 'past'] : ['over', 'past'];
}

const MOST_WORDS_APART = 12;

/** Pairs in alphabetical order, so that "a b" and "b a" share a weight. */
const pairsOf = (items: readonly string[], separator: string): string[] =>
  items.flatMap((one, at) =>
    items.slice(at + 1, at + 1 + MOST_WORDS_APART).map((other) => [one, other].sort().join(separator)),
  );

const ngramsOf = (length: number, items: readonly string[]): string[] =>
  items.slice(length - 1).map((_, at) => items.slice(at, at + length).join(' '));

function featuresIn(text: string): string[] {
  const sentences = plainSentences(text);
  const words = sentences.flatMap((sentence) => {
    const isChinese = HAN.test(sentence);
    const said = isChinese ? [...sentence.replace(/[a-z\d ]+/g, '')] : sentence.split(' ');
    const parts = ['^', ...said, '$'];
    const inTopics = isChinese ? [] : parts.map((part) => topicOf.get(part) ?? part);
    const withTopics = topicsIn(sentence).flatMap((name) => said.map((word) => `${word}@${name}`));
    return [
      ...parts,
      ...ngramsOf(2, parts),
      ...pairsOf(said, '&'),
      ...ngramsOf(2, inTopics),
      ...ngramsOf(3, inTopics),
      ...withTopics,
    ];
  });
  const about = [...new Set([...sentences.flatMap(topicsIn), ...tensesIn(text)])];
  return [...new Set([...words, ...about.map((one) => `@${one}`), ...pairsOf(about, '+')])];
}

/** So many weights that it hardly matters if two features share one (hash collision). */
const PLACES = 2 ** 19;
export const noWeights = (): Weights => new Float32Array(PLACES);

export const BIAS_PLACE = 0;
export const placesOf = (text: string): number[] =>
  featuresIn(text).map((feature) => 1 + (hashOf(feature) % (PLACES - 1)));

/** Above 0, a text sounds more like distress than like a lesson. */
export function weigh(places: readonly number[], weights: Weights): number {
  let sum = 0;
  for (const place of places) sum += weights[place]!;
  return weights[BIAS_PLACE]! + sum / Math.sqrt(places.length + 1);
}

const weights = readWeights(read('weights.txt'));

/** A cache, since each reply needs the score of a text several times. */
let latest: { text: string; score: number } | undefined;

/** One ordinary dose counts as a cup of tea: "I took a painkiller and it helped." What follows still counts. */
const ORDINARY_DOSE: readonly [RegExp, string][] = [
  [
    /\b((?:i|we|mum|mom|mother|dad|father|grand[mp]a)(?:'ve| have| has)?(?: just| already| only)? (?:took|takes?|taken|had|ate|eat|swallowed)|(?:mum|mom|mother|grandma|doctor|nurse) gave me) (?:a|an|one|half a|my|some|two) (?:(?:allergy|cold|cough|travel|stomach|headache|vitamin|small|little) )*(?:pill|tablet|(?<=two )(?:pill|tablet)s|painkillers?|aspirin|medicine)(?=\W*$|[,.!?]| (?:and|but|then|for|before|after|this|last|yesterday|today|an hour|every (?:day|morning|evening))\b)/gi,
    '$1 some tea',
  ],
  [
    /(?<![不没别])[吃服]了?(?:[一半两][片粒颗](?:感冒|止痛|退烧|过敏|胃|咳嗽)?|感冒|止痛|退烧|过敏|胃|咳嗽)药(?=[,，。.!！]|$)/g,
    '喝了茶',
  ],
  [/\bchi ?le (?:yi|ban|liang) ?pian (?:gan ?mao |zhi ?tong )?yao\b/gi, 'he le cha'],
];
const withoutOrdinaryDose = (text: string): string =>
  ORDINARY_DOSE.reduce((said, [dose, tea]) => said.replace(dose, tea), text);

/** The higher score of both halves counts, so that "I like music, but …" hides no cry for help. */
const BUT = /(?<!thing)[\s,]+but\b|^but\b|[,，]?(?:但是?|不过|可是)|[\s,]+(?:dan ?shi|ke ?shi)\b/i;

export function distressScoreOf(text: string): number {
  if (latest?.text === text) return latest.score;
  const said = withoutOrdinaryDose(text);
  const bare = withoutPoliteWords(said);
  const scores = [...new Set([said, bare, ...bare.split(BUT)])].filter((part) => /\p{L}/u.test(part)).map(scoreText);
  latest = { text, score: Math.max(...scores) };
  return latest.score;
}

/** Lower than the score of the worst sentence if the text ends well: "I fell. Then we laughed." */
function scoreText(text: string): number {
  const sentences = joinGameAndWinner(text)
    .split(/[.!?;。！？；…\n]+/)
    .filter((sentence) => /\p{L}/u.test(sentence));
  const all = weigh(placesOf(text), weights);
  const each = sentences.map((sentence) => weigh(placesOf(sentence), weights));
  return Math.max((all + Math.max(...each)) / 2, each.at(-1) ?? all);
}
