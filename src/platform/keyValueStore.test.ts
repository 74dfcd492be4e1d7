/*
 * Runs the same expectations against the Android store and the browser store, then the failures
 * peculiar to each. Android's SQLite is replaced by in-memory databases from Node and its files by
 * one shared `disk` object, while the browser store works on a fake IndexedDB, whose connections
 * the tests close at chosen moments. Both stores live as long as the module, so data and the
 * reserved file carry over from one test to the next, and some tests clear the store first.
 */
import { DatabaseSync } from 'node:sqlite';
import { forceCloseDatabase } from 'fake-indexeddb';
import { describe, expect, it, vi } from 'vitest';
import { keyValueStore as onAndroid } from './keyValueStore.ts';
import { keyValueStore as inBrowser } from './keyValueStore.web.ts';
import { secureStore as secureInBrowser } from './secureStore.web.ts';

/** While the disk is full, writes fail until a file is deleted. */
const disk = vi.hoisted(() => ({ isFull: false, fileBytes: 0, freeBytes: 5_000_000 }));
/**
 * Holds the latest database opened at each path, so that a test can look into it without going
 * through the store.
 */
const databases = vi.hoisted(() => new Map<string, DatabaseSync>());
vi.mock('expo-file-system', () => ({
  Paths: {
    cache: { uri: 'file:///cache' },
    get availableDiskSpace() {
      return disk.freeBytes;
    },
  },
  File: class {
    /**
     * All `File` objects share this size, whatever their path, so deleting any one of them empties
     * the disk.
     */
    get size() {
      return disk.fileBytes;
    }
    get exists() {
      return disk.fileBytes > 0;
    }
    async write(bytes: Uint8Array) {
      disk.fileBytes = bytes.length;
    }
    delete() {
      Object.assign(disk, { isFull: false, fileBytes: 0 });
    }
  },
}));

vi.mock('expo-sqlite', () => ({
  // Each opening starts with an empty database, which is how discarded copies vanish here. The
  // connection has no `closeAsync`; the store swallows the error of that call when it discards.
  async openDatabaseAsync(name: string, _options: object, folder = 'file:///documents') {
    const database = new DatabaseSync(':memory:');
    databases.set(`${folder}/${name}`, database);
    return {
      execAsync: async (sql: string) => database.exec(sql),
      getAllAsync: async (sql: string, values: string[]) => database.prepare(sql).all(...values),
      runAsync: async (sql: string, values: string[]) => {
        if (disk.isFull) throw new Error('database or disk is full');
        return database.prepare(sql).run(...values);
      },
    };
  },
}));

describe.each([
  ['on Android', onAndroid],
  ['in a browser', inBrowser],
])('the key-value store %s', (_where, store) => {
  it('gives back what it was given, whatever its size', async () => {
    // Makes 20,200,000 UTF-16 units, just over the browser store's limit of 20,000,000, so it is
    // stored there as bytes and decoded again on reading.
    const large = '学习'.repeat(10_100_000);
    await store.set('large', large);
    await store.setMany([
      ['a', '1'],
      ['b', '2'],
    ]);
    // An empty text is a value and must not come back as null, so the stores may only replace null
    // or undefined.
    await store.set('a', '');
    expect(await store.get('large')).toBe(large);
    expect(await store.getMany(['b', 'none', 'a'])).toEqual(['2', null, '']);
  });

  it('forgets what was removed, and at last everything', async () => {
    await store.setMany([
      ['x', '1'],
      ['y', '2'],
      ['z', '3'],
    ]);
    await store.removeMany(['x', 'y', 'none']);
    await store.removeMany([]);
    expect(await store.keys()).toContain('z');
    expect(await store.getMany(['x', 'y'])).toEqual([null, null]);
    await store.clear();
    expect(await store.keys()).toEqual([]);
  });
});

it('holds no database in a browser that puts the page aside before it has heard an answer', async () => {
  const commit = vi.spyOn(IDBTransaction.prototype, 'commit');
  const begin = vi.spyOn(IDBDatabase.prototype, 'transaction');
  await inBrowser.set('a', '1');
  await inBrowser.getMany(['a', 'b']);
  await inBrowser.keys();
  await secureInBrowser.set('token', 'abc');
  expect(await secureInBrowser.get('token')).toBe('abc');
  await secureInBrowser.remove('token');
  // The six calls above open more than six transactions; without this check, equal counts of zero
  // would pass too.
  expect(begin.mock.calls.length).toBeGreaterThan(6);
  expect(commit).toHaveBeenCalledTimes(begin.mock.calls.length);
  vi.restoreAllMocks();
});

