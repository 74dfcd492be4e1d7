/*
 * Checks how a device passes between learners: claimDevice puts the last owner's data away and
 * takes the next one's out, claimForAccount empties the data of a deleted account, and clearDevice
 * signs out. The tests go through `storage` and replace single `keyValueStore` methods to imitate
 * a full or slow disk. Each starts with emptied storage, so its first claimDevice finds no owner.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { storage } from '@/app/storage';
import { courseApi } from '@/data/content/courseApi';
import { keyValueStore } from '@/platform/keyValueStore';
import { claimDevice, claimForAccount, clearDevice } from './deviceOwner';

beforeEach(() => storage.clear());

const everything = async () => {
  const keys = (await storage.getAllKeys()).sort();
  return Object.fromEntries(await Promise.all(keys.map(async (key) => [key, await storage.get(key)])));
};

test("one learner's data are put away for another, and taken out again", async () => {
  await storage.set('@app_theme', 'dark');
  // No owner is stored yet, so changeOwner gets an empty `from`: it drops these books instead of
  // putting them away, and Anna must not see them.
  await storage.set('@mistake_books', ['saved after a sign-out']);
  expect(await claimDevice('anna')).toBe(true);
  expect(await storage.get('@mistake_books')).toBeNull();
  await storage.set('@mistake_books', ['old']);
  expect(await claimDevice('anna')).toBe(false);
  await storage.set('@learning_daily_time_anna', { '2026-01-01': 5 });

  expect(await claimDevice('ben')).toBe(true);
  expect(await storage.get('@mistake_books')).toBeNull();
  expect(await storage.get('@app_theme')).toBe('dark');
  await storage.set('@review_books', ['ben']);

  expect(await claimDevice('anna')).toBe(true);
  expect(await storage.get('@mistake_books')).toEqual(['old']);
  expect(await storage.get('@learning_daily_time_anna')).toEqual({ '2026-01-01': 5 });
  expect(await storage.get('@review_books')).toBeNull();
  // Anna's put-away entries were emptied when she returned. The next change must store only what
  // she has now, or the removed books would come back with her.
  await storage.remove('@mistake_books');
  await storage.set('@favorite_books', ['new']);

  await claimDevice('ben');
  expect(await storage.get('@review_books')).toEqual(['ben']);
  await clearDevice(); // Ben signs out.
  await claimDevice('anna');
  expect(await everything()).toMatchObject({
    '@favorite_books': ['new'],
    '@learning_daily_time_anna': { '2026-01-01': 5 },
  });
  expect(await storage.get('@mistake_books')).toBeNull();
});

test('on a full device nobody takes the place of a learner whose work could not be put away', async () => {
  await claimDevice('anna');
  await storage.set('@mistake_books', ['old']);
  // changeOwner writes the moved texts and the new owner together and removes old keys only
  // afterwards, so a rejected write leaves Anna's books where they were.
  const full = vi.spyOn(keyValueStore, 'setMany').mockRejectedValue(new DOMException('full', 'QuotaExceededError'));
  await expect(claimDevice('ben')).rejects.toThrow('full');
  full.mockRestore();
  expect(await storage.get('@mistake_books')).toEqual(['old']);
});

test('a book that two learners open one after the other is there for the second one without a network', async () => {
  const copies = async () => (await storage.getAllKeys()).filter((key) => key.includes('book/s_394'));
  await courseApi.getBook('s_394');
  await vi.waitFor(async () => expect(await copies()).toHaveLength(1));
  await clearDevice();
  expect(await copies()).toEqual([]);
  // clearDevice has deleted the stored copy, so it must also make the app forget the download: a
  // book served from memory alone would leave no copy for use offline.
  await courseApi.getBook('s_394');
  await vi.waitFor(async () => expect(await copies()).toHaveLength(1));
});

test.each([
  ['signs out', clearDevice],
  ['makes room for another', () => claimDevice('ben')],
])('settings that are just being changed do not stay when their learner %s', async (_how, leave) => {
  await claimDevice('anna');
  await updateLearnSettings({ wordLookupRecentWords: ['secret'] });
  const { getMany } = keyValueStore;
  vi.spyOn(keyValueStore, 'getMany').mockImplementationOnce(async (keys) => {
    const texts = await getMany(keys);
    await new Promise((resolve) => setTimeout(resolve, 100)); // as on a slow disk
    return texts;
  });
  const changing = updateLearnSettings({ bookSettings: { keyboardVolume: 50 } });
  // Lets the change read the old settings before the learner leaves. If leaving didn't wait for
  // it, the change would write "secret" back after the removal.
  await new Promise((resolve) => setTimeout(resolve));
  await Promise.all([changing, leave()]);
  expect(JSON.stringify(await readLearnSettings())).not.toContain('secret');
});

test.each([
  ['the one that was here was deleted', { _id: 'b', deletedIds: ['x', 'a'] }, true],
  ['another one was deleted', { _id: 'b', deletedIds: ['x'] }, false],
  ['the services go on from a backup that knows nothing of the first', { _id: 'b', deletedIds: [] }, false],
  ['the services never say what was deleted', { _id: 'b' }, false],
])('a learner comes with another account: %s', async (_what, account, isEmptied) => {
  await claimDevice('anna');
  await storage.set('@mistake_books', ['old']);
  await storage.set('@app_theme', 'dark');
  expect(await claimForAccount('anna', { _id: 'a', deletedIds: ['x'] })).toBe(false); // the first account here

  expect(await claimForAccount('anna', account)).toBe(isEmptied);
  expect(await storage.get('@mistake_books')).toEqual(isEmptied ? null : ['old']);
  expect(await storage.get('@app_theme')).toBe('dark');
  // The call before has stored `b` as the account. Even in the first case, where `a` was listed
  // and the data went, `b` isn't in `deletedIds`, so nothing is deleted again.
  expect(await claimForAccount('anna', account)).toBe(false);
});

test.each(['@learner_data_owner', '@learner_data_account'])(
  'with a damaged %s nobody gets what is left of another learner or of a deleted account',
  async (key) => {
    await claimDevice('anna');
    await claimForAccount('anna', { _id: 'a' });
    await storage.set('@mistake_books', ['old']);
    // Cuts the end off the JSON so that it no longer parses. The `_copy` key stays whole, and
    // readEither falls back on it.
    const damage = async () => keyValueStore.setMany([[key, (await keyValueStore.getMany([key]))[0]!.slice(0, -2)]]);

    await damage();
    expect(await claimDevice('ben')).toBe(true);
    expect(await storage.get('@mistake_books')).toBeNull();
    expect(await claimDevice('anna')).toBe(true);
    expect(await storage.get('@mistake_books')).toEqual(['old']);

    await damage();
    expect(await claimForAccount('anna', { _id: 'b', deletedIds: ['a'] })).toBe(true);
    expect(await storage.get('@mistake_books')).toBeNull();
  },
);

test.each([
  ['comes back to the learner whom the study time names', { learningTimeSpans_anna: {} }, ['old']],
  ['goes to nobody when two learners are named', { learningTimeSpans_anna: {}, '@learning_daily_time_eve': {} }, null],
  ['goes to nobody when none is named', {}, null],
])('what is kept on a device whose owner is unreadable %s', async (_what, studyTime, expected) => {
  await claimDevice('anna');
  await storage.multiSet(Object.entries({ '@mistake_books': ['old'], ...studyTime }));
  // With both texts overwritten, findLostOwner must take the id from the study-time keys. The
  // single id `anna` gives her the books back; with `anna` and `eve`, or with none, they are put
  // away under an `unknown-` id.
  await keyValueStore.setMany(['@learner_data_owner', '@learner_data_owner_copy'].map((key) => [key, '']));

  expect(await claimDevice('ben')).toBe(true);
  expect(await storage.get('@mistake_books')).toBeNull();
  expect(await claimDevice('anna')).toBe(true);
  expect(await storage.get('@mistake_books')).toEqual(expected);
  // Even books that nobody gets are kept, and only once.
  expect((await storage.getAllKeys()).filter((key) => key.endsWith('@mistake_books'))).toHaveLength(1);
});
