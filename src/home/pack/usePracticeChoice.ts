import { useCallback, useEffect, useState } from 'react';
import type { CourseRow } from '@/data/content/courseApi';
import { subscribePracticeGuideReturn } from '@/lesson/chrome/guide/guideReturn';

/** The lesson that waits for the choice; a visit to the guide hides the picker, and keeps the lesson. */
type Waiting = { lesson: CourseRow; isReading: boolean };

/** What the picker needs of a page that starts lessons with it. */
export function usePracticeChoice(routeKey: string, start: (lesson: CourseRow) => void) {
  const [waiting, setWaiting] = useState<Waiting | null>(null);
  const setReading = (isReading: boolean) => setWaiting((now) => now && { ...now, isReading });
  useEffect(() => subscribePracticeGuideReturn(routeKey, () => setReading(false)), [routeKey]);
  return {
    choose: useCallback((lesson: CourseRow) => setWaiting({ lesson, isReading: false }), []),
    sourceRouteKey: routeKey,
    visible: waiting !== null && !waiting.isReading,
    onClose: () => setWaiting(null),
    onBeforeOpenMethodGuide: () => setReading(true),
    onSelectPracticeMode: () => waiting && start(waiting.lesson),
  };
}
