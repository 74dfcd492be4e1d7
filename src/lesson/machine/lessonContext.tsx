import { createContext, use } from 'react';
import { useStore } from 'zustand';
import type { Lesson, LessonEvent } from '../engine/lesson';
import type { LessonMachine } from './createLesson';

const LessonContext = createContext<LessonMachine | null>(null);

export const LessonProvider = LessonContext.Provider;

/** The lesson itself: for events that have to read what is there now. Views that draw select instead. */
export function useLessonMachine(): LessonMachine {
  const machine = use(LessonContext);
  if (!machine) throw new Error('This view belongs inside a LessonProvider.');
  return machine;
}

/** Selects texts, numbers and flags: a new object would draw the view again at every letter. */
export const useLesson = <Selected,>(select: (lesson: Lesson) => Selected): Selected =>
  useStore(useLessonMachine(), select);

export const useSendLesson = (): ((event: LessonEvent) => void) => useLessonMachine().send;
