import { useIsFocused } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { isIncompleteLearningItem } from '@/data/content/learningContent';

type Options = {
  /** Pass the same array until a word changes, since the learner is asked again for each new array. */
  items: readonly unknown[];
  isLoaded: boolean;
  removeIncompleteItems(): Promise<unknown>;
};

/** Finds records without English or Chinese, and asks whether to delete them. */
export default function useIncompleteLearningDataPrompt({ items, isLoaded, removeIncompleteItems }: Options) {
  const isFocused = useIsFocused();
  const [dismissed, setDismissed] = useState<readonly unknown[] | null>(null);
  // The next visit of the page asks again.
  if (!isFocused && dismissed) setDismissed(null);
  const incompleteItems = useMemo(
    () => (isLoaded && isFocused ? items.filter(isIncompleteLearningItem) : []),
    [items, isLoaded, isFocused],
  );
  const isAsking = incompleteItems.length > 0 && dismissed !== items;
  return {
    invalidCount: isAsking ? incompleteItems.length : 0,
    incompleteItems,
    dismissIncompleteDataPrompt: () => setDismissed(items),
    async removeIncompleteData(): Promise<void> {
      setDismissed(items);
      await removeIncompleteItems().catch((error) => console.error('删除不完整记录失败:', error));
    },
  };
}
