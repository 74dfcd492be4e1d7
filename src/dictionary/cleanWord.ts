const EDGE = /[\s,.:;!?"'‘’“”()[\]{}\-—]/;

/**
 * Removes blanks and punctuation around a tapped word: “Apple's,” becomes Apple's. This is a loop because a regular
 * expression would take a minute for a page of blanks.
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

/** The word that a word card is opened for. A text of punctuation alone stays as it is. */
export const cardWordOf = (text: string): string => cleanWordForLookup(text) || text;
