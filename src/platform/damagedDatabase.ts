import { File, Paths } from 'expo-file-system';
import { openDatabaseAsync, type SQLiteDatabase } from 'expo-sqlite';

// Repairs a learner's database after a power failure or a worn-out chip has damaged it: readable rows are copied to a
// new file, and the cloud brings the rest. Only at the app's start, since data in memory have to match the file.

/** SQLite's messages for a damaged page, file header or schema. */
export const isDamage = (error: unknown): boolean =>
  /disk image is malformed|not a database|malformed database schema/.test(String(error));

const fileOf = (name: string) => new File(Paths.document, 'SQLite', name);
const ASIDE = 'aside.db';

/** An empty file that tells the next start to repair the database. */
const mark = new File(Paths.cache, 'damaged');

export const noteDamage = async (): Promise<void> => mark.write('');

/** Renames the database's files: the log before the database, since SQLite deletes a log whose database is missing. */
async function putAside(name: string): Promise<void> {
  for (const ending of ['-wal', '-shm', '']) {
    const file = fileOf(name + ending);
    if (file.exists) await file.move(fileOf(ASIDE + ending), { overwrite: true });
  }
  if (mark.exists) mark.delete();
}

type Row = { place: number; key: string; text: string };

const MOST_ROWS_AT_ONCE = 256;

/** Reads the rows from both ends of the table up to the damaged page; the newest come first. */
async function readableRows(damaged: SQLiteDatabase): Promise<Row[]> {
  const rows = new Map<number, Row>();
  for (const [after, order, start] of [
    ['>', 'ASC', 0],
    ['<', 'DESC', Number.MAX_SAFE_INTEGER],
  ] as const) {
    const sql = `SELECT rowid AS place, key, text FROM texts WHERE rowid ${after} ? ORDER BY rowid ${order} LIMIT ?`;
    let last: number = start;
    for (let count = MOST_ROWS_AT_ONCE; count >= 1;) {
      const found = await damaged.getAllAsync<Row>(sql, [last, count]).catch(() => null);
      if (!found) count = Math.floor(count / 2);
      else if (found.every(({ place }) => rows.has(place))) break; // none are left, or a damaged page has led back
      for (const row of found ?? []) rows.set((last = row.place), row);
    }
  }
  return [...rows.values()].sort((one, other) => other.place - one.place);
}

/**
 * Copies the readable rows in a single statement, which is all or nothing: if the app is ended meanwhile, the next
 * start repeats it.
 */
async function takeBack(database: SQLiteDatabase): Promise<void> {
  const damaged = await openDatabaseAsync(ASIDE);
  const rows = await readableRows(damaged);
  await damaged.closeAsync();
  await database.runAsync('INSERT OR IGNORE INTO texts SELECT value ->> 0, value ->> 1 FROM json_each(?)', [
    JSON.stringify(rows.map(({ key, text }) => [key, text])),
  ]);
  for (const ending of ['', '-wal', '-shm']) {
    const file = fileOf(ASIDE + ending);
    if (file.exists) file.delete();
  }
}

/** Opens a database, after repairing it if the last run has found it damaged. */
export async function openSound(name: string, open: () => Promise<SQLiteDatabase>): Promise<SQLiteDatabase> {
  if (mark.exists) await putAside(name);
  const database = await open();
  if (fileOf(ASIDE).exists) await takeBack(database);
  return database;
}
