import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';

/** The pack that a practice belongs to; null until it has come. Without an id it's the pack at hand. */
export function useCoursePack(packId: string): CoursePack | null {
  const pack = useCourseStore(({ currentCoursePack }) => currentCoursePack);
  const isMissing = packId !== '' && toText(pack?.id) !== packId;
  // The store holds one pack. Two open practices would replace each other's for ever, so only the one in front loads it.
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
