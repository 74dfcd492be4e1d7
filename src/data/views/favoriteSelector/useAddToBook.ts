/*
 * Adds an item to a favourites book, existing or newly created, and tells the learner in an alert
 * when that can't be done. Creating ends in the same add as choosing a book, so both share its
 * checks and its success callback.
 */
import { useState } from 'react';
import { writtenText } from '@/app/values/writtenText';
import { BOOK_NAME_TAKEN, type FavoriteCandidate, packNameOf } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { hasCompleteLearningContent } from '@/data/content/learningContent';
import { showAlert } from '@/platform/alert';

const tell = (title: '提示' | '错误', message: string) =>
  void showAlert({ title, message, buttons: [{ label: '知道了' }] });

export function useAddToBook(item: FavoriteCandidate | null, onAdded: (bookName: string) => void) {
  const [addingTo, setAddingTo] = useState<string | null>(null);
  const [isCreating, setIsCreating] = useState(false);

  async function addTo(bookId: string): Promise<void> {
    if (!item) return;
    if (!hasCompleteLearningContent(item)) return tell('提示', '当前内容缺少英文或中文释义，未加入收藏本');
    // Set only after the checks, so a refused item never shows a spinner.
    setAddingTo(bookId);
    try {
      const { addToBook } = useFavoriteBooksStore.getState();
      const isAdded = await addToBook(bookId, packNameOf(item), item.courseId || '', item);
      if (!isAdded) return tell('提示', '该内容已在此收藏本中');
      // Reads the state afresh, since a book created a moment ago may not be in an earlier
      // snapshot.
      const book = useFavoriteBooksStore.getState().favoriteBooks.find(({ id }) => id === bookId);
      onAdded(book?.name || '收藏本');
    } catch (error) {
      console.error('添加到收藏本失败:', error);
      tell('错误', '添加失败，请重试');
    } finally {
      // Also runs after the early return for a duplicate, so the rows can't stay locked.
      setAddingTo(null);
    }
  }

  /** Resolves to true when the new book was created, even if the item couldn't be added. */
  async function addToNew(bookName: string): Promise<boolean> {
    const name = writtenText(bookName);
    if (!name) {
      tell('提示', '请输入收藏本名称');
      return false;
    }
    setIsCreating(true);
    try {
      const book = await useFavoriteBooksStore.getState().createBook(name);
      // addTo catches its own errors, so a failed add doesn't count as a failed creation.
      if (book) await addTo(book.id);
      else tell('提示', BOOK_NAME_TAKEN);
      return book !== null;
    } catch (error) {
      console.error('创建收藏本失败:', error);
      tell('错误', '创建失败，请重试');
      return false;
    } finally {
      setIsCreating(false);
    }
  }

  return { addingTo, isCreating, addTo, addToNew };
}
