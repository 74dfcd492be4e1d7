import { clear, createStore, delMany, get, getMany, keys } from 'idb-keyval';
import type { KeyValueStore } from './keyValueStore';

const database = createStore('lexivo', 'values');

/** A transaction knows why it failed once it is aborted, and not yet when one of its writes tells of a full device. */
const isWritten = (transaction: IDBTransaction): Promise<void> =>
  new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });

export const keyValueStore: KeyValueStore = {
  get: async (key) => (await get<string>(key, database)) ?? null,
  getMany: async (names) => (await getMany<string>([...names], database)).map((text) => text ?? null),
  set: (key, text) => keyValueStore.setMany([[key, text]]),
  setMany: (pairs) =>
    database('readwrite', (store) => {
      for (const [key, text] of pairs) store.put(text, key);
      return isWritten(store.transaction);
    }),
  removeMany: (names) => delMany([...names], database),
  keys: () => keys<string>(database),
  clear: () => clear(database),
  makeRoom: (names) => keyValueStore.removeMany(names),
  hasRoomToSpare: async () => true,
};
