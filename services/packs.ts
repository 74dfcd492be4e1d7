import type { SignIn } from './accounts.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import { countOf, isFields, listOf, textOf, type Fields } from './values.ts';

/** How many learners have opened each course pack, on top of a count to begin with. */
export function countPacks(store: Store, { libraryType, items }: Fields): { items: Fields[] } {
  const wanted = new Set(packsIn(items).map(({ libraryType, packId }) => `${libraryType}:${packId}`));
  const counts = store.sql.all`
    SELECT libraryType, packId, sum(learnerCount) AS learnerCount FROM (
      SELECT libraryType, packId, count(*) AS learnerCount FROM packLearners GROUP BY libraryType, packId
      UNION ALL SELECT libraryType, packId, learnerCount FROM packBaseCounts
    ) WHERE ${textOf(libraryType)} IN ('', libraryType) GROUP BY libraryType, packId` as unknown as Fields[];
  return { items: counts.filter((pack) => !wanted.size || wanted.has(`${pack.libraryType}:${pack.packId}`)) };
}

const LIBRARIES = ['coursepacks', 'wordlibrary'];

/** Counts a learner once, however often they come back. Everybody gets all counts: packs that somebody made up have none. */
export function openPack(store: Store, { phone }: SignIn, pack: Fields, hasBook: (id: string) => boolean): Fields {
  const [libraryType, packId] = [textOf(pack.libraryType), textOf(pack.packId)];
  if (!LIBRARIES.includes(libraryType) || !hasBook(packId)) throw new Refusal('请求的内容不存在', 404);
  store.sql.run`INSERT OR IGNORE INTO packLearners VALUES (${libraryType}, ${packId}, ${phone})`;
  return { learnerCount: countPacks(store, { items: [pack] }).items[0]?.learnerCount };
}

export function setBaseCounts(store: Store, { items }: Fields): void {
  for (const { libraryType, packId, learnerCount } of packsIn(items)) {
    store.sql.run`INSERT OR REPLACE INTO packBaseCounts VALUES (${libraryType}, ${packId}, ${learnerCount})`;
  }
}

const MOST_LEARNERS = 100_000_000;

const packsIn = (items: unknown) =>
  listOf(items)
    .filter(isFields)
    .map((pack) => ({
      libraryType: textOf(pack.libraryType),
      packId: textOf(pack.packId),
      learnerCount: Math.round(Math.min(countOf(pack.learnerCount), MOST_LEARNERS)),
    }));
