/*
 * Keeps the current Shanghai date as state and, on a return to the page, brings the learning
 * statistics to the same day.
 */
import { useState } from 'react';
import { shanghaiDay } from '@/app/values/days';
import { useLearningStore } from '@/data/time/useLearningStore';
import { useReturn } from '@/app/screen/useReturn';

const present = () => shanghaiDay(Date.now());

/** Today's date, updated whenever the learner returns to the page. */
export function useToday(): string {
  const [today, setToday] = useState(present);
  useReturn(() => {
    // Read once, so the shown date and the comparison below can't fall on two sides of midnight.
    const now = present();
    setToday(now);
    const { learningDay, calculateStats } = useLearningStore.getState();
    // Statistics that already belong to this day aren't calculated again.
    if (learningDay !== now) calculateStats();
  });
  return today;
}
