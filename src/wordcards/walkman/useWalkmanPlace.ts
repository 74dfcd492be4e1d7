/*
 * Reads the stored listening position, seeks to it and then lets new positions be saved. A ref
 * blocks saving until the read has ended, whether it succeeded or failed, and isReady tells the
 * caller that playback may start. A new lesson or a new items array begins the read again.
 */
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { asRecord } from '@/app/values/values';
import { findProgressIndex, progressPlace } from '@/data/courses/progressRecords';
import { useCourseStore } from '@/data/courses/useCourseStore';
import type { StudyPlace } from '@/study/recorder';
import { getWordWalkmanProgressIndex, type WordWalkmanItem } from './walkmanItems';

/** Progress consists of answers, so the walkman's position is stored as an answer with this key. */
const POSITION_KEY = '__word_walkman_position__';

/**
 * Gives 0 without a valid place or any progress, and undefined if no position was stored; restore
 * turns both into the first word.
 */
async function readPlace({ coursePackId, courseId }: StudyPlace): Promise<unknown> {
  const place = progressPlace(coursePackId, courseId, 'walkman');
  const progress = place && (await useCourseStore.getState().loadProgressFromLocal());
  if (!progress) return 0;
  return asRecord(progress[findProgressIndex(progress, place)]?.completedQuestions[POSITION_KEY]).index;
}

/** Continues at the word where the learner stopped listening. */
export function useWalkmanPlace(place: StudyPlace, items: readonly WordWalkmanItem[], seekTo: (index: number) => void) {
  const [isReady, setIsReady] = useState(false);
  const isRestoring = useRef(true);
  const restore = useEffectEvent((index: unknown) => seekTo(getWordWalkmanProgressIndex(index, items)));
  const { coursePackId, courseId } = place;

  useEffect(() => {
    let isOvertaken = false;
    // Until the read ends, an index reported by playback, such as 0 at the start, would overwrite
    // the stored place.
    isRestoring.current = true;
    readPlace({ coursePackId, courseId } as StudyPlace)
      .then((index) => !isOvertaken && restore(index))
      .catch(() => {}) // starts at the first word
      .finally(() => {
        // An overtaken read must not lift the block, because the newer read is still using it.
        if (isOvertaken) return;
        isRestoring.current = false;
        setIsReady(true);
      });
    return () => {
      isOvertaken = true;
    };
  }, [coursePackId, courseId, items]);

  const savePlace = useCallback(
    (index: number): void => {
      // Without both ids there is no record to save to, so the position is dropped.
      if (isRestoring.current || !coursePackId || !courseId) return;
      const now = Date.now();
      const position = { [POSITION_KEY]: { s: now, e: now, time: 0, index } };
      useCourseStore
        .getState()
        .updateCompletedQuestions(coursePackId, courseId, position, 'walkman')
        .catch(() => {}); // saved again with the next word
    },
    [coursePackId, courseId],
  );

  return { isReady, savePlace };
}
