import { File, Paths } from 'expo-file-system';
import { openDatabaseAsync, type SQLiteDatabase } from 'expo-sqlite';
import { isCopy } from './copies';
import { isDamage, noteDamage, openSound } from './damagedDatabase';

/** Stores texts by key on the device. Every method rejects when the device refuses. */
export type KeyValueStore = {
  get(key: string): Promise<string | null>;
  getMany(keys: readonly string[]): Promise<(string | null)[]>;
  set(key: string, text: string): Promise<void>;
  /** Writes all pairs, or none if it fails. */
  setMany(pairs: readonly (readonly [string, string])[]): Promise<void>;
  /** Removes all keys, or none if it fails. */
  removeMany(keys: readonly string[]): Promise<void>;
  keys(): Promise<string[]>;
  clear(): Promise<void>;
  /**
   * Called when the device is full: deletes these copies of downloads, and the file that keeps space free for this
   * case.
   */
  makeRoom(keys: readonly string[]): Promise<void>;
  /**
   * Whether the device has room for copies of downloads, besides the space that is kept free for the learner's work.
   */
  hasRoomToSpare(): Promise<boolean>;
};

/**
 * A file that only takes up space. When the device is full, the app deletes it to save the learner's work, since
 * deleting the copies of downloads may not free enough.
 */
const reserve = new File(Paths.cache, 'reserve');
const RESERVE_BYTES = 2_000_000;

/** Space that must stay free beside the file `reserve`, so that creating the file doesn't fill the device. */
const MIN_FREE_BYTES = 1_000_000;

const isReserveWhole = () => reserve.size === RESERVE_BYTES;

/**
 * After this many pages SQLite empties its log, instead of letting it grow to 4 MB: a full device may have no room for
 * that.
 */
const MAX_LOG_PAGES = 250;

/**
 * More pairs than this exceed the 32,766 values that SQLite allows in one statement, as when thousands of words are
 * removed at once.
 */
const MAX_PAIRS_OF_VALUES = 16_383;

const IN_KEYS = 'key IN (SELECT value FROM json_each(?))';

