import { createContext, use } from 'react';
import type { AppNavigation, RouteParams } from '@/app/navigation';
import type { NextCourse } from '@/study/courseRows';
import type { LessonPlace } from '../engine/lesson';

/** What a lesson's page knows beyond the lesson: where it came from, what it is called, and where it leads. */
export type LessonHost = {
  routeKey: string;
  params: NonNullable<RouteParams<'Lesson'>>;
  place: LessonPlace;
  navigation: AppNavigation;
  /** For the toolbar: the pack, the unit with its content, and what stands there without either. */
  titles: { book: string; unit: string; fallback: string };
  next: NextCourse | null;
  userId: string | null;
  /** What has been studied of the present pass. */
  seconds(): number;
  /** Saves the visit, then goes back to where the lesson was begun. */
  leave(): Promise<void>;
};

const HostContext = createContext<LessonHost | null>(null);

export const LessonHostProvider = HostContext.Provider;

export function useLessonHost(): LessonHost {
  const host = use(HostContext);
  if (!host) throw new Error('This view belongs inside a LessonHostProvider.');
  return host;
}
