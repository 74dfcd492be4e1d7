/*
 * Lays out the copying page. The title appears exactly once: as the head of the card area, or
 * above the text inside it when the screen is low.
 */
import { useIsLowRoom } from '@/app/screen/useWindow';
import { useLessonPanels } from '../../machine/lessonPanels';
import { LessonCardArea } from '../../views/LessonCardArea';
import type { ExerciseProps } from '../exercises';
import { CopySection, CopyTitle } from './CopySection';
import { CopyStats } from './CopyStats';

/** Copying (抄写): the learner types over a visible text, letter by letter. */
export function CopyExercise({ height, sideMargin }: ExerciseProps) {
  // Focus mode removes the statistics entirely, not just from sight, so they are mounted anew when
  // it ends.
  const isFocusMode = useLessonPanels((panels) => panels.isFocusMode);
  const isLow = useIsLowRoom();
  return (
    <>
      <LessonCardArea answerViewportHeight={height} head={isLow ? undefined : <CopyTitle />}>
        {isLow && <CopyTitle />}
        <CopySection />
      </LessonCardArea>
      {!isFocusMode && <CopyStats sideMargin={sideMargin} />}
    </>
  );
}
