import type { ActiveCourse } from '@/app/settings/learnSettings';
import { asRecord, isRecord } from '@/app/values/values';

// For each pack used lately, the course that was opened last.

export type ActiveCourseMap = Record<string, ActiveCourse>;
export type CourseType = ActiveCourse['courseType'];

/** How many packs stay on Home's shelf. With fewer, its last place is a button that adds one. */
export const BOOKSHELF_MAX_VISIBLE_COUNT = 10;

export const normalizeCourseType = (value: unknown): CourseType => (value === 'word' ? 'word' : 'sentence');

function toValidTimestamp(value: unknown, fallback: number): number {
  const time = Number(value);
  return time > 0 && time < Infinity ? time : fallback;
}

/** The older form is only the course's id. */
function normalizeActiveCourseMapItem(value: unknown, now: number): ActiveCourse | null {
  const { courseId, savedAt, courseType } = isRecord(value) ? value : { courseId: value };
  if (typeof courseId !== 'string') return null;
  return { courseId, savedAt: toValidTimestamp(savedAt, now), courseType: normalizeCourseType(courseType) };
}

export function normalizeActiveCourseMap(map: unknown, now: number): ActiveCourseMap {
  const courses = Object.entries(asRecord(map)).flatMap(([packId, value], position): [string, ActiveCourse][] => {
    const course = normalizeActiveCourseMapItem(value, now + position);
    return course ? [[packId, course]] : [];
  });
  return Object.fromEntries(
    courses.sort(([, one], [, other]) => one.savedAt - other.savedAt).slice(-BOOKSHELF_MAX_VISIBLE_COUNT),
  );
}

export function openCourse(
  map: ActiveCourseMap,
  packId: string,
  courseId: string,
  courseType: unknown,
  now: number,
): ActiveCourseMap {
  // Always the latest time, even if the device's clock was ahead before.
  const savedAt = Math.max(now, ...Object.values(map).map((course) => course.savedAt + 1));
  return normalizeActiveCourseMap({ ...map, [packId]: { courseId, savedAt, courseType } }, now);
}
