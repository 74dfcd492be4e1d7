import { DENSITIES, DIMENSIONS } from './gaussians.ts';
import { PARTS, PHONES, STATES, STREAMS, type Model } from './model.ts';

const BEST = 4;

/**
 * The log-likelihood of each state (a Gaussian mixture) in each frame: [frame][state]. Spectra change slowly, so only
 * every `step`th frame is calculated, and copied to the next ones. Only states of the given phones are calculated.
 */
export function likelihoods(
  { compare, weights }: Model,
  features: Float32Array,
  step: number,
  phones: Iterable<number> = PHONES.keys(),
): Float32Array {
  const count = features.length / (STREAMS * DIMENSIONS);
  const result = new Float32Array(count * STATES);
  const places = new Int32Array(BEST);
  const values = new Float64Array(BEST);
  // Compares all frames with one phone (speech sound) before the next phone, because the data of a single phone fits
  // into the processor's cache.
  for (const phone of phones) {
    for (let stream = 0; stream < STREAMS; stream++) {
      const list = phone * STREAMS + stream;
      for (let frame = 0; frame < count; frame += step) {
        findBest(compare(list, features, (frame * STREAMS + stream) * DIMENSIONS), places, values);
        let top = -Infinity;
        for (let i = 0; i < BEST; i++) top = Math.max(top, values[i]!);
        for (let i = 0; i < BEST; i++) values[i] = Math.exp(values[i]! - top);
        for (let state = phone * PARTS; state < (phone + 1) * PARTS; state++) {
          const row = (state * STREAMS + stream) * DENSITIES;
          let sum = 0;
          for (let i = 0; i < BEST; i++) sum += values[i]! * weights[row + places[i]!]!;
          const place = frame * STATES + state;
          result[place] = result[place]! + top + Math.log(sum);
        }
      }
    }
  }
  for (let frame = 0; frame < count; frame++) {
    if (frame % step) result.copyWithin(frame * STATES, (frame - 1) * STATES, frame * STATES);
  }
  return result;
}

/** Finds the `BEST` densities that fit best, in any order. */
function findBest(fits: Float32Array, places: Int32Array, values: Float64Array): void {
  values.fill(-Infinity);
  let worst = 0;
  let lowest = -Infinity;
  for (let density = 0; density < DENSITIES; density++) {
    const fit = fits[density]!;
    if (fit <= lowest) continue;
    values[worst] = fit;
    places[worst] = density;
    worst = 0;
    for (let i = 1; i < BEST; i++) if (values[i]! < values[worst]!) worst = i;
    lowest = values[worst]!;
  }
}
