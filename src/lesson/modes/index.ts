import { loadedLater } from '@/app/components/loadedLater';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import { SpeakingAssessmentPrompt } from '../views/answer/ReadAloud';

/** What every exercise is told; the rest it selects from the lesson by itself. */
export type ExerciseProps = {
  /** The room that it has without scrolling. */
  height: number;
};

// Reading aloud comes while the learner still types: the first answer is whole as soon as it is seen.
const card = loadedLater(async () => (await import('./TypingExercise')).TypingExercise, [SpeakingAssessmentPrompt]);
const listening = loadedLater(async () => (await import('./listening/ListeningExercise')).ListeningExercise);
const ordering = loadedLater(async () => (await import('./ordering/ListenWords')).ListenWords);
const learning = loadedLater(async () => (await import('./learning/LearningExercise')).LearningExercise);
const speaking = loadedLater(async () => (await import('./speaking/SpeakingExercise')).SpeakingExercise);

/** What stands in the middle of a lesson, for each way to practise. */
export const exercises = {
  dictation: card,
  copy: card,
  choose: ordering,
  speaking,
  learn: learning,
  walkman: listening,
} satisfies Record<PracticeMode, typeof card>;
