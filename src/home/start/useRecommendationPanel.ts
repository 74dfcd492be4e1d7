/*
 * Keeps the chosen type of recommendations and whether its list is expanded.
 */
import { useMemo, useState } from 'react';
import type { RecommendationResourceType } from '../shared/recommendations';

export function useRecommendationPanel(identity: string) {
  const [type, setType] = useState<RecommendationResourceType>('books');
  // Stores which list is expanded instead of a yes or no. When the identity changes, `list` no
  // longer matches and the new list starts collapsed, with no effect needed to reset it.
  const [expandedList, setExpandedList] = useState('');
  const list = `${identity} ${type}`;
  const isExpanded = expandedList === list;
  return useMemo(
    () => ({
      type,
      select(next: RecommendationResourceType) {
        setType(next);
        setExpandedList('');
      },
      isExpanded,
      toggle: () => setExpandedList(isExpanded ? '' : list),
    }),
    [type, isExpanded, list],
  );
}

export type PanelState = ReturnType<typeof useRecommendationPanel>;
