import { learner, shuffled } from './learner.ts';
import { hashOf, type Weights } from './weights.ts';

type Feature = {
  /** Such as the hash of a reply: the same word has a different weight for each seed. */
  seed: number;
  /** The features of the sentence, such as its words, as hashes. */
  traces: readonly number[];
  /** The weights are for a single question of the coach, so training sometimes leaves them out (`AS_IF_NEW`). */
  isOwn?: boolean;
};
export type Option = readonly Feature[];

const BITS = 20;
const PLACES = 2 ** BITS;

/** The index of a weight in the hash table. Collisions are rare and hardly matter. */
const placeOf = (seed: number, trace: number): number => Math.imul(seed ^ trace, 0x9e3779b1) >>> (32 - BITS);

export const hashAll = (traces: readonly string[]): number[] => traces.map((trace) => hashOf(trace));

/** How likely each option is the right one: together 1 (softmax). */
export function likelihoods(options: readonly Option[], weights: Weights): number[] {
  const sums = options.map((option) => {
    let [sum, count] = [0, 1];
    for (const { seed, traces } of option) {
      for (const trace of traces) sum += weights[placeOf(seed, trace)]!;
      count += traces.length;
    }
    return Math.exp(sum / Math.sqrt(count));
  });
  const all = sums.reduce((one, other) => one + other);
  return sums.map((sum) => sum / all);
}

/** A sentence, and which of the options is right for it. */
export type Case = { text: string; options: readonly Option[]; right: number };

const ROUNDS = 12;
/** Weight decay keeps a word that occurs only twice from deciding alone. */
const DECAY = 3e-4;
/** In this share of cases the question's own weights are left out, to learn how to reply to new questions as well. */
const AS_IF_NEW = 0.1;
const LEAST_ERROR = 1e-3;

/** Softmax regression. */
export function learnChoices(cases: readonly Case[]): Weights {
  const weights: Weights = new Float32Array(PLACES);
  const move = learner(weights);
  const learnFrom = (option: Option, error: number) => {
    const share = error / Math.sqrt(option.reduce((count, { traces }) => count + traces.length, 1));
    for (const { seed, traces } of option)
      for (const trace of traces) {
        const place = placeOf(seed, trace);
        move(place, share + DECAY * weights[place]!);
      }
  };
  for (let round = 1; round <= ROUNDS; round++)
    for (const { options: all, right, turn } of shuffled(round, cases)) {
      const isAsIfNew = turn % 1000 < AS_IF_NEW * 1000;
      const options = isAsIfNew ? all.map((option) => option.filter(({ isOwn }) => !isOwn)) : all;
      for (const [at, chance] of likelihoods(options, weights).entries()) {
        const error = chance - Number(at === right);
        if (Math.abs(error) >= LEAST_ERROR) learnFrom(options[at]!, error);
      }
    }
  return weights;
}
