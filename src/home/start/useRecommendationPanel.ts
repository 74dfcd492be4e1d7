import { useEffect, useMemo, useState } from 'react';
import { Animated, Easing } from 'react-native';
import type { RecommendationResourceType } from '../shared/recommendations';

const opening = { toValue: 1, duration: 260, easing: Easing.out(Easing.cubic) };
const closing = { toValue: 0, duration: 220, easing: Easing.inOut(Easing.cubic) };

/** Which recommendations are shown, and how many. A change of `identity` closes the list, like one of the type. */
export function useRecommendationPanel(identity: string) {
  const [type, setType] = useState<RecommendationResourceType>('books');
  const [openList, setOpenList] = useState('');
  const [blockHeight, setBlockHeight] = useState(0);
  const [progress] = useState(() => new Animated.Value(0));
  const list = `${identity} ${type}`;
  const isExpanded = openList === list;

  useEffect(() => {
    const animation = Animated.timing(progress, {
      ...(isExpanded ? opening : closing),
      useNativeDriver: false, // heights are laid out
    });
    animation.start();
    return () => animation.stop();
  }, [isExpanded, progress]);

  return useMemo(
    () => ({
      type,
      select(next: RecommendationResourceType) {
        setType(next);
        setOpenList('');
      },
      isExpanded,
      toggle: () => setOpenList(isExpanded ? '' : list),
      /** From 0, closed, to 1. */
      progress,
      /** Of the rows that can be hidden; 0 until they have been laid out. */
      blockHeight,
      measure(height: number) {
        const measured = Math.ceil(height);
        if (measured && Math.abs(measured - blockHeight) > 1) setBlockHeight(measured);
      },
    }),
    [type, isExpanded, list, progress, blockHeight],
  );
}

export type PanelState = ReturnType<typeof useRecommendationPanel>;
