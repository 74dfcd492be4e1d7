/*
 * Subscribes a component to the mistake store, starts the store's setup on mount, and flattens the
 * stored books again only when they change.
 */
import { useEffect, useMemo } from 'react';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { listMistakes } from './mistakeList';

/** Loads the mistakes, and returns those of all days as one list. */
export function useMistakeBooks() {
  const mistakeBooks = useMistakeBooksStore((store) => store.mistakeBooks);
  const isLoaded = useMistakeBooksStore((store) => store.isLoaded);
  const isWhole = useMistakeBooksStore(hasAllItems);
  // `void` discards the promise, because React takes whatever an effect returns for its cleanup
  // function.
  useEffect(() => void useMistakeBooksStore.getState().setup(), []);

  const mistakeList = useMemo(() => listMistakes(mistakeBooks), [mistakeBooks]);
  return { mistakeList, isLoaded, isWhole };
}
