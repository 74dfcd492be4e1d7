import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import type { LibraryType } from '@/data/content/courseApi';
import { fetchLearnerCounts, keepLearnerCounts, type LearnerCounts, readLearnerCounts } from '../shared/learnerCounts';

/** Stored numbers of learners are shown until the cloud answers, unless the numbers are older than this. */
const FRESH_MS = 5 * 60_000;

/**
 * How many learners each book of the library has. Each new `occasion` object makes the app download the numbers again;
 * null means no download.
 */
export function useLearnerCounts(library: LibraryType, occasion: object | null): LearnerCounts {
  const [counts, setCounts] = useState<LearnerCounts>({});

  // Opening a book stores its new number of learners, so the stored numbers are shown when the learner returns to the
  // library.
  const syncLearnerCountsOnFocus = useCallback(() => {
    let isFocused = true;
    void readLearnerCounts(library).then((kept) => kept && isFocused && setCounts(kept));
    return () => {
      isFocused = false;
    };
  }, [library]);
  useFocusEffect(syncLearnerCountsOnFocus);

  useEffect(() => {
    if (!occasion) return;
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
  }, [library, occasion]);

  return counts;
}
