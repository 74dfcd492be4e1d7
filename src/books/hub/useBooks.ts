/*
 * Joins the stores of the books and the course progress into one hook for the hub page. The
 * selectors subscribe to the stores, the effects start the loading, and the rules from `hubRules`
 * turn the current contents into counts, advice and recent words. The hook doesn't wait for the
 * loading: it returns what is there now and renders again when a selected value changes.
 */
import { useEffect, useMemo } from 'react';
import { useReturn } from '@/app/screen/useReturn';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearnerId } from '@/data/user/useLearnerId';
import { getReviewBooksCompletedCount, sortReviewBooksForPractice } from '../reviewPractice';
import { getBooksInsightDecision, selectRecentBookItems } from './hubRules';

/** Loads all four books, and returns what the page shows of them. */
export function useBooks() {
  const userId = useLearnerId();
  // These books feed the completed count and the practice order; `reviewBooks` below feeds only
  // the recent words.
  const dueBooks = useReviewBooksStore((store) => store.reviewBooksToShow);
  const reviewBooks = useReviewBooksStore((store) => store.reviewBooks);
  const reviewCount = useReviewBooksStore((store) => store.todayReviewCount);
  // Only decides whether the setup must be started. What the page is told as `isLoaded` comes from
  // `hasAllItems` instead.
  const hasReviews = useReviewBooksStore((store) => store.isLoaded);
  const areReviewsKnown = useReviewBooksStore(hasAllItems);
  const progress = useCourseStore((store) => store.progress);
  const hasProgress = useCourseStore((store) => store.progressInitialized);
  const mistakeBooks = useMistakeBooksStore((store) => store.mistakeBooks);
  const mistakeCount = useMistakeBooksStore((store) => store.totalMistakesCount);
  const favoriteBooks = useFavoriteBooksStore((store) => store.favoriteBooks);
  const hasFavorites = useFavoriteBooksStore((store) => store.isLoaded);
  const areFavoritesKnown = useFavoriteBooksStore(hasAllItems);
  const areMistakesKnown = useMistakeBooksStore(hasAllItems);
  const mastered = useMasteredElementsStore((store) => store.masteredElements);
  const isMasteredKnown = useMasteredElementsStore(hasAllItems);

  // Reading the action through `getState` doesn't subscribe to the store. It is passed on here,
  // not called.
  useReturn(useReviewBooksStore.getState().showDueBooks);
  // Runs once per mount and, unlike the effects for reviews and favourites, needs no learner id.
  useEffect(() => {
    void useMistakeBooksStore.getState().setup();
    void useMasteredElementsStore.getState().loadFromStorage();
  }, []);
  // Without a learner id nothing happens; when the id arrives later, the effect runs again and
  // starts the setup.
  useEffect(() => {
    if (userId && !hasReviews) void useReviewBooksStore.getState().setup(userId);
  }, [userId, hasReviews]);
  useEffect(() => {
    if (!hasProgress) void useCourseStore.getState().loadProgressFromLocal();
  }, [hasProgress]);
  useEffect(() => {
    if (userId && !hasFavorites) void useFavoriteBooksStore.getState().setup(false);
  }, [userId, hasFavorites]);

  const completedReviewCount = useMemo(() => getReviewBooksCompletedCount(dueBooks, progress), [dueBooks, progress]);
  const practiceBooks = useMemo(() => sortReviewBooksForPractice(dueBooks), [dueBooks]);
  // The current time is read inside, so it is taken only when one of the four lists changes, not
  // at each render.
  const recent = useMemo(
    () => selectRecentBookItems(reviewBooks, mistakeBooks, favoriteBooks, mastered),
    [reviewBooks, mistakeBooks, favoriteBooks, mastered],
  );
  // A book without `items` counts as 0: books with 3, none and 2 items give 5.
  const favoriteCount = favoriteBooks.reduce((sum, { items }) => sum + (items?.length ?? 0), 0);
  // A new object at each render, so it is no use as a dependency of a memo or an effect.
  const counts = { reviewCount, completedReviewCount, mistakeCount, favoriteCount, masteredCount: mastered.length };
  return {
    isLoaded: areReviewsKnown && areMistakesKnown && areFavoritesKnown && isMasteredKnown,
    counts,
    advice: getBooksInsightDecision(counts),
    practiceBooks,
    progress,
    recent,
  };
}
