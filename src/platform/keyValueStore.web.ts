import { get, getMany, keys } from 'idb-keyval';
import { openDatabase } from './browserDatabase';
import type { KeyValueStore } from './keyValueStore';

const database = openDatabase('lexivo', 'values');

/**
 * Functions that resolve the promises of unfinished writes. They are called when the page is being closed, so that
 * code that waits for a write can still start its next write.
 */
const unheard = new Set<() => void>();
let isLeaving = false;

window.addEventListener('pagehide', () => {
  isLeaving = true;
  for (const goOn of unheard) goOn();
});
window.addEventListener('pageshow', () => {
  isLeaving = false;
});

/**
 * Resolves when the transaction is complete. A failure is read from its `abort` event: only then `transaction.error`
 * has the reason, such as a full device.
 */
const isWritten = (transaction: IDBTransaction): Promise<void> =>
  new Promise((resolve, reject) => {
    const goOn = () => {
      unheard.delete(goOn);
      resolve();
    };
    transaction.oncomplete = goOn;
    transaction.onabort = () => {
      unheard.delete(goOn);
      reject(transaction.error ?? new DOMException('The browser has given up a write', 'UnknownError'));
    };
    if (isLeaving) goOn();
    else unheard.add(goOn);
  });

const write = (change: (store: IDBObjectStore) => void): Promise<void> =>
  database('readwrite', (store) => {
    change(store);
    return isWritten(store.transaction);
  });

export const keyValueStore: KeyValueStore = {
  get: async (key) => (await get<string>(key, database)) ?? null,
  getMany: async (names) => (await getMany<string>([...names], database)).map((text) => text ?? null),
  set: (key, text) => keyValueStore.setMany([[key, text]]),
  setMany: (pairs) =>
    write((store) => {
      for (const [key, text] of pairs) store.put(text, key);
    }),
  removeMany: (names) =>
    write((store) => {
      for (const name of names) store.delete(name);
    }),
  keys: () => keys<string>(database),
  clear: () => write((store) => store.clear()),
  makeRoom: (names) => keyValueStore.removeMany(names),
  hasRoomToSpare: async () => true,
};
