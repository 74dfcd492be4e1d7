import { useMemo, useState } from 'react';
import type { RecommendationResourceType } from '../shared/recommendations';

/**
 * Which tab of the recommended books is open, and whether its list is unfolded. Another tab or another `identity` folds
 * it.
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
