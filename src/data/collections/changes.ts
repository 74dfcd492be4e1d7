import { forEachInChunks } from '@/app/values/slices';
import type { JsonRecord } from '@/app/values/values';
import { type isEqual, isSameRow, listOf, type Row, type Rule, rowsOf } from './merge';
import { jsonText } from './saving';

// Finds the changed entries of a collection. It must be fast, since some learners have thousands of entries.

export type RowChanges = ReadonlyMap<string, Row | null>;

export const NO_CHANGES: RowChanges = new Map();

const isSame: typeof isEqual = (one, other) => one === other || jsonText(one) === jsonText(other);

export async function prepareComparison(items: readonly JsonRecord[]): Promise<typeof isEqual> {
  // A map of its own, since the cache of `jsonText` never shrinks.
  const texts = new Map<unknown, string>();
  await forEachInChunks(items, (item) => texts.set(item, JSON.stringify(item)));
  const textOf = (value: unknown) => texts.get(value) ?? jsonText(value);
  return (one, other) => one === other || textOf(one) === textOf(other);
}

/** Usually only one entry has changed, so without the common ends there is hardly anything left to compare. */
function withoutCommonEnds<Entry>(one: readonly Entry[], other: readonly Entry[]): [Entry[], Entry[]] {
  const shorter = Math.min(one.length, other.length);
  let [head, tail] = [0, 0];
  while (head < shorter && one[head] === other[head]) head += 1;
  while (tail < shorter - head && one[one.length - 1 - tail] === other[other.length - 1 - tail]) tail += 1;
  return [one.slice(head, one.length - tail), other.slice(head, other.length - tail)];
}

export function differences<Entry>(
  rule: Rule,
  before: readonly Entry[],
  after: readonly Entry[],
): { before: RowChanges; after: RowChanges } {
  const [former, latter] = withoutCommonEnds(before, after);
  const [known, kept] = [new Set(former), new Set(latter)];
  const [leaving, coming] = [former.filter((entry) => !kept.has(entry)), latter.filter((entry) => !known.has(entry))];
  const itemsOf = (entries: readonly Entry[]) =>
    new Map(rule.booksOf(entries).map(({ name, items }) => [name, new Set(items)]));
  const [earlierItems, laterItems] = [itemsOf(leaving), itemsOf(coming)];
  const earlier = rowsOf(rule, leaving, (item, book) => laterItems.get(book)?.has(item) ?? false);
  const later = rowsOf(rule, coming, (item, book) => earlierItems.get(book)?.has(item) ?? false);

  const keys = [...new Set([...earlier.keys(), ...later.keys()])].filter((key) => {
    const [was, is] = [earlier.get(key), later.get(key)];
    return !was || !is || !isSameRow(was, is, isSame);
  });
  const pick = (rows: ReadonlyMap<string, Row>): RowChanges => new Map(keys.map((key) => [key, rows.get(key) ?? null]));
  return { before: pick(earlier), after: pick(later) };
}

export function patch<Entry>(rule: Rule, list: readonly Entry[], rows: RowChanges): readonly Entry[] {
  if (!rows.size) return list;
  const patched = rowsOf(rule, list);
  for (const [key, row] of rows) {
    if (row) patched.set(key, row);
    else patched.delete(key);
  }
  return listOf(rule, patched);
}

/** An entry that has changed twice has its original state in `earlier`. */
export const joinOldStates = (earlier: RowChanges, later: RowChanges): RowChanges => new Map([...later, ...earlier]);
