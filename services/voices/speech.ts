import { phonesOf, type Accent } from './phones.ts';

/**
 * The voices. A `size` above 1 makes a speaker sound like another, younger person. The app uses `aria` and `ryan` for
 * words that have no recording by people.
 */
export const voices = {
  aria: { accent: 'us', speaker: 'slt', size: 1 },
  alysa: { accent: 'us', speaker: 'slt', size: 1.13 },
  // The British voice is the American speaker `rms`, because the Scottish speaker `awb` says "star" and "store" alike.
  ryan: { accent: 'uk', speaker: 'rms', size: 1 },
  scott: { accent: 'uk', speaker: 'awb', size: 1 },
} satisfies Record<string, { accent: Accent; speaker: string; size: number }>;

export type VoiceName = keyof typeof voices;

/** A written word, with its phonetic if the dictionary has one. */
export type SpokenWord = { text: string; phonetic: string | undefined };

export type TextWish = { kind: 'text'; voice: VoiceName; ssml: string; stretch?: number };

/** Describes what a recording contains. Requests with equal descriptions get the same recording. */
export type Wish =
  | TextWish
  /** A film of a mouth that says the sound. */
  | { kind: 'film'; sound: TextWish }
  | { kind: 'syllables'; voice: VoiceName; syllables: string[]; times: SyllableTime[] }
  | { kind: 'chinese'; text: string }
  | { kind: 'silence' };

/** When a syllable of a slow recording begins, and how long it lasts, in ms. */
export type SyllableTime = { s: number; d: number };

/** Removes quotation marks and brackets: after a question mark, they make the speech program say the word twice. */
const plain = (text: string) => text.replace(/[^\p{L}\p{N}'’.,:;!?$£€¥%-]/gu, '');
const spoken = (phones: string, text: string) => `<phoneme ph="${phones}">${plain(text)}</phoneme>`;

/**
 * Builds the text for the speech program (SSML). Punctuation must be within a word's tag, or pauses and melody get
 * lost.
 */
export function textWish(voice: VoiceName, words: SpokenWord[]): Wish {
  const { accent } = voices[voice];
  let last = '';
  const parts = words.map(({ text, phonetic }) => {
    const phones = phonetic ? phonesOf(phonetic, accent).flat().join(' ') : '';
    // If two neighbouring words sound alike, the speech program leaves one out: "a table for four" would be "a table
    // for". A blank makes their phones (speech sounds) different.
    last = phones === last ? `${phones} ` : phones;
    return phones ? spoken(last, text) : plain(text);
  });
  return { kind: 'text', voice, ssml: `<speak>${parts.join(' ')}</speak>` };
}

/** A single sound that is no word, spoken slowly. */
export function soundWish(voice: VoiceName, phones: string[]): TextWish {
  return { kind: 'text', voice, ssml: `<speak>${spoken(phones.join(' '), 'x')}</speak>`, stretch: 1.4 };
}

/** The syllables of a phonetic such as "bə-ˈnæ-nə", spoken one after the other at the times of `syllableTimes`. */
export function syllablesWish(voice: VoiceName, phonetic: string): Wish {
  const { accent } = voices[voice];
  const syllables = phonesOf(phonetic, accent).map((phones) => phones.join(' '));
  return { kind: 'syllables', voice, syllables, times: timesOf(phonetic, accent) };
}

/**
 * How long the silence is before the first syllable, between two syllables (`PAUSE_MS`) and after the last one
 * (`TAIL_MS`).
 */
const LEAD_MS = 100;
const PAUSE_MS = 220;
export const TAIL_MS = 60;

/** How long sounds last in a slow syllable, in ms. Sounds that match no pattern last `SHORT_SOUND_MS`. */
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
 * When each syllable of a word's slow recording is spoken. The times are calculated first and the recording is made to
 * fit them, so the word's document doesn't need the recording.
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
