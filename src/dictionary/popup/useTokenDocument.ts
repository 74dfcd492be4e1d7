/*
 * Looks up a word's dictionary document for a component, and stores each answer together with the
 * word it was asked for.
 */
import { useEffect, useState } from 'react';
import { findWordDocument, lookupFailureText, tokenSpellings } from '../findDocument';

type Lookup = { word: string; document?: unknown; failure?: string };

export const NOT_FOUND = '暂未收录该单词';

/** While the word is loading, there is neither a document nor a failure. */
export function useTokenDocument(word: string): Lookup {
  const [lookup, setLookup] = useState<Lookup>({ word: '' });
  useEffect(() => {
    if (!word) return;
    let isWanted = true;
    const settle = (result: Omit<Lookup, 'word'>) => isWanted && setLookup({ word, ...result });
    findWordDocument(tokenSpellings(word)).then(
      ({ document }) => settle({ document }),
      (error) => settle({ failure: lookupFailureText(error, NOT_FOUND) }),
    );
    return () => {
      isWanted = false;
    };
  }, [word]);
  if (!word) return { word, failure: NOT_FOUND };
  // In the first render after a change of word, the state still holds the previous word's answer;
  // the comparison turns that into loading.
  return lookup.word === word ? lookup : { word };
}
