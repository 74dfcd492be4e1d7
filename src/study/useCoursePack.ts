import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';

/** Without an id, returns the pack that was opened last. */
export function useCoursePack(packId: string): CoursePack | null {
  const pack = useCourseStore(({ currentCoursePack }) => currentCoursePack);
  const isMissing = packId !== '' && toText(pack?.id) !== packId;
  // The store holds one pack: two open pages would replace each other's pack forever.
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
