import { clamp } from '@/app/values/values';

// The grid of recommended words, by its measured width.

const GAP = 20;
const LEAST_CARD = 156;
const LEAST_GRID = 280;
const MOST_COLUMNS = 6;

const getColumnCount = (width: number, count: number): number =>
  clamp(Math.floor((width + GAP) / (LEAST_CARD + GAP)), 1, Math.max(1, Math.min(MOST_COLUMNS, count)));

/** `gap` is the one that is drawn: the last card ends where the grid does. */
export function pickGridFor(measuredWidth: number, count: number, gap = GAP): { columns: number; cardWidth: number } {
  const width = Math.max(LEAST_GRID, measuredWidth || 900);
  const columns = getColumnCount(width, count);
  return { columns, cardWidth: (width - gap * (columns - 1)) / columns };
}
