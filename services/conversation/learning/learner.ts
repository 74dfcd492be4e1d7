import { hashOf, type Weights } from './weights.ts';

const STEP = 0.5;

/** Adagrad: each weight has its own step size, which shrinks with every change. */
export function learner(weights: Weights) {
  const moved = new Float32Array(weights.length).fill(0.01);
  return (place: number, slope: number) => {
    moved[place]! += slope ** 2;
    weights[place]! -= (STEP * slope) / Math.sqrt(moved[place]!);
  };
}

/**
 * Shuffles the examples for each round, by a hash of their text: a new example then doesn't change the order of the
 * others.
 */
export const shuffled = <Example extends { text: string }>(round: number, examples: readonly Example[]) =>
  examples
    .map((example) => ({ ...example, turn: hashOf(`${round} ${example.text}`) }))
    .sort((one, other) => one.turn - other.turn);
