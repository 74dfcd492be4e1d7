import { STORAGE_KEYS } from '@/app/config/constants';
import { secureStore } from '@/platform/secureStore';
import { encryptText, isEncryptedFormat, smartDecrypt } from './encryption';
import { answered, FORMER_KEYS } from './storage';

const safeKey = (key: string) => key.replace(/[^A-Za-z0-9._-]/g, '_');

const isProtected = (key: string) => key === STORAGE_KEYS.USER_INFO;

async function find(key: string): Promise<{ text: string; formerKey?: string } | null> {
  const text = await secureStore.get(safeKey(key));
  if (text !== null) return { text };
  const formerKey = FORMER_KEYS[key];
  const formerText = formerKey ? await secureStore.get(safeKey(formerKey)) : null;
  return formerText === null ? null : { text: formerText, formerKey };
}

async function getText(key: string): Promise<string | null> {
  const found = await find(key);
  if (!found) return null;
  const { text, formerKey } = found;

  let plain = text;
  if (isProtected(key)) {
    try {
      plain = await smartDecrypt(text);
    } catch (error) {
      // The next sign-in writes over it: what can't be read today is kept beside it.
      await secureStore.set(safeKey(`set_aside_${key}`), text);
      throw error;
    }
  }

  const current = isProtected(key) && !isEncryptedFormat(text) ? await encryptText(plain) : text;
  if (formerKey || current !== text) await secureStore.set(safeKey(key), current);
  if (formerKey) await secureStore.remove(safeKey(formerKey));
  return plain;
}

/** Short texts in the device's secure store. No operation throws. */
export const secureStorage = {
  set: (key: string, value: unknown): Promise<boolean> =>
    answered(
      '[SecureStorage] Set',
      async () => {
        const text = String(value);
        await secureStore.set(
          safeKey(key),
          isProtected(key) && !isEncryptedFormat(text) ? await encryptText(text) : text,
        );
        return true;
      },
      false,
    ),

  get: (key: string): Promise<string | null> => answered('[SecureStorage] Get', () => getText(key), null),

  remove: (key: string): Promise<boolean> =>
    answered(
      '[SecureStorage] Remove',
      async () => {
        await secureStore.remove(safeKey(key));
        return true;
      },
      false,
    ),
};
