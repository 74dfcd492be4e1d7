// A simulated phone or tablet. It runs the app's own code, and its disk, network and timers follow simulated time.

import { DatabaseSync, type StatementSync } from 'node:sqlite';
import { gunzipSync } from 'node:zlib';
import type { LightMyRequestResponse } from 'fastify';
import { settings } from '../../services/config.ts';
import { DAY } from '../../src/app/values/days.ts';
import { bundleApp, NEWEST_APP_FOLDER, type App } from './appCode.ts';
import type { World } from './world.ts';

export type RequestFailure =
  'is slow' | 'is late' | 'is lost' | 'gets no reply' | 'gets half a reply' | 'gets 401' | 'gets 500';

export const REQUEST_FAILURES: readonly RequestFailure[] = [
  'is slow',
  'is late',
  'is lost',
  'gets no reply',
  'gets half a reply',
  'gets 401',
  'gets 500',
];

/**
 * Upper limits for the random extra time on the way to the services. Outcomes that aren't listed
 * add none.
 */
const MAX_DELAY_MS: Partial<Record<RequestFailure, number>> = { 'is slow': 10_000, 'is late': 300_000 };

/**
 * These names become parameters of the bundled script, and `#globals` must give a value for each.
 * Without its name here, a global such as `setTimeout` would be the real one of this process and
 * ignore simulated time.
 */
const GLOBALS = [
  'globalThis',
  'Date',
  'setTimeout',
  'clearTimeout',
  'setInterval',
  'clearInterval',
  'requestIdleCallback',
  'performance',
  'fetch',
  'console',
  'Math',
] as const;

export type Builds = {
  /** A folder with an earlier version of the app, which the devices run before their update. */
  from?: string;
  /** The app itself stores only long lists as one row per entry. */
  storesAllListsAsRows?: boolean;
  /** Tablet and laptop run a simulated future version, which stores more fields than the phone knows. */
  hasFutureVersion?: boolean;
  servicesIgnoreVersions?: boolean;
};

type CodeEdit = [place: RegExp, instead: string];

/**
 * The pattern has only one group, so `$10` means `$1` followed by a 0: whatever the limit was, it
 * becomes 0.
 */
const ALL_LISTS_AS_ROWS: CodeEdit[] = [[/(SHORT_LIST_CHARACTERS = )[\d_]+/, '$10']];

