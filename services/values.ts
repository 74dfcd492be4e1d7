/** Requests come from outside: these read a value as what it should be, whatever it is. */

export type Fields = Record<string, unknown>;

export function isFields(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
}

/** NaN for what is no number. An object may have a `toString` that can't be called. */
export const numberOf = (value: unknown): number =>
  typeof value === 'string' || typeof value === 'number' ? Number(value) : NaN;

/** A whole number that the database can hold; 0 for anything else. */
export function countOf(value: unknown): number {
  const number = Math.floor(numberOf(value));
  return Number.isFinite(number) && number > 0 ? Math.min(number, Number.MAX_SAFE_INTEGER) : 0;
}

/** "2026-02-28", and not "2026-02-30". */
export const isDay = (text: string): boolean =>
  /^\d{4}-\d\d-\d\d$/.test(text) && new Date(Date.parse(text) || 0).toISOString().startsWith(text);

export function listOf(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

const DEEPEST = 64; // the database gives up at 1,000

/** What learners have takes 15 letters for each value, so the largest collection has fewer. */
const MOST_VALUES = 600_000;

/** A megabyte of brackets would take JSON.parse more than a second, and all others with it; so would 8 MB of "{},{}". */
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

/** What a text from outside says, or undefined when it's no JSON that anybody would write. */
export function parseJson(text: string): unknown {
  if (isHeavy(text)) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Whether others can read it back: neither endlessly nested nor with numbers that no sum can hold. */
export function isKeepable(value: unknown, depth = 0): boolean {
  if (typeof value === 'number') return Math.abs(value) <= Number.MAX_SAFE_INTEGER;
  if (typeof value !== 'object' || value === null) return true;
  return depth < DEEPEST && Object.values(value).every((part) => isKeepable(part, depth + 1));
}
