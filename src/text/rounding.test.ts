import { expect, it } from 'vitest';
import { interpolate, roundDecimal, roundHalfUp } from './rounding';

it.each([
  [2.5, 3],
  [-2.5, -2],
  [-0.2, 0],
  [0.49999999999999994, 0],
])('rounds %d to the whole number %d', (value, rounded) => expect(roundHalfUp(value)).toBe(rounded));

it.each([
  [22.25, 1, 22.3],
  [-22.25, 1, -22.3],
  // Neither number is stored exactly: 1.005 is a little less, 8.345 a little more.
  [1.005, 2, 1],
  [8.345, 2, 8.35],
  [-0.01, 1, 0],
])('rounds %d to %i decimals', (value, digits, rounded) => expect(roundDecimal(value, digits)).toBe(rounded));

it('never blends beyond either end', () =>
  expect([-1, 0.5, 2, NaN].map((t) => interpolate(10, 20, t))).toEqual([10, 15, 20, 10]));
