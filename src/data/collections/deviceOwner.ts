import { STORAGE_KEYS } from '@/app/config/constants';
import { betweenLearnSettingsChanges } from '@/app/settings/updateLearnSettings';
import { storage } from '@/app/storage';
import { isDevices, type StoredKey } from '@/app/storage/storedKeys';
import { NOTHING, readAllStored, removeTexts, type Stored, storedKeys, writeTexts } from '@/app/storage/storedValue';
import { createQueue } from '@/app/values/queue';
import { asList, asRecord, toText } from '@/app/values/values';
import { forgetDownloads } from '@/data/content/staticFiles';
import { keyValueStore } from '@/platform/keyValueStore';

// Whose learner data stands on this device. When another learner signs in, everything is put away under its owner's id,
// and what the newcomer left here earlier is taken out again.

const OWNER: StoredKey = '@learner_data_owner';
const PUT_AWAY: StoredKey = '@put_away_';
const ACCOUNT: StoredKey = '@learner_data_account';

const placeOf = (userId: string) => `${PUT_AWAY}${userId}:`;

/**
 * The owner is stored twice. If a power failure damaged the only text, whoever signs in next would get the data, or a
 * new account those of a deleted one with the same phone number.
 */
const COPY = '_copy';

const twice = (key: string, value: unknown): [string, string][] =>
  [key, key + COPY].map((name) => [name, JSON.stringify(value)]);

async function readEither(key: string): Promise<Stored> {
  const [first, copy] = (await readAllStored([key, key + COPY])) as [Stored, Stored];
  return first.state !== 'value' && copy.state === 'value' ? copy : first;
}

/**
 * All of it in one write: a kill leaves either the one learner's data in place or the other's. Without an owner, what is
 * here stays for the newcomer.
 */
async function changeOwner(from: string, to: string): Promise<void> {
  const keys = await storedKeys();
  const leaving = from ? keys.filter((key) => !isDevices(key)) : [];
  const returning = keys.filter((key) => key.startsWith(placeOf(to)));
  const texts = await keyValueStore.getMany([...leaving, ...returning]);
  const [left, returned] = [texts.slice(0, leaving.length), texts.slice(leaving.length)];

  const outdated = from ? keys.filter((key) => key.startsWith(placeOf(from))) : [];
  const emptied = [...outdated, ...leaving, ...returning];
  const batch = new Map(emptied.map((key) => [key, NOTHING]));
  leaving.forEach((key, index) => batch.set(placeOf(from) + key, left[index] ?? NOTHING));
  returning.forEach((key, index) => batch.set(key.slice(placeOf(to).length), returned[index] ?? NOTHING));
  await writeTexts([...batch, ...twice(OWNER, to)]);
  await storage.multiRemove([...batch].flatMap(([key, text]) => (text === NOTHING ? [key] : [])));
}

const turns = createQueue();

async function readOwner(): Promise<string> {
  const stored = await readEither(OWNER);
  if (stored.state === 'failed') throw stored.error;
  return stored.state === 'value' ? toText(stored.value) : '';
}

/**
 * Makes this device's learner data the learner's own. Data of an unknown owner are taken for theirs. Gives true when
 * another learner's were put away; no store may hold any of them in memory then.
 */
export const claimDevice = (userId: string): Promise<boolean> =>
  turns.run(async () => {
    const owner = await readOwner();
    if (owner === userId) return false;
    await betweenLearnSettingsChanges(() => changeOwner(owner, userId));
    return owner !== '';
  });

/** An account, and those with the same phone, and so with the same learner id, that were deleted before it. */
export type Account = { _id?: unknown; deletedIds?: unknown };

/**
 * Remembers which account the learner's data on this device belong to. What a deleted one has left here is removed
 * before it can reach the next; gives true then, and no store may hold any of it in memory. Only accounts that the
 * service names as deleted count: one that it doesn't know may be newer than the backup from which it was restored.
 */
export const claimForAccount = (userId: string, { _id, deletedIds }: Account): Promise<boolean> =>
  turns.run(async () => {
    const place = (await readOwner()) === userId ? '' : placeOf(userId);
    const key = place + ACCOUNT;
    const stored = await readEither(key);
    if (stored.state === 'failed') throw stored.error;
    const isDeleted = stored.state === 'value' && asList(deletedIds).includes(asRecord(stored.value)._id);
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

/**
 * Empties the device but for what other learners have left on it. With that stays the id by which the cloud knows the
 * device: an upload of theirs may have arrived without a reply, and would count twice if it came from another device.
 */
export const clearDevice = (): Promise<void> =>
  turns.run(() =>
    betweenLearnSettingsChanges(async () => {
      const keys = await storedKeys();
      const keepsId = keys.some(isPutAway);
      await storage.multiRemove(keys.filter((key) => !isPutAway(key) && !(keepsId && key === STORAGE_KEYS.DEVICE_ID)));
      forgetDownloads();
    }),
  );
