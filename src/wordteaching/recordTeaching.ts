/*
 * Stores a finished word lesson as a completed study session. It builds the session from the
 * route's parameters and the measured time, then hands it to the course store in two awaited
 * calls.
 */
import type { RouteParams } from '@/app/navigation';
import { firstNonEmpty, toText } from '@/app/values/values';
import { useCourseStore } from '@/data/courses/useCourseStore';

type Taught = {
  params: NonNullable<RouteParams<'MobileWordLibraryLearn'>>;
  startedAt: number;
  seconds: number;
  totalCount: number;
};

/**
 * Without both a pack and a course id there is nothing to file the session under, so it returns
 * without storing anything.
 */
export async function recordTeaching({ params, startedAt, seconds, totalCount }: Taught): Promise<void> {
  const { courseId, courseTitle, courseName, coursePackTitle, coursePackName } = params;
  const coursePackId = toText(params.coursePackId);
  if (!coursePackId || !courseId) return;
  // Read once, so that the id and the end time agree.
  const now = Date.now();
  const session = {
    id: `${now}-mobile-word-${courseId}`,
    type: 'word',
    startedAt: new Date(startedAt).toISOString(),
    endedAt: new Date(now).toISOString(),
    durationSeconds: Math.max(1, seconds),
    coursePackId,
    courseId,
    lessonTitle: firstNonEmpty(courseTitle, courseName) || `单词课程 ${courseId}`,
    lessonLabel: firstNonEmpty(coursePackTitle, coursePackName),
    completedCount: totalCount,
    totalCount,
    progressPercent: 100,
    correctCount: totalCount,
    mistakeCount: 0,
  };
  // The calls run in order: if the first rejects, the active course isn't updated and the caller
  // gets the error.
  const { markCourseCompleted, updateActiveCourseMap } = useCourseStore.getState();
  await markCourseCompleted(coursePackId, courseId, undefined, {}, 'word', session);
  await updateActiveCourseMap(coursePackId, courseId, 'word');
}
