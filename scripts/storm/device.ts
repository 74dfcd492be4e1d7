import { DatabaseSync, type StatementSync } from 'node:sqlite';
import { settings } from '../../services/config.ts';
import { DAY } from '../../src/app/values/days.ts';
import { bundleApp, NEWEST, type App } from './appCode.ts';
import type { World } from './world.ts';

// A phone or tablet: the app's own code on it, and everything that the device's makers bring along, with the troubles
// that these have. The disk, the network and all waiting go by the storm's time.

/** What becomes of a request that goes wrong. */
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

/** The longest delay of such a request, in ms. A slow one still comes within the app's time limit. */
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
  /** A folder with an earlier version of the app, with which the devices begin. */
  from?: string;
  /** Every entry of a collection is written by itself, however short the list is. */
  writesRows?: boolean;
  /** Tablet and laptop have a version of the app that comes later than the phone's. */
  hasLater?: boolean;
  /** The services keep no marks, by which an exchange knows what a device has (see `Exchange`). */
  hasPlainServices?: boolean;
};

type Change = [place: RegExp, instead: string];

const WRITE_ROWS: Change[] = [[/(SHORT_LIST_CHARACTERS = )[\d_]+/, '$10']];

/** Gives the later version one more way to practise, setting, value of a setting, and field of each entry. */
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
/** Without marks nobody can tell a device from a copy of it. */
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

/** To be done before any device starts. */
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

/** After so long, in ms, an app has tried again to save what its disk had refused. */
export const SECOND_TRY = 90_000;

/** How long the app may work without a pause, in ms. */
const LONGEST_WORK = 20;

/** In minutes before UTC: that of everybody in China. */
const CHINA = 480;

/** What the device takes for the time: `ahead` of the true one, in ms, and `zone` minutes before UTC. */
export type Clock = { ahead: number; zone: number };

/** Dates by a device's clock. */
function dateBy(clock: Clock): DateConstructor {
  const now = () => Date.now() + clock.ahead;
  /** The same moment in the device's time zone: `Date` itself reads it in China's, which the process has. */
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
  /** Refuses every write. */
  isFull = false;
  refusedAt = -Infinity;
  /** When the network last kept one of its requests from going well. */
  disturbedAt = -Infinity;
  /** When the services said last that its learner's session has ended. */
  signedOutAt = -Infinity;
  /** The last run has ended with something that the disk had refused. */
  endedBehind = false;
  /** The next value that is read comes in half. */
  tearsNext = false;
  /** What the next requests that have this text in their name come to. */
  mishaps: { request: string; outcome: Mishap; times: number }[] = [];
  /** The app is killed after so many more answers of disk and network. */
  killAfter = Infinity;
  run: Run | undefined;
  /** The newest version of the app is on it. */
  isUpToDate = !startFormer;
  onKill = () => {};

  readonly #disk = new DatabaseSync(':memory:');
  /** Copies of what can be fetched again. */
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

  /** Whether this device has the later one of two versions that are in use at the same time. */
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

  /** The next start is one of the newest version. */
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

  /** Nothing goes wrong any more. */
  recover(): void {
    Object.assign(this, { isOnline: true, isFull: false, tearsNext: false, mishaps: [], killAfter: Infinity });
  }

  /** The disk as it is now, for `fallBack`. */
  remember(): void {
    this.#earlier.push({ at: this.world.time.now, rows: this.#rows(), secrets: [...this.#secrets] });
  }

  forgetEarlier(): void {
    this.#earlier = [];
  }

  /**
   * The disk is as it was at an earlier step: after a power failure, or from a backup. Gives that moment, or undefined when
   * there was none.
   */
  fallBack(choice: number): number | undefined {
    const state = this.#earlier[choice % this.#earlier.length];
    if (!state) return undefined;
    this.kill();
    this.#write(state.rows);
    this.#secrets.clear();
    for (const [key, text] of state.secrets) this.#secrets.set(key, text);
    return state.at;
  }

  /** Another device with the same name and all that is on this one. */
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

  /** The power fails while the disk writes: half of a value is left. */
  damage(random: number): string | undefined {
    const rows = this.#disk.prepare("SELECT key, text FROM texts WHERE key != '@privacy_consent'").all() as Row[];
    const row = rows[Math.floor(random * rows.length)];
    if (row) this.#disk.prepare('UPDATE texts SET text = ? WHERE key = ?').run(half(row.text), row.key);
    return row?.key;
  }

  /** Something answers the app, unless it's dead by then. */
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

  /** The disk does one thing after the other, and each of them wholly or not at all. */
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
      // Idle callbacks run in the order in which they were asked for. As on Android, a timeout brings none of them forward.
      requestIdleCallback(work: () => void, { timeout = 0 } = {}) {
        idleAt = Math.max(idleAt, time.now + world.random() * timeout);
        return timer(work, idleAt - time.now);
      },
      // Each look at this clock lets some time pass, so that long work is cut into slices at different places.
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
      // Books and lessons aren't served in a storm.
      if (path.startsWith('/static')) return this.#answer(run, random() * 20, fail);
      const mishap = this.mishaps.find(({ request, times }) => times > 0 && name.includes(request));
      if (!this.isOnline || mishap) this.disturbedAt = time.now;
      if (!this.isOnline) return this.#answer(run, random() * 20, fail);
      if (mishap) mishap.times -= 1;
      const outcome = mishap?.outcome;
      this.world.note(`      ${this.name} asks`, name, outcome ?? '');
      const wayThere = 10 + random() * 400 + random() * (outcome ? (DELAYS[outcome] ?? 0) : 0);
      const wayBack = 10 + random() * 400;
      // The app notices some lost connections, and others only by its time limit.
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

/** Drops the fields that earlier services don't know: marks, and the times at which somebody has studied. */
const withoutMarks = <Body extends string | undefined>(body: Body): Body =>
  hasMarks || body === undefined
    ? body
    : (MARKS.reduce<string>((text, mark) => text.replace(mark, ''), body).replace(/,\}$/, '}') as Body);

const half = (text: string) => text.slice(0, text.length / 2);

/** "syncMistakes", "login-with-code", "PUT file". */
function nameOf(method: string, path: string, body: unknown): string {
  if (path.startsWith('/files')) return `${method} file`;
  const action = /^\{"action":"(\w+)"/.exec(String(body))?.[1];
  return action ?? path.split('/').at(-1) ?? path;
}
