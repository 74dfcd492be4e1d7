/*
 * Asks for an English keyboard after Chinese characters were rejected, by comparing the texts
 * noted at that moment with the lesson's present ones.
 */
import { Text } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { ASK_FOR_ENGLISH_KEYBOARD } from '@/platform/answerTyping';
import { useLesson } from '../machine/lessonContext';
import { useLessonPanels } from '../machine/lessonPanels';

/** Whether Chinese characters were just rejected; false again after the next letter. */
export function useIsTypedInChinese(): boolean {
  const texts = useLessonPanels(({ textsInChinese }) => textsInChinese);
  // Compares the arrays themselves, not their contents. `AnswerField` stores the very `wordInputs`
  // of the question when it rejects something, so the two are the same until a step puts a new
  // array in its place.
  return useLesson(({ question }) => question.wordInputs === texts);
}

export function KeyboardNote() {
  const { colors } = useAppTheme();
  if (!useIsTypedInChinese()) return null;
  return (
    <Text role="alert" style={{ fontSize: 13, lineHeight: 18, color: colors.error }}>
      {ASK_FOR_ENGLISH_KEYBOARD}
    </Text>
  );
}
