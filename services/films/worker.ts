/** Makes films in a worker thread, because the encoder ends its thread when anything fails. */
import { workerData } from 'node:worker_threads';
import { synthesiseTimed, useProgram } from '../voices/synthesis.ts';
import type { Wish } from '../voices/speech.ts';
import { answerTasks } from '../workerPool.ts';
import { makeFilm } from './makeFilm.ts';

useProgram(workerData as WebAssembly.Module);

answerTasks(async (wish: Wish) => {
  if (wish.kind !== 'film') throw new Error(`A ${wish.kind} is no film.`);
  return makeFilm(await synthesiseTimed(wish.sound));
});
