/*
 * Finds the dictionary record for a word card, by id if there is one and otherwise by spelling.
 * The hook derives a key from its input, an effect fetches the document, and the reply is stored
 * under that key, so that it counts only while the same word is asked for. Words that turn out to
 * be missing go into a set that all cards share.
 */
import { useEffect, useMemo, useState } from 'react';
import { courseApi } from '@/data/content/courseApi';
import { cleanWordForLookup } from '../cleanWord';
import { findWordDocument, isMissingWord, lookupFailureText, wordSpellings } from '../findDocument';
import { normalizeWordDetail, type WordDetailRecord } from '../wordDocument';

/** Words that the dictionary lacks, in lower case, so that no card asks for them again. */
export const wordDetailMisses = new Set<string>();

const NOT_FOUND = '暂未收录';

/**
 * Only a lookup by spelling can record a miss, and only on a 404, so a word is asked for again
 * after a network failure.
 */
async function findDocument(wid: string, word: string): Promise<unknown> {
  if (wid) return courseApi.getWordDetail(wid);
  try {
    return (await findWordDocument(wordSpellings(word))).document;
  } catch (error) {
    if (isMissingWord(error)) wordDetailMisses.add(word.toLowerCase());
    throw error;
  }
}

type Lookup = { key: string; document?: unknown; failure?: string };
export type WordLookup = { record: WordDetailRecord | null; isLoading: boolean; failure: string };

type AskedWord = { word?: string; wid?: number | string; wordData?: WordDetailRecord | null };

/**
 * A record given as `wordData` wins and prevents the request. `failure` is never empty, so it
 * means something only when `record` is null and `isLoading` is false.
 */
export function useWordRecord({ word: text, wid: id, wordData }: AskedWord): WordLookup {
  const wid = String(id ?? '').trim();
  const word = wid ? '' : cleanWordForLookup(text);
  // The `#` keeps the id 7 apart from the word "7".
  const key = wid ? `#${wid}` : word;
  const isWanted = !wordData && key !== '' && !wordDetailMisses.has(word.toLowerCase());
  const [lookup, setLookup] = useState<Lookup>({ key: '' });

  useEffect(() => {
    if (!isWanted) return;
    let isCurrent = true;
    const settle = (result: Omit<Lookup, 'key'>) => isCurrent && setLookup({ key, ...result });
    findDocument(wid, word).then(
      (document) => settle({ document }),
      (error) => settle({ failure: lookupFailureText(error, NOT_FOUND) }),
    );
    return () => {
      isCurrent = false;
    };
  }, [isWanted, key, wid, word]);

  // After a change of word, the state still holds the previous reply for a while; comparing keys
  // keeps it off the new card.
  const { document, failure } = lookup.key === key ? lookup : { document: undefined, failure: undefined };
  const found = useMemo(() => normalizeWordDetail(document), [document]);
  const record = wordData ?? found;
  return {
    record,
    isLoading: isWanted && !record && document === undefined && failure === undefined,
    failure: failure ?? NOT_FOUND,
  };
}
