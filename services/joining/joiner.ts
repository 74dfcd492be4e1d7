import { type TextWork, textWorks } from '../collections.ts';
import { textOfBody } from '../files.ts';
import { openWorkerPool } from '../workerPool.ts';

/** Reading and joining so much takes some 20 ms: less than the way to a thread and back. */
const LONGEST_TEXTS_HERE = 200_000;
/** As many as learners have in so long a text. Of nothing but "{},{}" five times as many fit in, and take half a second. */
const MOST_VALUES_HERE = 13_000;

/** One learner keeps one thread busy at most: whoever sends nonsense that takes long leaves the others free. */
const WORKERS = 3;

export type Task = [work: keyof typeof textWorks, texts: object];

export const mapTexts = (texts: object, change: (value: unknown) => unknown): object =>
  Object.fromEntries(Object.entries(texts).map(([name, value]) => [name, change(value)]));

export type Joiner = ReturnType<typeof openJoiner>;

/** What is done with the texts of a learner's collections; in threads of its own when it would hold up everybody else. */
export function openJoiner() {
  const pool = openWorkerPool<Task, Uint8Array>('./joining/worker.ts', { mostWorkers: WORKERS, mostOfCaller: 1 });
  const workFor =
    (learner: string): TextWork =>
    (work, texts) => {
      const given = Object.values(texts).filter((text) => typeof text === 'string');
      const sumOf = (figure: (text: string) => number) => given.reduce((sum, text) => sum + figure(text), 0);
      const isLong =
        sumOf((text) => text.length) > LONGEST_TEXTS_HERE || sumOf((text) => text.split(',').length) > MOST_VALUES_HERE;
      if (!isLong) return textWorks[work](texts as never);
      // As bytes, two years of work get to a thread and back in a tenth of the time, in which everybody waits.
      const bytes = mapTexts(texts, (value) => (typeof value === 'string' ? Buffer.from(value) : value));
      return pool.run([work, bytes], { id: learner }).then(textOfBody);
    };
  return { workFor, close: pool.close };
}
