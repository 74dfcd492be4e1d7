import type { ReactNode } from 'react';
import { useLesson } from '../engine/lessonContext';
import { AnswerDisplay } from './answer/AnswerDisplay';
import { ScrolledCard } from './ScrolledCard';

type TypedExerciseProps = {
  /** The room that it has without scrolling. */
  height: number;
  /** Above the question, whatever is scrolled. */
  head?: ReactNode;
  /** The question with its fields. */
  children: ReactNode;
};

/** The question until it is answered, then the answer. */
export function TypedExercise({ height, head, children }: TypedExerciseProps) {
  const isAnswer = useLesson(({ question }) => question.phase === 'answer');
  return isAnswer ? <AnswerDisplay height={height} /> : <ScrolledCard head={head}>{children}</ScrolledCard>;
}
