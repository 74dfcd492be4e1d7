/**
 * Holds the small rules for sort labels and row selection; selections are replaced by new sets and
 * never changed in place.
 */
export const getOrderText = (order: string): string => (order === 'asc' ? '升序' : '降序');

export type Selection = ReadonlySet<string>;

/**
 * Copies first, so React sees a new reference; delete returns false for an absent id, which is
 * then added.
 */
export function toggle(selection: Selection, id: string): Selection {
  const next = new Set(selection);
  if (!next.delete(id)) next.add(id);
  return next;
}

/**
 * An empty list counts as not selected, although every alone would give true for it.
 */
export const isAllSelected = (ids: readonly string[], selection: Selection): boolean =>
  ids.length > 0 && ids.every((id) => selection.has(id));
