import { useEffect, useMemo, useState } from 'react';
import { AppState } from 'react-native';
import { isUnanswered, useAskUntilAnswered } from '@/app/screen/useAskUntilAnswered';
import { courseApi } from '@/data/content/courseApi';
import { type WordLearnWord, wordsOfCourse } from './wordLesson';

/** The loading view stays at least this long, since one that only flashes up looks like an error. */
const MIN_LOADING_VISIBLE_MS = 280;

const NO_WORDS: readonly WordLearnWord[] = [];

type Course = {
  courseId?: string;
  /** If missing or empty, the entries are loaded by `courseId`. */
  courseContent?: unknown;
  enabled?: boolean;
};

async function loadWords({ courseId, courseContent }: Course) {
  if (Array.isArray(courseContent) && courseContent.length) {
    return { words: wordsOfCourse(courseContent), failure: null };
  }
  if (!courseId) return { words: NO_WORDS, failure: null };
  const { statements, failure } = await courseApi.getCourse(courseId);
  return { words: wordsOfCourse(statements), failure };
}

/** `failure` is null if the lesson just has no words. */
export function useWordLearnCourseData({ courseId, courseContent, enabled = true }: Course) {
  const [attempt, setAttempt] = useState(0);
  const request = useMemo(() => ({ courseId, courseContent, attempt }), [courseId, courseContent, attempt]);
  const [loaded, setLoaded] = useState<{ words: readonly WordLearnWord[]; failure: unknown }>({
    words: NO_WORDS,
    failure: null,
  });
  const [finished, setFinished] = useState<object | null>(null);

  useEffect(() => {
    if (!enabled) return;
    const startedAt = Date.now();
    let isOvertaken = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    loadWords(request)
      .catch((error) => {
        console.error('WordLearn 加载课程数据失败:', error);
        return { words: NO_WORDS, failure: error };
      })
      .then((reply) => {
        if (isOvertaken) return;
        setLoaded(reply);
        const left = MIN_LOADING_VISIBLE_MS - (Date.now() - startedAt);
        // Sets no timer while the screen is off: phones stop timers then, and audio practice would never go on.
        const isSeen = AppState.currentState === 'active';
        if (isSeen && left > 0) timer = setTimeout(() => setFinished(request), left);
        else setFinished(request);
      });
    return () => {
      isOvertaken = true;
      clearTimeout(timer);
    };
  }, [request, enabled]);

  const isDataLoading = enabled && finished !== request;
  const retry = () => setAttempt((last) => last + 1);
  const ask = async () => {
    const { failure } = await loadWords(request);
    if (failure) throw failure;
  };
  useAskUntilAnswered(enabled && !isDataLoading && isUnanswered(loaded.failure), ask, retry);
  return { sourceWords: enabled ? loaded.words : NO_WORDS, isDataLoading, failure: loaded.failure, retry };
}
