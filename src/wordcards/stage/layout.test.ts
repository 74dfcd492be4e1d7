/*
 * Pins the size arithmetic of cards and letters to worked numbers, without drawing anything.
 * Spellings become signs, `letterLayout` chooses how many fit in a row, and `rowsOf` splits them
 * by that number, so some tests cover the two together. Many expected values come from rounding or
 * from a lower limit, so even a small change to a layout constant can show up here.
 */
import { STRONGEST_BLUR } from '@/app/settings/bookSettingRules';
import { expect, it } from 'vitest';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { frontCardLayout, meaningSize, stageLift } from './cardLayout';
import { signsOf } from '../letters';
import { clampBlurAmount, getNativeLetterBlurModel, letterLayout, rowsOf, stripLayout } from './letterLayout';

// At 390 px the room is (390 - 24) * 0.8 - 32 = 260.8, so five letters get the scale 260.8 / 320 =
// 0.815. Twenty letters at 360 px would need 0.185, below the least scale of 0.3, so they wrap as
// two parts of ten.
it.each([
  [390, 3, { letterScale: 1, width: 64, perRow: 3, badgeTop: 108, gap: 8, gapWithErrors: 52 }],
  [390, 5, { width: 52, height: 98, fontSize: 47, margin: 0, badgeTop: 106 }],
  [390, 9, { perRow: 9, fontSize: 26 }],
  [360, 12, { perRow: 12, width: 19, fontSize: 18 }],
  [360, 20, { perRow: 10, gap: 4, gapWithErrors: 30 }],
  [1280, 12, { letterScale: 1, perRow: 12 }],
  [1280, 13, { badgeTop: 129, perRow: 13 }],
  [1280, 26, { letterScale: 0.5, perRow: 23 }],
])('in a window of %i a word of %i letters fits its card', (width, count, expected) => {
  expect(letterLayout(signsOf('a'.repeat(count)), width)).toMatchObject(expected);
});

it.each([
  ['strawberry', ['strawberry']],
  ['make a presentation', ['make a ', 'presentation']],
  ['internationalization', ['internatio', 'nalization']],
  ['have a good time', ['have a ', 'good ', 'time']],
])('on the narrowest phone no word is cut that fits in a row: "%s"', (spelling, expected) => {
  const signs = signsOf(spelling);
  const rows = rowsOf(signs, letterLayout(signs, 360).perRow);
  expect(rows.map((row) => row.map(({ text }) => text).join(''))).toEqual(expected);
});

it('letters are laid out in a window that has no width yet', () => {
  // At 87 px the computed room is 18.4, still less than the 19.2 that one smallest letter takes,
  // so the minimum applies. It keeps `perRow` at 1; with 0, `rowsOf` would never advance.
  for (const width of [0, 60, 87])
    expect(rowsOf(signsOf('cat'), letterLayout(signsOf('cat'), width).perRow)).not.toEqual([]);
});

// A row filled exactly by "forward" leaves its space to open the next row.
it.each([
  ['look forward to doing something', ['look ', 'forward', ' to ', 'doing ', 'somethi', 'ng']],
  ['ice cream', ['ice ', 'cream']],
  ['boarding', ['boardin', 'g']],
  ['cat', ['cat']],
  ['', []],
])('rows of seven: "%s"', (spelling, expected) => {
  const rows = rowsOf(signsOf(spelling), 7);
  expect(rows.map((row) => row.map(({ text }) => text).join(''))).toEqual(expected);
});

it('the strip above a long word gets narrow cells', () => {
  // Twenty cells want 20 * 12 + 19 * 4 = 316 px, so the scale is 180 / 316 = 0.57.
  expect(stripLayout(20, 180)).toEqual({ width: 6, height: 9, gap: 2 });
  expect(stripLayout(3, 180)).toEqual({ width: 12, height: 16, gap: 4 });
});

it('letters are blurred as far as the setting goes, and small ones less', () => {
  const strongest = getNativeLetterBlurModel(STRONGEST_BLUR, 1);
  expect(getNativeLetterBlurModel(0, 1)).toMatchObject({ stdDeviation: 0, filterPadding: 0, opacity: 1 });
  expect(getNativeLetterBlurModel(STRONGEST_BLUR + 6, 1)).toEqual(strongest);
  expect(getNativeLetterBlurModel(STRONGEST_BLUR, 0.5).stdDeviation).toBeCloseTo(strongest.stdDeviation / 2);
  expect([-1, '?'].map(clampBlurAmount)).toEqual([0, DEFAULT_BOOK_SETTINGS.wordLearnBlur]);
});

// Between 540 and 770 the cards grow with the window, so the lift stays at 60 - 8 = 52.
it.each([
  [437, 0],
  [480, 22],
  [540, 52],
  [770, 52],
  [800, 67],
  [900, 96],
])('in a window %i high the cards stand %i higher above a keyboard on the screen', (height, lift) => {
  expect(stageLift(height)).toBe(lift);
});

it('the front card of a phone, and a meaning that is long', () => {
  expect(frontCardLayout({ width: 390, height: 844 })).toMatchObject({ button: 34, buttonIcon: 22, stripInset: 66 });
  expect(frontCardLayout({ width: 360, height: 640 })).toMatchObject({ button: 31, buttonIcon: 20, stripInset: 63 });
  expect([0, 10, 12, 30].map((length) => meaningSize(length, 390))).toEqual([22, 22, 19, 16]);
});
