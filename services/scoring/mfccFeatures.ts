/*
 * Turns raw samples into the features that the acoustic model compares. The exported functions
 * form a chain: findSpeech cuts the silence, spectraOf measures the energies of overlapping
 * frames, and featuresOf condenses them into cepstra with their first and second differences.
 * Spectra don't depend on the warp factor, so the same ones can go through featuresOf with several
 * factors: bandsOf fills a new array, and only that one is altered in place by the two noise
 * steps. The tables are computed once, while the module loads.
 */
import { DIMENSIONS } from './gaussians.ts';

// Mel-frequency cepstral coefficients (MFCC): 13 numbers that describe 10 ms of sound.

export const SAMPLE_RATE = 16_000;
export const FRAMES_PER_SECOND = 100;
const STEP = SAMPLE_RATE / FRAMES_PER_SECOND;
/**
 * A frame is longer than the step of 160 samples, so neighbouring frames share 250.
 */
const FRAME_LENGTH = 410;
const FFT_SIZE = 512;
/**
 * The spectrum of real samples is mirrored, so bins 0 to 256 hold all of it.
 */
const BINS = FFT_SIZE / 2 + 1;
const BANDS = 25;

const SILENCE_AROUND_SPEECH_FRAMES = 15;
const LONGEST_PAUSE_FRAMES = 50;

/** Removes long pauses, which would distort the average spectrum. */
export function findSpeech(samples: Int16Array): { speech: Int16Array; secondsLeftOut: number } | undefined {
  // The root mean square of each 10 ms block. Samples after the last full block get no level.
  const levels = Float64Array.from({ length: Math.floor(samples.length / STEP) }, (_, block) => {
    let sum = 0;
    for (let i = block * STEP; i < (block + 1) * STEP; i++) sum += samples[i]! ** 2;
    return Math.sqrt(sum / STEP);
  });
  const sorted = levels.toSorted();
  const rank = (share: number) => sorted[Math.floor(share * (sorted.length - 1))] ?? 0;
  // Both limits adapt to the recording: with a quiet level of 50 and a loud one of 2000, the
  // threshold is max(100, 120) = 120.
  const threshold = Math.max(2 * rank(0.05), 0.06 * rank(0.95));
  // Three loud blocks in a row are needed, so a short click doesn't count. Past the end the level
  // is undefined and the comparison false.
  const isLoud = (block: number) => [0, 1, 2].every((next) => levels[block + next]! > threshold);
  const blocks = [...levels.keys()].filter(isLoud);
  if (!blocks.length) return undefined;
  const [first, end] = [
    Math.max(0, blocks[0]! - SILENCE_AROUND_SPEECH_FRAMES),
    blocks.at(-1)! + 3 + SILENCE_AROUND_SPEECH_FRAMES,
  ];
  // Each loud run keeps 25 blocks on both sides, so a pause of 80 blocks shrinks to 50 and 0.3
  // seconds are left out. The extra place is for the samples after the last full block.
  const isKept = new Uint8Array(levels.length + 1);
  for (const block of blocks)
    isKept.fill(
      1,
      Math.max(first, block - LONGEST_PAUSE_FRAMES / 2),
      Math.min(end, block + 3 + LONGEST_PAUSE_FRAMES / 2),
    );
  // Counts only gaps between first and end: silence before and after the speech is no pause of the
  // speaker.
  const leftOut = isKept.subarray(first, end).filter((kept) => !kept).length;
  const speech = samples.filter((_, i) => isKept[Math.floor(i / STEP)]);
  return { speech, secondsLeftOut: leftOut / FRAMES_PER_SECOND };
}

/** The energy of each frequency in each frame. */
export type Spectra = { frames: number; energies: Float32Array };

