/*
 * Connects the favourites page to the book store. It subscribes to the books and their loading
 * state, starts the setup once a learner id is known, and keeps which dialog is open as local
 * state. The handlers check names and show toasts, while changes to books go through the store and
 * come back through the subscription.
 */
import { useEffect, useMemo, useState } from 'react';
import { trackEvent } from '@/app/analytics';
import { showToast } from '@/app/components/notify';
import type { RouteProps } from '@/app/navigation';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { BOOK_NAME_TAKEN, type FavoriteBook } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useLearnerId } from '@/data/user/useLearnerId';
import { favoriteLesson, favoriteLessonItems, startBookLesson } from '../bookLesson';

/** Loads the favourite books, and returns what the page shows of them and does with them. */
export function useFavoriteBooks(navigation: RouteProps<'FavoriteBook'>['navigation']) {
  const favoriteBooks = useFavoriteBooksStore((store) => store.favoriteBooks);
  const isLoaded = useFavoriteBooksStore((store) => store.isLoaded);
  const isWhole = useFavoriteBooksStore(hasAllItems);
  const userId = useLearnerId();
  useEffect(() => {
    // Without a learner id nothing is loaded; the effect runs again when the id arrives.
    if (userId && !isLoaded) void useFavoriteBooksStore.getState().setup(false);
  }, [userId, isLoaded]);

  const [createModalVisible, setCreateModalVisible] = useState(false);
  /** The id and not the book itself, so that the dialog shows changes of the book. */
  const [openId, setOpenId] = useState<string | null>(null);
  // Actions are read through `getState`, which adds no subscription.
  const { removeFromBook, removeBook, renameBook, setAsDefaultBook, removeIncompleteItems } =
    useFavoriteBooksStore.getState();

  // Compares exactly, so names that differ in case or spaces count as different.
  const isTaken = (name: string) => favoriteBooks.some((book) => book.name === name);

  async function handleCreateBook(name: string): Promise<void> {
    setCreateModalVisible(false);
    // The dialog is already closed here, so a refused name is reported by toast alone.
    if (isTaken(name)) return showToast(BOOK_NAME_TAKEN, 'info');
    try {
      await useFavoriteBooksStore.getState().createBook(name);
      trackEvent('收藏本', 'click', '创建收藏本');
    } catch (error) {
      console.error('创建收藏本失败:', error);
      trackEvent('收藏本', 'error', '创建收藏本失败');
      showToast('收藏本没有创建成功，请稍后重试', 'info');
    }
  }

  function handleStartReview(book: FavoriteBook): void {
    // A falsy result means that no lesson was started, which is reported as an empty book.
    if (!startBookLesson(navigation, favoriteLesson(book), favoriteLessonItems(book.items ?? []))) {
      showToast('收藏本为空，无法开始复习', 'info');
    }
  }

  function handleRenameBook(bookId: string, name: string): void {
    if (isTaken(name)) showToast(BOOK_NAME_TAKEN, 'info');
    else void renameBook(bookId, name);
  }

  function handleSetAsDefault(bookId: string): void {
    // Closes the detail dialog first, without waiting for the store.
    setOpenId(null);
    void setAsDefaultBook(bookId);
  }

  // `items` is rebuilt only when `favoriteBooks` changes. `selectedBook` is looked up on each
  // render and becomes null once its book has left the list.
  return {
    favoriteBooks,
    items: useMemo(() => favoriteBooks.flatMap((book) => book.items ?? []), [favoriteBooks]),
    isLoaded,
    isWhole,
    removeIncompleteItems,
    createModalVisible,
    setCreateModalVisible,
    selectedBook: favoriteBooks.find(({ id }) => id === openId) ?? null,
    handleCreateBook,
    handleBookPress: ({ id }: FavoriteBook) => setOpenId(id),
    handleCloseDetailModal: () => setOpenId(null),
    handleStartReview,
    handleRemoveItem: (bookId: string, itemId: string) => void removeFromBook(bookId, itemId),
    handleDeleteBook: (bookId: string) => void removeBook(bookId),
    handleRenameBook,
    handleSetAsDefault,
  };
}
