import { hashOf, type Weights } from './weights.ts';

const STEP = 0.5;

/** Moves each weight in steps of its own, which shrink as it is seen (Adagrad). */
export function learner(weights: Weights) {
  const moved = new Float32Array(weights.length).fill(0.01);
  return (place: number, slope: number) => {
    moved[place]! += slope ** 2;
    weights[place]! -= (STEP * slope) / Math.sqrt(moved[place]!);
  };
}

/** Another order in each round. It depends on the sentences alone, so that a new one among them changes few weights. */
export const shuffled = <Example extends { text: string }>(round: number, examples: readonly Example[]) =>
  examples
    .map((example) => ({ ...example, turn: hashOf(`${round} ${example.text}`) }))
    .sort((one, other) => one.turn - other.turn);
