import { StyleSheet, Text, View } from 'react-native';
import { revealCountOf } from '@/app/settings/bookSettingRules';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import type { ProgressItem } from '@/data/courses/progressRecords';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLesson } from '../../engine/lessonContext';
import { useLessonHost } from '../../engine/lessonHost';
import { isOneField } from '../../engine/question';
import { MistakeNote } from '../../views/MistakeNote';
import type { DictationLayout } from './cardLayout';

/** Below the words, and in sight wherever those are scrolled to. */
export function DictationNotes({ layout: { isAtStart, leading, hasKeyboard } }: { layout: DictationLayout }) {
  return (
    <View style={[styles.notes, isAtStart && [styles.atStart, { marginLeft: leading }]]}>
      <HandInHint hasKeyboard={hasKeyboard} />
      <MissHint />
      <MistakeNote />
    </View>
  );
}

/** After so many answers a learner knows how they are handed in. */
const KNOWN_AFTER_ANSWERS = 3;

const knowsDictation = (progress: readonly ProgressItem[]): boolean =>
  progress.some(
    ({ type, completionCount, completedQuestions }) =>
      type === 'dictation' && (completionCount > 0 || Object.keys(completedQuestions).length >= KNOWN_AFTER_ANSWERS),
  );

/** The bar below a sentence has no button for it. */
function HandInHint({ hasKeyboard }: { hasKeyboard: boolean }) {
  const { colors } = useAppTheme();
  const { courseMode } = useLessonHost().place;
  const isOneWord = useLesson(({ question }) => isOneField(question));
  const hasMissed = useLesson(({ question }) => question.misses > 0);
  const answers = useLesson((lesson) => lesson.answers);
  const isKnown = useCourseStore(({ progress }) => knowsDictation(progress));
  if (courseMode !== 'sentenceMode' || hasMissed || isKnown || Object.keys(answers).length >= KNOWN_AFTER_ANSWERS) {
    return null;
  }
  return (
    <Text style={[styles.note, { color: colors.onSurfaceVariant }]}>
      {isOneWord ? '' : '按空格写下一个词，'}
      {hasKeyboard ? '写完按回车键提交' : '写完点键盘上的“完成”提交'}
    </Text>
  );
}

/** How many tries are left until the answer is shown. */
function MissHint() {
  const { colors } = useAppTheme();
  const misses = useLesson(({ question }) => question.misses);
  const isOn = useLearnSettings(({ bookSettings }) => bookSettings.autoShowAnswer);
  const limit = useLearnSettings(({ bookSettings }) => revealCountOf(bookSettings));
  if (!isOn || !misses) return null;
  const warning = misses === limit - 1 ? '(再错一次将显示答案)' : '';
  const text = misses >= limit ? `已错 ${misses} 次` : `已错 ${misses}/${limit} 次 ${warning}`;
  return (
    <Text role="status" style={[styles.note, { color: colors.error }]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  notes: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 12, paddingVertical: 4 },
  atStart: { justifyContent: 'flex-start' },
  note: { flexShrink: 1, fontSize: 13, lineHeight: 18 },
});
