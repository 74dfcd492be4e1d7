import { taughtSources } from '../../content/source.ts';
import { tag } from './sentence.ts';
import { readProof, taughtSentences } from './taught.ts';
import { KINDS, type Kind } from './wordKinds.ts';

// Which words go together, learned from all sentences that are known to be right: "afraid of", "enjoy doing", and never
// "arrive a place".

export type Word = { name: string; kinds: string; bases: string[] };

const setOf = (words: string) => new Set(words.split(/\s+/));
const PREPOSITIONS = setOf(`about across against along among around at away back behind below beside besides between by
  down for from in inside into like near of off on onto out over past than through to toward towards under up with without`);
/** Words that announce a noun ("my book") or stand for one ("give me another"). */
const DETERMINERS = setOf(`a an the my your his our their its this these those some any no every each all both another
  many much more most other several few little enough such lots plenty one lot first second third o'clock 's`);
const OBJECTS = setOf('me you him her it us them myself yourself himself herself itself ourselves themselves');
const SUBJECTS = setOf('i he she we they that what where when why how who which if whether there');
/** These may follow any word, so they tell nothing about the word before. */
const ADVERBS = setOf(`very really so too quite pretty always often usually sometimes never also still just already ever
  only now then here not after before until till during as while well hard fast late early together again please even yet`);
const OPENING = setOf('that which who whom what how where');
const COMPARING = setOf('more less rather other');
const VERBS_OF_GRAMMAR = setOf('have has had do does did like');

