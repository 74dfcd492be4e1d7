/*
 * Estimates how far a speaker's frequencies must be warped for their vowels to fit the acoustic
 * model best. The frames to judge are picked once, from features without warping, and each tried
 * factor is scored on those same frames, so that the average fits can be compared. The search
 * starts at 1 and walks upwards, then downwards only if no higher factor won, and a direction ends
 * at its first step with too little gain.
 */
import { DIMENSIONS } from './gaussians.ts';
import { likelihoods } from './likelihood.ts';
import { featuresOf, FRAMES_PER_SECOND, WARP_FACTORS, type WarpFactor, type Spectra } from './mfccFeatures.ts';
import { PARTS, PHONEMES, STATES, FEATURE_GROUPS, type Model } from './model.ts';

const LONGEST_FRAMES = 6 * FRAMES_PER_SECOND;
const MOMENTS = 30;
/** The smallest gain in log-likelihood per frame that is worth a change of the warp factor. */
const LEAST_GAIN = 0.1;

const HIGHER = WARP_FACTORS.filter((factor) => factor > 1);
const LOWER = WARP_FACTORS.filter((factor) => factor < 1).toReversed();

const WIDTH = FEATURE_GROUPS * DIMENSIONS;
const VOWELS = [...PHONEMES.keys()].filter((phoneme) => /^[AEIOU]/.test(PHONEMES[phoneme]!));

/** Finds the factor by which the speaker's frequencies differ from the model's, using the loudest vowels. */
export function warpFactorOf(model: Model, spectra: Spectra): WarpFactor {
  const beginning = { ...spectra, frames: Math.min(spectra.frames, LONGEST_FRAMES) };
  const usual = featuresOf(beginning, 1);
  const moments = loudMoments(usual);
  const fitOf = (features: Float32Array) => fitOfVowels(model, features, moments);

  let best: { factor: WarpFactor; fit: number } = { factor: 1, fit: fitOf(usual) };
  for (const factors of [HIGHER, LOWER]) {
    for (const factor of factors) {
      const fit = fitOf(featuresOf(beginning, factor));
      // With fits of -50, -49.8 and -49.75 in a row, the second factor wins: it gains 0.2, and the
      // third only 0.05 more.
      if (fit < best.fit + LEAST_GAIN) break;
      best = { factor, fit };
    }
    if (best.factor !== 1) break;
  }
  return best.factor;
}

/** Uses only the loudest quarter of the frames, since noise covers softer vowels. */
function loudMoments(features: Float32Array): number[] {
  const loudness = (frame: number) => features[frame * WIDTH]!;
  const frames = Array.from({ length: features.length / WIDTH }, (_, frame) => frame);
  const loud = frames.toSorted((one, other) => loudness(other) - loudness(one)).slice(0, Math.ceil(frames.length / 4));
  loud.sort((one, other) => one - other);
  const count = Math.min(MOMENTS, loud.length);
  // Spreads the picks over the whole recording: of 100 loud frames, pick 1 is at index 3 and pick
  // 29 at index 96.
  return Array.from({ length: count }, (_, i) => loud[Math.floor((i * loud.length) / count)]!);
}

function fitOfVowels(model: Model, features: Float32Array, moments: number[]): number {
  const chosen = new Float32Array(moments.length * WIDTH);
  for (const [i, frame] of moments.entries())
    chosen.set(features.subarray(frame * WIDTH, (frame + 1) * WIDTH), i * WIDTH);
  const fits = likelihoods(model, chosen, 1, VOWELS);
  let sum = 0;
  for (let moment = 0; moment < moments.length; moment++) {
    let best = -Infinity;
    for (const vowel of VOWELS) {
      // A frame counts with its best part of any vowel, since nothing here says which one was
      // spoken.
      for (let part = 0; part < PARTS; part++) best = Math.max(best, fits[moment * STATES + vowel * PARTS + part]!);
    }
    sum += best;
  }
  return sum / moments.length;
}
