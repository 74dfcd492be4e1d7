import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { comparer, DENSITIES, DIMENSIONS, type Compare } from './gaussians.ts';

// The acoustic model: typical spectra of each English phone (speech sound), which has three parts: beginning, middle
// and end.

export const MODEL_FILE = join(import.meta.dirname, 'acousticModel.bin');

export const PHONES = (
  '+NSN+ +SPN+ AA AE AH AO AW AY B CH D DH EH ER EY F G HH IH IY JH K L M N NG OW OY P R S SH SIL T TH UH UW V W Y ' +
  'Z ZH'
).split(' ');
export const SILENCE = PHONES.indexOf('SIL');
export const PARTS = 3;
/** The model has a state for each part of each phone. The states of phone `p` begin at `p * PARTS`. */
export const STATES = PHONES.length * PARTS;
/** Each frame has three groups of features (streams): the spectrum, its change, and how that change changes. */
export const STREAMS = 3;

export type Model = {
  /**
   * Compares one stream of a frame with what is typical of a phone. The first argument is `STREAMS * phone + stream`.
   */
  compare: Compare;
  /** The weight of each density in a state's mixture: [state][stream][density]. */
  weights: Float32Array;
  /**
   * The log-probability that a phone goes from one part to another between two frames: [phone][part][next part]. If the
   * next part is 3, the phone has ended.
   */
  transitions: Float32Array;
};

const WEIGHT_UNIT = -1024 * Math.log(1.0001);

export function readModel(): Model {
  const file = new Uint8Array(readFileSync(MODEL_FILE)).buffer; // copied, since `Float32Array` needs aligned bytes
  const lists = PHONES.length * STREAMS;
  let at = 0;
  const floats = (count: number) => new Float32Array(file, (at += count * 4) - count * 4, count);
  const bytes = (count: number) => new Uint8Array(file, (at += count) - count, count);
  const [meanRanges, varianceRanges] = [floats(lists * DIMENSIONS * 2), floats(lists * DIMENSIONS * 2)];
  const counts = floats(PHONES.length * PARTS * (PARTS + 1));
  const unpack = (ranges: Float32Array) =>
    Float32Array.from(bytes(lists * DENSITIES * DIMENSIONS), (byte, i) => {
      const range = (Math.floor(i / (DENSITIES * DIMENSIONS)) * DIMENSIONS + (i % DIMENSIONS)) * 2;
      const [low, high] = [ranges[range]!, ranges[range + 1]!];
      return low + (byte / 255) * (high - low);
    });
  const means = unpack(meanRanges);
  const variances = unpack(varianceRanges); // their logarithms
  const packedWeights = bytes(STREAMS * DENSITIES * STATES);

  const peaks = Float32Array.from({ length: lists * DENSITIES }, (_, density) => {
    const own = variances.subarray(density * DIMENSIONS, (density + 1) * DIMENSIONS);
    return -0.5 * own.reduce((sum, variance) => sum + variance + Math.log(2 * Math.PI), 0);
  });
  const rows = STREAMS * DENSITIES;
  const weights = Float32Array.from({ length: STATES * rows }, (_, i) =>
    Math.exp(packedWeights[(i % rows) * STATES + Math.floor(i / rows)]! * WEIGHT_UNIT),
  );
  const transitions = counts.map((count, i) => {
    const row = Math.floor(i / (PARTS + 1)) * (PARTS + 1);
    return Math.log(count / counts.subarray(row, row + PARTS + 1).reduce((sum, other) => sum + other, 0));
  });
  const precisions = variances.map((variance) => 0.5 * Math.exp(-variance));
  return { compare: comparer({ means, precisions, peaks }), weights, transitions };
}
