import { clear, createStore, delMany, get, getMany, keys, set, setMany } from 'idb-keyval';
import type { KeyValueStore } from './keyValueStore';

const database = createStore('lexivo', 'values');

export const keyValueStore = {
  get: async (key) => (await get<string>(key, database)) ?? null,
  getMany: async (names) => (await getMany<string>([...names], database)).map((text) => text ?? null),
  set: (key, text) => set(key, text, database),
  setMany: (pairs) =>
    setMany(
      pairs.map(([key, text]) => [key, text]),
      database,
    ),
  removeMany: (names) => delMany([...names], database),
  keys: () => keys<string>(database),
  clear: () => clear(database),
} satisfies KeyValueStore;
