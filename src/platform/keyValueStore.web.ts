import { clear, createStore, delMany, get, getMany, keys } from 'idb-keyval';
import type { KeyValueStore } from './keyValueStore';

const database = createStore('lexivo', 'values');

/**
 * A page that is being closed or loaded again hears of no write any more, but may begin others. So whoever waits for one
 * goes on then.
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

/** A transaction knows why it failed once it is aborted, and not yet when one of its writes tells of a full device. */
const isWritten = (transaction: IDBTransaction): Promise<void> =>
  new Promise((resolve, reject) => {
    const goOn = () => {
      unheard.delete(goOn);
      resolve();
    };
    transaction.oncomplete = goOn;
    transaction.onabort = () => {
      unheard.delete(goOn);
      reject(transaction.error);
    };
    transaction.commit(); // by itself it would wait until the page has heard of each text
    if (isLeaving) resolve();
    else unheard.add(goOn);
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
