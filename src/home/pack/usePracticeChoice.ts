import { useCallback, useEffect, useState } from 'react';
import type { CourseRow } from '@/data/content/courseApi';
import { subscribePracticeGuideReturn } from '@/practice/guide/guideReturn';
import { usePreparedLesson } from './usePreparedLesson';

/** The lesson that waits for the choice; a visit to the guide hides the picker, and keeps the lesson. */
type Waiting = { lesson: CourseRow; isReading: boolean };

type Doings = {
  start: (lesson: CourseRow) => void;
  /** Draws the lesson that `start` would open, unseen, and gives the way to drop it. */
  prepare: (lesson: CourseRow) => () => void;
};

/** What the picker needs of a page that starts lessons with it. */
export function usePracticeChoice(routeKey: string, { start, prepare }: Doings) {
  const [waiting, setWaiting] = useState<Waiting | null>(null);
  const setReading = (isReading: boolean) => setWaiting((now) => now && { ...now, isReading });
  useEffect(() => subscribePracticeGuideReturn(routeKey, () => setReading(false)), [routeKey]);
  const visible = waiting !== null && !waiting.isReading;
  return {
    choose: useCallback((lesson: CourseRow) => setWaiting({ lesson, isReading: false }), []),
    sourceRouteKey: routeKey,
    visible,
    onConsider: usePreparedLesson(visible ? waiting.lesson : null, prepare),
    onClose: () => setWaiting(null),
    onBeforeOpenMethodGuide: () => setReading(true),
    onSelectPracticeMode: () => waiting && start(waiting.lesson),
  };
}
