import { DatabaseSync, type StatementSync } from 'node:sqlite';
import { settings } from '../../services/config.ts';
import { DAY } from '../../src/app/values/days.ts';
import { bundleApp, NEWEST, type App } from './appCode.ts';
import type { World } from './world.ts';

// A simulated phone or tablet. It runs the app's own code, and its disk, network and timers follow simulated time.

/** How a request can fail. */
export type Mishap =
  'is slow' | 'is late' | 'is lost' | 'gets no reply' | 'gets half a reply' | 'gets 401' | 'gets 500';

export const MISHAPS: readonly Mishap[] = [
  'is slow',
  'is late',
  'is lost',
  'gets no reply',
  'gets half a reply',
  'gets 401',
  'gets 500',
];

/** The longest extra delay of a request, in ms. The app still waits for a slow one, but perhaps not for a late one. */
const DELAYS: Partial<Record<Mishap, number>> = { 'is slow': 10_000, 'is late': 300_000 };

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
  /** The folder with an earlier version of the app, which the devices have at first. */
  from?: string;
  /** Whether every list is stored entry by entry, which the app otherwise does only with long lists. */
  writesRows?: boolean;
  /** Whether tablet and laptop have a later version of the app than the phone. */
  hasLater?: boolean;
  /**
   * Whether the services ignore marks, the version numbers of synchronised data (see src/data/collections/README.md).
   */
  hasPlainServices?: boolean;
};

type Change = [place: RegExp, instead: string];

const WRITE_ROWS: Change[] = [[/(SHORT_LIST_CHARACTERS = )[\d_]+/, '$10']];

