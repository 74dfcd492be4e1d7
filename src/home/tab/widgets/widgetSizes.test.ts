/*
 * Pins the sizes of the goal gauge and the word book to worked numbers, without drawing anything.
 */
import { expect, test } from 'vitest';
import { goalGaugeSizes } from './goalGaugeSizes';
import { wordBookSizes } from './wordBookSizes';

// The second panel lies below the least size of 200 × 124 and is reckoned as that: 0.39 × 200
// gives the radius 78.
test.each([
  [320, 190, 124.8, 7.8, 85.4, 131.4],
  [150, 100, 78, 7.8, 28.64, 74.64],
  [460, 210, 155.4, 10, 90.76, 144.6],
])('a panel of %i × %i has a ring of radius %d', (width, height, radius, stroke, valueTop, captionTop) => {
  const { ring, value, caption } = goalGaugeSizes(width, height);
  expect(ring.radius).toBeCloseTo(radius);
  expect(ring.stroke).toBeCloseTo(stroke);
  expect(value.top).toBeCloseTo(valueTop, 1);
  expect(caption.top).toBeCloseTo(captionTop, 1);
});

// At 1.12 the caption would be 15.68 but stays at 14; at 0.7 it shrinks to 9.8.
test("the gauge's texts shrink and never grow", () => {
  const fontSizes = (scale: number) => {
    const { value, caption } = goalGaugeSizes(460, 210, scale);
    return [value.fontSize, caption.fontSize].map((size) => Number(size.toFixed(1)));
  };
  expect(fontSizes(1.12)).toEqual([36, 14]);
  expect(fontSizes(0.7)).toEqual([25.2, 9.8]);
});

// The first row has no usable size and must still give whole boxes.
test.each([
  [undefined, Number.NaN, [20, 82, 160, 137], [49, 82, 103, 137], [14, 11]],
  [132, 181, [13, 54, 106, 91], [32, 54, 68, 91], [9, 7]],
])('a word book of %s × %s', (width, height, panel, cover, name) => {
  const sizes = wordBookSizes(width, height);
  const box = ({ left, top, width: w, height: h }: typeof sizes.panel) => [left, top, w, h];
  expect([box(sizes.panel), box(sizes.cover)]).toEqual([panel, cover]);
  expect([sizes.name.bottom, sizes.name.fontSize]).toEqual(name);
});
