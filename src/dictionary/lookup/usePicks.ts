/*
 * Loads the recommended words, and again after each `refresh`, which raises the number of the
 * draw.
 */
import { useEffect, useState } from 'react';
import { fetchPick } from './findWord';
import type { LookupWordDetail } from './lookupDetail';
import { drawPicks } from './wordLists';

export function usePicks() {
  const [picks, setPicks] = useState<readonly LookupWordDetail[]>([]);
  const [draw, setDraw] = useState(0);
  // Differs from the first draw, 0, so loading is reported from the first render.
  const [shownDraw, setShownDraw] = useState(-1);
  useEffect(() => {
    let isNewest = true;
    const settle = (drawn: readonly LookupWordDetail[]) => {
      // A slower, older draw must not replace a newer one.
      if (!isNewest) return;
      setPicks(drawn.filter(({ word }) => word));
      setShownDraw(draw);
    };
    drawPicks()
      .then((pairs) => Promise.all(pairs.map(fetchPick)))
      .then(settle, (error) => {
        console.warn('今日推荐加载失败:', error);
        // An empty result also ends the loading state.
        settle([]);
      });
    return () => {
      isNewest = false;
    };
  }, [draw]);
  return { picks, isLoading: shownDraw !== draw, refresh: () => setDraw(draw + 1) };
}
