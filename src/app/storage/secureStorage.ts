/*
 * Keeps short texts in the platform's secure store and also encrypts the value of one protected
 * key. An operation waits its turn in a single queue, then works with a store-safe form of the
 * key. A read looks under the present key and then under the former one, opens the text, and
 * brings the stored form up to date on the way.
 */
import { STORAGE_KEYS } from '@/app/config/constants';
import { createQueue } from '@/app/values/queue';
import { secureStore } from '@/platform/secureStore';
import { decryptText, encryptText, isEncryptedFormat } from './encryption';
import { answered, FORMER_KEYS, succeeds } from './storage';

const safeKey = (key: string) => key.replace(/[^A-Za-z0-9._-]/g, '_');

const isProtected = (key: string) => key === STORAGE_KEYS.USER_INFO;

/** Reads are queued, too, since they can also write: for example, they encrypt older texts. */
const turns = createQueue();

async function find(key: string): Promise<{ text: string; formerKey?: string } | null> {
  const text = await secureStore.get(safeKey(key));
  if (text !== null) return { text };
  const formerKey = FORMER_KEYS[key];
  const formerText = formerKey ? await secureStore.get(safeKey(formerKey)) : null;
  return formerText === null ? null : { text: formerText, formerKey };
}

const toStoredText = (key: string, text: string) =>
  isProtected(key) && !isEncryptedFormat(text) ? encryptText(text) : text;

async function toPlainText(key: string, text: string): Promise<string> {
  if (!isProtected(key) || !isEncryptedFormat(text)) return text;
  try {
    return decryptText(text);
  } catch (error) {
    // Keeps a copy of the learner's unreadable data for a later repair, since the next sign-in overwrites them.
    await secureStore.set(safeKey(`set_aside_${key}`), text);
    throw error;
  }
}

async function getText(key: string): Promise<string | null> {
  const found = await find(key);
  if (!found) return null;
  const { text, formerKey } = found;
  // Comes before the writes below: if the text can't be opened, this throws and the entry stays
  // where it is.
  const plain = await toPlainText(key, text);
  const current = toStoredText(key, text);
  // The present key is written before the former one is removed, so a failure in between loses
  // nothing.
  if (formerKey || current !== text) await secureStore.set(safeKey(key), current);
  if (formerKey) await secureStore.remove(safeKey(formerKey));
  return plain;
}

/** Short texts in the device's secure store. No operation throws an error. */
export const secureStorage = {
  set: (key: string, value: unknown): Promise<boolean> =>
    succeeds('[SecureStorage] Set', () =>
      turns.run(() => secureStore.set(safeKey(key), toStoredText(key, String(value)))),
    ),

  get: (key: string): Promise<string | null> =>
    answered('[SecureStorage] Get', () => turns.run(() => getText(key)), null),

  remove: (key: string): Promise<boolean> =>
    succeeds('[SecureStorage] Remove', () =>
      turns.run(async () => {
        await secureStore.remove(safeKey(key));
        // Otherwise the next read would find the former entry and bring the value back.
        if (FORMER_KEYS[key]) await secureStore.remove(safeKey(FORMER_KEYS[key]));
      }),
    ),
};
