/*
 * Supplies the start page with two kinds of data: the catalogues of both libraries, loaded as one
 * unit, and one file for each word book on the shelf. Each has a time limit. Neither retries on a
 * timer: failed downloads are tried again when the learner comes back to the page, and catalogues
 * also through the returned retry.
 */
import { useEffect, useState } from 'react';
import { messageOf } from '@/app/requests/errorWording';
import { asRecord, type JsonRecord } from '@/app/values/values';
import { useLoaded } from '@/app/screen/useLoaded';
import { courseApi } from '@/data/content/courseApi';
import { withTimeout } from '@/app/values/withTimeout';
import { useReturn } from '@/app/screen/useReturn';

// Downloads the catalogues and book files that the start page needs.

const BOOK_FILE_TIMEOUT_MS = 10_000;

type Trees = readonly [textbooks: unknown, wordBooks: unknown];

/**
 * One limit covers both requests together, and Promise.all rejects if either fails, so callers get
 * both catalogues or none.
 */
const loadCategoryBooks = (): Promise<Trees> =>
  withTimeout(
    BOOK_FILE_TIMEOUT_MS,
    Promise.all([courseApi.getCategoryBooks('coursepacks'), courseApi.getCategoryBooks('wordlibrary')]),
  );

/** The catalogues of both libraries. After a failure, both load again when the learner returns to the page. */
export function useCatalogues() {
  const { state, value: trees, error, retry } = useLoaded(loadCategoryBooks, '加载分类数据失败:');
  // The check on state keeps a loaded catalogue, or one still loading, from being requested again
  // at each return.
  useReturn(() => {
    if (state === 'failed') retry();
  });
  return { state, trees, error, retry };
}

/**
 * Null marks a book whose download failed. It is a known result, unlike an absent key, which means
 * the book has not been answered yet.
 */
type Documents = ReadonlyMap<string, JsonRecord | null>;

/**
 * Catches its own errors, so one failed book cannot reject the Promise.all that loads the whole
 * group.
 */
async function fetchDocument(packId: string): Promise<[string, JsonRecord | null]> {
  try {
    return [packId, asRecord(await withTimeout(BOOK_FILE_TIMEOUT_MS, courseApi.getBook(packId)))];
  } catch (error) {
    console.warn(`加载单词书 ${packId} 失败:`, messageOf(error));
    return [packId, null];
  }
}

/**
 * Dropping the null entries makes those ids missing again, which starts their download. If nothing
 * failed, the same map is returned and React sees no change of state.
 */
function withoutFailures(documents: Documents): Documents {
  const had = [...documents].filter(([, document]) => document);
  return had.length < documents.size ? new Map(had) : documents;
}

/** Titles and covers of the learner's word books, from one file for each book. */
export function useWordBookDocuments(activeCourseMap: JsonRecord): { documents: Documents; areComplete: boolean } {
  const [documents, setDocuments] = useState<Documents>(new Map());
  // A string rather than an array, because effects compare dependencies by identity: a new
  // activeCourseMap with the same missing ids gives an equal string and starts no second download.
  // Blank ids and courses of other types are left out.
  const missing = JSON.stringify(
    Object.keys(activeCourseMap).filter(
      (id) => id.trim() && asRecord(activeCourseMap[id]).courseType === 'word' && !documents.has(id),
    ),
  );
  useReturn(() => setDocuments(withoutFailures));
  useEffect(() => {
    const packIds: string[] = JSON.parse(missing);
    if (!packIds.length) return;
    // Merges into the state current at that moment, not the one captured at the start, so results
    // of another round are kept.
    void Promise.all(packIds.map(fetchDocument)).then((found) =>
      setDocuments((known) => new Map([...known, ...found])),
    );
  }, [missing]);
  // Complete means that each word book has an answer, failures included, so one broken file does
  // not hold up the page for good.
  return { documents, areComplete: missing === '[]' };
}
