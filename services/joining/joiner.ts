import { type RunTask, runHere } from '../collections.ts';
import { textLength, unpack } from '../packing.ts';
import { openWorkerPool } from '../workerPool.ts';

/** Shorter texts are merged in this thread, which takes 20 ms. */
const LONGEST_TEXTS_HERE = 200_000;
/** Even short texts are merged in a worker thread if they have more values, since "{},{},{},…" can be slow. */
const MOST_VALUES_HERE = 13_000;

const WORKERS = 3;

/** Longer texts are merged one at a time, since that takes up to 0.7 GB of memory. */
const LONGEST_TEXTS_AT_ONCE = 12_000_000;

export type Task = Parameters<RunTask>;

const sum = (numbers: readonly number[]): number => numbers.reduce((total, number) => total + number, 0);

export type Joiner = ReturnType<typeof openJoiner>;

/** Merges large collections in worker threads, so that other requests don't wait. */
export function openJoiner() {
  const pool = openWorkerPool<Task, Uint8Array>('./joining/worker.ts', { mostWorkers: WORKERS, mostOfCaller: 1 });
  const poolForLong = openWorkerPool<Task, Uint8Array>('./joining/worker.ts', {
    youngHeapMb: 16,
    endsAfterTask: true,
  });
  const runnerFor =
    (learner: string): RunTask =>
    (name, given) => {
      const bodies = Object.values(given).filter((body) => body instanceof Uint8Array);
      const length = sum(bodies.map(textLength));
      const countValues = () => sum(bodies.map((body) => unpack(body).toString().split(',').length));
      if (length <= LONGEST_TEXTS_HERE && countValues() <= MOST_VALUES_HERE) return runHere(name, given);
      return (length > LONGEST_TEXTS_AT_ONCE ? poolForLong : pool).run([name, given], { id: learner });
    };
  return {
    runnerFor,
    close() {
      pool.close();
      poolForLong.close();
    },
  };
}
