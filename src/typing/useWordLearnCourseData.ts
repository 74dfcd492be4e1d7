/*
 * Turns a lesson's items, given or fetched, into words and reports loading and failure. Each
 * change of course, content or attempt makes a new request object, which an effect loads. Loading
 * is over once `finished` holds that very object.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { courseApi } from '@/data/content/courseApi';
import { type WordLearnWord, wordsOfCourse } from '@/lesson/engine/wordLesson';

/** A view that says "loading" for less than this only flickers. */
export const MIN_LOADING_VISIBLE_MS = 280;

type Options = {
  courseId?: string;
  /** The lesson's items, when somebody has them at hand. */
  courseContent?: unknown;
  enabled?: boolean;
};

type Loaded = { words: readonly WordLearnWord[]; hasFailed: boolean };

const NOTHING: Loaded = { words: [], hasFailed: false };

async function loadWords(courseId: string, courseContent: unknown): Promise<Loaded> {
  // An empty list counts as not given, so the lesson is fetched by its id instead.
  if (Array.isArray(courseContent) && courseContent.length)
    return { words: wordsOfCourse(courseContent), hasFailed: false };
  if (!courseId) return NOTHING;
  const { statements, loadFailed } = await courseApi.getCourse(courseId);
  return { words: wordsOfCourse(statements), hasFailed: loadFailed };
}

/** The words of a lesson. `hasFailed` tells one that could not be fetched from one that has none. */
export function useWordLearnCourseData({ courseId = '', courseContent, enabled = true }: Options) {
  const [attempt, setAttempt] = useState(0);
  // Compared by identity: a new request counts as loading in the same render, before the effect
  // runs. Callers must keep courseContent stable, as a new array on each render would start again
  // each time.
  const request = useMemo(() => ({ courseId, courseContent, attempt }), [courseId, courseContent, attempt]);
  const [loaded, setLoaded] = useState(NOTHING);
  const [finished, setFinished] = useState<typeof request>();

  useEffect(() => {
    if (!enabled) return undefined;
    let isOvertaken = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const startedAt = Date.now();
    loadWords(request.courseId, request.courseContent)
      .catch((error) => {
        console.error('WordLearn 加载课程数据失败:', error);
        return { ...NOTHING, hasFailed: true };
      })
      .then((result) => {
        // A newer request or an unmount has come in between, so this late result must not replace
        // anything.
        if (isOvertaken) return;
        setLoaded(result);
        // After a load of 100 ms, 180 ms remain; after 400 ms, none.
        const left = Math.max(0, MIN_LOADING_VISIBLE_MS - (Date.now() - startedAt));
        timer = setTimeout(() => setFinished(request), left);
      });
    return () => {
      isOvertaken = true;
      clearTimeout(timer);
    };
  }, [request, enabled]);

  const { words, hasFailed } = enabled ? loaded : NOTHING;
  const retry = useCallback(() => setAttempt((count) => count + 1), []);
  return { sourceWords: words, hasFailed, isDataLoading: enabled && finished !== request, retry };
}
