import { phonemesOf, type Accent } from './phonemes.ts';

/** A `speedUp` above 1 makes a speaker sound like another, younger person. */
export const voices = {
  aria: { accent: 'us', speaker: 'slt', speedUp: 1 },
  alysa: { accent: 'us', speaker: 'slt', speedUp: 1.13 },
  // An American speaks for Ryan, since the Scottish speaker `awb` says "star" and "store" alike.
  ryan: { accent: 'uk', speaker: 'rms', speedUp: 1 },
  scott: { accent: 'uk', speaker: 'awb', speedUp: 1 },
} satisfies Record<string, { accent: Accent; speaker: string; speedUp: number }>;

export type VoiceName = keyof typeof voices;

export type SpokenWord = { text: string; phonetic: string | undefined };

export type TextWish = { kind: 'text'; voice: VoiceName; ssml: string; stretch?: number };

/** Describes a recording. Equal descriptions get the same file. */
export type Wish =
  | TextWish
  /** A film of a mouth that says the sound. */
  | { kind: 'film'; sound: TextWish }
  | { kind: 'syllables'; voice: VoiceName; syllables: string[]; times: SyllableTime[] }
  | { kind: 'chinese'; text: string }
  | { kind: 'silence' };

/** Start and duration in ms. */
export type SyllableTime = { s: number; d: number };

/** A quotation mark after a question mark would make the speech program repeat the word. */
const speakable = (text: string) => text.replace(/[^\p{L}\p{N}'’.,:;!?$£€¥%-]/gu, '');
/** Needs the text as well, since the voice pauses at its punctuation. */
const spoken = (phonemes: string, text: string) => `<phoneme ph="${phonemes}">${speakable(text)}</phoneme>`;

export function textWish(voice: VoiceName, words: SpokenWord[]): Wish {
  const { accent } = voices[voice];
  let last = '';
  const parts = words.map(({ text, phonetic }) => {
    const phonemes = phonetic ? phonemesOf(phonetic, accent).flat().join(' ') : '';
    // Adds a blank to a word that sounds like the one before: the speech program would leave out an exact repeat.
    last = phonemes === last ? `${phonemes} ` : phonemes;
    return phonemes ? spoken(last, text) : speakable(text);
  });
  return { kind: 'text', voice, ssml: `<speak>${parts.join(' ')}</speak>` };
}

export function soundWish(voice: VoiceName, phonemes: string[]): TextWish {
  return { kind: 'text', voice, ssml: `<speak>${spoken(phonemes.join(' '), 'x')}</speak>`, stretch: 1.4 };
}

export function syllablesWish(voice: VoiceName, phonetic: string): Wish {
  const { accent } = voices[voice];
  const syllables = phonemesOf(phonetic, accent).map((phonemes) => phonemes.join(' '));
  return { kind: 'syllables', voice, syllables, times: timesOf(phonetic, accent) };
}

const SILENCE_BEFORE_MS = 100;
const SILENCE_BETWEEN_MS = 220;
export const SILENCE_AFTER_MS = 60;

const slowPhonemesMs: [RegExp, number][] = [
  [/^ax/, 110],
  [/^(?:iy|aa|ao|uw|er|ey|ay|oy|aw|ow)\d/, 230],
  [/^[aeiou]/, 175],
  [/^(?:s|z|f|sh|ch|jh|l|r|th)$/, 155],
];
const OTHER_PHONEMES_MS = 115;
const SYLLABLE_MS = 80;

function timesOf(phonetic: string, accent: Accent): SyllableTime[] {
  let at = SILENCE_BEFORE_MS;
  return phonemesOf(phonetic, accent).map((phonemes) => {
    const lengths = phonemes.map(
      (phoneme) => slowPhonemesMs.find(([pattern]) => pattern.test(phoneme))?.[1] ?? OTHER_PHONEMES_MS,
    );
    const time = { s: at, d: lengths.reduce((sum, length) => sum + length, SYLLABLE_MS) };
    at += time.d + SILENCE_BETWEEN_MS;
    return time;
  });
}

/** Doesn't need the recording, which is later made to fit these times. */
export function syllableTimes(word: Record<Accent, string>, accent: Accent): (SyllableTime & { t: string })[] {
  const times = timesOf(word[accent], accent);
  const last = times.at(-1);
  if (!last) return [];
  const texts = word[accent].split(/[-\s]/).map((syllable) => syllable.replace(/[ˈˌ]/g, ''));
  return [
    { s: 0, d: SILENCE_BEFORE_MS, t: '' },
    ...times.map((time, i) => ({ ...time, t: texts[i] ?? '' })),
    { s: last.s + last.d, d: SILENCE_AFTER_MS, t: '' },
  ];
}
