import { clamp } from '@/app/values/values';

// Rounds all text sizes. Use only these two functions: a size rounded in another way may differ by a tenth, and a text
// that just fitted its row would wrap.

/** Rounds to a whole number, halves always up: 2.5 gives 3, and -2.5 gives -2. Never returns -0. */
export const roundHalfUp = (value: number): number => Math.round(value) + 0;

/** Rounds to `digits` decimals. Numbers that are stored inexactly may round down: 1.005 with two digits gives 1. */
export const roundDecimal = (value: number, digits: number): number => Number(value.toFixed(digits)) + 0;

/** Limits a number to the range from 0 to 1. NaN gives 0. */
export const clamp01 = (value: number): number => clamp(value || 0, 0, 1);

/** Interpolates between two values. `t` is limited to the range from 0 to 1. */
export const interpolate = (from: number, to: number, t: number): number => from + (to - from) * clamp01(t);

/** Reads a number, which settings may have stored as text. Anything else gives NaN, also null and a blank text. */
export const readNumber = (value: unknown): number =>
  typeof value === 'number' || (typeof value === 'string' && value.trim()) ? Number(value) : NaN;
