import { openWorkerPool } from '../workerPool.ts';

export type Task = { body: Uint8Array; longestSide: number };

/** What pictures are kept as. */
export const REMADE_TYPE = 'image/webp';

export type Remaker = ReturnType<typeof openRemaker>;

/**
 * Makes the pictures that learners send anew, each as WebP of a size for everybody: photos tell where they were taken, and
 * some files are too large for any device. Gives nothing for what can't be read.
 */
export function openRemaker() {
  // The worst of files take ten seconds: somebody else's goes on beside them.
  const pool = openWorkerPool<Task, Uint8Array | undefined>('./photos/worker.ts', { mostWorkers: 2, mostOfCaller: 1 });
  return {
    remake: (body: Uint8Array, longestSide: number, learner: string) =>
      pool.run({ body, longestSide }, { id: learner }),
    close: pool.close,
  };
}
