/*
 * Checks how stored maps of mixed forms are read, and which packs remain once the shelf is full.
 */
import { expect, test } from 'vitest';
import { normalizeActiveCourseMap, openCourse, BOOKSHELF_MAX_VISIBLE_COUNT } from './activeCourses';

const now = 1_000_000;

test('a map is read whatever form its entries have', () => {
  // Entries without a valid time get `now` plus their position: 'text' is at 1 and 'undated' at 3.
  // The numeric course id drops its entry, yet still takes position 0.
  const stored = {
    dropped: { courseId: 12 },
    text: 'c12',
    dated: { courseId: 'c1', savedAt: '500', courseType: 'word' },
    undated: { courseId: 'c2', savedAt: -1, courseType: 'Word' },
  };
  expect(normalizeActiveCourseMap(stored, now)).toEqual({
    dated: { courseId: 'c1', savedAt: 500, courseType: 'word' },
    text: { courseId: 'c12', savedAt: now + 1, courseType: 'sentence' },
    undated: { courseId: 'c2', savedAt: now + 3, courseType: 'sentence' },
  });
  expect(normalizeActiveCourseMap(['c1'], now)).toEqual({});
});

test('the packs opened last are kept', () => {
  let map = {};
  // Eleven packs for ten places push out p1. Reopening p2 makes p3 the oldest, so 'new' replaces
  // p3.
  for (let pack = 1; pack <= BOOKSHELF_MAX_VISIBLE_COUNT + 1; pack += 1)
    map = openCourse(map, `p${pack}`, 'c1', 'word', now + pack);
  map = openCourse(map, 'p2', 'c2', 'other', now + 100);
  map = openCourse(map, 'new', 'c1', 'word', now + 101);
  expect(Object.keys(map)).toHaveLength(BOOKSHELF_MAX_VISIBLE_COUNT);
  expect(Object.keys(map)).not.toContain('p3');
  expect(map).toHaveProperty('p2', { courseId: 'c2', savedAt: now + 100, courseType: 'sentence' });

  map = openCourse(map, 'ahead', 'c1', 'word', now + 1e10); // while the clock is ahead
  map = openCourse(map, 'later', 'c1', 'word', now + 102);
  // Its time becomes that of 'ahead' plus 1, although the clock now reads far less.
  expect(Object.keys(map).at(-1)).toBe('later');
});
