import { type BodyWork, workHere } from '../collections.ts';
import { textOfBody } from '../files.ts';
import { openWorkerPool } from '../workerPool.ts';

/**
 * Collections with no more letters than this are merged in this thread: that takes 20 ms, which is less than sending
 * them to a worker and back.
 */
const LONGEST_TEXTS_HERE = 200_000;
/**
 * Collections with more values than this are merged by a worker, however short they are. Real ones have fewer, but
 * nonsense such as "{},{}" would take half a second here.
 */
const MOST_VALUES_HERE = 13_000;

/** Each learner has one worker at most, so others stay free when somebody sends nonsense that takes long. */
const WORKERS = 3;

export type Task = Parameters<BodyWork>;

export type Joiner = ReturnType<typeof openJoiner>;

/** Merges learners' collections, large ones in worker threads, so that other requests don't wait. */
export function openJoiner() {
  const pool = openWorkerPool<Task, Uint8Array>('./joining/worker.ts', { mostWorkers: WORKERS, mostOfCaller: 1 });
  const workFor =
    (learner: string): BodyWork =>
    (work, given) => {
      const bodies = Object.values(given).filter((body) => body instanceof Uint8Array);
      const sumOf = (parts: readonly { length: number }[]) => parts.reduce((sum, { length }) => sum + length, 0);
      const isShort = (texts: string[]) =>
        sumOf(texts) <= LONGEST_TEXTS_HERE && sumOf(texts.map((text) => text.split(','))) <= MOST_VALUES_HERE;
      // A compressed body may be short, although its text is long.
      return sumOf(bodies) <= LONGEST_TEXTS_HERE && isShort(bodies.map(textOfBody))
        ? workHere(work, given)
        : pool.run([work, given], { id: learner });
    };
  return { workFor, close: pool.close };
}
