import type { BookText, MendedText } from './content/mendedTexts.ts';
import { merge, type Rule, RULES, wordOf } from '../src/data/collections/merge.ts';
import { isFields, type Fields } from './values.ts';

// Learners' books contain copies of lesson texts, which are updated here after a correction.

const BOOKS: Record<string, Rule | undefined> = {
  mistakeBook: RULES.mistakeBook,
  reviewBook: RULES.reviewBook,
  favoriteBook: RULES.favoriteBook,
  masteredWord: RULES.masteredWord,
};

export const hasLessonTexts = (name: string): boolean => Object.hasOwn(BOOKS, name);

export type MendedTexts = readonly MendedText[];

/** Different versions of the app have used different field names. */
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

const keyOf = (english: string, chinese: unknown): string => JSON.stringify([english, chinese]);

function chineseOf(item: Fields): unknown {
  const fields = isFields(item.content) ? item.content : item;
  return CHINESE.map((name) => fields[name]).find(Boolean);
}

/** Words from the dictionary are stored without a course. */
const isFromLesson = ({ courseId }: Fields): boolean => courseId !== '';

/** Returns `content` itself if there is nothing to update. */
export function mendBooks(name: string, content: unknown, texts: MendedTexts): unknown {
  const rule = BOOKS[name];
  if (!rule || !Array.isArray(content)) return content;
  const list: readonly unknown[] = content;
  const newTexts = new Map(texts.map(([english, chinese, now]) => [keyOf(english, chinese), now]));
  const mended = new Map<Fields, Fields>();
  const books = rule.booksOf(list);
  for (const item of books.flatMap(({ items }) => items)) {
    const text = isFromLesson(item) ? newTexts.get(keyOf(wordOf(item), chineseOf(item))) : undefined;
    const now = text && mendItem(item, text);
    if (now && JSON.stringify(now) !== JSON.stringify(item)) mended.set(item, now);
  }
  if (!mended.size) return list;
  const copyWith = (itemsOf: (items: readonly Fields[]) => Fields[]): unknown[] =>
    rule.listOf(books.map((book) => ({ ...book, items: itemsOf(book.items) })));
  // Merges the corrected entries with the others, since a book can already contain the corrected sentence.
  return merge<unknown>(rule, {
    base: [],
    mine: copyWith((items) => items.flatMap((item) => (mended.has(item) ? [mended.get(item)!] : []))),
    theirs: copyWith((items) => items.filter((item) => !mended.has(item))),
  }).entries;
}
