/** Runs in a thread of its own: speaking blocks for a tenth of a second. */
import { workerData } from 'node:worker_threads';
import { answerTasks } from '../helper.ts';
import { toMp3 } from './mp3.ts';
import type { Wish } from './speech.ts';
import { synthesise, useProgram } from './synthesis.ts';

export type Task = { id: number; wish: Wish };
export type Answer = { id: number; recording?: Uint8Array; error?: string };

useProgram(workerData as WebAssembly.Module);

answerTasks<Task, Answer>(async ({ wish }) => ({ recording: await toMp3(await synthesise(wish)) }));
