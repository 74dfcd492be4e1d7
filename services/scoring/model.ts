import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { comparer, DENSITIES, DIMENSIONS, type Compare } from './gaussians.ts';

// The acoustic model is a hidden Markov model (HMM) with three states for each phoneme: its beginning, middle and end.

export const MODEL_FILE = join(import.meta.dirname, 'acousticModel.bin');

export const PHONEMES = (
  '+NSN+ +SPN+ AA AE AH AO AW AY B CH D DH EH ER EY F G HH IH IY JH K L M N NG OW OY P R S SH SIL T TH UH UW V W Y ' +
  'Z ZH'
).split(' ');
export const SILENCE = PHONEMES.indexOf('SIL');
export const PARTS = 3;
/** The states of phoneme `p` begin at `p * PARTS`. */
export const STATES = PHONEMES.length * PARTS;
/** The features of a frame come in three groups: coefficients, their deltas, and the deltas of the deltas. */
export const FEATURE_GROUPS = 3;

export type Model = {
  compare: Compare;
  /** The mixture weights of the densities: [state][group][density]. */
  weights: Float32Array;
  /** Log-probabilities of the HMM: [phoneme][part][next part]. Part 3 is the phoneme's end. */
  transitions: Float32Array;
};

const WEIGHT_UNIT = -1024 * Math.log(1.0001);

export function readModel(): Model {
  const file = new Uint8Array(readFileSync(MODEL_FILE)).buffer; // copied, since `Float32Array` needs aligned bytes
  const lists = PHONEMES.length * FEATURE_GROUPS;
  let at = 0;
  const floats = (count: number) => new Float32Array(file, (at += count * 4) - count * 4, count);
  const bytes = (count: number) => new Uint8Array(file, (at += count) - count, count);
  const [meanRanges, varianceRanges] = [floats(lists * DIMENSIONS * 2), floats(lists * DIMENSIONS * 2)];
  const counts = floats(PHONEMES.length * PARTS * (PARTS + 1));
  const unpack = (ranges: Float32Array) =>
    Float32Array.from(bytes(lists * DENSITIES * DIMENSIONS), (byte, i) => {
      const range = (Math.floor(i / (DENSITIES * DIMENSIONS)) * DIMENSIONS + (i % DIMENSIONS)) * 2;
      const [low, high] = [ranges[range]!, ranges[range + 1]!];
      return low + (byte / 255) * (high - low);
    });
  const means = unpack(meanRanges);
  const logVariances = unpack(varianceRanges);
  const packedWeights = bytes(FEATURE_GROUPS * DENSITIES * STATES);

  const peaks = Float32Array.from({ length: lists * DENSITIES }, (_, density) => {
    const own = logVariances.subarray(density * DIMENSIONS, (density + 1) * DIMENSIONS);
    return -0.5 * own.reduce((sum, logVariance) => sum + logVariance + Math.log(2 * Math.PI), 0);
  });
  const rows = FEATURE_GROUPS * DENSITIES;
  const weights = Float32Array.from({ length: STATES * rows }, (_, i) =>
    Math.exp(packedWeights[(i % rows) * STATES + Math.floor(i / rows)]! * WEIGHT_UNIT),
  );
  const transitions = counts.map((count, i) => {
    const row = Math.floor(i / (PARTS + 1)) * (PARTS + 1);
    return Math.log(count / counts.subarray(row, row + PARTS + 1).reduce((sum, other) => sum + other, 0));
  });
  const precisions = logVariances.map((logVariance) => 0.5 * Math.exp(-logVariance));
  return { compare: comparer({ means, precisions, peaks }), weights, transitions };
}