/** Groups of words that can replace each other: what goes with "Monday" also goes with "Friday". */
const ALIKE = new Map(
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

/** A word after an article, an adjective or a noun is no verb: "a match", "a good match", "a football match". */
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

/** A check of one word by the sentences that are known to be right (`knownSentences`). */
type Collocation = {
  /** The word passes if any of these pairs occurs in a known sentence. */
  pairs: string[];
  /** The word also passes if a common place or time follows, such as "in the park". */
  place?: string[];
  /** The word also passes if this pair occurs in no known sentence. */
  ifKnown?: string;
};

/** The checks for each word of a sentence. A word with two base forms gives two pairs: "saw" is "saw" and "see". */
const COLLOCATIONS: ((words: readonly Word[], index: number) => Collocation | undefined)[] = [
  /** The word's form must occur in `knownSentences`: "clothes" does, "cloths" doesn't. */
  (words, index) => {
    const word = words[index]!;
    return word.kinds && !is(word, 'name', 'number', 'ordinal', 'year') ? { pairs: [word.name] } : undefined;
  },
  /** The kinds of three words in a row must occur in `knownSentences`: "happy to sing" is adjective, "to", verb. */
  (words, index) => ({ pairs: [[-1, 0, 1].map((step) => shapeOf(words[index + step])).join(' ')] }),
  followerOf,
  /** Two nouns in a row must occur in `knownSentences`: "basketball player" does, "basketball play" doesn't. */
  (words, index) => {
    const [before, word] = [words[index - 1], words[index]!];
    const isOther = !isNoun(word) || is(word, 'does', 'doing', 'did', 'adj', 'adv', 'name');
    if (!before || isOther || DETERMINERS.has(before.name)) return undefined;
    if (!is(before, 'thing', 'stuff') || is(before, 'do', 'did', 'done', 'adj', 'name')) return undefined;
    return { pairs: word.bases.map((base) => `${before.name} + ${base}`) };
  },
  /** A noun without an article must occur without one in `knownSentences`: "music" does, "composition" doesn't. */
  (words, index) => {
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
  },
  nounOf,
  articleOf,
];

/** Behind these verbs a noun without an article means the whole kind: "I love nature", "children need love". */
const OF_A_KIND = setOf('like love hate enjoy prefer need want study learn protect respect have eat');

/**
 * Finds a needless "the": in "the life is beautiful" and "I like the basketball", but not in "the life of a farmer".
 */
function articleOf(words: readonly Word[], index: number): Collocation | undefined {
  const [word, next] = [words[index]!, words[index + 1]];
  const [verb, article] = [words[index - 2], words[index - 1]];
  if (article?.name !== 'the' || !(isNoun(word) || is(word, 'name')) || is(word, 'adj', 'ordinal')) return undefined;
  // The "the" is right if the next words say which one is meant: "the life of a farmer".
  const isNamed = next && (PREPOSITIONS.has(next.name) || SUBJECTS.has(next.name) || isNoun(next) || is(next, 'name'));
  if (isNamed) return undefined;
  const isSubject = !verb || /^\W/.test(verb.name);
  const kind = verb?.bases.find((base) => OF_A_KIND.has(base));
  return {
    pairs: word.bases.map((base) => `${isSubject ? 'subject' : (kind ?? '')} the ${base}`),
    ifKnown: is(word, 'things', 'stuff', 'name') ? undefined : `bare ${word.name}`,
  };
}

/** Gives words that can replace each other the same name: "number" for "two" and "six", "monday" for "friday". */
export function nameOfAlike(word: Word): string {
  // "It" can't be replaced by "he": "It is high" is right, "He is high" isn't.
  if (word.name === 'it') return 'it';
  if (is(word, 'name') && !is(word, 'thing', 'stuff', 'do', 'adj')) return 'name';
  return is(word, 'number') && word.name !== 'one' ? 'number' : (ALIKE.get(word.name) ?? word.name);
}

/** The kind of a word, such as "v" for a verb. Words of grammar stay: "too happy to sing" is "too a to v". */
function shapeOf(word: Word | undefined): string {
  if (!word || /^[.!?]$/.test(word.name)) return 'end';
  const kind = /[^VC]/.exec(word.kinds)?.[0];
  return kind && !VERBS_OF_GRAMMAR.has(word.name) ? kind : (ALIKE.get(word.name) ?? word.name);
}

/** What follows a verb, noun or adjective: "listen to", "want to do", "explain a thing". */
function followerOf(words: readonly Word[], index: number): Collocation | undefined {
  const word = words[index]!;
  const isVerb = isVerbAt(words, index);
  const follower = followerAt(words, index + 1);
  // After "me" the next word counts as well: "give me the book" is right, "explain me the rule" isn't.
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

/**
 * The kind of word at `index`: "a thing" for a noun, "to do" for "to" and a verb, but a preposition itself. Undefined for
 * words that may follow any other, such as "often".
 */
function followerAt(words: readonly Word[], index: number): string | undefined {
  const [word, next] = words.slice(index, index + 2);
  const before = words.slice(0, index);
  // In "the present that I got" the verb "got" may stand last, since "that" is its object.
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

/** Prepositions and verbs that fit only some nouns: a light is turned on, and never opened. */
const WITH_THEIR_NOUN =
  setOf(`in on at open close see look watch read learn study do make say speak tell talk take play eat
  drink hold join raise give turn`);

function nounOf(words: readonly Word[], index: number): Collocation | undefined {
  const { name, bases } = words[index]!;
  const isChosen = PREPOSITIONS.has(name) || isVerbAt(words, index);
  const chosen = isChosen ? bases.filter((base) => WITH_THEIR_NOUN.has(base)) : [];
  const noun = chosen.length ? nounBehind(words, index) : undefined;
  return noun && { pairs: chosen.flatMap((base) => noun.bases.map((one) => `${base} … ${one}`)) };
}

/** Finds the noun that belongs to a preposition or verb: "garden" in "in the small garden". */
function nounBehind(words: readonly Word[], index: number): Word | undefined {
  let found: Word | undefined;
  for (const word of words.slice(index + 1)) {
    if (isNoun(word)) found = word;
    else if (found || !(DETERMINERS.has(word.name) || ADVERBS.has(word.name) || is(word, 'adj', 'number', 'ordinal')))
      break;
  }
  return found;
}

const IN_A_NAMED_PLACE = 'in … name';

/** The place or time that begins at `index`: "in the park", "in Beijing". It may follow any noun or verb. */
function placeAt(words: readonly Word[], index: number): string[] {
  const [word, next] = words.slice(index, index + 2);
  if (!word || !['in', 'on', 'at'].includes(word.name)) return [];
  const noun = nounBehind(words, index);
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

/** How often each pair occurs in sentences that are known to be right. Computed at first use. */
let known: Map<string, number> | undefined;

function readKnown(): Map<string, number> {
  const counts = new Map([[IN_A_NAMED_PLACE, Infinity]]);
  const pairsOf = (texts: string[]) => texts.flatMap(collocationsOf).flatMap(({ pairs }) => pairs);
  // Phrases of the word lists lack their article ("football match"), so they don't prove that a noun needs none.
  const phrases = taughtSources().words.flatMap((word) => word.phrases.map(({ english }) => english));
  for (const pair of [...pairsOf(knownSentences()), ...pairsOf(phrases).filter((one) => !one.startsWith('bare '))])
    counts.set(pair, (counts.get(pair) ?? 0) + 1);
  return counts;
}

/** A place or time that occurs this many times in `knownSentences` may follow any noun or verb: "in the park". */
const WELL_KNOWN = 3;

/** The pairs of words in a text that occur together in no sentence known to be right. */
export function unknownCollocations(text: string): string[] {
  const counts = (known ??= readKnown());
  const isKnown = (pairs: string[], times: number) => pairs.some((pair) => (counts.get(pair) ?? 0) >= times);
  return collocationsOf(text)
    .filter(({ pairs, place = [], ifKnown }) => {
      const isAsked = ifKnown === undefined || counts.has(ifKnown);
      return isAsked && !isKnown(pairs, 1) && !isKnown(place, WELL_KNOWN);
    })
    .map(({ pairs }) => pairs[0]!);
}