export function featuresOf(spectra: Spectra, factor: WarpFactor): Float32Array {
  const bands = bandsOf(spectra, factor);
  addQuietNoise(bands);
  suppressNoise(bands);
  const cepstra = cepstraOf(bands);
  const count = cepstra.length / DIMENSIONS;
  const features = new Float32Array(count * 3 * DIMENSIONS);
  for (let frame = 0; frame < count; frame++) {
    for (let i = 0; i < DIMENSIONS; i++) {
      // Beyond either end the first or last frame is repeated, so every frame gets differences.
      const at = (distance: number) => cepstra[Math.min(count - 1, Math.max(0, frame + distance)) * DIMENSIONS + i]!;
      const place = frame * 3 * DIMENSIONS + i;
      features[place] = at(0);
      features[place + DIMENSIONS] = at(2) - at(-2);
      // The difference at the next frame minus the difference at the previous one.
      features[place + 2 * DIMENSIONS] = at(3) - at(-1) - (at(1) - at(-3));
    }
  }
  return features;
}

const window = Float64Array.from(
  { length: FRAME_LENGTH },
  (_, i) => 0.54 - 0.46 * Math.cos((2 * Math.PI * i) / (FRAME_LENGTH - 1)),
);

export function spectraOf(samples: Int16Array): Spectra {
  // Only full frames count: 16000 samples give floor(15590 / 160) + 1 = 98, and fewer than 410
  // give none.
  const frames = Math.max(0, Math.floor((samples.length - FRAME_LENGTH) / STEP) + 1);
  const energies = new Float32Array(frames * BINS);
  const real = new Float64Array(FFT_SIZE);
  const imaginary = new Float64Array(FFT_SIZE);
  const load = (part: Float64Array, frame: number) => {
    part.fill(0);
    // With an odd number of frames the last one is paired with zeros. The energies computed for
    // its missing partner lie outside the array, where writes to a typed array have no effect.
    if (frame >= frames) return;
    for (let i = 0; i < FRAME_LENGTH; i++) {
      const place = frame * STEP + i;
      // Subtracting most of the previous sample strengthens high frequencies. The window fades
      // both ends of the frame, whose cut edges would otherwise smear energy over the spectrum.
      part[i] = (samples[place]! - 0.97 * (samples[place - 1] ?? 0)) * window[i]!;
    }
  };
  // Fourier-transforms two frames at once: one as the real part, the other as the imaginary part.
  for (let frame = 0; frame < frames; frame += 2) {
    load(real, frame);
    load(imaginary, frame + 1);
    fastFourierTransform(real, imaginary);
    for (let bin = 0; bin < BINS; bin++) {
      // The transform of real input is symmetric around its middle and that of imaginary input
      // antisymmetric, so sums and differences with the mirrored bin separate the two frames. Bin
      // 0 is its own mirror.
      const mirrored = (FFT_SIZE - bin) % FFT_SIZE;
      const re = real[bin]!;
      const im = imaginary[bin]!;
      energies[frame * BINS + bin] = ((re + real[mirrored]!) ** 2 + (im - imaginary[mirrored]!) ** 2) / 4;
      energies[(frame + 1) * BINS + bin] = ((re - real[mirrored]!) ** 2 + (im + imaginary[mirrored]!) ** 2) / 4;
    }
  }
  return { frames, energies };
}

/** The energy in each band of the mel scale: [frame][band]. */
function bandsOf({ frames, energies }: Spectra, factor: WarpFactor): Float64Array {
  const bands = new Float64Array(frames * BANDS);
  for (const [band, { start, weights }] of filterBanks.get(factor)!.entries()) {
    for (let frame = 0; frame < frames; frame++) {
      let energy = 0;
      for (let i = 0; i < weights.length; i++) energy += weights[i]! * energies[frame * BINS + start + i]!;
      bands[frame * BANDS + band] = energy;
    }
  }
  return bands;
}

const BIN = SAMPLE_RATE / FFT_SIZE;

