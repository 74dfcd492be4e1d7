/*
 * Works out where a practice of a lesson's words begins, and which ids and titles its records
 * carry. The hook passes the loaded words to findStart, which reads the local progress and returns
 * a first index and earlier answers. That result is handed out only while it belongs to the words
 * loaded now. wordLessonPlace works apart from the hook and reads the store's current pack at the
 * moment of the call.
 */
import { useEffect, useState } from 'react';
import type { RouteParams } from '@/app/navigation';
import { firstNonEmpty, toText } from '@/app/values/values';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useWordLearnCourseData } from '@/study/content/useWordLearnCourseData';
import {
  buildWordLearnQuestionKey,
  answersOfWords,
  resolveInitialWordIndex,
  type WordLearnWord,
} from '@/study/content/wordLesson';
import { findCourseRow, packNameOf, resolveCourseTitle } from '@/study/courseRows';
import type { StudyPlace } from '@/study/recorder';
import { type Answers, recordsOf } from '@/study/records';

export type WordLearnRouteParams = NonNullable<RouteParams<'WordLearn'>>;

/** The words of a practice, the index of the first one to type, and earlier answers. */
export type PracticeStart = { words: readonly WordLearnWord[]; initialWordIndex: number; answers: Answers };

export async function findStart(words: readonly WordLearnWord[], params: WordLearnRouteParams): Promise<PracticeStart> {
  const place = { courseId: params.courseId, coursePackId: toText(params.coursePackId) };
  const { jumpToIndex } = params;
  // Progress that can't be read becomes an empty list, so the lesson still opens, without earlier
  // answers.
  const progressList = await useCourseStore
    .getState()
    .loadProgressFromLocal()
    .catch((error) => {
      console.error('WordLearn Web 读取课程进度失败:', error);
      return [];
    });
  const answered = recordsOf(answersOfWords({ ...place, progressList }));
  // Answers whose key matches none of these words are filtered out of the result below.
  const keys = new Set(words.map(buildWordLearnQuestionKey));
  return {
    words,
    initialWordIndex: resolveInitialWordIndex({ ...place, sourceWords: words, progressList, jumpToIndex }),
    answers: Object.fromEntries(Object.entries(answered).filter(([key]) => keys.has(key))),
  };
}

/** Loads the words of a lesson, and finds the word at which the learner goes on. */
export function useWordLesson(params: WordLearnRouteParams) {
  const { sourceWords, isDataLoading, failure, retry } = useWordLearnCourseData(params);
  const [start, setStart] = useState<PracticeStart>();
  useEffect(() => {
    if (isDataLoading) return undefined;
    // Cleanup sets this flag, so a slow search for earlier words or params can't overwrite a newer
    // result.
    let isOvertaken = false;
    void findStart(sourceWords, params).then((found) => !isOvertaken && setStart(found));
    return () => {
      isOvertaken = true;
    };
  }, [isDataLoading, sourceWords, params]);
  // Compares the array itself, not its contents: after new words arrive, start is null until
  // findStart has finished for them, so an old index is never used with a new list.
  const isReady = !isDataLoading && start?.words === sourceWords;
  return { start: isReady ? start : null, failure, retry };
}

const packOf = ({ coursePackId }: WordLearnRouteParams) => {
  // The current pack counts only if its id is the one in the route; a route without a pack id gets
  // null.
  const { currentCoursePack } = useCourseStore.getState();
  return coursePackId && toText(currentCoursePack?.id) === coursePackId ? currentCoursePack : null;
};

/** The lesson's ids and titles, as the learner's records store them. */
export function wordLessonPlace(params: WordLearnRouteParams): StudyPlace {
  const { courseId, coursePackId, coursePackTitle, coursePackName, courseTitle, courseName } = params;
  const pack = packOf(params);
  const row = findCourseRow(pack, courseId);
  // A link can combine a lesson with a pack that doesn't contain it.
  const isForeign = Boolean(pack?.courses.length) && !row;
  return {
    courseId,
    coursePackId: isForeign ? '' : toText(coursePackId),
    courseTitle: firstNonEmpty(resolveCourseTitle(row), courseTitle, courseName),
    coursePackName: firstNonEmpty(coursePackTitle, coursePackName, packNameOf(pack)),
    courseContent: toText(row?.content),
  };
}
