import { type BodyWork, workHere } from '../collections.ts';
import { textOfBody } from '../files.ts';
import { openWorkerPool } from '../workerPool.ts';

/** Reading and joining so much takes some 20 ms: less than the way to a thread and back. */
const LONGEST_TEXTS_HERE = 200_000;
/** As many as learners have in so long a text. Of nothing but "{},{}" five times as many fit in, and take half a second. */
const MOST_VALUES_HERE = 13_000;

/** One learner keeps one thread busy at most: whoever sends nonsense that takes long leaves the others free. */
const WORKERS = 3;

export type Task = Parameters<BodyWork>;

export type Joiner = ReturnType<typeof openJoiner>;

/** What is done with the bodies of a learner's collections; in threads of its own when it would hold up everybody else. */
export function openJoiner() {
  const pool = openWorkerPool<Task, Uint8Array>('./joining/worker.ts', { mostWorkers: WORKERS, mostOfCaller: 1 });
  const workFor =
    (learner: string): BodyWork =>
    (work, given) => {
      const bodies = Object.values(given).filter((body) => body instanceof Uint8Array);
      const sumOf = (parts: readonly { length: number }[]) => parts.reduce((sum, { length }) => sum + length, 0);
      const isShort = (texts: string[]) =>
        sumOf(texts) <= LONGEST_TEXTS_HERE && sumOf(texts.map((text) => text.split(','))) <= MOST_VALUES_HERE;
      // A packed body may be short, and its text long.
      return sumOf(bodies) <= LONGEST_TEXTS_HERE && isShort(bodies.map(textOfBody))
        ? workHere(work, given)
        : pool.run([work, given], { id: learner });
    };
  return { workFor, close: pool.close };
}
