// `npm run sounds` generates the short sounds in assets/sounds from a few notes and taps.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { toMp3 } from '../services/voices/mp3.ts';
import { makeWav } from '../src/sound/wav.ts';

const RATE = 22_050;

/** Times are in ms, pitches in Hz. */
type Note = {
  /**
   * Counted from the beginning of the sound. Without it, the part starts at once.
   */
  at?: number;
  pitch: number;
  /** The pitch at the end. */
  to?: number;
  /** After this many ms, a third of the volume is left. */
  decay: number;
  /**
   * Counts only in relation to the other parts, since `makeSamples` scales the finished mix to
   * `peak`.
   */
  level?: number;
  overtones?: readonly (readonly [pitchFactor: number, volume: number])[];
};
/** Noise around the pitch `tap`, like a tap on plastic, paper or metal. */
type Tap = { at?: number; tap: number; decay: number; level?: number };

/**
 * `peak` is the loudest sample as a share of full volume, so it must not exceed 1.
 */
type Recipe = { length: number; peak: number; parts: readonly (Note | Tap)[] };

/**
 * Pairs of pitch factor and volume. The fundamental isn't listed, since `addNote` adds it with the
 * pair 1 and 1.
 */
const BELL = [
  [2, 0.35],
  [3.01, 0.14],
  [5.2, 0.05],
] as const;
const WOOD = [[3.93, 0.22]] as const;
const WARM = [
  [2, 0.25],
  [3, 0.12],
] as const;

const [G3, C4, E4, G4] = [196, 261.6, 329.6, 392];
const [C5, E5, G5, A5] = [523.3, 659.3, 784, 880];
const [C6, E6] = [1046.5, 1318.5];

/**
 * Notes begin `step` ms apart and ring on over each other: two pitches with a step of 90 begin at
 * 0 and 90 ms.
 */
const melody = (pitches: readonly number[], step: number, note: Omit<Note, 'pitch' | 'at'>): Note[] =>
  pitches.map((pitch, index) => ({ ...note, pitch, at: index * step }));

const SOUNDS: Record<string, Recipe> = {
  'key-correct': { length: 90, peak: 0.5, parts: [{ pitch: C6, decay: 16, overtones: WOOD }] },
  'typing-soft': {
    length: 70,
    peak: 0.6,
    parts: [
      { pitch: 210, to: 130, decay: 14 },
      { tap: 900, decay: 5, level: 0.15 },
    ],
  },
  typing: {
    length: 60,
    peak: 0.55,
    parts: [
      { tap: 2300, decay: 4 },
      { pitch: 420, decay: 9, level: 0.4 },
    ],
  },
  'typing-mechanical': {
    length: 90,
    peak: 0.6,
    parts: [
      { tap: 3600, decay: 3 },
      { at: 16, tap: 2400, decay: 6, level: 0.8 },
      { at: 16, pitch: 260, decay: 12, level: 0.5 },
    ],
  },
  'typing-bubble': { length: 80, peak: 0.5, parts: [{ pitch: 480, to: 1150, decay: 20 }] },
  'typing-typewriter': {
    length: 130,
    peak: 0.6,
    parts: [
      { tap: 3100, decay: 5 },
      { pitch: 2140, decay: 18, level: 0.2, overtones: [[1.61, 0.5]] },
      { at: 4, pitch: 150, decay: 20, level: 0.7 },
      { at: 55, tap: 1800, decay: 5, level: 0.2 },
    ],
  },
  right: { length: 520, peak: 0.8, parts: melody([G5, C6], 90, { decay: 120, overtones: BELL }) },
  'right-2': { length: 240, peak: 0.7, parts: [{ pitch: E6, decay: 60, overtones: BELL }] },
  error: { length: 480, peak: 0.8, parts: melody([E4, C4], 130, { decay: 110, overtones: WARM }) },
  'word-error': { length: 200, peak: 0.7, parts: [{ pitch: 240, to: 205, decay: 55, overtones: WARM }] },
  'word-error-complete': { length: 700, peak: 0.8, parts: melody([G4, E4, C4], 130, { decay: 130, overtones: WARM }) },
  complete: {
    length: 1300,
    peak: 0.85,
    parts: [
      ...melody([C5, E5, G5, C6, E6], 95, { decay: 240, overtones: BELL }),
      { at: 380, pitch: G3 * 2, decay: 300, level: 0.5, overtones: WARM },
    ],
  },
  'summary-1': {
    length: 1400,
    peak: 0.85,
    parts: [
      ...melody([C5, E5, G5, C6], 110, { decay: 260, overtones: BELL }),
      { at: 330, pitch: C4, decay: 420, level: 0.6, overtones: WARM },
    ],
  },
  'summary-2': {
    length: 1500,
    peak: 0.8,
    parts: [
      ...[C5, E5, G5].map((pitch) => ({ at: 160, pitch, decay: 420, level: 0.6, overtones: WARM })),
      { at: 160, pitch: E6, decay: 380, level: 0.5, overtones: BELL },
    ],
  },
  'summary-3': { length: 900, peak: 0.7, parts: melody([G5, C6, E6, C6 * 2], 60, { decay: 130, overtones: BELL }) },
  speak: { length: 320, peak: 0.6, parts: melody([A5, E6], 80, { decay: 70, overtones: BELL }) },
};

