import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { useAppState } from '@/app/screen/useAppState';
import { shanghaiDay, utcDay } from '@/app/values/days';
import { useLearningStore } from '@/data/time/useLearningStore';

const present = () => ({ studyDay: shanghaiDay(Date.now()), reviewDay: utcDay(Date.now()) });

/** The day of study time and that of review books. Both are looked up anew whenever the learner comes back to the page. */
export function useToday() {
  const [today, setToday] = useState(present);
  const renew = useCallback(() => {
    const now = present();
    setToday((before) => (before.studyDay === now.studyDay && before.reviewDay === now.reviewDay ? before : now));
    const { learningDay, calculateStats } = useLearningStore.getState();
    if (learningDay !== now.studyDay) calculateStats();
  }, []);
  useFocusEffect(renew);
  useAppState(renew);
  return today;
}
