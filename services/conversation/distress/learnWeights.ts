import { hashOf, type Weights } from '../learning/weights.ts';
import { BIAS, noWeights, placesOf, weigh } from './heaviness.ts';

const ROUNDS = 30;
const STEP = 0.5;
/** Keeps a word that was seen twice from deciding alone. */
const DECAY = 5e-4;
/** The share of a sentence that is left out in each round (dropout): a cry has to be heard without its one clear word, too. */
const LEFT_OUT = 0.3;

type Example = { text: string; places: number[]; isHeavy: boolean };

/** Another order in each round. It depends on the sentences alone, so that a new one among them changes few weights. */
const inOrderOf = (round: number, examples: readonly Example[]) =>
  examples
    .map((example) => ({ ...example, turn: hashOf(`${round} ${example.text}`) }))
    .sort((one, other) => one.turn - other.turn);

/** Leaves out the same traces on every machine. */
function withoutSome(places: readonly number[], seed: number): number[] {
  let random = seed;
  return places.filter(() => {
    random = (Math.imul(random, 1664525) + 1013904223) >>> 0;
    return random >= LEFT_OUT * 2 ** 32;
  });
}

/** Logistic regression, each weight with a step of its own that shrinks as it is seen (Adagrad). */
export function learnWeights(heavy: readonly string[], ordinary: readonly string[]): Weights {
  const examples: Example[] = [
    ...heavy.map((text) => ({ text, places: placesOf(text), isHeavy: true })),
    ...ordinary.map((text) => ({ text, places: placesOf(text), isHeavy: false })),
  ];
  const weights = noWeights();
  const moved = noWeights().fill(0.01);
  const move = (place: number, slope: number) => {
    moved[place]! += slope ** 2;
    weights[place]! -= (STEP * slope) / Math.sqrt(moved[place]!);
  };
  for (let round = 1; round <= ROUNDS; round++)
    for (const { places: all, isHeavy, turn } of inOrderOf(round, examples)) {
      const places = withoutSome(all, turn);
      const error = 1 / (1 + Math.exp(-weigh(places, weights))) - Number(isHeavy);
      const share = error / Math.sqrt(places.length + 1);
      for (const place of places) move(place, share + DECAY * weights[place]!);
      move(BIAS, error);
    }
  return weights;
}
