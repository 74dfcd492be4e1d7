import { File, Paths } from 'expo-file-system';
import { openDatabaseAsync, type SQLiteDatabase } from 'expo-sqlite';
import { OWNER_KEY } from './ownerKey';

// Copies the readable rows of a damaged database to a new one; the cloud restores the rest.

export const isDamage = (error: unknown): boolean =>
  /disk image is malformed|not a database|malformed database schema/.test(String(error));

const fileOf = (name: string) => new File(Paths.document, 'SQLite', name);
const ASIDE = 'aside.db';

const damageMark = new File(Paths.cache, 'damaged');

/** The repair waits for the next start, since data in memory have to match the file. */
export const repairAtNextStart = async (): Promise<void> => damageMark.write('');

async function putAside(name: string): Promise<void> {
  for (const ending of ['-wal', '-shm', '']) {
    const file = fileOf(name + ending);
    if (file.exists) await file.move(fileOf(ASIDE + ending), { overwrite: true });
  }
  if (damageMark.exists) damageMark.delete();
}

type Row = { place: number; key: string; text: string };

const MAX_ROWS_AT_ONCE = 256;

/** For example, SQLite can't read on a full device. Then the rows aren't lost, and a later start copies them. */
const isRefusal = (error: unknown): boolean =>
  Paths.availableDiskSpace < EXTRA_BYTES && /disk I\/O error|is full|unable to open|is locked/.test(String(error));

/** Reads the table from both ends up to the damaged page; the newest rows come first. */
async function readableRows(damaged: SQLiteDatabase): Promise<Row[]> {
  const rows = new Map<number, Row>();
  for (const [after, order, start] of [
    ['>', 'ASC', 0],
    ['<', 'DESC', Number.MAX_SAFE_INTEGER],
  ] as const) {
    const sql = `SELECT rowid AS place, key, text FROM texts WHERE rowid ${after} ? ORDER BY rowid ${order} LIMIT ?`;
    let last: number = start;
    for (let count = MAX_ROWS_AT_ONCE; count >= 1;) {
      const found = await damaged.getAllAsync<Row>(sql, [last, count]).catch((error) => {
        if (isRefusal(error)) throw error;
        return null;
      });
      if (!found) count = Math.floor(count / 2);
      else if (found.every(({ place }) => rows.has(place))) break; // the end, or a loop through the damaged page
      for (const row of found ?? []) rows.set((last = row.place), row);
    }
  }
  return [...rows.values()].sort((one, other) => other.place - one.place);
}

/** In place of a lost owner: with no owner at all, the next learner to sign in would get the data. */
const UNREADABLE_OWNER = [OWNER_KEY, ''];

async function copyReadableRows(database: SQLiteDatabase): Promise<void> {
  const damaged = await openDatabaseAsync(ASIDE);
  const rows = await readableRows(damaged);
  await damaged.closeAsync();
  await database.execAsync('PRAGMA journal_mode = DELETE'); // a write-ahead log would need as much space again
  // A single statement, so that an interruption leaves nothing half copied.
  await database.runAsync('INSERT OR IGNORE INTO texts SELECT value ->> 0, value ->> 1 FROM json_each(?)', [
    JSON.stringify([...rows.map(({ key, text }) => [key, text]), UNREADABLE_OWNER]),
  ]);
  await database.execAsync('PRAGMA journal_mode = WAL');
  for (const ending of ['', '-wal', '-shm']) {
    const file = fileOf(ASIDE + ending);
    if (file.exists) file.delete();
  }
}

/** Space that the copy needs beyond the size of the damaged file: SQLite's log can hold another megabyte of changes. */
const EXTRA_BYTES = 2_000_000;

export async function openRepaired(
  name: string,
  open: () => Promise<SQLiteDatabase>,
  makeRoom: () => Promise<void>,
): Promise<SQLiteDatabase> {
  if (damageMark.exists) await putAside(name);
  if (!fileOf(ASIDE).exists) return open();
  if (Paths.availableDiskSpace < fileOf(ASIDE).size + EXTRA_BYTES) await makeRoom();
  const database = await open();
  await copyReadableRows(database);
  return database;
}
