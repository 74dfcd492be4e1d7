import { type TextWork, textWorks } from '../collections.ts';
import { openWorkerPool } from '../workerPool.ts';

/** Reading and joining so much takes some 20 ms: less than the way to a thread and back. */
const LONGEST_TEXTS_HERE = 200_000;

/** One learner keeps one of them busy at most: whoever sends nonsense that takes long leaves the others free. */
const WORKERS = 3;

export type Task = [work: keyof typeof textWorks, texts: object];

export type Joiner = ReturnType<typeof openJoiner>;

/** What is done with the texts of a learner's collections; in threads of its own when it would hold up everybody else. */
export function openJoiner() {
  const pool = openWorkerPool<Task, string>('./joining/worker.ts', { mostWorkers: WORKERS, mostOfCaller: 1 });
  const workFor =
    (learner: string): TextWork =>
    (work, texts) => {
      const length = Object.values(texts).reduce<number>((sum, text) => sum + (text?.length ?? 0), 0);
      return length > LONGEST_TEXTS_HERE ? pool.run([work, texts], { id: learner }) : textWorks[work](texts as never);
    };
  return { workFor, close: pool.close };
}
