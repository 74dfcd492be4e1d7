import { redoFields, type Shape } from '@/data/collections/changes';
import { mergeProgressSessions } from '@/data/collections/mergeRules';
import { findProgressIndex, type ProgressItem, progressKey, type ProgressSession } from './progressRecords';

// What becomes of the progress here when the cloud's copy comes down: nothing that was done here is undone, nothing
// counts twice, and what was started again stays so.

const laterOf = (one: string | null, other: string | null): string | null =>
  (one ?? '') > (other ?? '') ? one : other;

/** The cloud's item with what was done here since it was like `before`, or since there was none. */
function joinItems(before: Partial<ProgressItem>, mine: ProgressItem, theirs: ProgressItem): ProgressItem {
  const { completionCount: count = 0, learnDurationSeconds: seconds = 0 } = before;
  const completionCount = Math.max(0, mine.completionCount + theirs.completionCount - count);
  // Each completion begins a new pass, and its seconds at 0. Seconds as before are those of the last pass still.
  const isCommonPass = [mine, theirs].some(
    (item) => item.completionCount === count || item.learnDurationSeconds === seconds,
  );
  const learnDurationSeconds = mine.learnDurationSeconds + theirs.learnDurationSeconds - (isCommonPass ? seconds : 0);
  return {
    ...(redoFields(before, mine, theirs) as ProgressItem),
    completionCount,
    learnDurationSeconds: Math.max(0, learnDurationSeconds),
    lastCompletedAt: completionCount ? laterOf(mine.lastCompletedAt, theirs.lastCompletedAt) : null,
    sessions: mergeProgressSessions(mine.sessions, theirs.sessions) as ProgressSession[],
  };
}

export const progressShape: Shape<ProgressItem> = {
  partsOf: (items) => [{ name: '', fields: {}, items }],
  keyOf: (item) => progressKey(item as ProgressItem),
  listOf: (rows) => [...rows.values()].flatMap((row) => ('item' in row ? [row.item as ProgressItem] : [])),
  /** Sessions are joined without it, and are most of an item. */
  outline: ({ sessions: _, ...item }) => item,
  settle({ before, mine, theirs }) {
    if (!('item' in mine && 'item' in theirs)) return mine;
    const earlier = before && 'item' in before ? before.item : {};
    return { ...mine, item: joinItems(earlier, mine.item as ProgressItem, theirs.item as ProgressItem) };
  },
};

/** Nobody knows what the two have in common: the same may have been counted on both sides. */
function meetItem(mine: ProgressItem, theirs: ProgressItem): ProgressItem {
  const sessions = mergeProgressSessions(mine.sessions, theirs.sessions) as ProgressSession[];
  // The answers of an earlier pass are done with.
  if (mine.completionCount !== theirs.completionCount)
    return { ...(mine.completionCount > theirs.completionCount ? mine : theirs), sessions };
  return {
    ...theirs,
    ...mine,
    completedQuestions: { ...theirs.completedQuestions, ...mine.completedQuestions },
    learnDurationSeconds: Math.max(mine.learnDurationSeconds, theirs.learnDurationSeconds),
    lastCompletedAt: laterOf(mine.lastCompletedAt, theirs.lastCompletedAt),
    sessions,
  };
}

/** The cloud's items in their order, then those that only this device has. */
export const meetProgress = (mine: readonly ProgressItem[], theirs: readonly ProgressItem[]): ProgressItem[] => [
  ...theirs.map((item) => {
    const own = mine[findProgressIndex(mine, item)];
    return own ? meetItem(own, item) : item;
  }),
  ...mine.filter((item) => findProgressIndex(theirs, item) < 0),
];
