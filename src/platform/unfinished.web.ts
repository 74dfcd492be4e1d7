/*
 * Keeps one `meta` element in the page's head for each call, so overlapping marks end
 * independently.
 */
import type { markUnfinished as contract } from './unfinished';

/** `startAlone.web.ts` looks for these marks. */
export const markUnfinished = (() => {
  const mark = document.createElement('meta');
  mark.name = 'unfinished';
  document.head.append(mark);
  return () => mark.remove();
}) satisfies typeof contract;
