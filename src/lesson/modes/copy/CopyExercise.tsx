import { useIsLowRoom } from '@/app/screen/useWindow';
import { useLessonPanels } from '../../machine/lessonPanels';
import { TypedExercise } from '../../views/TypedExercise';
import type { ExerciseProps } from '../exercises';
import { CopySection, CopyTitle } from './CopySection';
import { CopyStats } from './CopyStats';

/** Copying (抄写): the learner types over a visible text, letter by letter. */
export function CopyExercise({ height, sideMargin }: ExerciseProps) {
  const isFocusMode = useLessonPanels((panels) => panels.isFocusMode);
  const isLow = useIsLowRoom();
  return (
    <>
      <TypedExercise height={height} head={isLow ? undefined : <CopyTitle />}>
        {isLow && <CopyTitle />}
        <CopySection />
      </TypedExercise>
      {!isFocusMode && <CopyStats sideMargin={sideMargin} />}
    </>
  );
}
