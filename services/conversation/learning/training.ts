import { hashOf, type Weights } from './weights.ts';

const STEP = 0.5;

export function adagrad(weights: Weights) {
  const moved = new Float32Array(weights.length).fill(0.01);
  return (place: number, slope: number) => {
    moved[place]! += slope ** 2;
    weights[place]! -= (STEP * slope) / Math.sqrt(moved[place]!);
  };
}

/** Sorts by hash, so that a new example doesn't change the order of the others. */
export const shuffled = <Example extends { text: string }>(round: number, examples: readonly Example[]) =>
  examples
    .map((example) => ({ example, turn: hashOf(`${round} ${example.text}`) }))
    .sort((one, other) => one.turn - other.turn);
