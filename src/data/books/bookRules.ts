import { memoizeByObject } from '@/app/values/memoizeByObject';
import { toLocalDateKey } from '@/app/values/days';
import { asList, isRecord, type JsonRecord, toText } from '@/app/values/values';
import * as merging from '@/data/collections/merge';
import { isIncompleteLearningItem } from '@/data/content/learningContent';

// What mistake, review and favourite books have in common.

export type BookItem = JsonRecord & { id: string; english: string; chinese: string };

type Book = JsonRecord & { updatedAt: string };

export type BookKind<Kind extends Book, Item extends BookItem> = {
  itemsOf(book: Kind): readonly Item[];
  withItems(book: Kind, items: readonly Item[]): Kind;
  staysWhenEmpty?: boolean;
};

const TYPE_NAMES = new Map([
  ['word', '单词'],
  ['phrase', '短语'],
  ['sent', '句子'],
]);

export const typeName = (type: string): string => TYPE_NAMES.get(type) ?? type;

const wordOfItem = memoizeByObject(merging.wordOf);

/** An item's English, by which words are compared. */
export const wordOf = (item: JsonRecord | null | undefined): string => (item ? wordOfItem(item) : '');

/** Items of the older form have no id. The added id is the same on every device. */
export const withIds = <Item extends JsonRecord>(items: readonly Item[]): Item[] =>
  items.map((item, place) => (item.id ? item : { ...item, id: `early-${wordOf(item) || place}` }));

/** Until 16:00 UTC, Shanghai has the same date as UTC. */
const BEFORE_16_UTC = /^(\d{4}-\d\d-\d\d)T(?:0\d|1[0-5]):.*Z$/;

const shanghaiDayAdded = memoizeByObject(({ addedAt }: JsonRecord): string => {
  const time = toText(addedAt);
  return BEFORE_16_UTC.exec(time)?.[1] ?? toLocalDateKey(time); // slower
});

/** A book's own date is a UTC day, which begins at 8:00 in Shanghai. It's used only if the item's time is unknown. */
export const shanghaiDayOf = (item: JsonRecord, book: { date?: unknown }): string =>
  shanghaiDayAdded(item) || toText(book.date);

/** Drops invalid books and items, and adds missing ids. */
export const readBooks = <Kind extends Book, Item extends BookItem>(
  { itemsOf, withItems }: BookKind<Kind, Item>,
  list: unknown,
): Kind[] =>
  asList(list).flatMap((value) => {
    if (!isRecord(value)) return [];
    const items: unknown = itemsOf(value as Kind);
    const isWhole = Array.isArray(items) && items.every((item) => isRecord(item) && item.id);
    return [isWhole ? (value as Kind) : withItems(value as Kind, withIds(asList(items).filter(isRecord) as Item[]))];
  });

export const wordsOf = memoizeByObject(
  (items: readonly JsonRecord[]): ReadonlySet<string> => new Set(items.map(wordOf)),
);

export const countItems = <Kind extends Book, Item extends BookItem>(
  { itemsOf }: BookKind<Kind, Item>,
  books: readonly Kind[],
): number => books.reduce((count, book) => count + itemsOf(book).length, 0);

export const withoutIncomplete = <Kind extends Book, Item extends BookItem>(
  { itemsOf, withItems, staysWhenEmpty }: BookKind<Kind, Item>,
  books: readonly Kind[],
  now: Date,
): Kind[] =>
  books.flatMap((book) => {
    const complete = itemsOf(book).filter((item) => !isIncompleteLearningItem(item));
    if (complete.length === itemsOf(book).length) return [book];
    return complete.length || staysWhenEmpty ? [withItems({ ...book, updatedAt: now.toISOString() }, complete)] : [];
  });

export const newestFirst = <Dated extends { date: string }>(books: readonly Dated[]): Dated[] =>
  [...books].sort((one, other) => (one.date === other.date ? 0 : one.date > other.date ? -1 : 1));
