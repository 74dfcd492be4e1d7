import { expect, it } from 'vitest';
import { contrast, readableOn } from './contrast';

it.each([
  ['#000000', '#FFFFFF', 21],
  ['#FFFFFF', '#777777', 4.48],
])('measures %s on %s', (one, other, ratio) => expect(contrast(one, other)).toBeCloseTo(ratio, 1));

it.each([
  ['#FFFFFF', '#1D4ED8', 'stays'],
  ['#F1F5F9', '#F59E0B', 'changes'],
  ['#0F172A', '#7C3AED', 'changes'],
  ['#0F172A', '#F59E0B', 'stays'],
])('on %s, %s %s to be read', (ground, color, outcome) => {
  const readable = readableOn(ground, color);
  expect(contrast(readable, ground)).toBeGreaterThan(4.5);
  expect(readable === color).toBe(outcome === 'stays');
});
