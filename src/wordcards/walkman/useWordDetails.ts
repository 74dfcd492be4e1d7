import { useEffect, useState } from 'react';
import { courseApi } from '@/data/content/courseApi';
import { getPictureUrl, mergeWordWalkmanDetail, type WordWalkmanItem } from './walkmanItems';

/** Adds what the dictionary knows to a word that the walkman plays, and finds its picture. */
export function useWordDetails(entry: WordWalkmanItem | null): { item: WordWalkmanItem | null; picture: string } {
  const [details, setDetails] = useState<Readonly<Record<string, unknown>>>({});
  const wid = entry?.wid ?? '';
  useEffect(() => {
    if (!wid) return undefined;
    let isOvertaken = false;
    courseApi.getWordDetail(wid).then(
      (detail) => !isOvertaken && setDetails((known) => ({ ...known, [wid]: detail })),
      () => {}, // the lesson's own texts are enough
    );
    return () => {
      isOvertaken = true;
    };
  }, [wid]);
  const detail = details[wid];
  return detail && entry
    ? { item: mergeWordWalkmanDetail(entry, detail), picture: getPictureUrl(wid, detail) }
    : { item: entry, picture: '' };
}
