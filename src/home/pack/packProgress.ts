import { wholePercent } from '@/app/values/values';

/** How much of a pack is learned, in percent. At most 100, also when lessons were removed from the pack since. */
export const packPercent = (completedCount: number, totalCount: number): number =>
  wholePercent(totalCount ? completedCount / totalCount : 0);
