import { useCallback, useEffect, useState } from 'react';
import type { CourseRow } from '@/data/content/courseApi';
import { subscribePracticeGuideReturn } from '@/practice/guide/guideReturn';
import { usePreparedLesson } from './usePreparedLesson';

/** The lesson for which the learner is choosing a way to practise. */
type Waiting = { lesson: CourseRow; isReadingGuide: boolean };

type Actions = {
  start: (lesson: CourseRow) => void;
  /** Renders the lesson hidden, and returns a function that removes it. */
  prepare: (lesson: CourseRow) => () => void;
};

/** State of the dialog where learners choose how to practise. */
export function usePracticeChoice(routeKey: string, { start, prepare }: Actions) {
  const [waiting, setWaiting] = useState<Waiting | null>(null);
  const setReading = (isReadingGuide: boolean) => setWaiting((now) => now && { ...now, isReadingGuide });
  useEffect(() => subscribePracticeGuideReturn(routeKey, () => setReading(false)), [routeKey]);
  const visible = waiting !== null && !waiting.isReadingGuide;
  return {
    choose: useCallback((lesson: CourseRow) => setWaiting({ lesson, isReadingGuide: false }), []),
    sourceRouteKey: routeKey,
    visible,
    onConsider: usePreparedLesson(visible ? waiting.lesson : null, prepare),
    onClose: () => setWaiting(null),
    onBeforeOpenMethodGuide: () => setReading(true),
    onSelectPracticeMode: () => waiting && start(waiting.lesson),
  };
}
