/*
 * Gives four counts: mastered elements, favorites, mistakes and the reviews due on one day. Each
 * selector returns null until its store has all its items. When all four are known they are
 * remembered together for this learner, and the remembered numbers fill the gaps the next time the
 * stores aren't complete.
 */
import { useEffect } from 'react';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { booksByShanghaiDay, type ReviewBook } from '@/data/books/reviewRules';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useLearnerId } from '@/data/user/useLearnerId';
import { knownCounts, rememberCounts } from './lastPage';

/**
 * A day that has no group among the books counts as 0.
 */
const countOn = (books: readonly ReviewBook[], day: string): number =>
  booksByShanghaiDay(books).find(({ date }) => date === day)?.items.length ?? 0;

/** Until the numbers are loaded, returns the last known ones or null: 0 would look like lost work. */
export function useBookCounts(day: string) {
  const learnerId = useLearnerId();
  // The selectors return a number instead of the list, so a change that leaves the count alone
  // doesn't render the page again.
  const mastered = useMasteredElementsStore((state) => (hasAllItems(state) ? state.masteredElements.length : null));
  const favorites = useFavoriteBooksStore((state) => (hasAllItems(state) ? state.totalFavoritesCount : null));
  const mistakes = useMistakeBooksStore((state) => (hasAllItems(state) ? state.totalMistakesCount : null));
  const reviews = useReviewBooksStore((state) => (hasAllItems(state) ? countOn(state.reviewBooks, day) : null));

  useEffect(() => {
    // The tests compare with null because 0 is a real count. An incomplete set is never saved, so
    // it can't replace good numbers.
    if (!learnerId || mastered === null || favorites === null || mistakes === null || reviews === null) return;
    rememberCounts({ learnerId, mastered, favorites, mistakes, day, reviews });
  }, [learnerId, mastered, favorites, mistakes, day, reviews]);

  // Remembered reviews hold for their own day: 5 saved for 2026-03-01 become 0 when the day is
  // 2026-03-02. With nothing remembered the result stays null.
  const last = knownCounts(learnerId);
  return {
    mastered: mastered ?? last?.mastered ?? null,
    favorites: favorites ?? last?.favorites ?? null,
    mistakes: mistakes ?? last?.mistakes ?? null,
    reviews: reviews ?? (last && (last.day === day ? last.reviews : 0)),
  };
}
