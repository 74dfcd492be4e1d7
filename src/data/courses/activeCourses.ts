import type { ActiveCourse } from '@/app/settings/learnSettings';
import { asRecord, isRecord } from '@/app/values/values';

// The course last opened in each pack, of the packs used last.

export type ActiveCourseMap = Record<string, ActiveCourse>;
export type CourseType = ActiveCourse['courseType'];

const PACKS_KEPT = 10;

export const normalizeCourseType = (value: unknown): CourseType => (value === 'word' ? 'word' : 'sentence');

/** A bare text is the id of a course: so it was kept once. */
function normalizeActiveCourseMapItem(value: unknown, now: number): ActiveCourse | null {
  const { courseId, savedAt, courseType } = isRecord(value) ? value : { courseId: value };
  if (typeof courseId !== 'string') return null;
  const time = Number(savedAt);
  return { courseId, savedAt: time > 0 && time < Infinity ? time : now, courseType: normalizeCourseType(courseType) };
}

export function normalizeActiveCourseMap(map: unknown, now: number): ActiveCourseMap {
  const courses = Object.entries(asRecord(map)).flatMap(([packId, value], position): [string, ActiveCourse][] => {
    const course = normalizeActiveCourseMapItem(value, now + position);
    return course ? [[packId, course]] : [];
  });
  return Object.fromEntries(courses.sort(([, one], [, other]) => one.savedAt - other.savedAt).slice(-PACKS_KEPT));
}

export const openCourse = (
  map: ActiveCourseMap,
  packId: string,
  courseId: string,
  courseType: unknown,
  now: number,
): ActiveCourseMap => normalizeActiveCourseMap({ ...map, [packId]: { courseId, savedAt: now, courseType } }, now);
