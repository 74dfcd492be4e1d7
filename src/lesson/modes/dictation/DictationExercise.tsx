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

/** Dictation (听写): the learner hears a text, or reads it in Chinese, and types it in English. */
export function DictationExercise({ height, sideMargin }: ExerciseProps) {
  const { closeness, moveCloser } = useCloseness();
  const layout = useDictationLayout(closeness);
  const notes = <DictationNotes layout={layout} />;
  const isLow = useIsLowRoom();
  const scrollsNotes = useLesson(({ question }) => question.misses > 0) && isLow;
  return (
    <TypedExercise
      height={height}
      head={<AnswerHint height={height} sideMargin={sideMargin} layout={layout} />}
      foot={scrollsNotes ? undefined : notes}
      onOverflow={moveCloser}
    >
      <DictationSection layout={layout} />
      {scrollsNotes && notes}
    </TypedExercise>
  );
}

/** Reduces the card's spacing in up to two steps if its content doesn't fit. */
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
