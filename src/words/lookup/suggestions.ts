import { toText } from '@/app/values/values';

export type ListedWord = { wid: number; word: string };
export type WordSuggestions = Record<'prefix' | 'contains' | 'phrases', ListedWord[]>;

const MOST_OF_A_GROUP = 12;

/** How words are compared: with tens of thousands of them this isn't done again for every letter. */
const keys = new WeakMap<readonly ListedWord[], string[]>();

function keysOf(list: readonly ListedWord[]): string[] {
  let known = keys.get(list);
  if (!known) keys.set(list, (known = list.map(({ word }) => toText(word).toLowerCase())));
  return known;
}

const limitOf = (limit: unknown): number => Math.max(1, Number(limit) || MOST_OF_A_GROUP);

/** Words that begin with the query, words that hold it, and phrases; in each group the list's order holds. */
export function getWordSuggestions(
  list: readonly ListedWord[],
  query: unknown,
  limit: unknown = MOST_OF_A_GROUP,
): WordSuggestions {
  const found: WordSuggestions = { prefix: [], contains: [], phrases: [] };
  const wanted = toText(query).toLowerCase();
  if (!wanted) return found;
  const most = limitOf(limit);
  const taken = new Set<string>();
  for (const [index, key] of keysOf(list).entries()) {
    const place = key.indexOf(wanted);
    if (place < 0 || taken.has(key)) continue;
    const group = found[/\s/.test(key) ? 'phrases' : place === 0 ? 'prefix' : 'contains'];
    if (group.length >= most) continue;
    taken.add(key);
    const { wid, word } = list[index]!;
    group.push({ wid, word: word.trim() });
    if (taken.size === 3 * most) break; // all groups are full
  }
  return found;
}

export const flattenWordSuggestions = ({
  prefix = [],
  contains = [],
  phrases = [],
}: Partial<WordSuggestions> = {}): ListedWord[] => [...prefix, ...contains, ...phrases];
