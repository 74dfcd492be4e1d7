import { useEffect } from 'react';
import { courseApi } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { wordsOfCourse } from '@/lesson/engine/wordLesson';
import { fetchRecordings } from '@/lesson/walkman/recordings';
import { usePracticeHost } from '../practiceContext';
import { walkmanEntries } from './walkmanItems';

/** Gives the way to the next lesson. The end may come where there is no network: its words are fetched before, as they are written and said. */
export function useNextLesson(isComing: boolean): () => Promise<void> {
  const { params, place, next, navigation } = usePracticeHost();
  const courseId = next?.id ?? '';
  useEffect(() => {
    if (!isComing || !courseId) return undefined;
    const leaving = new AbortController();
    void courseApi
      .getCourse(courseId)
      .then(({ statements }) => fetchRecordings(walkmanEntries(wordsOfCourse(statements)), 'american', leaving.signal));
    return () => leaving.abort();
  }, [isComing, courseId]);
  return async () => {
    if (!courseId) return;
    const { coursePackId } = place();
    if (coursePackId) await useCourseStore.getState().updateActiveCourseMap(coursePackId, courseId, 'word');
    const { courseContent, courseName, courseTitle, jumpToIndex, autoStartPracticeMode, ...rest } = params;
    navigation.replace('WordLearn', { ...rest, courseId, jumpToIndex: 0, autoStartWalkman: true });
  };
}
