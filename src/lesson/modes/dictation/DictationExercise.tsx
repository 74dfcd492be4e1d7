import { TypedExercise } from '../../views/TypedExercise';
import type { ExerciseProps } from '../exercises';
import { AnswerHint } from './AnswerHint';
import { DictationSection } from './DictationSection';

/** What is heard, or read in Chinese, is typed in English. */
export function DictationExercise({ height, sideMargin }: ExerciseProps) {
  return (
    <TypedExercise height={height} head={<AnswerHint height={height} sideMargin={sideMargin} />}>
      <DictationSection />
    </TypedExercise>
  );
}
