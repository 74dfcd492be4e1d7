import { File, Paths } from 'expo-file-system';
import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

export type SecureStore = {
  get(key: string): Promise<string | null>;
  set(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
};

/**
 * For texts that the secure store refuses, as on some phones after a system update.
 * The cache folder keeps these texts out of the phone's backups.
 */
const fallbackFile = (key: string) => new File(Paths.cache, `secure-${key}`);

/** Texts stay in memory, since the secure store can start to fail at any time. */
const knownTexts = new Map<string, string>();

export const secureStore = {
  async get(key) {
    const file = fallbackFile(key);
    const text = knownTexts.get(key) ?? (file.exists ? await file.text() : await getItemAsync(key));
    if (text !== null) knownTexts.set(key, text);
    return text;
  },
  async set(key, text) {
    const file = fallbackFile(key);
    try {
      await setItemAsync(key, text);
      if (file.exists) file.delete();
    } catch (error) {
      console.warn('系统密钥库不可用，改用应用缓存:', String(error));
      await file.write(text);
    }
    knownTexts.set(key, text);
  },
  async remove(key) {
    knownTexts.delete(key);
    const file = fallbackFile(key);
    if (file.exists) file.delete();
    await deleteItemAsync(key);
  },
} satisfies SecureStore;
