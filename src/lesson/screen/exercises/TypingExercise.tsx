import { StyleSheet, Text, TextInput, View } from 'react-native';
import { Button } from 'react-native-paper';
import { useAppTheme } from '@/app/theme/themes';
import { currentItem } from '@/lesson/engine/answering';
import { useLesson, useSendLesson } from '@/lesson/engine/lessonContext';
import { AnswerDisplay } from '@/lesson/views/answer/AnswerDisplay';
import type { ExerciseProps } from './index';

/** Dictation and copying, in their plainest form. */
export function TypingExercise({ height }: ExerciseProps) {
  const { colors } = useAppTheme();
  const send = useSendLesson();
  const chinese = useLesson((lesson) => String(currentItem(lesson)?.chinese ?? ''));
  const phase = useLesson(({ question }) => question.phase);
  const words = useLesson(({ question }) => question.words);
  const texts = useLesson(({ question }) => question.texts);
  if (phase === 'answer') {
    return (
      <View style={styles.card}>
        <AnswerDisplay height={height} />
        <Button onPress={() => send({ type: 'next' })}>下一题</Button>
      </View>
    );
  }
  return (
    <View style={styles.card}>
      <Text style={[styles.title, { color: colors.onBackground }]}>{chinese}</Text>
      {words.map((_, word) => (
        <TextInput
          key={word}
          aria-label={`第${word + 1}个单词`}
          value={texts[word] ?? ''}
          onChangeText={(text) => send({ type: 'typed', word, text })}
          onSubmitEditing={() => send({ type: 'wordLeft', word, key: 'Enter' })}
          style={[styles.field, { color: colors.onBackground, borderColor: colors.outline }]}
        />
      ))}
      <Button onPress={() => send({ type: 'submitted' })}>提交</Button>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  title: { fontSize: 24, textAlign: 'center' },
  field: { fontSize: 20, borderBottomWidth: 2, minWidth: 160, padding: 8, textAlign: 'center' },
});