/** Factors for vocal tract length normalisation: above 1 for children, whose vowels sound higher. */
export const WARP_FACTORS = [0.88, 0.94, 1, 1.06, 1.12] as const;
export type WarpFactor = (typeof WARP_FACTORS)[number];

/**
 * filtersFor runs right here, so the constants it reads, such as BIN, must be declared above.
 */
const filterBanks = new Map(WARP_FACTORS.map((factor) => [factor, filtersFor(factor)]));

/** Stretches the filters, so that a child's vowel falls into the same bands as an adult's. */
function filtersFor(factor: WarpFactor): { start: number; weights: number[] }[] {
  const toMel = (hertz: number) => 2595 * Math.log10(1 + hertz / 700);
  const [low, high] = [toMel(130), toMel(6800)];
  const edges = Array.from({ length: BANDS + 2 }, (_, i) => {
    const mel = low + (i * (high - low)) / (BANDS + 1);
    // Edges are rounded to whole bins of 31.25 Hz, so that start and the number of weights are
    // integers: 130 Hz becomes bin 4. Even with factor 1.12 the top edge is bin 244, within the
    // 257.
    return Math.round((factor * 700 * (10 ** (mel / 2595) - 1)) / BIN) * BIN;
  });
  return Array.from({ length: BANDS }, (_, band) => {
    const [left, centre, right] = edges.slice(band, band + 3) as [number, number, number];
    const start = left / BIN;
    const weights = Array.from({ length: right / BIN - start + 1 }, (_, i) => {
      const hertz = left + i * BIN;
      const slope = hertz <= centre ? (hertz - left) / (centre - left) : (right - hertz) / (right - centre);
      // Gives each triangle the same area, so that wide bands don't seem louder than narrow ones.
      return (slope * 2) / (right - left);
    });
    return { start, weights };
  });
}

const cosines = Float64Array.from({ length: FFT_SIZE / 2 }, (_, i) => Math.cos((2 * Math.PI * i) / FFT_SIZE));
const sines = Float64Array.from({ length: FFT_SIZE / 2 }, (_, i) => -Math.sin((2 * Math.PI * i) / FFT_SIZE));

function fastFourierTransform(real: Float64Array, imaginary: Float64Array): void {
  // Puts the values into bit-reversed order, which the loops below need to work in place. Here j
  // counts with its bits reversed: for i = 1, 2, 3 it is 256, 128, 384. The test i < j swaps each
  // pair only once.
  for (let i = 1, j = 0; i < FFT_SIZE; i++) {
    let bit = FFT_SIZE >> 1;
    for (; j & bit; bit >>= 1) j ^= bit;
    j ^= bit;
    if (i < j) {
      [real[i], real[j]] = [real[j]!, real[i]!];
      [imaginary[i], imaginary[j]] = [imaginary[j]!, imaginary[i]!];
    }
  }
  for (let size = 2; size <= FFT_SIZE; size *= 2) {
    const half = size / 2;
    for (let start = 0; start < FFT_SIZE; start += size) {
      // The tables cover half a turn in 256 steps, so smaller blocks take larger strides: 256 for
      // size 2, but 1 for size 512.
      for (let one = start, turn = 0; one < start + half; one++, turn += FFT_SIZE / size) {
        const other = one + half;
        const re = real[other]! * cosines[turn]! - imaginary[other]! * sines[turn]!;
        const im = real[other]! * sines[turn]! + imaginary[other]! * cosines[turn]!;
        real[other] = real[one]! - re;
        imaginary[other] = imaginary[one]! - im;
        real[one] = real[one]! + re;
        imaginary[one] = imaginary[one]! + im;
      }
    }
  }
}

/** Adds the noise of a quiet room, since the acoustic model doesn't know digital silence. */
function addQuietNoise(bands: Float64Array): void {
  const means = new Float64Array(bands.length / BANDS);
  for (let i = 0; i < bands.length; i++) means[Math.floor(i / BANDS)]! += bands[i]! / BANDS;
  // Takes a ten-thousandth of the mean energy of a loud frame, at the 90th percentile. Sorting
  // reorders only the means.
  const floor = 1e-4 * (means.sort()[Math.floor(0.9 * (means.length - 1))] ?? 0);
  for (let i = 0; i < bands.length; i++) bands[i]! += floor;
}

