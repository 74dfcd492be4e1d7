import { TypedExercise } from '../../views/TypedExercise';
import type { ExerciseProps } from '../exercises';
import { DictationSection } from './DictationSection';

/** What is heard, or read in Chinese, is typed in English. */
export function DictationExercise({ height }: ExerciseProps) {
  return (
    <TypedExercise height={height}>
      <DictationSection />
    </TypedExercise>
  );
}
