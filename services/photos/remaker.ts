import { openWorkerPool } from '../workerPool.ts';

export type Task = { body: Uint8Array; longestSide: number };

/** The type in which all pictures are stored. */
export const REMADE_TYPE = 'image/webp';

export type Remaker = ReturnType<typeof openRemaker>;

/**
 * Converts learners' pictures to WebP of a moderate size: photos contain where they were taken, and some files are too
 * large for other devices. Returns undefined if a file can't be read.
 */
export function openRemaker() {
  // The slowest files take ten seconds. As each learner has one worker at most, the other stays free.
  const pool = openWorkerPool<Task, Uint8Array | undefined>('./photos/worker.ts', { mostWorkers: 2, mostOfCaller: 1 });
  return {
    remake: (body: Uint8Array, longestSide: number, learner: string) =>
      pool.run({ body, longestSide }, { id: learner }),
    close: pool.close,
  };
}
