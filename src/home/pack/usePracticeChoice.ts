import { useCallback, useEffect, useState } from 'react';
import type { CourseRow } from '@/data/content/courseApi';
import { subscribePracticeGuideReturn } from '@/practice/guide/guideReturn';
import { usePreparedLesson } from './usePreparedLesson';

/**
 * The lesson to start once a way to practise is chosen. `isReading`: the learner reads the guide to the ways to
 * practise, and the dialog is hidden meanwhile.
 */
type Waiting = { lesson: CourseRow; isReading: boolean };

type Doings = {
  start: (lesson: CourseRow) => void;
  /** Renders the lesson hidden, before `start` opens it; returns a function that removes it again. */
  prepare: (lesson: CourseRow) => () => void;
};

/** State of the dialog where learners choose how to practise, for a page that starts lessons. */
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
