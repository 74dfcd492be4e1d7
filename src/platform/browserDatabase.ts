import { createStore, type UseStore } from 'idb-keyval';

// Browsers can close an IndexedDB database while it's in use, for example iPhones in the background.

const isClosed = (error: unknown): boolean =>
  error instanceof DOMException && ['InvalidStateError', 'UnknownError'].includes(error.name);

const closedError = () => new DOMException('The browser has closed the database', 'InvalidStateError');

function canBeUsed(database: IDBDatabase): boolean {
  try {
    database.transaction(database.objectStoreNames).commit();
    return true;
  } catch {
    return false;
  }
}

/** Rejects when the browser closes the database, since the request then never gets an answer. */
const unlessClosed = <Result>(database: IDBDatabase, work: PromiseLike<Result>): Promise<Result> =>
  new Promise((resolve, reject) => {
    const listening = new AbortController();
    const fail = () => reject(closedError());
    database.addEventListener('close', fail, listening);
    const onReturn = () => document.visibilityState === 'visible' && !canBeUsed(database) && fail();
    document.addEventListener('visibilitychange', onReturn, listening);
    void Promise.resolve(work)
      .then(resolve, reject)
      .finally(() => listening.abort());
  });

/** Reopens the database if the browser has closed it, and repeats the work. */
export function openDatabase(name: string, store: string): UseStore {
  let connection = createStore(name, store);
  return async (mode, work) => {
    const run = () =>
      connection(mode, (values) => {
        const { transaction } = values;
        const answer = Promise.resolve(work(values));
        // Commits at once: Safari freezes background tabs, and an open transaction there would block all other tabs.
        transaction.commit();
        return unlessClosed(transaction.db, answer);
      });
    const used = connection;
    try {
      return await run();
    } catch (error) {
      if (!isClosed(error)) throw error;
      if (connection === used) connection = createStore(name, store);
      return run();
    }
  };
}
