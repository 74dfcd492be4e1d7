import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';

const DEFAULT_MINUTES = DEFAULT_BOOK_SETTINGS.homeReadingTargetMinutes;

export const READING_TARGET_OPTIONS = [...new Set([DEFAULT_MINUTES, 15, 30, 45, 60])].sort((a, b) => a - b);
export const LEAST_MINUTES = Math.min(...READING_TARGET_OPTIONS);

/** Makes a stored or typed value a valid daily target in whole minutes. */
export const normalizeReadingTargetMinutes = (value: unknown): number =>
  Math.ceil(Math.max(LEAST_MINUTES, Number(value) || DEFAULT_MINUTES));

/** A typed target has at most this many digits. */
export const MOST_DIGITS = 3;
