import { estimateTextWidth } from '@/text/fontFit';

/** Heavy letters are wider than the estimate. */
const HEAVY = 1.15;

/** As large as wanted, unless a heading would not fit into its one line. */
export const oneLineSizeFor = (text: string, size: number, room: number): number =>
  Math.min(size, (size * room) / (estimateTextWidth(text, size) * HEAVY || 1));

/** The size for a heading that may wrap: each of its pieces has to fit into a line. */
export const headingSizeFor = (text: string, size: number, room: number): number =>
  Math.min(...text.split(/[\s-]+/).map((piece) => oneLineSizeFor(piece, size, room)));
