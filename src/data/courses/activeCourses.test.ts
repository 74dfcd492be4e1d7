import { expect, test } from 'vitest';
import { normalizeActiveCourseMap, openCourse } from './activeCourses';

const now = 1_000_000;

test('a map is read whatever form its entries have', () => {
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

test('the ten packs opened last are kept', () => {
  let map = {};
  for (let pack = 1; pack <= 11; pack += 1) map = openCourse(map, `p${pack}`, 'c1', 'word', now + pack);
  map = openCourse(map, 'p2', 'c2', 'other', now + 12);
  map = openCourse(map, 'p12', 'c1', 'word', now + 13);
  expect(Object.keys(map).sort()).toEqual(['p10', 'p11', 'p12', 'p2', 'p4', 'p5', 'p6', 'p7', 'p8', 'p9']);
  expect(map).toHaveProperty('p2', { courseId: 'c2', savedAt: now + 12, courseType: 'sentence' });

  map = openCourse(map, 'p13', 'c1', 'word', now + 1e10); // the clock is ahead, and is put right
  map = openCourse(map, 'p14', 'c1', 'word', now + 14);
  expect(Object.keys(map).at(-1)).toBe('p14');
});
