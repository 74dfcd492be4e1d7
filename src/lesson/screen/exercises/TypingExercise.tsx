import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from 'react-native-paper';
import { useLesson, useSendLesson } from '@/lesson/engine/lessonContext';
import { AnswerDisplay } from '@/lesson/views/answer/AnswerDisplay';
import { CopySection } from '@/lesson/views/copy/CopySection';
import DictationSection from '@/lesson/views/dictation/DictationSection';
import type { ExerciseProps } from './index';

/** Dictation and copying: the question with its fields, then the answer. */
export function TypingExercise({ height }: ExerciseProps) {
  const isAnswer = useLesson(({ question }) => question.phase === 'answer');
  const isCopying = useLesson(({ mode }) => mode === 'copy');
  const send = useSendLesson();
  if (isAnswer) {
    return (
      <View style={styles.page}>
        <AnswerDisplay height={height} />
        <Button onPress={() => send({ type: 'next' })}>下一题</Button>
      </View>
    );
  }
  return (
    <ScrollView keyboardShouldPersistTaps="always" contentContainerStyle={styles.card} style={styles.page}>
      {isCopying ? <CopySection /> : <DictationSection />}
      <Button onPress={() => send({ type: 'submitted' })}>提交</Button>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  card: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12 },
});
