import { forEachInChunks } from '@/app/values/slices';
import { asRecord, isRecord, type JsonRecord } from '@/app/values/values';
import { jsonText } from '@/data/collections/saving';

// What was done here since this device and the cloud last agreed on a collection, and how to do it again on another
// copy. So a copy that comes down never undoes the learner's work, and never brings back what the learner removed.

/** An entry of a collection: an item with the book that it stands in, or the fields of a book itself. */
export type Row = { book: string; item: JsonRecord } | { book: string; fields: JsonRecord };

/** Keys are the same on every device, whatever ids each device gives. */
export type Rows = Map<string, Row>;

/** Entries by key; null stands for none. */
export type RowChanges = ReadonlyMap<string, Row | null>;

/** What each changed entry was before. */
export type Changes = RowChanges;

export const NO_CHANGES: Changes = new Map();

type Copies = { before: Row | null; mine: Row; theirs: Row };

/** A book with its items; a plain list is a book without a name. */
export type Part = { name: string; fields: JsonRecord; items: readonly JsonRecord[] };

/** How a collection falls into rows. */
export type Shape<Entry> = {
  partsOf(entries: readonly Entry[]): Part[];
  keyOf(item: JsonRecord, book: string): string;
  listOf(rows: Rows): Entry[];
  /** What must be known of an item as it was before a change; all of it, when not given. */
  outline?(item: JsonRecord): JsonRecord;
  /** Both sides have changed an item; without it, this device's holds. Null when nothing is left of it. */
  settle?(copies: Copies): Row | null;
  /** One side has removed an item, the other has changed it since: what is left of it, if anything. */
  rest?(changed: Row, before: Row): Row | null;
};

/** The texts of the copy that is being compared. */
let passing: ReadonlyMap<unknown, string> | null = null;

const textOf = (value: unknown): string => passing?.get(value) ?? jsonText(value);

const isSame = (one: unknown, other: unknown): boolean => one === other || textOf(one) === textOf(other);

/**
 * Makes the texts of a copy's items in slices, and gives what runs a comparison with them. They aren't remembered like
 * the others: nearly all of these items are dropped afterwards, and the room that they took in that table stays taken.
 */
export async function prepareComparison(items: readonly JsonRecord[]): Promise<(compare: () => void) => void> {
  const texts = new Map<unknown, string>();
  await forEachInChunks(items, (item) => texts.set(item, JSON.stringify(item)));
  return (compare) => {
    passing = texts;
    try {
      compare();
    } finally {
      passing = null;
    }
  };
}

const isSameRow = (one: Row, other: Row): boolean =>
  one.book === other.book &&
  ('item' in one
    ? 'item' in other && isSame(one.item, other.item)
    : 'fields' in other && isSame(one.fields, other.fields));

/** The rows of a list, but for the items that `isKnown`. */
function rowsOf<Entry>(
  { partsOf, keyOf }: Shape<Entry>,
  entries: readonly Entry[],
  isKnown: (item: JsonRecord, book: string) => boolean = () => false,
): Rows {
  const rows: Rows = new Map();
  for (const { name, fields, items } of partsOf(entries)) {
    rows.set(`@${name}`, { book: name, fields });
    for (const item of items) {
      if (isKnown(item, name)) continue;
      let key = keyOf(item, name);
      while (rows.has(key)) key += '+'; // two alike in one book stay two
      rows.set(key, { book: name, item });
    }
  }
  return rows;
}

/** A learner changes thousands of entries one by one: what stands before and after that one isn't looked into. */
function withoutCommonEnds<Entry>(one: readonly Entry[], other: readonly Entry[]): [Entry[], Entry[]] {
  const shorter = Math.min(one.length, other.length);
  let [head, tail] = [0, 0];
  while (head < shorter && one[head] === other[head]) head += 1;
  while (tail < shorter - head && one[one.length - 1 - tail] === other[other.length - 1 - tail]) tail += 1;
  return [one.slice(head, one.length - tail), other.slice(head, other.length - tail)];
}

/**
 * What the rows that differ are in the one list and in the other. Costs what changed: what is the same object in both
 * isn't looked into.
 */
