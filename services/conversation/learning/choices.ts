import { adagrad, shuffled } from './training.ts';
import { hashOf, type Weights } from './weights.ts';

type Features = {
  seed: number;
  featureHashes: readonly number[];
  isOfOneQuestion?: boolean;
};
export type Option = readonly Features[];

/** `weights` has a power of two of places. Two features can share one, which hardly matters while many are free. */
const placeOf = (seed: number, hash: number, weights: Weights): number =>
  Math.imul(seed ^ hash, 0x9e3779b1) >>> (Math.clz32(weights.length) + 1);

export const hashAll = (features: readonly string[]): number[] => features.map((feature) => hashOf(feature));

/** The probability of each option (softmax). */
export function probabilitiesOf(options: readonly Option[], weights: Weights): number[] {
  const sums = options.map((option) => {
    let [sum, count] = [0, 1];
    for (const { seed, featureHashes } of option) {
      for (const hash of featureHashes) sum += weights[placeOf(seed, hash, weights)]!;
      count += featureHashes.length;
    }
    return Math.exp(sum / Math.sqrt(count));
  });
  const all = sums.reduce((one, other) => one + other);
  return sums.map((sum) => sum / all);
}

/** A training example. */
export type Case = { text: string; options: readonly Option[]; rightIndex: number };

const ROUNDS = 12;
/** Weight decay, against overfitting to rare words. */
const DECAY = 3e-4;
const DROPOUT = 0.1;
const LEAST_ERROR = 1e-3;

/** Softmax regression. */
export function learnChoices(cases: readonly Case[], places: number): Weights {
  const weights: Weights = new Float32Array(places);
  const move = adagrad(weights);
  const learnFrom = (option: Option, error: number) => {
    const share = error / Math.sqrt(option.reduce((count, { featureHashes }) => count + featureHashes.length, 1));
    for (const { seed, featureHashes } of option)
      for (const hash of featureHashes) {
        const place = placeOf(seed, hash, weights);
        move(place, share + DECAY * weights[place]!);
      }
  };
  for (let round = 1; round <= ROUNDS; round++)
    for (const { example, turn } of shuffled(round, cases)) {
      const { options: all, rightIndex } = example;
      const isDropped = turn % 1000 < DROPOUT * 1000;
      const options = isDropped ? all.map((option) => option.filter(({ isOfOneQuestion }) => !isOfOneQuestion)) : all;
      for (const [at, chance] of probabilitiesOf(options, weights).entries()) {
        const error = chance - Number(at === rightIndex);
        if (Math.abs(error) >= LEAST_ERROR) learnFrom(options[at]!, error);
      }
    }
  return weights;
}
