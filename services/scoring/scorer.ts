import { availableParallelism } from 'node:os';
import { openHelper, type Helper } from '../helper.ts';
import type { ExpectedWord } from './expected.ts';
import type { Scores } from './score.ts';
import type { Answer, Task } from './worker.ts';

export type Scorer = {
  /** Starts a thread when there is none: called while the learner still speaks, it saves them the wait. */
  warmUp(): void;
  score(samples: Int16Array, expected: readonly ExpectedWord[]): Promise<Scores>;
  close(): void;
};

type Hand = { helper: Helper<Task, Answer>; jobs: number };

/** A class that reads at the same time is served by several. */
const MOST_WORKERS = Math.max(1, Math.min(4, availableParallelism() - 1));

/** Scores in threads of its own: half a second of figures would hold up every other request. */
export function openScorer(): Scorer {
  const hands: Hand[] = [];

  /** One without work, a new one, or the one with the least work. */
  function freeHand(): Hand {
    const [least] = hands.toSorted((one, other) => one.jobs - other.jobs);
    if (least && (!least.jobs || hands.length >= MOST_WORKERS)) return least;
    const hand: Hand = { helper: openHelper('./scoring/worker.ts'), jobs: 0 };
    hands.push(hand);
    return hand;
  }

  return {
    warmUp: () => freeHand().helper.warmUp(),
    async score(samples, expected) {
      const hand = freeHand();
      hand.jobs += 1;
      try {
        return (await hand.helper.ask({ samples, expected })).scores;
      } finally {
        hand.jobs -= 1;
      }
    },
    close() {
      for (const { helper } of hands) helper.close();
    },
  };
}
