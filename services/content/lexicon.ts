import { hash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import english from 'hyphen/en-us/index.js';
import { otherSpelling, taughtSpelling } from '../../src/app/values/spellings.ts';
import {
  formNames,
  namesOfForm,
  partsOfSpeechByForm,
  partsOfSpeechWithForm,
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

/** Only taught words have an example and phrases. */
export type Entry = Pick<Word, 'headword' | 'us' | 'uk' | 'syllables' | 'meanings'> &
  Partial<Pick<Word, 'forms' | 'example' | 'phrases'>>;

export type Lexicon = {
  /** Also finds forms: "went" leads to the entry of go. */
  find(text: string): Entry | undefined;
  findById(id: number): Entry | undefined;
  /** Includes the meanings as a form of another word: "left" is also the past tense of leave. */
  meaningsOf(text: string, entry: Entry): Meaning[];
  pronounce(text: string, accent: 'us' | 'uk'): (string | undefined)[];
  taughtForms(): string[];
};

/** Ids must never change, because learners' data contains them. */
export const wordId = (headword: string): number => Number.parseInt(hash('sha256', headword).slice(0, 10), 16);

/** Shared by the whole program, because reading the dictionary takes half a second. */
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
    return new Map(headwords.map((word) => [wordId(word), word]));
  });

  const untaughtByForm = lazy(() => {
    const found = new Map<string, ShortEntry>();
    for (const short of shortEntries().values())
      for (const form of short.meaning.startsWith('= ') ? [] : Object.values(formsOf(short)).flat())
        // The most used word comes first: "axes" leads to axe, not to ax.
        if (!found.has(form.toLowerCase())) found.set(form.toLowerCase(), short);
    return found;
  });
  const basesByForm = lazy(() => {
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
    const short = untaughtByForm().get(form);
    return short && fullEntry(short);
  };

  /** Capitals distinguish some words, such as Turkey and turkey. */
  function findCaseSensitive(text: string): ShortEntry | undefined {
    const short = shortEntries().get(text);
    return short?.isByHand && short.headword === text ? short : undefined;
  }

  function findPhrase(key: string): Entry | undefined {
    const phrase = phrases.get(key);
    return phrase && entryFromWords(phrase.english, [{ pos: '', senses: phrase.chinese.split('；') }]);
  }

  function findByAmericanSpelling(key: string): Entry | undefined {
    const spelling = key.replace(/[a-z]+/g, (word) => taughtSpelling(word) ?? word);
    return spelling === key ? undefined : (lowerCase.get(spelling) ?? findPhrase(spelling) ?? forms.get(spelling));
  }

  function findExactly(text: string): Entry | undefined {
    const key = text.toLowerCase();
    const sameCapitals = findCaseSensitive(text);
    const short = shortEntries().get(key);
    return (
      entries.get(text) ??
      (sameCapitals && fullEntry(sameCapitals)) ??
      lowerCase.get(key) ??
      findByAmericanSpelling(key) ??
      // A form with an entry of its own, such as "interesting", gets that instead of its base word's.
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
    if (!us) return entryFromWords(headword, meanings);
    const syllables = writtenSyllables(headword, us, findPhonetic);
    return {
      headword,
      us,
      uk,
      syllables,
      meanings,
      forms: formsOf(short),
    };
  }

  const findPhonetic: FindPhonetic = (word) => entries.get(word)?.us ?? (shortEntries().get(word)?.us || undefined);

  function entryFromWords(headword: string, meanings: Meaning[]): Entry {
    const words = wordsOf(headword);
    const [us = [], uk = []] = (['us', 'uk'] as const).map((accent) =>
      words.map((word) => phoneticOf(word, accent) ?? ''),
    );
    const syllables = words.map(
      (word, i) => entries.get(word)?.syllables ?? writtenSyllables(word, us[i] ?? '', findPhonetic),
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
      // Words with a hyphen can be listed without it: "checkout" or "check out".
      (word.includes('-')
        ? ['', ' '].map((glue) => findExactly(word.replaceAll('-', glue))).find(Boolean)
        : undefined) ??
      phraseBases(word).map(findExactly).find(Boolean)
    );
  }

  function guessBase(form: string): Entry | undefined {
    for (const base of possibleBases(form)) {
      // Only adjectives and adverbs have forms in -er, so "footballer" is no form of football.
      const kinds = partsOfSpeechWithForm(form, base);
      const entry = kinds.length ? findExactly(base) : undefined;
      const isName = entry && entry.headword !== entry.headword.toLowerCase();
      if (entry && !isName && entry.meanings.some(({ pos }) => !pos || kinds.includes(pos))) return entry;
    }
    return undefined;
  }

  /** Phrases are listed with the base form of their verb: "get up", not "got up". */
  function phraseBases(text: string): string[] {
    const [verb = '', ...others] = text.toLowerCase().split(' ');
    const bases = others.length ? [forms.get(verb)?.headword ?? '', ...possibleBases(verb)] : [];
    return bases.map((base) => [base, ...others].join(' '));
  }

  function meaningsWithSound(word: string): Meaning[] {
    const short = shortEntries().get(word);
    return entries.get(word)?.meanings ?? (short?.meaning.includes('. /') ? parseMeanings(short.meaning) : []);
  }

  /** Phonetics written by people win over those in dictionary.txt. */
  function phoneticOf(word: string, accent: Accent): string | undefined {
    const key = word.toLowerCase();
    const short = shortEntries().get(key);
    const known =
      entries.get(word) ??
      [findCaseSensitive(word), lowerCase.get(key), short].find(
        (entry) => entry && (!('hasPhoneticByHand' in entry) || entry.hasPhoneticByHand),
      );
    if (known) return known[accent];
    const owner = /^(.+?)('s|s')$/.exec(word)?.[1];
    if (owner) return withEnding(owner, phoneticOf(owner, accent), 's', accent);
    // A compound can sound different from its parts, as "close-up" does.
    if (word.includes('-')) return short?.[accent] || compoundOf(word.split('-'), accent);
    // An ending alone doesn't make a form: "tower" doesn't come from tow.
    const isFormOf = (base: string) => forms.get(key)?.headword === base || !short?.us || short.meaning === `= ${base}`;
    // Prefers words that list this form: "cared" comes from care, not from car.
    const listedBases = [forms.get(key), untaughtByForm().get(key)].map((entry) => entry?.headword.toLowerCase());
    const base = possibleBases(key)
      .toSorted((a, b) => Number(listedBases.includes(b)) - Number(listedBases.includes(a)))
      .find(
        (base) =>
          (listedBases.includes(base) || partsOfSpeechWithForm(key, base).length) &&
          isFormOf(base) &&
          (entries.has(base) || shortEntries().get(base)?.us),
      );
    // A verb can sound different from its noun, as "abuse" does.
    const verb =
      base && /(?:ed|ing)$/.test(key)
        ? meaningsWithSound(base).find(({ pos }) => pos === 'v.')?.sound?.[accent]
        : undefined;
    if (base) return soundOfForm(key, base, verb ?? phoneticOf(base, accent), accent);
    const spelling = taughtSpelling(key);
    return short?.[accent] || (spelling && phoneticOf(spelling, accent));
  }

  function compoundOf(parts: string[], accent: Accent): string | undefined {
    const spoken = parts.map((part) => withStressMark(part, phoneticOf(part, accent)));
    return spoken.includes(undefined) ? undefined : spoken.join('-');
  }

  function meaningsOf(text: string, entry: Entry): Meaning[] {
    const form = text.toLowerCase();
    // A verb's form in -s can also be the plural of a noun.
    const kinds = namesOfForm(entry.forms ?? {}, form).flatMap((name) => [
      ...partsOfSpeechByForm[name],
      ...(name === '3s' ? ['n.'] : []),
    ]);
    // Meanings with the form's part of speech come first: for "lit", those of the verb.
    const own = entry.meanings.toSorted((a, b) => Number(kinds.includes(b.pos)) - Number(kinds.includes(a.pos)));
    const isName = entry.headword === text && text !== form;
    const others = isName ? [] : [...(basesByForm().get(form) ?? [])].filter((base) => base !== entry.headword);
    return [...own, ...others.flatMap((base) => meaningAsForm(form, base, own, kinds, entry.headword !== text) ?? [])];
  }

  function meaningAsForm(
    form: string,
    base: string,
    own: Meaning[],
    kinds: string[],
    isUnderOther: boolean,
  ): Meaning | undefined {
    const other = findExactly(base);
    const [name] = namesOfForm(other?.forms ?? {}, form);
    const meaning = name && other?.meanings.find(({ pos }) => partsOfSpeechByForm[name].includes(pos));
    if (!meaning || meaning.pos === 'aux.') return undefined;
    // Explains a form by one verb only: "was" by "be", and not by "am" as well.
    if (kinds.includes(meaning.pos) && name !== '3s') return undefined;
    // Adjectives and adverbs with their own entry, such as "worse", don't need the meanings of their base word as well.
    if (own[0]?.pos !== 'n.' && /ing|cmp|sup/.test(name)) return undefined;
    const known = own.flatMap(({ senses }) => senses);
    const senses = meaning.senses.slice(0, 2);
    const isIrregularVerb = meaning.pos === 'v.' && !/(?:ed|s|ing)$/.test(form);
    const isRepetition = senses.some(
      (sense) =>
        /^使|^（/.test(sense) ||
        known.some((text) => text.startsWith(sense)) ||
        pairsOf(sense).some((pair) => known.join('；').includes(pair)),
    );
    if ((isRepetition && !isIrregularVerb) || known.join('；').includes(`${base} 的`)) return undefined;
    return {
      pos: meaning.pos,
      senses: [`${senses.join('；')}（${isUnderOther ? `${form} 是 ` : ''}${base} 的${formNames[name]}）`],
    };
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
        const other = otherSound(words, i, meaningsWithSound);
        if (other) return [soundOfForm(word, other.base, other[accent], accent)?.replaceAll('-', '')];
        const own = phoneticOf(word, accent)?.replaceAll('-', '');
        if (own || !/\d/.test(word)) return [own];
        return numberWords(words, i).map((part) => withStressMark(part, phoneticOf(part, accent)?.replaceAll('-', '')));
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

/** Within a compound, even words of one syllable need a stress mark: ten-year-old. */
const withStressMark = (word: string, sounds: string | undefined): string | undefined =>
  sounds && !sounds.includes('ˈ') && !/^(?:a|an|and|in|of|the|to)$/.test(word) ? `ˈ${sounds}` : sounds;

function formsOf({ headword, meaning, forms }: ShortEntry): Forms {
  if (!forms) return {};
  const kinds = new Set(parseMeanings(meaning).map(({ pos }) => pos));
  // dictionary.txt has the forms of names in small letters: "frenchmen".
  const capitalised = (form: string) => (/^[A-Z][a-z]/.test(headword) ? form[0]!.toUpperCase() + form.slice(1) : form);
  return Object.fromEntries(
    Object.entries(readForms(headword, forms, () => {}))
      .filter(([name]) => partsOfSpeechByForm[name as FormName].some((pos) => kinds.has(pos)))
      .map(([name, made]) => [name, made.map(capitalised)]),
  );
}

const isAcronym = (headword: string): boolean => /^[A-Z]{2,}$/.test(headword);

/** An entry in dictionary.txt or more-words.txt. */
type ShortEntry = {
  headword: string;
  us: string;
  uk: string;
  meaning: string;
  forms: string;
  isByHand: boolean;
  hasPhoneticByHand: boolean;
};

/** Entries in more-words.txt, which people write, replace those in dictionary.txt. */
function readShortEntries(): Map<string, ShortEntry> {
  const entries = new Map<string, ShortEntry>();
  for (const file of ['dictionary.txt', 'more-words.txt']) {
    for (const [headword = '', us = '', uk = '', meaning = '', forms = ''] of readLines(file)) {
      const key = headword.toLowerCase();
      const isByHand = file === 'more-words.txt';
      const before = entries.get(key);
      const hasCapitals = isByHand && headword !== key;
      // Capitals matter only if both spellings have an entry, such as PIN and pin.
      const isOtherWord =
        hasCapitals && before?.headword === key && (before.isByHand || (before.meaning !== '' && isAcronym(headword)));
      const earlier = isOtherWord ? undefined : before;
      const phonetics = us || !earlier ? { us, uk: uk || us } : { us: earlier.us, uk: earlier.uk };
      const hasPhoneticByHand = isByHand && us !== '';
      const entry = {
        headword,
        ...phonetics,
        meaning,
        forms: forms || (earlier?.forms ?? ''),
        isByHand,
        hasPhoneticByHand,
      };
      if (hasCapitals) entries.set(headword, entry);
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

export const readWordsByHand = (): string[] => readLines('more-words.txt').map(([headword = '']) => headword);

export const readOnceTaughtWords = (): string[] =>
  readLines('dictionary.txt').flatMap(([headword = '', ...entry]) => (entry.length ? [] : [headword]));

/** All words that learners can look up, the most used first. */
export const readDictionaryWords = (): string[] => [
  ...readLines('dictionary.txt').map(([headword = '']) => headword),
  ...readWordsByHand(),
];

type FindPhonetic = (word: string) => string | undefined;

/** Cuts a written word into as many syllables as its phonetic has: ˈnæp-kɪn → nap-kin. */
export function writtenSyllables(word: string, us: string, findPhonetic: FindPhonetic = () => undefined): string {
  const count = us.split('-').length;
  if (count === word.length && word === word.toUpperCase()) return [...word].join('-');
  const halves = splitCompound(word, us, findPhonetic);
  if (halves) return halves.map((half) => writtenSyllables(half, findPhonetic(half)!, findPhonetic)).join('-');
  const printed = hyphenationPoints(word);
  const units = alignSounds(word, soundsOf(us, 'us'), 'us');
  if (!units) return printed.length === count - 1 ? cutAt(word, printed) : word;

  const ending = suffixStart(word, us, findPhonetic);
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

/** Where the suffix of a derived word begins, such as the -er of "blender". */
function suffixStart(word: string, us: string, findPhonetic: FindPhonetic): number | undefined {
  const [, stem = '', ending = ''] = /^(.{2,})([eo]r|is[tm])$/.exec(word) ?? [];
  if (!stem || /^(?:chest|clov|crat|form|gat|lard|lest|ling|must|pest|port|raft|sauc|suit|temp)$/.test(stem))
    return undefined;
  const sounds = withoutStress(us).replaceAll('-', '');
  const isMade = [stem, `${stem}e`].some((base) => {
    const phonetic = findPhonetic(base);
    return phonetic !== undefined && sounds === withoutStress(phonetic).replaceAll('-', '') + endings[ending];
  });
  return isMade ? stem.length : undefined;
}

function splitCompound(word: string, us: string, findPhonetic: FindPhonetic): string[] | undefined {
  for (let cut = word.length - 3; cut >= 3 && !word.endsWith('ing'); cut--) {
    const halves = [word.slice(0, cut), word.slice(cut)];
    const phonetics = halves.map((half) => findPhonetic(half));
    if (!phonetics.includes(undefined) && withoutStress(phonetics.join('-')) === withoutStress(us)) return halves;
  }
  return undefined;
}

/** The package "hyphen" never cuts off the last two letters, so an added "s" lets it find farm-er. */
function hyphenationPoints(word: string): number[] {
  const texts = [word, `${word}s`, word.replace(/(?<![aeiou]r|[aeiou])y$/, 'iness'), word.replace(/ism$/, 'ist')];
  const cuts = texts.flatMap((text) => {
    let at = 0;
    const parts = english.hyphenateSync(text, { minWordLength: 2, hyphenChar: '|' }).split('|');
    return parts.map((part) => (at += part.length));
  });
  // Adds some endings that the package "hyphen" misses, such as those of clon-ing and brisk-ly.
  const ending = /(?<=[^aeioul]|^[^aeiou]*[aeiou]ll)ing$|(?<=[^aeioubgp])ly$/.exec(word);
  return [...new Set(ending ? [...cuts, ending.index] : cuts)]
    .filter((cut) => cut < word.length)
    .toSorted((a, b) => a - b);
}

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
    // In writing, a consonant stays with the short stressed vowel before it: ˈle-mən, but lem-on.
    const isKept =
      before &&
      ((/^[ˈˌ].*(?:æ|e|(?<![eaɔ])ɪ|ʌ|ɑː)$/.test(before) &&
        /^(?:[^aeiou]|t?ch|[st]h|ck)$/.test(word.slice(start, end))) ||
        /^ery$/.test(word.slice(start - 1)) ||
        /^(?:s|th)m$/.test(word.slice(start)) ||
        (before.endsWith('e') && /^ry$/.test(word.slice(start))));
    // In words such as "every", the silent e begins the last syllable: ev-ery.
    const isEvery = /^ery$/.test(word.slice(start - 1)) && !units[i - 1]?.sounds.length;
    if (before && isEvery) cuts.add(start - 1);
    else if (before) cuts.add(isDoubled ? end - 1 : isAfterDouble ? start - 1 : isKept ? end : start);
    // An x between vowels belongs to the first syllable: ex-it.
    if (sounds.length > 1 && breaks.has(spoken + 1) && end < word.length) cuts.add(end);
    spoken += sounds.length;
  }
  return [...cuts];
}

function soundOfForm(form: string, base: string, phonetic: string | undefined, accent: Accent): string | undefined {
  const ending = form.toLowerCase() === base ? undefined : /(?:ing|ed|er|est|s)$/i.exec(form)?.[0].toLowerCase();
  return ending ? withEnding(base, phonetic, ending, accent) : phonetic;
}

/** Adds the sound of a regular ending: wɑːnt + ed → ˈwɑːn-tɪd. */
function withEnding(base: string, phonetic: string | undefined, ending: string, accent: Accent): string | undefined {
  if (!phonetic) return undefined;
  // Verbs in -ate end in /eɪt/, but `phonetic` can be that of the adjective.
  if (/^(?:ed|ing)$/.test(ending) && base.endsWith('ate')) phonetic = phonetic.replace(/(?<!e)[əɪ]t$/, 'eɪt');
  const isVoiceless = /[ptkfθ]$/.test(phonetic);
  if (ending === 's' && !/[szʃʒ]$/.test(phonetic)) return phonetic + (isVoiceless ? 's' : 'z');
  if (ending === 'ed' && !/[td]$/.test(phonetic)) return phonetic + (isVoiceless || /[sʃ]$/.test(phonetic) ? 't' : 'd');
  const sounds = { s: 'ɪz', ed: 'ɪd', ing: 'ɪŋ', est: 'ɪst', er: accent === 'us' ? 'ər' : 'ə' }[ending] ?? '';
  // Britons pronounce a final r only before a vowel.
  const linked = accent === 'uk' && /re?$/.test(base) ? `${phonetic}r` : phonetic;
  // Longer, stronger and younger are pronounced with a /g/.
  if (/^(?:long|strong|young)$/.test(base) && /^e[rs]/.test(ending)) return `ˈ${phonetic}-g${sounds}`;
  const [, stem = linked, onset = ''] = /^(.*?[^-ˈˌ])(tʃ|dʒ|(?<!ɜː)r|[pbtdkgfvθðszʃʒmnl])$/.exec(linked) ?? [];
  const stressed = /[ˈˌ]/.test(stem) || phonetic.includes(' ') ? stem : `ˈ${stem}`;
  return `${stressed}-${onset}${sounds}`;
}

const keyOf = (text: string): string => wordsOf(text).join(' ').toLowerCase();

const pairsOf = (text: string): string[] => [...text].slice(1).map((letter, i) => [...text][i] + letter);

export function lazy<Value>(make: () => Value): () => Value {
  let made: { value: Value } | undefined;
  return () => (made ??= { value: make() }).value;
}
