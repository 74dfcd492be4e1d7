/*
 * Breaks the key database in one of two ways, then checks that text set through one import of the
 * store can be read through the next.
 */
import { createStore, del, set } from 'idb-keyval';
import { expect, it, onTestFinished, vi } from 'vitest';

it.each([
  ['a browser that keeps no keys, as some iPhones do', undefined],
  ['a browser that can no longer open the one it has kept', null],
])('in %s, what was protected is there after a reload', async (_what, kept) => {
  onTestFinished(() => void vi.restoreAllMocks());
  const keys = createStore('lexivo-secure-key', 'keys');
  await (kept === undefined ? del('key', keys) : set('key', kept, keys));
  for (const method of kept === undefined ? (['add', 'put'] as const) : []) {
    const write = IDBObjectStore.prototype[method];
    vi.spyOn(IDBObjectStore.prototype, method).mockImplementation(function (this: IDBObjectStore, value, key) {
      // Refuses only a `CryptoKey` under 'key': its raw bytes and the encrypted text under 'a'
      // still get through.
      if (key === 'key' && !ArrayBuffer.isView(value))
        throw new DOMException('The object can not be cloned.', 'DataCloneError');
      return write.call(this, value, key);
    });
  }
  const reload = async () => {
    // Forgets loaded modules, so the next import has to find its key in the database instead of in
    // memory.
    vi.resetModules();
    return (await import('./secureStore')).secureStore;
  };
  await (await reload()).set('a', 'text');
  expect(await (await reload()).get('a')).toBe('text');
});
