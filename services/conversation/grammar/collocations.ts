import { lazy } from '../../content/lexicon.ts';
import { taughtSources } from '../../content/source.ts';
import { tag } from './sentence.ts';
import { readProof, taughtSentences } from './taught.ts';
import { KINDS, type Kind } from './wordKinds.ts';

// Tells which words go together: `knownSentences` have "afraid of", but never "afraid about".

export type Word = { name: string; kinds: string; bases: string[] };

const setOf = (words: string) => new Set(words.split(/\s+/));
const PREPOSITIONS = setOf(`about across against along among around at away back behind below beside besides between by
  down for from in inside into like near of off on onto out over past than through to toward towards under up with without`);

const DETERMINERS = setOf(`a an the my your his our their its this these those some any no every each all both another
  many much more most other several few little enough such lots plenty one lot first second third o'clock 's`);
const OBJECTS = setOf('me you him her it us them myself yourself himself herself itself ourselves themselves');
const SUBJECTS = setOf('i he she we they that what where when why how who which if whether there');
/** These can follow any word, so they are ignored. */
const ADVERBS = setOf(`very really so too quite pretty always often usually sometimes never also still just already ever
  only now then here not after before until till during as while well hard fast late early together again please even yet`);
const OPENING = setOf('that which who whom what how where');
const COMPARING = setOf('more less rather other');
const VERBS_OF_GRAMMAR = setOf('have has had do does did like');

/** Words of the same group count as one word: what goes with "Monday" also goes with "Friday". */
const GROUPS = new Map(
  `i you he she it we they, me him us them, my your his its our their, can could will would shall should may might must, do
  does did, a an, this that, these those, monday tuesday wednesday thursday friday saturday sunday, yesterday today tomorrow
  tonight, always often usually sometimes never, someone somebody everyone everybody anyone nobody, myself yourself himself
  herself ourselves themselves`
    .split(/,\s+/)
    .flatMap((words) => words.split(/\s+/).map((word, _, [first]) => [word, first!] as const)),
);

const is = ({ kinds }: Word, ...wanted: Kind[]) => wanted.some((kind) => kinds.includes(KINDS[kind]));
const isNoun = (word: Word | undefined) => word !== undefined && is(word, 'thing', 'things', 'stuff');

export function wordsOf(text: string): Word[] {
  const tagged = tag(text).tags.trim().split(' ');
  return tagged.map((word) => {
    const slash = word.lastIndexOf('/');
    const [kinds = '', ...bases] = word.slice(slash + 1).split('=');
    return { name: word.slice(0, slash), kinds, bases: bases.filter(Boolean) };
  });
}

/** False for a word that only looks like a verb, such as "match" in "a match" or "a football match". */
function isVerbAt(words: readonly Word[], index: number): boolean {
  const [before, word] = [words[index - 1], words[index]!];
  const isAfterNounSign =
    before &&
    (DETERMINERS.has(before.name) ||
      is(before, 'best', 'better') ||
      (is(before, 'adj') && !is(before, 'adv')) ||
      (is(before, 'thing', 'stuff') && !is(before, 'do', 'adj', 'name') && is(word, 'thing')));
  return !isAfterNounSign && is(word, 'do', 'does', 'did', 'done', 'doing');
}

type Collocation = {
  pairs: string[];
  place?: string[];
  onlyIfKnown?: string;
};

const COLLOCATIONS: ((words: readonly Word[], index: number) => Collocation | undefined)[] = [
  formOf,
  partsOfSpeechAround,
  followerOf,
  compoundOf,
  bareNounOf,
  objectPairOf,
  needlessArticleOf,
];

/** Finds wrong forms, such as "cloths" for "clothes". */
function formOf(words: readonly Word[], index: number): Collocation | undefined {
  const word = words[index]!;
  return word.kinds && !is(word, 'name', 'number', 'ordinal', 'year') ? { pairs: [word.name] } : undefined;
}

function partsOfSpeechAround(words: readonly Word[], index: number): Collocation {
  return { pairs: [[-1, 0, 1].map((step) => partOfSpeech(words[index + step])).join(' ')] };
}

/** Finds wrong compounds, such as "basketball play". */
function compoundOf(words: readonly Word[], index: number): Collocation | undefined {
  const [before, word] = [words[index - 1], words[index]!];
  const isOther = !isNoun(word) || is(word, 'does', 'doing', 'did', 'adj', 'adv', 'name');
  if (!before || isOther || DETERMINERS.has(before.name)) return undefined;
  if (!is(before, 'thing', 'stuff') || is(before, 'do', 'did', 'done', 'adj', 'name')) return undefined;
  return { pairs: word.bases.map((base) => `${before.name} + ${base}`) };
}

