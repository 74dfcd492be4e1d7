/*
 * Checks the way from a text to the next character, from a character or pressed key to the lit
 * caps, and from a gesture to the drawn finger. The tables compare tokens and names, while the
 * last test measures the generated paths against the key positions.
 */
import { expect, it } from 'vitest';
import { KEYBOARD_ROWS, placeOfCap } from './caps';
import { gestureForCharacter, gestureForPressedKey, getNextExpectedChar, tokensOfCap } from './fingerGuide';
import { LEFT_HAND_GESTURES, RIGHT_HAND_GESTURES } from './gestures';
import { getPathEntriesByName, HAND_PATH_DATA } from './handDrawings';

// Punctuation is stripped from both sides before counting: "Hello," counts as 5 characters, and
// index 5 of "Hello world" is the space.
it.each([
  ['Hello, world', '', 'H'],
  ['Hello, world', 'Hello,', ' '],
  ['Hello, world', 'Hello, world', ''],
  ['$5 a day', '', '$'],
  ['...', '', ''],
])('in %o the character after %o is %o', (reference, typed, next) =>
  expect(getNextExpectedChar(reference, typed)).toBe(next),
);

// Of the symbols, only "!" and "?" bring a Shift key. "(" is in neither table, so it's highlighted
// while both hands rest.
it.each([
  ['H', 'H SHIFT_LEFT', 'pathLeftShift', 'pathH'],
  ['A', 'A SHIFT_RIGHT', 'pathA', 'pathRightShift'],
  ['F', 'F SHIFT_RIGHT', 'paths', 'pathRightShift'],
  ['f', 'F', 'paths', 'pathArray'],
  [' ', 'SPACE', 'leftPathArray', 'pathSpace'],
  ['(', '(', 'leftPathArray', 'pathArray'],
  ['ü', 'V', 'pathV', 'pathArray'],
  ['!', '! SHIFT_RIGHT', 'pathVector', 'pathRightShift'],
  ['?', '? SHIFT_LEFT', 'pathLeftShift', 'pathMark'],
  [',', '', 'leftPathArray', 'pathArray'],
  ['Backspace', 'BACKSPACE', 'leftPathArray', 'pathBackspace'],
])('the hands press %o', (character, lit, left, right) => {
  const gesture = gestureForCharacter(character);
  expect(gesture).toEqual({ highlightedKeys: lit.split(' ').filter(Boolean), left, right });
});

// "Alt" lights both of its caps, and "!" finds the cap of 1 through its top label. A plain "Shift"
// lights nothing, because its side is unknown.
it.each([
  ['a', ['A']],
  ['A', ['A']],
  ['Alt', ['Alt', 'Alt']],
  ['ShiftRight', ['Shift']],
  ['Shift', []],
  ['Spacebar', ['Space']],
  ['!', ['1', 'Shift']],
  ['ArrowUp', []],
])('the pressed key %o lights %o', (name, labels) => {
  const { highlightedKeys } = gestureForPressedKey(name);
  const lit = KEYBOARD_ROWS.flat().filter((cap) => tokensOfCap(cap).some((token) => highlightedKeys.includes(token)));
  expect(lit.map(({ bottom }) => bottom)).toEqual(labels);
});

it('has a finger on the cap of each key that a hand presses', () => {
  const hands = { ...LEFT_HAND_GESTURES, ...RIGHT_HAND_GESTURES };
  for (const [token, { drawing, highlightIds }] of Object.entries(hands)) {
    const parts = getPathEntriesByName(drawing).filter(({ look }) => look === 'marked');
    expect(parts.map(({ id }) => id)).toEqual(highlightIds);
    if (token === 'SPACE') continue; // pressed where the thumb lies
    const [x, y] = placeOfCap((cap) => tokensOfCap(cap).includes(token));
    // Reads all coordinate pairs of the path, including the control points of its curves.
    const points = [...parts[0]!.d.matchAll(/(-?[\d.]+) (-?[\d.]+)/g)].map(([, left, top]) => [
      Number(left),
      Number(top),
    ]);
    // In SVG y grows downwards, so the smallest y is the fingertip.
    const highest = points.toSorted((one, other) => one[1]! - other[1]!)[0]!;
    // The outline reaches 8 to 9.5 units past the target, half the width of the tip, so the
    // distance can't be zero.
    expect(Math.hypot(highest[0]! - x, highest[1]! - y), token).toBeLessThan(14);
  }
  // 18 left and 16 right gestures plus two resting hands. A repeated drawing name would replace an
  // entry and lower the number.
  expect(HAND_PATH_DATA.size).toBe(36);
});
