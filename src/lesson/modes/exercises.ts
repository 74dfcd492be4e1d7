import { loadedLater } from '@/app/components/loadedLater';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import { SpeakingAssessmentPrompt } from '../views/answer/ReadAloud';

/** An exercise reads everything else from the lesson's state, by `useLesson`. */
export type ExerciseProps = {
  /** Height that the exercise can fill without scrolling. */
  height: number;
  /** Margin between the exercise and the window's edge. */
  sideMargin: number;
};

// Loaded while the learner types, since they can read the answer aloud afterwards, for a score.
const afterTyping = [SpeakingAssessmentPrompt];

/** The view of each practice mode, loaded when a lesson first shows it. */
export const exercises = {
  dictation: loadedLater(async () => (await import('./dictation/DictationExercise')).DictationExercise, afterTyping),
  copy: loadedLater(async () => (await import('./copy/CopyExercise')).CopyExercise, afterTyping),
  choose: loadedLater(async () => (await import('./ordering/ListenWords')).ListenWords),
  speaking: loadedLater(async () => (await import('./speaking/SpeakingExercise')).SpeakingExercise),
  learn: loadedLater(async () => (await import('./learning/LearningExercise')).LearningExercise),
  walkman: loadedLater(async () => (await import('./walkman/WalkmanExercise')).WalkmanExercise),
} satisfies Record<PracticeMode, ReturnType<typeof loadedLater<ExerciseProps>>>;
