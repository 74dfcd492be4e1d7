import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import type { ExpectedWord } from './expected.ts';
import type { Scores } from './score.ts';
import type { Answer, Task } from './worker.ts';

export type Scorer = {
  /** Starts a thread when there is none: called while the learner still speaks, it saves them the wait. */
  warmUp(): void;
  score(samples: Int16Array<ArrayBuffer>, expected: readonly ExpectedWord[]): Promise<Scores>;
  close(): void;
};

type Job = { resolve(scores: Scores): void; reject(error: Error): void };
type Hand = { worker: Worker; jobs: Map<number, Job> };

/** A class that reads at the same time is served by several. */
const MOST_WORKERS = Math.max(1, Math.min(4, availableParallelism() - 1));

/** Scores in threads of its own: half a second of figures would hold up every other request. */
export function openScorer(): Scorer {
  const hands = new Set<Hand>();
  let lastId = 0;

  function dismiss(hand: Hand, error: Error): void {
    hands.delete(hand);
    void hand.worker.terminate();
    for (const { reject } of hand.jobs.values()) reject(error);
    hand.jobs.clear();
  }

  function hire(): Hand {
    const hand: Hand = { worker: new Worker(new URL('./worker.ts', import.meta.url)), jobs: new Map() };
    hand.worker.unref(); // It never keeps the program alive.
    hand.worker.on('message', ({ id, scores }: Answer) => {
      hand.jobs.get(id)?.resolve(scores);
      hand.jobs.delete(id);
    });
    hand.worker.on('error', (error) => dismiss(hand, error as Error));
    hands.add(hand);
    return hand;
  }

  /** One without work, a new one, or the one with the least work. */
  function freeHand(): Hand {
    const [least] = [...hands].sort((one, other) => one.jobs.size - other.jobs.size);
    return least && (!least.jobs.size || hands.size >= MOST_WORKERS) ? least : hire();
  }

  return {
    warmUp: () => void freeHand(),
    score: (samples, expected) =>
      new Promise((resolve, reject) => {
        const { jobs, worker } = freeHand();
        const id = ++lastId;
        jobs.set(id, { resolve, reject });
        worker.postMessage({ id, samples, expected } satisfies Task, [samples.buffer]);
      }),
    close() {
      for (const hand of hands) dismiss(hand, new Error('The services are closing.'));
    },
  };
}
