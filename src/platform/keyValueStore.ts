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
};

async function open(): Promise<SQLiteDatabase> {
  const database = await openDatabaseAsync('lexivo.db');
  await database.execAsync(
    'PRAGMA journal_mode = WAL; CREATE TABLE IF NOT EXISTS texts (key TEXT PRIMARY KEY NOT NULL, text TEXT NOT NULL)',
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

const each = (items: readonly unknown[], placeholder: string) => items.map(() => placeholder).join();

// A batch is one statement, which is all or none by itself. A transaction would need a connection of its own, and
// every other write would fail with "database is locked" in the meantime.
export const keyValueStore: KeyValueStore = {
  get: async (key) => (await keyValueStore.getMany([key]))[0] ?? null,

  async getMany(keys) {
    const sql = `SELECT key, text FROM texts WHERE key IN (${each(keys, '?')})`;
    const found = new Map((await select<{ key: string; text: string }>(sql, keys)).map(({ key, text }) => [key, text]));
    return keys.map((key) => found.get(key) ?? null);
  },

  set: (key, text) => keyValueStore.setMany([[key, text]]),

  async setMany(pairs) {
    if (pairs.length) await run(`INSERT OR REPLACE INTO texts VALUES ${each(pairs, '(?, ?)')}`, pairs.flat());
  },

  removeMany: (keys) => run(`DELETE FROM texts WHERE key IN (${each(keys, '?')})`, keys),

  keys: async () => (await select<{ key: string }>('SELECT key FROM texts')).map(({ key }) => key),

  clear: () => run('DELETE FROM texts'),
};