function suppressNoise(bands: Float64Array): void {
  // Follows the lower edge of a signal, since it rises slowly but falls fast: from 100, a value of
  // 200 leads to 100.1, but a value of 50 to 75.
  const lower = (old: number, now: number) => (now >= old ? 0.999 * old + 0.001 * now : 0.5 * old + 0.5 * now);
  const power = bands.slice(0, BANDS);
  const noise = power.slice();
  const floor = power.map((energy) => energy / 20);
  const peak = new Float64Array(BANDS);
  const gains = new Float64Array(BANDS);
  for (let frame = 0; frame < bands.length; frame += BANDS) {
    for (let band = 0; band < BANDS; band++) {
      power[band] = 0.7 * power[band]! + 0.3 * bands[frame + band]!;
      noise[band] = lower(noise[band]!, power[band]!);
      let signal = Math.max(1, power[band]! - noise[band]!);
      floor[band] = lower(floor[band]!, signal);
      // Remembered because the next lines may lower the signal, while the peak must follow the
      // real value. After a peak of 1000, which decays to 850, a signal of 500 is below 722.5 and
      // becomes 170.
      const current = signal;
      peak[band] = 0.85 * peak[band]!;
      if (signal < 0.85 * peak[band]!) signal = 0.2 * peak[band]!;
      peak[band] = Math.max(peak[band]!, current);
      signal = Math.max(signal, floor[band]!);
      gains[band] = Math.min(20, Math.max(1 / 20, signal / power[band]!));
    }
    // A second loop, since each band is scaled by the average gain of up to nine neighbours, which
    // must all be known. Band 0 averages only bands 0 to 4.
    for (let band = 0; band < BANDS; band++) {
      const [first, last] = [Math.max(0, band - 4), Math.min(BANDS - 1, band + 4)];
      let sum = 0;
      for (let i = first; i <= last; i++) sum += gains[i]!;
      bands[frame + band]! *= sum / (last - first + 1);
    }
  }
}

/**
 * The rows of a cosine transform, each scaled by a lift that grows from 1 at coefficient 0 to 12
 * at coefficient 11, since higher coefficients are smaller.
 */
const waves = Float64Array.from({ length: DIMENSIONS * BANDS }, (_, place) => {
  const [i, band] = [Math.floor(place / BANDS), place % BANDS];
  const lift = 1 + 11 * Math.sin((Math.PI * i) / 22);
  return lift * Math.sqrt((i ? 2 : 1) / BANDS) * Math.cos((Math.PI * i * (band + 0.5)) / BANDS);
});

function cepstraOf(bands: Float64Array): Float32Array {
  const frames = bands.length / BANDS;
  const cepstra = new Float32Array(frames * DIMENSIONS);
  const mean = new Float64Array(DIMENSIONS);
  const loudness = new Float64Array(BANDS);
  for (let frame = 0; frame < frames; frame++) {
    // The small addend keeps the logarithm finite for a band without energy.
    for (let band = 0; band < BANDS; band++) loudness[band] = Math.log(bands[frame * BANDS + band]! + 1e-4);
    for (let i = 0; i < DIMENSIONS; i++) {
      let sum = 0;
      for (let band = 0; band < BANDS; band++) sum += loudness[band]! * waves[i * BANDS + band]!;
      cepstra[frame * DIMENSIONS + i] = sum;
      mean[i]! += sum / frames;
    }
  }
  // Cepstral mean normalisation, which removes the sound of the microphone.
  for (let i = 0; i < cepstra.length; i++) cepstra[i]! -= mean[i % DIMENSIONS]!;
  return cepstra;
}
