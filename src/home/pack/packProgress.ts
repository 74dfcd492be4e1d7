import { wholePercent } from '@/app/values/values';

/** At most 100, even if finished lessons were removed from the pack. */
export const packPercent = (completedCount: number, totalCount: number): number =>
  wholePercent(totalCount ? completedCount / totalCount : 0);
