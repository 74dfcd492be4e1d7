import { forEachInChunks } from '@/app/values/slices';
import type { JsonRecord } from '@/app/values/values';
import { type isEqual, isSameRow, listOf, type Row, type Rule, rowsOf } from './merge';
import { jsonText } from './saving';

// Finds which entries of a collection have changed. A learner has thousands and changes one every few seconds: so
// entries that are the same object before and after are skipped without a comparison.

/**
 * Changed entries by key, either all in their old or all in their new state. Null is the old state of an added entry,
 * and the new state of a removed one.
 */
export type RowChanges = ReadonlyMap<string, Row | null>;

export const NO_CHANGES: RowChanges = new Map();

const isSame: typeof isEqual = (one, other) => one === other || jsonText(one) === jsonText(other);

/**
 * Returns a function that compares items by their JSON texts, which are made in chunks so that the app doesn't freeze.
 * The texts aren't put into the cache of `jsonText`, which wouldn't shrink after the merge.
 */
export async function prepareComparison(items: readonly JsonRecord[]): Promise<typeof isEqual> {
  const texts = new Map<unknown, string>();
  await forEachInChunks(items, (item) => texts.set(item, JSON.stringify(item)));
  const textOf = (value: unknown) => texts.get(value) ?? jsonText(value);
  return (one, other) => one === other || textOf(one) === textOf(other);
}

/** Drops the entries that both lists begin and end with, since usually a single one has changed. */
function withoutCommonEnds<Entry>(one: readonly Entry[], other: readonly Entry[]): [Entry[], Entry[]] {
  const shorter = Math.min(one.length, other.length);
  let [head, tail] = [0, 0];
  while (head < shorter && one[head] === other[head]) head += 1;
  while (tail < shorter - head && one[one.length - 1 - tail] === other[other.length - 1 - tail]) tail += 1;
  return [one.slice(head, one.length - tail), other.slice(head, other.length - tail)];
}

/** The entries that differ between two lists, as they were before and as they are after. */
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

/** Puts changed entries into a list; null removes one. */
export function patch<Entry>(rule: Rule, list: readonly Entry[], rows: RowChanges): readonly Entry[] {
  if (!rows.size) return list;
  const patched = rowsOf(rule, list);
  for (const [key, row] of rows) {
    if (row) patched.set(key, row);
    else patched.delete(key);
  }
  return listOf(rule, patched);
}

/**
 * Joins two sets of changes, which store how each entry was before its change. For an entry in both sets, the earlier
 * set has the original.
 */
export const followedBy = (earlier: RowChanges, later: RowChanges): RowChanges => new Map([...later, ...earlier]);
