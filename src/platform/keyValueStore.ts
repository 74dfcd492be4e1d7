import { SQLiteStorage } from 'expo-sqlite/kv-store';

/** Texts by key, kept on the device. Every operation rejects when the device refuses. */
export type KeyValueStore = {
  get(key: string): Promise<string | null>;
  getMany(keys: readonly string[]): Promise<(string | null)[]>;
  set(key: string, text: string): Promise<void>;
  /** All or none. */
  setMany(pairs: readonly (readonly [string, string])[]): Promise<void>;
  /** All or none. */
  removeMany(keys: readonly string[]): Promise<void>;
  keys(): Promise<string[]>;
  clear(): Promise<void>;
};

const database = new SQLiteStorage('lexivo');

export const keyValueStore = {
  get: (key) => database.getItemAsync(key),
  async getMany(keys) {
    const found = new Map(await database.multiGet([...keys]));
    return keys.map((key) => found.get(key) ?? null);
  },
  set: (key, text) => database.setItemAsync(key, text),
  setMany: (pairs) => database.multiSet(pairs.map(([key, text]) => [key, text])),
  removeMany: (keys) => database.multiRemove([...keys]),
  keys: () => database.getAllKeysAsync(),
  async clear() {
    await database.clearAsync();
  },
} satisfies KeyValueStore;
