const EDGE = /[\s,.:;!?"'‘’“”()[\]{}\-—]/;

/**
 * A tapped piece of a sentence without the blanks and punctuation around it: “Apple's,” is Apple's. Sign by sign: a
 * regular expression that looks for them at the end takes a minute over a page of blanks.
 */
export function cleanWordForLookup(text: unknown): string {
  if (typeof text !== 'string') return '';
  let [start, end] = [0, text.length];
  while (start < end && EDGE.test(text[start]!)) start += 1;
  while (start < end && EDGE.test(text[end - 1]!)) end -= 1;
  return text.slice(start, end);
}

/** The same for a value that may be a number. */
export const cleanWordText = (value: unknown): string => cleanWordForLookup(String(value || ''));

/** What a card is opened for: the cleaned word, or the text itself when it's nothing but punctuation. */
export const cardWordOf = (text: string): string => cleanWordForLookup(text) || text;
