import { wholePercent } from '@/app/values/values';

/** How much of a pack is learned, in percent. A pack that got shorter meanwhile is learned whole, not more. */
export const packPercent = (completedCount: number, totalCount: number): number =>
  wholePercent(totalCount ? completedCount / totalCount : 0);
