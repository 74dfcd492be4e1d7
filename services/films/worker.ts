/**
 * Runs in a thread of its own, and must: the encoder ends its process when anything there fails. The pool then starts
 * another thread.
 */
import { workerData } from 'node:worker_threads';
import { answerTasks } from '../helper.ts';
import { synthesiseTimed, useProgram } from '../voices/synthesis.ts';
import type { Answer, Task } from '../voices/worker.ts';
import { makeFilm } from './makeFilm.ts';

useProgram(workerData as WebAssembly.Module);

answerTasks<Task, Answer>(async ({ wish }) => {
  if (wish.kind !== 'film') throw new Error(`A ${wish.kind} is no film.`);
  return { recording: await makeFilm(await synthesiseTimed(wish.sound)) };
});
