import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';

/** The pack that a practice belongs to; null while it's loading. Without an id, the pack that was opened last. */
export function useCoursePack(packId: string): CoursePack | null {
  const pack = useCourseStore(({ currentCoursePack }) => currentCoursePack);
  const isMissing = packId !== '' && toText(pack?.id) !== packId;
  // Only the page in front loads its pack: the store has room for one, so two open practices would replace it for ever.
  const isInFront = useIsFocused();
  useEffect(() => {
    if (!isMissing || !isInFront) return;
    useCourseStore
      .getState()
      .loadCoursePack(packId)
      .catch((error) => console.warn('加载课程包失败:', error));
  }, [isMissing, isInFront, packId]);
  return isMissing ? null : pack;
}
