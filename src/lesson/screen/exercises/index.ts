import { type ComponentType, lazy } from 'react';
import type { PracticeMode } from '@/lesson/engine/practiceModes';

/** What every exercise is told; the rest it selects from the lesson by itself. */
export type ExerciseProps = {
  /** The room that it has without scrolling. */
  height: number;
};

const card = lazy(async () => ({ default: (await import('./TypingExercise')).TypingExercise }));

const listening = lazy(async () => ({
  default: (await import('./listening/ListeningExercise')).ListeningExercise,
}));

const ordering = lazy(async () => ({ default: (await import('./ordering/ListenWords')).ListenWords }));

const learning = lazy(async () => ({ default: (await import('./learning/LearningExercise')).LearningExercise }));

const speaking = lazy(async () => ({ default: (await import('./speaking/SpeakingExercise')).SpeakingExercise }));

/** What stands in the middle of a lesson, for each way to practise. */
export const exercises: Record<PracticeMode, ComponentType<ExerciseProps>> = {
  dictation: card,
  copy: card,
  choose: ordering,
  speaking,
  learn: learning,
  walkman: listening,
};
