// Reads values that come with requests, which may be of any type.

export type Fields = Record<string, unknown>;

export function isFields(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
}

/** A number, or NaN for any other value. `Number` alone would throw for an object whose `toString` is no function. */
export const numberOf = (value: unknown): number =>
  typeof value === 'string' || typeof value === 'number' ? Number(value) : NaN;

/** A whole number that the database can hold; 0 for anything else. */
export function countOf(value: unknown): number {
  const number = Math.floor(numberOf(value));
  return Number.isFinite(number) && number > 0 ? Math.min(number, Number.MAX_SAFE_INTEGER) : 0;
}

/** Whether a day exists, as "2026-02-28" does, but not "2026-02-30". */
export const isDay = (text: string): boolean =>
  /^\d{4}-\d\d-\d\d$/.test(text) && new Date(Date.parse(text) || 0).toISOString().startsWith(text);

export function listOf(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

const DEEPEST = 64; // the database gives up at 1,000

/**
 * The most JSON values that a collection may have. Real collections have one value in 15 letters, so even the largest,
 * of 8 MB, stays below this limit.
 */
const MOST_VALUES = 600_000;

/**
 * Whether JSON.parse would block all requests for more than a second, as it does with a megabyte of brackets, or 8 MB
 * of "{},{}".
 */
export function isHeavy(text: string): boolean {
  let [depth, values] = [0, 0];
  for (let at = 0; at < text.length; at++) {
    const sign = text[at];
    if (sign === '"') {
      do at = text.indexOf('"', at + 1);
      while (at > 0 && isEscaped(text, at));
      if (at < 0) return false; // no JSON either
    } else if (sign === '[' || sign === '{') {
      depth++;
      values++;
    } else if (sign === ',') values++;
    else if (sign === ']' || sign === '}') depth--;
    if (depth > DEEPEST || values > MOST_VALUES) return true;
  }
  return false;
}

function isEscaped(text: string, at: number): boolean {
  let before = at;
  while (text[before - 1] === '\\') before--;
  return (at - before) % 2 === 1;
}

/** Parses JSON from a request or file. Undefined if the text is invalid or too slow to parse (`isHeavy`). */
export function parseJson(text: string): unknown {
  if (isHeavy(text)) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * Whether a value can be stored and read back: it isn't nested too deeply, and its numbers are small enough to be added
 * up.
 */
export function isKeepable(value: unknown, depth = 0): boolean {
  if (typeof value === 'number') return Math.abs(value) <= Number.MAX_SAFE_INTEGER;
  if (typeof value !== 'object' || value === null) return true;
  return depth < DEEPEST && Object.values(value).every((part) => isKeepable(part, depth + 1));
}
