/*
 * Puts together the shelf and the recommendations from the active courses, the two catalogues and
 * the word book files. Until those have arrived, the page remembered from the last time stands in
 * for them. When everything is there, the result is remembered in its turn, so the next start can
 * show it at once.
 */
import { useEffect, useMemo, useState } from 'react';
import { useIsLate } from '@/app/screen/useIsLate';
import { BOOKSHELF_MAX_VISIBLE_COUNT } from '@/data/courses/activeCourses';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useUserStore } from '@/data/user/useUserStore';
import { whenIdle } from '@/platform/idle';
import { useCatalogues, useWordBookDocuments } from './bookSources';
import { knownLastPage, type Recommendations, rememberPage } from './lastPage';
import { identityOf, recommendationsFor } from './recommendationRules';
import { indexPacks, indexTextbooks, shelfBooks } from './shelfRules';
import { useSteady } from './useSteady';

/** The first start waits at most this long for the shelf's books. */
const FIRST_SHELF_WAIT_MS = 1000;

/** The books on the learner's shelf, and the recommended ones. */
export function useHomeBooks() {
  const activeCourseMap = useCourseStore((state) => state.activeCourseMap);
  const coursePackList = useCourseStore((state) => state.coursePackList);
  const identity = useUserStore(({ user }) => identityOf(user));
  // Read once, when the page mounts. What the effect below saves later doesn't change this copy.
  const [lastPage] = useState(knownLastPage);
  const { state, trees, error, retry } = useCatalogues();
  const { documents, areComplete } = useWordBookDocuments(activeCourseMap);
  const [isReady, setIsReady] = useState(lastPage !== null);
  const isLate = useIsLate(FIRST_SHELF_WAIT_MS);
  // Setting state while rendering makes React render again at once, and `!isReady` stops it from
  // looping. The value never goes back to false. A failed catalogue also ends the wait, since its
  // state is no longer `loading`.
  if (!isReady && (isLate || (state !== 'loading' && areComplete))) setIsReady(true);

  // The first tree feeds the shelf and the book recommendations, the second one just the word
  // recommendations.
  const textbooks = useMemo(() => indexTextbooks(trees?.[0]), [trees]);
  const packs = useMemo(() => indexPacks(coursePackList), [coursePackList]);
  // Without a last page this is an empty map.
  const remembered = useMemo(() => new Map(lastPage?.shelf), [lastPage]);
  const books = useMemo(
    () => shelfBooks(activeCourseMap, { textbooks, packs, documents, remembered }),
    [activeCourseMap, textbooks, packs, documents, remembered],
  );
  // The books are already sorted, so the cut keeps those studied last. `slice` makes a new array
  // on each render; without `useSteady` the effect below would run each time.
  const shelf = useSteady(books.slice(0, BOOKSHELF_MAX_VISIBLE_COUNT));

  const current = useMemo(
    (): Recommendations | null =>
      trees && {
        books: recommendationsFor(trees[0], identity, 'books'),
        words: recommendationsFor(trees[1], identity, 'words'),
      },
    [trees, identity],
  );
  // Remembered recommendations were picked for one identity and are dropped when the learner now
  // has another.
  const recommendations = useSteady(current ?? (lastPage?.identity === identity ? lastPage.recommendations : null));

  useEffect(() => {
    // Saving earlier could replace complete cards with ones whose texts are still missing.
    if (!current || !areComplete) return;
    const cards = shelf.map(({ coursePackId, title, subtitle, badge, cover }) => {
      return [coursePackId, { title, subtitle, badge, cover }] as const;
    });
    whenIdle(() => rememberPage({ shelf: cards, identity, recommendations: current }));
  }, [areComplete, shelf, identity, current]);

  return {
    /** False while the first start waits for the shelf's books. */
    isReady,
    shelf,
    identity,
    /** Null while the recommended books load, and after a failure. */
    recommendations,
    /** Only after a failure. */
    retry: state === 'failed' ? retry : undefined,
    loadError: error,
  };
}
