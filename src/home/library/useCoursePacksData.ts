import { useFocusEffect, useIsFocused } from '@react-navigation/native';
import { startTransition, useCallback, useEffect, useMemo, useState } from 'react';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { libraryOfRoute } from '../shared/libraries';
import { booksAt, navigationLevels, searchBooks } from './libraryRules';
import { useCatalogue } from './useCatalogue';
import { useLearnerCounts } from './useLearnerCounts';

export const PAGE = 24;

/** All that one library's page shows and does. The search text is typed into the course store. */
export function useCoursePacksData({ sourceScreen }: { sourceScreen: string }) {
  const { libraryType } = libraryOfRoute(sourceScreen);
  const searchQuery = useOwnSearchText();
  const { tree, selectedPath, refreshes, ...catalogue } = useCatalogue(libraryType, searchQuery);
  const countingOccasion = useMemo(() => tree && { tree, refreshes }, [tree, refreshes]);
  const counts = useLearnerCounts(libraryType, countingOccasion);

  const levels = useMemo(() => navigationLevels(tree, selectedPath), [tree, selectedPath]);
  const books = useMemo(
    () => booksAt(tree, selectedPath, libraryType, counts),
    [tree, selectedPath, libraryType, counts],
  );
  const filteredBooks = useMemo(() => searchBooks(books, searchQuery), [books, searchQuery]);

  return {
    ...catalogue,
    /** Nothing could be had, not even from an earlier day. */
    hasFailed: !tree && !catalogue.isLoading,
    selectedPath,
    navigationLevels: levels,
    filteredBooks,
    ...usePages(filteredBooks),
  };
}

/** What is typed while this library is looked at; every visit begins without. */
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

/** In a transition: React interrupts drawing the books when the next letter is typed. */
const followSearchText = (tell: (text: string) => void): (() => void) =>
  useCourseStore.subscribe(({ coursePacksSearchQuery: text }, before) => {
    if (text !== before.coursePacksSearchQuery) startTransition(() => tell(text));
  });

/** The beginning of a list, and more of it as the learner gets there. Another list begins anew. */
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