/** Makes the later version from the app's code: one more practice mode, setting, value of a setting, and field. */
const LATER: Change[] = [
  [/IS_LATER = false/, 'IS_LATER = true'],
  [/(PROGRESS_TYPES = \[[^\]]*)/, "$1, 'recite'"],
  [/homeReadingTargetMinutes: \d+,/, "$& paper: '',"],
  [/oneOf\('default', 'default', 'glass'/, "$&, 'cloud'"],
  ...['mistakeFrom', 'learningRecordFrom', 'favoriteFrom', 'masteredFrom'].map((make): Change => [
    new RegExp(`(function ${make}\\b[^]*?\\b(?:addedAt|masteredAt): [^,]*,)`),
    "$1 mood: 'new',",
  ]),
];

type Start = Awaited<ReturnType<typeof bundleApp>>;
let startNewest: Start;
let startFormer: Start | undefined;
let startLater: Start | undefined;
/** Whether the services give each device's data a version number (mark), by which they notice a disk that was reset. */
export let hasMarks = true;

async function bundleChanged(changes: readonly Change[]): Promise<Start> {
  const missing = new Set(changes);
  const start = await bundleApp(NEWEST, GLOBALS, (code) =>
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

/** Bundles all versions of the app that the devices need. Has to end before a device starts. */
export async function bundleApps({ from, writesRows, hasLater, hasPlainServices }: Builds): Promise<void> {
  const changes = writesRows ? WRITE_ROWS : [];
  startNewest = await bundleChanged(changes);
  if (hasLater) startLater = await bundleChanged([...changes, ...LATER]);
  if (from) startFormer = await bundleApp(from, GLOBALS);
  hasMarks = !hasPlainServices;
}

const ORIGIN = 'http://127.0.0.1:1';
const PACKAGE = {
  name: 'Lexivo',
  version: '1.0.0',
  extra: JSON.parse(JSON.stringify(settings).replaceAll('{services}', ORIGIN)),
};

type Row = { key: string; text: string };

/** Within this time, in ms, the app tries again to save what a full disk has refused. */
export const SECOND_TRY = 90_000;

/** How long the app may work without a pause, in ms. */
const LONGEST_WORK = 20;

/** China's time zone: so many minutes ahead of UTC. */
const CHINA = 480;

/** A device's clock: it's `ahead` ms fast, and its time zone is `zone` minutes ahead of UTC. */
export type Clock = { ahead: number; zone: number };

/** Makes a `Date` class that follows the device's clock and time zone. */
function dateBy(clock: Clock): DateConstructor {
  const now = () => Date.now() + clock.ahead;
  /** Shifts a date from China's time zone, which this process has, to the device's. */
  const local = (date: Date) => new Date(date.getTime() + (clock.zone - CHINA) * 60_000);
  return class DeviceDate extends Date {
    constructor(...given: [] | [number]) {
      super(...((given.length ? given : [now()]) as [number]));
    }
    static override now = now;
    override getTimezoneOffset(): number {
      return -clock.zone;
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
    override setDate(date: number): number {
      return this.setTime(this.getTime() + (date - this.getDate()) * DAY);
    }
  } as DateConstructor;
}

/** One run of the app, from its start until it's killed. */
type Run = { app: App; isKilled: boolean; leaves: ((state: string) => void)[] };

export class Device {
  readonly name: string;
  readonly world: World;
  readonly clock: Clock = { ahead: 0, zone: CHINA };
  isOnline = true;
  /** Whether the disk is full, so that every write fails. */
  isFull = false;
  refusedAt = -Infinity;
  /** When the network last delayed or broke a request of this device. */
  disturbedAt = -Infinity;
  /** When a request was last answered with 401, since the learner's session had ended. */
  signedOutAt = -Infinity;
  /** Whether the app was killed while changes were still unsaved because the disk had been full. */
  endedBehind = false;
  /** Whether the next value that the app reads is cut in half. */
  tearsNext = false;
  /** The next failures: `outcome` happens to the next `times` requests whose name contains `request`. */
  mishaps: { request: string; outcome: Mishap; times: number }[] = [];
  /** After so many more replies from disk and network, the app is killed. */
  killAfter = Infinity;
  run: Run | undefined;
  /** Whether the device has the newest version of the app. */
  isUpToDate = !startFormer;
  onKill = () => {};

  readonly #disk = new DatabaseSync(':memory:');
  /** The database for what can be downloaded again. */
  readonly #cache = new DatabaseSync(':memory:');
  readonly #statements = new Map<DatabaseSync, Map<string, StatementSync>>();
  readonly #secrets = new Map<string, string>();
  #diskIsBusyUntil = 0;
  #earlier: { at: number; rows: Row[]; secrets: [string, string][] }[] = [];

  constructor(world: World, name: string) {
    this.world = world;
    this.name = name;
    this.#disk.exec('CREATE TABLE texts (key TEXT PRIMARY KEY NOT NULL, text TEXT NOT NULL)');
  }

  /** Whether this device has the newer version of the app while other devices may still have the older version. */
  get isLater(): boolean {
    return startLater !== undefined && this.name !== 'phone';
  }

  get #newest(): Start {
    return (this.isLater && startLater) || startNewest;
  }

  get app(): App {
    return this.run!.app;
  }

  start(): void {
    const run = { isKilled: false, leaves: [] } as unknown as Run;
    this.run = run;
    const start = this.isUpToDate ? this.#newest : startFormer!;
    run.app = start({ modules: this.#modules(run), globals: this.#globals(run) });
  }

  /** Installs the newest version of the app, which runs from the next start on. */
  update(): void {
    if (this.isUpToDate) return;
    this.kill();
    this.isUpToDate = true;
  }

  kill(): void {
    if (this.run) {
      this.run.isKilled = true;
      this.endedBehind = this.isFull || this.refusedAt > this.world.time.now - SECOND_TRY;
    }
    this.run = undefined;
    this.killAfter = Infinity;
    this.onKill();
  }

  /** Ends all failures of disk and network. */
  recover(): void {
    Object.assign(this, { isOnline: true, isFull: false, tearsNext: false, mishaps: [], killAfter: Infinity });
  }

  /** Takes a snapshot of the disk, for `fallBack`. */
  remember(): void {
    this.#earlier.push({ at: this.world.time.now, rows: this.#rows(), secrets: [...this.#secrets] });
  }

  forgetEarlier(): void {
    this.#earlier = [];
  }

  /** Resets the disk to an earlier snapshot, as after a power failure. Gives the snapshot's time, if there is one. */
  fallBack(choice: number): number | undefined {
    const state = this.#earlier[choice % this.#earlier.length];
    if (!state) return undefined;
    this.kill();
    this.#write(state.rows);
    this.#secrets.clear();
    for (const [key, text] of state.secrets) this.#secrets.set(key, text);
    return state.at;
  }

  /** Makes another device with the same name and the same data. */
  copy(): Device {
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

  /** The learner looks at another app for a moment. */
  leaveScreen(): void {
    for (const state of ['background', 'active']) for (const listener of this.run?.leaves ?? []) listener(state);
  }

  /** Cuts a stored value in half, as a power failure during a write does. Gives its key. */
  damage(random: number): string | undefined {
    const rows = this.#disk.prepare("SELECT key, text FROM texts WHERE key != '@privacy_consent'").all() as Row[];
    const row = rows[Math.floor(random * rows.length)];
    if (row) this.#disk.prepare('UPDATE texts SET text = ? WHERE key = ?').run(half(row.text), row.key);
    return row?.key;
  }

  /** Delivers a reply of the disk or the network, unless the app was killed meanwhile. */
  #answer(run: Run, delay: number, work: () => void): void {
    this.world.time.after(delay, () => {
      if (run.isKilled) return;
      this.killAfter -= 1;
      if (this.killAfter < 0) this.kill();
      else work();
    });
  }

  #modules(run: Run): Record<string, unknown> {
    const { world } = this;
    const read = <Result>(work: () => Result) => this.#useDisk(run, work);
    const write = (work: () => unknown) =>
      this.#useDisk(run, () => {
        if (!this.isFull) return work();
        this.refusedAt = world.time.now;
        throw new Error('database or disk is full');
      });
    return {
      react: {
        useEffect: (work: () => void) => work(),
        useSyncExternalStore: (_subscribe: unknown, get: () => unknown) => get(),
        useCallback: (work: unknown) => work,
        useDebugValue() {},
      },
      'react-native': {
        AccessibilityInfo: { isReduceMotionEnabled: async () => false, addEventListener() {} },
        AppState: {
          addEventListener: (_event: string, listener: (state: string) => void) => run.leaves.push(listener),
        },
      },
      '@react-navigation/native': {},
      'expo-constants': { expoConfig: PACKAGE },
      'expo-application': { getAndroidId: () => this.name, nativeApplicationVersion: PACKAGE.version },
      'expo-device': {},
      'expo-crypto': {
        getRandomBytes: (count: number) => Uint8Array.from({ length: count }, () => Math.floor(world.random() * 256)),
      },
      'expo-file-system': {
        Paths: { availableDiskSpace: Infinity, cache: { uri: 'cache' } },
        File: class {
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
          const file = folder ? this.#cache : this.#disk;
          return {
            execAsync: (sql: string) => write(() => file.exec(sql)),
            runAsync: (sql: string, values: string[]) => write(() => this.#prepare(file, sql).run(...values)),
            getAllAsync: (sql: string, values: string[]) =>
              read(() => this.#tear(this.#prepare(file, sql).all(...values) as Row[])),
            closeAsync: async () => {},
          };
        },
      },
      'expo-secure-store': {
        getItemAsync: (key: string) => read(() => this.#secrets.get(key) ?? null),
        setItemAsync: (key: string, text: string) => write(() => this.#secrets.set(key, text)),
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

  #tear(rows: Row[]): Row[] {
    const torn = this.tearsNext && rows.find(({ text }) => text);
    if (!torn) return rows;
    this.tearsNext = false;
    return rows.map((row) => (row === torn ? { ...row, text: half(row.text) } : row));
  }

  /** Runs one disk operation after the other. Each succeeds or fails as a whole. */
  #useDisk<Result>(run: Run, work: () => Result): Promise<Result> {
    const { time, random } = this.world;
    this.#diskIsBusyUntil = Math.max(time.now, this.#diskIsBusyUntil) + random() * 20;
    return new Promise((resolve, reject) => {
      this.#answer(run, this.#diskIsBusyUntil - time.now, () => {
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
    const timer = (work: () => void, delay = 0) =>
      time.after(Math.max(1, delay), () => {
        if (!run.isKilled) work();
      });
    const repeat = (work: () => void, delay: number) => {
      const timing = { stop: () => {} };
      const next = () => {
        timing.stop = timer(() => {
          next();
          work();
        }, delay);
      };
      next();
      return () => timing.stop();
    };
    const callOff = (stop?: () => void) => stop?.();
    const say =
      (level: string) =>
      (...words: unknown[]) =>
        world.note(
          `      ${this.name} ${level}`,
          ...words.map((word) => (word instanceof Error ? word.message : word)),
        );
    return {
      globalThis: {},
      Date: dateBy(this.clock),
      setTimeout: timer,
      clearTimeout: callOff,
      setInterval: repeat,
      clearInterval: callOff,
      // As on Android, idle callbacks run in the order of their requests, whatever their timeouts are.
      requestIdleCallback(work: () => void, { timeout = 0 } = {}) {
        idleAt = Math.max(idleAt, time.now + world.random() * timeout);
        return timer(work, idleAt - time.now);
      },
      // This clock advances a little at each call, so that the app interrupts its long tasks at varying places.
      performance: {
        now: () => (measured = Math.min(Math.max(measured, time.now) + world.random() * 2, time.now + LONGEST_WORK)),
      },
      fetch: (address: string, options: RequestInit) => this.#fetch(run, address, options),
      console: { log: say('says'), info: say('says'), warn: say('warns'), error: say('fails') },
      Math: Object.create(Math, { random: { value: () => world.random() } }),
    };
  }

  #fetch(run: Run, address: string, { method = 'GET', headers, body, signal }: RequestInit = {}): Promise<unknown> {
    const { time, random, services } = this.world;
    const path = address.slice(ORIGIN.length);
    const name = nameOf(method, path, body);
    return new Promise((resolve, reject) => {
      const fail = () => reject(new TypeError('Network request failed'));
      signal?.addEventListener('abort', () => reject(new Error('Aborted')));
      // Requests for books and lessons fail, since the random tests of synchronisation don't need them.
      if (path.startsWith('/static')) return this.#answer(run, random() * 20, fail);
      const mishap = this.mishaps.find(({ request, times }) => times > 0 && name.includes(request));
      if (!this.isOnline || mishap) this.disturbedAt = time.now;
      if (!this.isOnline) return this.#answer(run, random() * 20, fail);
      if (mishap) mishap.times -= 1;
      const outcome = mishap?.outcome;
      this.world.note(`      ${this.name} asks`, name, outcome ?? '');
      const wayThere = 10 + random() * 400 + random() * (outcome ? (DELAYS[outcome] ?? 0) : 0);
      const wayBack = 10 + random() * 400;
      // Some lost connections fail with an error; others give no answer until the app's timeout.
      const isNoticed = random() < 0.7;

      time.after(wayThere, async (): Promise<void> => {
        if (outcome === 'is lost') return isNoticed ? this.#answer(run, wayBack, fail) : undefined;
        const status = outcome === 'gets 401' ? 401 : outcome === 'gets 500' ? 500 : 0;
        const reply = status
          ? { statusCode: status, body: '{"success":false,"message":"fault on demand"}' }
          : await services.inject({
              method: method as 'GET',
              url: address,
              headers: headers as Record<string, string>,
              payload: withoutMarks(body as string),
            });
        this.#answer(run, wayBack, () => {
          if (outcome === 'gets no reply' || !this.isOnline) return isNoticed ? fail() : undefined;
          const whole = withoutMarks(reply.body);
          const text = outcome === 'gets half a reply' ? half(whole) : whole;
          const { statusCode } = reply;
          if (statusCode === 401) this.signedOutAt = time.now;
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

const MARKS = [
  /"(?:mark|sentSince|agreedOn)":\d+,?/g,
  /"isFirstMeeting":\w+,?/g,
  /"builtOn":\[[\d,]*\],?/g,
  /"(?:learningTimeSpans|spans)":\{[^}]*\},?/g,
];

/** Drops the fields that earlier services don't know, such as version numbers and times of study. */
const withoutMarks = <Body extends string | undefined>(body: Body): Body =>
  hasMarks || body === undefined
    ? body
    : (MARKS.reduce<string>((text, mark) => text.replace(mark, ''), body).replace(/,\}$/, '}') as Body);

const half = (text: string) => text.slice(0, text.length / 2);

/** Names a request: "syncMistakes", "login-with-code" or "PUT file". */
function nameOf(method: string, path: string, body: unknown): string {
  if (path.startsWith('/files')) return `${method} file`;
  const action = /^\{"action":"(\w+)"/.exec(String(body))?.[1];
  return action ?? path.split('/').at(-1) ?? path;
}
