// For values in requests, which can have any type.

export type Fields = Record<string, unknown>;

export function isFields(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
}

/** Never throws, unlike `Number` with an object whose `toString` isn't a function. */
export const numberOf = (value: unknown): number =>
  typeof value === 'string' || typeof value === 'number' ? Number(value) : NaN;

/** A whole number that fits into the database; 0 for anything else. */
export function countOf(value: unknown): number {
  const number = Math.floor(numberOf(value));
  return Number.isFinite(number) && number > 0 ? Math.min(number, Number.MAX_SAFE_INTEGER) : 0;
}

/** Rejects impossible days such as "2026-02-30". */
export const isDay = (text: string): boolean =>
  /^\d{4}-\d\d-\d\d$/.test(text) && new Date(Date.parse(text) || 0).toISOString().startsWith(text);

export function listOf(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

const DEEPEST = 64; // SQLite reads at most 1,000 levels

/** No request has more JSON values, nor any entry of a learner's lists. */
const MOST_VALUES = 600_000;

/** Against JSON that takes seconds to parse, such as a million brackets. */
export function isSlowToParse(text: string): boolean {
  let [depth, values] = [0, 0];
  for (let at = 0; at < text.length; at++) {
    const sign = text[at];
    if (sign === '"') {
      do at = text.indexOf('"', at + 1);
      while (at > 0 && isEscaped(text, at));
      if (at < 0) return false; // the text never ends, so this is no JSON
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

/** Undefined if the text is invalid or too slow to parse. */
export function parseJson(text: string): unknown {
  if (isSlowToParse(text)) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Rejects deep nesting, and numbers so large that their sums would be wrong. */
export function canBeStored(value: unknown, depth = 0): boolean {
  if (typeof value === 'number') return Math.abs(value) <= Number.MAX_SAFE_INTEGER;
  if (typeof value !== 'object' || value === null) return true;
  return depth < DEEPEST && Object.values(value).every((part) => canBeStored(part, depth + 1));
}
