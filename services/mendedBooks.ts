import type { BookText } from './content/mendedTexts.ts';
import { merge, type Rule, RULES, wordOf } from '../src/data/collections/merge.ts';
import { isFields, type Fields } from './values.ts';

/**
 * Learners' books hold copies of what lessons teach. When a text is mended, the services change it in the cloud's copies, as
 * one more device of the learner would: the others take that over with their next exchange, and join it with what was done
 * to the old text meanwhile. So the app needs to know nothing of it.
 */
const BOOKS: Record<string, Rule | undefined> = {
  mistakeBook: RULES.mistakes,
  reviewBook: RULES.reviews,
  favoriteBook: RULES.favorites,
  masteredWord: RULES.mastered,
};

/** Whether texts of lessons stand in a collection. */
export const hasTexts = (name: string): boolean => Object.hasOwn(BOOKS, name);

/** The old text, in small letters as a book knows it, with the new one. */
export type MendedTexts = readonly [old: string, now: BookText][];

/** The names of an item's texts, as different versions of the app have them. */
const ENGLISH = ['english', 'word'];
const CHINESE = ['chinese', 'meaning', 'translation'];

function mendItem(item: Fields, text: BookText): Fields {
  const texts = {
    ...Object.fromEntries(ENGLISH.map((name) => [name, text.english])),
    ...Object.fromEntries(CHINESE.map((name) => [name, text.chinese])),
    us: text.us,
    uk: text.uk,
    soundmark: text.us,
  };
  const known = Object.fromEntries(Object.entries(texts).filter(([name]) => item[name]));
  return { ...item, ...known, ...(isFields(item.content) && { content: mendItem(item.content, text) }) };
}

/** The same content when there is nothing to mend in it. */
export function mendBooks(name: string, content: unknown, texts: MendedTexts): unknown {
  const rule = BOOKS[name];
  if (!rule || !Array.isArray(content)) return content;
  const list: readonly unknown[] = content;
  const newTexts = new Map(texts);
  const mended = new Map<Fields, Fields>();
  const books = rule.booksOf(list);
  for (const item of books.flatMap(({ items }) => items)) {
    const text = newTexts.get(wordOf(item));
    const now = text && mendItem(item, text);
    if (now && JSON.stringify(now) !== JSON.stringify(item)) mended.set(item, now);
  }
  if (!mended.size) return list;
  // The book may have the mended text too, from a lesson since: then the two are one word, with the misses of both.
  const copyWith = (itemsOf: (items: readonly Fields[]) => Fields[]): unknown[] =>
    rule.listOf(books.map((book) => ({ ...book, items: itemsOf(book.items) })));
  return merge<unknown>(rule, {
    base: [],
    mine: copyWith((items) => items.flatMap((item) => (mended.has(item) ? [mended.get(item)!] : []))),
    theirs: copyWith((items) => items.filter((item) => !mended.has(item))),
  }).entries;
}
