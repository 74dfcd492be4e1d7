import { createContext, use } from 'react';
import { useStore } from 'zustand';
import type { AppNavigation, RouteParams } from '@/app/navigation';
import type { NextCourse } from '@/study/courseRows';
import type { StudyPlace } from '@/study/recorder';
import type { PracticeMachine } from './createPractice';
import type { Practice, PracticeEvent } from './practice';
import type { Speech } from './speech';

/** What all views of a practice can use: its state, its page's route, and the way back. */
export type PracticeHost = {
  machine: PracticeMachine;
  params: NonNullable<RouteParams<'WordLearn'>>;
  navigation: AppNavigation;
  speech: Speech;
  nextCourse: NextCourse | null;
  /** Don't keep the result: the titles of lesson and pack can load later. */
  place(): StudyPlace;
  /** Duration of this visit, in seconds. */
  seconds(): number;
  navigateBackFromPractice(): Promise<void>;
};

const PracticeContext = createContext<PracticeHost | null>(null);

export const PracticeProvider = PracticeContext.Provider;

export function usePracticeHost(): PracticeHost {
  const host = use(PracticeContext);
  if (!host) throw new Error('This view belongs inside a PracticeProvider.');
  return host;
}

/** Select a text, number or flag: a new object would re-render the view with each letter typed. */
export const usePractice = <Selected,>(select: (practice: Practice) => Selected): Selected =>
  useStore(usePracticeHost().machine, select);

export const useSendPractice = (): ((event: PracticeEvent) => void) => usePracticeHost().machine.send;
