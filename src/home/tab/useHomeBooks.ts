/*
 * Gathers the shelf and the recommendations from the course store, two catalogues and the
 * documents of single word books. Until these arrive, the page remembered from last time fills in.
 * Once everything has been answered, the result is remembered in turn for the next opening.
 */
import { useEffect, useMemo, useState } from 'react';
import { messageOf } from '@/app/requests/errorWording';
import { asRecord, type JsonRecord } from '@/app/values/values';
import { courseApi } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useUserStore } from '@/data/user/useUserStore';
import { within } from '@/data/within';
import { whenIdle } from '@/platform/idle';
import { BOOKSHELF_MAX_VISIBLE_COUNT } from './homeConstants';
import { knownLastPage, type Recommendations, rememberPage } from './lastPage';
import { identityOf, recommendationsFor } from './recommendationRules';
import { indexPacks, indexTextbooks, shelfBooks } from './shelfRules';
import { useSteady } from './useSteady';

/** How long, in ms, the page waits for a file. */
const PATIENCE = 10_000;

type Trees = readonly [textbooks: unknown, wordBooks: unknown];
/**
 * `trees` is null except in the loaded state, so checking either one is enough.
 */
type Catalogues = { state: 'loading' | 'failed'; trees: null } | { state: 'loaded'; trees: Trees };

/**
 * One time limit covers both requests, and if either fails, neither tree is used.
 */
const fetchTrees = (): Promise<Trees> =>
  within(PATIENCE, Promise.all([courseApi.getCategoryBooks('coursepacks'), courseApi.getCategoryBooks('wordlibrary')]));

function useCatalogues() {
  const [catalogues, setCatalogues] = useState<Catalogues>({ state: 'loading', trees: null });
  // Only the loading state starts a request. `retry` works by returning to that state, and calling
  // it while a request is running starts no second one.
  useEffect(() => {
    if (catalogues.state !== 'loading') return;
    fetchTrees().then(
      (trees) => setCatalogues({ state: 'loaded', trees }),
      (error) => {
        console.warn('加载分类数据失败:', messageOf(error));
        setCatalogues({ state: 'failed', trees: null });
      },
    );
  }, [catalogues.state]);
  const retry = () => setCatalogues({ state: 'loading', trees: null });
  return { ...catalogues, retry };
}

type Documents = ReadonlyMap<string, JsonRecord | null>;

/**
 * Never rejects: a failure becomes a null entry, so one bad book doesn't cost the others theirs.
 */
async function fetchDocument(packId: string): Promise<[string, JsonRecord | null]> {
  try {
    return [packId, asRecord(await within(PATIENCE, courseApi.getBook(packId)))];
  } catch (error) {
    console.warn(`加载单词书 ${packId} 失败:`, messageOf(error));
    return [packId, null];
  }
}

/** Word books tell about themselves: the catalogue of textbooks doesn't know them. */
function useWordBookDocuments(activeCourseMap: JsonRecord): { documents: Documents; areComplete: boolean } {
  const [documents, setDocuments] = useState<Documents>(new Map());
  // Kept as a string so that the effect compares the ids by value; a fresh array would start it
  // again on every render. Failed books are in the map as null, so they don't count as missing and
  // aren't asked for again while the page is mounted.
  const missing = JSON.stringify(
    Object.keys(activeCourseMap).filter(
      (id) => id.trim() && asRecord(activeCourseMap[id]).courseType === 'word' && !documents.has(id),
    ),
  );
  useEffect(() => {
    const packIds: string[] = JSON.parse(missing);
    if (!packIds.length) return;
    // Merges into the map as it is by then, because another batch may have arrived in the
    // meantime.
    void Promise.all(packIds.map(fetchDocument)).then((found) =>
      setDocuments((known) => new Map([...known, ...found])),
    );
  }, [missing]);
  // Also true when there are no word books, and when some have failed.
  return { documents, areComplete: missing === '[]' };
}

/** The books on the learner's shelf and those recommended to them. */
export function useHomeBooks() {
  const activeCourseMap = useCourseStore((state) => state.activeCourseMap);
  const coursePackList = useCourseStore((state) => state.coursePackList);
  const identity = useUserStore(({ user }) => identityOf(user));
  // Read once, on mounting, so saving a newer page later doesn't change what this one falls back
  // on.
  const [lastPage] = useState(knownLastPage);
  const { state, trees, retry } = useCatalogues();
  const { documents, areComplete } = useWordBookDocuments(activeCourseMap);

  const textbooks = useMemo(() => indexTextbooks(trees?.[0]), [trees]);
  const packs = useMemo(() => indexPacks(coursePackList), [coursePackList]);
  const remembered = useMemo(() => new Map(lastPage?.shelf), [lastPage]);
  const books = useMemo(
    () => shelfBooks(activeCourseMap, { textbooks, packs, documents, remembered }),
    [activeCourseMap, textbooks, packs, documents, remembered],
  );
  const shelf = useSteady(books.slice(0, BOOKSHELF_MAX_VISIBLE_COUNT));

  const current = useMemo(
    (): Recommendations | null =>
      trees && {
        books: recommendationsFor(trees[0], identity, 'books'),
        words: recommendationsFor(trees[1], identity, 'words'),
      },
    [trees, identity],
  );
  // Fresh recommendations win. Remembered ones serve only the identity they were made for; after a
  // change of identity there are none until the catalogues arrive.
  const recommendations = useSteady(current ?? (lastPage?.identity === identity ? lastPage.recommendations : null));

  const isUpToDate = state === 'loaded' && areComplete;
  useEffect(() => {
    // Keeps a half-loaded page, or one without catalogues, from replacing the remembered one.
    if (!isUpToDate || !current) return;
    // Pairs of pack id and card, the form from which `remembered` builds its map.
    const cards = shelf.map(({ coursePackId, title, subtitle, badge, cover }) => {
      return [coursePackId, { title, subtitle, badge, cover }] as const;
    });
    whenIdle(() => rememberPage({ shelf: cards, identity, recommendations: current }));
  }, [isUpToDate, shelf, identity, current]);

  // Without a remembered page, `isReady` waits for the catalogues to load or fail and for the
  // documents. A failure thus still draws the page, with `retry` on offer; using it makes
  // `isReady` false again until the next answer.
  return {
    /** Whether there is something to draw. */
    isReady: lastPage !== null || (state !== 'loading' && areComplete),
    shelf,
    identity,
    /** Null while nobody knows them. */
    recommendations,
    /** There when the catalogues could not be had. */
    retry: state === 'failed' ? retry : undefined,
  };
}
