import { asList, asRecord, isRecord, type JsonRecord } from '@/app/values/values';

/** Most fields of `wordInfo` are strings with JSON. */
export type WordDetailDocument = JsonRecord & { wid?: number | string; word?: string; wordInfo?: JsonRecord };

/** Takes a document out of its envelope `{data: document}`, if it has one. */
export function unwrapWordDocument(document: unknown): WordDetailDocument {
  const { data } = asRecord(document);
  return isRecord(data) ? data : asRecord(document);
}

export const getDetailInfo = (document: unknown): JsonRecord => asRecord(unwrapWordDocument(document).wordInfo);

/** Parses a field that holds JSON, unless it was parsed already. */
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

export const plainText = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? `${value}` : '';

export const stripTags = (text: unknown): string => (typeof text === 'string' ? text.replace(/<[^>]+>/g, '') : '');

export const firstTranslation = (list: unknown): string => stripTags(parsedList(list)[0]);

/** The part of speech before a meaning: "adj." of "adj. 好的". */
export const extractPOS = (text: unknown): string | null => /^\s*([a-z]+\.)/i.exec(plainText(text))?.[1] ?? null;

/** Splits a line by part of speech: "v. 原谅；打扰  n. 借口" has two meanings. */
export const splitMeanings = (line: string): string[] =>
  line.split(/\s+(?=(?:abbr|adj|adv|art|aux|conj|interj|num|prep|pron|vi|vt|n|v)\.\s)/);

export type HighlightedText = { parts: string[]; highlightIndex: number };

/** Splits an example sentence around its headword, which is marked by <b> and </b>. */
export function splitHighlight(text: unknown): HighlightedText {
  const sentence = typeof text === 'string' ? text : '';
  const bold = /<b>([\s\S]*?)<\/b>/i.exec(sentence);
  if (!bold) return { parts: [stripTags(sentence)], highlightIndex: -1 };
  const end = bold.index + bold[0].length;
  return { parts: [sentence.slice(0, bold.index), bold[1], sentence.slice(end)].map(stripTags), highlightIndex: 1 };
}
