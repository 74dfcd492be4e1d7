import type { SignIn } from './accounts.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import { countOf, type Fields } from './values.ts';

type Pack = { libraryType: string; packId: string };

const nameOf = ({ libraryType, packId }: Pack) => `${libraryType}:${packId}`;

/** How many learners have opened each course pack, on top of a count to begin with. */
export function countPacks(store: Store, asked: { libraryType: string; items: readonly Pack[] }): { items: Fields[] } {
  const wanted = new Set(asked.items.map(nameOf));
  const counts = store.sql.all`
    SELECT libraryType, packId, sum(learnerCount) AS learnerCount FROM (
      SELECT libraryType, packId, count(*) AS learnerCount FROM packLearners GROUP BY libraryType, packId
      UNION ALL SELECT libraryType, packId, learnerCount FROM packBaseCounts
    ) WHERE ${asked.libraryType} IN ('', libraryType) GROUP BY libraryType, packId` as unknown as (Pack & Fields)[];
  return { items: counts.filter((pack) => !wanted.size || wanted.has(nameOf(pack))) };
}

const LIBRARIES = ['coursepacks', 'wordlibrary'];

/** Counts a learner once, however often they come back. Everybody gets all counts: packs that somebody made up have none. */
export function openPack(store: Store, { phone }: SignIn, pack: Pack, hasBook: (id: string) => boolean): Fields {
  const { libraryType, packId } = pack;
  if (!LIBRARIES.includes(libraryType) || !hasBook(packId)) throw new Refusal('请求的内容不存在', 404);
  store.sql.run`INSERT OR IGNORE INTO packLearners VALUES (${libraryType}, ${packId}, ${phone})`;
  return { learnerCount: countPacks(store, { libraryType: '', items: [pack] }).items[0]?.learnerCount };
}

const MOST_LEARNERS = 100_000_000;

export function setBaseCounts(store: Store, packs: readonly (Pack & { learnerCount: number })[]): void {
  for (const { libraryType, packId, learnerCount } of packs) {
    store.sql.run`INSERT OR REPLACE INTO packBaseCounts
      VALUES (${libraryType}, ${packId}, ${Math.min(countOf(learnerCount), MOST_LEARNERS)})`;
  }
}
