import { StyleSheet, Text, View } from 'react-native';
import { hasHandedInNothing } from '../../engine/answering';
import { revealCountOf } from '@/app/settings/bookSettingRules';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme, useRoles } from '@/app/theme/themes';
import { useLesson } from '../../machine/lessonContext';
import { KeyboardNote } from '../../views/KeyboardNote';
import { MistakeNote } from '../../views/MistakeNote';
import type { DictationLayout } from './cardLayout';

/** Short notes below the words, such as how many tries are left. */
export function DictationNotes({ layout: { isAtStart, leading, hasKeyboard } }: { layout: DictationLayout }) {
  return (
    <View style={[styles.notes, isAtStart && [styles.atStart, { marginLeft: leading }]]}>
      <MissHint />
      <NothingNote hasKeyboard={hasKeyboard} />
      <MistakeNote />
      <KeyboardNote />
    </View>
  );
}

/** How many tries are left until the answer is shown. */
function MissHint() {
  const { wrongAnswer } = useRoles();
  const misses = useLesson(({ question }) => question.misses);
  const isOn = useLearnSettings(({ bookSettings }) => bookSettings.autoShowAnswer);
  const limit = useLearnSettings(({ bookSettings }) => revealCountOf(bookSettings));
  if (!isOn || !misses) return null;
  const warning = misses === limit - 1 ? '(再错一次将显示答案)' : '';
  const text = misses >= limit ? `已错 ${misses} 次` : `已错 ${misses}/${limit} 次 ${warning}`;
  return (
    <Text role="status" style={[styles.misses, { color: wrongAnswer }]}>
      {text}
    </Text>
  );
}

/** Shown after Enter in an empty field: tells that another Enter shows the answer. */
function NothingNote({ hasKeyboard }: { hasKeyboard: boolean }) {
  const { colors } = useAppTheme();
  const isTold = useLesson(
    ({ question }) => hasHandedInNothing(question) && !question.showsMeaning && !question.texts[0],
  );
  if (!isTold) return null;
  return (
    <Text role="status" style={[styles.misses, { color: colors.onSurfaceVariant }]}>
      {`还没写。不会的话，再${hasKeyboard ? '按一次回车键' : '点一次“完成”'}看答案`}
    </Text>
  );
}

const styles = StyleSheet.create({
  notes: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', columnGap: 12 },
  atStart: { justifyContent: 'flex-start' },
  misses: { flexShrink: 1, marginVertical: 4, fontSize: 13, lineHeight: 18 },
});
