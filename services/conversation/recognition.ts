import { decodeChunked } from 'audio-decode';
import { LONGEST_SPOKEN_SECONDS } from '../../src/app/values/talkSentence.ts';
import type { ExpectedWord } from '../scoring/expected.ts';
import { SAMPLE_RATE } from '../scoring/mfccFeatures.ts';
import { readModel } from '../scoring/model.ts';
import { hear, judge, type Scores } from '../scoring/score.ts';
import { answerTasks } from '../workerPool.ts';

// This file runs in a worker thread, since decoding and comparing a recording take a third of a second.

export type Heard = {
  recording: Uint8Array;
  sentences: readonly ExpectedWord[][];
  /** Sentences that must not be taken for one of `sentences`, however near they sound. */
  soundsAlike: readonly ExpectedWord[][];
};
/** Which of the sentences was said, and how well the recording fits each of them. */
export type Recognised = { said: number; scores: readonly Scores[] };

/** A recording is recognised only if the best sentence has at least this score, of 100. */
const LEAST_SCORE = 35;
/**
 * The best sentence must be likelier than the second best by this much (log-likelihood), or the two may be confused.
 */
const LEAST_DISTANCE = 60;

const model = readModel();

// The MP3 decoder logs every broken frame: a single damaged recording would fill the log with thousands of lines.
console.error = () => {};

/** The first bytes of the formats that phones and browsers record. No other is decoded, as some can fill the memory. */
const FORMATS = {
  wav: /^RIFF/,
  m4a: /^....ftyp/s,
  webm: /^.E\xdf\xa3/s,
  opus: /^OggS/,
  mp3: /^(ID3|\xff[\xe0-\xff])/,
} as const;
const formats = Object.keys(FORMATS) as (keyof typeof FORMATS)[];

const LOWEST_RATE = 8000; // Hz
/** The app stops recording earlier, but other programs may send longer files. */
const LONGEST_SECONDS = 2 * LONGEST_SPOKEN_SECONDS;
const PART_BYTES = 64 * 1024;

async function* partsOf(recording: Uint8Array): AsyncGenerator<Uint8Array> {
  for (let at = 0; at < recording.length; at += PART_BYTES) yield recording.subarray(at, at + PART_BYTES);
}

/** Mixes all channels into one. */
const mixed = ([first = new Float32Array(), ...others]: Float32Array[]): Float32Array =>
  others.length
    ? first.map((sample, at) => others.reduce((sum, channel) => sum + channel[at]!, sample) / (others.length + 1))
    : first;

/**
 * Decodes a recording in parts and stops when it gets too long, since a small file may hold hours. Undefined if it
 * can't be speech.
 */
async function unpack(recording: Uint8Array): Promise<{ sound: Float32Array; rate: number } | undefined> {
  const begin = Buffer.from(recording.subarray(0, 12)).toString('latin1');
  const format = formats.find((name) => FORMATS[name].test(begin));
  if (!format) return undefined;
  const parts: Float32Array[] = [];
  let [length, rate] = [0, 0];
  for await (const { channelData, sampleRate } of decodeChunked(partsOf(recording), format)) {
    const part = mixed(channelData);
    parts.push(part);
    length += part.length;
    rate = sampleRate;
    // A damaged header may say 1 Hz: resampling would make thousands of samples from each one.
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
  const unpacked = await unpack(recording).catch(() => undefined); // it broke off, or holds nothing
  if (!unpacked?.sound.length) return new Int16Array();
  const { sound, rate } = unpacked;
  const step = rate / SAMPLE_RATE;
  return Int16Array.from({ length: Math.floor(sound.length / step) }, (_, i) => {
    // The mean of several samples prevents aliasing: high sounds would come back as low ones.
    const from = Math.floor(i * step);
    const to = Math.max(from + 1, Math.floor((i + 1) * step));
    let sum = 0;
    for (let at = from; at < to; at++) sum += sound[at] ?? 0;
    return Math.round(Math.min(1, Math.max(-1, sum / (to - from))) * 0x7fff);
  });
}

async function recognise({ recording, sentences, soundsAlike }: Heard): Promise<Recognised | undefined> {
  const heard = hear(model, await samplesOf(recording));
  if (!heard) return undefined;
  const judged = sentences.map((words, said) => ({ said, ...judge(model, heard, words) }));
  const [best, second] = judged.toSorted((one, other) => other.likelihood - one.likelihood);
  const isClear =
    best && best.scores.total >= LEAST_SCORE && best.likelihood - (second?.likelihood ?? -Infinity) >= LEAST_DISTANCE;
  const isOther = () => soundsAlike.some((words) => judge(model, heard, words).likelihood > best!.likelihood);
  return isClear && !isOther() ? { said: best.said, scores: judged.map(({ scores }) => scores) } : undefined;
}

answerTasks(recognise);
