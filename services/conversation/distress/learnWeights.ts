import { learner, shuffled } from '../learning/learner.ts';
import type { Weights } from '../learning/weights.ts';
import { BIAS, noWeights, placesOf, weigh } from './heaviness.ts';

const ROUNDS = 30;
/** Weight decay keeps a word that occurs only twice from deciding alone. */
const DECAY = 5e-4;
/**
 * Dropout: this share of a sentence's features is left out in each round, so that despair is heard without its one
 * clear word, too.
 */
const LEFT_OUT = 0.3;

type Example = { text: string; places: number[]; isHeavy: boolean };

/** Leaves out features by a random number with a seed, so that every machine makes the same weights. */
function withoutSome(places: readonly number[], seed: number): number[] {
  let random = seed;
  return places.filter(() => {
    random = (Math.imul(random, 1664525) + 1013904223) >>> 0;
    return random >= LEFT_OUT * 2 ** 32;
  });
}

/** Logistic regression. */
export function learnWeights(heavy: readonly string[], ordinary: readonly string[]): Weights {
  const examples: Example[] = [
    ...heavy.map((text) => ({ text, places: placesOf(text), isHeavy: true })),
    ...ordinary.map((text) => ({ text, places: placesOf(text), isHeavy: false })),
  ];
  const weights = noWeights();
  const move = learner(weights);
  for (let round = 1; round <= ROUNDS; round++)
    for (const { places: all, isHeavy, turn } of shuffled(round, examples)) {
      const places = withoutSome(all, turn);
      const error = 1 / (1 + Math.exp(-weigh(places, weights))) - Number(isHeavy);
      const share = error / Math.sqrt(places.length + 1);
      for (const place of places) move(place, share + DECAY * weights[place]!);
      move(BIAS, error);
    }
  return weights;
}
