/*
 * Checks how stored styles are read, and how the waves behave in silence, at full loudness and at
 * the border between the two. The shape functions depend only on their arguments, so the tests
 * pass in signals with a chosen `time` and need no clock or rendering.
 */
import { expect, it } from 'vitest';
import {
  buildWaveLinePath,
  dots,
  followLine,
  litCells,
  neonBars,
  plainBars,
  type Signal,
  spectrumBars,
} from './waveShapes';
import { normalizeRecordingWaveStyle } from './waveStyles';

/**
 * The limits below follow from this compact height of 42: plain bars go from 8 to 42 - 2 = 40, and
 * the neon peak is its least value, 44.
 */
const signal: Signal = { isRecording: false, level: 0, waveform: [], time: 7, height: 42, isCompact: true };
const loud: Signal = { ...signal, isRecording: true, level: 1 };

it.each([
  [' dots ', 'dots'],
  ['Dots', 'default'],
  [undefined, 'default'],
  [3, 'default'],
])('a stored style %o is drawn as %s', (stored, expected) => {
  expect(normalizeRecordingWaveStyle(stored)).toBe(expected);
});

it('every wave rests while nobody speaks, and stays within its room when somebody shouts', () => {
  expect(new Set(plainBars(signal))).toEqual(new Set([8]));
  expect(new Set(litCells(signal))).toEqual(new Set([0]));
  expect(new Set(spectrumBars(signal))).toEqual(new Set([0.14]));
  expect(dots(signal)[0]).toEqual({ opacity: 0.36, scale: 0.68 });
  // The pulses change with `time`, so one frame wouldn't show the highest peak. 300 frames are
  // about ten seconds.
  for (let time = 0; time < 300; time += 1) {
    const shout = { ...loud, time, waveform: Array(24).fill(1) };
    expect(Math.max(...plainBars(shout))).toBeLessThanOrEqual(40);
    expect(Math.max(...litCells(shout))).toBeLessThanOrEqual(12);
    expect(Math.max(...spectrumBars(shout))).toBeLessThanOrEqual(1);
    expect(Math.max(...neonBars(shout))).toBeLessThanOrEqual(44);
  }
});

it('a meter at rest is no voice: the neon bars breathe on', () => {
  // Neither number is above the neon limit of 0.08, and a value equal to it still counts as
  // silence.
  const rest = { ...signal, isRecording: true, level: 0.05, waveform: Array(24).fill(0.08) };
  expect(neonBars(rest)).not.toEqual(neonBars({ ...rest, time: 30 }));
  // With a voice, the heights come from the samples alone, so `time` makes no difference.
  const voice = { ...rest, waveform: Array(24).fill(0.5) };
  expect(neonBars(voice)).toEqual(neonBars({ ...voice, time: 30 }));
});

it('the line is flat in silence, and comes to rest exactly', () => {
  // The middle line is at y 48. The lookahead makes sure that 48 is the whole number and not the
  // start of a longer one.
  const heights = buildWaveLinePath(1, 0).match(/ 48(?= |$)/g);
  expect(heights).toHaveLength(28); // ten points, and two control points for each of nine curves
  let level = 1;
  // Each step takes off 7.5 percent, which alone would never reach 0. Below about 0.0133 the step
  // is smaller than 0.001 and the level jumps to the target, after fewer than 60 steps.
  for (let step = 0; step < 100; step += 1) level = followLine(level, 0);
  expect(level).toBe(0);
});
