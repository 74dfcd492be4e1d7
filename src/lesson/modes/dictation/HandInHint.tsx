/*
 * Tells how to hand in an answer while the learner is still new to dictation. Experience is read
 * from two places, the saved course progress and the answers of the running lesson, and either one
 * is enough to hide the hint.
 */
import { StyleSheet, Text } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import type { ProgressItem } from '@/data/courses/progressRecords';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLesson } from '../../machine/lessonContext';
import { useLessonHost } from '../../machine/lessonHost';
import { isOneField } from '../../engine/question';
import type { DictationLayout } from './cardLayout';

/** After this many answers the learner knows how to submit one, and the hint is hidden. */
const KNOWN_AFTER_ANSWERS = 3;

/**
 * One dictation record has to meet the condition by itself: two completed questions in one record
 * and one in another don't add up to three.
 */
const knowsDictation = (progress: readonly ProgressItem[]): boolean =>
  progress.some(
    ({ type, completionCount, completedQuestions }) =>
      type === 'dictation' && (completionCount > 0 || Object.keys(completedQuestions).length >= KNOWN_AFTER_ANSWERS),
  );

export function HandInHint({ layout: { isAtStart, physicalKeyboardConnected } }: { layout: DictationLayout }) {
  const { colors } = useAppTheme();
  const { courseMode } = useLessonHost().place;
  const isOneWord = useLesson(({ question }) => isOneField(question));
  const hasMissed = useLesson(({ question }) => question.errorCount > 0);
  const answers = useLesson((lesson) => lesson.answers);
  const isKnown = useCourseStore(({ progress }) => knowsDictation(progress));
  // This return has to stay below all the hooks, which React needs to run in the same order on
  // each render. After a mistake the hint makes way for the count of tries; estimateCardHeight
  // reserves a single line for the two.
  if (courseMode !== 'sentenceMode' || hasMissed || isKnown || Object.keys(answers).length >= KNOWN_AFTER_ANSWERS) {
    return null;
  }
  return (
    <Text style={[styles.hint, isAtStart && styles.atStart, { color: colors.onSurfaceVariant }]}>
      {isOneWord ? '' : '按空格写下一个词，'}
      {physicalKeyboardConnected ? '写完按回车键提交' : '写完点键盘上的“完成”提交'}
    </Text>
  );
}

const styles = StyleSheet.create({
  hint: { marginTop: 8, fontSize: 13, lineHeight: 18 },
  atStart: { alignSelf: 'flex-start' },
});