/**
 * Without this short rise, a note would begin with a click.
 */
const ATTACK_MS = 2;
const FADE_OUT_MS = 12;

/**
 * Adds to what the samples hold already, so parts may overlap in any order. The phase is summed up
 * sample by sample, because computing it from the time would make it jump while the pitch glides.
 */
function addNote(samples: Float64Array, { at = 0, pitch, to = pitch, decay, level = 1, overtones = [] }: Note): void {
  for (const [times, part] of [[1, 1] as const, ...overtones]) {
    let phase = 0;
    for (let index = Math.round((at / 1000) * RATE); index < samples.length; index += 1) {
      const time = (index / RATE) * 1000 - at;
      // The pitch arrives at `to` after twice the decay and stays there. `typing-bubble` goes from
      // 480 to 1150 Hz in 40 ms and passes about 743 Hz after 20 ms, since equal times multiply
      // the pitch by equal factors.
      const glide = Math.min(1, time / (2 * decay));
      phase += (2 * Math.PI * times * pitch * (to / pitch) ** glide) / RATE;
      // Higher overtones fade sooner. With a decay of 120 ms, the overtone at twice the pitch is
      // down to a third after about 85 ms.
      const fading = Math.exp((-time / decay) * Math.sqrt(times));
      samples[index]! += level * part * Math.min(1, time / ATTACK_MS) * fading * Math.sin(phase);
    }
  }
}

/** A linear congruential generator, so that each run makes the same files. */
function createNoise(): () => number {
  // Must not be 0, or every following state would be 0 too. The products stay far below 2^53, so
  // they are exact.
  let state = 1;
  return () => {
    state = (state * 48_271) % 0x7fffffff;
    return (state / 0x7fffffff) * 2 - 1;
  };
}

/**
 * Sends noise through a resonator: each sample also takes in the last two, which makes it ring
 * near the pitch `tap`. Every tap creates its own noise and so begins with the same random
 * numbers.
 */
function addTap(samples: Float64Array, { at = 0, tap, decay, level = 1 }: Tap): void {
  const noise = createNoise();
  const turn = 2 * Math.cos((2 * Math.PI * tap) / RATE);
  // Must stay below 1, or the ringing would grow instead of fading.
  const resonance = 0.9;
  let [last, beforeLast] = [0, 0];
  for (let index = Math.round((at / 1000) * RATE); index < samples.length; index += 1) {
    const sample = noise() * (1 - resonance) + resonance * turn * last - resonance * resonance * beforeLast;
    [last, beforeLast] = [sample, last];
    const time = (index / RATE) * 1000 - at;
    samples[index]! += 3 * level * Math.exp(-time / decay) * sample;
  }
}

/**
 * Mixes all parts first and scales the sum afterwards, so the number of parts doesn't change how
 * loud the sound gets. At least one part must be audible, since the scale divides by the loudest
 * sample.
 */
function makeSamples({ length, peak, parts }: Recipe): Float64Array {
  const samples = new Float64Array(Math.round((length / 1000) * RATE));
  for (const part of parts) {
    if ('tap' in part) addTap(samples, part);
    else addNote(samples, part);
  }
  const loudest = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  return samples.map((sample, index) => {
    // The length can cut off notes that still ring. The volume is halved 6 ms before the end, and
    // the last sample is 0.
    const left = ((samples.length - 1 - index) / RATE) * 1000;
    return sample * (peak / loudest) * Math.min(1, left / FADE_OUT_MS);
  });
}

/**
 * `Int16Array` wraps values that are too large instead of limiting them, so samples have to stay
 * between -1 and 1.
 */
const toPcm = (samples: Float64Array) => Int16Array.from(samples, (sample) => Math.round(sample * 0x7fff));

/** Only the melodies after a lesson are so long. As MP3 they are much smaller, but start 50 ms late. */
const SHORTEST_MP3_MS = 900;

// The keys of `SOUNDS` become the file names.
for (const [name, recipe] of Object.entries(SOUNDS)) {
  const samples = makeSamples(recipe);
  // A recipe of exactly 900 ms, such as `summary-3`, becomes an MP3.
  const [type, file] =
    recipe.length < SHORTEST_MP3_MS
      ? ['wav', makeWav(toPcm(samples), RATE)]
      : ['mp3', await toMp3({ samples: Float32Array.from(samples), sampleRate: RATE })];
  writeFileSync(join(import.meta.dirname, '../assets/sounds', `${name}.${type}`), file);
  console.log(`${name}.${type}  ${recipe.length} ms  ${(file.length / 1024).toFixed(1)} KB`);
}
