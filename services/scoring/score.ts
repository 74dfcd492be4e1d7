import { align, freeRun, type HeardSound } from './alignment.ts';
import { hasWrongSound, leadOfRivals } from './confusions.ts';
import type { ExpectedWord } from './expected.ts';
import { featuresOf, findSpeech, FRAMES_PER_SECOND, SAMPLE_RATE, spectraOf } from './mfccFeatures.ts';
import { likelihoods } from './likelihood.ts';
import { STATES, type Model } from './model.ts';
import { speakerSizeOf } from './speakerSize.ts';

/** All from 0 to 100. */
export type Scores = { total: number; fluency: number; completeness: number; words: number[] };

/** Long recordings are looked at less closely, so that nobody waits for a second. */
const LONG_SAMPLES = 14 * SAMPLE_RATE;

/** What can be said of a recording before anything is expected: how well each frame fits each state, and any sound. */
export type Heard = { fits: Float32Array; free: Float32Array; best: Float32Array; secondsLeftOut: number };

export function hear(model: Model, samples: Int16Array): Heard | undefined {
  const found = findSpeech(samples);
  if (!found) return undefined;
  const { speech, secondsLeftOut } = found;
  const spectra = spectraOf(speech);
  const features = featuresOf(spectra, speakerSizeOf(model, spectra));
  const fits = likelihoods(model, features, speech.length > LONG_SAMPLES ? 3 : 2);
  const best = new Float32Array(fits.length / STATES).fill(-Infinity);
  for (let i = 0; i < fits.length; i++) {
    const frame = Math.floor(i / STATES);
    if (fits[i]! > best[frame]!) best[frame] = fits[i]!;
  }
  return { fits, free: freeRun(model, fits), best, secondsLeftOut };
}

export const scoreReading = (model: Model, heard: Heard | undefined, expected: readonly ExpectedWord[]): Scores =>
  judge(model, heard, expected).scores;

/** The scores, and how likely it is that just this was said. */
export function judge(
  model: Model,
  heard: Heard | undefined,
  expected: readonly ExpectedWord[],
): { scores: Scores; likelihood: number } {
  const known = expected.filter(({ ways }) => ways.length);
  const alignment = heard && known.length ? align(model, heard.fits, known) : undefined;
  if (!alignment) {
    const scores = { total: 0, fluency: 0, completeness: 0, words: expected.map(() => 0) };
    return { scores, likelihood: -Infinity };
  }

  const qualities = alignment.words.map((sounds) => sounds.map((sound) => qualityOf(sound, heard!)));
  const sentence = mean(qualities.flatMap((sounds) => (sounds.length ? sounds : SKIPPED_WORD)));
  const areOthers = known.map((word, i) => {
    const sounds = qualities[i]!;
    // Only a word with a doubtful sound is compared with its rivals, which takes time.
    const rivals = sounds.some((quality) => quality < DOUBTFUL_SOUND) ? word.rivals?.() : undefined;
    if (!rivals?.length) return false;
    const lead = leadOfRivals(model, heard!.fits, { ...word, rivals }, alignment.words[i]!);
    return lead > LEAST_LEAD && doubtOf(sounds, sentence, lead) > MOST_DOUBT;
  });
  const scores = qualities.map((sounds, i) => {
    if (!sounds.length) return 0;
    const score = 100 / (1 + Math.exp(-1.3 * (mean(sounds) + 0.9 * sentence + MILDNESS)));
    if (areOthers[i]) return Math.min(score, OTHER_WORD);
    return hasWrongSound(model, heard!.fits, known[i]!, alignment.words[i]!) ? Math.min(score, WRONG_SOUND) : score;
  });
  const weights = known.map(({ ways }, i) => (qualities[i]!.length || ways[0]!.length) * (areOthers[i] ? 2 : 1));
  const total = sum(scores.map((score, i) => score * weights[i]!)) / sum(weights);
  // A piece that the dictionary can't pronounce gets the score of the whole.
  const words = expected.map((word) => (word.ways.length ? scores[known.indexOf(word)]! : total));
  const completeness = (100 * words.filter((score) => score >= 50).length) / words.length;
  // Whoever said something else may have said it fluently: that tells nothing of this text.
  const fluency = fluencyOf(alignment.words.flat(), heard!.secondsLeftOut) * Math.min(1, completeness / 50);
  return { scores: { total, fluency, completeness, words }, likelihood: alignment.likelihood };
}

/** Less of it makes all scores stricter, more makes them milder. */
const MILDNESS = 6.2;

/** The best score of a word with a sound that was clearly another one: the result marks it, and it still counts as said. */
const WRONG_SOUND = 65;

/** The best score of a word when another one was said. It weighs twice in the total, else nine right ones hide it. */
const OTHER_WORD = 30;
const DOUBTFUL_SOUND = -2.5;
/** By how much a rival has to be likelier (ln): what is nearest to the word itself, in an accent, was this word. */
const LEAST_LEAD = 10;
const MOST_DOUBT = 2;

/**
 * Whether it was another word: "paint" for "point" has three of four sounds right, so the worst sound counts, and by how
 * much a rival is likelier. Where the whole recording is bad, bad sounds tell less.
 */
function doubtOf(sounds: number[], sentence: number, lead: number): number {
  return 0.048 * Math.min(80, lead) - 0.29 * mean(sounds) - 0.285 * Math.min(...sounds) + 0.25 * sentence - 2;
}

const SKIPPED_WORD = [-7, -7, -7];

/** Goodness of pronunciation (GOP): 0 for a sound that fits as well as any could, -12 at worst. */
function qualityOf({ start, end, fit }: HeardSound, { free, best }: Heard): number {
  const against = (others: Float32Array) =>
    Math.min(0, Math.max(-12, (fit - sum(others.subarray(start, end))) / (end - start)));
  return (against(free) + against(best)) / 2;
}

/** Everybody begins gently and stretches the last syllable: in two words that is half of the time, in a sentence nothing. */
const EDGE_SECONDS = 0.35;

/** Sounds in a second, pauses included: learners who halt say 4, fluent ones 10. */
function fluencyOf(sounds: HeardSound[], secondsLeftOut: number): number {
  if (!sounds.length) return 0;
  const seconds = (sounds.at(-1)!.end - sounds[0]!.start) / FRAMES_PER_SECOND + secondsLeftOut;
  const rate = sounds.length / Math.max(0.1, seconds - EDGE_SECONDS);
  return 35 + 65 * Math.min(1, Math.max(0, (rate - 4) / 6));
}

const sum = (values: ArrayLike<number>) =>
  Array.prototype.reduce.call(values, (total, value) => total + value, 0) as number;
const mean = (values: number[]) => sum(values) / values.length;
