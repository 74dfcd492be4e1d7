import { useMemo, useState } from 'react';
import type { RecommendationResourceType } from '../shared/recommendations';

/**
 * The open tab of recommended books. When the tab or the kind of learner (`identity`) changes, only the first books
 * are shown again.
 */
export function useRecommendationPanel(identity: string) {
  const [type, setType] = useState<RecommendationResourceType>('books');
  const [openList, setOpenList] = useState('');
  const list = `${identity} ${type}`;
  const isExpanded = openList === list;
  return useMemo(
    () => ({
      type,
      select(next: RecommendationResourceType) {
        setType(next);
        setOpenList('');
      },
      isExpanded,
      toggle: () => setOpenList(isExpanded ? '' : list),
    }),
    [type, isExpanded, list],
  );
}

export type PanelState = ReturnType<typeof useRecommendationPanel>;
