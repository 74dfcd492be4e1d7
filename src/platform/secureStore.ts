import { File, Paths } from 'expo-file-system';
import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

/** Short texts that only this app on this device can read. */
export type SecureStore = {
  get(key: string): Promise<string | null>;
  set(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
};

/**
 * Some phones lose the keys of their store, often with a system update, and some never take any. What the store refuses
 * stands in the app's cache, which no other app reads and no backup takes. It's newer than what the store may still have.
 */
const fileOf = (key: string) => new File(Paths.cache, `secure-${key}`);

/** What this run has read or written: a store may refuse from one moment to the next. */
const known = new Map<string, string>();

export const secureStore = {
  async get(key) {
    const file = fileOf(key);
    const text = known.get(key) ?? (file.exists ? await file.text() : await getItemAsync(key));
    if (text !== null) known.set(key, text);
    return text;
  },
  async set(key, text) {
    const file = fileOf(key);
    try {
      await setItemAsync(key, text);
      if (file.exists) file.delete();
    } catch (error) {
      console.warn('系统密钥库不可用，改用应用缓存:', String(error));
      await file.write(text);
    }
    known.set(key, text);
  },
  async remove(key) {
    known.delete(key);
    const file = fileOf(key);
    if (file.exists) file.delete();
    await deleteItemAsync(key);
  },
} satisfies SecureStore;
