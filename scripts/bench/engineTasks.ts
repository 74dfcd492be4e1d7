// Code of the app that is measured in Node: `engine.ts` bundles this file and runs it.
import { parseInSlices } from '@/app/values/slices';
import { startCapture } from '@/speaking/capture';
import { denoiseRecordedPcm16 } from '@/speaking/denoise';
import { isSilentCapture } from '@/speaking/signal';
import { makeWav } from '@/sound/wav';
import { twoYears } from './twoYears.ts';

const RATE = 16_000;
const SECONDS = 10;
/**
 * 800 samples, which is 50 ms of sound at this rate.
 */
const BLOCK_SAMPLES = RATE / 20;

/**
 * A tone whose loudness rises and falls slowly, plus a faint, irregular part. It stays within
 * ±9,090 and so fits 16 bits.
 */
const simulatedVoiceAt = (at: number) => 9000 * Math.sin(at / 12) * Math.sin(at / 5000) ** 2 + 90 * Math.sin(at * at);

async function readAloud(): Promise<void> {
  // Keeps the handler that `startCapture` passes to `start`, so that the loop below can act as the
  // microphone.
  let hear: (pcm: Int16Array, rate: number) => void = () => {};
  const start = async (onBlock: typeof hear) => {
    hear = onBlock;
    return { stop() {} };
  };
  const microphone = { start, record: () => Promise.reject(new Error('not here')) };
  const listeners = { onChunk() {}, onSignal() {}, onBeforeCaptureStart: async () => {} };
  const capture = startCapture(microphone, listeners);
  await capture.started;
  for (let from = 0; from < SECONDS * RATE; from += BLOCK_SAMPLES) {
    hear(
      Int16Array.from({ length: BLOCK_SAMPLES }, (_, at) => simulatedVoiceAt(from + at)),
      RATE,
    );
    // Lets `longestBlockMs` take its time after each block; without this pause all blocks would
    // count as one.
    await rest();
  }
  const { original, signal } = capture.stop();
  if (isSilentCapture(signal)) throw new Error('nothing was heard');
  await rest();
  makeWav((await denoiseRecordedPcm16(original))!, RATE);
}

const { mistakeBooks, favouriteBooks, mastered, progress } = twoYears();
/**
 * Made before any clock starts, so that readTwoYears doesn't include the writing of the JSON.
 */
const texts = [mistakeBooks, favouriteBooks, mastered, progress].map((list) => JSON.stringify(list));

const rest = () => new Promise((resolve) => setImmediate(resolve));
/**
 * In ms, for this thread alone: waiting and other threads don't count.
 */
const processorTime = () => process.threadCpuUsage().user / 1000;

/**
 * While the work runs, this loop asks for a turn again and again; the processor time until it gets
 * one is how long the work held the thread.
 */
async function longestBlockMs(work: () => Promise<void>): Promise<number> {
  let isDone = false;
  const done = work().then(() => (isDone = true));
  let longest = 0;
  while (!isDone) {
    const began = processorTime();
    await rest();
    longest = Math.max(longest, processorTime() - began);
  }
  await done;
  return longest;
}

const tasks = {
  readAloud: () => longestBlockMs(readAloud),
  async readTwoYears() {
    const began = processorTime();
    for (const text of texts) await parseInSlices(text);
    return processorTime() - began;
  },
};

export type Task = keyof typeof tasks;

// Stands last, because the tasks use constants that are set above. The printed number is what
// engine.ts reads.
console.log(await tasks[process.argv[2] as Task]());
