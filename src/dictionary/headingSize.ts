import { letterScale } from '@/platform/letterScale';
import { estimateTextWidth } from '@/text/fontFit';

/** Bold letters are wider than `estimateTextWidth` assumes. */
const BOLD_FACTOR = 1.15;

/** The font size at which a heading fits on one line, but never more than `size`. */
export const oneLineSizeFor = (text: string, size: number, room: number): number =>
  Math.min(size, (size * room) / letterScale() / (estimateTextWidth(text, size) * BOLD_FACTOR || 1));

/** The font size at which a heading's longest word fits on a line. */
export const headingSizeFor = (text: string, size: number, room: number): number =>
  Math.min(...text.split(/[\s-]+/).map((piece) => oneLineSizeFor(piece, size, room)));
