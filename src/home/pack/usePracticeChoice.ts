import { useCallback, useEffect, useState } from 'react';
import { loadLearnSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { courseApi, type CourseRow } from '@/data/content/courseApi';
import { subscribePracticeGuideReturn } from '@/practice/guide/guideReturn';
import { isSentenceCourse, resolveSentenceSplitCourseId } from '@/study/content/items';

/** The lesson that waits for the choice; a visit to the guide hides the picker, and keeps the lesson. */
type Waiting = { lesson: CourseRow; isReading: boolean };

/** The lesson's text is on its way while the learner chooses. */
async function fetchAhead({ courseId }: CourseRow): Promise<void> {
  await loadLearnSettings();
  const { sentenceSplitMethod } = useLearnSettings.getState().practiceSettings;
  const courseMode = isSentenceCourse(courseId) ? 'sentenceMode' : 'wordMode';
  await courseApi.getCourse(resolveSentenceSplitCourseId({ courseId, courseMode, sentenceSplitMethod }));
}

/** What the picker needs of a page that starts lessons with it. */
export function usePracticeChoice(routeKey: string, start: (lesson: CourseRow) => void) {
  const [waiting, setWaiting] = useState<Waiting | null>(null);
  const setReading = (isReading: boolean) => setWaiting((now) => now && { ...now, isReading });
  useEffect(() => subscribePracticeGuideReturn(routeKey, () => setReading(false)), [routeKey]);
  return {
    choose: useCallback((lesson: CourseRow) => {
      void fetchAhead(lesson);
      setWaiting({ lesson, isReading: false });
    }, []),
    sourceRouteKey: routeKey,
    visible: waiting !== null && !waiting.isReading,
    onClose: () => setWaiting(null),
    onBeforeOpenMethodGuide: () => setReading(true),
    onSelectPracticeMode: () => waiting && start(waiting.lesson),
  };
}
