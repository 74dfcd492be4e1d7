import { asList, isRecord, type JsonRecord, toText } from '@/app/values/values';
import type { LibraryType } from '@/data/content/courseApi';
import {
  bookRules,
  type CategoryBook,
  collectBooksFromCategoryNode,
  normalizeText,
  packIdOf,
} from '../shared/catalogue';
import { type LearnerCounts, learnerCountOf } from '../shared/learnerCounts';

// Filters a library's books by category and search text.

const childOf = (node: unknown, name: string): unknown =>
  isRecord(node) && Object.hasOwn(node, name) ? node[name] : undefined;

/** The stored categories, cut before the first one that the catalogue no longer has. */
function sanitizeSelectedPath(tree: JsonRecord, storedPath: unknown): string[] {
  const path: string[] = [];
  let node: unknown = tree;
  for (const name of asList(storedPath).map(String)) {
    node = childOf(node, name);
    if (node === undefined) break;
    path.push(name);
  }
  return path;
}

/** The categories chosen at the last visit; the catalogue's first one for newcomers. */
export function restoredPath(tree: JsonRecord, storedPath: unknown): string[] {
  const path = sanitizeSelectedPath(tree, storedPath);
  return path.length ? path : Object.keys(tree).slice(0, 1);
}

export type NavigationLevel = { level: number; options: readonly string[]; selectedValue: string | null };

export const MOST_LEVELS = 10;

/** One row of categories for each level, down to the last choice's subcategories. */
export function navigationLevels(tree: JsonRecord | null, path: readonly string[]): NavigationLevel[] {
  const levels: NavigationLevel[] = [];
  let node: unknown = path.length ? tree : null;
  while (isRecord(node) && levels.length < MOST_LEVELS) {
    const options = Object.keys(node);
    const selectedValue = path[levels.length] ?? null;
    if (options.length) levels.push({ level: levels.length, options, selectedValue });
    node = selectedValue === null ? null : childOf(node, selectedValue);
  }
  return levels;
}

export type LibraryBook = CategoryBook & {
  id: string;
  name: unknown;
  publisher: unknown;
  learnedCount: unknown;
  /** The book's name and publisher, in lower case. */
  searchText: string;
};

/** All books in the chosen category. A book in two of its subcategories is listed twice. */
export function booksAt(
  tree: JsonRecord | null,
  path: readonly string[],
  library: LibraryType,
  counts: LearnerCounts,
): LibraryBook[] {
  const node = path.length ? path.reduce<unknown>(childOf, tree) : null;
  return collectBooksFromCategoryNode(node, bookRules.listed).map(({ book }) => {
    const id = packIdOf(book);
    const learnedCount = learnerCountOf(counts, library, id) ?? book.learnedCount;
    const { bookName: name, publisherName: publisher } = book;
    const searchText = `${normalizeText(name)} ${normalizeText(publisher)}`.toLowerCase();
    return { ...book, id, name, publisher, learnedCount, searchText };
  });
}

/** The books whose name and publisher contain all typed words. */
export function searchBooks(books: LibraryBook[], text: string): LibraryBook[] {
  const words = text.toLowerCase().split(/\s+/);
  return books.filter(({ searchText }) => words.every((word) => searchText.includes(word)));
}

const CATEGORY_LEVEL_LABELS = ['分类', '类型', '版本', '分组', '标签', '子类'];

export const levelLabel = (level: number): string => `${CATEGORY_LEVEL_LABELS[level] ?? `层级${level + 1}`}：`;

/** The first three chosen categories, shown on a phone above the books. */
export const selectedSummary = (levels: readonly NavigationLevel[]): string[] =>
  levels.flatMap(({ selectedValue }) => toText(selectedValue) || []).slice(0, 3);
