import { hash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { possibleBases } from './forms.ts';
import { alignSounds, soundsOf, soundsOfSyllable } from './phonetics.ts';
import { parseMeanings, wordsOf, type Word } from './source.ts';

/** A word as a document shows it: taught ones have everything, the others what the short dictionary knows. */
export type Entry = Pick<Word, 'headword' | 'us' | 'uk' | 'syllables' | 'meanings'> &
  Partial<Pick<Word, 'forms' | 'example' | 'phrases'>>;

export type Lexicon = {
  /** The entry of a word in any of its forms. */
  find(text: string): Entry | undefined;
  findById(id: number): Entry | undefined;
  /** The phonetic of each word of a text, or undefined where one is unknown. */
  pronounce(text: string, accent: 'us' | 'uk'): (string | undefined)[];
};

/** Learners' data refers to words by these ids for years: they hang on the spelling alone. */
export function wordId(headword: string): number {
  return Number.parseInt(hash('sha256', headword).slice(0, 10), 16);
}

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
  const shortIds = lazy(
    () => new Map([...shortEntries().values()].map(({ headword }) => [wordId(headword), headword])),
  );

  function findExactly(text: string): Entry | undefined {
    const key = text.toLowerCase();
    const short = shortEntries().get(key);
    return (
      entries.get(text) ?? lowerCase.get(key) ?? forms.get(key) ?? (short?.meaning ? fullEntry(short, find) : undefined)
    );
  }

  function find(text: string): Entry | undefined {
    const word = wordsOf(text).join(' ');
    const owner = word.replace(/'s?$/, '');
    return (
      findExactly(word) ?? [owner, ...otherSpellings(owner), ...possibleBases(owner)].map(findExactly).find(Boolean)
    );
  }

  function pronounceWord(word: string, accent: 'us' | 'uk'): string | undefined {
    const short = shortEntries().get(word.toLowerCase());
    const known = entries.get(word) ?? lowerCase.get(word.toLowerCase()) ?? short;
    if (known) return known[accent].replaceAll('-', '');
    if (/\d/.test(word))
      return numberWords(word)
        .map((part) => pronounceWord(part, accent) ?? '')
        .join('');
    const owner = /^(.+?)('s|s')$/.exec(word);
    if (owner?.[1]) return joined(pronounceWord(owner[1], accent), 'z');
    const parts = word.split('-');
    if (parts.length > 1) return joined(...parts.map((part) => pronounceWord(part, accent)));
    const base = possibleBases(word).find((base) => entries.has(base));
    return base && withEnding(pronounceWord(base, accent) ?? '', word);
  }

  return {
    find,
    findById: (id) => {
      const headword = ids.get(id) ?? shortIds().get(id);
      return headword === undefined ? undefined : find(headword);
    },
    pronounce: (text, accent) => wordsOf(text).map((word) => pronounceWord(word, accent)),
  };
}

type ShortEntry = { headword: string; us: string; uk: string; meaning: string };

/** more-words.txt is written by people and wins over dictionary.txt, which a program makes; a phonetic left empty stays. */
function readShortEntries(): Map<string, ShortEntry> {
  const entries = new Map<string, ShortEntry>();
  const lines = ['dictionary.txt', 'more-words.txt'].flatMap((file) =>
    readFileSync(join(import.meta.dirname, file), 'utf8').split('\n'),
  );
  for (const line of lines) {
    if (!line || line.startsWith('#')) continue;
    const [headword = '', us = '', uk = '', meaning = ''] = line.split('|').map((field) => field.trim());
    const earlier = entries.get(headword.toLowerCase());
    const phonetics = us || !earlier ? { us, uk: uk || us } : { us: earlier.us, uk: earlier.uk };
    entries.set(headword.toLowerCase(), { headword, ...phonetics, meaning });
  }
  return entries;
}

function fullEntry({ headword, us, uk, meaning }: ShortEntry, find: Lexicon['find']): Entry | undefined {
  if (meaning.startsWith('= ')) return find(meaning.slice(2));
  return { headword, us, uk, syllables: writtenSyllables(headword, us), meanings: parseMeanings(meaning) };
}

/** Cuts a word where its phonetic is cut (næ-kɪn → nap-kin); a short stressed vowel keeps its consonant (ˈle-mən → lem-on). */
export function writtenSyllables(word: string, us: string): string {
  const syllables = us.split('-');
  let count = 0;
  const breaks = new Map(
    syllables.slice(0, -1).map((syllable) => [(count += soundsOfSyllable(syllable, 'us').length), syllable]),
  );
  const cuts = new Set<number>();
  let spoken = 0;
  for (const { start, end, sounds } of alignSounds(word, soundsOf(us, 'us'), 'us') ?? []) {
    const before = sounds.length ? breaks.get(spoken) : undefined;
    const doubled = end - start === 2 && word[start] === word[start + 1];
    const isKept =
      before &&
      /^[ˈˌ].*(?:æ|e|(?<![eaɔ])ɪ|ʌ|ɑː)$/.test(before) &&
      end === start + 1 &&
      !/[aeiou]/.test(word[start] ?? '');
    if (before) cuts.add(doubled ? start + 1 : isKept ? end : start);
    // One letter may close a syllable and open the next: ex-it.
    if (sounds.length > 1 && breaks.has(spoken + 1) && end < word.length) cuts.add(end);
    spoken += sounds.length;
  }
  return [0, ...cuts].map((cut, i) => word.slice(cut, [...cuts][i])).join('-');
}

function withEnding(base: string, form: string): string {
  const isVoiceless = /[ptkfθ]$/.test(base);
  if (form.endsWith('ing')) return `${base}ɪŋ`;
  if (form.endsWith('d')) return base + (/[td]$/.test(base) ? 'ɪd' : isVoiceless || /[sʃ]$/.test(base) ? 't' : 'd');
  return base + (/[szʃʒ]$/.test(base) ? 'ɪz' : isVoiceless ? 's' : 'z');
}

function joined(...parts: (string | undefined)[]): string | undefined {
  return parts.includes(undefined) ? undefined : parts.join('');
}

const ones =
  'zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen'.split(
    ' ',
  );
const tens = 'twenty thirty forty fifty sixty seventy eighty ninety'.split(' ');

/** The short dictionary spells the American way: colourful → colorful. */
function otherSpellings(word: string): string[] {
  const differences: [RegExp, string][] = [
    [/our/, 'or'],
    [/re$/, 'er'],
    [/ys(?=e|ing)/, 'yz'],
    [/is(?=e|ing|ation)/, 'iz'],
    [/ae/, 'e'],
    [/ll(?=e|ing)/, 'l'],
    [/ence$/, 'ense'],
    [/mme$/, 'm'],
  ];
  return differences
    .filter(([british]) => british.test(word))
    .map(([british, american]) => word.replace(british, american));
}

/** How a number, a year or a time of day is said. */
export function numberWords(text: string): string[] {
  const [, hours, minutes] = /^(\d+):(\d\d)$/.exec(text) ?? [];
  if (hours && minutes) return [...numberWords(hours), ...(minutes === '00' ? ["o'clock"] : numberWords(minutes))];
  const value = Number(text.replace(/\D/g, ''));
  if (/^(?:1[1-9]|20)[1-9]\ds?$/.test(text))
    return [...numberWords(text.slice(0, 2)), ...numberWords(text.slice(2, 4))];
  if (value < 20) return [ones[value] ?? ''];
  for (const [size, name] of [
    [1_000_000, 'million'],
    [1000, 'thousand'],
    [100, 'hundred'],
  ] as const) {
    if (value < size) continue;
    const rest = value % size;
    return [...numberWords(String(Math.floor(value / size))), name, ...(rest ? numberWords(String(rest)) : [])];
  }
  return [tens[Math.floor(value / 10) - 2] ?? '', ...(value % 10 ? [ones[value % 10] ?? ''] : [])];
}

function lazy<Value>(make: () => Value): () => Value {
  let made: { value: Value } | undefined;
  return () => (made ??= { value: make() }).value;
}
