import decode from 'audio-decode';
import type { ExpectedWord } from '../scoring/expected.ts';
import { SAMPLE_RATE } from '../scoring/mfccFeatures.ts';
import { readModel } from '../scoring/model.ts';
import { hear, judge, type Scores } from '../scoring/score.ts';
import { answerTasks } from '../workerPool.ts';

// A thread of its own: decoding and comparing take a third of a second.

export type Heard = { recording: Uint8Array; sentences: readonly ExpectedWord[][] };
/** Which of the sentences was said. */
export type Recognised = { said: number; scores: Scores };

/** The best sentence has to sound right, and be this much likelier than the second best (ln). */
const LEAST_SCORE = 35;
const LEAST_DISTANCE = 60;

const model = readModel();

async function samplesOf(recording: Uint8Array): Promise<Int16Array> {
  const { channelData, sampleRate } = await decode(recording);
  const length = channelData[0]?.length;
  // A damaged recording may come without either.
  if (!length || !sampleRate) return new Int16Array();
  const step = sampleRate / SAMPLE_RATE;
  const samples = new Int16Array(Math.floor(length / step));
  for (let i = 0; i < samples.length; i++) {
    // The mean of what falls into a sample keeps high sounds from coming back as low ones.
    const from = Math.floor(i * step);
    const to = Math.max(from + 1, Math.floor((i + 1) * step));
    let sum = 0;
    for (const channel of channelData) for (let at = from; at < to; at++) sum += channel[at] ?? 0;
    const sample = sum / ((to - from) * channelData.length);
    samples[i] = Math.round(Math.min(1, Math.max(-1, sample)) * 0x7fff);
  }
  return samples;
}

async function recognise({ recording, sentences }: Heard): Promise<Recognised | undefined> {
  const heard = hear(model, await samplesOf(recording));
  if (!heard) return undefined;
  const judged = sentences
    .map((words, said) => ({ said, ...judge(model, heard, words) }))
    .sort((one, other) => other.likelihood - one.likelihood);
  const [best, second] = judged;
  const isClear =
    best && best.scores.total >= LEAST_SCORE && best.likelihood - (second?.likelihood ?? -Infinity) >= LEAST_DISTANCE;
  return isClear ? { said: best.said, scores: best.scores } : undefined;
}

answerTasks(recognise);
