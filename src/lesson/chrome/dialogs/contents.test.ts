/*
 * Checks that filtering leaves out items without renumbering those that remain.
 */
import { expect, it } from 'vitest';
import { preparedItems } from '@/study/content/items';
import { type ContentFilter, contentRows } from './contents';

it.each<[ContentFilter, number[]]>([
  ['all', [0, 1, 2, 3, 4]],
  ['completed', [0, 1]],
  ['uncompleted', [2, 3, 4]],
  ['mastered', [1, 2]],
  ['unmastered', [0, 3, 4]],
])('the contents keep each item’s own number when "%s" are shown', (filter, positions) => {
  const items = preparedItems(
    ['a', 'b', 'c', 'd', 'e'].map((english) => ({ id: english, english })),
    'unit1',
  );
  // Item b is both completed and mastered, c only mastered, so a filter that mixed up the two
  // tests would return other positions.
  const rows = contentRows(
    items,
    filter,
    ({ id }) => id === 'a' || id === 'b',
    ({ id }) => id === 'b' || id === 'c',
  );
  expect(rows.map(({ position }) => position)).toEqual(positions);
});
