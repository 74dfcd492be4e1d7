import { clamp01 } from '@/text/rounding';

export type Signal = {
  isRecording: boolean;
  /** Loudness, 0 to 1. */
  level: number;
  waveform: readonly number[];
  /** Frames so far, 30 a second. */
  time: number;
  height: number;
  isCompact: boolean;
};

export type WaveProps = { signal: Signal; isDark: boolean };

/** The same seed always gives the same number, so that every bar keeps its rhythm. */
const getWaveRandom = (seed: number): number => {
  const value = Math.sin(seed) * 10_000;
  return value - Math.floor(value);
};

/** How fast bars move, and how much they differ from each other in speed and phase. */
type Rhythm = { speed: number; speedJitter: number; phaseJitter: number };

function getSmoothWavePulse(index: number, time: number, { speed, speedJitter, phaseJitter }: Rhythm): number {
  const seed = (index + 1) * 17.913;
  const phase = getWaveRandom(seed) * 2 * Math.PI;
  const shift = (index % 2 ? Math.PI : 0) + (getWaveRandom(seed + 9.71) - 0.5) * phaseJitter;
  const pace = speed + (getWaveRandom(seed + 21.37) - 0.5) * speedJitter;
  const swing = 0.5 + 0.5 * Math.sin(pace * time + phase + shift);
  const undertone = 0.5 + 0.5 * Math.sin(pace * 0.57 * time + phase * 1.43 + 1.8);
  return clamp01(0.78 * swing + 0.22 * undertone);
}

const sampleOf = ({ waveform }: Signal, index: number, count: number): number =>
  clamp01(waveform[Math.floor((index / count) * waveform.length)] ?? 0);

const strongest = ({ waveform }: Signal): number => waveform.reduce((most, value) => Math.max(most, clamp01(value)), 0);

/** How strong the voice is at one bar of the wave; 0 while nobody is recording. */
function valueOf(signal: Signal, index: number, count: number): number {
  if (!signal.isRecording) return 0;
  const pulse = getSmoothWavePulse(index, signal.time, { speed: 0.042, speedJitter: 0.015, phaseJitter: 0.7 });
  return clamp01(Math.max(sampleOf(signal, index, count), clamp01(signal.level) * (0.58 + 0.42 * pulse)));
}

const list = <Shape>(count: number, shape: (index: number) => Shape): Shape[] =>
  Array.from({ length: count }, (_, index) => shape(index));

const WEIGHTS = [
  22, 30, 38, 26, 44, 54, 32, 58, 42, 50, 34, 56, 46, 28, 40, 62, 36, 52, 26, 45, 34, 60, 30, 48, 40, 56, 32, 50, 38,
  64, 28, 46, 54, 36, 58, 42,
];

/** Heights of the bars, in points. */
export function plainBars(signal: Signal): number[] {
  const least = signal.isCompact ? 8 : 12;
  const most = Math.max(least, signal.height - (signal.isCompact ? 2 : 18));
  return WEIGHTS.map((weight, index) => {
    const pulse = getSmoothWavePulse(index, signal.time, { speed: 0.064, speedJitter: 0.022, phaseJitter: 0.95 });
    const voice = clamp01(valueOf(signal, index, WEIGHTS.length) * 1.45);
    return least + clamp01(voice * (0.28 + 0.92 * pulse) * (0.74 + (0.26 * weight) / 64)) * (most - least);
  });
}

export const MATRIX_COLUMNS = 34;
export const MATRIX_ROWS = 12;

/** How many boxes of each column are lit, from the bottom up. */
export const litCells = (signal: Signal): number[] =>
  list(MATRIX_COLUMNS, (column) => {
    const voice = signal.waveform.length ? sampleOf(signal, column, MATRIX_COLUMNS) : valueOfLevel(signal);
    const pulse = getSmoothWavePulse(column, signal.time, { speed: 0.056, speedJitter: 0.02, phaseJitter: 1.05 });
    return MATRIX_ROWS * clamp01(clamp01(voice * 1.6) * (0.06 + 0.94 * pulse));
  });

const valueOfLevel = ({ isRecording, level }: Signal): number => (isRecording ? clamp01(level) : 0);

const SPECTRUM_BARS = 28;