/** Turns the app into a simulated future version, which stores more than today's version knows. */
const FUTURE_VERSION: CodeEdit[] = [
  [/IS_FUTURE_VERSION = false/, 'IS_FUTURE_VERSION = true'],
  [/(PROGRESS_TYPES = \[[^\]]*)/, "$1, 'recite'"],
  [/homeReadingTargetMinutes: \d+,/, "$& paper: '',"],
  [/WORD_INPUT_STYLES = \['default'/, "$&, 'cloud'"],
  ...['mistakeFrom', 'learningRecordFrom', 'favoriteFrom', 'masteredFrom'].map((make): CodeEdit => [
    new RegExp(`(function ${make}\\b[^]*?\\b(?:addedAt|masteredAt): [^,]*,)`),
    "$1 mood: 'new',",
  ]),
];

type Start = Awaited<ReturnType<typeof bundleApp>>;
let startNewest: Start;
let startFormer: Start | undefined;
let startFuture: Start | undefined;
/**
 * Importers see the value that `bundleApps` sets later, since an exported `let` is a live binding.
 */
export let servicesKnowVersions = true;

/**
 * Applies the edits to each file in their order, each to the result of the one before. An edit
 * counts as done once its place was found in some file. Any that is left after bundling throws,
 * since the devices would otherwise run unchanged code without anyone noticing.
 */
async function bundleChanged(changes: readonly CodeEdit[]): Promise<Start> {
  const missing = new Set(changes);
  const start = await bundleApp(NEWEST_APP_FOLDER, GLOBALS, (code) =>
    changes.reduce((text, change) => {
      const [place, instead] = change;
      if (!place.test(text)) return text;
      missing.delete(change);
      return text.replace(place, instead);
    }, code),
  );
  for (const [place] of missing) throw new Error(`nothing in the app is ${place} any more`);
  return start;
}

/** Await this before starting a device, since each device runs one of these bundles. */
export async function bundleApps({
  from,
  storesAllListsAsRows,
  hasFutureVersion,
  servicesIgnoreVersions,
}: Builds): Promise<void> {
  const changes = storesAllListsAsRows ? ALL_LISTS_AS_ROWS : [];
  startNewest = await bundleChanged(changes);
  if (hasFutureVersion) startFuture = await bundleChanged([...changes, ...FUTURE_VERSION]);
  // The former version is bundled as it is, because the edits are only meant to fit the newest
  // code.
  if (from) startFormer = await bundleApp(from, GLOBALS);
  servicesKnowVersions = !servicesIgnoreVersions;
}

/**
 * Takes the place of `{services}` in the settings. `#fetch` cuts it off by its length, so the
 * app's service addresses have to start with it.
 */
const ORIGIN = 'http://127.0.0.1:1';
const PACKAGE = {
  name: 'Lexivo',
  version: '1.0.0',
  extra: JSON.parse(JSON.stringify(settings).replaceAll('{services}', ORIGIN)),
};

type Row = { key: string; text: string };

/** Within this time, the app repeats a write that a full disk has refused. */
export const WRITE_RETRY_MS = 90_000;

const LONGEST_TASK_MS = 20;

export const CHINA_UTC_OFFSET_MINUTES = 480;

export type Clock = { aheadMs: number; utcOffsetMinutes: number };
/**
 * Reads `clock` at each call, so a changed clock also affects an app that is already running. For
 * a device at UTC+0, `local` moves a date back 8 hours: 02:00 on the 5th in China gives the 4th.
 */
function dateClassFor(clock: Clock): DateConstructor {
  const now = () => Date.now() + clock.aheadMs;
  // Shifts the date from China's time zone, which this process has, to the device's.
  const local = (date: Date) => new Date(date.getTime() + (clock.utcOffsetMinutes - CHINA_UTC_OFFSET_MINUTES) * 60_000);
  return class DeviceDate extends Date {
    constructor(...given: [] | [number]) {
      // Without arguments, `Date` would take the time of this process and miss `aheadMs`, so the
      // device's time is passed explicitly.
      super(...((given.length ? given : [now()]) as [number]));
    }
    static override now = now;
    /**
     * JavaScript counts this offset in the opposite direction: 480 minutes ahead of UTC is -480.
     */
    override getTimezoneOffset(): number {
      return -clock.utcOffsetMinutes;
    }
    override getFullYear(): number {
      return local(this).getFullYear();
    }
    override getMonth(): number {
      return local(this).getMonth();
    }
    override getDate(): number {
      return local(this).getDate();
    }
    /**
     * Moves by whole days from the device's own date, which may differ from the process's. On the
     * 5th, `setDate(0)` goes back 5 days, to the last day of the month before.
     */
    override setDate(date: number): number {
      return this.setTime(this.getTime() + (date - this.getDate()) * DAY);
    }
  } as DateConstructor;
}

/** The app from a start until it's killed. */
type Run = { app: App; isKilled: boolean; appStateListeners: ((state: string) => void)[] };

/**
 * A device outlives the runs of its app: disk, secrets and clock stay when a run is killed, and
 * the next start creates a new app instance on top of them. Disk results and network replies pass
 * through `#replyLater`, which drops those of a killed run, so an old run can't go on working
 * beside a new one.
 */
export class Device {
  readonly name: string;
  readonly world: World;
  readonly clock: Clock = { aheadMs: 0, utcOffsetMinutes: CHINA_UTC_OFFSET_MINUTES };
  isOnline = true;
  isDiskFull = false;
  /**
   * For these times, -Infinity means never, so that comparisons with a recent time are false
   * without a special case.
   */
  writeFailedAt = -Infinity;
  networkFailedAt = -Infinity;
  unauthorizedAt = -Infinity;
  wasKilledBeforeSaving = false;
  truncatesNextRead = false;
  /** `request` is a part of the names of the requests that fail. */
  requestFailures: { request: string; outcome: RequestFailure; times: number }[] = [];
  /**
   * Counts replies of disk and network together. With 2, two replies still arrive and the third
   * kills the app instead.
   */
  repliesUntilKill = Infinity;
  run: Run | undefined;
  /**
   * Read when the device is created, so `bundleApps` has to be finished by then, not just before
   * `start`.
   */
  isUpToDate = !startFormer;
  onKill = () => {};

  readonly #disk = new DatabaseSync(':memory:');
  /** Holds only data that can be downloaded again. */
  readonly #cache = new DatabaseSync(':memory:');
  readonly #statements = new Map<DatabaseSync, Map<string, StatementSync>>();
  readonly #secrets = new Map<string, string>();
  /**
   * Belongs to the device, not to a run, so the disk work of a new run queues behind what the
   * killed one had requested.
   */
  #diskIsBusyUntil = 0;
  #snapshots: { at: number; rows: Row[]; secrets: [string, string][] }[] = [];

  constructor(world: World, name: string) {
    this.world = world;
    this.name = name;
    // The table has to exist before the app has ever run, because `clone` fills it right after
    // this constructor.
    this.#disk.exec('CREATE TABLE texts (key TEXT PRIMARY KEY NOT NULL, text TEXT NOT NULL)');
  }

  get hasFutureVersion(): boolean {
    return startFuture !== undefined && this.name !== 'phone';
  }

  get #newest(): Start {
    return (this.hasFutureVersion && startFuture) || startNewest;
  }

  get app(): App {
    return this.run!.app;
  }

  start(): void {
    // Modules and globals need the run before the app exists, so the object is created without
    // `app`, which is filled in below.
    const run = { isKilled: false, appStateListeners: [] } as unknown as Run;
    this.run = run;
    const start = this.isUpToDate ? this.#newest : startFormer!;
    run.app = start({ modules: this.#modules(run), globals: this.#globals(run) });
  }

  /**
   * Leaves the app killed, so a `start` has to follow. The disk stays as it is, and the newest
   * version then reads what the former one stored.
   */
  update(): void {
    if (this.isUpToDate) return;
    this.kill();
    this.isUpToDate = true;
  }

  kill(): void {
    if (this.run) {
      this.run.isKilled = true;
      // A refused write may still be waiting for its repetition. If it failed 60 seconds ago, the
      // kill can lose it; after 120 seconds, the app has had its chance, unless the disk is still
      // full.
      this.wasKilledBeforeSaving = this.isDiskFull || this.writeFailedAt > this.world.time.now - WRITE_RETRY_MS;
    }
    this.run = undefined;
    this.repliesUntilKill = Infinity;
    // Comes last, when the run is gone and the counter is reset, so a handler sees a device that
    // has stopped.
    this.onKill();
  }

  /**
   * Ends the faults but keeps the times of past failures, the clock and the running app.
   */
  recover(): void {
    Object.assign(this, {
      isOnline: true,
      isDiskFull: false,
      truncatesNextRead: false,
      requestFailures: [],
      repliesUntilKill: Infinity,
    });
  }

  takeSnapshot(): void {
    this.#snapshots.push({ at: this.world.time.now, rows: this.#rows(), secrets: [...this.#secrets] });
  }

  deleteSnapshots(): void {
    this.#snapshots = [];
  }

  /** Gives the time of the snapshot, if there is one. */
  restoreSnapshot(choice: number): number | undefined {
    // With 3 snapshots, a choice of 7 takes the one at index 1. Without snapshots, the index is
    // NaN, which finds nothing.
    const state = this.#snapshots[choice % this.#snapshots.length];
    if (!state) return undefined;
    // The old run has to end before its data is replaced, or its waiting writes would land in the
    // restored state.
    this.kill();
    this.#write(state.rows);
    this.#secrets.clear();
    for (const [key, text] of state.secrets) this.#secrets.set(key, text);
    return state.at;
  }

  /**
   * Copies what is stored and the version, but not the cache, clock, faults or snapshots, and the
   * copy isn't started. As it has the same name, the app gets the same Android id on it.
   */
  clone(): Device {
    const copy = new Device(this.world, this.name);
    copy.isUpToDate = this.isUpToDate;
    copy.#write(this.#rows());
    for (const [key, text] of this.#secrets) copy.#secrets.set(key, text);
    return copy;
  }

  #rows(): Row[] {
    return this.#disk.prepare('SELECT key, text FROM texts').all() as Row[];
  }

  #write(rows: readonly Row[]): void {
    this.#disk.exec('DELETE FROM texts');
    const insert = this.#disk.prepare('INSERT INTO texts VALUES (?, ?)');
    for (const { key, text } of rows) insert.run(key, text);
  }

  leaveAppBriefly(): void {
    for (const state of ['background', 'active'])
      for (const listener of this.run?.appStateListeners ?? []) listener(state);
  }

  /** Cuts a stored value in half, as a power failure during a write can do, and returns its key. */
  truncateStoredValue(random: number): string | undefined {
    const rows = this.#disk.prepare("SELECT key, text FROM texts WHERE key != '@privacy_consent'").all() as Row[];
    // `random` has to be below 1: with 3 rows, 0.99 gives the last one. If there are no rows,
    // nothing is changed and the result is undefined.
    const row = rows[Math.floor(random * rows.length)];
    if (row) this.#disk.prepare('UPDATE texts SET text = ? WHERE key = ?').run(firstHalf(row.text), row.key);
    return row?.key;
  }

  #replyLater(run: Run, delay: number, work: () => void): void {
    this.world.time.after(delay, () => {
      // Checked when the reply is due, as the app may have been killed since the request. Its
      // promise then stays open, and `work` never happens, so a waiting write doesn't reach the
      // disk.
      if (run.isKilled) return;
      this.repliesUntilKill -= 1;
      if (this.repliesUntilKill < 0) this.kill();
      else work();
    });
  }

  #modules(run: Run): Record<string, unknown> {
    const { world } = this;
    const read = <Result>(work: () => Result) => this.#queueDiskWork(run, work);
    const write = (work: () => unknown) =>
      this.#queueDiskWork(run, () => {
        // Depends on the disk when the write is due, not when it was requested. The error becomes
        // a rejected promise in `#queueDiskWork`.
        if (!this.isDiskFull) return work();
        this.writeFailedAt = world.time.now;
        throw new Error('database or disk is full');
      });
    return {
      react: {
        // These hooks work without rendering: effects run at once on each call, and a store is
        // just read, without subscribing to it.
        useEffect: (work: () => void) => work(),
        useSyncExternalStore: (_subscribe: unknown, get: () => unknown) => get(),
        useCallback: (work: unknown) => work,
        useDebugValue() {},
      },
      'react-native': {
        AccessibilityInfo: { isReduceMotionEnabled: async () => false, addEventListener() {} },
        AppState: {
          // Kept in the run, so that `leaveAppBriefly` doesn't call listeners of a killed app.
          addEventListener: (_event: string, listener: (state: string) => void) => run.appStateListeners.push(listener),
        },
      },
      '@react-navigation/native': {},
      expo: { requireOptionalNativeModule: () => null },
      'expo-constants': { expoConfig: PACKAGE },
      'expo-application': { getAndroidId: () => this.name, nativeApplicationVersion: PACKAGE.version },
      'expo-device': {},
      'expo-crypto': {
        getRandomBytes: (count: number) => Uint8Array.from({ length: count }, () => Math.floor(world.random() * 256)),
      },
      'expo-file-system': {
        Paths: { availableDiskSpace: Infinity, cache: { uri: 'cache' } },
        File: class {
          /**
           * Only the size is remembered, and a file exists as long as its size isn't 0.
           */
          size = 0;
          get exists() {
            return this.size > 0;
          }
          async write({ length }: Uint8Array) {
            this.size = length;
          }
          delete() {
            this.size = 0;
          }
        },
      },
      'expo-sqlite': {
        openDatabaseAsync: async (_name: string, _options?: object, folder?: string) => {
          // Only the folder decides which database is opened. Both belong to the device, so an app
          // that starts again finds its earlier rows.
          const file = folder ? this.#cache : this.#disk;
          return {
            execAsync: (sql: string) => write(() => file.exec(sql)),
            runAsync: (sql: string, values: string[]) => write(() => this.#prepare(file, sql).run(...values)),
            getAllAsync: (sql: string, values: string[]) =>
              read(() => this.#truncateOnce(this.#prepare(file, sql).all(...values) as Row[])),
            closeAsync: async () => {},
          };
        },
      },
      'expo-secure-store': {
        getItemAsync: (key: string) => read(() => this.#secrets.get(key) ?? null),
        setItemAsync: (key: string, text: string) => write(() => this.#secrets.set(key, text)),
        // Deleting goes through `write` too, so it fails on a full disk just as storing does.
        deleteItemAsync: (key: string) => write(() => this.#secrets.delete(key)),
      },
    };
  }

  #prepare(file: DatabaseSync, sql: string): StatementSync {
    const known = this.#statements.get(file) ?? new Map<string, StatementSync>();
    const statement = known.get(sql) ?? file.prepare(sql);
    this.#statements.set(file, known.set(sql, statement));
    return statement;
  }

  #truncateOnce(rows: Row[]): Row[] {
    // Waits for a row with text, so a read without one leaves the fault in place for a later read.
    // Only the result is cut; the disk keeps the whole text, unlike after `truncateStoredValue`.
    const torn = this.truncatesNextRead && rows.find(({ text }) => text);
    if (!torn) return rows;
    this.truncatesNextRead = false;
    return rows.map((row) => (row === torn ? { ...row, text: firstHalf(row.text) } : row));
  }

  #queueDiskWork<Result>(run: Run, work: () => Result): Promise<Result> {
    const { time, random } = this.world;
    // Work is never due before work that was requested earlier. At 100, with the disk busy until
    // 110 and a random 0.5, it is due at 120.
    this.#diskIsBusyUntil = Math.max(time.now, this.#diskIsBusyUntil) + random() * 20;
    return new Promise((resolve, reject) => {
      this.#replyLater(run, this.#diskIsBusyUntil - time.now, () => {
        try {
          resolve(work());
        } catch (error) {
          reject(error);
        }
      });
    });
  }

  #globals(run: Run): Record<(typeof GLOBALS)[number], unknown> {
    const { world } = this;
    const { time } = world;
    let measured = 0;
    let idleAt = 0;
    // Returns the function that stops the timer, which the app treats as the timer's id. A delay
    // of 0 becomes 1 ms.
    const timer = (work: () => void, delay = 0) =>
      time.after(Math.max(1, delay), () => {
        if (!run.isKilled) work();
      });
    const repeat = (work: () => void, delay: number) => {
      const timing = { stop: () => {} };
      const next = () => {
        timing.stop = timer(() => {
          // The next round is planned before the work, so that work which clears its own interval
          // stops that round. In the other order, it would stop only the round that has just run,
          // and the interval would go on.
          next();
          work();
        }, delay);
      };
      next();
      return () => timing.stop();
    };
    // Clearing a timer that was never set has to do nothing, so undefined is accepted.
    const callOff = (stop?: () => void) => stop?.();
    const say =
      (level: string) =>
      (...words: unknown[]) =>
        world.log(`      ${this.name} ${level}`, ...words.map((word) => (word instanceof Error ? word.message : word)));
    return {
      globalThis: {},
      Date: dateClassFor(this.clock),
      setTimeout: timer,
      clearTimeout: callOff,
      setInterval: repeat,
      clearInterval: callOff,
      // On Android, idle callbacks run in the order in which they were requested.
      requestIdleCallback(work: () => void, { timeout = 0 } = {}) {
        // `idleAt` never goes back. If the first callback is due at 800 and a second would be at
        // 50, the second waits until 800 as well.
        idleAt = Math.max(idleAt, time.now + world.random() * timeout);
        return timer(work, idleAt - time.now);
      },
      // Each call of `now` returns a slightly later time, so that the app pauses its long tasks at random places.
      performance: {
        // Stays within 20 ms of simulated time: at 1,000, it climbs by less than 2 with each call
        // and stops at 1,020.
        now: () => (measured = Math.min(Math.max(measured, time.now) + world.random() * 2, time.now + LONGEST_TASK_MS)),
      },
      fetch: (address: string, options: RequestInit) => this.#fetch(run, address, options),
      console: { log: say('says'), info: say('says'), warn: say('warns'), error: say('fails') },
      Math: Object.create(Math, { random: { value: () => world.random() } }),
    };
  }

  /**
   * A request takes two timed ways: it reaches the services after `wayThere`, and the app gets the
   * reply after a further `wayBack`. Either can fail, so the services may have stored a change
   * although the app sees an error or nothing at all.
   */
  #fetch(run: Run, address: string, { method = 'GET', headers, body, signal }: RequestInit = {}): Promise<unknown> {
    const { time, random, services } = this.world;
    const path = address.slice(ORIGIN.length);
    const name = nameOf(method, path, body);
    return new Promise((resolve, reject) => {
      const fail = () => reject(new TypeError('Network request failed'));
      // Aborting only ends the app's waiting. The request still goes on to the services, and its
      // later reply has no effect, since a promise settles once.
      signal?.addEventListener('abort', () => reject(new Error('Aborted')));
      // Synchronisation needs no static files, such as books and lessons.
      if (path.startsWith('/static')) return this.#replyLater(run, random() * 20, fail);
      const mishap = this.requestFailures.find(({ request, times }) => times > 0 && name.includes(request));
      if (!this.isOnline || mishap) this.networkFailedAt = time.now;
      // Returns before `times` is lowered, so a planned failure isn't used up while the device is
      // offline.
      if (!this.isOnline) return this.#replyLater(run, random() * 20, fail);
      if (mishap) mishap.times -= 1;
      const outcome = mishap?.outcome;
      this.world.log(`      ${this.name} asks`, name, outcome ?? '');
      // With 0.5 for each random number, a request that is slow takes 10 + 200 + 5,000 = 5,210 ms.
      // Later requests can overtake it.
      const wayThere = 10 + random() * 400 + random() * (outcome ? (MAX_DELAY_MS[outcome] ?? 0) : 0);
      const wayBack = 10 + random() * 400;
      // Some lost connections cause an error, others only a timeout.
      const causesError = random() < 0.7;

      // Uses the world's time directly, so a request that has been sent reaches the services even
      // if the app is killed or goes offline meanwhile.
      time.after(wayThere, async (): Promise<void> => {
        // Without an error, the promise stays open until the app aborts the request itself.
        if (outcome === 'is lost') return causesError ? this.#replyLater(run, wayBack, fail) : undefined;
        // 0 means that the services answer. With 401 or 500, they are never asked, so nothing
        // changes there.
        const status = outcome === 'gets 401' ? 401 : outcome === 'gets 500' ? 500 : 0;
        const reply = status
          ? { statusCode: status, body: '{"success":false,"message":"fault on demand"}' }
          : await services
              .inject({
                method: method as 'GET',
                url: address,
                headers: headers as Record<string, string>,
                payload: withoutNewFields(body as string),
              })
              .then(unpacked);
        this.#replyLater(run, wayBack, () => {
          // The services have done their work by now; only their reply is lost.
          if (outcome === 'gets no reply' || !this.isOnline) return causesError ? fail() : undefined;
          const whole = withoutNewFields(reply.body);
          const text = outcome === 'gets half a reply' ? firstHalf(whole) : whole;
          const { statusCode } = reply;
          if (statusCode === 401) this.unauthorizedAt = time.now;
          resolve({
            ok: statusCode < 300,
            status: statusCode,
            statusText: '',
            url: address,
            text: async () => text,
          });
        });
      });
    });
  }
}

