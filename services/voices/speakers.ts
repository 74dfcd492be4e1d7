/*
 * Spreads speaking tasks over worker threads, one task per thread at a time. `speak` queues a job,
 * and `next` gives the oldest one to an idle thread or a new one. An answer settles the job and
 * calls `next` again, while a timeout, error or exit goes through `dismiss`, which rejects the job
 * and frees the place. The threads share one compiled program, loaded for the first job.
 */
import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import { loadFlite } from './flite.ts';
import type { Wish } from './speech.ts';
import type { Answer, Task } from './worker.ts';

/** The longest text takes 1 s; the app waits 10 s for a recording. */
const TASK_TIMEOUT_MS = 8000;
/** Each takes 50 MB. One core stays for everything else. */
const MOST_WORKERS = Math.max(1, Math.min(3, availableParallelism() - 1));

type Job = { task: Task; resolve(recording: Uint8Array): void; reject(error: Error): void };
/**
 * Without a `job`, the thread is idle.
 */
type Hand = { worker: Worker; job?: Job; timeout?: NodeJS.Timeout };

export type Speakers = {
  speak(wish: Wish): Promise<Uint8Array>;
  close(): Promise<void>;
};

/** Worker threads that speak, started when there is something to say. One that hangs or dies is replaced. */
export function openSpeakers({
  workerFile = new URL('./worker.ts', import.meta.url),
  timeoutMs = TASK_TIMEOUT_MS,
  mostWorkers = MOST_WORKERS,
} = {}): Speakers {
  const hands = new Set<Hand>();
  const waiting: Job[] = [];
  let program: Promise<WebAssembly.Module> | undefined;
  let lastId = 0;
  let isClosed = false;

  function dismiss(hand: Hand, error: Error) {
    // Ending a thread also fires its `exit` event, so a second call for the same hand must do
    // nothing.
    if (!hands.delete(hand)) return;
    clearTimeout(hand.timeout);
    void hand.worker.terminate();
    hand.job?.reject(error);
    void next();
  }

  function hire(module: WebAssembly.Module): Hand {
    const hand: Hand = { worker: new Worker(workerFile, { workerData: module }) };
    hand.worker.on('message', ({ id, recording, error }: Answer) => {
      const { job } = hand;
      if (job?.task.id !== id) return;
      clearTimeout(hand.timeout);
      hand.job = undefined;
      hand.worker.unref();
      if (error === undefined) job.resolve(recording ?? new Uint8Array());
      else job.reject(new Error(error));
      void next();
    });
    hand.worker.on('error', (error) => dismiss(hand, error as Error));
    hand.worker.on('exit', () => dismiss(hand, new Error('The speaking thread ended.')));
    hands.add(hand);
    return hand;
  }

  async function next() {
    const module = await (program ??= loadFlite());
    const free = [...hands].find(({ job }) => !job);
    // Nothing below awaits, so two calls can't take the same hand or job. With `mostWorkers` at 3
    // and three busy threads, a fourth job stays queued until one of them answers or is dismissed.
    if (isClosed || !waiting.length || (!free && hands.size >= mostWorkers)) return;
    const hand = free ?? hire(module);
    const job = waiting.shift()!;
    hand.job = job;
    hand.timeout = setTimeout(() => dismiss(hand, new Error('Speaking took too long.')), timeoutMs);
    // An idle thread doesn't keep the program alive, one that speaks does.
    hand.worker.ref();
    hand.worker.postMessage(job.task);
  }

  return {
    speak: (wish) =>
      new Promise((resolve, reject) => {
        if (isClosed) return reject(new Error('The services are closing.'));
        waiting.push({ task: { id: ++lastId, wish }, resolve, reject });
        next().catch(reject);
      }),
    async close() {
      // Set first, so that the `next` calls made by `dismiss` start no new threads.
      isClosed = true;
      const error = new Error('The services are closing.');
      for (const job of waiting.splice(0)) job.reject(error);
      for (const hand of hands) dismiss(hand, error);
    },
  };
}
