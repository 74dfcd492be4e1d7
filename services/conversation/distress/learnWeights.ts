import { BIAS, tracesIn, weigh, type Weights } from './heaviness.ts';

const ROUNDS = 20;
const STEP = 0.5;
/** Keeps a word that was seen twice from deciding alone. */
const DECAY = 1e-4;
const LEAST_SEEN = 2;

type Example = { text: string; traces: string[]; isHeavy: boolean };

/** FNV-1a */
function hashOf(text: string): number {
  let hash = 0x811c9dc5;
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 0x01000193);
  return hash >>> 0;
}

/** Each round in another order, in which a sentence has its place whatever the others are: one more changes few weights. */
const inOrderOf = (round: number, examples: readonly Example[]): Example[] =>
  examples
    .map((example) => ({ example, place: hashOf(`${round} ${example.text}`) }))
    .sort((one, other) => one.place - other.place)
    .map(({ example }) => example);

/** Logistic regression, each trace with a step of its own that shrinks as it is seen (Adagrad). */
export function learnWeights(heavy: readonly string[], ordinary: readonly string[]): Weights {
  const seen = new Map<string, number>();
  const examples: Example[] = [
    ...heavy.map((text) => ({ text, traces: tracesIn(text), isHeavy: true })),
    ...ordinary.map((text) => ({ text, traces: tracesIn(text), isHeavy: false })),
  ];
  for (const trace of examples.flatMap(({ traces }) => traces)) seen.set(trace, (seen.get(trace) ?? 0) + 1);
  const weights = new Map([...seen].filter(([, times]) => times >= LEAST_SEEN).map(([trace]) => [trace, 0]));
  weights.set(BIAS, 0);
  const moved = new Map<string, number>();

  const move = (trace: string, slope: number) => {
    const sum = (moved.get(trace) ?? 0.01) + slope ** 2;
    moved.set(trace, sum);
    weights.set(trace, weights.get(trace)! - (STEP * slope) / Math.sqrt(sum));
  };
  for (let round = 1; round <= ROUNDS; round++)
    for (const { traces, isHeavy } of inOrderOf(round, examples)) {
      const error = 1 / (1 + Math.exp(-weigh(traces, weights))) - Number(isHeavy);
      const share = error / Math.sqrt(traces.length + 1);
      for (const trace of traces) if (weights.has(trace)) move(trace, share + DECAY * weights.get(trace)!);
      move(BIAS, error);
    }
  return weights;
}
