import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';

/** The pack that a practice belongs to; null while it's loading. Without an id, the pack that was opened last. */
export function useCoursePack(packId: string): CoursePack | null {
  const pack = useCourseStore(({ currentCoursePack }) => currentCoursePack);
  const isMissing = packId !== '' && toText(pack?.id) !== packId;
  // The store has room for one pack. If two open pages both loaded theirs, they would replace each other's pack again
  // and again.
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