/** Heights of bars around the middle line, as shares of the full height. */
export const spectrumBars = (signal: Signal): number[] =>
  list(SPECTRUM_BARS, (index) => {
    const pulse = getSmoothWavePulse(index, signal.time, { speed: 0.062, speedJitter: 0.022, phaseJitter: 0.95 });
    return Math.min(1, 0.14 + valueOf(signal, index, SPECTRUM_BARS) * (0.22 + 1.22 * pulse));
  });

const DOT_PLACES = [100, 250, 400, 550, 700, 850, 1000];

export const dots = (signal: Signal): { opacity: number; scale: number }[] =>
  DOT_PLACES.map((place) => {
    const turn = ((signal.time * 18 + place) % 1000) / 1000;
    const value = valueOf(signal, place, 1000) * (0.72 + 0.28 * (0.5 - 0.5 * Math.cos(2 * Math.PI * turn)));
    return { opacity: 0.36 + 0.64 * value, scale: 0.68 + 0.72 * value };
  });

const NEON_BARS = 22;
/** Weaker signals count as silence, since the meter falls slowly after speech. */
const LEAST_SIGNAL = 0.08;

/** In silence the bars slowly swell and shrink. */
export function neonBars(signal: Signal): number[] {
  const { isCompact, waveform, time } = signal;
  const most = isCompact ? Math.max(44, signal.height - 8) : Math.max(64, signal.height - 28);
  const least = isCompact ? 3 : 4;
  const hasSignal = waveform.length > 0 && Math.max(strongest(signal), valueOfLevel(signal)) > LEAST_SIGNAL;
  const breathing = (index: number): number => {
    const breath = 0.5 - 0.5 * Math.cos(0.08 * time + 2 * Math.PI * getWaveRandom(19.371 * (index + 1)));
    const between = (low: number, high: number) => low + breath * (high - low);
    if (index === 0) return between(0.74 + 0.08 * getWaveRandom(7.113), 0.78 + 0.12 * getWaveRandom(13.917));
    if (index === 1) return between(0.64 + 0.12 * getWaveRandom(22.858), 0.68 + 0.18 * getWaveRandom(35.226));
    const height = 0.22 + 0.18 * getWaveRandom(23.529 * (index + 1));
    return height * breath ** (2.2 + 1.2 * getWaveRandom(31.743 * (index + 1)));
  };
  return list(NEON_BARS, (index) => {
    const height = hasSignal ? least + sampleOf(signal, index, NEON_BARS) * (most - least) : breathing(index) * most;
    return Math.max(3, isCompact ? height * 0.9 : height);
  });
}

/** How far the line should swing for the present loudness, 0 to 1. */
export const lineTarget = (signal: Signal): number =>
  clamp01(
    0.28 * valueOf(signal, 3, 10) +
      0.28 * valueOf(signal, 7, 10) +
      0.44 * clamp01(Math.max(strongest(signal), valueOfLevel(signal))),
  );

/** Moves the line a small step towards `target`, so that it never jumps. */
export function followLine(level: number, target: number): number {
  const step = (target - level) * (target > level ? 0.1 : 0.075);
  return Math.abs(step) < 0.001 ? target : level + step;
}

export const LINE_GROUND = { width: 340, height: 84 };
const LINE_POINTS = 10;

/** An SVG path through ten points; those in the middle swing most. */
export function buildWaveLinePath(phase = 0, level = 0): string {
  const swing = 30 * clamp01(1.28 * clamp01(level) ** 1.05);
  const points = list(LINE_POINTS, (index) => {
    const share = index / (LINE_POINTS - 1);
    const x = LINE_GROUND.width * share;
    const wave = Math.sin(x / 34 - phase) + 0.18 * Math.sin(x / 74 - phase * 0.52 + 1.15);
    return { x, y: 48 + wave * swing * (0.36 + 0.64 * Math.sin(Math.PI * share)) };
  });
  const at = (index: number) => points[Math.min(LINE_POINTS - 1, Math.max(0, index))]!;
  const decimal = (...values: number[]) => values.map((value) => Number(value.toFixed(3))).join(' ');
  const curves = points.slice(1).map((end, index) => {
    const [before, start, after] = [at(index - 1), at(index), at(index + 2)];
    const bend = [start.x + (end.x - before.x) / 6, start.y + (end.y - before.y) / 6];
    const unbend = [end.x - (after.x - start.x) / 6, end.y - (after.y - start.y) / 6];
    return `C${decimal(...bend, ...unbend, end.x, end.y)}`;
  });
  return [`M${decimal(points[0]!.x, points[0]!.y)}`, ...curves].join(' ');
}
