/*
 * Looks up lessons in a pack whose rows can hold their id and title under different names, and
 * finds the lesson that follows a given one. Word and sentence lessons lie in two separate lists,
 * and a missing pack or list counts as empty.
 */
import { asRecord, firstNonEmpty, toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import type { CourseType } from '@/data/courses/activeCourses';

// Finds the lessons of a pack, and their titles.

type Pack = Partial<CoursePack> | null | undefined;

const resolveCourseIdentifier = (row: unknown): string => firstNonEmpty(asRecord(row).courseId, asRecord(row).id);

export function resolveCourseTitle(row: unknown): string {
  const { title, courseTitle, name } = asRecord(row);
  return firstNonEmpty(title, courseTitle, name);
}

export type NextCourse = { id: string; title: string; type: CourseType };

export function findNextCourse(pack: Pack, courseId: string, isSentenceMode: boolean): NextCourse | null {
  const lists = [
    { type: 'word' as const, rows: pack?.courses ?? [] },
    { type: 'sentence' as const, rows: pack?.sentenceCourses ?? [] },
  ];
  if (!courseId) return null;
  // The list of the current mode is searched first. If the lesson is the last one there, the other
  // list is searched for the same id, so the end of one list doesn't lead to the start of the
  // other.
  for (const { type, rows } of isSentenceMode ? lists.toReversed() : lists) {
    const place = rows.findIndex((row) => resolveCourseIdentifier(row) === courseId.trim());
    const next = place >= 0 ? rows[place + 1] : undefined;
    if (next) return { id: resolveCourseIdentifier(next), title: resolveCourseTitle(next), type };
  }
  return null;
}

const cleanCourseUnitTitle = (content: unknown): string => toText(content).replaceAll('的内容', '').trim();

export function buildLessonUnitTitle(title: unknown, content: unknown): string {
  const [name, unit] = [toText(title), cleanCourseUnitTitle(content)];
  // The unit is added only if it differs from the name: "A" with "B的内容" gives "A（B）", but "A" with
  // "A的内容" gives just "A".
  return name && unit && name !== unit ? `${name}（${unit}）` : name || unit;
}

export const findCourseRow = (pack: Pack, courseId: string) =>
  [...(pack?.courses ?? []), ...(pack?.sentenceCourses ?? [])].find(
    (row) => firstNonEmpty(row.id, row.courseId) === courseId.trim(),
  );

export const packNameOf = (pack: Pack): string => firstNonEmpty(pack?.title, asRecord(pack).name);
