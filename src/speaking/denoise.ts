import { forEachInChunks, forEachPiece } from '@/app/values/slices';
import { clamp } from '@/app/values/values';
import { clamp01, roundHalfUp } from '@/text/rounding';
import { SIZE, transformFft } from './fourier';

// Removes noise from a recording before the learner hears it, by spectral subtraction.

const HOP = SIZE / 2;
const BINS = SIZE / 2 + 1;
const WINDOW = Float64Array.from({ length: SIZE }, (_, at) => 0.5 - 0.5 * Math.cos((2 * Math.PI * at) / SIZE));

/** A shorter recording has too little sound to measure its noise. */
const LEAST_SAMPLES = 2 * SIZE;
/** Frequencies below 90 Hz are removed, since no voice is that low. */
const RUMBLE_BINS = 3;
/** Some noise is kept, since complete silence would sound like a fault. */
const FLOOR = 0.03;
const GAIN_RISE = 0.7;
const GAIN_FALL = 0.25;

type Spectrum = { real: Float32Array; imaginary: Float32Array; power: Float32Array; energy: number };

function spectrumOf(samples: Float64Array, start: number, work: readonly [Float64Array, Float64Array]): Spectrum {
  const [real, imaginary] = work;
  for (let at = 0; at < SIZE; at += 1) real[at] = samples[start + at]! * WINDOW[at]!;
  imaginary.fill(0);
  transformFft(real, imaginary);
  const power = new Float32Array(BINS);
  let energy = 0;
  for (let bin = 0; bin < BINS; bin += 1) {
    power[bin] = real[bin]! ** 2 + imaginary[bin]! ** 2;
    energy += power[bin]!;
  }
  return {
    real: new Float32Array(real.subarray(0, BINS)),
    imaginary: new Float32Array(imaginary.subarray(0, BINS)),
    power,
    energy,
  };
}

const medianOf = (values: Float64Array): number => values.sort()[values.length >> 1] ?? 0;

const QUIET_SHARE = 0.12;
const LEAST_QUIET_FRAMES = 3;
const LEAST_ENERGY = 1e-12;

/** `confidence` tells how surely there is no speech in the quietest moments. */
function estimateNoiseSpectrum(frames: readonly Spectrum[]): { noise: Float64Array; confidence: number } {
  const count = Math.max(LEAST_QUIET_FRAMES, Math.floor(QUIET_SHARE * frames.length));
  const quiet = [...frames].sort((one, other) => one.energy - other.energy).slice(0, count);
  const noise = Float64Array.from({ length: BINS }, (_, bin) =>
    medianOf(Float64Array.from(quiet, ({ power }) => power[bin]!)),
  );
  const typicalEnergy = (some: readonly Spectrum[]) =>
    Math.max(LEAST_ENERGY, medianOf(Float64Array.from(some, ({ energy }) => energy)));
  const distance = 10 * Math.log10(typicalEnergy(frames) / typicalEnergy(quiet));
  return { noise, confidence: clamp01((distance - 8) / 12) };
}

/** Gains are smoothed over frequencies and time, since sudden changes can be heard. */
function createGains(noise: Float64Array, subtraction: number) {
  const gains = new Float64Array(BINS).fill(1);
  const raw = new Float64Array(BINS);
  return ({ power }: Spectrum): Float64Array => {
    for (let bin = RUMBLE_BINS; bin < BINS; bin += 1) {
      const left = power[bin]! - subtraction * noise[bin]!;
      raw[bin] = left > 0 ? Math.max(FLOOR, Math.sqrt(left / power[bin]!)) : FLOOR;
    }
    for (let bin = 0; bin < BINS; bin += 1) {
      const own = raw[bin]!;
      const wanted = 0.25 * (raw[bin - 1] ?? own) + 0.5 * own + 0.25 * (raw[bin + 1] ?? own);
      const present = gains[bin]!;
      gains[bin] = present + (wanted - present) * (wanted > present ? GAIN_RISE : GAIN_FALL);
    }
    return gains;
  };
}

