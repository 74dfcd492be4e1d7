import { asRecord, firstNonEmpty, isRecord, type JsonRecord } from '@/app/values/values';

// A library's catalogue is a tree of categories, with lists of books at its ends.

/** A book's fields as the catalogue file has them. */
export type CategoryBook = JsonRecord;

/** Trimmed text; "" for null and undefined. */
export const normalizeText = (value: unknown): string => String(value ?? '').trim();

export const getBookIds = ({ bookId, id, packId }: CategoryBook): string[] =>
  [bookId, id, packId].map(normalizeText).filter(Boolean);

const getBookTitle = ({ bookName, title, name }: CategoryBook): string => firstNonEmpty(bookName, title, name);

/** Tells a book from a category. `isListed`: the node is an element of an array. */
type BookRule = (node: JsonRecord, isListed: boolean) => boolean;

export const bookRules = {
  listed: (_node, isListed) => isListed,
  named: (node) => getBookIds(node).length > 0 && getBookTitle(node) !== '',
  recommended: (node, isListed) => isListed || Boolean(node.bookId || node.bookName),
  onShelf: (node, isListed) => isListed || Boolean(node.bookId || node.bookName || node.id || node.title),
} satisfies Record<string, BookRule>;

export type FoundBook = {
  book: CategoryBook;
  /** The names of the categories above the book. */
  path: readonly string[];
};

/** All books below a node, in the catalogue's order. A book in two categories is found twice. */
export function collectBooksFromCategoryNode(tree: unknown, isBook: BookRule): FoundBook[] {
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

/** A book with the fields that recommendations need. */
export type FlatCategoryBook = CategoryBook & {
  id: string;
  bookId: string;
  /** The book's `bookId`, `id` and `packId`, as far as it has them. */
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
  const categoryName = firstNonEmpty(book.categoryName, path[0]);
  const publisherName = firstNonEmpty(book.publisherName, book.publisher, path[1]);
  const searchText = [title, categoryName, publisherName, book.gradeName, book.stageName, book.description]
    .map(normalizeText)
    .filter(Boolean)
    .join(' ');
  const cover = book.cover || null;
  return { ...book, id, bookId: id, ids, title, bookName: title, cover, categoryName, publisherName, searchText, path };
}

/** Every book of a catalogue once, in the first of its categories. */
export function flattenCategoryBooks(tree: unknown): FlatCategoryBook[] {
  const seen = new Set<string>();
  return collectBooksFromCategoryNode(tree, bookRules.named)
    .map(flatBook)
    .filter(({ id, ids }) => {
      const isNew = !seen.has(id);
      for (const one of ids) seen.add(one);
      return isNew;
    });
}

/** A book's id, as the shelf and the lists of recommended books use it. */
export const packIdOf = (book: unknown): string => {
  const { bookId, id } = asRecord(book);
  return firstNonEmpty(bookId, id);
};
