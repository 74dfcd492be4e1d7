export const READING_TARGET_OPTIONS = [15, 30, 45, 60] as const;

const LEAST = 15;

/** A daily target in whole minutes. */
export const normalizeReadingTargetMinutes = (value: unknown): number =>
  Math.ceil(Math.max(LEAST, Number(value) || LEAST));

/** Seconds as a clock without hours: "12:34", "90:00". */
export const formatStudyClock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;
