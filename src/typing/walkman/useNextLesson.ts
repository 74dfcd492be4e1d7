import { useEffect } from 'react';
import { courseApi } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { usePracticeHost } from '../practiceContext';

/** Gives the way to the next lesson. The end may come where there is no network: its words are fetched before. */
export function useNextLesson(isComing: boolean): () => Promise<void> {
  const { params, place, next, navigation } = usePracticeHost();
  const courseId = next?.id ?? '';
  useEffect(() => {
    if (isComing && courseId) void courseApi.getCourse(courseId);
  }, [isComing, courseId]);
  return async () => {
    if (!courseId) return;
    const { coursePackId } = place();
    if (coursePackId) await useCourseStore.getState().updateActiveCourseMap(coursePackId, courseId, 'word');
    const { courseContent, courseName, courseTitle, jumpToIndex, autoStartPracticeMode, ...rest } = params;
    navigation.replace('WordLearn', { ...rest, courseId, jumpToIndex: 0, autoStartWalkman: true });
  };
}
