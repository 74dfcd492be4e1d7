import { useEffect } from 'react';
import { isKnown } from '@/data/books/createLearnerBook';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useLearnerId } from '@/data/user/useLearnerId';
import { knownCounts, rememberCounts } from './lastPage';

/**
 * How much is in the learner's books. These are read after the page is drawn, and until then a 0 would tell the learner
 * that their work is gone: so each count is that of the last time, or null when there was none.
 */
export function useBookCounts(reviewDay: string) {
  const learnerId = useLearnerId();
  const mastered = useMasteredElementsStore((state) => (isKnown(state) ? state.masteredElements.length : null));
  const favorites = useFavoriteBooksStore((state) => (isKnown(state) ? state.totalFavoritesCount : null));
  const mistakes = useMistakeBooksStore((state) => (isKnown(state) ? state.totalMistakesCount : null));
  const reviews = useReviewBooksStore((state) =>
    isKnown(state) ? (state.getBookByDate(reviewDay)?.items.length ?? 0) : null,
  );

  useEffect(() => {
    if (!learnerId || mastered === null || favorites === null || mistakes === null || reviews === null) return;
    rememberCounts({ learnerId, mastered, favorites, mistakes, reviewDay, reviews });
  }, [learnerId, mastered, favorites, mistakes, reviewDay, reviews]);

  const last = knownCounts(learnerId);
  return {
    mastered: mastered ?? last?.mastered ?? null,
    favorites: favorites ?? last?.favorites ?? null,
    mistakes: mistakes ?? last?.mistakes ?? null,
    reviews: reviews ?? (last && (last.reviewDay === reviewDay ? last.reviews : 0)),
  };
}
