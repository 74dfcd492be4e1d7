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
 * A database that is opened anew once it was closed. What has failed for that is done once more, whole: work asks for all
 * that it wants at once. Its transaction then ends by itself, and doesn't wait until the page has heard of each answer.
 * Safari puts a page aside as it is left, for the way back, and the next one would wait for it at its start, for good.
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