/** Finds missing articles: "I like to write composition". */
function bareNounOf(words: readonly Word[], index: number): Collocation | undefined {
  const [word, next] = [words[index]!, words[index + 1]];
  const isOther = !is(word, 'thing', 'stuff') || is(word, 'name', 'things', 'adj', 'adv', 'doing');
  if (isOther || isVerbAt(words, index) || isNoun(next) || (next && is(next, 'name'))) return undefined;
  const before = words
    .slice(0, index)
    .findLast(
      (one) => DETERMINERS.has(one.name) || !is(one, 'adj', 'thing', 'stuff', 'name', 'ordinal', 'best', 'better'),
    );
  const isBare = !before || !(DETERMINERS.has(before.name) || is(before, 'number'));
  return isBare ? { pairs: [`bare ${word.name}`] } : undefined;
}

/** After these verbs, general nouns need no article: "I love nature". */
const BEFORE_GENERAL_NOUN = setOf('like love hate enjoy prefer need want study learn protect respect have eat');

/** Finds needless articles: "the life is beautiful". */
function needlessArticleOf(words: readonly Word[], index: number): Collocation | undefined {
  const [word, next] = [words[index]!, words[index + 1]];
  const [verb, article] = [words[index - 2], words[index - 1]];
  if (article?.name !== 'the' || !(isNoun(word) || is(word, 'name')) || is(word, 'adj', 'ordinal')) return undefined;
  // The article is right if the words after the noun define it: "the life of a farmer".
  const isNamed = next && (PREPOSITIONS.has(next.name) || SUBJECTS.has(next.name) || isNoun(next) || is(next, 'name'));
  if (isNamed) return undefined;
  const isSubject = !verb || /^\W/.test(verb.name);
  const kind = verb?.bases.find((base) => BEFORE_GENERAL_NOUN.has(base));
  return {
    pairs: word.bases.map((base) => `${isSubject ? 'subject' : (kind ?? '')} the ${base}`),
    onlyIfKnown: is(word, 'things', 'stuff', 'name') ? undefined : `bare ${word.name}`,
  };
}

/** Words that can replace each other are in the same group: "two" and "six". */
export function groupOf(word: Word): string {
  // "It" has its own group: "It is high" is right, "He is high" isn't.
  if (word.name === 'it') return 'it';
  if (is(word, 'name') && !is(word, 'thing', 'stuff', 'do', 'adj')) return 'name';
  return is(word, 'number') && word.name !== 'one' ? 'number' : (GROUPS.get(word.name) ?? word.name);
}

/** Function words stand for themselves: "too happy to sing" is "too a to v". */
function partOfSpeech(word: Word | undefined): string {
  if (!word || /^[.!?]$/.test(word.name)) return 'end';
  const kind = /[^VC]/.exec(word.kinds)?.[0];
  return kind && !VERBS_OF_GRAMMAR.has(word.name) ? kind : (GROUPS.get(word.name) ?? word.name);
}

/** Finds words that can't follow a verb, noun or adjective: "afraid about". */
function followerOf(words: readonly Word[], index: number): Collocation | undefined {
  const word = words[index]!;
  const isVerb = isVerbAt(words, index);
  const follower = followerAt(words, index + 1);
  // Reads the word after "me", too, since "follow me" is right, but "follow me the road" isn't.
  const next = isVerb && follower === 'me' ? followerAt(words, index + 2) : '';
  if (!follower || next === undefined) return undefined;
  if (!isVerb) {
    const isOther = DETERMINERS.has(word.name) || !(word.kinds || PREPOSITIONS.has(word.name));
    if (isOther || !(follower === 'to do' || PREPOSITIONS.has(follower))) return undefined;
  }
  const isFree = isVerb || isNoun(word) || is(word, 'name');
  return {
    pairs: word.bases.map((base) => `${base} ${follower} ${next}`),
    place: isFree ? placeAt(words, index + (next ? 2 : 1)) : [],
  };
}

