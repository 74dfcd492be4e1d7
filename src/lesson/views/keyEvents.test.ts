/*
 * Checks which key events count as coming from a hardware keyboard, what they write, and two
 * comparisons of texts.
 */
import { expect, it } from 'vitest';
import {
  filterUnexpectedWordWhitespace,
  getPrintableKeyboardChar,
  getSharedPrefixLength,
  isLikelyPhysicalKeyboardEvent,
} from './keyEvents';

// The two answers are independent: an event without a code isn't physical but still writes its
// letter.
it.each([
  [{ key: 'a', code: 'KeyA' }, true, 'a'],
  [{ key: 'a' }, false, 'a'],
  [{ key: 'a', code: 'KeyA', keyCode: 229 }, false, 'a'],
  [{ key: 'a', code: 'KeyA', ctrlKey: true }, true, ''],
  [{ key: 'Shift' }, true, ''],
  [{ key: 'Spacebar', code: 'Space' }, true, ' '],
  [null, false, ''],
])('%o comes from a keyboard with keys: %s; it writes "%s"', (event, isPhysical, letter) => {
  expect(isLikelyPhysicalKeyboardEvent(event)).toBe(isPhysical);
  expect(getPrintableKeyboardChar(event)).toBe(letter);
});

it('compares texts letter by letter', () => {
  expect([
    getSharedPrefixLength('abc', 'abd'),
    getSharedPrefixLength('abc', 'abc'),
    getSharedPrefixLength('', 'abc'),
  ]).toEqual([2, 3, 0]);
  // The blank at place 2 meets "c" and goes; in the next line the last blank lies past the
  // expected text.
  expect(filterUnexpectedWordWhitespace('ab c', 'abcd')).toBe('abc');
  expect(filterUnexpectedWordWhitespace('a b ', 'a b')).toBe('a b');
});
