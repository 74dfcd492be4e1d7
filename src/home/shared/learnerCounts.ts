/*
 * Asks the cloud for the learner counts of a library, keeps them in storage with the time of
 * writing, and looks up single packs in them. Fetching stores nothing by itself: a result lasts
 * only when it is handed to a writer. Both writers pass through one queue, and readers choose how
 * old a stored map may be.
 */
import { messageOf } from '@/app/requests/errorWording';
import { storage } from '@/app/storage';
import { createQueue } from '@/app/values/queue';
import { asList, asRecord, isRecord, toText } from '@/app/values/values';
import type { LibraryType } from '@/data/content/courseApi';
import { packLearnersApi } from './packLearnersApi';

// How many learners each pack has: counted by the cloud, and stored for the next visit.

/** Number of learners by "<library>:<pack id>". */
export type LearnerCounts = Readonly<Record<string, number>>;

type Kept = { updatedAt: number; map: LearnerCounts };

const keyOf = (library: unknown, packId: unknown): string => `${toText(library)}:${toText(packId)}`;

const storageKey = (library: LibraryType): string => `coursePacksLearnerCounts:${library}`;

/**
 * Undefined means that no count is known, which differs from a count of 0.
 */
export function learnerCountOf(counts: LearnerCounts, library: LibraryType, packId: unknown): number | undefined {
  const count = counts[keyOf(library, packId)];
  return Number.isFinite(count) ? count : undefined;
}

export async function readLearnerCounts(library: LibraryType, maxAgeMs = Infinity): Promise<LearnerCounts | null> {
  const { updatedAt, map } = asRecord(await storage.get(storageKey(library)));
  // A missing time counts as 0, so such a map is too old for any usual limit but still passes
  // without one.
  const age = Math.abs(Date.now() - (Number(updatedAt) || 0)); // the clock may have been ahead
  return isRecord(map) && age <= maxAgeMs ? (map as LearnerCounts) : null;
}

/** Null when two attempts have failed. */
export async function fetchLearnerCounts(library: LibraryType): Promise<LearnerCounts | null> {
  const ask = () => packLearnersApi.getPackLearnerCounts({ libraryType: library });
  try {
    // The second attempt starts only when the first rejects; if it rejects too, the `catch` below
    // answers with null.
    const { items } = await ask().catch(ask);
    return Object.fromEntries(
      asList(items).map((pack) => [keyOf(pack?.libraryType, pack?.packId), Number(pack?.learnerCount) || 0]),
    );
  } catch (error) {
    console.warn('获取课程包人数失败:', messageOf(error));
    return null;
  }
}

const writes = createQueue();

const change = (library: LibraryType, next: (map: LearnerCounts) => LearnerCounts): Promise<boolean> =>
  writes.run(async () => {
    // Read inside the queued task, so it sees what the write before it stored. No age limit
    // applies, or adding one count would drop the older ones.
    const map = next((await readLearnerCounts(library)) ?? {});
    return storage.set(storageKey(library), { updatedAt: Date.now(), map } satisfies Kept);
  });

/**
 * Replaces the library's whole map; the stored one is ignored.
 */
export const keepLearnerCounts = (library: LibraryType, map: LearnerCounts): Promise<boolean> =>
  change(library, () => map);

export const keepLearnerCount = (library: LibraryType, packId: string, count: number): Promise<boolean> =>
  change(library, (map) => ({ ...map, [keyOf(library, packId)]: count }));
