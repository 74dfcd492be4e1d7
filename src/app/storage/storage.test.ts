/*
 * Runs the three kinds of storage against the key-value store and the secure store beneath them.
 * Values are often put there directly, to stand for damaged, unprotected or formerly named
 * entries, and are then read or overwritten through the storage objects. Device faults come from
 * replaced IndexedDB methods, and expiry from a fake date. The groups show what must survive such
 * trouble: the learner's own data, the order of changes and the protection of some keys.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { keyValueStore } from '@/platform/keyValueStore';
import { secureStore } from '@/platform/secureStore';
import { cacheStorage, secureStorage, storage } from '@/app/storage';
import { encryptText } from './encryption';

const TOKEN = '@auth_token';
const USER = '@user_info';

const log = vi.spyOn(console, 'error').mockImplementation(() => {});
beforeEach(async () => {
  // Empties just the key-value store; what is in the secure store stays from one test to the next.
  await keyValueStore.clear();
  log.mockClear();
});
afterEach(() => void vi.useRealTimers());

/** Returns the copies that the app keeps of damaged texts when it overwrites them. */
async function setAside(): Promise<(string | null)[]> {
  const keys = await keyValueStore.keys();
  return keyValueStore.getMany(keys.filter((key) => key.startsWith('@set_aside_')));
}

describe('a text that nobody can read', () => {
  // The first text is cut-off JSON. The second has the form of an encrypted text but doesn't open.
  it.each([
    ['half_written', '[{"english":"cat"},{"eng'],
    [TOKEN, `${'0'.repeat(32)}:${'ab'.repeat(16)}`],
  ])('is kept beside the first value written over it: %s', async (key, damaged) => {
    await keyValueStore.set(key, damaged);
    expect(await storage.get(key, 'default')).toBe('default');
    expect(await storage.set(key, 'new')).toBe(true);
    // This write replaces a readable value, so no further copy is kept.
    expect(await storage.set(key, 'newer')).toBe(true);
    expect(await storage.get(key)).toBe('newer');
    expect(await setAside()).toEqual([damaged]);
  });

  it('is kept even if nobody has read it before', async () => {
    await keyValueStore.set('never_read', '{');
    // No read has found the damage beforehand, so the write itself has to look at the old text.
    await storage.multiSet([
      ['never_read', 1],
      ['other', 2],
    ]);
    expect(await storage.multiGet(['never_read', 'other'])).toEqual({ never_read: 1, other: 2 });
    expect(await setAside()).toEqual(['{']);
  });
});

it('a text that came in half only once is not taken for damaged', async () => {
  await keyValueStore.setMany([
    ['work', '["two years of work"]'],
    ['half', '["two ye'],
  ]);
  const { get } = IDBObjectStore.prototype;
  // Just the first read gets the cut-off text of the other entry; the next one gets the true
  // value. Storage therefore has to read again before it takes a text for damaged.
  const slip = vi.spyOn(IDBObjectStore.prototype, 'get').mockImplementationOnce(function (this: IDBObjectStore) {
    return get.call(this, 'half');
  });
  expect(await storage.get('work')).toEqual(['two years of work']);
  slip.mockRestore();
});

describe('a device that refuses', () => {
  it('to read is not written to, and its values outlast the trouble', async () => {
    await keyValueStore.set('collection', '["two years of work"]');
    const refusal = vi.spyOn(IDBObjectStore.prototype, 'get').mockImplementation(() => {
      throw new Error('no answer');
    });
    expect(await storage.get('collection', [])).toEqual([]);
    // Writing would work here. It is declined because the old value couldn't be read, and an empty
    // list would otherwise replace the collection.
    expect(await storage.set('collection', [])).toBe(false);
    refusal.mockRestore();
    expect(await storage.get('collection')).toEqual(['two years of work']);
    expect(log.mock.calls.map(([tag]) => tag)).toEqual(['[Storage] Get error:', '[Storage] Set error:']);
  });

  it('to write says so', async () => {
    const refusal = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
      throw new Error('disk full');
    });
    expect(await storage.set('a', 1)).toBe(false);
    refusal.mockRestore();
    expect(await storage.set('a', undefined)).toBe(false);
    expect(await storage.get('a')).toBeNull();
  });
});

it('a full device gives up what can be fetched again, and keeps what a learner did', async () => {
  const fillOnce = () =>
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementationOnce(function (this: IDBObjectStore) {
      // Fails as a request that ends with an error, not as a throw from `put`, because a full disk
      // shows itself only when the request runs.
      const operation = () => {
        throw new DOMException('', 'QuotaExceededError');
      };
      const transaction = this.transaction as unknown as {
        _execRequestAsync(request: object): IDBRequest<IDBValidKey>;
      };
      return transaction._execRequestAsync({ source: this, operation });
    });
  await cacheStorage.set('book', 'a copy');
  fillOnce();
  // A copy isn't worth removing other copies for: the write fails and `book` stays.
  expect(await cacheStorage.set('another book', 'a copy')).toBe(false);
  expect(await cacheStorage.get('book')).toBe('a copy');
  fillOnce();
  // The learner's work makes room by removing the cached copies, and the second attempt succeeds.
  expect(await storage.set('work', ['cat'])).toBe(true);
  expect(await storage.getAllKeys()).toEqual(['work']);

  // When space is short, copies are turned down before the disk is full, but work is still
  // written.
  const room = vi.spyOn(keyValueStore, 'hasRoomToSpare').mockResolvedValue(false);
  expect(await cacheStorage.set('book', 'a copy')).toBe(false);
  expect(await storage.set('more work', ['dog'])).toBe(true);
  room.mockRestore();
});

