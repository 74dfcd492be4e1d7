import { asRecord, firstText, isRecord, type JsonRecord } from '@/app/values/values';

// A library's catalogue: categories in categories, and books at their ends. `JSON.parse` has already put keys that are
// whole numbers first, in rising order; everybody shows them in the order of the object.

/** A book as its catalogue has it. */
export type CategoryBook = JsonRecord;

/** The value as trimmed text; nothing is "". */
export const normalizeText = (value: unknown): string => String(value ?? '').trim();

export const getBookIds = ({ bookId, id, packId }: CategoryBook): string[] =>
  [bookId, id, packId].map(normalizeText).filter(Boolean);

const getBookTitle = ({ bookName, title, name }: CategoryBook): string => firstText(bookName, title, name);

/** `isListed`: it stands in a list. What isn't a book is a category. */
type BookRule = (node: JsonRecord, isListed: boolean) => boolean;

/** Catalogues have had several forms, and their readers ask for more or less of a book. */
export const bookRules = {
  /** Whatever stands in a list, and nothing else. */
  listed: (_node, isListed) => isListed,
  /** Has an id and a title; anything less may hold books itself. */
  named: (node) => getBookIds(node).length > 0 && getBookTitle(node) !== '',
  recommended: (node, isListed) => isListed || Boolean(node.bookId || node.bookName),
  onShelf: (node, isListed) => isListed || Boolean(node.bookId || node.bookName || node.id || node.title),
} satisfies Record<string, BookRule>;

export type FoundBook = {
  book: CategoryBook;
  /** The names of the categories on the way to it. */
  path: readonly string[];
};

/** All books below a node, in the catalogue's order. One that stands in two categories is found twice. */
export function findBooks(tree: unknown, isBook: BookRule): FoundBook[] {
  const found: FoundBook[] = [];
  function walk(node: unknown, path: readonly string[], isListed: boolean): void {
    if (Array.isArray(node)) for (const member of node) walk(member, path, true);
    else if (!isRecord(node)) return;
    else if (isBook(node, isListed)) found.push({ book: node, path });
    else for (const [name, child] of Object.entries(node)) walk(child, [...path, name], false);
  }
  walk(tree, [], false);
  return found;
}

/** A book with everything that suggestions are made of. */
export type FlatCategoryBook = CategoryBook & {
  id: string;
  bookId: string;
  /** All ids of the book, the first one leading; never empty. */
  ids: readonly string[];
  title: string;
  bookName: string;
  cover: unknown;
  categoryName: string;
  publisherName: string;
  searchText: string;
  path: readonly string[];
};

export function flatBook({ book, path }: FoundBook): FlatCategoryBook {
  const ids = getBookIds(book);
  const id = ids[0] ?? '';
  const title = getBookTitle(book);
  const categoryName = firstText(book.categoryName, path[0]);
  const publisherName = firstText(book.publisherName, book.publisher, path[1]);
  const searchText = [title, categoryName, publisherName, book.gradeName, book.stageName, book.description]
    .map(normalizeText)
    .filter(Boolean)
    .join(' ');
  const cover = book.cover || null;
  return { ...book, id, bookId: id, ids, title, bookName: title, cover, categoryName, publisherName, searchText, path };
}

/** Every book of a catalogue once, where it stands first. */
export function flattenCategoryBooks(tree: unknown): FlatCategoryBook[] {
  const seen = new Set<string>();
  return findBooks(tree, bookRules.named)
    .map(flatBook)
    .filter(({ id, ids }) => {
      const isNew = !seen.has(id);
      for (const one of ids) seen.add(one);
      return isNew;
    });
}

/** What the index of the shelf and the lists of recommendations call a book's own id. */
export const packIdOf = (book: unknown): string => {
  const { bookId, id } = asRecord(book);
  return firstText(bookId, id);
};
