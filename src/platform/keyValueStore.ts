import { File, Paths } from 'expo-file-system';
import { openDatabaseAsync, type SQLiteDatabase } from 'expo-sqlite';

/** Texts by key, kept on the device. Every operation rejects when the device refuses. */
export type KeyValueStore = {
  get(key: string): Promise<string | null>;
  getMany(keys: readonly string[]): Promise<(string | null)[]>;
  set(key: string, text: string): Promise<void>;
  /** All or none. */
  setMany(pairs: readonly (readonly [string, string])[]): Promise<void>;
  /** All or none. */
  removeMany(keys: readonly string[]): Promise<void>;
  keys(): Promise<string[]>;
  clear(): Promise<void>;
  /** Removes them from a device that is full. */
  makeRoom(keys: readonly string[]): Promise<void>;
  /** Whether a device has room for what can be fetched again, too, once it has kept what `makeRoom` needs. */
  hasRoomToSpare(): Promise<boolean>;
};

/** SQLite writes even a removal into its log first: on a full device, that takes room which was kept for it. */
const reserve = new File(Paths.document, 'reserve');
const RESERVE_BYTES = 2_000_000;

/** Left free beside it, for all that the app keeps elsewhere. */
const MIN_FREE_BYTES = 1_000_000;

const isReserveWhole = () => reserve.size === RESERVE_BYTES;

/** After so many the log begins anew. By itself it would first grow to 4 MB, and stay full where there is less room. */
const MAX_LOG_PAGES = 250;

async function open(): Promise<SQLiteDatabase> {
  const database = await openDatabaseAsync('lexivo.db');
  await database.execAsync(
    `PRAGMA journal_mode = WAL; PRAGMA wal_autocheckpoint = ${MAX_LOG_PAGES};
    CREATE TABLE IF NOT EXISTS texts (key TEXT PRIMARY KEY NOT NULL, text TEXT NOT NULL)`,
  );
  return database;
}

let opened: Promise<SQLiteDatabase> | undefined;
function database(): Promise<SQLiteDatabase> {
  opened ??= open().catch((error) => {
    opened = undefined;
    throw error;
  });
  return opened;
}

async function select<Row>(sql: string, values: readonly string[] = []): Promise<Row[]> {
  return (await database()).getAllAsync<Row>(sql, [...values]);
}

async function run(sql: string, values: readonly string[] = []): Promise<void> {
  await (await database()).runAsync(sql, [...values]);
}

/** SQLite takes 32,766 values for one statement, and a learner may drop more words than that at once. */
const MAX_PAIRS_OF_VALUES = 16_383;

const IN_KEYS = 'key IN (SELECT value FROM json_each(?))';

// A batch is one statement, which is all or none by itself. A transaction would need a connection of its own, and
// every other write would fail with "database is locked" in the meantime.
export const keyValueStore: KeyValueStore = {
  get: async (key) => (await keyValueStore.getMany([key]))[0] ?? null,

  async getMany(keys) {
    const sql = `SELECT key, text FROM texts WHERE ${IN_KEYS}`;
    const rows = await select<{ key: string; text: string }>(sql, [JSON.stringify(keys)]);
    const found = new Map(rows.map(({ key, text }) => [key, text]));
    return keys.map((key) => found.get(key) ?? null);
  },

  set: (key, text) => keyValueStore.setMany([[key, text]]),

  async setMany(pairs) {
    if (pairs.length > MAX_PAIRS_OF_VALUES)
      await run('INSERT OR REPLACE INTO texts SELECT value ->> 0, value ->> 1 FROM json_each(?)', [
        JSON.stringify(pairs), // takes four times as long
      ]);
    else if (pairs.length)
      await run(`INSERT OR REPLACE INTO texts VALUES ${pairs.map(() => '(?, ?)').join()}`, pairs.flat());
  },

  removeMany: (keys) => run(`DELETE FROM texts WHERE ${IN_KEYS}`, [JSON.stringify(keys)]),

  keys: async () => (await select<{ key: string }>('SELECT key FROM texts')).map(({ key }) => key),

  clear: () => run('DELETE FROM texts'),

  async makeRoom(keys) {
    if (reserve.exists) reserve.delete();
    await keyValueStore.removeMany(keys);
  },

  async hasRoomToSpare() {
    if (isReserveWhole()) return true;
    if (Paths.availableDiskSpace < RESERVE_BYTES + MIN_FREE_BYTES) return false;
    await reserve.write(new Uint8Array(RESERVE_BYTES));
    return isReserveWhole();
  },
};
