import { useEffect } from 'react';
import { knownCount } from '@/data/books/createLearnerBook';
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
  const mastered = useMasteredElementsStore((state) => knownCount(state, state.masteredElements.length));
  const favorites = useFavoriteBooksStore((state) => knownCount(state, state.totalFavoritesCount));
  const mistakes = useMistakeBooksStore((state) => knownCount(state, state.totalMistakesCount));
  const reviews = useReviewBooksStore((state) =>
    knownCount(state, state.totalReviewCount) === null ? null : (state.getBookByDate(reviewDay)?.items.length ?? 0),
  );

  useEffect(() => {
    if (!learnerId || mastered === null || favorites === null || mistakes === null || reviews === null) return;
    if (!(mastered || favorites || mistakes || reviews)) return; // so it is before the first download, too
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