export function differences<Entry>(
  shape: Shape<Entry>,
  before: readonly Entry[],
  after: readonly Entry[],
): { before: Changes; after: RowChanges } {
  const [former, latter] = withoutCommonEnds(before, after);
  const [known, kept] = [new Set(former), new Set(latter)];
  const [leaving, coming] = [former.filter((entry) => !kept.has(entry)), latter.filter((entry) => !known.has(entry))];
  const itemsOf = (entries: readonly Entry[]) =>
    new Map(shape.partsOf(entries).map(({ name, items }) => [name, new Set(items)]));
  const [earlierItems, laterItems] = [itemsOf(leaving), itemsOf(coming)];
  const earlier = rowsOf(shape, leaving, (item, book) => laterItems.get(book)?.has(item) ?? false);
  const later = rowsOf(shape, coming, (item, book) => earlierItems.get(book)?.has(item) ?? false);

  const keys = [...new Set([...earlier.keys(), ...later.keys()])].filter((key) => {
    const [was, is] = [earlier.get(key), later.get(key)];
    return !was || !is || !isSameRow(was, is);
  });
  const { outline = (item) => item } = shape;
  const outlined = (row: Row): Row => ('item' in row ? { ...row, item: outline(row.item) } : row);
  const pick = (rows: Rows, show = (row: Row) => row): RowChanges =>
    new Map(keys.map((key) => [key, rows.has(key) ? show(rows.get(key)!) : null]));
  return { before: pick(earlier, outlined), after: pick(later) };
}

function put(rows: Rows, key: string, row: Row | null): void {
  if (row) rows.set(key, row);
  else rows.delete(key);
}

/** A list with some of its entries replaced, added or taken away. */
export function patch<Entry>(shape: Shape<Entry>, list: readonly Entry[], rows: RowChanges): Entry[] {
  const patched = rowsOf(shape, list);
  for (const [key, row] of rows) put(patched, key, row);
  return shape.listOf(patched);
}

/** Both together: of an entry that changed twice, what it was at first. */
export const followedBy = (earlier: Changes, later: Changes): Changes => new Map([...later, ...earlier]);

/** What says when it was saved holds whole: the later one. */
const redoRecord = (before: JsonRecord, mine: JsonRecord, theirs: JsonRecord): JsonRecord => {
  if (!mine.savedAt) return redoFields(before, mine, theirs);
  return Number(theirs.savedAt) > Number(mine.savedAt) ? theirs : mine;
};

/** Record by record, down to the single field: `theirs` with what `mine` changed since `before`. */
export function redoFields(before: JsonRecord, mine: JsonRecord, theirs: JsonRecord): JsonRecord {
  const result = { ...theirs };
  for (const name of new Set([...Object.keys(before), ...Object.keys(mine)])) {
    const [earlier, now, there] = [before[name], mine[name], theirs[name]];
    if (isSame(now, earlier)) continue;
    if (now !== undefined)
      result[name] = isRecord(now) && isRecord(there) ? redoRecord(asRecord(earlier), now, there) : now;
    else if (isSame(there, earlier)) delete result[name];
  }
  return result;
}

const settleFields = ({ before, mine, theirs }: Copies): Row =>
  'fields' in mine && 'fields' in theirs
    ? { ...theirs, fields: redoFields(before && 'fields' in before ? before.fields : {}, mine.fields, theirs.fields) }
    : mine;

/** `theirs`, with what was done here on top. `mine` is the list as it stands here after these changes. */
export function redo<Entry>(
  shape: Shape<Entry>,
  changes: Changes,
  mine: readonly Entry[],
  theirs: readonly Entry[],
): Entry[] {
  if (!changes.size) return [...theirs];
  const { settle = ({ mine: ours }) => ours, rest = (changed) => changed } = shape;
  const here = rowsOf(shape, mine);
  const rows = rowsOf(shape, theirs);
  const removedBooks: string[] = [];
  for (const [key, before] of changes) {
    const [now, there] = [here.get(key), rows.get(key)];
    if (now && before && isSameRow(now, before)) continue;
    if (now && there) put(rows, key, ('item' in now ? settle : settleFields)({ before, mine: now, theirs: there }));
    else if (now) put(rows, key, before && 'item' in now ? rest(now, before) : now);
    else if (there && before && 'fields' in there) removedBooks.push(key);
    else if (there && before && isSameRow(there, before)) rows.delete(key);
    else if (there && before) put(rows, key, rest(there, before));
  }
  // A book that was removed here stays for what somebody else has put into it since.
  const filled = new Set([...rows.values()].flatMap((row) => ('item' in row ? [row.book] : [])));
  for (const key of removedBooks) if (!filled.has(rows.get(key)?.book ?? '')) rows.delete(key);
  return shape.listOf(rows);
}
