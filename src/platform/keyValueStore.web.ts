import { get, getMany, keys } from 'idb-keyval';
import { openDatabase } from './browserDatabase';
import type { KeyValueStore } from './keyValueStore';
import { readText } from './textBody';

const database = openDatabase('lexivo', 'values');

const unfinishedWrites = new Set<() => void>();
let isLeaving = false;

window.addEventListener('pagehide', () => {
  isLeaving = true;
  // A closing page isn't told when a write has finished, so the next write begins without waiting.
  for (const goOn of unfinishedWrites) goOn();
});
window.addEventListener('pageshow', () => {
  isLeaving = false;
});

/** The reason for a failure, such as a full device, is only known on `abort`. */
const isWritten = (transaction: IDBTransaction): Promise<void> =>
  new Promise((resolve, reject) => {
    const goOn = () => {
      unfinishedWrites.delete(goOn);
      resolve();
    };
    transaction.oncomplete = goOn;
    transaction.onabort = () => {
      unfinishedWrites.delete(goOn);
      reject(transaction.error ?? new DOMException('The browser has given up a write', 'UnknownError'));
    };
    if (isLeaving) goOn();
    else unfinishedWrites.add(goOn);
  });

const write = (change: (store: IDBObjectStore) => void): Promise<void> =>
  database('readwrite', (store) => {
    change(store);
    return isWritten(store.transaction);
  });

/**
 * Longer texts are stored as UTF-8. As a string, a text with any Chinese in it has two bytes for each letter, and Chromium
 * takes at most 127 MB: a hundred questions a day would fill that in eleven years.
 */
const LONGEST_STRING = 20_000_000;

type Bytes = Uint8Array<ArrayBuffer>;
type Value = string | Bytes;

const valueOf = (text: string): Value =>
  text.length > LONGEST_STRING ? (new TextEncoder().encode(text) as Bytes) : text;
const textOf = async (value: Value | undefined): Promise<string | null> =>
  typeof value === 'object' ? readText(new Response(value)) : (value ?? null);

export const keyValueStore: KeyValueStore = {
  get: async (key) => textOf(await get<Value>(key, database)),
  getMany: async (names) => Promise.all((await getMany<Value>([...names], database)).map(textOf)),
  set: (key, text) => keyValueStore.setMany([[key, text]]),
  setMany: (pairs) =>
    write((store) => {
      for (const [key, text] of pairs) store.put(valueOf(text), key);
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
