import { cut, fromInt16, levelled, mp3Delay, speedUp, type Sound } from './sound.ts';
import { loadFlite, openFlite, type Phone } from './flite.ts';
import { speakMandarin } from './mandarin.ts';
import { TAIL_MS, voices, type SyllableTime, type TextWish, type VoiceName, type Wish } from './speech.ts';

const LEADING_SILENCE_SECONDS = 0.015;
const TRAILING_SILENCE_SECONDS = 0.06;

let speakEnglish: ReturnType<typeof openFlite> | undefined;

/** Sets the compiled speech program. Compiling takes longer than speaking, so it's done once for all threads. */
export function useProgram(compiled: WebAssembly.Module): void {
  speakEnglish = openFlite(compiled);
}

export async function synthesise(wish: Wish): Promise<Sound> {
  if (wish.kind === 'silence') return { samples: new Float32Array(4800), sampleRate: 16_000 };
  if (wish.kind === 'chinese') return levelled(await speakMandarin(wish.text));
  if (wish.kind === 'syllables') return levelled(await syllableBySyllable(wish));
  return (await synthesiseTimed(wish.kind === 'film' ? wish.sound : wish)).sound;
}

/** Speaks a text. Also returns when each phone begins and ends, in seconds of the recording. */
export async function synthesiseTimed({ voice, ssml, stretch }: TextWish): Promise<{ sound: Sound; phones: Timed[] }> {
  const { sound, phones } = await say(voice, ssml, stretch);
  const spoken = phones.filter(({ name }) => name !== 'pau');
  const zero = (spoken[0]?.start ?? 0) - LEADING_SILENCE_SECONDS;
  return {
    sound: levelled(cut(sound, zero, (spoken.at(-1)?.end ?? 0) + TRAILING_SILENCE_SECONDS)),
    phones: spoken.map(({ name, start, end }) => ({ name, start: start - zero, end: end - zero })),
  };
}

/** When each word of a text is spoken in its recording, in ms. */
export async function wordTimes({ voice, ssml, stretch }: TextWish): Promise<SyllableTime[]> {
  const words = [...ssml.matchAll(/ ph="([^"]+)"/g)].map(([, phones = '']) => phones.trim());
  const { sound, phones } = await say(voice, ssml, stretch);
  const places = placesOf(words, phones);
  const zero = places[0]!.start - LEADING_SILENCE_SECONDS - mp3Delay(sound.sampleRate);
  const ms = (seconds: number) => Math.round(seconds * 1000);
  return places.map(({ start, end }) => ({ s: ms(start - zero), d: ms(end - start) }));
}

type Timed = Phone & { start: number };

/**
 * Speaks a text. A voice with a `size` above 1 is played faster to sound higher, so the text is first spoken more
 * slowly.
 */
async function say(voice: VoiceName, ssml: string, stretch = 1): Promise<{ sound: Sound; phones: Timed[] }> {
  const { speaker, size } = voices[voice];
  speakEnglish ??= openFlite(await loadFlite());
  const { samples, sampleRate, phones } = speakEnglish({ speaker, ssml, stretch: stretch * size });
  return { sound: speedUp(fromInt16(samples, sampleRate), size), phones: timed(phones, size) };
}

/**
 * Converts the times of the phones (speech sounds) to times in the whole recording, because the speech program begins
 * at 0 again in each sentence.
 */
function timed(phones: Phone[], size: number): Timed[] {
  let earlier = 0;
  let last = 0;
  return phones.map(({ name, end }) => {
    if (end < last) {
      earlier += last;
      last = 0;
    }
    const start = earlier + last;
    last = end;
    return { name, start: start / size, end: (earlier + end) / size };
  });
}

const SLOW = 1.3;

/**
 * Speaks a word's syllables twice: first to measure how long each one takes, then at the speed at which each one lasts
 * as long as `times` says.
 */
async function syllableBySyllable({ voice, syllables, times }: Wish & { kind: 'syllables' }): Promise<Sound> {
  const ssmlAt = (rates: number[]) =>
    `<speak>${syllables
      .map((phones, i) => `<prosody rate="${rates[i]!.toFixed(3)}"><phoneme ph="${phones}">x</phoneme></prosody>`)
      .join('<break strength="strong"/>')}</speak>`;
  const first = await say(voice, ssmlAt(syllables.map(() => 1)), SLOW);
  const rates = placesOf(syllables, first.phones).map(({ start, end }, i) => (end - start) / (times[i]!.d / 1000));
  const { sound, phones } = await say(voice, ssmlAt(rates), SLOW);
  return placed(sound, placesOf(syllables, phones), times);
}

/** Finds the times of the syllables. The program returns exactly the phones that it was given, in the same order. */
function placesOf(syllables: string[], phones: Timed[]): { start: number; end: number }[] {
  const spoken = phones.filter(({ name }) => name !== 'pau');
  let next = 0;
  return syllables.map((syllable) => {
    const start = spoken[next]!.start;
    next += syllable.split(' ').length;
    return { start, end: spoken[next - 1]!.end };
  });
}

function placed(sound: Sound, places: { start: number; end: number }[], times: SyllableTime[]): Sound {
  const last = times.at(-1)!;
  const { sampleRate } = sound;
  const samples = new Float32Array(
    Math.round(((last.s + last.d + TAIL_MS) / 1000 - mp3Delay(sampleRate)) * sampleRate),
  );
  for (const [i, { s, d }] of times.entries()) {
    const { start } = places[i]!;
    const syllable = cut(sound, start - LEADING_SILENCE_SECONDS, start + d / 1000 + LEADING_SILENCE_SECONDS);
    samples.set(syllable.samples, Math.round((s / 1000 - LEADING_SILENCE_SECONDS - mp3Delay(sampleRate)) * sampleRate));
  }
  return { samples, sampleRate };
}
