/*
 * Walks two values side by side, depth first, and returns at the first name whose values differ.
 */
import { isDeepStrictEqual } from 'node:util';

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** Describes the first difference, for example "counts.mistakes is 3, not 4". */
export function differenceBetween(is: unknown, should: unknown, path = ''): string | undefined {
  if (isDeepStrictEqual(is, should)) return undefined;
  if (!isObject(is) || !isObject(should)) return `${path} is ${JSON.stringify(is)}, not ${JSON.stringify(should)}`;
  // Names come from both sides, so one that `is` lacks is reported as "is undefined, not 3".
  for (const name of new Set([...Object.keys(is), ...Object.keys(should)])) {
    const difference = differenceBetween(is[name], should[name], path ? `${path}.${name}` : name);
    if (difference) return difference;
  }
}
