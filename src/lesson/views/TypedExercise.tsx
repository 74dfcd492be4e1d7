import type { ReactNode } from 'react';
import { useLesson } from '../machine/lessonContext';
import { AnswerDisplay } from './answer/AnswerDisplay';
import { ScrolledCard, type ScrolledCardProps } from './ScrolledCard';

type TypedExerciseProps = {
  /** Height that the exercise can fill without scrolling. */
  height: number;
  children: ReactNode;
} & Omit<ScrolledCardProps, 'children'>;

/** The question until it is answered, then the answer. */
export function TypedExercise({ height, children, ...card }: TypedExerciseProps) {
  const isAnswer = useLesson(({ question }) => question.phase === 'answer');
  return isAnswer ? <AnswerDisplay height={height} /> : <ScrolledCard {...card}>{children}</ScrolledCard>;
}
