import { adagrad, shuffled } from '../learning/training.ts';
import type { Weights } from '../learning/weights.ts';
import { BIAS_PLACE, noWeights, placesOf, weigh } from './distressScore.ts';

const ROUNDS = 30;
/** Weight decay, against overfitting to rare words. */
const DECAY = 5e-4;
/** Dropout, so that distress is also recognised without its key words. */
const DROPOUT = 0.3;

type Example = { text: string; places: number[]; isDistress: boolean };

/** Leaves out random features of a sentence. The seeded generator (LCG) makes every machine learn the same weights. */
function withDropout(places: readonly number[], seed: number): number[] {
  let random = seed;
  return places.filter(() => {
    random = (Math.imul(random, 1664525) + 1013904223) >>> 0;
    return random >= DROPOUT * 2 ** 32;
  });
}

/** Logistic regression. */
export function learnWeights(distress: readonly string[], ordinary: readonly string[]): Weights {
  const examples: Example[] = [
    ...distress.map((text) => ({ text, places: placesOf(text), isDistress: true })),
    ...ordinary.map((text) => ({ text, places: placesOf(text), isDistress: false })),
  ];
  const weights = noWeights();
  const move = adagrad(weights);
  for (let round = 1; round <= ROUNDS; round++)
    for (const { example, turn } of shuffled(round, examples)) {
      const { isDistress } = example;
      const places = withDropout(example.places, turn);
      const error = 1 / (1 + Math.exp(-weigh(places, weights))) - Number(isDistress);
      const share = error / Math.sqrt(places.length + 1);
      for (const place of places) move(place, share + DECAY * weights[place]!);
      move(BIAS_PLACE, error);
    }
  return weights;
}
