import { AsyncLocalStorage } from 'node:async_hooks';
import { IDBFactory } from 'fake-indexeddb';
import { vi } from 'vitest';

// Simulates several devices in one test, each with a memory and a disk of its own.

/** One run of the app, from its start until it's killed. */
type Run = { disk: IDBFactory; isKilled: boolean; kill(): void; killed: Promise<never>; device: Faults };

type Faults = {
  isOffline: boolean;
  /** Kills the app after the reply to a request whose body contains this text. */
  killedBy: string | null;
};

/** Tells `indexedDB` and `fetch` on which device the calling code runs. */
const runs = new AsyncLocalStorage<Run>();
const { indexedDB: ownDisk, fetch: ownFetch } = globalThis;

const never = () => new Promise<never>(() => {});

Object.defineProperty(globalThis, 'indexedDB', { configurable: true, get: () => runs.getStore()?.disk ?? ownDisk });

globalThis.fetch = async (...request) => {
  const run = runs.getStore();
  if (!run) return ownFetch(...request);
  const { device } = run;
  if (run.isKilled) return never();
  if (device.isOffline) throw new TypeError('Failed to fetch');
  const reply = await ownFetch(...request);
  if (device.killedBy && String(request[1]?.body).includes(device.killedBy)) {
    await reply.arrayBuffer();
    device.killedBy = null;
    run.kill();
  }
  return run.isKilled ? never() : reply;
};

function openDisk(disk: IDBFactory): { disk: IDBFactory; close(): void } {
  const connections: IDBDatabase[] = [];
  let isClosed = false;
  const open: IDBFactory['open'] = (...database) => {
    const request = disk.open(...database);
    request.addEventListener('success', () => {
      connections.push(request.result);
      if (isClosed) request.result.close();
    });
    return request;
  };
  return {
    disk: new Proxy(disk, { get: (target, name) => (name === 'open' ? open : Reflect.get(target, name)) }),
    close() {
      isClosed = true;
      for (const connection of connections) connection.close();
    },
  };
}

export type Device<App> = Faults & {
  /** Rejects if the app is killed meanwhile. */
  run<Result>(work: (app: App) => Result): Promise<Awaited<Result>>;
  /** Kills the app, and starts it anew with what is on its disk. */
  restart(): Promise<void>;
};

/** `load` imports what the test needs of the app: `() => import('@/data/sync')`. */
export async function createDevice<App>(load: () => Promise<App>): Promise<Device<App>> {
  const disk = new IDBFactory();
  let current: { run: Run; app: App };

  async function start(): Promise<void> {
    const opened = openDisk(disk);
    const end = Promise.withResolvers<never>();
    end.promise.catch(() => {}); // between two calls of `run`, the rejection would be unhandled
    const run: Run = {
      killed: end.promise,
      disk: opened.disk,
      device,
      isKilled: false,
      kill() {
        run.isKilled = true;
        opened.close();
        end.reject(new Error('The app was killed.'));
      },
    };
    vi.resetModules();
    current = { run, app: await runs.run(run, load) };
  }

  const device: Device<App> = {
    isOffline: false,
    killedBy: null,
    run: (work) => {
      const { run, app } = current;
      return Promise.race([run.killed, runs.run(run, async () => work(app))]);
    },
    async restart() {
      current.run.kill();
      await start();
    },
  };
  await start();
  return device;
}
