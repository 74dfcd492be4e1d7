/*
 * Shows a check mark for the current item from two sources: the lesson's stored answers and the
 * learner's list of mastered words. Being mastered takes precedence in both label and colour if an
 * item is both.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { currentItem } from '@/lesson/engine/answering';
import { useIsMastered } from '@/lesson/machine/itemActions';
import { useLesson } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';

/** A check mark beside a word that the learner has answered before or marked as mastered. */
export function ItemMark() {
  const { screen } = useAppTheme().custom.learnLegacy;
  const { place } = useLessonHost();
  const item = useLesson(currentItem);
  // Only the presence of the key counts, whatever answer is stored under it; without an item the
  // result is false.
  const isDone = useLesson((lesson) => Boolean(item && item.key in lesson.answers));
  const isMastered = useIsMastered()(item);
  // Stands after all the hooks, since React needs them called in the same order in each render.
  if (place.courseMode === 'sentenceMode' || (!isDone && !isMastered)) return null;
  return (
    <View role="img" aria-label={isMastered ? '已掌握' : '已完成'} style={styles.mark}>
      <Icon name="check-circle" color={isMastered ? screen.success : screen.info} />
    </View>
  );
}

const styles = StyleSheet.create({ mark: { marginLeft: 8 } });
