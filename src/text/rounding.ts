import { clamp } from '@/app/values/values';

// Use these functions for all text sizes: a difference of 0.1 px can make a text wrap.

/** Rounds halves up, for example -2.5 to -2, and never returns -0. */
export const roundHalfUp = (value: number): number => Math.round(value) + 0;

/** Floating-point errors stay: 1.005 with two digits gives 1. */
export const roundDecimal = (value: number, digits: number): number => Number(value.toFixed(digits)) + 0;

/** NaN gives 0. */
export const clamp01 = (value: number): number => clamp(value || 0, 0, 1);

export const interpolate = (from: number, to: number, t: number): number => from + (to - from) * clamp01(t);

/** Reads a number or its text; anything else gives NaN, even null. */
export const readNumber = (value: unknown): number =>
  typeof value === 'number' || (typeof value === 'string' && value.trim()) ? Number(value) : NaN;
