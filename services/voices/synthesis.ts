/*
 * Turns a wish into sound samples. English goes through `say`, which runs the speech program,
 * raises the voice and puts the phoneme times on one time line. The other functions use those
 * times to trim silence, to report when words begin, or to move slow syllables to their places.
 * The speech program is shared by all calls in a thread and is opened by `useProgram` or else by
 * the first `say`.
 */
import { cut, fromInt16, normaliseLoudness, mp3Delay, speedUp, type Sound } from './sound.ts';
import { loadFlite, openFlite, PAUSE, type Phoneme } from './flite.ts';
import { speakMandarin } from './mandarin.ts';
import { SILENCE_AFTER_MS, voices, type SyllableTime, type TextWish, type VoiceName, type Wish } from './speech.ts';

const LEADING_SILENCE_SECONDS = 0.015;
const TRAILING_SILENCE_SECONDS = 0.06;

let speakEnglish: ReturnType<typeof openFlite> | undefined;

/** Compiled once for all threads, since compiling takes longer than speaking. */
export function useProgram(compiled: WebAssembly.Module): void {
  speakEnglish = openFlite(compiled);
}

export async function synthesise(wish: Wish): Promise<Sound> {
  // 4800 samples at 16,000 a second are 0.3 seconds.
  if (wish.kind === 'silence') return { samples: new Float32Array(4800), sampleRate: 16_000 };
  if (wish.kind === 'chinese') return normaliseLoudness(await speakMandarin(wish.text));
  if (wish.kind === 'syllables') return normaliseLoudness(await syllableBySyllable(wish));
  return (await synthesiseTimed(wish.kind === 'film' ? wish.sound : wish)).sound;
}

/** Also tells when each phoneme begins and ends, in seconds. */
export async function synthesiseTimed({
  voice,
  ssml,
  stretch,
}: TextWish): Promise<{ sound: Sound; phonemes: Timed[] }> {
  const { sound, phonemes } = await say(voice, ssml, stretch);
  const spoken = phonemes.filter(({ name }) => name !== PAUSE);
  // The moment in the raw sound where the cut begins. If the first phoneme starts at 0.200, this
  // is 0.185, and that phoneme is reported at 0.015.
  const zero = (spoken[0]?.start ?? 0) - LEADING_SILENCE_SECONDS;
  return {
    sound: normaliseLoudness(cut(sound, zero, (spoken.at(-1)?.end ?? 0) + TRAILING_SILENCE_SECONDS)),
    phonemes: spoken.map(({ name, start, end }) => ({ name, start: start - zero, end: end - zero })),
  };
}

export async function wordTimes({ voice, ssml, stretch }: TextWish): Promise<SyllableTime[]> {
  const words = [...ssml.matchAll(/ ph="([^"]+)"/g)].map(([, phonemes = '']) => phonemes.trim());
  const { sound, phonemes } = await say(voice, ssml, stretch);
  const places = placesOf(words, phonemes);
  // Times are meant for the mp3, which plays later than the samples by its delay. With a delay of
  // 0.05 seconds, the first word is reported at 15 + 50 = 65 ms.
  const zero = places[0]!.start - LEADING_SILENCE_SECONDS - mp3Delay(sound.sampleRate);
  const ms = (seconds: number) => Math.round(seconds * 1000);
  return places.map(({ start, end }) => ({ s: ms(start - zero), d: ms(end - start) }));
}

type Timed = Phoneme & { start: number };

async function say(voice: VoiceName, ssml: string, stretch = 1): Promise<{ sound: Sound; phonemes: Timed[] }> {
  const { speaker, speedUp: factor } = voices[voice];
  speakEnglish ??= openFlite(await loadFlite());
  // Speaks more slowly, since `speedUp` then makes the voice higher by playing it faster.
  const { samples, sampleRate, phonemes } = speakEnglish({ speaker, ssml, stretch: stretch * factor });
  // The times shrink by the same factor as the sound, or they would point behind what is heard.
  return { sound: speedUp(fromInt16(samples, sampleRate), factor), phonemes: timed(phonemes, factor) };
}

/** Adds up the times, since the speech program begins at 0 again in each sentence. */
function timed(phonemes: Phoneme[], factor: number): Timed[] {
  let earlier = 0;
  let last = 0;
  return phonemes.map(({ name, end }) => {
    // An end before the previous one marks a new sentence. Ends of 0.3, 0.5 and 0.2 become 0.3,
    // 0.5 and 0.7.
    if (end < last) {
      earlier += last;
      last = 0;
    }
    const start = earlier + last;
    last = end;
    return { name, start: start / factor, end: (earlier + end) / factor };
  });
}

/**
 * Both runs must use the same value, because the rates of the second are worked out from the
 * lengths of the first.
 */
const SLOW = 1.3;

/** Speaks twice: first to measure the syllables, then at the speed that fits `times`. */
async function syllableBySyllable({ voice, syllables, times }: Wish & { kind: 'syllables' }): Promise<Sound> {
  const ssmlAt = (rates: number[]) =>
    `<speak>${syllables
      .map((phonemes, i) => `<prosody rate="${rates[i]!.toFixed(3)}"><phoneme ph="${phonemes}">x</phoneme></prosody>`)
      .join('<break strength="strong"/>')}</speak>`;
  const first = await say(voice, ssmlAt(syllables.map(() => 1)), SLOW);
  // A syllable that took 0.6 seconds but has 500 ms gets the rate 1.2, so it is spoken faster.
  const rates = placesOf(syllables, first.phonemes).map(({ start, end }, i) => (end - start) / (times[i]!.d / 1000));
  const { sound, phonemes } = await say(voice, ssmlAt(rates), SLOW);
  return placed(sound, placesOf(syllables, phonemes), times);
}

/** Finds when each syllable is spoken, by counting its phonemes. */
function placesOf(syllables: string[], phonemes: Timed[]): { start: number; end: number }[] {
  const spoken = phonemes.filter(({ name }) => name !== PAUSE);
  let next = 0;
  return syllables.map((syllable) => {
    const start = spoken[next]!.start;
    // Phonemes are separated by one blank, so "b ax" moves on by two. An extra blank would shift
    // all later syllables, which is why `wordTimes` trims.
    next += syllable.split(' ').length;
    return { start, end: spoken[next - 1]!.end };
  });
}

function placed(sound: Sound, places: { start: number; end: number }[], times: SyllableTime[]): Sound {
  const last = times.at(-1)!;
  const { sampleRate } = sound;
  const samples = new Float32Array(
    Math.round(((last.s + last.d + SILENCE_AFTER_MS) / 1000 - mp3Delay(sampleRate)) * sampleRate),
  );
  for (const [i, { s, d }] of times.entries()) {
    const { start } = places[i]!;
    const syllable = cut(sound, start - LEADING_SILENCE_SECONDS, start + d / 1000 + LEADING_SILENCE_SECONDS);
    // The silence kept before the syllable and the mp3's delay are taken off, so that the voice
    // itself starts at `s` in the mp3. The offset must not be negative, and the piece must fit, or
    // `set` throws.
    samples.set(syllable.samples, Math.round((s / 1000 - LEADING_SILENCE_SECONDS - mp3Delay(sampleRate)) * sampleRate));
  }
  return { samples, sampleRate };
}