it('keeps the order in which changes were asked for', async () => {
  // Nothing is awaited until the read that is checked, so the result depends on the order of the
  // calls alone.
  void storage.set(TOKEN, 'first');
  void storage.remove(TOKEN);
  expect(await storage.get(TOKEN)).toBeNull();

  void storage.set('a', 'first');
  void storage.get('a');
  void storage.set('a', 'last');
  expect(await storage.get('a')).toBe('last');

  void secureStorage.set(USER, '{"id":1}');
  void secureStorage.remove(USER);
  expect(await secureStorage.get(USER)).toBeNull();
});

describe('protected values', () => {
  it.each([TOKEN, '@refresh_token', '@learning_daily_time_user-1'])('%s is not readable on the device', async (key) => {
    await storage.set(key, { secret: 'abc' });
    expect(await keyValueStore.get(key)).toMatch(/^[0-9a-f]{32}:[0-9a-f]+$/);
    expect(await storage.get(key)).toEqual({ secret: 'abc' });
  });

  it('written before there was protection stay readable', async () => {
    await keyValueStore.set(TOKEN, '"abc"');
    expect(await storage.get(TOKEN)).toBe('abc');
  });

  it('that open but hold no JSON count as absent, without a word', async () => {
    await keyValueStore.set(TOKEN, encryptText('{'));
    expect(await storage.get(TOKEN, 'default')).toBe('default');
    expect(log).not.toHaveBeenCalled();
  });
});

describe('a value under its former key', () => {
  it('moves to the present one on the first read', async () => {
    await keyValueStore.set('auth_token', '"abc"');
    expect(await storage.get(TOKEN)).toBe('abc');
    expect(await keyValueStore.keys()).toEqual([TOKEN]);
    expect(await storage.get(TOKEN)).toBe('abc');
  });

  it('does not come back after it was removed', async () => {
    await keyValueStore.set('refresh_token', '"old"');
    // Has to remove the entry under the former key too, or the next read would move it back.
    await storage.multiRemove(['@refresh_token']);
    expect(await storage.get('@refresh_token')).toBeNull();
  });
});

describe('the signed-in user', () => {
  it('found as plain text, or under the former key, is protected from then on', async () => {
    await secureStore.set('_user_info', '{"id":1}');
    expect(await secureStorage.get(USER)).toBe('{"id":1}');
    expect(await secureStore.get('_user_info')).toMatch(/^[0-9a-f]{32}:/);

    await secureStorage.remove(USER);
    const text = encryptText('{"id":2}');
    await secureStore.set('user_info', text);
    expect(await secureStorage.get(USER)).toBe('{"id":2}');
    // The text was already encrypted, so it moves unchanged; encrypting it again would give
    // another vector.
    expect([await secureStore.get('_user_info'), await secureStore.get('user_info')]).toEqual([text, null]);
  });

  it('outlasts the emptying of the key-value store', async () => {
    await secureStorage.set(USER, '{"id":3}');
    await storage.set('a', 1);
    expect(await storage.clear()).toBe(true);
    expect([await storage.get('a'), await secureStorage.get(USER)]).toEqual([null, '{"id":3}']);
  });
});

it('a cached value lasts to the last millisecond of its life', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: 1000 });
  await cacheStorage.set('packs', ['a'], 500);
  // The life ends at 1000 + 500 = 1500, and a value is stale only after that moment, so 1501 is
  // the first millisecond without it.
  vi.setSystemTime(1500);
  expect(await cacheStorage.get('packs')).toEqual(['a']);
  vi.setSystemTime(1501);
  expect(await cacheStorage.get('packs', [])).toEqual([]);
  expect(await storage.getAllKeys()).toEqual([]);

  // Written at 1501, these expire at 1511 and 2501, so at 2000 just `short` is removed.
  await cacheStorage.set('short', 1, 10);
  await cacheStorage.set('long', 2, 1000);
  vi.setSystemTime(2000);
  await cacheStorage.clearExpired();
  expect(await storage.getAllKeys()).toEqual(['@cache_long']);

  vi.setSystemTime(90 * 86_400_000); // after so long a pause, the clock is probably wrong
  await cacheStorage.clearExpired();
  // `long` has expired too, but its creation lies more than 21 days back, so nothing is removed;
  // `getLast` returns it despite its expiry.
  expect(await cacheStorage.getLast('long')).toBe(2);
});
