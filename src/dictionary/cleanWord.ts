const EDGE = /[\s,.:;!?"'‘’“”()[\]{}\-—]/;

/**
 * Removes blanks and punctuation around a tapped word: “Apple's,” becomes Apple's. The code uses loops, because a
 * regular expression would take a minute for a page of blanks.
 */
export function cleanWordForLookup(text: unknown): string {
  if (typeof text !== 'string') return '';
  let [start, end] = [0, text.length];
  while (start < end && EDGE.test(text[start]!)) start += 1;
  while (start < end && EDGE.test(text[end - 1]!)) end -= 1;
  return text.slice(start, end);
}

/** Like `cleanWordForLookup`, for a value that may be a number. */
export const cleanWordText = (value: unknown): string => cleanWordForLookup(String(value || ''));

/** Removes the punctuation around a word, to open its word card. A text of nothing but punctuation isn't changed. */
export const cardWordOf = (text: string): string => cleanWordForLookup(text) || text;
