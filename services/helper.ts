import { parentPort, Worker } from 'node:worker_threads';

/** Loading the grammar program included. */
const TASK_TIMEOUT_MS = 30_000;

export type Helper<Task, Result> = { ask(task: Omit<Task, 'id'>): Promise<Result>; warmUp(): void; close(): void };

/**
 * One thread that answers one question after the other, started when first needed. One that dies is replaced. Its file
 * is named from this folder, and calls `answerTasks`.
 */
export function openHelper<Task extends { id: number }, Result extends { id: number; error?: string }>(
  file: string,
): Helper<Task, Result> {
  const waiting = new Map<number, { resolve(result: Result): void; reject(error: Error): void }>();
  let worker: Worker | undefined;
  let lastId = 0;

  function dismiss(error: Error): void {
    void worker?.terminate();
    worker = undefined;
    for (const { reject } of waiting.values()) reject(error);
    waiting.clear();
  }

  function start(): Worker {
    if (worker) return worker;
    const started = new Worker(new URL(file, import.meta.url));
    started.unref(); // It never keeps the program alive.
    started.on('message', (result: Result) => {
      const { resolve, reject } = waiting.get(result.id) ?? {};
      waiting.delete(result.id);
      if (result.error === undefined) resolve?.(result);
      else reject?.(new Error(result.error));
    });
    started.on('error', (error) => worker === started && dismiss(error as Error));
    return (worker = started);
  }

  return {
    warmUp: () => void start(),
    ask(task) {
      const id = ++lastId;
      return new Promise<Result>((resolve, reject) => {
        const timeout = setTimeout(() => dismiss(new Error(`${file} took too long.`)), TASK_TIMEOUT_MS);
        const end = () => clearTimeout(timeout);
        waiting.set(id, {
          resolve: (result) => (end(), resolve(result)),
          reject: (error) => (end(), reject(error)),
        });
        start().postMessage({ ...task, id });
      });
    },
    close: () => dismiss(new Error('The services are closing.')),
  };
}

/** In the thread: answers each task with what `work` makes of it, or with what went wrong. */
export function answerTasks<Task extends { id: number }, Result extends { id: number; error?: string }>(
  work: (task: Task) => Promise<Omit<Result, 'id'>>,
): void {
  parentPort?.on('message', async (task: Task) => {
    const result = await work(task).catch((error: unknown) => ({
      error: error instanceof Error ? error.message : String(error),
    }));
    parentPort?.postMessage({ id: task.id, ...result });
  });
}
