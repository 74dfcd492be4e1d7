/*
 * Tells whether a word is a favourite and handles taps on its toggle. A favourite is removed at
 * once; any other word only becomes `pendingItem`, and stays so until `closeSelector` clears it.
 */
import { useState } from 'react';
import type { FavoriteCandidate } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { buildWordLookupFavoriteItem, type LookupWordDetail } from './lookupDetail';

/** Books of favourites store a word under any of these keys. */
export const favoriteKeysOf = ({ wid, id, word }: LookupWordDetail): string[] => [
  ...new Set([wid, id, word].filter(Boolean)),
];

/** If several books have the word, each tap removes it from one. */
export function useFavoriteToggle(detail: LookupWordDetail | null) {
  const keys = detail ? favoriteKeysOf(detail) : [];
  const isFavorite = useFavoriteBooksStore((store) => keys.some(store.isFavorite));
  const [isSaving, setIsSaving] = useState(false);
  const [pendingItem, setPendingItem] = useState<FavoriteCandidate | null>(null);

  async function toggle(): Promise<void> {
    // Ignores taps while a removal is still running.
    if (!detail || isSaving) return;
    if (!isFavorite) return setPendingItem(buildWordLookupFavoriteItem(detail));
    setIsSaving(true);
    try {
      // Tries the keys in turn, `wid` first, and stops at the first that removed something, so one
      // tap can't remove two entries.
      for (const key of keys) if (await useFavoriteBooksStore.getState().removeFavorite(key)) break;
    } catch (error) {
      console.error('查单词收藏操作失败:', error);
    } finally {
      setIsSaving(false);
    }
  }

  return { isFavorite, isSaving, toggle, pendingItem, closeSelector: () => setPendingItem(null) };
}
