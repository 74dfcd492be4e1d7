/*
 * Checks that unbrokenSize shrinks the font only when a single word is too wide, however long the
 * sentence is.
 */
import { expect, it } from 'vitest';
import { unbrokenSize, wordWidth } from './wordWidth';

const ROOM = 300;
const FONT = 'Roboto-Regular';

it.each([
  ['a short word is as large as wanted', 'cat', 68, 68],
  ['a sentence goes on in the next line between its words', 'I would like to have a cup of tea', 68, 68],
  ['a long word is smaller', 'procrastination', 68, ROOM / wordWidth('procrastination', FONT)],
  ['one in a sentence too', 'No procrastination today', 68, ROOM / wordWidth('procrastination', FONT)],
  ['before its text has come there is nothing to fit', '', 68, 68],
])('%s', (_name, text, wanted, size) => {
  // The expected sizes leave letterScale() out, so the shrunken rows hold only where it gives 1.
  expect(unbrokenSize(text, wanted, FONT, ROOM)).toBeCloseTo(size);
});
