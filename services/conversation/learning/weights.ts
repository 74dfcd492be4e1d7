export type Weights = Float32Array;

/** The hash function FNV-1a. */
export function hashOf(text: string): number {
  let hash = 0x811c9dc5;
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 0x01000193);
  return hash >>> 0;
}

// In `weights.txt` each weight is one character, from "$" for -4.5 to "~" for 4.5.
const SIGN_OF_ZERO = 81;
const STEPS = 10;
const MOST_STEPS = 45;
const LINE_LENGTH = 128;

export function writeWeights(weights: Weights): string[] {
  const signs = Array.from(weights, (weight) => {
    const steps = Math.max(-MOST_STEPS, Math.min(MOST_STEPS, Math.round(weight * STEPS)));
    return String.fromCharCode(SIGN_OF_ZERO + steps);
  }).join('');
  return signs.match(new RegExp(`.{${LINE_LENGTH}}`, 'g'))!;
}

export function readWeights(lines: readonly string[]): Weights {
  const signs = lines.join('');
  const weights = new Float32Array(signs.length);
  for (let at = 0; at < signs.length; at++) weights[at] = (signs.charCodeAt(at) - SIGN_OF_ZERO) / STEPS;
  return weights;
}
