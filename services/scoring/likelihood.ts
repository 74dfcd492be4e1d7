/*
 * Rates how well each frame of features fits the states of the given phonemes. The three feature
 * groups are compared one by one, and their logarithms add up in the same cell of the result, so
 * states of phonemes not asked for stay 0. For each comparison only the four best densities count;
 * findBestDensities writes them into two buffers that the next call overwrites.
 */
import { DENSITIES, DIMENSIONS } from './gaussians.ts';
import { PARTS, PHONEMES, STATES, FEATURE_GROUPS, type Model } from './model.ts';

const BEST_DENSITIES = 4;

/** The log-likelihood of each HMM state in each frame: [frame][state]. */
export function likelihoods(
  { compare, weights }: Model,
  features: Float32Array,
  step: number,
  phonemes: Iterable<number> = PHONEMES.keys(),
): Float32Array {
  const count = features.length / (FEATURE_GROUPS * DIMENSIONS);
  const result = new Float32Array(count * STATES);
  const places = new Int32Array(BEST_DENSITIES);
  const values = new Float64Array(BEST_DENSITIES);
  // Phonemes in the outer loop, since the data of one phoneme fits into the processor's cache.
  for (const phoneme of phonemes) {
    for (let group = 0; group < FEATURE_GROUPS; group++) {
      const list = phoneme * FEATURE_GROUPS + group;
      for (let frame = 0; frame < count; frame += step) {
        findBestDensities(compare(list, features, (frame * FEATURE_GROUPS + group) * DIMENSIONS), places, values);
        // The highest logarithm is taken out before Math.exp and added back below, since
        // exponentials of very low logarithms would all round to 0 and make the sum's logarithm
        // -Infinity.
        let top = -Infinity;
        for (let i = 0; i < BEST_DENSITIES; i++) top = Math.max(top, values[i]!);
        for (let i = 0; i < BEST_DENSITIES; i++) values[i] = Math.exp(values[i]! - top);
        for (let state = phoneme * PARTS; state < (phoneme + 1) * PARTS; state++) {
          const row = (state * FEATURE_GROUPS + group) * DENSITIES;
          let sum = 0;
          for (let i = 0; i < BEST_DENSITIES; i++) sum += values[i]! * weights[row + places[i]!]!;
          const place = frame * STATES + state;
          result[place] = result[place]! + top + Math.log(sum);
        }
      }
    }
  }
  // Each frame that was skipped gets the values of the frame before, since spectra change slowly.
  for (let frame = 0; frame < count; frame++) {
    // Must run upwards: with a step of 3, frame 1 copies frame 0, and frame 2 then copies the
    // filled frame 1.
    if (frame % step) result.copyWithin(frame * STATES, (frame - 1) * STATES, frame * STATES);
  }
  return result;
}

function findBestDensities(fits: Float32Array, places: Int32Array, values: Float64Array): void {
  values.fill(-Infinity);
  let worst = 0;
  let lowest = -Infinity;
  for (let density = 0; density < DENSITIES; density++) {
    const fit = fits[density]!;
    if (fit <= lowest) continue;
    values[worst] = fit;
    places[worst] = density;
    // The slot to replace next is searched again, so the four stay unsorted.
    worst = 0;
    for (let i = 1; i < BEST_DENSITIES; i++) if (values[i]! < values[worst]!) worst = i;
    lowest = values[worst]!;
  }
}
