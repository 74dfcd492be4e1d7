import { STORAGE_KEYS } from '@/app/config/constants';
import { betweenLearnSettingsChanges } from '@/app/settings/updateLearnSettings';
import { storage } from '@/app/storage';
import { isDevices, type StoredKey } from '@/app/storage/storedKeys';
import { NOTHING, readAllStored, removeTexts, type Stored, storedKeys, writeTexts } from '@/app/storage/storedValue';
import type { Received, SignedInAccount } from '@/app/values/contract';
import { createQueue } from '@/app/values/queue';
import { asRecord, toText } from '@/app/values/values';
import { forgetDownloads } from '@/data/content/staticFiles';
import { keyValueStore } from '@/platform/keyValueStore';
import { OWNER_KEY } from '@/platform/ownerKey';

// Keeps the data of several learners apart on one device.
//
// The usual storage keys belong to the learner who signed in last, the owner. Other learners' data have keys with their id.

const OWNER: StoredKey = OWNER_KEY;
const PUT_AWAY: StoredKey = '@put_away_';
const ACCOUNT: StoredKey = '@learner_data_account';

const placeOf = (userId: string) => `${PUT_AWAY}${userId}:`;

/** The owner is stored twice, since a power failure can damage a stored text. */
const COPY = '_copy';

const twice = (key: string, value: unknown): [string, string][] =>
  [key, key + COPY].map((name) => [name, JSON.stringify(value)]);

async function readEither(key: string): Promise<Stored> {
  const [first, copy] = (await readAllStored([key, key + COPY])) as [Stored, Stored];
  return first.state !== 'value' && copy.state === 'value' ? copy : first;
}

/** Moves all data in one transaction, so that the two learners' data are never mixed. */
async function changeOwner(from: string, to: string): Promise<void> {
  const keys = await storedKeys();
  const leaving = keys.filter((key) => !isDevices(key));
  const returning = keys.filter((key) => key.startsWith(placeOf(to)));
  const texts = await keyValueStore.getMany([...leaving, ...returning]);
  const [left, returned] = [texts.slice(0, leaving.length), texts.slice(leaving.length)];

  const outdated = keys.filter((key) => key.startsWith(placeOf(from)));
  const emptied = [...outdated, ...leaving, ...returning];
  const batch = new Map(emptied.map((key) => [key, NOTHING]));
  // Without an owner, the data were saved after a sign-out, and nobody may get them.
  if (from) leaving.forEach((key, index) => batch.set(placeOf(from) + key, left[index] ?? NOTHING));
  returning.forEach((key, index) => batch.set(key.slice(placeOf(to).length), returned[index] ?? NOTHING));
  await writeTexts([...batch, ...twice(OWNER, to)]);
  await storage.multiRemove([...batch].flatMap(([key, text]) => (text === NOTHING ? [key] : [])));
}

const turns = createQueue();

/** Keys with the study time have the owner's id. */
const KEY_WITH_OWNER = /^(?:learningTimeSpans_|@learning_daily_time_)(.+?)(?:_earlier|_downloaded)?$/;

/** For a device whose damaged disk has lost the owner's id. If no key names the owner, nobody gets the data. */
async function findLostOwner(): Promise<string> {
  const ids = new Set((await storedKeys()).flatMap((key) => KEY_WITH_OWNER.exec(key)?.[1] ?? []));
  const owner = ids.size === 1 ? [...ids][0]! : `unknown-${Date.now()}`;
  await writeTexts(twice(OWNER, owner));
  return owner;
}

async function readOwner(): Promise<string> {
  const stored = await readEither(OWNER);
  if (stored.state === 'failed') throw stored.error;
  if (stored.state === 'damaged') return findLostOwner();
  return stored.state === 'value' ? toText(stored.value) : '';
}

/**
 * Makes this learner the device's owner, and sets the last owner's data aside. Resolves to true if the learner wasn't
 * the owner already.
 */
export const claimDevice = (userId: string): Promise<boolean> =>
  turns.run(async () => {
    const owner = await readOwner();
    if (owner === userId) return false;
    await betweenLearnSettingsChanges(() => changeOwner(owner, userId));
    return true;
  });

type Account = Received<Pick<SignedInAccount, '_id' | 'deletedIds'>>;

/** If this phone number's earlier account was deleted, deletes its data from the device and resolves to true. */
export const claimForAccount = (userId: string, { _id, deletedIds = [] }: Account): Promise<boolean> =>
  turns.run(async () => {
    const place = (await readOwner()) === userId ? '' : placeOf(userId);
    const key = place + ACCOUNT;
    const stored = await readEither(key);
    if (stored.state === 'failed') throw stored.error;
    // Only `deletedIds` prove a deletion: services restored from a backup can lack existing accounts.
    const isDeleted = stored.state === 'value' && deletedIds.includes(asRecord(stored.value)._id);
    if (isDeleted) {
      await betweenLearnSettingsChanges(async () => {
        const keys = await storedKeys();
        await removeTexts(keys.filter((name) => (place ? name.startsWith(place) : !isDevices(name))));
      });
    }
    await writeTexts(twice(key, { _id }));
    return isDeleted;
  });

const isPutAway = (key: string): boolean => key.startsWith(PUT_AWAY);

/** Deletes everything on the device except other learners' data. */
export const clearDevice = (): Promise<void> =>
  turns.run(() =>
    betweenLearnSettingsChanges(async () => {
      const keys = await storedKeys();
      // Keeps the device's id for other learners: by this id, the cloud recognises what they have already uploaded.
      const keepsId = keys.some(isPutAway);
      await storage.multiRemove(keys.filter((key) => !isPutAway(key) && !(keepsId && key === STORAGE_KEYS.DEVICE_ID)));
      forgetDownloads();
    }),
  );
