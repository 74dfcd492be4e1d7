/*
 * Checks that the derived word lists of the mistake and favourite stores keep up with their books,
 * whichever form of `setState` changes them.
 */
import { expect, test } from 'vitest';
import type { FavoriteBook } from './favoriteRules';
import { useFavoriteBooksStore } from './useFavoriteBooksStore';
import type { MistakeBook } from './mistakeRules';
import { useMistakeBooksStore } from './useMistakeBooksStore';

test.each(['in part', 'as a whole', 'by a function'])(
  'the lists of words follow their books, also when set %s',
  (how) => {
    const items = [{ id: '1', english: 'cat', chinese: '猫' }];
    // The casts allow books with only the fields that these lists need.
    const mistakeBooks = [{ id: 'b', date: '2026-05-09', mistakes: items }] as unknown as MistakeBook[];
    const favoriteBooks = [{ id: 'b', name: 'b', items }] as unknown as FavoriteBook[];
    const [mistakes, favorites] = [useMistakeBooksStore, useFavoriteBooksStore];
    if (how === 'in part') {
      mistakes.setState({ mistakeBooks });
      favorites.setState({ favoriteBooks });
    } else if (how === 'as a whole') {
      // The spread does not copy the derived list, which is not enumerable, so the store itself
      // has to put it back after a full replacement.
      mistakes.setState({ ...mistakes.getInitialState(), mistakeBooks }, true);
      favorites.setState({ ...favorites.getInitialState(), favoriteBooks }, true);
    } else {
      mistakes.setState(() => ({ mistakeBooks }));
      favorites.setState(() => ({ favoriteBooks }));
    }
    expect(mistakes.getState().mistakeList).toMatchObject([{ english: 'cat', bookId: 'b' }]);
    expect(favorites.getState().favoriteList).toMatchObject([{ english: 'cat', bookId: 'b' }]);
    // A change that does not touch the books must keep the list too.
    mistakes.setState({ isLoading: true });
    expect(mistakes.getState().mistakeList).toHaveLength(1);
  },
);