/** `inject` leaves to the caller what `fetch` does by itself. */
const unpacked = ({ statusCode, headers, rawPayload, body }: LightMyRequestResponse) => ({
  statusCode,
  body: headers['content-encoding'] === 'gzip' ? gunzipSync(rawPayload).toString() : body,
});

const NEW_FIELDS = [
  /"(?:version|lastUploadVersion|confirmedVersion)":\d+,?/g,
  /"isFirstSync":\w+,?/g,
  /"baseVersions":\[[\d,]*\],?/g,
  /"learningTimeSpans":\{[^}]*\},?/g,
];

/**
 * Works in both directions, on what the app sends and on what it receives. Each pattern removes
 * the comma after its field, so a field at the end leaves the one before it: `{"a":1,"version":2}`
 * becomes `{"a":1,}`, and the last replacement makes it `{"a":1}`.
 */
const withoutNewFields = <Body extends string | undefined>(body: Body): Body =>
  servicesKnowVersions || body === undefined
    ? body
    : (NEW_FIELDS.reduce<string>((text, mark) => text.replace(mark, ''), body).replace(/,\}$/, '}') as Body);

/**
 * An odd length is rounded down: "abcde" gives "ab".
 */
const firstHalf = (text: string) => text.slice(0, text.length / 2);

/** Names a request, for example "syncMistakes", "login-with-code" or "PUT file". */
function nameOf(method: string, path: string, body: unknown): string {
  if (path.startsWith('/files')) return `${method} file`;
  // Finds the action only if it is the first field of the body. Otherwise the last part of the
  // path is the name, which `requestFailures` are compared with.
  const action = /^\{"action":"(\w+)"/.exec(String(body))?.[1];
  return action ?? path.split('/').at(-1) ?? path;
}
