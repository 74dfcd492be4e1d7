import { asList } from '@/app/values/values';
import { uniqueStrings } from './lookupDetail';

/** The limit while the page is open; only the newest `MAX_RECENT_WORDS` are stored. */
export const MAX_RECENT_SEARCH_WORDS = 50;

/** Keeps capitals: the month March isn't the verb "march". */
const wordKey = (word: unknown): string => String(word ?? '').trim();

export const normalizeRecentSearchWords = (list: unknown): string[] =>
  uniqueStrings(asList(list).map(wordKey)).slice(0, MAX_RECENT_SEARCH_WORDS);

export const addRecentSearchWord = (list: unknown, word: unknown): string[] =>
  normalizeRecentSearchWords([word, ...asList(list)]);

export function removeRecentSearchWords(list: readonly string[], words: readonly string[]): string[] {
  const removed = new Set(words.map(wordKey));
  return list.filter((word) => !removed.has(word));
}

const CHIP_GAP = 16;
const LEAST_CHIP_WIDTH = 92;
const CHIP_PADDING = 40;

const letterWidth = (letter: string): number =>
  /\s/.test(letter) ? 5 : /[A-Z]/.test(letter) ? 9 : /[a-z\d]/.test(letter) ? 8.2 : 10;

export function estimateRecentChipWidth(word: unknown): number {
  const text = [...String(word ?? '')].reduce((width, letter) => width + letterWidth(letter), 0);
  return Math.max(LEAST_CHIP_WIDTH, Math.ceil(text + CHIP_PADDING));
}

/** The words that fit on one row; all of them until the row's width is known. */
export function fitRecentWords(
  words: readonly string[],
  rowWidth: number,
  widths: Readonly<Record<string, number>>,
): readonly string[] {
  if (!rowWidth) return words;
  let total = -CHIP_GAP;
  const end = words.findIndex(
    (word) => (total += CHIP_GAP + (widths[word] || estimateRecentChipWidth(word))) > rowWidth,
  );
  return end < 0 ? words : words.slice(0, end);
}