async function subtractNoise(samples: Float64Array): Promise<Float64Array> {
  const starts = Array.from({ length: Math.floor((samples.length - SIZE) / HOP) + 1 }, (_, frame) => frame * HOP);
  const work = [new Float64Array(SIZE), new Float64Array(SIZE)] as const;
  const frames: Spectrum[] = [];
  await forEachInChunks(starts, (start) => frames.push(spectrumOf(samples, start, work)));

  const { noise, confidence } = estimateNoiseSpectrum(frames);
  const gainsFor = createGains(noise, 1 + 3 * confidence);
  const sums = new Float64Array(samples.length);
  const weights = new Float64Array(samples.length);
  await forEachInChunks(frames.entries(), ([index, frame]) => {
    const [real, imaginary] = work;
    const gains = gainsFor(frame);
    for (let bin = 0; bin < BINS; bin += 1) {
      real[bin] = frame.real[bin]! * gains[bin]!;
      imaginary[bin] = frame.imaginary[bin]! * gains[bin]!;
    }
    // The spectrum's second half mirrors the first, as for every real-valued signal.
    for (let bin = BINS; bin < SIZE; bin += 1) {
      real[bin] = real[SIZE - bin]!;
      imaginary[bin] = -imaginary[SIZE - bin]!;
    }
    transformFft(real, imaginary, true);
    for (let at = 0; at < SIZE; at += 1) {
      sums[index * HOP + at]! += real[at]! * WINDOW[at]!;
      weights[index * HOP + at]! += WINDOW[at]! ** 2;
    }
  });
  // The first sample and the last few belong to no frame: they stay unchanged.
  await forEachPiece(sums.length, (from, to) => {
    for (let at = from; at < to; at += 1) sums[at] = weights[at]! > 1e-6 ? sums[at]! / weights[at]! : samples[at]!;
  });
  return sums;
}

const LOUDNESS_FRAME = 320;
const LOUD_SHARE = 0.3;

/** Measures only the loudest part of a recording, so that pauses don't count. */
function estimateSpeechRms(samples: Float64Array): number {
  const size = samples.length < LOUDNESS_FRAME ? samples.length : LOUDNESS_FRAME;
  const count = Math.floor(samples.length / size);
  const powers = Float64Array.from({ length: count }, (_, frame) => {
    let sum = 0;
    for (let at = frame * size; at < (frame + 1) * size; at += 1) sum += samples[at]! ** 2;
    return sum / size;
  }).sort();
  const loud = powers.subarray(Math.min(count - 1, Math.floor((1 - LOUD_SHARE) * count)));
  return Math.sqrt(loud.reduce((sum, power) => sum + power, 0) / loud.length);
}

const WANTED_RMS = 0.17;
const MAX_GAIN = 14;
const CEILING = 0.97;
/** A fade of 6 ms at the start and the end avoids clicks. */
const FADE_SAMPLES = 96;

async function normalizeAndLimit(samples: Float64Array): Promise<void> {
  const rms = estimateSpeechRms(samples);
  if (!(rms > 0)) return;
  const gain = clamp(WANTED_RMS / rms, 1, MAX_GAIN);
  const fade = Math.min(FADE_SAMPLES, samples.length >> 1);
  await forEachPiece(samples.length, (from, to) => {
    for (let at = from; at < to; at += 1) {
      const fromEdge = Math.min(at, samples.length - 1 - at);
      samples[at] = Math.tanh(samples[at]! * gain) * CEILING * (fromEdge < fade ? fromEdge / fade : 1);
    }
  });
}

async function encodePcm16(samples: Float64Array): Promise<Int16Array<ArrayBuffer>> {
  const pcm = new Int16Array(samples.length);
  await forEachPiece(samples.length, (from, to) => {
    for (let at = from; at < to; at += 1) pcm[at] = roundHalfUp(clamp(samples[at]!, -1, 1) * 32_767);
  });
  return pcm;
}

/** Works in short pieces, so that the page keeps responding. */
export async function denoiseRecordedPcm16(pcm: Int16Array): Promise<Int16Array<ArrayBuffer> | null> {
  if (pcm.length < 2) return null;
  const samples = new Float64Array(pcm.length);
  await forEachPiece(pcm.length, (from, to) => {
    for (let at = from; at < to; at += 1) samples[at] = pcm[at]! / 32_768;
  });
  const clean = samples.length < LEAST_SAMPLES ? samples : await subtractNoise(samples);
  await normalizeAndLimit(clean);
  return encodePcm16(clean);
}
