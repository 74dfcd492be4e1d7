/*
 * Lets one fetcher per `next` object preload in an effect and remembers the object it finished. A
 * new object with equal contents starts over with false.
 */
import { useEffect, useMemo, useState } from 'react';
import { createFetcher, type NextLesson } from './recordings';

/** Requests missing recordings again whenever `heard` changes, which is after each item. */
export function useFetchedLesson(next: NextLesson | null, isHeard: boolean, heard: string): boolean {
  const fetchMissing = useMemo(() => next && createFetcher(next), [next]);
  const [fetched, setFetched] = useState<NextLesson | null>(null);
  useEffect(() => {
    if (!fetchMissing || !isHeard) return undefined;
    let isAwaited = true;
    void fetchMissing(() => isAwaited).then((isWhole) => isWhole && setFetched(next));
    return () => {
      // A recording already being fetched still finishes; the fetcher stops before the next one.
      isAwaited = false;
    };
  }, [next, fetchMissing, isHeard, heard]);
  return next !== null && fetched === next;
}
