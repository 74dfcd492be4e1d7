import { decodeChunked } from 'audio-decode';
import { LONGEST_SPOKEN_SECONDS } from '../../src/app/values/talkLimits.ts';
import type { ExpectedWord } from '../scoring/expected.ts';
import { SAMPLE_RATE } from '../scoring/mfccFeatures.ts';
import { readModel } from '../scoring/model.ts';
import { hear, judge, type Scores } from '../scoring/score.ts';
import { answerTasks } from '../workerPool.ts';

// Runs in a worker thread, since recognition takes a third of a second.

export type Heard = {
  recording: Uint8Array;
  sentences: readonly ExpectedWord[][];
  ignoredSentences: readonly ExpectedWord[][];
};
export type Recognised = { likeliest: number; scores: readonly Scores[] };

const LEAST_SCORE = 35; // of 100
/** If the log-likelihoods of the two likeliest sentences differ less, the recording counts as unclear. */
const LEAST_DISTANCE = 60;

const model = readModel();

// The MP3 decoder would log thousands of lines for one damaged recording.
console.error = () => {};

/** The first bytes of the accepted recordings. Other formats aren't decoded, since some can fill the memory. */
const FIRST_BYTES = {
  wav: /^RIFF/,
  m4a: /^....ftyp/s,
  webm: /^.E\xdf\xa3/s,
  opus: /^OggS/,
  mp3: /^(ID3|\xff[\xe0-\xff])/,
} as const;
const formats = Object.keys(FIRST_BYTES) as (keyof typeof FIRST_BYTES)[];

const LOWEST_RATE = 8000; // Hz
/** The app stops recording earlier, but attackers can send longer files. */
const LONGEST_SECONDS = 2 * LONGEST_SPOKEN_SECONDS;
const PART_BYTES = 64 * 1024;

async function* partsOf(recording: Uint8Array): AsyncGenerator<Uint8Array> {
  for (let at = 0; at < recording.length; at += PART_BYTES) yield recording.subarray(at, at + PART_BYTES);
}

const toMono = ([first = new Float32Array(), ...others]: Float32Array[]): Float32Array =>
  others.length
    ? first.map((sample, at) => others.reduce((sum, channel) => sum + channel[at]!, sample) / (others.length + 1))
    : first;

/** Decodes a recording in parts and stops when the sound gets too long, since a small file can hold hours. */
async function decode(recording: Uint8Array): Promise<{ sound: Float32Array; rate: number } | undefined> {
  const begin = Buffer.from(recording.subarray(0, 12)).toString('latin1');
  const format = formats.find((name) => FIRST_BYTES[name].test(begin));
  if (!format) return undefined;
  const parts: Float32Array[] = [];
  let [length, rate] = [0, 0];
  for await (const { channelData, sampleRate } of decodeChunked(partsOf(recording), format)) {
    const part = toMono(channelData);
    parts.push(part);
    length += part.length;
    rate = sampleRate;
    // If a damaged header says 1 Hz, resampling would fill the memory.
    if (rate < LOWEST_RATE || length > LONGEST_SECONDS * rate) return undefined;
  }
  const sound = new Float32Array(length);
  let at = 0;
  for (const part of parts) {
    sound.set(part, at);
    at += part.length;
  }
  return { sound, rate };
}

async function samplesOf(recording: Uint8Array): Promise<Int16Array> {
  const decoded = await decode(recording).catch(() => undefined); // it broke off, or holds nothing
  if (!decoded?.sound.length) return new Int16Array();
  const { sound, rate } = decoded;
  const step = rate / SAMPLE_RATE;
  return Int16Array.from({ length: Math.floor(sound.length / step) }, (_, i) => {
    // The mean of several samples prevents aliasing.
    const from = Math.floor(i * step);
    const to = Math.max(from + 1, Math.floor((i + 1) * step));
    let sum = 0;
    for (let at = from; at < to; at++) sum += sound[at] ?? 0;
    return Math.round(Math.min(1, Math.max(-1, sum / (to - from))) * 0x7fff);
  });
}

async function recognise({ recording, sentences, ignoredSentences }: Heard): Promise<Recognised | undefined> {
  const heard = hear(model, await samplesOf(recording));
  if (!heard) return undefined;
  const judged = sentences.map((words, index) => ({ index, ...judge(model, heard, words) }));
  const [best, second] = judged.toSorted((one, other) => other.likelihood - one.likelihood);
  const isClear =
    best && best.scores.total >= LEAST_SCORE && best.likelihood - (second?.likelihood ?? -Infinity) >= LEAST_DISTANCE;
  const isIgnored = () => ignoredSentences.some((words) => judge(model, heard, words).likelihood > best!.likelihood);
  return isClear && !isIgnored() ? { likeliest: best.index, scores: judged.map(({ scores }) => scores) } : undefined;
}

answerTasks(recognise);
