import { phonesOf, type Accent } from './phones.ts';

/**
 * Who speaks. A `size` above 1 makes a speaker smaller: she then sounds like another, younger person.
 * `aria` and `ryan` are heard as long as no word's document promises a recording by a human voice.
 */
export const voices = {
  aria: { accent: 'us', speaker: 'slt', size: 1 },
  alysa: { accent: 'us', speaker: 'slt', size: 1.13 },
  // `rms` is an American speaker, but he says "star" and "store" differently; the Scottish one doesn't.
  ryan: { accent: 'uk', speaker: 'rms', size: 1 },
  scott: { accent: 'uk', speaker: 'awb', size: 1 },
} satisfies Record<string, { accent: Accent; speaker: string; size: number }>;

export type VoiceName = keyof typeof voices;

/** A word as it is written, and how it sounds when the dictionary knows that. */
export type SpokenWord = { text: string; phonetic: string | undefined };

export type TextWish = { kind: 'text'; voice: VoiceName; ssml: string; stretch?: number };

/** What a worker makes a recording of. Equal wishes have equal recordings. */
export type Wish =
  | TextWish
  /** A mouth that says it. */
  | { kind: 'film'; sound: TextWish }
  | { kind: 'syllables'; voice: VoiceName; syllables: string[]; times: SyllableTime[] }
  | { kind: 'chinese'; text: string }
  | { kind: 'silence' };

/** When a syllable of a slow recording begins, and how long it lasts, in ms. */
export type SyllableTime = { s: number; d: number };

/** Quotation marks and brackets are silent; behind a question mark they would make the program say the word twice. */
const plain = (text: string) => text.replace(/[^\p{L}\p{N}'’.,:;!?$£€¥%-]/gu, '');
const spoken = (phones: string, text: string) => `<phoneme ph="${phones}">${plain(text)}</phoneme>`;

/** Punctuation belongs into a word's tag: there it makes the same pauses and melody as in plain text. */
export function textWish(voice: VoiceName, words: SpokenWord[]): Wish {
  const { accent } = voices[voice];
  let last = '';
  const parts = words.map(({ text, phonetic }) => {
    const phones = phonetic ? phonesOf(phonetic, accent).flat().join(' ') : '';
    // Of two neighbours that are written alike the program says one: "a table for four" would be "a table for".
    last = phones === last ? `${phones} ` : phones;
    return phones ? spoken(last, text) : plain(text);
  });
  return { kind: 'text', voice, ssml: `<speak>${parts.join(' ')}</speak>` };
}

/** Sounds that are no word, said slowly. */
export function soundWish(voice: VoiceName, phones: string[]): TextWish {
  return { kind: 'text', voice, ssml: `<speak>${spoken(phones.join(' '), 'x')}</speak>`, stretch: 1.4 };
}

/** The syllables of a phonetic such as "bə-ˈnæ-nə", one after the other, at the times of `syllableTimes`. */
export function syllablesWish(voice: VoiceName, phonetic: string): Wish {
  const { accent } = voices[voice];
  const syllables = phonesOf(phonetic, accent).map((phones) => phones.join(' '));
  return { kind: 'syllables', voice, syllables, times: timesOf(phonetic, accent) };
}

/** Silence before the first syllable, and after each of them. */
const LEAD_MS = 100;
const PAUSE_MS = 220;
export const TAIL_MS = 60;

/** How long a sound lasts in a slow syllable. Other consonants are short. */
const soundLengths: [RegExp, number][] = [
  [/^ax/, 110],
  [/^(?:iy|aa|ao|uw|er|ey|ay|oy|aw|ow)\d/, 230],
  [/^[aeiou]/, 175],
  [/^(?:s|z|f|sh|ch|jh|l|r|th)$/, 155],
];
const SHORT_SOUND_MS = 115;
const SYLLABLE_MS = 80;

function timesOf(phonetic: string, accent: Accent): SyllableTime[] {
  let at = LEAD_MS;
  return phonesOf(phonetic, accent).map((phones) => {
    const lengths = phones.map((phone) => soundLengths.find(([sounds]) => sounds.test(phone))?.[1] ?? SHORT_SOUND_MS);
    const time = { s: at, d: lengths.reduce((sum, length) => sum + length, SYLLABLE_MS) };
    at += time.d + PAUSE_MS;
    return time;
  });
}

/**
 * What a word's document says of its slow recordings: a lead, each syllable, a tail. The times are set here and the
 * voices keep to them. So nothing has to be spoken for a document, and they hold for both voices of an accent.
 */
export function syllableTimes(word: Record<Accent, string>, accent: Accent): (SyllableTime & { t: string })[] {
  const times = timesOf(word[accent], accent);
  const last = times.at(-1);
  if (!last) return [];
  const texts = word[accent].split(/[-\s]/).map((syllable) => syllable.replace(/[ˈˌ]/g, ''));
  return [
    { s: 0, d: LEAD_MS, t: '' },
    ...times.map((time, i) => ({ ...time, t: texts[i] ?? '' })),
    { s: last.s + last.d, d: TAIL_MS, t: '' },
  ];
}
