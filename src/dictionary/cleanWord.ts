const EDGE = String.raw`[\s,.:;!?"'‘’“”()[\]{}\-—]+`;
const EDGES = new RegExp(`^${EDGE}|${EDGE}$`, 'g');

/** A tapped piece of a sentence without the blanks and punctuation around it: “Apple's,” is Apple's. */
export const cleanWordForLookup = (text: unknown): string => (typeof text === 'string' ? text.replace(EDGES, '') : '');

/** The same for a value that may be a number. */
export const cleanWordText = (value: unknown): string => cleanWordForLookup(String(value || ''));

/** What a card is opened for: the cleaned word, or the text itself when it's nothing but punctuation. */
export const cardWordOf = (text: string): string => cleanWordForLookup(text) || text;
