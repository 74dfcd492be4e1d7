import { parentPort } from 'node:worker_threads';
import { review, type Review } from './feedback.ts';

// A thread of its own: the grammar program takes seconds to load.

export type Task = { id: number; text: string };
export type Result = { id: number; review?: Review; error?: string };

parentPort?.on('message', async ({ id, text }: Task) => {
  const result = await review(text).then(
    (found) => ({ review: found }),
    (error: unknown) => ({ error: String(error) }),
  );
  parentPort?.postMessage({ id, ...result } satisfies Result);
});
