/**
 * Runs in a thread of its own, and must: the encoder ends its process when anything there fails. The pool then starts
 * another thread.
 */
import { parentPort, workerData } from 'node:worker_threads';
import { synthesiseTimed, useProgram } from '../voices/synthesis.ts';
import type { Answer, Task } from '../voices/worker.ts';
import { makeFilm } from './makeFilm.ts';

useProgram(workerData as WebAssembly.Module);

parentPort?.on('message', async ({ id, wish }: Task) => {
  const answer: Answer = { id };
  try {
    if (wish.kind !== 'film') throw new Error(`A ${wish.kind} is no film.`);
    answer.recording = await makeFilm(await synthesiseTimed(wish.sound));
  } catch (error) {
    answer.error = error instanceof Error ? error.message : String(error);
  }
  parentPort?.postMessage(answer);
});
