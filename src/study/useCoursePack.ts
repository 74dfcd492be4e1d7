import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';

/** The pack that a practice belongs to; null until it has come. Without an id it's the pack at hand. */
export function useCoursePack(packId: string): CoursePack | null {
  const pack = useCourseStore(({ currentCoursePack }) => currentCoursePack);
  const isMissing = packId !== '' && toText(pack?.id) !== packId;
  // The store holds one pack. A link opens a practice over another one: each would ask for its own again and again.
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
