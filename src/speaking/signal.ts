import { clamp } from '@/app/values/values';
import { clamp01, roundHalfUp } from '@/text/rounding';

// Plain loops, since iterators and callbacks take several times as long on phones.

export type Samples = Int16Array<ArrayBuffer>;

const FULL_SCALE = 32_768;
const METER_BARS = 24;

/** Height of the meter's bars in silence. */
const REST_HEIGHT = 0.08;

/** Measurements of one piece of sound. */
export type SignalReport = {
  peak: number;
  rms: number;
  level: number;
  bars: readonly number[];
  /** Loudness before the sound was amplified. */
  rawRms: number;
  /** Length of this piece of sound. */
  ms: number;
};

const strengthOf = (samples: Int16Array): { peak: number; rms: number } => {
  let peak = 0;
  let sum = 0;
  for (let at = 0; at < samples.length; at += 1) {
    const value = Math.abs(samples[at]!) / FULL_SCALE;
    if (value > peak) peak = value;
    sum += value * value;
  }
  return { peak, rms: samples.length ? Math.sqrt(sum / samples.length) : 0 };
};

/** Quiet speech is amplified to this loudness. */
const WANTED_RMS = 0.055;
const HIGHEST_PEAK = 0.92;
const MAX_GAIN = 8;
const LEAST_GAIN = 1.01;

/** Amplifies quiet speech for the scoring service. */
export function amplifyPcm16(samples: Int16Array): Int16Array {
  const { peak, rms } = strengthOf(samples);
  if (!rms) return samples;
  const gain = Math.min(MAX_GAIN, WANTED_RMS / rms, HIGHEST_PEAK / peak);
  if (gain <= LEAST_GAIN) return samples;
  const louder = new Int16Array(samples.length);
  for (let at = 0; at < samples.length; at += 1)
    louder[at] = clamp(roundHalfUp(samples[at]! * gain), -FULL_SCALE, FULL_SCALE - 1);
  return louder;
}

function meanBetween(samples: Int16Array, from: number, to: number): number {
  let sum = 0;
  for (let at = from; at < to; at += 1) sum += Math.abs(samples[at]!);
  return to > from ? sum / FULL_SCALE / (to - from) : 0;
}

/** Raises low values, since speech is mostly quiet. */
const barHeight = (mean: number): number => clamp01((mean * 4.8) ** 0.82);

export function getPcmMetrics(samples: Int16Array): Omit<SignalReport, 'rawRms' | 'ms'> {
  const { peak, rms } = strengthOf(samples);
  const step = Math.max(1, Math.floor(samples.length / METER_BARS));
  const bars = Array.from({ length: METER_BARS }, (_, bar) => {
    const end = bar === METER_BARS - 1 ? samples.length : Math.min(samples.length, (bar + 1) * step);
    return barHeight(meanBetween(samples, bar * step, end));
  });
  return { peak, rms, bars, level: clamp01(Math.max((rms * 5.5) ** 0.72, (peak * 2.6) ** 1.05)) };
}

export type MeterFrame = { level: number; waveform: readonly number[] };

const createIdleWaveform = (): number[] => Array(METER_BARS).fill(REST_HEIGHT);

export const METER_AT_REST: MeterFrame = { level: 0, waveform: createIdleWaveform() };

const clampWaveformValue = (value = 0): number => clamp(value || 0, REST_HEIGHT, 1);

const follow = (before: number, value: number, [rise, fall]: readonly [number, number]): number => {
  const kept = value >= before ? rise : fall;
  return before * kept + value * (1 - kept);
};

/** The meter rises at once and falls slowly, as on any audio device. */
export const smoothMeter = (before: MeterFrame, { level, bars }: SignalReport): MeterFrame => ({
  level: follow(before.level, level, [0.36, 0.82]),
  waveform: before.waveform.map((height, bar) => follow(height, clampWaveformValue(bars[bar]), [0.3, 0.74])),
});

const rmsToDbfs = (rms: number): number => (rms > 0 ? 20 * Math.log10(Math.min(1, rms)) : -Infinity);

