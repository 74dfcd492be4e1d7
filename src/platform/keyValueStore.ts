import { File, Paths } from 'expo-file-system';
import { openDatabaseAsync, type SQLiteDatabase } from 'expo-sqlite';
import { isCopy } from './copies';
import { isDamage, repairAtNextStart, openRepaired } from './damagedDatabase';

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
  /** On a full device, deletes these copies of downloads, and the file that reserves space for the learner's work. */
  makeRoom(keys: readonly string[]): Promise<void>;
  /** Whether copies of downloads can be stored without taking space from the learner's work. */
  hasRoomToSpare(): Promise<boolean>;
};

/** Takes up space, which is freed for the learner's work when the device is full. */
const reservedSpace = new File(Paths.cache, 'reserve');
const RESERVE_BYTES = 2_000_000;

const MIN_FREE_BYTES = 1_000_000;

const isSpaceReserved = () => reservedSpace.size === RESERVE_BYTES;

/** Limits SQLite's log to about 1 MB instead of 4 MB, for devices that are nearly full. */
const MAX_LOG_PAGES = 250;

/** SQLite allows 32,766 values in a statement, and each pair has two. */
const MAX_PAIRS_AS_VALUES = 16_383;

const IN_KEYS = 'key IN (SELECT value FROM json_each(?))';

// Each batch is one statement: during a transaction, other writes would fail with "database is locked".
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
      await database.closeAsync().catch(() => {}); // otherwise the next `openDatabaseAsync` returns the same connection
      throw error;
    }
  }

  let opened: Promise<SQLiteDatabase> | undefined;
  function openAfter(work?: Promise<void>): Promise<SQLiteDatabase> {
    opened = (async () => {
      await work;
      return folder ? open() : openRepaired(name, open, makeRoom);
    })().catch((error) => {
      opened = undefined;
      throw error;
    });
    return opened;
  }

  let hasReadData = false;

  async function ask<Answer>(
    question: (database: SQLiteDatabase) => Promise<Answer>,
    isAgain = false,
  ): Promise<Answer> {
    const asked = opened ?? openAfter();
    try {
      const answer = await question(await asked);
      hasReadData ||= !Array.isArray(answer) || answer.length > 0; // an empty database has no data to remember
      return answer;
    } catch (error) {
      if (!isDamage(error)) throw error;
      if (folder)
        await discard(); // downloads can be repeated
      else await repairAtNextStart().catch(() => makeRoom().then(repairAtNextStart));
      if (hasReadData || isAgain) throw error;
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
    await former?.then((last) => last.closeAsync()).catch(() => {}); // its files are replaced anyway
  }

  /** Deletes the database's files, which works even on a full device. */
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
      if (pairs.length > MAX_PAIRS_AS_VALUES)
        await run('INSERT OR REPLACE INTO texts SELECT value ->> 0, value ->> 1 FROM json_each(?)', [
          JSON.stringify(pairs), // a single value, but four times as slow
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

/** Copies of downloads are in the cache folder, which Android leaves out of its backups of at most 25 MB. */
const copies = keepTexts('copies.db', Paths.cache.uri);

async function makeRoom(): Promise<void> {
  if (reservedSpace.exists) reservedSpace.delete();
  await copies.discard();
}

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

  makeRoom,

  async hasRoomToSpare() {
    if (isSpaceReserved()) return true;
    if (Paths.availableDiskSpace < RESERVE_BYTES + MIN_FREE_BYTES) return false;
    await reservedSpace.write(new Uint8Array(RESERVE_BYTES));
    return isSpaceReserved();
  },
};
