import { withAsyncContent } from '@/app/components/withAsyncContent';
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
  dictation: withAsyncContent(
    async () => (await import('./dictation/DictationExercise')).DictationExercise,
    afterTyping,
  ),
  copy: withAsyncContent(async () => (await import('./copy/CopyExercise')).CopyExercise, afterTyping),
  choose: withAsyncContent(async () => (await import('./ordering/ListenWords')).ListenWords),
  speaking: withAsyncContent(async () => (await import('./speaking/SpeakingExercise')).SpeakingExercise),
  learn: withAsyncContent(async () => (await import('./learning/LearningExercise')).LearningExercise),
  walkman: withAsyncContent(async () => (await import('./walkman/WalkmanExercise')).WalkmanExercise),
} satisfies Record<PracticeMode, ReturnType<typeof withAsyncContent<ExerciseProps>>>;
