import { createStore, type UseStore } from 'idb-keyval';

// Browsers close a database that is in use: Chrome when its data are cleared or can't be read, an iPhone while nobody
// looks at the page. They may say so by a `close` event, and may not say what became of the work that was under way.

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

/** Work that gets no answer any more fails: whatever waits for it would wait for good. */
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
 * A database that is opened anew once the browser has closed it; the work that failed then is done once more, whole.
 * Work makes all its requests at once, so that its transaction ends without waiting for the page. Safari freezes a page
 * that is left, with its open transactions, and the next page would wait for them for good.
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
