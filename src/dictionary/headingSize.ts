import { estimateTextWidth } from '@/text/fontFit';

/** Bold letters are this many times as wide as `estimateTextWidth` assumes. */
const HEAVY = 1.15;

/** The font size at which a heading fits on one line, but never more than `size`. */
export const oneLineSizeFor = (text: string, size: number, room: number): number =>
  Math.min(size, (size * room) / (estimateTextWidth(text, size) * HEAVY || 1));

/** The font size for a heading that may wrap between words: its longest word has to fit on a line. */
export const headingSizeFor = (text: string, size: number, room: number): number =>
  Math.min(...text.split(/[\s-]+/).map((piece) => oneLineSizeFor(piece, size, room)));
