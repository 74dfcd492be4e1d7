import type { BookText } from './content/mendedTexts.ts';
import { merge, type Rule, RULES, wordOf } from '../src/data/collections/merge.ts';
import { isFields, type Fields } from './values.ts';

// Learners' books, such as the book of mistakes, contain copies of lesson texts. When a lesson text is corrected, the
// services correct its copies in the cloud, and the learner's devices download them like any other change.

const BOOKS: Record<string, Rule | undefined> = {
  mistakeBook: RULES.mistakes,
  reviewBook: RULES.reviews,
  favoriteBook: RULES.favorites,
  masteredWord: RULES.mastered,
};

/** Whether a collection contains copies of lesson texts. */
export const hasTexts = (name: string): boolean => Object.hasOwn(BOOKS, name);

/** The old text in lower case, with the new one. */
export type MendedTexts = readonly [old: string, now: BookText][];

/** Field names of an item's texts in different versions of the app. */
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

/** Replaces old lesson texts. Returns `content` itself if it has none. */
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
  // A learner's list may contain both the old and the new text. `merge` makes one entry of them, with the mistakes of
  // both.
  const copyWith = (itemsOf: (items: readonly Fields[]) => Fields[]): unknown[] =>
    rule.listOf(books.map((book) => ({ ...book, items: itemsOf(book.items) })));
  return merge<unknown>(rule, {
    base: [],
    mine: copyWith((items) => items.flatMap((item) => (mended.has(item) ? [mended.get(item)!] : []))),
    theirs: copyWith((items) => items.filter((item) => !mended.has(item))),
  }).entries;
}
