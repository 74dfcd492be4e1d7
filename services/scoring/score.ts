import { align, freeRun, type HeardSound } from './alignment.ts';
import { hasWrongSound, leadOfRivals } from './confusions.ts';
import type { ExpectedWord } from './expected.ts';
import { featuresOf, findSpeech, FRAMES_PER_SECOND, SAMPLE_RATE, spectraOf } from './mfccFeatures.ts';
import { likelihoods } from './likelihood.ts';
import { STATES, type Model } from './model.ts';
import { speakerSizeOf } from './speakerSize.ts';

/** All from 0 to 100. */
export type Scores = { total: number; fluency: number; completeness: number; words: number[] };

/** Longer recordings are analysed less precisely, so that nobody waits for more than a second. */
const LONG_SAMPLES = 14 * SAMPLE_RATE;

/**
 * What a recording contains, whatever text was expected: how well each frame fits each state, and the likeliest phones.
 */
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

/** The scores of a reading, and the log-likelihood that exactly this text was said. */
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
    // Only a word with a doubtful sound is compared with similar words (rivals), because that is slow.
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
  // A piece without a phonetic gets the score of the whole text.
  const words = expected.map((word) => (word.ways.length ? scores[known.indexOf(word)]! : total));
  const completeness = (100 * words.filter((score) => score >= 50).length) / words.length;
  // Fluency doesn't count if something else was read fluently.
  const fluency = fluencyOf(alignment.words.flat(), heard!.secondsLeftOut) * Math.min(1, completeness / 50);
  return { scores: { total, fluency, completeness, words }, likelihood: alignment.likelihood };
}

/** A higher value makes all scores milder. */
const MILDNESS = 6.2;

/** The highest score of a word with a confused sound: the app marks the word, but it still counts as said. */
const WRONG_SOUND = 65;

/**
 * The highest score of a word if the learner said another word instead. Such a word counts twice in the total score, or
 * nine right words would hide the mistake.
 */
const OTHER_WORD = 30;
const DOUBTFUL_SOUND = -2.5;
/** How much higher the log-likelihood of a similar word (rival) must be before it counts as the word that was said. */
const LEAST_LEAD = 10;
const MOST_DOUBT = 2;

/**
 * How likely it is that the learner said a similar word (rival) instead. The worst sound counts as much as the mean of
 * all sounds, because "paint" for "point" has only one wrong sound.
 */
function doubtOf(sounds: number[], sentence: number, lead: number): number {
  return 0.048 * Math.min(80, lead) - 0.29 * mean(sounds) - 0.285 * Math.min(...sounds) + 0.25 * sentence - 2;
}

const SKIPPED_WORD = [-7, -7, -7];

/** Goodness of pronunciation (GOP): 0 for a sound that fits as well as any other phone would, -12 at worst. */
function qualityOf({ start, end, fit }: HeardSound, { free, best }: Heard): number {
  const against = (others: Float32Array) =>
    Math.min(0, Math.max(-12, (fit - sum(others.subarray(start, end))) / (end - start)));
  return (against(free) + against(best)) / 2;
}

/**
 * Speakers begin softly and stretch the last syllable. That would count as slow in a text of two words, so this time is
 * subtracted.
 */
const EDGE_SECONDS = 0.35;

/** A score for speed: 4 sounds a second, pauses included, are halting, 10 are fluent. */
function fluencyOf(sounds: HeardSound[], secondsLeftOut: number): number {
  if (!sounds.length) return 0;
  const seconds = (sounds.at(-1)!.end - sounds[0]!.start) / FRAMES_PER_SECOND + secondsLeftOut;
  const rate = sounds.length / Math.max(0.1, seconds - EDGE_SECONDS);
  return 35 + 65 * Math.min(1, Math.max(0, (rate - 4) / 6));
}

const sum = (values: ArrayLike<number>) =>
  Array.prototype.reduce.call(values, (total, value) => total + value, 0) as number;
const mean = (values: number[]) => sum(values) / values.length;
