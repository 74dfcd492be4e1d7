/*
 * Switches between the question and its answer by the phase of the lesson's current question.
 */
import { useLesson } from '@/lesson/engine/lessonContext';
import { AnswerDisplay } from '@/lesson/views/answer/AnswerDisplay';
import { CopySection } from '@/lesson/views/copy/CopySection';
import DictationSection from '@/lesson/views/dictation/DictationSection';
import { ScrolledCard } from '@/lesson/views/ScrolledCard';
import type { ExerciseProps } from './index';

/** Dictation and copying: the question with its fields, then the answer. */
export function TypingExercise({ height }: ExerciseProps) {
  const isAnswer = useLesson(({ question }) => question.phase === 'answer');
  const isCopying = useLesson(({ mode }) => mode === 'copy');
  // Both kinds of exercise share this answer view, so the phase is decided before the mode. Only
  // the answer needs the measured height; the question sits in a scrolling card.
  if (isAnswer) return <AnswerDisplay height={height} />;
  return <ScrolledCard>{isCopying ? <CopySection /> : <DictationSection />}</ScrolledCard>;
}
