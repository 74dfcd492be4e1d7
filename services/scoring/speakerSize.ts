import { DIMENSIONS } from './gaussians.ts';
import { likelihoods } from './likelihood.ts';
import { featuresOf, FRAMES_PER_SECOND, SPEAKER_SIZES, type SpeakerSize, type Spectra } from './mfccFeatures.ts';
import { PARTS, PHONES, STATES, STREAMS, type Model } from './model.ts';

const LONGEST_FRAMES = 6 * FRAMES_PER_SECOND;
const MOMENTS = 30;
/** How much better the vowels must fit, in log-likelihood a frame, before another size than 1 is chosen. */
const LEAST_GAIN = 0.1;

/** Sizes above 1 are for speakers with a smaller mouth, such as children, whose vowels sound higher. */
const SMALLER = SPEAKER_SIZES.filter((size) => size > 1);
const LARGER = SPEAKER_SIZES.filter((size) => size < 1).toReversed();

const WIDTH = STREAMS * DIMENSIONS;
const VOWELS = [...PHONES.keys()].filter((phone) => /^[AEIOU]/.test(PHONES[phone]!));

/**
 * Finds the size of the speaker's mouth. The model knows adult voices, but children's vowels sound higher, so that
 * "school" would be taken for "steal". The right size is the one with which the loud frames are most like vowels.
 */
export function speakerSizeOf(model: Model, spectra: Spectra): SpeakerSize {
  const beginning = { ...spectra, frames: Math.min(spectra.frames, LONGEST_FRAMES) };
  const usual = featuresOf(beginning, 1);
  const moments = loudMoments(usual);
  const fitOf = (features: Float32Array) => fitOfVowels(model, features, moments);

  let best: { size: SpeakerSize; fit: number } = { size: 1, fit: fitOf(usual) };
  for (const sizes of [SMALLER, LARGER]) {
    for (const size of sizes) {
      const fit = fitOf(featuresOf(beginning, size));
      if (fit < best.fit + LEAST_GAIN) break;
      best = { size, fit };
    }
    if (best.size !== 1) break;
  }
  return best.size;
}

/** Frames from the loudest quarter, evenly spread. In softer ones, the noise of a bus may be louder than the vowel. */
function loudMoments(features: Float32Array): number[] {
  const loudness = (frame: number) => features[frame * WIDTH]!;
  const frames = Array.from({ length: features.length / WIDTH }, (_, frame) => frame);
  const loud = frames.toSorted((one, other) => loudness(other) - loudness(one)).slice(0, Math.ceil(frames.length / 4));
  loud.sort((one, other) => one - other);
  const count = Math.min(MOMENTS, loud.length);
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
      for (let part = 0; part < PARTS; part++) best = Math.max(best, fits[moment * STATES + vowel * PARTS + part]!);
    }
    sum += best;
  }
  return sum / moments.length;
}
