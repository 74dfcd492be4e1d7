import { useFocusEffect, useIsFocused } from '@react-navigation/native';
import { startTransition, useCallback, useEffect, useMemo, useState } from 'react';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { libraryOfRoute } from '../shared/libraries';
import { booksAt, navigationLevels, searchBooks } from './libraryRules';
import { useCatalogue } from './useCatalogue';
import { useLearnerCounts } from './useLearnerCounts';

export const PAGE = 24;

export function useCoursePacksData({ sourceScreen }: { sourceScreen: string }) {
  const { libraryType } = libraryOfRoute(sourceScreen);
  const searchQuery = useOwnSearchText();
  const { tree, selectedPath, refreshCount, ...catalogue } = useCatalogue(libraryType, searchQuery);
  const countsTrigger = useMemo(() => tree && { tree, refreshCount }, [tree, refreshCount]);
  const counts = useLearnerCounts(libraryType, countsTrigger);

  const levels = useMemo(() => navigationLevels(tree, selectedPath), [tree, selectedPath]);
  const books = useMemo(
    () => booksAt(tree, selectedPath, libraryType, counts),
    [tree, selectedPath, libraryType, counts],
  );
  const filteredBooks = useMemo(() => searchBooks(books, searchQuery), [books, searchQuery]);

  return {
    ...catalogue,
    /** The download failed, and no copy from an earlier day is stored. */
    hasFailed: !tree && !catalogue.isLoading,
    selectedPath,
    navigationLevels: levels,
    filteredBooks,
    ...usePages(filteredBooks),
  };
}

/** The search text of the visible library. Opening or leaving a library clears the text. */
function useOwnSearchText(): string {
  const isFocused = useIsFocused();
  const [typed, setTyped] = useState('');
  useEffect(() => followSearchText(setTyped), []);
  const clearAtBothEnds = useCallback(() => {
    const clear = () => useCourseStore.getState().setCoursePacksSearchQuery('');
    clear();
    return clear;
  }, []);
  useFocusEffect(clearAtBothEnds);
  return isFocused ? typed : '';
}

/** Reports the search text in a React transition, so that rendering the books doesn't delay typing. */
const followSearchText = (tell: (text: string) => void): (() => void) =>
  useCourseStore.subscribe(({ coursePacksSearchQuery: text }, before) => {
    if (text !== before.coursePacksSearchQuery) startTransition(() => tell(text));
  });

/** Adds a page of books whenever the learner reaches the end of the list. */
function usePages<Item>(list: readonly Item[]) {
  const [shown, setShown] = useState({ list, count: PAGE });
  const count = shown.list === list ? shown.count : PAGE;
  const hasMoreBooks = count < list.length;
  const pagedBooks = useMemo(() => list.slice(0, count), [list, count]);
  const loadMoreBooks = useCallback(() => {
    if (hasMoreBooks) setShown({ list, count: count + PAGE });
  }, [list, count, hasMoreBooks]);
  return { pagedBooks, hasMoreBooks, loadMoreBooks };
}
