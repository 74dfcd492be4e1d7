import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import type { LibraryType } from '@/data/content/courseApi';
import { fetchLearnerCounts, keepLearnerCounts, type LearnerCounts, readLearnerCounts } from '../shared/learnerCounts';

/** Until the cloud answers, stored numbers are shown if they are newer than this. */
const FRESH_MS = 5 * 60_000;

/** How many learners each book has. Each new `trigger` downloads the numbers again. */
export function useLearnerCounts(library: LibraryType, trigger: object | null): LearnerCounts {
  const [counts, setCounts] = useState<LearnerCounts>({});

  // Opening a book stores its new number of learners, so read the numbers again on return.
  const syncLearnerCountsOnFocus = useCallback(() => {
    let isFocused = true;
    void readLearnerCounts(library).then((kept) => kept && isFocused && setCounts(kept));
    return () => {
      isFocused = false;
    };
  }, [library]);
  useFocusEffect(syncLearnerCountsOnFocus);

  useEffect(() => {
    if (!trigger) return;
    let isNewest = true;
    let isAnswered = false;
    async function hydrateLearnerCountsFromCache(): Promise<void> {
      const kept = await readLearnerCounts(library, FRESH_MS);
      if (kept && isNewest && !isAnswered) setCounts(kept);
    }
    async function loadLearnerCounts(): Promise<void> {
      const fresh = await fetchLearnerCounts(library);
      if (!fresh || !isNewest) return;
      isAnswered = true;
      setCounts(fresh);
      void keepLearnerCounts(library, fresh);
    }
    void hydrateLearnerCountsFromCache();
    void loadLearnerCounts();
    return () => {
      isNewest = false;
    };
  }, [library, trigger]);

  return counts;
}
