/*
 * Runs dictionary lookups for a search field and offers their state together with the actions that
 * change it. A typed text and a picked suggestion both go through `run`, which first shows the
 * word as loading and then its detail or a failure text. A counter shared by `run` and `close`
 * decides whose result may still be shown.
 */
import { useRef, useState } from 'react';
import { inNarrowLetters, isChinese } from '@/platform/answerTyping';
import { cleanWordText } from '../cleanWord';
import { lookupFailureText } from '../findDocument';
import { fetchWordDetailByText, fetchWordDetailByWid } from './findWord';
import type { LookupWordDetail } from './lookupDetail';
import type { useRecentWords } from './useRecentWords';

export const ASK_FOR_WORD = '请输入要查询的英文单词';
const NOT_FOUND = '暂未查询到该单词，请换一个词试试';

type Lookup = {
  status: 'idle' | 'loading' | 'error' | 'success';
  message: string;
  detail: LookupWordDetail | null;
  /** The looked-up word, which replaces the text in the search field. */
  given: { text: string };
};

const IDLE: Lookup = { status: 'idle', message: '', detail: null, given: { text: '' } };

/** A result that arrives after a newer lookup began is ignored. */
export function useWordLookup(recent: Pick<ReturnType<typeof useRecentWords>, 'add'>) {
  const [lookup, setLookup] = useState(IDLE);
  const newest = useRef(0);

  async function run(text: string, find: () => Promise<LookupWordDetail>): Promise<LookupWordDetail | null> {
    const mine = (newest.current += 1);
    const given = { text };
    // The previous detail stays in the state while the next word loads; only a failure or `close`
    // empties it.
    setLookup((now) => ({ ...now, status: 'loading', message: '', given }));
    try {
      const detail = await find();
      if (mine !== newest.current) return null;
      setLookup({ status: 'success', message: '', detail, given });
      return detail;
    } catch (error) {
      const message = lookupFailureText(error, NOT_FOUND);
      if (mine === newest.current) setLookup({ status: 'error', message, detail: null, given });
      return null;
    }
  }

  return {
    ...lookup,

    search(text: string): void {
      const word = cleanWordText(inNarrowLetters(text));
      if (!word || isChinese(word)) return setLookup((now) => ({ ...now, status: 'error', message: ASK_FOR_WORD }));
      // `run` gives null for a failed or overtaken lookup, so only words that really opened become
      // recent ones.
      void run(word, () => fetchWordDetailByText(word)).then((opened) => opened && recent.add(opened.word || word));
    },

    openPick(pick: LookupWordDetail): void {
      recent.add(pick.word);
      const find = pick.wid ? () => fetchWordDetailByWid(pick) : () => fetchWordDetailByText(pick.word);
      // If the fetch fails, the pick itself is shown as the result, so this lookup ends in
      // success.
      void run(pick.word, () => find().catch(() => pick));
    },

    /** A lookup that is still running won't open its word. */
    close(): void {
      newest.current += 1;
      // A new `given` object, as in `run`, so that its identity changes even if the text was empty
      // before.
      setLookup({ ...IDLE, given: { text: '' } });
    },
  };
}
