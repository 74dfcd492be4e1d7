import type { ReactNode } from 'react';
import { useLesson } from '../machine/lessonContext';
import { AnswerDisplaySection } from './answer/AnswerDisplaySection';
import { ScrolledCard, type ScrolledCardProps } from './ScrolledCard';

type LessonCardAreaProps = {
  /** Height that the exercise can fill without scrolling. */
  answerViewportHeight: number;
  children: ReactNode;
} & Omit<ScrolledCardProps, 'children'>;

/** The question until it is answered, then the answer. */
export function LessonCardArea({ answerViewportHeight, children, ...card }: LessonCardAreaProps) {
  const isAnswer = useLesson(({ question }) => question.phase === 'answer');
  return isAnswer ? (
    <AnswerDisplaySection answerViewportHeight={answerViewportHeight} />
  ) : (
    <ScrolledCard {...card}>{children}</ScrolledCard>
  );
}
