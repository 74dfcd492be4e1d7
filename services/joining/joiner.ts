import { type BodyWork, workHere } from '../collections.ts';
import { textOfBody } from '../files.ts';
import { openWorkerPool } from '../workerPool.ts';

/** In bytes. Reading and joining so much takes some 20 ms: less than the way to a thread and back. */
const LONGEST_BODIES_HERE = 200_000;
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
      const sumOf = (figure: (body: Uint8Array) => number) => bodies.reduce((sum, body) => sum + figure(body), 0);
      const isLong =
        sumOf((body) => body.length) > LONGEST_BODIES_HERE ||
        sumOf((body) => textOfBody(body).split(',').length) > MOST_VALUES_HERE;
      return isLong ? pool.run([work, given], { id: learner }) : workHere(work, given);
    };
  return { workFor, close: pool.close };
}
