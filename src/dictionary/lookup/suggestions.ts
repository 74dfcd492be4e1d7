import { taughtSpelling } from '@/app/values/spellings';
import { toText } from '@/app/values/values';
import { foldCase } from '@/data/collections/merge';

export type ListedWord = { wid: number; word: string };
export type WordSuggestions = Record<'prefix' | 'contains' | 'phrases', ListedWord[]>;

const MOST_OF_A_GROUP = 12;

/** One text with a word per line, since searching a list takes much longer. */
type Index = { text: string; ends: Uint32Array };

const indexes = new WeakMap<readonly ListedWord[], Index>();

/** Indexing takes a moment, so do it before the learner types. */
export function indexWords(list: readonly ListedWord[]): Index {
  const known = indexes.get(list);
  if (known) return known;
  const text = `${list.map(({ word }) => toText(word)).join('\n')}\n`.toLowerCase();
  const ends = new Uint32Array(list.length);
  for (let line = 0, end = -1; line < list.length; line += 1) ends[line] = end = text.indexOf('\n', end + 1);
  const index = { text, ends };
  indexes.set(list, index);
  return index;
}

const limitOf = (limit: unknown): number => Math.max(1, Number(limit) || MOST_OF_A_GROUP);

/** Suggestions keep the order of `list`, in which common words come first. */
export function getWordSuggestions(
  list: readonly ListedWord[],
  query: unknown,
  limit: unknown = MOST_OF_A_GROUP,
): WordSuggestions {
  const found: WordSuggestions = { prefix: [], contains: [], phrases: [] };
  const wanted = toText(query).toLowerCase();
  if (!wanted || wanted.includes('\n')) return found;
  const most = limitOf(limit);
  const taken = new Set<string>();
  // A query in another spelling finds the word as it is taught: "color" finds "colour".
  const taught = taughtSpelling(wanted);
  const respelled = taught && getWordSuggestions(list, taught, limit).prefix.find(({ word }) => word === taught);
  if (respelled) {
    found.prefix.push(respelled);
    taken.add(respelled.word);
  }
  const { text, ends } = indexWords(list);
  let line = 0;
  // Goes on in the next line, since a word can contain the query twice.
  for (let at = text.indexOf(wanted); at >= 0 && taken.size < 3 * most; at = text.indexOf(wanted, ends[line])) {
    while (ends[line]! < at) line += 1;
    const start = line ? ends[line - 1]! + 1 : 0;
    const key = text.slice(start, ends[line]);
    const group = found[/\s/.test(key) ? 'phrases' : at === start ? 'prefix' : 'contains'];
    const { wid, word } = list[line]!;
    const name = foldCase(word.trim());
    if (group.length >= most || taken.has(name)) continue;
    taken.add(name);
    group.push({ wid, word: word.trim() });
  }
  return found;
}

export const flattenWordSuggestions = ({
  prefix = [],
  contains = [],
  phrases = [],
}: Partial<WordSuggestions> = {}): ListedWord[] => [...prefix, ...contains, ...phrases];
