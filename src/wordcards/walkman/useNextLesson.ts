import { useEffect } from 'react';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { wordsOfCourse } from '@/study/content/wordLesson';
import { fetchNextLesson } from '@/practice/walkman/recordings';
import { usePracticeHost } from '../practiceContext';
import { walkmanEntries } from './walkmanItems';

/** Gives the way to the next lesson. There may be no network by then: its words and recordings are fetched before. */
export function useNextLesson(isComing: boolean, accent: string): () => Promise<void> {
  const { params, place, next, navigation } = usePracticeHost();
  const courseId = next?.id ?? '';
  useEffect(() => {
    if (!isComing || !courseId) return undefined;
    const itemsOf = (statements: unknown) => walkmanEntries(wordsOfCourse(statements));
    return fetchNextLesson({ file: courseId, accent, itemsOf });
  }, [isComing, courseId, accent]);
  return async () => {
    if (!courseId) return;
    const { coursePackId } = place();
    if (coursePackId) await useCourseStore.getState().updateActiveCourseMap(coursePackId, courseId, 'word');
    const { courseContent, courseName, courseTitle, jumpToIndex, autoStartPracticeMode, ...rest } = params;
    navigation.replace('WordLearn', { ...rest, courseId, jumpToIndex: 0, autoStartWalkman: true });
  };
}
