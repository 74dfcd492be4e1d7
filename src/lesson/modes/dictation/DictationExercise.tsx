/*
 * Lays out one dictation exercise: useDictationLayout turns the available height into sizes and
 * word hints, which the answer hint, the words and the notes share. The card area's onOverflow
 * goes back to that same hook.
 */
import { useIsLowRoom } from '@/app/screen/useWindow';
import { useLesson } from '../../machine/lessonContext';
import { LessonCardArea } from '../../views/LessonCardArea';
import type { ExerciseProps } from '../exercises';
import { AnswerHint } from './AnswerHint';
import { DictationNotes } from './DictationNotes';
import { DictationSection } from './DictationSection';
import { useDictationLayout } from './useDictationLayout';

/** Dictation (听写): the learner hears a text, or reads it in Chinese, and types it in English. */
export function DictationExercise({ height, sideMargin }: ExerciseProps) {
  const { layout, hints, onOverflow } = useDictationLayout(height);
  const notes = <DictationNotes layout={layout} />;
  const isLow = useIsLowRoom();
  // The notes are rendered in one place at a time: as the last child of the card area after a
  // mistake in a low room, otherwise as its foot.
  const scrollsNotes = useLesson(({ question }) => question.errorCount > 0) && isLow;
  return (
    <LessonCardArea
      answerViewportHeight={height}
      head={<AnswerHint height={height} sideMargin={sideMargin} layout={layout} />}
      foot={scrollsNotes ? undefined : notes}
      onOverflow={onOverflow}
    >
      <DictationSection layout={layout} hints={hints} />
      {scrollsNotes && notes}
    </LessonCardArea>
  );
}
