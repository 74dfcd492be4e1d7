import { useCallback, useEffect, useState } from 'react';
import { courseApi } from '@/data/content/courseApi';
import { type WordLearnWord, wordsOfCourse } from './wordLesson';

/** A waiting view that shows for a moment only looks like a fault. */
export const MIN_LOADING_VISIBLE_MS = 280;

const NO_WORDS: readonly WordLearnWord[] = [];

type Course = {
  courseId?: string;
  /** The lesson's entries, when the caller has them; anything but a filled list is loaded by the id. */
  courseContent?: unknown;
  enabled?: boolean;
};

async function loadWords({ courseId, courseContent }: Course) {
  if (Array.isArray(courseContent) && courseContent.length) {
    return { words: wordsOfCourse(courseContent), hasFailed: false };
  }
  if (!courseId) return { words: NO_WORDS, hasFailed: false };
  const { statements, loadFailed } = await courseApi.getCourse(courseId);
  return { words: wordsOfCourse(statements), hasFailed: loadFailed };
}

/** The words of a lesson. `hasFailed` tells a lesson that couldn't be had from an empty one. */
export function useWordLearnCourseData({ courseId, courseContent, enabled = true }: Course) {
  const [sourceWords, setSourceWords] = useState(NO_WORDS);
  const [isDataLoading, setIsDataLoading] = useState(true);
  const [hasFailed, setHasFailed] = useState(false);
  const [attempt, setAttempt] = useState(0);

  useEffect(() => {
    if (!enabled) {
      setSourceWords(NO_WORDS);
      setIsDataLoading(false);
      return;
    }
    const startedAt = Date.now();
    let isOvertaken = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    setIsDataLoading(true);
    loadWords({ courseId, courseContent })
      .catch((error) => {
        console.error('WordLearn 加载课程数据失败:', error);
        return { words: NO_WORDS, hasFailed: true };
      })
      .then((loaded) => {
        if (isOvertaken) return;
        setSourceWords(loaded.words);
        setHasFailed(loaded.hasFailed);
        const left = MIN_LOADING_VISIBLE_MS - (Date.now() - startedAt);
        timer = setTimeout(() => setIsDataLoading(false), Math.max(0, left));
      });
    return () => {
      isOvertaken = true;
      clearTimeout(timer);
    };
  }, [courseId, courseContent, enabled, attempt]);

  const retry = useCallback(() => setAttempt((last) => last + 1), []);
  return { sourceWords, isDataLoading, hasFailed, retry };
}
