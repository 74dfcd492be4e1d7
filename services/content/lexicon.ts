import { hash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import english from 'hyphen/en-us/index.js';
import { otherSpelling, taughtSpelling } from '../../src/app/values/spellings.ts';
import {
  formKinds,
  formNames,
  formsIn,
  kindsThatMake,
  possibleBases,
  readForms,
  type FormName,
  type Forms,
} from './forms.ts';
import { otherSound } from './heteronyms.ts';
import offlineWords from '../../src/dictionary/lookup/wordLists/offlineWords.json' with { type: 'json' };
import { numberWords } from '../../src/app/values/numberWords.ts';
import { alignSounds, countVowels, soundsOf, soundsOfSyllable, type Unit } from './phonetics.ts';
import { parseMeanings, taughtSources, wordsOf, type Meaning, type Word } from './source.ts';

/** A word's entry. Only taught words have an example and phrases. */
export type Entry = Pick<Word, 'headword' | 'us' | 'uk' | 'syllables' | 'meanings'> &
  Partial<Pick<Word, 'forms' | 'example' | 'phrases'>>;

export type Lexicon = {
  /** The entry of a word in any of its forms. */
  find(text: string): Entry | undefined;
  findById(id: number): Entry | undefined;
  /**
   * All meanings of a text, also as a form of another word: "left" can be the past tense of leave. `entry` is what
   * `find` returns for the text.
   */
  meaningsOf(text: string, entry: Entry): Meaning[];
  /** The phonetic of each word of a text, or undefined where one is unknown. */
  pronounce(text: string, accent: 'us' | 'uk'): (string | undefined)[];
  /** All taught words in all forms. */
  taughtForms(): string[];
};

/**
 * Words that were first taught in their American spelling. Their ids are still made from it, because learners' data
 * contains these ids.
 */
const RESPELLED = new Set(
  'ageing apologise appetiser civilisation fertiliser globalisation memorise summarise urbanisation'.split(' '),
);

/** A word's id depends only on its spelling, and must never change: learners' data contains it. */
export function wordId(headword: string): number {
  const spelling = (RESPELLED.has(headword) && otherSpelling(headword)) || headword;
  return Number.parseInt(hash('sha256', spelling).slice(0, 10), 16);
}

/** The lexicon of all taught words. The whole program shares it, because reading the dictionary takes half a second. */
export const taughtLexicon = lazy(() => openLexicon(taughtSources().words));

export function openLexicon(taught: Word[]): Lexicon {
  const entries = new Map<string, Entry>(taught.map((word) => [word.headword, word]));
  const forms = new Map(
    taught.flatMap((word) =>
      Object.values(word.forms)
        .flat()
        .map((form) => [form.toLowerCase(), word] as const),
    ),
  );
  const lowerCase = new Map(taught.toReversed().map((word) => [word.headword.toLowerCase(), word]));
  const ids = new Map(taught.map((word) => [wordId(word.headword), word.headword]));
  const shortEntries = lazy(readShortEntries);
  const phrases = new Map(
    taught.flatMap((word) => word.phrases.map((phrase) => [keyOf(phrase.english), phrase] as const)),
  );
  const otherIds = lazy(() => {
    const headwords = [...readDictionaryWords(), ...[...phrases.values()].map(({ english }) => english)];
    // A name that was listed in lower case before, such as paula, is still found by its old id.
    const old = headwords
      .filter((word) => /^[A-Z][a-z]+$/.test(word))
      .map((word) => [wordId(word.toLowerCase()), word]);
    return new Map([...old, ...headwords.map((word) => [wordId(word), word])] as [number, string][]);
  });

  /**
   * Untaught words by their forms. If two have the same form, the more usual one counts: "cared" belongs to care, not
   * to car.
   */
  const otherForms = lazy(() => {
    const found = new Map<string, ShortEntry>();
    for (const short of shortEntries().values())
      for (const form of short.meaning.startsWith('= ') ? [] : Object.values(formsOf(short)).flat())
        if (!found.has(form.toLowerCase())) found.set(form.toLowerCase(), short);
    return found;
  });
  /**
   * Finds the words that a form may belong to: "leaves" belongs to leave and leaf. Only words from lessons and
   * more-words.txt are searched.
   */
  const makers = lazy(() => {
    const found = new Map<string, Set<string>>();
    const byHand = [...shortEntries().values()].filter(
      ({ isByHand, meaning }) => isByHand && !meaning.startsWith('= '),
    );
    for (const [headword, made] of [
      ...taught.map(({ headword, forms }) => [headword, forms] as const),
      ...byHand.map((short) => [short.headword, formsOf(short)] as const),
    ])
      for (const form of Object.values(made).flat())
        found.set(form.toLowerCase(), (found.get(form.toLowerCase()) ?? new Set()).add(headword));
    return found;
  });
  const findByForm = (form: string): Entry | undefined => {
    const short = otherForms().get(form);
    return short && fullEntry(short);
  };

  /** Finds the word in more-words.txt with exactly these capitals, since Turkey and turkey are two words. */
  function findTwin(text: string): ShortEntry | undefined {
    const short = shortEntries().get(text);
    return short?.isByHand && short.headword === text ? short : undefined;
  }

  function findPhrase(key: string): Entry | undefined {
    const phrase = phrases.get(key);
    return phrase && spokenEntry(phrase.english, [{ pos: '', senses: phrase.chinese.split('；') }]);
  }

  /**
   * Finds the taught word behind an American spelling: "memorized" is a form of memorise, even if dictionary.txt has an
   * entry for it.
   */
  function findOtherSpelling(key: string): Entry | undefined {
    const spelling = key.replace(/[a-z]+/g, (word) => taughtSpelling(word) ?? word);
    return spelling === key ? undefined : (lowerCase.get(spelling) ?? findPhrase(spelling) ?? forms.get(spelling));
  }

  function findExactly(text: string): Entry | undefined {
    const key = text.toLowerCase();
    const twin = findTwin(text);
    const short = shortEntries().get(key);
    return (
      entries.get(text) ??
      (twin && fullEntry(twin)) ??
      lowerCase.get(key) ??
      findOtherSpelling(key) ??
      // Looks in more-words.txt before searching the forms of taught words: "interesting" is more than a form of
      // "interest".
      (short?.isByHand ? fullEntry(short) : undefined) ??
      findPhrase(key) ??
      forms.get(key) ??
      (short?.meaning ? fullEntry(short) : undefined)
    );
  }

  function fullEntry(short: ShortEntry): Entry | undefined {
    const { headword, us, uk, meaning } = short;
    if (meaning.startsWith('= ')) return findExactly(meaning.slice(2)) ?? findByForm(meaning.slice(2).toLowerCase());
    const meanings = parseMeanings(meaning);
    if (!us) return spokenEntry(headword, meanings);
    const syllables = writtenSyllables(headword, us, partOf);
    return {
      headword,
      us,
      uk,
      syllables,
      meanings,
      forms: formsOf(short),
    };
  }

  const partOf: PartOf = (word) => entries.get(word)?.us ?? (shortEntries().get(word)?.us || undefined);

  /** The entry of a phrase. Its phonetic and its syllables are put together from those of its words. */
  function spokenEntry(headword: string, meanings: Meaning[]): Entry {
    const words = wordsOf(headword);
    const [us = [], uk = []] = (['us', 'uk'] as const).map((accent) =>
      words.map((word) => syllablesOf(word, accent) ?? ''),
    );
    const syllables = words.map(
      (word, i) => entries.get(word)?.syllables ?? writtenSyllables(word, us[i] ?? '', partOf),
    );
    return { headword, us: us.join(' '), uk: uk.join(' '), syllables: syllables.join(' '), meanings };
  }

  function find(text: string): Entry | undefined {
    const word = wordsOf(text).join(' ');
    const owner = word.replace(/'s?$/, '');
    return (
      findExactly(word) ??
      findByForm(owner.toLowerCase()) ??
      [owner, otherSpelling(owner) ?? ''].map(findExactly).find(Boolean) ??
      guessBase(owner.toLowerCase()) ??
      // "Check-out" may be listed as "checkout" or as "check out".
      (word.includes('-')
        ? ['', ' '].map((glue) => findExactly(word.replaceAll('-', glue))).find(Boolean)
        : undefined) ??
      phraseBases(word).map(findExactly).find(Boolean)
    );
  }

  /**
   * Guesses the word of which `form` is a regular form. The word's part of speech has to fit: only adjectives and
   * adverbs have forms in -er, so "footballer" is no form of football.
   */
  function guessBase(form: string): Entry | undefined {
    for (const base of possibleBases(form)) {
      const kinds = kindsThatMake(form, base);
      const entry = kinds.length ? findExactly(base) : undefined;
      const isName = entry && entry.headword !== entry.headword.toLowerCase();
      if (entry && !isName && entry.meanings.some(({ pos }) => !pos || kinds.includes(pos))) return entry;
    }
    return undefined;
  }

  /** "Looked after" and "got up" are listed as "look after" and "get up". */
  function phraseBases(text: string): string[] {
    const [verb = '', ...others] = text.toLowerCase().split(' ');
    const bases = others.length ? [forms.get(verb)?.headword ?? '', ...possibleBases(verb)] : [];
    return bases.map((base) => [base, ...others].join(' '));
  }

  /** The meanings of a word. A meaning that is pronounced differently, such as "use" as a verb, has its own `sound`. */
  function toldMeanings(word: string): Meaning[] {
    const short = shortEntries().get(word);
    return entries.get(word)?.meanings ?? (short?.meaning.includes('. /') ? parseMeanings(short.meaning) : []);
  }

  /** A word's phonetic, divided into syllables. Phonetics written by hand win over those in dictionary.txt. */
  function syllablesOf(word: string, accent: Accent): string | undefined {
    const key = word.toLowerCase();
    const short = shortEntries().get(key);
    const known =
      entries.get(word) ??
      [findTwin(word), lowerCase.get(key), short].find(
        (entry) => entry && (!('isSpelledOut' in entry) || entry.isSpelledOut),
      );
    if (known) return known[accent];
    const owner = /^(.+?)('s|s')$/.exec(word)?.[1];
    if (owner) return withEnding(owner, syllablesOf(owner, accent), 's', accent);
    // Looks for the whole word first: "close-up" doesn't sound like "close" and "up".
    if (word.includes('-')) return short?.[accent] || compoundOf(word.split('-'), accent);
    // An ending alone makes no form: "taller" belongs to tall, but "tower" not to tow.
    const isFormOf = (base: string) => forms.get(key)?.headword === base || !short?.us || short.meaning === `= ${base}`;
    // Prefers the headword that lists this form: "cared" comes from "care", not from "car".
    const makers = [forms.get(key), otherForms().get(key)].map((entry) => entry?.headword.toLowerCase());
    const base = possibleBases(key)
      .toSorted((a, b) => Number(makers.includes(b)) - Number(makers.includes(a)))
      .find(
        (base) =>
          (makers.includes(base) || kindsThatMake(key, base).length) &&
          isFormOf(base) &&
          (entries.has(base) || shortEntries().get(base)?.us),
      );
    // The verb may have a sound of its own: "abused" doesn't sound like "an abuse".
    const verb =
      base && /(?:ed|ing)$/.test(key) ? toldMeanings(base).find(({ pos }) => pos === 'v.')?.sound?.[accent] : undefined;
    if (base) return soundOfForm(key, base, verb ?? syllablesOf(base, accent), accent);
    const spelling = taughtSpelling(key);
    return short?.[accent] || (spelling && syllablesOf(spelling, accent));
  }

  function compoundOf(parts: string[], accent: Accent): string | undefined {
    const spoken = parts.map((part) => stressed(part, syllablesOf(part, accent)));
    return spoken.includes(undefined) ? undefined : spoken.join('-');
  }

  /** All meanings of a word's form: "leaves" has those of leaf, and also that of leave. */
  function meaningsOf(text: string, entry: Entry): Meaning[] {
    const form = text.toLowerCase();
    // A form in -s may also be a plural, even if the dictionary lists none for the noun.
    const kinds = formsIn(entry.forms ?? {}, form).flatMap((name) => [
      ...formKinds[name],
      ...(name === '3s' ? ['n.'] : []),
    ]);
    // Meanings with the form's part of speech come first: for "lit", light as a verb.
    const own = entry.meanings.toSorted((a, b) => Number(kinds.includes(b.pos)) - Number(kinds.includes(a.pos)));
    // The name "Mars" is no form of the verb mar.
    const isName = entry.headword === text && text !== form;
    const others = isName ? [] : [...(makers().get(form) ?? [])].filter((maker) => maker !== entry.headword);
    return [
      ...own,
      ...others.flatMap((maker) => meaningAsForm(form, maker, own, kinds, entry.headword !== text) ?? []),
    ];
  }

  function meaningAsForm(
    form: string,
    maker: string,
    own: Meaning[],
    kinds: string[],
    isUnderOther: boolean,
  ): Meaning | undefined {
    const other = findExactly(maker);
    const [name] = formsIn(other?.forms ?? {}, form);
    const meaning = name && other?.meanings.find(({ pos }) => formKinds[name].includes(pos));
    // Skips auxiliary verbs, such as shall for "should", and a second verb for a form that already has one: "was" has
    // the entry of be, so it needs no meaning of am.
    if (!meaning || meaning.pos === 'aux.' || (kinds.includes(meaning.pos) && name !== '3s')) return undefined;
    // Nouns such as "meeting" also get the meaning of their verb. Adjectives such as "interesting" don't, because they
    // mean nearly the same as the verb.
    if (own[0]?.pos !== 'n.' && /ing|cmp|sup/.test(name)) return undefined;
    const known = own.flatMap(({ senses }) => senses);
    const senses = meaning.senses.slice(0, 2);
    // Skips meanings that the entry already has: "worried" is 担心的, and needs no 担心 from worry. But irregular verbs
    // are always shown, because learners may not know that "shot" comes from shoot.
    const isIrregular = meaning.pos === 'v.' && !/(?:ed|s|ing)$/.test(form);
    const isNew =
      isIrregular ||
      senses.every(
        (sense) =>
          !/^使|^（/.test(sense) &&
          !known.some((text) => text.startsWith(sense)) &&
          !pairsOf(sense).some((pair) => known.join('；').includes(pair)),
      );
    return isNew && !known.join('；').includes(`${maker} 的`)
      ? {
          pos: meaning.pos,
          senses: [`${senses.join('；')}（${isUnderOther ? `${form} 是 ` : ''}${maker} 的${formNames[name]}）`],
        }
      : undefined;
  }

  return {
    find,
    meaningsOf,
    taughtForms: () => [...new Set([...entries.keys(), ...forms.keys()])],
    findById: (id) => {
      const headword = ids.get(id) ?? otherIds().get(id) ?? offlineWords[id - 1];
      return headword ? find(headword) : undefined;
    },
    pronounce: (text, accent) => {
      const words = wordsOf(text);
      const spoken = words.map((word, i) => {
        const other = otherSound(words, i, toldMeanings);
        if (other) return [soundOfForm(word, other.base, other[accent], accent)?.replaceAll('-', '')];
        const own = syllablesOf(word, accent)?.replaceAll('-', '');
        if (own || !/\d/.test(word)) return [own];
        // A number such as 850 is several words, joined to one: ˈeɪt-ˈhʌndrəd-ænd-ˈfɪfti.
        return numberWords(words, i).map((part) => stressed(part, syllablesOf(part, accent)?.replaceAll('-', '')));
      });
      return spoken.map((parts, i) => {
        // "The" is said /ði/ before a vowel, as in "the apple".
        if (parts[0] === 'ðə' && /^[ˈˌ]?[aeiouæɑɒɔəɜɪʊʌ]/.test(spoken[i + 1]?.[0] ?? '')) return 'ði';
        return parts.includes(undefined) ? undefined : parts.join('-');
      });
    },
  };
}

type Accent = 'us' | 'uk';

/** Words of one syllable have no stress mark. Within a compound they need one, as in ten-year-old. */
const stressed = (word: string, sounds: string | undefined): string | undefined =>
  sounds && !sounds.includes('ˈ') && !/^(?:a|an|and|in|of|the|to)$/.test(word) ? `ˈ${sounds}` : sounds;

/** The forms that fit the meanings which learners see. The dictionary also lists those of other parts of speech. */
function formsOf({ headword, meaning, forms }: ShortEntry): Forms {
  if (!forms) return {};
  const kinds = new Set(parseMeanings(meaning).map(({ pos }) => pos));
  // dictionary.txt lists "frenchmen" as the plural of Frenchman: adds the capital.
  const inCapitals = (form: string) => (/^[A-Z][a-z]/.test(headword) ? form[0]!.toUpperCase() + form.slice(1) : form);
  return Object.fromEntries(
    Object.entries(readForms(headword, forms, () => {}))
      .filter(([name]) => formKinds[name as FormName].some((pos) => kinds.has(pos)))
      .map(([name, made]) => [name, made.map(inCapitals)]),
  );
}

/** Whether a word has capitals only: PIN is another word than pin. */
const isInCapitals = (headword: string): boolean => /^[A-Z]{2,}$/.test(headword);

type ShortEntry = {
  headword: string;
  us: string;
  uk: string;
  meaning: string;
  forms: string;
  isByHand: boolean;
  isSpelledOut: boolean;
};

/**
 * Reads dictionary.txt and more-words.txt. An entry in the latter, which people write, replaces the one in
 * dictionary.txt, and takes its phonetic from there if it has none. Capitals only matter if there are two words, as
 * "PIN" and "pin": "uk" finds UK.
 */
function readShortEntries(): Map<string, ShortEntry> {
  const entries = new Map<string, ShortEntry>();
  for (const file of ['dictionary.txt', 'more-words.txt']) {
    for (const [headword = '', us = '', uk = '', meaning = '', forms = ''] of readLines(file)) {
      const key = headword.toLowerCase();
      const isByHand = file === 'more-words.txt';
      const before = entries.get(key);
      const isTwin = isByHand && headword !== key;
      const isOtherWord =
        isTwin && before?.headword === key && (before.isByHand || (before.meaning !== '' && isInCapitals(headword)));
      const earlier = isOtherWord ? undefined : before;
      const phonetics = us || !earlier ? { us, uk: uk || us } : { us: earlier.us, uk: earlier.uk };
      const isSpelledOut = isByHand && us !== '';
      const entry = { headword, ...phonetics, meaning, forms: forms || (earlier?.forms ?? ''), isByHand, isSpelledOut };
      if (isTwin) entries.set(headword, entry);
      if (!isOtherWord) entries.set(key, entry);
    }
  }
  return entries;
}

function readLines(file: string): string[][] {
  return readFileSync(join(import.meta.dirname, file), 'utf8')
    .split('\n')
    .filter((line) => line && !line.startsWith('#'))
    .map((line) => line.split('|').map((field) => field.trim()));
}

/** The words and phrases in more-words.txt. */
export const readWordsByHand = (): string[] => readLines('more-words.txt').map(([headword = '']) => headword);

/** Words that lessons taught when dictionary.txt was made: their lines contain no meaning, since the lessons had it. */
export const readPlacedWords = (): string[] =>
  readLines('dictionary.txt').flatMap(([headword = '', ...entry]) => (entry.length ? [] : [headword]));

/** All words and phrases that learners can look up, the most used first. */
export const readDictionaryWords = (): string[] => [
  ...readLines('dictionary.txt').map(([headword = '']) => headword),
  ...readWordsByHand(),
];

/** Looks up the phonetic of one part of a compound word, such as "fire" in "fireplace". */
type PartOf = (word: string) => string | undefined;

/**
 * Cuts a written word into as many syllables as its phonetic has: where printers hyphenate it (mak-ing, fire-place), or
 * else where the phonetic is cut (næ-kɪn → nap-kin).
 */
export function writtenSyllables(word: string, us: string, partOf: PartOf = () => undefined): string {
  const count = us.split('-').length;
  if (count === word.length && word === word.toUpperCase()) return [...word].join('-');
  const halves = halvesOf(word, us, partOf);
  if (halves) return halves.map((half) => writtenSyllables(half, partOf(half)!, partOf)).join('-');
  const printed = printedCuts(word);
  const units = alignSounds(word, soundsOf(us, 'us'), 'us');
  if (!units) return printed.length === count - 1 ? cutAt(word, printed) : word;

  const ending = endingOf(word, us, partOf);
  const vowels = units.filter(({ sounds }) => sounds.some((sound) => countVowels(sound, 'us')));
  const cuts = spokenCuts(word, us, units).map((spoken, i) => {
    const [from = 0, to = 0] = [vowels[i]?.end, vowels[i + 1]?.start];
    const hyphen = word.indexOf('-', from);
    if (hyphen >= 0 && hyphen < to) return hyphen;
    const between = printed.filter((cut) => cut >= from && cut <= to);
    if (between.length === 1 && vowels.length === count) return between[0]!;
    return ending === to ? to : spoken;
  });
  return cutAt(word, cuts);
}

function cutAt(word: string, cuts: number[]): string {
  const parts = [0, ...cuts].map((cut, i) => word.slice(cut, cuts[i]));
  return parts.join('-').replaceAll('--', '-');
}

const withoutStress = (phonetic: string): string => phonetic.replace(/[ˈˌ]/g, '');

const endings: Record<string, string> = { er: 'ər', or: 'ər', ist: 'ɪst', ism: 'ɪzəm' };

/** Where the ending of a derived word begins: blend-er, is-land-er, tour-ism. A corner isn't derived from corn. */
function endingOf(word: string, us: string, partOf: PartOf): number | undefined {
  const [, stem = '', ending = ''] = /^(.{2,})([eo]r|is[tm])$/.exec(word) ?? [];
  if (!stem || /^(?:chest|clov|crat|form|gat|lard|lest|ling|must|pest|port|raft|sauc|suit|temp)$/.test(stem))
    return undefined;
  const sounds = withoutStress(us).replaceAll('-', '');
  const isMade = [stem, `${stem}e`].some((base) => {
    const phonetic = partOf(base);
    return phonetic !== undefined && sounds === withoutStress(phonetic).replaceAll('-', '') + endings[ending];
  });
  return isMade ? stem.length : undefined;
}

/** The two words of a compound: user-name, hide-away. */
function halvesOf(word: string, us: string, partOf: PartOf): string[] | undefined {
  for (let cut = word.length - 3; cut >= 3 && !word.endsWith('ing'); cut--) {
    const halves = [word.slice(0, cut), word.slice(cut)];
    const phonetics = halves.map((half) => partOf(half));
    if (!phonetics.includes(undefined) && withoutStress(phonetics.join('-')) === withoutStress(us)) return halves;
  }
  return undefined;
}

/**
 * Where a word may be hyphenated at the end of a line. The package `hyphen` never cuts off the last two letters, so
 * longer forms are tried, too: "farmers" shows the cut in farm-er.
 */
function printedCuts(word: string): number[] {
  const texts = [word, `${word}s`, word.replace(/(?<![aeiou]r|[aeiou])y$/, 'iness'), word.replace(/ism$/, 'ist')];
  const cuts = texts.flatMap((text) => {
    let at = 0;
    const parts = english.hyphenateSync(text, { minWordLength: 2, hyphenChar: '|' }).split('|');
    return parts.map((part) => (at += part.length));
  });
  // Adds hyphens that the package `hyphen` misses: clon-ing, brisk-ly.
  const ending = /(?<=[^aeioul]|^[^aeiou]*[aeiou]ll)ing$|(?<=[^aeioubgp])ly$/.exec(word);
  return [...new Set(ending ? [...cuts, ending.index] : cuts)]
    .filter((cut) => cut < word.length)
    .toSorted((a, b) => a - b);
}

/**
 * Where to cut a written word according to its phonetic. A consonant after a short stressed vowel stays with that:
 * ˈle-mən → lem-on.
 */
function spokenCuts(word: string, us: string, units: Unit[]): number[] {
  let count = 0;
  const breaks = new Map(
    us
      .split('-')
      .slice(0, -1)
      .map((syllable) => [(count += soundsOfSyllable(syllable, 'us').length), syllable]),
  );
  const cuts = new Set<number>();
  let spoken = 0;
  for (const [i, { start, end, sounds }] of units.entries()) {
    const before = sounds.length ? breaks.get(spoken) : undefined;
    const isDoubled = word[end - 1] === word[end - 2] && end - start > 1;
    const isAfterDouble = /([^aeiou])\1$/.test(word.slice(0, start)) && /^[aeiouy]/.test(word.slice(start));
    const isKept =
      before &&
      ((/^[ˈˌ].*(?:æ|e|(?<![eaɔ])ɪ|ʌ|ɑː)$/.test(before) &&
        /^(?:[^aeiou]|t?ch|[st]h|ck)$/.test(word.slice(start, end))) ||
        /^ery$/.test(word.slice(start - 1)) ||
        /^(?:s|th)m$/.test(word.slice(start)) ||
        (before.endsWith('e') && /^ry$/.test(word.slice(start))));
    // Divides "every" as ev-ery, because its second e is silent. The e of "monastery" is spoken: mon-as-ter-y.
    const isEvery = /^ery$/.test(word.slice(start - 1)) && !units[i - 1]?.sounds.length;
    if (before && isEvery) cuts.add(start - 1);
    else if (before) cuts.add(isDoubled ? end - 1 : isAfterDouble ? start - 1 : isKept ? end : start);
    // The x of "exit" is two sounds: it closes one syllable and opens the next, ex-it.
    if (sounds.length > 1 && breaks.has(spoken + 1) && end < word.length) cuts.add(end);
    spoken += sounds.length;
  }
  return [...cuts];
}

/** The phonetic of a regular form, made from that of its base. */
function soundOfForm(form: string, base: string, phonetic: string | undefined, accent: Accent): string | undefined {
  const ending = form.toLowerCase() === base ? undefined : /(?:ing|ed|er|est|s)$/i.exec(form)?.[0].toLowerCase();
  return ending ? withEnding(base, phonetic, ending, accent) : phonetic;
}

/**
 * Adds a regular ending to a phonetic: wɑːnt → ˈwɑːn-tɪd. The written `base` shows whether Britons add an r before a
 * vowel.
 */
function withEnding(base: string, phonetic: string | undefined, ending: string, accent: Accent): string | undefined {
  if (!phonetic) return undefined;
  // The verb "elaborate" ends in /eɪt/, but the dictionary may have the adjective, which ends in /ət/.
  if (/^(?:ed|ing)$/.test(ending) && base.endsWith('ate')) phonetic = phonetic.replace(/(?<!e)[əɪ]t$/, 'eɪt');
  const isVoiceless = /[ptkfθ]$/.test(phonetic);
  if (ending === 's' && !/[szʃʒ]$/.test(phonetic)) return phonetic + (isVoiceless ? 's' : 'z');
  if (ending === 'ed' && !/[td]$/.test(phonetic)) return phonetic + (isVoiceless || /[sʃ]$/.test(phonetic) ? 't' : 'd');
  const sounds = { s: 'ɪz', ed: 'ɪd', ing: 'ɪŋ', est: 'ɪst', er: accent === 'us' ? 'ər' : 'ə' }[ending] ?? '';
  const linked = accent === 'uk' && /re?$/.test(base) ? `${phonetic}r` : phonetic;
  // Long, strong and young say their g before -er and -est.
  if (/^(?:long|strong|young)$/.test(base) && /^e[rs]/.test(ending)) return `ˈ${phonetic}-g${sounds}`;
  const [, stem = linked, onset = ''] = /^(.*?[^-ˈˌ])(tʃ|dʒ|(?<!ɜː)r|[pbtdkgfvθðszʃʒmnl])$/.exec(linked) ?? [];
  const stressed = /[ˈˌ]/.test(stem) || phonetic.includes(' ') ? stem : `ˈ${stem}`;
  return `${stressed}-${onset}${sounds}`;
}

/** The key of a phrase: "Yes, please" becomes "yes please". */
const keyOf = (text: string): string => wordsOf(text).join(' ').toLowerCase();

const pairsOf = (text: string): string[] => [...text].slice(1).map((letter, i) => [...text][i] + letter);

export function lazy<Value>(make: () => Value): () => Value {
  let made: { value: Value } | undefined;
  return () => (made ??= { value: make() }).value;
}
