import { createContext, use } from 'react';
import type { AppNavigation, RouteParams } from '@/app/navigation';
import type { NextCourse } from '@/study/courseRows';
import type { LessonPlace } from '../engine/lesson';

/** What the page of a lesson knows besides the lesson's state. */
export type LessonHost = {
  routeKey: string;
  params: NonNullable<RouteParams<'Lesson'>>;
  place: LessonPlace;
  navigation: AppNavigation;
  /** The titles in the toolbar; `fallback` if book and unit are unknown. */
  titles: { courseBookTitle: string; courseUnitTitle: string; fallback: string };
  nextCourse: NextCourse | null;
  userId: string | null;
  /** Study time of this lesson since it was last begun from the start. */
  seconds(): number;
  /** Saves the study time and progress, then returns to the page from which the lesson was opened. */
  leave(): Promise<void>;
};

const HostContext = createContext<LessonHost | null>(null);

export const LessonHostProvider = HostContext.Provider;

export function useLessonHost(): LessonHost {
  const host = use(HostContext);
  if (!host) throw new Error('This view belongs inside a LessonHostProvider.');
  return host;
}
