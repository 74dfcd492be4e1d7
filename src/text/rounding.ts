import { clamp } from '@/app/values/values';

// The arithmetic of all text sizes. Two roundings, no third: a size that is rounded another way elsewhere
// differs by a tenth, and a text that just fitted its row wraps.

/** To a whole number, halves towards positive infinity: 2.5 gives 3, -2.5 gives -2. Never minus zero. */
export const roundHalfUp = (value: number): number => Math.round(value) + 0;

/** To so many decimals of the double's exact value, halves away from zero: 22.25 gives 22.3, 1.005 gives 1. */
export const roundDecimal = (value: number, digits: number): number => Number(value.toFixed(digits)) + 0;

/** What is no number counts as 0. */
export const clamp01 = (value: number): number => clamp(value || 0, 0, 1);

/** The value on the way from one to the other, never beyond either. */
export const interpolate = (from: number, to: number, t: number): number => from + (to - from) * clamp01(t);

/** Stored settings may hold a number as text. Null, a blank text and anything else is no number. */
export const readNumber = (value: unknown): number =>
  typeof value === 'number' || (typeof value === 'string' && value.trim()) ? Number(value) : NaN;
