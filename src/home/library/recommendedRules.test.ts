/*
 * Checks the library's pure rules against worked values, without rendering anything. The cases
 * cover flattening a catalogue, sizing the grid and the cards in it, reading learner numbers and
 * moving long titles. Many cases sit on both sides of a limit, so a changed constant shows up
 * here.
 */
import { expect, test } from 'vitest';
import { cardSizes, fitsDescription, learnerNumber } from './cardSizes';
import { marqueeMove } from './MarqueeLabel';
import { chunkBooksByColumns, collectBooks, recommendedGrid } from './recommendedRules';

test('collects the books of a catalogue with their place in it', () => {
  const tree = {
    职场: { 商务: [{ bookId: 7, bookName: '商务英语' }, 'no book'] },
    精选: { id: 'x', bookName: '单本' },
  };
  expect(collectBooks(tree, ['全部'], 'word')).toMatchObject([
    { id: '7', name: '商务英语', categoryPath: ['全部', '职场', '商务'], courseType: 'word' },
    { id: 'x', name: '单本', categoryPath: ['全部', '精选'] },
  ]);
  expect(collectBooks(null)).toEqual([]);
});

// The pairs 401/402, 545/546 and 895/896 are the last width before another column and the first
// with it. At 896 the gap is 14, so six columns share 896 - 70 = 826, which gives 137 after
// rounding down. Width 0 counts as 280.
test.each([
  [0, [2, 134, 190]],
  [360, [2, 174, 247]],
  [401, [2, 194, 275]],
  [402, [3, 126, 179]],
  [545, [3, 172, 244]],
  [546, [4, 126, 179]],
  [686, [5, 126, 179]],
  [895, [5, 167, 237]],
  [896, [6, 137, 195]],
  [1080, [6, 168, 239]],
])('fills a column %i wide with covers', (width, sizes) => {
  const { columns, cardWidth, cardHeight } = recommendedGrid(width);
  expect([columns, cardWidth, cardHeight]).toEqual(sizes);
});

test('the last row holds the rest', () => {
  expect(chunkBooksByColumns([1, 2, 3, 4, 5], 3)).toEqual([
    [1, 2, 3],
    [4, 5],
  ]);
});

test('a book card divides its room between cover and texts', () => {
  expect(cardSizes(340, 120)).toMatchObject({
    margin: 8,
    cover: { width: 69, height: 96 },
    title: { lineHeight: 18 },
    hasTexts: true,
  });
  expect(cardSizes(168, 239, 168 / 220)).toMatchObject({ cover: { width: 155, height: 215 }, hasTexts: false });
  expect(cardSizes('wide', null, Number.NaN)).toMatchObject({ width: 507, height: 240, margin: 12 });
  expect([36, 18].map((titleHeight) => fitsDescription(cardSizes(288, 102), titleHeight))).toEqual([false, true]);
});

test.each([
  [12, 12],
  ['1,234人', 1234],
  ['0人', 0],
  ['很多', null],
  [Number.NaN, null],
  [undefined, null],
])('reads %j as %j learners', (count, number) => {
  expect(learnerNumber(count)).toBe(number);
});

// An overflow of 10 gives distance 24 and one of 100 gives 114, so 14 is added to both. An
// overflow of 1 and a box without width give no move.
test.each([
  [101, 100, null],
  [110, 100, { distance: 24, duration: 1600 }],
  [200, 100, { distance: 114, duration: 2964 }],
  [200, 0, null],
])('moves a text %i wide in a box of %i', (text, box, move) => {
  expect(marqueeMove(text, box)).toEqual(move);
});
