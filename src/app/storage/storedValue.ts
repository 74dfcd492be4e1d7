import { isCopy } from '@/platform/copies';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from '@/app/config/constants';
import { createQueue } from '@/app/values/queue';
import { parseInSlices } from '@/app/values/slices';
import type { StoredKey } from './storedKeys';
import { decryptText, encryptText, isEncryptedFormat } from './encryption';

export type Stored =
  | { state: 'value'; value: unknown }
  | { state: 'absent' }
  | { state: 'damaged'; text: string; error: unknown; cause: 'cipher' | 'json' }
  /** The device can't read: a value can still exist, and must not be overwritten. */
  | { state: 'failed'; error: unknown };

const SET_ASIDE_PREFIX: StoredKey = '@set_aside_';

const PROTECTED_KEYS = new Set<string>([STORAGE_KEYS.TOKEN, STORAGE_KEYS.REFRESH_TOKEN, '@assistant_binding_v1']);

/** `includes`, since a signed-out learner's study time has the prefix "@put_away_". */
export const isProtected = (key: string) => PROTECTED_KEYS.has(key) || key.includes('@learning_daily_time_');

/** Writes run one after the other, and reads wait for earlier writes. */
const changes = createQueue();

/** Keys whose text is readable, missing or already copied to another key. */
const safeToReplace = new Set<string>();

let keysOnDisk: Set<string> | undefined;

export function toStoredText(key: string, value: unknown): string {
  const text = JSON.stringify(value);
  if (text === undefined) throw new TypeError(`nothing to store under ${key}`);
  return isProtected(key) ? encryptText(text) : text;
}

async function parseStored(key: string, text: string | null): Promise<Stored> {
  if (text === null) return { state: 'absent' };
  let plain = text;
  try {
    if (isProtected(key) && isEncryptedFormat(text)) plain = decryptText(text);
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

export async function readAllStored(keys: readonly string[]): Promise<Stored[]> {
  await changes.settled();
  try {
    let found = await parseAll(keys);
    // Read damaged texts once more, since a text can arrive incomplete.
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

/** Damaged texts, each with the new key under which it is kept. */
async function textsToSetAside(keys: readonly string[]): Promise<[string, string][]> {
  const unknown = keys.filter((key) => !safeToReplace.has(key) && keysOnDisk?.has(key) !== false);
  if (!unknown.length) return [];
  return (await parseAll(unknown)).flatMap((stored, index): [string, string][] =>
    stored.state === 'damaged' ? [[`${SET_ASIDE_PREFIX}${unknown[index]}_${Date.now()}`, stored.text]] : [],
  );
}

/** A batch can't remove keys, so it writes this text, which is read as null. */
export const NOTHING = 'null';

const isDiskFull = (error: unknown) => /QuotaExceeded|is full/.test(String(error));

/** If the device is full, deletes cached downloads, so that the learner's work can be stored. */
async function writeBatch(batch: readonly (readonly [string, string])[]): Promise<void> {
  const isWork = batch.some(([key]) => !isCopy(key));
  if (!isWork && !(await keyValueStore.hasRoomToSpare())) throw new Error('the device is full');
  try {
    await keyValueStore.setMany(batch);
  } catch (error) {
    if (!isDiskFull(error) || !isWork) throw error;
    await keyValueStore.makeRoom((await keyValueStore.keys()).filter(isCopy));
    await keyValueStore.setMany(batch);
  }
}

/** Writes all texts or none. An old text that can't be read is copied to another key, so that it isn't lost. */
export const writeTexts = (
  pairs: readonly (readonly [string, string])[],
  emptied: readonly string[] = [],
): Promise<void> =>
  changes.run(async () => {
    const batch = [...pairs, ...emptied.map((key) => [key, NOTHING] as const)];
    const keys = batch.map(([key]) => key);
    await writeBatch([...(await textsToSetAside(keys)), ...batch]);
    for (const key of keys) safeToReplace.add(key);
    // The emptied keys already read as null, so a failure does no harm.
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
