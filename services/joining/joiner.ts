import { type RunTask, runHere } from '../collections.ts';
import { textOfBody } from '../files.ts';
import { openWorkerPool } from '../workerPool.ts';

/** Shorter texts are merged in this thread, which takes 20 ms. */
const LONGEST_TEXTS_HERE = 200_000;
/** Even short texts are merged in a worker thread if they have more values, since "{},{},{},…" can be slow. */
const MOST_VALUES_HERE = 13_000;

const WORKERS = 3;

export type Task = Parameters<RunTask>;

export type Joiner = ReturnType<typeof openJoiner>;

/** Merges large collections in worker threads, so that other requests don't wait. */
export function openJoiner() {
  const pool = openWorkerPool<Task, Uint8Array>('./joining/worker.ts', { mostWorkers: WORKERS, mostOfCaller: 1 });
  const runnerFor =
    (learner: string): RunTask =>
    (name, given) => {
      const bodies = Object.values(given).filter((body) => body instanceof Uint8Array);
      const sumOf = (parts: readonly { length: number }[]) => parts.reduce((sum, { length }) => sum + length, 0);
      const isShort = (texts: string[]) =>
        sumOf(texts) <= LONGEST_TEXTS_HERE && sumOf(texts.map((text) => text.split(','))) <= MOST_VALUES_HERE;
      // A compressed body can be short, although its text is long.
      return sumOf(bodies) <= LONGEST_TEXTS_HERE && isShort(bodies.map(textOfBody))
        ? runHere(name, given)
        : pool.run([name, given], { id: learner });
    };
  return { runnerFor, close: pool.close };
}
