import { letterScale } from '@/platform/letterScale';
import { glyphWidths } from './glyphWidths';
import { roundHalfUp } from './rounding';

const widthsOf = new Map(
  Object.entries(glyphWidths).map(([family, widths]) => [
    family,
    widths.split(' ').map((width) => Number(width) / 100),
  ]),
);

/** For letters that the lesson's fonts lack: Chinese ones are square. */
const otherWidth = (letter: string): number => (letter < '\u0250' ? 0.62 : 1);

/** The width of a text in one of the lesson's fonts, at font size 1. */
export function wordWidth(text: string, fontFamily: string): number {
  const widths = widthsOf.get(fontFamily) ?? widthsOf.get('Roboto-Regular')!;
  return Array.from(text).reduce((sum, letter) => sum + (widths[letter.charCodeAt(0) - 32] ?? otherWidth(letter)), 0);
}

/** The largest font size up to `wanted` at which the longest word fits into `room`. */
export function unbrokenSize(text: string, wanted: number, fontFamily: string, room: number, letterGap = 0): number {
  const widths = text.split(/\s+/).map((word) => wordWidth(word, fontFamily) + word.length * letterGap);
  return Math.min(wanted, room / letterScale() / Math.max(...widths));
}

/** With a smaller gap, two words look like one. */
export const blankWidth = (size: number): number => roundHalfUp(size * 0.25);
