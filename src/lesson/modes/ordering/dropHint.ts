// Finds where a dragged word would land. The other words count with their positions before the drag, since they move
// aside.

export type Rect = { left: number; top: number; width: number; height: number };

export type Entry = { id: string; rect: Rect };

export type DropHint = { overId: string; insertAfter: boolean };

type RectRow = { items: Entry[]; top: number; bottom: number; centerY: number; maxHeight: number };

const centerX = ({ left, width }: Rect): number => left + width / 2;
const centerY = ({ top, height }: Rect): number => top + height / 2;

/** Words are in the same row if their vertical centres differ by no more than this. */
const SAME_LINE = 4;

function buildRectRows(entries: readonly Entry[]): RectRow[] {
  const sorted = [...entries].sort(({ rect: one }, { rect: other }) => {
    const below = centerY(one) - centerY(other);
    return Math.abs(below) > SAME_LINE ? below : one.left - other.left;
  });
  const rows: RectRow[] = [];
  for (const entry of sorted) {
    const { top, height } = entry.rect;
    const middle = centerY(entry.rect);
    const row = rows.find(
      ({ centerY: line, maxHeight }) => Math.abs(middle - line) <= Math.max(18, 0.72 * Math.min(maxHeight, height)),
    );
    if (!row) {
      rows.push({ items: [entry], top, bottom: top + height, centerY: middle, maxHeight: height });
      continue;
    }
    row.items.push(entry);
    row.top = Math.min(row.top, top);
    row.bottom = Math.max(row.bottom, top + height);
    row.maxHeight = Math.max(row.maxHeight, height);
    row.centerY = row.items.reduce((sum, { rect }) => sum + centerY(rect), 0) / row.items.length;
  }
  for (const { items } of rows) items.sort((one, other) => centerX(one.rect) - centerX(other.rect));
  return rows;
}

/** The candidate with the least distance, or the first one of several. */
function nearest<Candidate>(candidates: readonly Candidate[], distance: (candidate: Candidate) => number) {
  const distances = candidates.map(distance);
  return candidates[distances.indexOf(Math.min(...distances))];
}

const outside = (value: number, from: number, to: number): number => Math.max(from - value, value - to, 0);

/** Hysteresis: a dragged word changes sides only when it's clearly past another word's middle. */
const SIDE_LIMITS = { none: 0.5, after: 0.35, before: 0.65 } as const;

export function resolveRowAwareDropHint(
  entries: readonly Entry[],
  x: number,
  y: number,
  last: DropHint | null,
): DropHint | null {
  const row = nearest(buildRectRows(entries), ({ top, bottom, maxHeight, centerY: line }) => {
    const pad = Math.max(10, 0.22 * maxHeight);
    // If two rows are equally near, the one with the nearer centre counts.
    return outside(y, top - pad, bottom + pad) + 1e-6 * Math.abs(line - y);
  });
  const over =
    row &&
    nearest(
      row.items,
      ({ rect }) => outside(x, rect.left, rect.left + rect.width) + 0.001 * Math.abs(x - centerX(rect)),
    );
  if (!over) return null;
  const { left, width } = over.rect;
  const ratio = width ? (x - left) / width : 0.5;
  const side = last?.overId !== over.id ? 'none' : last.insertAfter ? 'after' : 'before';
  const limit = SIDE_LIMITS[side];
  return { overId: over.id, insertAfter: side === 'after' ? ratio >= limit : ratio > limit };
}

/** The order of the words if the dragged one (`id`) is dropped now. */
export function computeProjected(sentence: readonly string[], id: string, hint: DropHint): readonly string[] {
  const others = sentence.filter((word) => word !== id);
  const over = others.indexOf(hint.overId);
  if (over < 0) return sentence;
  const place = over + (hint.insertAfter ? 1 : 0);
  return [...others.slice(0, place), id, ...others.slice(place)];
}
