/*
 * Describes the following lesson for playback and moves the learner on to it. The description
 * keeps its identity while the lesson and accent stay the same, and is null after the last lesson;
 * goOn does nothing then.
 */
import { useMemo } from 'react';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { wordsOfCourse } from '@/study/content/wordLesson';
import type { NextLesson } from '@/practice/walkman/recordings';
import { usePracticeHost } from '../practiceContext';
import { createWordWalkmanItems } from './walkmanItems';

/** The lesson after this one, and a function that opens it. */
export function useNextLesson(accent: string): { next: NextLesson | null; goOn(): Promise<void> } {
  const { params, place, nextCourse, navigation } = usePracticeHost();
  const courseId = nextCourse?.id ?? '';
  const next = useMemo(() => {
    const itemsOf = (statements: unknown) => createWordWalkmanItems(wordsOfCourse(statements));
    return courseId ? { file: courseId, accent, itemsOf } : null;
  }, [courseId, accent]);
  async function goOn(): Promise<void> {
    if (!courseId) return;
    const { coursePackId } = place();
    // Awaited before the navigation, so the pack's active lesson is already updated when the next
    // screen opens.
    if (coursePackId) await useCourseStore.getState().updateActiveCourseMap(coursePackId, courseId, 'word');
    // Takes out the values that describe the finished lesson; otherwise the next one would open
    // under the old title and content. Replacing the screen also keeps finished lessons out of the
    // back history.
    const { courseContent, courseName, courseTitle, jumpToIndex, autoStartPracticeMode, ...rest } = params;
    navigation.replace('WordLearn', { ...rest, courseId, jumpToIndex: 0, autoStartWalkman: true });
  }
  return { next, goOn };
}
