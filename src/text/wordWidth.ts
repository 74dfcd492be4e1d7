import { glyphWidths } from './glyphWidths';
import { roundHalfUp } from './rounding';

const widthsOf = new Map(
  Object.entries(glyphWidths).map(([family, widths]) => [
    family,
    widths.split(' ').map((width) => Number(width) / 100),
  ]),
);

/** Of letters that the lesson's fonts leave to the device: accents are as wide as their letter, Chinese is square. */
const otherWidth = (letter: string): number => (letter < '\u0250' ? 0.62 : 1);

/** How wide a text is in one of the lesson's fonts, at a font size of 1. */
export function wordWidth(text: string, fontFamily: string): number {
  const widths = widthsOf.get(fontFamily) ?? widthsOf.get('Roboto-Regular')!;
  return Array.from(text).reduce((sum, letter) => sum + (widths[letter.charCodeAt(0) - 32] ?? otherWidth(letter)), 0);
}

/**
 * As large as wanted, unless the longest word would be cut off, or broken. `letterGap` is what a letter takes besides, at a
 * font size of 1.
 */
export function unbrokenSize(text: string, wanted: number, fontFamily: string, room: number, letterGap = 0): number {
  const widths = text.split(/\s+/).map((word) => wordWidth(word, fontFamily) + word.length * letterGap);
  return Math.min(wanted, room / Math.max(...widths));
}

/** The least between two words, at a font size: with less they read as one. */
export const blankWidth = (size: number): number => roundHalfUp(size * 0.25);
