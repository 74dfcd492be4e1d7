/*
 * Shows the answer once the question has reached its answer phase, and before that the fields for
 * copying or dictation in a scrolled card. The answer view gets the height and stands outside that
 * card.
 */
import { useLesson } from '../engine/lessonContext';
import { AnswerDisplay } from '../views/answer/AnswerDisplay';
import { CopySection } from './copy/CopySection';
import DictationSection from './dictation/DictationSection';
import { ScrolledCard } from '../views/ScrolledCard';
import type { ExerciseProps } from './index';

/** Dictation and copying: the question with its fields, then the answer. */
export function TypingExercise({ height }: ExerciseProps) {
  const isAnswer = useLesson(({ question }) => question.phase === 'answer');
  const isCopying = useLesson(({ mode }) => mode === 'copy');
  if (isAnswer) return <AnswerDisplay height={height} />;
  return <ScrolledCard>{isCopying ? <CopySection /> : <DictationSection />}</ScrolledCard>;
}
