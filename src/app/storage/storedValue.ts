import { isCopy } from '@/platform/copies';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from '@/app/config/constants';
import { createQueue } from '@/app/values/queue';
import { parseInSlices } from '@/app/values/slices';
import type { StoredKey } from './storedKeys';
import { decrypt, encrypt, isEncryptedFormat } from './encryption';

/**
 * What stands under a key. "Absent" and "unreadable" are two answers:
 * - `damaged`: there is a text, but it can't be understood; it is set aside before anything replaces it;
 * - `failed`: the device gave no answer; nothing may be written on the strength of it.
 */
export type Stored =
  | { state: 'value'; value: unknown }
  | { state: 'absent' }
  | { state: 'damaged'; text: string; error: unknown; cause: 'cipher' | 'json' }
  | { state: 'failed'; error: unknown };

const SET_ASIDE_PREFIX: StoredKey = '@set_aside_';

const PROTECTED_KEYS = new Set<string>([STORAGE_KEYS.TOKEN, STORAGE_KEYS.REFRESH_TOKEN, '@assistant_binding_v1']);

/** `includes`: the study time of a learner who has signed out stands behind "@put_away_". */
export const isProtected = (key: string) => PROTECTED_KEYS.has(key) || key.includes('@learning_daily_time_');

/** Writes and removals happen in the order they were asked for; a read sees all that were asked for before it. */
const changes = createQueue();

/** Keys whose present text was seen to be readable or absent, or has been set aside. */
const safeToReplace = new Set<string>();

/** All keys with a text, when they were last asked for: others have nothing to lose. */
let keysOnDisk: Set<string> | undefined;

export function toStoredText(key: string, value: unknown): string {
  const text = JSON.stringify(value);
  if (text === undefined) throw new TypeError(`nothing to store under ${key}`);
  return isProtected(key) ? encrypt(text) : text;
}

async function parseStored(key: string, text: string | null): Promise<Stored> {
  if (text === null) return { state: 'absent' };
  let plain = text;
  try {
    if (isProtected(key) && isEncryptedFormat(text)) plain = decrypt(text);
  } catch (error) {
    return { state: 'damaged', text, error, cause: 'cipher' };
  }
  try {
    return { state: 'value', value: await parseInSlices(plain) };
  } catch (error) {
    return { state: 'damaged', text, error, cause: 'json' };
  }
}

async function parseAll(keys: readonly string[]): Promise<Stored[]> {
  const texts = await keyValueStore.getMany(keys);
  return Promise.all(keys.map((key, index) => parseStored(key, texts[index] ?? null)));
}

/** What stands under each of the keys, read in one batch. */
export async function readAllStored(keys: readonly string[]): Promise<Stored[]> {
  await changes.settled();
  try {
    let found = await parseAll(keys);
    // The text may be whole on the disk, and only this once have come in half.
    if (found.some(({ state }) => state === 'damaged')) found = await parseAll(keys);
    found.forEach(({ state }, index) => {
      if (state === 'damaged') {
        safeToReplace.delete(keys[index] ?? '');
        keysOnDisk?.add(keys[index] ?? '');
      } else safeToReplace.add(keys[index] ?? '');
    });
    return found;
  } catch (error) {
    return keys.map(() => ({ state: 'failed', error }));
  }
}

export async function readStored(key: string): Promise<Stored> {
  const [stored] = await readAllStored([key]);
  return stored ?? { state: 'absent' };
}

/** The damaged texts under these keys, each with the key under which it is kept. */
async function textsToSetAside(keys: readonly string[]): Promise<[string, string][]> {
  const unknown = keys.filter((key) => !safeToReplace.has(key) && keysOnDisk?.has(key) !== false);
  if (!unknown.length) return [];
  return (await parseAll(unknown)).flatMap((stored, index): [string, string][] =>
    stored.state === 'damaged' ? [[`${SET_ASIDE_PREFIX}${unknown[index]}_${Date.now()}`, stored.text]] : [],
  );
}

/** What reads as if there were no text: a batch can write, but not remove. */
export const NOTHING = 'null';

/** As a browser says it, and as Android does. */
const isFull = (error: unknown) => /QuotaExceeded|is full/.test(String(error));

/** On a full device, copies of what can be fetched again make room for a learner's work, and take none of it again. */
async function writeBatch(batch: readonly (readonly [string, string])[]): Promise<void> {
  const isWork = batch.some(([key]) => !isCopy(key));
  if (!isWork && !(await keyValueStore.hasRoomToSpare())) throw new Error('the device is full');
  try {
    await keyValueStore.setMany(batch);
  } catch (error) {
    if (!isFull(error) || !isWork) throw error;
    await keyValueStore.makeRoom((await keyValueStore.keys()).filter(isCopy));
    await keyValueStore.setMany(batch);
  }
}

/**
 * Writes texts in one batch, and empties further keys in the same; a damaged text that one of them replaces is set aside
 * with it.
 */
export const writeTexts = (
  pairs: readonly (readonly [string, string])[],
  emptied: readonly string[] = [],
): Promise<void> =>
  changes.run(async () => {
    const batch = [...pairs, ...emptied.map((key) => [key, NOTHING] as const)];
    const keys = batch.map(([key]) => key);
    await writeBatch([...(await textsToSetAside(keys)), ...batch]);
    for (const key of keys) safeToReplace.add(key);
    // What remains reads as nothing, so it may as well be removed the next time.
    if (emptied.length) await keyValueStore.removeMany(emptied).catch(() => {});
  });

export async function storedKeys(): Promise<string[]> {
  await changes.settled();
  const keys = await keyValueStore.keys();
  keysOnDisk = new Set(keys);
  return keys;
}

export const removeTexts = (keys: readonly string[]): Promise<void> =>
  changes.run(() => keyValueStore.removeMany(keys));

export const removeAllTexts = (): Promise<void> => changes.run(() => keyValueStore.clear());
