import { Text } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { useLesson } from '../machine/lessonContext';
import { useLessonPanels } from '../machine/lessonPanels';

/** Tells after the first miss that the word was added to the mistake book. */
export function MistakeNote() {
  const { colors } = useAppTheme();
  const missed = useLesson(({ question }) => (question.errorCount === 1 ? question.number : null));
  const isTaken = useLessonPanels(({ mistakenQuestion }) => missed !== null && mistakenQuestion === missed);
  if (!isTaken) return null;
  return (
    <Text role="status" style={{ fontSize: 13, lineHeight: 18, color: colors.onSurfaceVariant }}>
      该单词已添加到错题本
    </Text>
  );
}
