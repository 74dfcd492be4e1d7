import { align, fitsOfFreeSpeech, type HeardSound } from './alignment.ts';
import { hasWrongSound, leadOfSimilarWords } from './confusions.ts';
import type { ExpectedWord } from './expected.ts';
import { featuresOf, findSpeech, FRAMES_PER_SECOND, SAMPLE_RATE, spectraOf } from './mfccFeatures.ts';
import { likelihoods } from './likelihood.ts';
import { STATES, type Model } from './model.ts';
import { warpFactorOf } from './warpFactor.ts';

/** All from 0 to 100. */
export type Scores = { total: number; fluency: number; completeness: number; words: number[] };

/** Longer recordings are analysed less precisely, so that nobody waits for more than a second. */
const LONG_SAMPLES = 14 * SAMPLE_RATE;

export type Heard = {
  /** Log-likelihoods: [frame][state]. */
  fits: Float32Array;
  freeSpeechFits: Float32Array;
  bestStateFits: Float32Array;
  secondsLeftOut: number;
};

export function hear(model: Model, samples: Int16Array): Heard | undefined {
  const found = findSpeech(samples);
  if (!found) return undefined;
  const { speech, secondsLeftOut } = found;
  const spectra = spectraOf(speech);
  const features = featuresOf(spectra, warpFactorOf(model, spectra));
  const fits = likelihoods(model, features, speech.length > LONG_SAMPLES ? 3 : 2);
  const bestStateFits = new Float32Array(fits.length / STATES).fill(-Infinity);
  for (let i = 0; i < fits.length; i++) {
    const frame = Math.floor(i / STATES);
    if (fits[i]! > bestStateFits[frame]!) bestStateFits[frame] = fits[i]!;
  }
  return { fits, freeSpeechFits: fitsOfFreeSpeech(model, fits), bestStateFits, secondsLeftOut };
}

export const scoreReading = (model: Model, heard: Heard | undefined, expected: readonly ExpectedWord[]): Scores =>
  judge(model, heard, expected).scores;

/** Besides the scores, returns the log-likelihood that the learner said exactly the expected text. */
export function judge(
  model: Model,
  heard: Heard | undefined,
  expected: readonly ExpectedWord[],
): { scores: Scores; likelihood: number } {
  const known = expected.filter(({ pronunciations }) => pronunciations.length);
  const alignment = heard && known.length ? align(model, heard.fits, known) : undefined;
  if (!alignment) {
    const scores = { total: 0, fluency: 0, completeness: 0, words: expected.map(() => 0) };
    return { scores, likelihood: -Infinity };
  }

  const qualities = alignment.words.map((sounds) => sounds.map((sound) => qualityOf(sound, heard!)));
  const sentence = mean(qualities.flatMap((sounds) => (sounds.length ? sounds : SKIPPED_WORD)));
  const isOtherWord = known.map((word, i) => {
    const sounds = qualities[i]!;
    // Only a word with a doubtful sound is compared with similar words, since that is slow.
    const similarWords = sounds.some((quality) => quality < DOUBTFUL_SOUND) ? word.similarWords?.() : undefined;
    if (!similarWords?.length) return false;
    const lead = leadOfSimilarWords(model, heard!.fits, word, similarWords, alignment.words[i]!);
    return lead > LEAST_LEAD && doubtOf(sounds, sentence, lead) > MOST_DOUBT;
  });
  const scores = qualities.map((sounds, i) => {
    if (!sounds.length) return 0;
    const score = 100 / (1 + Math.exp(-1.3 * (mean(sounds) + 0.9 * sentence + MILDNESS)));
    if (isOtherWord[i]) return Math.min(score, MOST_FOR_OTHER_WORD);
    return hasWrongSound(model, heard!.fits, known[i]!, alignment.words[i]!)
      ? Math.min(score, MOST_WITH_WRONG_SOUND)
      : score;
  });
  // A wrong word counts twice, since many right ones would otherwise hide it in the average.
  const weights = known.map(
    ({ pronunciations }, i) => (qualities[i]!.length || pronunciations[0]!.length) * (isOtherWord[i] ? 2 : 1),
  );
  const total = sum(scores.map((score, i) => score * weights[i]!)) / sum(weights);
  // A word without a pronunciation gets the score of the whole text.
  const words = expected.map((word) => (word.pronunciations.length ? scores[known.indexOf(word)]! : total));
  const completeness = (100 * words.filter((score) => score >= 50).length) / words.length;
  // Fluency counts less if most words are missing.
  const fluency = fluencyOf(alignment.words.flat(), heard!.secondsLeftOut) * Math.min(1, completeness / 50);
  return { scores: { total, fluency, completeness, words }, likelihood: alignment.logLikelihood };
}

const MILDNESS = 6.2;

const MOST_WITH_WRONG_SOUND = 65;
const MOST_FOR_OTHER_WORD = 30;
const DOUBTFUL_SOUND = -2.5;
/** A similar word counts as said only if its log-likelihood is higher by this much than that of the expected word. */
const LEAST_LEAD = 10;
const MOST_DOUBT = 2;

function doubtOf(sounds: number[], sentence: number, lead: number): number {
  return 0.048 * Math.min(80, lead) - 0.29 * mean(sounds) - 0.285 * Math.min(...sounds) + 0.25 * sentence - 2;
}

const SKIPPED_WORD = [-7, -7, -7];

/** Goodness of pronunciation (GOP): 0 if no other phoneme fits better, -12 at worst. */
function qualityOf({ start, end, fit }: HeardSound, { freeSpeechFits, bestStateFits }: Heard): number {
  const against = (others: Float32Array) =>
    Math.min(0, Math.max(-12, (fit - sum(others.subarray(start, end))) / (end - start)));
  return (against(freeSpeechFits) + against(bestStateFits)) / 2;
}

/** Subtracted from the time, since everybody stretches the last syllable: otherwise a short text would seem slow. */
const STRETCHED_SECONDS = 0.35;

/** 4 sounds a second are halting, 10 are fluent. */
function fluencyOf(sounds: HeardSound[], secondsLeftOut: number): number {
  if (!sounds.length) return 0;
  const seconds = (sounds.at(-1)!.end - sounds[0]!.start) / FRAMES_PER_SECOND + secondsLeftOut;
  const rate = sounds.length / Math.max(0.1, seconds - STRETCHED_SECONDS);
  return 35 + 65 * Math.min(1, Math.max(0, (rate - 4) / 6));
}

const sum = (values: ArrayLike<number>) =>
  Array.prototype.reduce.call(values, (total, value) => total + value, 0) as number;
const mean = (values: number[]) => sum(values) / values.length;
