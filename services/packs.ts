/*
 * Counts the learners of each pack and records who opens one. A count adds the pack's rows in
 * `packLearners` to its base count, so 3 learners and a base of 200 give 203. The sums are kept
 * per store, and both functions that write to these tables drop them, so that the next count reads
 * the database again.
 */
import type { CountedPack, Pack } from '../src/app/values/contract.ts';
import type { SignIn } from './accounts.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import { countOf } from './values.ts';

const nameOf = ({ libraryType, packId }: Pack) => `${libraryType}:${packId}`;

const countsOf = new WeakMap<Store, CountedPack[]>();

/** Caches how many learners each pack has, since counting them takes 10 ms in a large school. */
function allCounts(store: Store): CountedPack[] {
  const counts =
    countsOf.get(store) ??
    (store.sql.all`SELECT libraryType, packId, sum(learnerCount) AS learnerCount FROM (
      SELECT libraryType, packId, count(*) AS learnerCount FROM packLearners GROUP BY libraryType, packId
      UNION ALL SELECT libraryType, packId, learnerCount FROM packBaseCounts
    ) GROUP BY libraryType, packId` as unknown as CountedPack[]);
  countsOf.set(store, counts);
  return counts;
}

export function countPacks(store: Store, asked: { libraryType: string; items: readonly Pack[] }) {
  const wanted = new Set(asked.items.map(nameOf));
  // An empty `libraryType` matches every library, just as empty `items` match every pack below.
  const counts = allCounts(store).filter(({ libraryType }) => ['', libraryType].includes(asked.libraryType));
  return { items: counts.filter((pack) => !wanted.size || wanted.has(nameOf(pack))) };
}

const LIBRARIES = ['coursepacks', 'wordlibrary'];

export function openPack(store: Store, { phone }: SignIn, pack: Pack, hasBook: (id: string) => boolean) {
  const { libraryType, packId } = pack;
  if (!LIBRARIES.includes(libraryType) || !hasBook(packId)) throw new Refusal('请求的内容不存在', 404);
  const { changes } = store.sql.run`INSERT OR IGNORE INTO packLearners VALUES (${libraryType}, ${packId}, ${phone})`;
  // Opening a pack again inserts nothing, so the cached counts still hold.
  if (changes) countsOf.delete(store);
  // The learner's row is in the table by now, so the pack has a count of at least 1.
  return { learnerCount: countPacks(store, { libraryType: '', items: [pack] }).items[0]!.learnerCount };
}

const MOST_LEARNERS = 100_000_000;

export function setBaseCounts(store: Store, packs: readonly CountedPack[]): void {
  countsOf.delete(store);
  for (const { libraryType, packId, learnerCount } of packs) {
    store.sql.run`INSERT OR REPLACE INTO packBaseCounts
      VALUES (${libraryType}, ${packId}, ${Math.min(countOf(learnerCount), MOST_LEARNERS)})`;
  }
}