// Every batch is a single SQL statement, which succeeds or fails as a whole. A transaction would need its own
// connection, and other writes would fail meanwhile with "database is locked".
function keepTexts(name: string, folder?: string) {
  async function open(): Promise<SQLiteDatabase> {
    const database = await openDatabaseAsync(name, {}, folder);
    try {
      await database.execAsync(
        `PRAGMA journal_mode = WAL; PRAGMA wal_autocheckpoint = ${MAX_LOG_PAGES};
        CREATE TABLE IF NOT EXISTS texts (key TEXT PRIMARY KEY NOT NULL, text TEXT NOT NULL)`,
      );
      return database;
    } catch (error) {
      await database.closeAsync().catch(() => {}); // while it's open, the next one to open this name gets the same file
      throw error;
    }
  }

  let opened: Promise<SQLiteDatabase> | undefined;
  function openAfter(work?: Promise<void>): Promise<SQLiteDatabase> {
    opened = (async () => {
      await work;
      return folder ? open() : openSound(name, open);
    })().catch((error) => {
      opened = undefined;
      throw error;
    });
    return opened;
  }

  /**
   * Whether the app has read data from the database file. If so, a damaged file is replaced only at the next start,
   * since the data in memory wouldn't match a new file.
   */
  let hasAnswered = false;

  async function ask<Answer>(
    question: (database: SQLiteDatabase) => Promise<Answer>,
    isAgain = false,
  ): Promise<Answer> {
    const asked = opened ?? openAfter();
    try {
      const answer = await question(await asked);
      hasAnswered ||= !Array.isArray(answer) || answer.length > 0; // a new file has nothing to tell, either
      return answer;
    } catch (error) {
      if (!isDamage(error)) throw error;
      if (folder)
        await discard(); // copies can be fetched again
      else await noteDamage();
      if (hasAnswered || isAgain) throw error;
      if (opened === asked) void openAfter(close());
      return ask(question, true);
    }
  }

  const select = <Row>(sql: string, values: readonly string[] = []): Promise<Row[]> =>
    ask((file) => file.getAllAsync<Row>(sql, [...values]));

  const run = async (sql: string, values: readonly string[] = []): Promise<void> =>
    void (await ask((file) => file.runAsync(sql, [...values])));

  async function close(): Promise<void> {
    const former = opened;
    opened = undefined;
    await former?.then((last) => last.closeAsync()).catch(() => {}); // what can't be closed is removed all the same
  }

  /** Deletes the database's files, which works even on a full device. The next write creates new ones. */
  async function discard(): Promise<void> {
    await close();
    for (const ending of ['', '-wal', '-shm']) {
      const file = new File(folder ?? '', name + ending);
      if (file.exists) file.delete();
    }
  }

  return {
    async read(keys: readonly string[]): Promise<[string, string][]> {
      if (!keys.length) return [];
      const sql = `SELECT key, text FROM texts WHERE ${IN_KEYS}`;
      const rows = await select<{ key: string; text: string }>(sql, [JSON.stringify(keys)]);
      return rows.map(({ key, text }) => [key, text]);
    },

    async write(pairs: readonly (readonly [string, string])[]): Promise<void> {
      if (pairs.length > MAX_PAIRS_OF_VALUES)
        await run('INSERT OR REPLACE INTO texts SELECT value ->> 0, value ->> 1 FROM json_each(?)', [
          JSON.stringify(pairs), // one value, however many there are, but four times as slow
        ]);
      else if (pairs.length)
        await run(`INSERT OR REPLACE INTO texts VALUES ${pairs.map(() => '(?, ?)').join()}`, pairs.flat());
    },

    async remove(keys: readonly string[]): Promise<void> {
      if (keys.length) await run(`DELETE FROM texts WHERE ${IN_KEYS}`, [JSON.stringify(keys)]);
    },

    keys: async () => (await select<{ key: string }>('SELECT key FROM texts')).map(({ key }) => key),

    clear: () => run('DELETE FROM texts'),

    discard,
  };
}

const work = keepTexts('lexivo.db');

/**
 * The database for copies of downloads, in the cache folder: Android leaves that out of backups, which are limited to
 * 25 MB. It may also empty the folder, so a learner's work is never stored here.
 */
const copies = keepTexts('copies.db', Paths.cache.uri);

const isWork = (key: string) => !isCopy(key);

export const keyValueStore: KeyValueStore = {
  get: async (key) => (await keyValueStore.getMany([key]))[0] ?? null,

  async getMany(keys) {
    const [ours, copied] = [
      await work.read(keys.filter(isWork)),
      await copies.read(keys.filter(isCopy)).catch(() => []),
    ];
    const found = new Map([...ours, ...copied]);
    return keys.map((key) => found.get(key) ?? null);
  },

  set: (key, text) => keyValueStore.setMany([[key, text]]),

  async setMany(pairs) {
    await work.write(pairs.filter(([key]) => isWork(key)));
    await copies.write(pairs.filter(([key]) => isCopy(key)));
  },

  async removeMany(keys) {
    await work.remove(keys.filter(isWork));
    await copies.remove(keys.filter(isCopy));
  },

  keys: async () => [...(await work.keys()), ...(await copies.keys().catch(() => []))],

  async clear() {
    await work.clear();
    await copies.discard();
  },

  async makeRoom() {
    if (reserve.exists) reserve.delete();
    await copies.discard();
  },

  async hasRoomToSpare() {
    if (isReserveWhole()) return true;
    if (Paths.availableDiskSpace < RESERVE_BYTES + MIN_FREE_BYTES) return false;
    await reserve.write(new Uint8Array(RESERVE_BYTES));
    return isReserveWhole();
  },
};
