import { asList, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { isIncompleteLearningItem, normalizeLearningContent } from '@/data/content/learningContent';
import type { Shape } from '@/data/collections/changes';

// What mistake, review and favourite books have in common.

export type BookItem = JsonRecord & { id: string; english: string; chinese: string };

type Book = JsonRecord & { updatedAt: string };

export type BookKind<Kind extends Book, Item extends BookItem> = {
  itemsOf(book: Kind): readonly Item[];
  withItems(book: Kind, items: readonly Item[]): Kind;
  /** The same for the same book on every device. */
  nameOf(book: Kind): string;
  /** A book without items stays. */
  keepsEmpty?: boolean;
  /** A word stands in one book only: when it moves to another, it's still the same entry. */
  wordsStandOnce?: boolean;
};

/** Works a value out once for each object that it is asked about: lists and their items are never changed in place. */
export function remembered<Subject extends object, Value>(
  work: (subject: Subject) => Value,
): (subject: Subject) => Value {
  const known = new WeakMap<Subject, Value>();
  return (subject) => {
    let value = known.get(subject);
    if (value === undefined) known.set(subject, (value = work(subject)));
    return value;
  };
}

/** The books of a stored or downloaded list, each with a list of its items. */
export const readBooks = <Kind extends Book, Item extends BookItem>(
  { itemsOf, withItems }: BookKind<Kind, Item>,
  list: unknown,
): Kind[] =>
  asList(list).flatMap((value) => {
    if (!isRecord(value)) return [];
    const items: unknown = itemsOf(value as Kind);
    const isWhole = Array.isArray(items) && items.every(isRecord);
    return [isWhole ? (value as Kind) : withItems(value as Kind, asList(items).filter(isRecord) as Item[])];
  });

const wordOfItem = remembered((item: JsonRecord): string => {
  const { english } = (item.content || item) as JsonRecord;
  // Thousands of stored items are asked at every start: most say it plainly.
  const plain = typeof english === 'string' && english.trim();
  return (plain || normalizeLearningContent(item).english).toLowerCase();
});

/** Two items are the same word when these texts are the same. */
export const wordOf = (item: JsonRecord | null | undefined): string => (item ? wordOfItem(item) : '');

/** The words of a list of items, for looking them up. */
export const wordsOf = remembered((items: readonly JsonRecord[]): ReadonlySet<string> => new Set(items.map(wordOf)));

export const countItems = <Kind extends Book, Item extends BookItem>(
  { itemsOf }: BookKind<Kind, Item>,
  books: readonly Kind[],
): number => books.reduce((count, book) => count + itemsOf(book).length, 0);

/** Drops the items without English or Chinese. */
export const withoutIncomplete = <Kind extends Book, Item extends BookItem>(
  { itemsOf, withItems, keepsEmpty }: BookKind<Kind, Item>,
  books: readonly Kind[],
  now: Date,
): Kind[] =>
  books.flatMap((book) => {
    const complete = itemsOf(book).filter((item) => !isIncompleteLearningItem(item));
    if (complete.length === itemsOf(book).length) return [book];
    return complete.length || keepsEmpty ? [withItems({ ...book, updatedAt: now.toISOString() }, complete)] : [];
  });

export const itemKey = (item: JsonRecord): string => wordOf(item) || `#${toText(item.id)}`;

export const bookShape = <Kind extends Book, Item extends BookItem>({
  itemsOf,
  withItems,
  nameOf,
  keepsEmpty,
  wordsStandOnce,
}: BookKind<Kind, Item>): Shape<Kind> => ({
  partsOf: (books) => books.map((book) => ({ name: nameOf(book), fields: withItems(book, []), items: itemsOf(book) })),
  keyOf: (item, book) => `${wordsStandOnce ? '' : book}/${itemKey(item)}`,

  listOf(rows) {
    const books = new Map<string, { fields?: Kind; items: Item[] }>();
    for (const row of rows.values()) {
      const book = books.get(row.book) ?? { items: [] };
      books.set(row.book, book);
      if ('fields' in row) book.fields = row.fields as Kind;
      else book.items.push(row.item as Item);
    }
    return [...books.values()].flatMap(({ fields, items }) =>
      fields && (items.length || keepsEmpty) ? [withItems(fields, items)] : [],
    );
  },
});

export const newestFirst = <Dated extends { date: string }>(books: readonly Dated[]): Dated[] =>
  [...books].sort((one, other) => (one.date === other.date ? 0 : one.date > other.date ? -1 : 1));
