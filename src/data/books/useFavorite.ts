// Not used yet (see knip.config.ts): state and actions for a favourite button.

import { useState } from 'react';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { wordOf, wordsOf } from './bookRules';
import { type FavoriteBook, type FavoriteCandidate, packNameOf } from './favoriteRules';
import { useFavoriteBooksStore } from './useFavoriteBooksStore';

type Item = FavoriteCandidate | null | undefined;

export function useFavorite() {
  const store = useFavoriteBooksStore();
  const [loading, setLoading] = useState(false);
  const [error, setError] = useState<string | null>(null);
  // The item for which the selector is open; closeSelector clears it.
  const [pendingItem, setPendingItem] = useState<FavoriteCandidate | null>(null);
  const [selectorVisible, setSelectorVisible] = useState(false);

  const checkIsFavorite = (item: Item): boolean =>
    Boolean(item) && store.isFavorite(item?.english || item?.word || item?.id);

  // Runs one store action with loading on, and turns a thrown error into a message and a plain
  // result, so callers needn't catch it. An earlier error is cleared first, and loading goes off
  // in either case.
  async function attempt(
    failure: string,
    work: () => Promise<boolean>,
    resultOnFailure = () => false,
  ): Promise<boolean> {
    setLoading(true);
    setError(null);
    try {
      return await work();
    } catch (reason) {
      setError(getUserFriendlyErrorMessage(reason, failure));
      return resultOnFailure();
    } finally {
      setLoading(false);
    }
  }

  // The positional form that the store's readArguments understands. With three arguments, even an
  // empty pack name is read as one.
  const argumentsOf = (item: FavoriteCandidate) => [packNameOf(item), item.courseId || '', item] as const;

  return {
    loading,
    error,
    selectorVisible,
    pendingItem,
    bookCount: store.favoriteBooks.length,
    totalCount: store.totalFavoritesCount,
    favoriteBooks: store.favoriteBooks,
    checkIsFavorite,
    isFavorite: checkIsFavorite,

    getBooksContainingItem(item: Item): FavoriteBook[] {
      // Without a word there is nothing to look for, so no book is returned.
      const word = wordOf(item);
      return word ? store.favoriteBooks.filter(({ items }) => wordsOf(items).has(word)) : [];
    },

    quickAdd: async (item: Item) =>
      item ? attempt('添加收藏失败', () => store.addFavorite(...argumentsOf(item))) : false,

    // After a failure the result is read from the store again, so the caller learns whether the
    // word is a favourite at that point instead of a blanket false.
    quickToggle: async (item: Item) =>
      item
        ? attempt(
            '切换收藏状态失败',
            () => store.toggleFavorite(...argumentsOf(item)),
            () => checkIsFavorite(item),
          )
        : false,

    addTo: async (bookId: string | null | undefined, item: Item) =>
      bookId && item ? attempt('添加收藏失败', () => store.addToBook(bookId, ...argumentsOf(item))) : false,

    // The id goes first; the store accepts English in its place.
    remove: async (item: Item) =>
      item ? attempt('移除收藏失败', () => store.removeFavorite(item.id || item.english || item.word)) : false,

    openSelector(item: FavoriteCandidate) {
      setPendingItem(item);
      setSelectorVisible(true);
    },

    closeSelector() {
      setSelectorVisible(false);
      setPendingItem(null);
    },
  };
}