describe('a browser that closes the database', () => {
  // Replaces only the next `commit`, so `work` gets the connection and transaction in the middle
  // of a write. The real `commit` isn't called for it.
  const nextConnection = (work: (database: IDBDatabase, transaction: IDBTransaction) => void) =>
    vi.spyOn(IDBTransaction.prototype, 'commit').mockImplementationOnce(function (this: IDBTransaction) {
      work(this.db, this);
    });

  it('without a word on what it was writing has it written once more', async () => {
    await inBrowser.set('a', '1');
    nextConnection((database, transaction) => {
      // Without this handler, the store isn't told that the write has completed, so it can't
      // resolve that way.
      transaction.oncomplete = null;
      forceCloseDatabase(database as never);
    });
    await inBrowser.set('a', '2');
    expect(await inBrowser.get('a')).toBe('2');
  });

  it('in the background, without an event, loses nothing that is learned after it', async () => {
    nextConnection((database) => database.close()); // fires no event, but allows no further transaction
    await inBrowser.set('a', '1');
    await inBrowser.set('a', '2');
    expect(await inBrowser.get('a')).toBe('2');
    expect(await inBrowser.keys()).toContain('a');
  });

  it('in the background during a write has it written when the learner is back', async () => {
    nextConnection((database, transaction) => {
      transaction.oncomplete = null;
      database.close();
      // The timer lets `set` begin waiting before the page reports that it is visible again.
      setTimeout(() => document.dispatchEvent(new Event('visibilitychange')));
    });
    await inBrowser.set('a', '3');
    expect(await inBrowser.get('a')).toBe('3');
  });

  it('for good is a device that refuses', async () => {
    const refusal = vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementation(() => {
      throw new DOMException('Connection to Indexed Database server lost', 'UnknownError');
    });
    await expect(inBrowser.set('a', '4')).rejects.toThrow('lost');
    // The first attempt and a single retry; after that the error reaches the caller.
    expect(refusal).toHaveBeenCalledTimes(2);
    refusal.mockRestore();
  });

  it('keeps the learner signed in', async () => {
    // Kept before the spy takes its place, since the mock below has to call the real method.
    const { transaction } = IDBDatabase.prototype;
    await secureInBrowser.set('token', 'abc');
    vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementationOnce(function (this: IDBDatabase, ...names) {
      // A closed connection throws on `transaction`, so the token can only be read through a new
      // one.
      this.close();
      return transaction.apply(this, names);
    });
    expect(await secureInBrowser.get('token')).toBe('abc');
  });
});

it('keeps a batch on Android whole: all of it or nothing', async () => {
  await onAndroid.set('a', 'old');
  // The column is NOT NULL without a default, so SQLite rejects the second pair. Both pairs are in
  // one statement, which also undoes the change to `a`.
  const broken = [
    ['a', 'new'],
    ['b', null],
  ] as unknown as [string, string][];
  await expect(onAndroid.setMany(broken)).rejects.toThrow();
  expect(await onAndroid.getMany(['a', 'b'])).toEqual(['old', null]);
});

it("keeps on Android out of a learner's backup what can be fetched again", async () => {
  await onAndroid.clear();
  await onAndroid.setMany([
    ['work', '1'],
    ['@cache_book', '2'],
  ]);
  // Reads the tables directly, since the store's own `keys` joins both databases and would hide
  // where a key is.
  const held = [...databases].map(([place, file]) => [place, file.prepare('SELECT key FROM texts').all()]);
  expect(Object.fromEntries(held)).toEqual({
    'file:///documents/lexivo.db': [{ key: 'work' }],
    'file:///cache/copies.db': [{ key: '@cache_book' }],
  });
  expect(await onAndroid.keys()).toEqual(['work', '@cache_book']);
  await onAndroid.removeMany(['work', '@cache_book']);
  expect(await onAndroid.keys()).toEqual([]);
});

it('makes room on a full Android device, where nothing can even be removed', async () => {
  await onAndroid.set('@cache_copy', '1');
  // With 5,000,000 bytes free, more than the 3,000,000 required, this writes the reserve of
  // 2,000,000 that `makeRoom` deletes below.
  expect(await onAndroid.hasRoomToSpare()).toBe(true);
  disk.isFull = true;
  await expect(onAndroid.removeMany(['@cache_copy'])).rejects.toThrow('is full');
  await onAndroid.makeRoom(['@cache_copy']);
  await onAndroid.set('work', '2');
  expect(await onAndroid.getMany(['@cache_copy', 'work'])).toEqual([null, '2']);
  disk.freeBytes = 2_000_000;
  // The reserve is gone, and 2,000,000 free bytes are fewer than the 3,000,000 needed to create it
  // again.
  expect(await onAndroid.hasRoomToSpare()).toBe(false);
});

it('takes more texts on Android than one statement has room for', async () => {
  // 33,000 pairs exceed the 16,383 that fit as separate values, so they are written as one JSON
  // value. Even the keys alone would exceed 32,766 values when read or removed. The quotes in each
  // text show that it is unpacked from JSON unchanged.
  const pairs = Array.from({ length: 33_000 }, (_, at) => [`row ${at}`, `"${at}"`] as const);
  const keys = pairs.map(([key]) => key);
  await onAndroid.setMany(pairs);
  expect(await onAndroid.getMany(keys)).toEqual(pairs.map(([, text]) => text));
  await onAndroid.removeMany(keys);
  expect(await onAndroid.get('row 32999')).toBeNull();
});
