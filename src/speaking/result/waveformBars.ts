import { clamp } from '@/app/values/values';
import { clamp01 } from '@/text/rounding';
import type { MeterFrame } from '../signal';

// The wave on the card with the learner's own recording, during playback and before it.

/** Heights of the bars for a recording whose loudness wasn't measured. */
const DEFAULT_BARS = [
  5, 10, 18, 12, 22, 28, 20, 34, 26, 36, 30, 38, 32, 40, 28, 34, 24, 20, 16, 24, 30, 36, 40, 34, 26, 18, 14, 9, 16, 22,
  28, 22, 16, 12, 10, 7, 12, 16, 22, 28, 32, 28, 22, 16, 12, 7,
].map((height) => clamp(height / 48, 0.08, 1));

/** Linear interpolation between two entries. */
function sampleWaveformValue(values: readonly number[], position: number): number {
  const place = clamp(position, 0, values.length - 1);
  const before = Math.floor(place);
  const one = clamp01(values[before] ?? 0);
  const other = clamp01(values[before + 1] ?? one);
  return one + (other - one) * (place - before);
}

type Playback = { profile: readonly number[]; playbackProgress: number; isPlaying: boolean };

/** While a long recording plays, the bars show only the part that is heard. */
function buildWaveformBars({ profile, playbackProgress, isPlaying }: Playback, count = DEFAULT_BARS.length): number[] {
  const values = profile.length ? profile : DEFAULT_BARS;
  const last = values.length - 1;
  const isWhole = !isPlaying || values.length <= count;
  const width = isWhole ? last : Math.min(last, Math.max(count + 8, Math.round(values.length * 0.28)));
  const start = isWhole ? 0 : clamp01(playbackProgress) * last - width / 2;
  return Array.from({ length: count }, (_, bar) => sampleWaveformValue(values, start + (width * bar) / (count - 1)));
}

/** During playback, the wave follows the sound; otherwise it shows the whole recording. */
export function frameAt(frames: readonly MeterFrame[], playback: Playback): MeterFrame {
  const { playbackProgress, isPlaying } = playback;
  const frame = frames[Math.min(frames.length - 1, Math.floor(clamp01(playbackProgress) * frames.length))];
  if (frame && isPlaying) return frame;
  const waveform = buildWaveformBars(playback);
  const mean = waveform.reduce((sum, height) => sum + height, 0) / waveform.length;
  return { waveform, level: mean * 0.78 + Math.max(...waveform) * 0.22 };
}
