import { clamp } from '@/app/values/values';

// Columns and card width of the recommended words, by the measured width of their grid.

const GAP = 20;
const LEAST_CARD = 156;
const LEAST_GRID = 280;
const MOST_COLUMNS = 6;

const getColumnCount = (width: number, count: number): number =>
  clamp(Math.floor((width + GAP) / (LEAST_CARD + GAP)), 1, Math.max(1, Math.min(MOST_COLUMNS, count)));

/** `gap` must be the gap that is rendered, so that the cards fill the row exactly. */
export function pickGridFor(measuredWidth: number, count: number, gap = GAP): { columns: number; cardWidth: number } {
  const width = Math.max(LEAST_GRID, measuredWidth || 900);
  const columns = getColumnCount(width, count);
  return { columns, cardWidth: (width - gap * (columns - 1)) / columns };
}
