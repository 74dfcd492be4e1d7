import { createStore, type UseStore } from 'idb-keyval';

// Browsers may close an IndexedDB database while it's in use: Chrome when its data are cleared or damaged, iPhones
// while the page is in the background. Some fire a `close` event, and some leave requests without an answer.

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

/** Rejects when the browser closes the database: otherwise a request without an answer would be awaited for ever. */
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

/**
 * Opens a database. When the browser has closed it, it's opened again and the failed work is repeated.
 * `work` has to make all its requests at once, so that its transaction ends soon: Safari freezes background pages with
 * their open transactions, which would block the next page for ever.
 */
export function openDatabase(name: string, store: string): UseStore {
  let connection = createStore(name, store);
  return async (mode, work) => {
    const run = () =>
      connection(mode, (values) => {
        const { transaction } = values;
        const answer = Promise.resolve(work(values));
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
