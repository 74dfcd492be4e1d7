import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

/** Short texts that only this app on this device can read. */
export type SecureStore = {
  get(key: string): Promise<string | null>;
  set(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
};

export const secureStore = {
  get: (key) => getItemAsync(key),
  set: (key, text) => setItemAsync(key, text),
  remove: (key) => deleteItemAsync(key),
} satisfies SecureStore;
