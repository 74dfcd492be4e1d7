/*
 * Loads a word's details by text or by `wid` and brings each result into the one shape that the
 * lookup pages render.
 */
import { courseApi } from '@/data/content/courseApi';
import { cleanWordText } from '../cleanWord';
import { findWordDocument, wordSpellings } from '../findDocument';
import { type LookupWordDetail, normalizeLookupDetail, type WordHint } from './lookupDetail';

export async function fetchWordDetailByText(text: unknown): Promise<LookupWordDetail> {
  const { spelling, document } = await findWordDocument(wordSpellings(cleanWordText(text)));
  // Passes the spelling that was found, which can differ from the typed text; no `wid` is known
  // here.
  return normalizeLookupDetail(document, [null, spelling]);
}

export async function fetchWordDetailByWid({ wid, word }: { wid: unknown; word: unknown }): Promise<LookupWordDetail> {
  return normalizeLookupDetail(await courseApi.getWordDetail(wid), [wid, word]);
}

/** Loads a recommended word, without details if that fails. */
export async function fetchPick(pick: WordHint): Promise<LookupWordDetail> {
  try {
    // Without `await`, a rejected request would skip the `catch` below.
    return await fetchWordDetailByWid({ wid: pick[0], word: pick[1] });
  } catch {
    return normalizeLookupDetail(null, pick);
  }
}
