import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { isGone } from '@/app/requests/errorWording';
import { lessonPractice, useLearnSettings } from '@/app/settings/useLearnSettings';
import { courseApi } from '@/data/content/courseApi';
import { resolveSentenceSplitCourseId } from './content/items';
import type { NextCourse } from './courseRows';

/** Waits before it downloads, so that the open lesson can load its text and recordings first. */
const CALM_MS = 2000;
const RETRY_MS = 60_000;

/** Downloads the next lesson's text during a lesson, so that it can be opened without a network, as in a tunnel. */
export function useNextText(next: NextCourse | null): void {
  const isSeen = useIsFocused();
  const sentenceSplitMethod = useLearnSettings((settings) => lessonPractice(settings).sentenceSplitMethod);
  const courseMode = next?.type === 'sentence' ? 'sentenceMode' : 'wordMode';
  const file = resolveSentenceSplitCourseId({ courseId: next?.id ?? '', courseMode, sentenceSplitMethod });
  useEffect(() => {
    if (!file || !isSeen) return;
    let isOver = false;
    let timer = setTimeout(keep, CALM_MS);
    function keep(): void {
      courseApi.downloadCourse(file).catch((error) => {
        if (!isOver && !isGone(error)) timer = setTimeout(keep, RETRY_MS);
      });
    }
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [file, isSeen]);
}
