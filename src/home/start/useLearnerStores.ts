import { useEffect } from 'react';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearningStore } from '@/data/time/useLearningStore';
import { useLearnerId } from '@/data/user/useLearnerId';
import { whenIdle } from '@/platform/idle';

/** In the order in which Home shows their data. Each store reports its own errors. */
function setUpStores(userId: string | null): void {
  void useCourseStore.getState().setup(userId);
  void useLearningStore.getState().setup(true, userId);
  void useMasteredElementsStore.getState().setup(false);
  void useMistakeBooksStore.getState().setup(false, { skipDailySync: true });
  void useFavoriteBooksStore.getState().setup(false, { skipDailySync: true });
  void useReviewBooksStore.getState().setup(userId);
}

/** Synchronises the learner's data once the page is shown. */
export function useLearnerStores(): void {
  const userId = useLearnerId();
  useEffect(() => whenIdle(() => setUpStores(userId)), [userId]);
}
