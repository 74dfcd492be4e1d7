import { AsyncLocalStorage } from 'node:async_hooks';
import { IDBFactory } from 'fake-indexeddb';
import { vi } from 'vitest';

// Several devices in one test, each with the real app code, a memory and a disk of its own. What runs in a device is
// told apart by the asynchronous context in which it was begun.

type Running = { disk: IDBFactory; isKilled: boolean; isOffline: () => boolean };

const running = new AsyncLocalStorage<Running>();

const { indexedDB: ownDisk, fetch: ownFetch } = globalThis;

Object.defineProperty(globalThis, 'indexedDB', { configurable: true, get: () => running.getStore()?.disk ?? ownDisk });

globalThis.fetch = (...request) => {
  const app = running.getStore();
  if (app?.isKilled) return new Promise(() => {});
  return app?.isOffline() ? Promise.reject(new TypeError('Failed to fetch')) : ownFetch(...request);
};

/** A disk that one run of the app writes to until it's killed. */
function openDisk(disk: IDBFactory): { disk: IDBFactory; close(): void } {
  const connections: IDBDatabase[] = [];
  const open: IDBFactory['open'] = (...database) => {
    const request = disk.open(...database);
    request.addEventListener('success', () => connections.push(request.result));
    return request;
  };
  return {
    disk: new Proxy(disk, { get: (target, name) => (name === 'open' ? open : Reflect.get(target, name)) }),
    close: () => connections.forEach((connection) => connection.close()),
  };
}

export type Device<App> = {
  /** Everything that the app does here happens on this device. */
  run<Result>(work: (app: App) => Result): Promise<Awaited<Result>>;
  /** Ends the app in the middle of whatever it does, and starts it anew with what is on its disk. */
  restart(): Promise<void>;
  isOffline: boolean;
};

/** `load` imports what the test needs of the app: `() => import('@/data/sync')`. */
export async function createDevice<App>(load: () => Promise<App>): Promise<Device<App>> {
  const disk = new IDBFactory();
  let kill = () => {};
  let runInApp: <Result>(work: (app: App) => Result) => Result;

  async function start(): Promise<void> {
    const opened = openDisk(disk);
    const context: Running = { disk: opened.disk, isKilled: false, isOffline: () => device.isOffline };
    kill = () => {
      context.isKilled = true;
      opened.close();
    };
    vi.resetModules();
    const app = await running.run(context, load);
    runInApp = (work) => running.run(context, () => work(app));
  }

  const device: Device<App> = {
    run: async (work) => runInApp(work),
    async restart() {
      kill();
      await start();
    },
    isOffline: false,
  };
  await start();
  return device;
}
