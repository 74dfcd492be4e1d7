import { File, Paths } from 'expo-file-system';
import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

/** Stores short texts, such as a session's token, that no other app can read. */
export type SecureStore = {
  get(key: string): Promise<string | null>;
  set(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
};

/**
 * Holds a text that the phone's secure store refused to save: some phones lose the store's keys with a system update.
 * The file is in the app's cache, which other apps and backups can't read.
 */
const fileOf = (key: string) => new File(Paths.cache, `secure-${key}`);

/** Texts that this run has read or written, since the store may start to fail at any time. */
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
