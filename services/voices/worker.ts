/** Runs in a thread of its own: speaking blocks for a tenth of a second. */
import { parentPort, workerData } from 'node:worker_threads';
import { toMp3 } from './mp3.ts';
import type { Wish } from './speech.ts';
import { synthesise, useProgram } from './synthesis.ts';

export type Task = { id: number; wish: Wish };
export type Answer = { id: number; recording?: Uint8Array; error?: string };

useProgram(workerData as WebAssembly.Module);

parentPort?.on('message', async (task: Task) => {
  const answer: Answer = { id: task.id };
  try {
    answer.recording = await toMp3(await synthesise(task.wish));
  } catch (error) {
    answer.error = error instanceof Error ? error.message : String(error);
  }
  parentPort?.postMessage(answer);
});
