/*
 * Collects the short notes about the state of the answer in one wrapping row. MissHint and
 * NothingNote each read the lesson state themselves and return null when they have nothing to
 * tell, so the row needs no conditions of its own.
 */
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
export function DictationNotes({
  layout: { isAtStart, leading, physicalKeyboardConnected },
}: {
  layout: DictationLayout;
}) {
  // The notes are drawn outside DictationSection, whose left padding of layout.leading doesn't
  // reach them, so the same indent is set here to keep both aligned.
  return (
    <View style={[styles.notes, isAtStart && [styles.atStart, { marginLeft: leading }]]}>
      <MissHint />
      <NothingNote physicalKeyboardConnected={physicalKeyboardConnected} />
      <MistakeNote />
      <KeyboardNote />
    </View>
  );
}

/** How many tries are left until the answer is shown. */
function MissHint() {
  const { wrongAnswer } = useRoles();
  const errorCount = useLesson(({ question }) => question.errorCount);
  const isOn = useLearnSettings(({ bookSettings }) => bookSettings.autoShowAnswer);
  const limit = useLearnSettings(({ bookSettings }) => revealCountOf(bookSettings));
  // Without automatic showing of the answer there is no limit to count towards, and before the
  // first mistake there is nothing to count.
  if (!isOn || !errorCount) return null;
  // With a limit of 3, the first mistake gives 1/3, the second gives 2/3 with the warning, and
  // from the third on only the plain count is shown. With a limit of 1 the warning can't appear,
  // since a count of 0 has already returned null.
  const warning = errorCount === limit - 1 ? '(再错一次将显示答案)' : '';
  const text = errorCount >= limit ? `已错 ${errorCount} 次` : `已错 ${errorCount}/${limit} 次 ${warning}`;
  return (
    <Text role="status" style={[styles.misses, { color: wrongAnswer }]}>
      {text}
    </Text>
  );
}

/** Shown after Enter in an empty field: tells that another Enter shows the answer. */
function NothingNote({ physicalKeyboardConnected }: { physicalKeyboardConnected: boolean }) {
  const { colors } = useAppTheme();
  // The note goes away as soon as the first field has text or the meaning is shown. Only the first
  // field is checked here; whether nothing was handed in is up to hasHandedInNothing.
  const isTold = useLesson(
    ({ question }) => hasHandedInNothing(question) && !question.showsMeaning && !question.wordInputs[0],
  );
  if (!isTold) return null;
  return (
    <Text role="status" style={[styles.misses, { color: colors.onSurfaceVariant }]}>
      {`还没写。不会的话，再${physicalKeyboardConnected ? '按一次回车键' : '点一次“完成”'}看答案`}
    </Text>
  );
}

const styles = StyleSheet.create({
  notes: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', columnGap: 12 },
  atStart: { justifyContent: 'flex-start' },
  misses: { flexShrink: 1, marginVertical: 4, fontSize: 13, lineHeight: 18 },
});
