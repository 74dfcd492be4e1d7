/*
 * Speaks wishes as mp3 in a worker thread, with the compiled program it was given at the start.
 */
import { workerData } from 'node:worker_threads';
import { answerTasks } from '../workerPool.ts';
import { toMp3 } from './mp3.ts';
import type { Wish } from './speech.ts';
import { synthesise, useProgram } from './synthesis.ts';

useProgram(workerData as WebAssembly.Module);

answerTasks(async (wish: Wish) => toMp3(await synthesise(wish)));