const SPEECH_START_DBFS = -36;
const SPEECH_START_HEIGHT = barHeight(10 ** (SPEECH_START_DBFS / 20));
/** Shorter noises, such as clicks, aren't speech. */
const LEAST_SPEECH_MS = 85;
const SILENCE_DBFS = -42;

/** Sound this much quieter than the learner's voice counts as silence, since no room is completely silent. */
const BELOW_SPEECH_DB = 20;

export type Hearing = { hasBegun: boolean; isSilent: boolean; loudMs: number; loudest: number };

export const HEARD_NOTHING: Hearing = { hasBegun: false, isSilent: false, loudMs: 0, loudest: 0 };

/** Notices whether the learner has begun to speak, and whether there is silence now. */
export function listen(before: Hearing, { rms, rawRms, ms, bars }: SignalReport): Hearing {
  const loudness = rmsToDbfs(rms);
  // Counts only the loud part of each piece of sound, since a short click can make the average of a whole piece loud.
  const loudBars = bars.filter((height) => height >= SPEECH_START_HEIGHT).length;
  const loudMs = loudness >= SPEECH_START_DBFS ? before.loudMs + (ms * loudBars) / bars.length : 0;
  const hasBegun = before.hasBegun || loudMs >= LEAST_SPEECH_MS;
  const loudest = hasBegun ? Math.max(before.loudest, rawRms) : 0;
  return {
    loudMs,
    loudest,
    hasBegun,
    isSilent: loudness <= SILENCE_DBFS || rmsToDbfs(rawRms / loudest) <= -BELOW_SPEECH_DB,
  };
}

export type SignalStatistics = { sampleCount: number; peak: number; rms: number; activeRatio: number };

const ACTIVE = 0.01 * FULL_SCALE;

export const NO_SIGNAL: SignalStatistics = { sampleCount: 0, peak: 0, rms: 0, activeRatio: 0 };

/** Updated with each piece of sound, since computing all at the end would delay the score. */
export function getPcmSignalStats(before: SignalStatistics, samples: Int16Array): SignalStatistics {
  let active = 0;
  for (let at = 0; at < samples.length; at += 1) if (Math.abs(samples[at]!) >= ACTIVE) active += 1;
  const { peak, rms } = strengthOf(samples);
  const sampleCount = before.sampleCount + samples.length;
  const meanOf = (earlier: number, sum: number) => (earlier * before.sampleCount + sum) / (sampleCount || 1);
  return {
    sampleCount,
    peak: Math.max(before.peak, peak),
    rms: Math.sqrt(meanOf(before.rms ** 2, rms ** 2 * samples.length)),
    activeRatio: meanOf(before.activeRatio, active),
  };
}

/** A muted microphone still records a little hiss, which counts as silence. */
export const isSilentCapture = ({ peak, rms, activeRatio }: SignalStatistics): boolean =>
  rms < 0.0025 && (peak < 0.012 || (peak < 0.025 && activeRatio < 0.002));

const LEAST_OUTLINE_WINDOW = 320;
const OUTLINE_WINDOWS = 180;

/** The loudness of a whole recording over time, in about 180 values. */
export function analyzeRecordedWaveform(samples: Int16Array): number[] {
  const size = Math.max(LEAST_OUTLINE_WINDOW, Math.floor(samples.length / OUTLINE_WINDOWS));
  const heights = Array.from({ length: Math.ceil(samples.length / size) }, (_, index) =>
    clampWaveformValue(barHeight(meanBetween(samples, index * size, Math.min(samples.length, (index + 1) * size)))),
  );
  return heights.map((height, index) =>
    clampWaveformValue(0.2 * (heights[index - 1] ?? height) + 0.6 * height + 0.2 * (heights[index + 1] ?? height)),
  );
}

export function concatPcmChunks(blocks: readonly Int16Array[]): Samples {
  const joined = new Int16Array(blocks.reduce((length, block) => length + block.length, 0));
  let at = 0;
  for (const block of blocks) {
    joined.set(block, at);
    at += block.length;
  }
  return joined;
}
