import { use, useEffect } from 'react';
import { markUnfinished } from '@/platform/unfinished';
import { InFront } from './useBackLayer';

/** Marks what was chosen or put together here and is saved nowhere. Typed text needs no mark. */
export function useUnfinished(isBegun: boolean): void {
  const isAtStake = use(InFront) && isBegun;
  useEffect(() => (isAtStake ? markUnfinished() : undefined), [isAtStake]);
}
