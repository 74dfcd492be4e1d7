import type { JsonRecord } from '@/app/values/values';
import { jsonText } from '@/data/saving';
import { redoFields } from '@/data/sync/changes';
import { mergeProgressSessions } from '@/data/sync/mergeRules';
import { findProgressIndex, type ProgressItem, progressKey, type ProgressSession } from './progressRecords';

// What becomes of the progress here when the cloud's copy comes down: nothing that was done here is undone, nothing
// counts twice, and what was started again stays so.

/** An item as it was when this device and the cloud last agreed, or null when there was none. */
export type Agreed = (JsonRecord & Pick<ProgressItem, 'completionCount' | 'learnDurationSeconds'>) | null;

/** Sessions are joined without it, and are most of an item. */
export function agreedOn(item: ProgressItem | undefined): Agreed {
  if (!item) return null;
  const { sessions: _, ...agreed } = item;
  return agreed;
}

/** The items that were changed here since. */
export type ProgressChanges = ReadonlyMap<string, Agreed>;

export type Since = {
  /** Null as long as the two have never met: then nobody knows what they have in common. */
  changes: ProgressChanges | null;
  /** An upload got no answer: the cloud may have these changes already. */
  mayHaveArrived: boolean;
};

const laterOf = (one: string | null, other: string | null): string | null =>
  (one ?? '') > (other ?? '') ? one : other;

function joinItems(
  before: Agreed | undefined,
  mine: ProgressItem,
  theirs: ProgressItem,
  mayHaveArrived: boolean,
): ProgressItem {
  const sessions = mergeProgressSessions(mine.sessions, theirs.sessions) as ProgressSession[];
  const isFirstMeeting = before === undefined;
  // The answers of an earlier pass are done with.
  if (isFirstMeeting && mine.completionCount !== theirs.completionCount)
    return { ...(mine.completionCount > theirs.completionCount ? mine : theirs), sessions };

  const total = (field: 'completionCount' | 'learnDurationSeconds'): number => {
    const earlier = before?.[field] ?? 0;
    const isOneSided = mine[field] === earlier || theirs[field] === earlier;
    const addsUp = !isFirstMeeting && (isOneSided || !mayHaveArrived);
    return addsUp ? Math.max(0, mine[field] + theirs[field] - earlier) : Math.max(mine[field], theirs[field]);
  };
  const completionCount = total('completionCount');
  return {
    ...(redoFields(before ?? {}, mine, theirs) as ProgressItem),
    completionCount,
    learnDurationSeconds: total('learnDurationSeconds'),
    lastCompletedAt: completionCount ? laterOf(mine.lastCompletedAt, theirs.lastCompletedAt) : null,
    sessions,
  };
}

/** The cloud's items in their order, then those that only this device has; and what the cloud lacks of them. */
export function meetCloud(
  cloud: readonly ProgressItem[],
  mine: readonly ProgressItem[],
  { changes, mayHaveArrived }: Since,
): { items: ProgressItem[]; changes: ProgressChanges } {
  const items = new Map(cloud.map((item) => [progressKey(item), item]));
  const left = new Map<string, Agreed>();
  for (const item of mine) {
    const key = progressKey(item);
    const theirs = items.get(key);
    if (theirs && jsonText(theirs) === jsonText(item)) items.set(key, item);
    else if (!theirs || !changes || changes.has(key)) {
      items.set(key, theirs ? joinItems(changes?.get(key), item, theirs, mayHaveArrived) : item);
      left.set(key, agreedOn(theirs));
    }
  }
  return { items: [...items.values()], changes: left };
}

/** What stands in the one list otherwise than in the other. */
export function changesSince(before: readonly ProgressItem[], after: readonly ProgressItem[]): ProgressChanges {
  const known = new Set(before);
  return new Map(
    after
      .filter((item) => !known.has(item))
      .map((item) => [progressKey(item), agreedOn(before[findProgressIndex(before, item)])]),
  );
}
