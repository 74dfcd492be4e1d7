import { openWorkerPool } from '../workerPool.ts';

export type Task = { body: Uint8Array; longestSide: number };

export const REMADE_TYPE = 'image/webp';

export type Remaker = ReturnType<typeof openRemaker>;

/** Converts learners' pictures, because photos reveal where they were taken, and some are too large. */
export function openRemaker() {
  // Each learner has only one worker, so that slow files don't block everybody else.
  const pool = openWorkerPool<Task, Uint8Array | undefined>('./photos/worker.ts', { mostWorkers: 2, mostOfCaller: 1 });
  return {
    remake: (body: Uint8Array, longestSide: number, learner: string) =>
      pool.run({ body, longestSide }, { id: learner }),
    close: pool.close,
  };
}
