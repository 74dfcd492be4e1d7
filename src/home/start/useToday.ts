import { useState } from 'react';
import { shanghaiDay, utcDay } from '@/app/values/days';
import { useLearningStore } from '@/data/time/useLearningStore';
import { useReturn } from '@/app/screen/useReturn';

const present = () => ({ studyDay: shanghaiDay(Date.now()), reviewDay: utcDay(Date.now()) });

/** The day of study time and that of review books. Both are looked up anew whenever the learner comes back to the page. */
export function useToday() {
  const [today, setToday] = useState(present);
  useReturn(() => {
    const now = present();
    setToday((before) => (before.studyDay === now.studyDay && before.reviewDay === now.reviewDay ? before : now));
    const { learningDay, calculateStats } = useLearningStore.getState();
    if (learningDay !== now.studyDay) calculateStats();
  });
  return today;
}
