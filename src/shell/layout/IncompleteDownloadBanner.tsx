/*
 * Shows a notice while at least one store with the learner's work has finished loading without its
 * download. The stores are only read here; the notice disappears by itself once none of them
 * reports missing work.
 */
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import type { LearnerBookState } from '@/data/books/createLearnerBook';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearningStore } from '@/data/time/useLearningStore';

/**
 * Both flags count: a store that is still loading isn't missing anything yet, and without
 * `isLoaded` the notice would flash up at each start.
 */
const isMissing = ({ isLoaded, wasDownloaded }: LearnerBookState): boolean => isLoaded && !wasDownloaded;

/**
 * The array calls each hook on every render. Joining the calls with `||` would skip the later ones
 * after the first true and break React's fixed order of hooks.
 */
function useIsWorkMissing(): boolean {
  const missing = [
    useMistakeBooksStore(isMissing),
    useFavoriteBooksStore(isMissing),
    useReviewBooksStore(isMissing),
    useMasteredElementsStore(isMissing),
    useCourseStore(({ progressInitialized, wasDownloaded }) => progressInitialized && !wasDownloaded),
    useLearningStore(({ isInitialized, wasDownloaded }) => isInitialized && !wasDownloaded),
  ];
  return missing.includes(true);
}

/** Without this notice, a new device would look as if the learner's work were lost. */
export function IncompleteDownloadBanner() {
  const { colors } = useAppTheme();
  if (!useIsWorkMissing()) return null;
  return (
    <View role="status" style={[styles.bar, { backgroundColor: colors.primaryContainer }]}>
      <Label style={[styles.text, { color: colors.onPrimaryContainer }]}>
        你的学习记录还没有全部取回，连上网络后会自动补齐
      </Label>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 16, paddingVertical: 8 },
  text: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
