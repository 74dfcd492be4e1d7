/*
 * Waits a moment while the page is in front, then downloads the next lesson's file and tries again
 * after failures. Leaving the page or getting another file ends the old attempts and starts
 * afresh.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { isGone } from '@/app/requests/errorWording';
import { lessonPractice, useLearnSettings } from '@/app/settings/useLearnSettings';
import { courseApi } from '@/data/content/courseApi';
import { resolveSentenceSplitCourseId } from './content/items';
import type { NextCourse } from './courseRows';

/** The open lesson loads its text and recordings first. */
const DOWNLOAD_DELAY_MS = 2000;
const RETRY_MS = 60_000;

/** Downloads the next lesson, so that it opens without a network. */
export function useNextText(next: NextCourse | null): void {
  const isSeen = useIsFocused();
  const sentenceSplitMethod = useLearnSettings((settings) => lessonPractice(settings).sentenceSplitMethod);
  const courseMode = next?.type === 'sentence' ? 'sentenceMode' : 'wordMode';
  // The split method is part of the choice of file, so changing that setting can start another
  // download.
  const file = resolveSentenceSplitCourseId({ courseId: next?.id ?? '', courseMode, sentenceSplitMethod });
  useEffect(() => {
    if (!file || !isSeen) return;
    let isOver = false;
    let timer = setTimeout(keep, DOWNLOAD_DELAY_MS);
    function keep(): void {
      courseApi.downloadCourse(file).catch((error) => {
        // A download can fail after the cleanup, and without `isOver` it would set a timer that
        // nothing clears. A file that is gone isn't asked for again.
        if (!isOver && !isGone(error)) timer = setTimeout(keep, RETRY_MS);
      });
    }
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [file, isSeen]);
}
