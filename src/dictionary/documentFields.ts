import { asList, asRecord, isRecord, type JsonRecord } from '@/app/values/values';

// How the members of a dictionary document are read.

/** The document as the content host has it. Most members of `wordInfo` are JSON texts within the JSON. */
export type WordDetailDocument = JsonRecord & { wid?: number | string; word?: string; wordInfo?: JsonRecord };

/** The document itself, with or without the envelope {data: document}. */
export function unwrapWordDocument(document: unknown): WordDetailDocument {
  const { data } = asRecord(document);
  return isRecord(data) ? data : asRecord(document);
}

/** A member that is a JSON text, or was parsed already. */
export function safeParse(value: unknown, fallback: unknown = null): unknown {
  if (typeof value !== 'string') return value ?? fallback;
  try {
    return JSON.parse(value);
  } catch {
    return fallback;
  }
}

export const parsedList = (value: unknown): unknown[] => asList(safeParse(value));
export const parsedRecord = (value: unknown): JsonRecord => asRecord(safeParse(value));

/** A text or a number as text; anything else is no text of a dictionary. */
export const plainText = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? `${value}` : '';

/** Texts of the dictionary hold markup. It's never drawn as such. */
export const stripTags = (text: unknown): string => (typeof text === 'string' ? text.replace(/<[^>]+>/g, '') : '');

/** The first of a list of translations. */
export const firstLine = (list: unknown): string => stripTags(parsedList(list)[0]);

/** "adj." of "adj. 好的". */
export const extractPOS = (text: unknown): string | null => /^\s*([a-z]+\.)/i.exec(plainText(text))?.[1] ?? null;

/** "v. 原谅；打扰  n. 借口" is two: a line may hold all parts of speech. */
export const splitMeanings = (line: string): string[] =>
  line.split(/\s+(?=(?:abbr|adj|adv|art|aux|conj|interj|num|prep|pron|vi|vt|n|v)\.\s)/);

export type HighlightedText = { parts: string[]; highlightIndex: number };

/** A sentence around its headword, which stands between <b> and </b>. */
export function splitHighlight(text: unknown): HighlightedText {
  const sentence = typeof text === 'string' ? text : '';
  const bold = /<b>([\s\S]*?)<\/b>/i.exec(sentence);
  if (!bold) return { parts: [stripTags(sentence)], highlightIndex: -1 };
  const end = bold.index + bold[0].length;
  return { parts: [sentence.slice(0, bold.index), bold[1], sentence.slice(end)].map(stripTags), highlightIndex: 1 };
}