/** Undefined for words that can follow any other, such as "often". */
function followerAt(words: readonly Word[], index: number): string | undefined {
  const [word, next] = words.slice(index, index + 2);
  const before = words.slice(0, index);
  // A verb in a relative clause needs no object after it: "the present that I got".
  if (!word || !/^\w/.test(word.name)) return before.some(({ name }) => OPENING.has(name)) ? undefined : 'end';
  if (word.name === 'than' && before.some((one) => COMPARING.has(one.name) || is(one, 'better'))) return undefined;
  if (word.name === 'to' && next && is(next, 'do') && !is(next, 'name', 'things')) return 'to do';
  if (PREPOSITIONS.has(word.name)) return word.name;
  if (SUBJECTS.has(word.name)) return 'clause';
  if (OBJECTS.has(word.name)) return 'me';
  if (DETERMINERS.has(word.name) || is(word, 'number', 'name')) return 'a thing';
  if (ADVERBS.has(word.name)) return undefined;
  if (is(word, 'adj')) return isNoun(next) ? 'a thing' : 'adj';
  if (isNoun(word)) return 'a thing';
  return is(word, 'doing') ? 'doing' : is(word, 'do') ? 'do' : undefined;
}

/** Verbs and prepositions that fit only some nouns: a light is turned on, never opened. */
const FITS_ONLY_SOME_NOUNS =
  setOf(`in on at open close see look watch read learn study do make say speak tell talk take play eat
  drink hold join raise give turn`);

function objectPairOf(words: readonly Word[], index: number): Collocation | undefined {
  const { name, bases } = words[index]!;
  const isChosen = PREPOSITIONS.has(name) || isVerbAt(words, index);
  const chosen = isChosen ? bases.filter((base) => FITS_ONLY_SOME_NOUNS.has(base)) : [];
  const noun = chosen.length ? objectOf(words, index) : undefined;
  return noun && { pairs: chosen.flatMap((base) => noun.bases.map((one) => `${base} … ${one}`)) };
}

/** The object of a preposition or verb: "garden" in "in the small garden". */
function objectOf(words: readonly Word[], index: number): Word | undefined {
  let found: Word | undefined;
  for (const word of words.slice(index + 1)) {
    if (isNoun(word)) found = word;
    else if (found || !(DETERMINERS.has(word.name) || ADVERBS.has(word.name) || is(word, 'adj', 'number', 'ordinal')))
      break;
  }
  return found;
}

const IN_A_NAMED_PLACE = 'in … name';

function placeAt(words: readonly Word[], index: number): string[] {
  const [word, next] = words.slice(index, index + 2);
  if (!word || !['in', 'on', 'at'].includes(word.name)) return [];
  const noun = objectOf(words, index);
  if (noun) return noun.bases.map((base) => `${word.name} … ${base}`);
  return word.name === 'in' && next && is(next, 'name', 'year') ? [IN_A_NAMED_PLACE] : [];
}

const collocationsOf = (text: string): Collocation[] => {
  const words = wordsOf(text);
  return words.flatMap((_, index) => COLLOCATIONS.flatMap((of) => of(words, index) ?? []));
};

export const knownSentences = (): string[] => [
  ...taughtSentences(),
  ...readProof('right'),
  ...readProof('wrong').map((line) => line.split(' → ')[1]!),
];

const timesKnown = lazy(() => {
  const counts = new Map([[IN_A_NAMED_PLACE, Infinity]]);
  const pairsOf = (texts: string[]) => texts.flatMap(collocationsOf).flatMap(({ pairs }) => pairs);
  // Taught phrases leave out articles ("football match"), so they don't prove that a noun needs none.
  const phrases = taughtSources().words.flatMap((word) => word.phrases.map(({ english }) => english));
  for (const pair of [...pairsOf(knownSentences()), ...pairsOf(phrases).filter((one) => !one.startsWith('bare '))])
    counts.set(pair, (counts.get(pair) ?? 0) + 1);
  return counts;
});

/** Phrases such as "in the park" are accepted after any word if `knownSentences` contain them this often. */
const LEAST_TIMES_OF_PLACE = 3;

export function unknownCollocations(text: string): string[] {
  const counts = timesKnown();
  const isKnown = (pairs: string[], times: number) => pairs.some((pair) => (counts.get(pair) ?? 0) >= times);
  return collocationsOf(text)
    .filter(({ onlyIfKnown }) => onlyIfKnown === undefined || counts.has(onlyIfKnown))
    .filter(({ pairs, place = [] }) => !isKnown(pairs, 1) && !isKnown(place, LEAST_TIMES_OF_PLACE))
    .map(({ pairs }) => pairs[0]!);
}
