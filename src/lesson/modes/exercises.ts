import { loadedLater } from '@/app/components/loadedLater';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import { SpeakingAssessmentPrompt } from '../views/answer/ReadAloud';

/** What every exercise is told; the rest it selects from the lesson by itself. */
export type ExerciseProps = {
  /** The room that it has without scrolling. */
  height: number;
  /** Between it and the window's edge. */
  sideMargin: number;
};

// Reading aloud is fetched while the learner still types: the first answer shows it at once.
const afterTyping = [SpeakingAssessmentPrompt];

/** What stands in the middle of a lesson, for each way to practise. */
export const exercises = {
  dictation: loadedLater(async () => (await import('./dictation/DictationExercise')).DictationExercise, afterTyping),
  copy: loadedLater(async () => (await import('./copy/CopyExercise')).CopyExercise, afterTyping),
  choose: loadedLater(async () => (await import('./ordering/ListenWords')).ListenWords),
  speaking: loadedLater(async () => (await import('./speaking/SpeakingExercise')).SpeakingExercise),
  learn: loadedLater(async () => (await import('./learning/LearningExercise')).LearningExercise),
  walkman: loadedLater(async () => (await import('./walkman/WalkmanExercise')).WalkmanExercise),
} satisfies Record<PracticeMode, ReturnType<typeof loadedLater<ExerciseProps>>>;
