import { useState } from 'react';
import { useIsLowRoom } from '@/app/screen/useWindow';
import { useLesson } from '../../machine/lessonContext';
import { TypedExercise } from '../../views/TypedExercise';
import type { ExerciseProps } from '../exercises';
import { AnswerHint } from './AnswerHint';
import type { Closeness } from './cardLayout';
import { DictationNotes } from './DictationNotes';
import { DictationSection } from './DictationSection';
import { useDictationLayout } from './useDictationLayout';

/** What is heard, or read in Chinese, is typed in English. */
export function DictationExercise({ height, sideMargin }: ExerciseProps) {
  const { closeness, moveCloser } = useCloseness();
  const layout = useDictationLayout(closeness);
  const notes = <DictationNotes layout={layout} />;
  // Beside a phone's keyboard the notes would cover what was typed wrong.
  const isLow = useIsLowRoom();
  const isBelowMisses = useLesson(({ question }) => question.misses > 0) && isLow;
  return (
    <TypedExercise
      height={height}
      head={<AnswerHint height={height} sideMargin={sideMargin} layout={layout} />}
      foot={isBelowMisses ? undefined : notes}
      onOverflow={moveCloser}
    >
      <DictationSection layout={layout} />
      {isBelowMisses && notes}
    </TypedExercise>
  );
}

/**
 * What was wrong, and the answer, take room of their own. Where the last missed words would lie out of sight then, the card
 * moves closer together, step by step, and stays so until the next question.
 */
function useCloseness() {
  const number = useLesson(({ question }) => question.number);
  const hasMore = useLesson(({ question }) => question.misses > 0 || question.showsMeaning);
  const [last, setLast] = useState<{ number: number; closeness: Closeness }>({ number, closeness: 0 });
  const closeness = last.number === number ? last.closeness : 0;
  const isLow = useIsLowRoom();
  const canMove = (hasMore || isLow) && closeness < 2;
  return {
    closeness,
    moveCloser: canMove ? () => setLast({ number, closeness: closeness === 0 ? 1 : 2 }) : undefined,
  };
}
