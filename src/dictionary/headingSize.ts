import { estimateTextWidth } from '@/text/fontFit';

/** Heavy letters are wider than the estimate. */
const HEAVY = 1.15;

/** As large as wanted, unless the longest piece of a heading would not fit into a line. */
export function headingSizeFor(text: string, size: number, room: number): number {
  const widest = Math.max(...text.split(/[\s-]+/).map((piece) => estimateTextWidth(piece, size)));
  return Math.min(size, (size * room) / (widest * HEAVY || 1));
}
