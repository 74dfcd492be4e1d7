import { createContext, use } from 'react';
import { useStore } from 'zustand';
import type { AppNavigation, RouteParams } from '@/app/navigation';
import type { NextCourse } from '@/study/courseRows';
import type { StudyPlace } from '@/study/recorder';
import type { PracticeMachine } from './createPractice';
import type { Practice, PracticeEvent } from './practice';
import type { Speech } from './speech';

/** What the page of a practice knows beyond it: where it belongs, and where it leads. */
export type PracticeHost = {
  machine: PracticeMachine;
  params: NonNullable<RouteParams<'WordLearn'>>;
  navigation: AppNavigation;
  speech: Speech;
  next: NextCourse | null;
  /** Its titles are those of the pack, once that has come. */
  place(): StudyPlace;
  /** All seconds of this visit. */
  seconds(): number;
  /** Saves the visit, then goes back to where the practice was begun. */
  leave(): Promise<void>;
};

const PracticeContext = createContext<PracticeHost | null>(null);

export const PracticeProvider = PracticeContext.Provider;

export function usePracticeHost(): PracticeHost {
  const host = use(PracticeContext);
  if (!host) throw new Error('This view belongs inside a PracticeProvider.');
  return host;
}

/** Selects texts, numbers and flags: a new object would draw the view again at every letter. */
export const usePractice = <Selected,>(select: (practice: Practice) => Selected): Selected =>
  useStore(usePracticeHost().machine, select);

export const useSendPractice = (): ((event: PracticeEvent) => void) => usePracticeHost().machine.send;
