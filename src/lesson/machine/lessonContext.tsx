import { createContext, use } from 'react';
import { useStore } from 'zustand';
import type { Lesson, LessonEvent } from '../engine/lesson';
import type { LessonMachine } from './createLesson';

const LessonContext = createContext<LessonMachine | null>(null);

export const LessonProvider = LessonContext.Provider;

/** For event handlers. Use `useLesson` to render the state. */
export function useLessonMachine(): LessonMachine {
  const machine = use(LessonContext);
  if (!machine) throw new Error('This view belongs inside a LessonProvider.');
  return machine;
}

/** Select only texts, numbers and flags: a new object each time would re-render the view at every letter. */
export const useLesson = <Selected,>(select: (lesson: Lesson) => Selected): Selected =>
  useStore(useLessonMachine(), select);

export const useSendLesson = (): ((event: LessonEvent) => void) => useLessonMachine().send;
