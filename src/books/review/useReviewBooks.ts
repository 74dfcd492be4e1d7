/*
 * Joins the store of review books with the course progress, since a screen needs both to show what
 * is done. Each learner's books are set up once the id is known, and the progress is loaded only
 * if it isn't there yet.
 */
import { useEffect } from 'react';
import { useReturn } from '@/app/screen/useReturn';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearnerId } from '@/data/user/useLearnerId';

/** Loads the review books, and the progress that tells which of their words are done. */
export function useReviewBooks() {
  // One selector for each value, so that changes to other fields of the store don't render the
  // component again.
  const reviewBooksToShow = useReviewBooksStore((store) => store.reviewBooksToShow);
  const reviewBooks = useReviewBooksStore((store) => store.reviewBooks);
  const isWhole = useReviewBooksStore(hasAllItems);
  const isLoaded = useReviewBooksStore((store) => store.isLoaded);
  const progress = useCourseStore((store) => store.progress);
  const hasProgress = useCourseStore((store) => store.progressInitialized);
  const userId = useLearnerId();
  useReturn(useReviewBooksStore.getState().showDueBooks);
  useEffect(() => {
    // Waits for an id, and runs again when a different learner signs in.
    if (userId) void useReviewBooksStore.getState().setup(userId);
  }, [userId]);
  useEffect(() => {
    // The store is shared, so the progress may already have been initialised elsewhere.
    if (!hasProgress) void useCourseStore.getState().loadProgressFromLocal();
  }, [hasProgress]);
  return { reviewBooksToShow, reviewBooks, isWhole, isLoaded, progress };
}
