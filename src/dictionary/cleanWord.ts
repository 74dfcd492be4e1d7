const EDGE = /[\s,.:;!?"'‘’“”()[\]{}\-—]/;

/** Loops instead of a regular expression, which takes quadratic time for long runs of blanks. */
export function cleanWordForLookup(text: unknown): string {
  if (typeof text !== 'string') return '';
  let [start, end] = [0, text.length];
  while (start < end && EDGE.test(text[start]!)) start += 1;
  while (start < end && EDGE.test(text[end - 1]!)) end -= 1;
  return text.slice(start, end);
}

/** Like `cleanWordForLookup`, for a value that can be a number. */
export const cleanWordText = (value: unknown): string => cleanWordForLookup(String(value || ''));

/** Text that is nothing but punctuation stays as it is. */
export const cardWordOf = (text: string): string => cleanWordForLookup(text) || text;
