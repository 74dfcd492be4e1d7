/*
 * Damages real SQLite files and checks what the key-value store still finds after a restart. The
 * mocks lead Expo's file and database calls to a temporary folder, `disk.folder`, which stands for
 * one phone's storage. A test fills a store, overwrites part of a page and calls `start()`, which
 * goes on with a copy of that folder and freshly loaded modules. `disk.isFull` makes the mocks
 * refuse work as a full device would.
 */
import * as fs from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { afterAll, expect, it, vi } from 'vitest';
import { OWNER_KEY } from './ownerKey';

/** The device is full while it has one of these files. */
const disk = vi.hoisted(() => ({
  folder: '',
  get isFull(): boolean {
    return ['cache/reserve', 'photos'].some((name) => fs.existsSync(join(disk.folder, name)));
  },
}));
vi.mock('expo-file-system', () => ({
  Paths: {
    cache: { uri: 'cache' },
    document: { uri: 'documents' },
    // 0 is below the repair's reserve of 2,000,000 bytes and 1e9 far above it, so the two files
    // alone decide whether it has to make room.
    get availableDiskSpace() {
      return disk.isFull ? 0 : 1e9;
    },
  },
  File: class {
    path: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.path = join(disk.folder, ...parts.map((part) => (typeof part === 'string' ? part : part.uri)));
    }
    get exists() {
      return fs.existsSync(this.path);
    }
    get size() {
      return fs.statSync(this.path).size;
    }
    async write(text: string) {
      fs.writeFileSync(this.path, text);
    }
    async move({ path }: { path: string }) {
      fs.renameSync(this.path, path);
    }
    delete() {
      fs.rmSync(this.path);
    }
  },
}));
vi.mock('expo-sqlite', () => ({
  async openDatabaseAsync(name: string, _options: object, folder = 'documents/SQLite') {
    const database = new DatabaseSync(join(disk.folder, folder, name));
    return {
      execAsync: async (sql: string) => database.exec(sql),
      async getAllAsync(sql: string, values: string[]) {
        // The wording matters: the repair takes this message on a full device for a refusal and
        // stops, where another error would make it skip rows as unreadable.
        if (disk.isFull && name === 'aside.db') throw new Error('disk I/O error');
        return database.prepare(sql).all(...values);
      },
      async runAsync(sql: string, values: string[]) {
        if (disk.isFull) throw new Error('database or disk is full');
        return database.prepare(sql).run(...values);
      },
      closeAsync: async () => database.close(),
    };
  },
}));

const PAGE_BYTES = 4096;
const KEYS = Array.from({ length: 1000 }, (_, at) => `row ${at}`);
/**
 * 140 characters, so fewer than 30 rows fit on a page and losing one page leaves well over 900 of
 * the 1000.
 */
const TEXT = 'learned'.repeat(20);

const all = fs.mkdtempSync(join(tmpdir(), 'damaged-'));
afterAll(() => fs.rmSync(all, { recursive: true }));

/** Starts the app with a copy of its files, as a crash would leave them. */
async function start() {
  const folder = fs.mkdtempSync(join(all, 'phone-'));
  // The earlier store still has its database open in the old folder, so its log is copied as it
  // stands, without the tidying up of a proper close.
  if (disk.folder) fs.cpSync(disk.folder, folder, { recursive: true });
  disk.folder = folder;
  // Without this, the import would return the same store with its open connection and its memory
  // of the last run.
  vi.resetModules();
  return (await import('./keyValueStore.ts')).keyValueStore;
}

const pathOfWork = () => join(disk.folder, 'documents/SQLite/lexivo.db');

function damage(page: number): void {
  const file = fs.openSync(pathOfWork(), 'r+');
  // Pages count from 1, so page 3 starts at byte 8192. The 200 bytes overwrite the page's header,
  // and on page 1 the file's own header too.
  fs.writeSync(file, Buffer.alloc(200, 77), 0, 200, (page - 1) * PAGE_BYTES);
  fs.closeSync(file);
}

/** The first page of a table or index, and the middle page of the database file. */
function pagesOf(name: string): { root: number; middle: number } {
  const database = new DatabaseSync(pathOfWork());
  // Moves all changes from the log into the file. Otherwise SQLite could read an intact page from
  // the log and never meet the damage.
  database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
  const { rootpage } = database.prepare('SELECT rootpage FROM sqlite_schema WHERE name = ?').get(name)!;
  const { page_count: count } = database.prepare('PRAGMA page_count').get()!;
  database.close();
  return { root: Number(rootpage), middle: Math.floor(Number(count) / 2) };
}

async function fill() {
  disk.folder = '';
  const store = await start();
  // SQLite creates a missing database file but not its folder, so both folders have to be there
  // before the first write.
  for (const folder of ['cache', 'documents/SQLite']) fs.mkdirSync(join(disk.folder, folder), { recursive: true });
  // Written first and together, so both texts lie on the same page and a single damage can destroy
  // them.
  await store.setMany([OWNER_KEY, `${OWNER_KEY}_copy`].map((key) => [key, '"anna"']));
  for (const key of KEYS) await store.set(key, TEXT);
  return store;
}

/** The page with the given text. */
function pageWith(text: string): number {
  pagesOf('texts'); // brings all changes into the file
  // For example, byte 9000 lies on page 3: 9000 / 4096 is 2 when rounded down, plus 1.
  return Math.floor(fs.readFileSync(pathOfWork()).indexOf(text) / PAGE_BYTES) + 1;
}

// The last number is how many texts must survive: all without the index, since the repair reads
// the table by `rowid`, and perhaps none without the head.
it.each([
  ['its index', () => pagesOf('sqlite_autoindex_texts_1').root, 1000],
  ['one page of texts', () => pagesOf('texts').middle, 900],
  ['its head', () => 1, 0],
])(
  'of a database that is damaged in %s, whatever can be read is there after the next start',
  async (_, page, least) => {
    await fill();
    damage(page());
    // This run may fail on the damage. What counts is the state after the following start.
    await (await start()).getMany(KEYS).catch(() => {});
    const store = await start();
    const kept = (await store.getMany(KEYS)).filter((text) => text === TEXT).length;
    expect(kept).toBeGreaterThanOrEqual(least);
    await store.set('new', 'work');
    expect(await (await start()).get('new')).toBe('work');
    // A mark left in the cache would set the new database aside again, and a leftover `aside.db`
    // would be copied again at each start.
    expect(fs.readdirSync(join(disk.folder, 'cache'))).toEqual([]);
    expect(fs.readdirSync(join(disk.folder, 'documents/SQLite')).filter((name) => name.startsWith('aside'))).toEqual(
      [],
    );
  },
);

it('a full device makes room for the repair, or does it when there is room', async () => {
  await fill();
  damage(pagesOf('texts').middle);
  for (const name of ['cache/reserve', 'photos']) fs.writeFileSync(join(disk.folder, name), '');
  await (await start()).getMany(KEYS).catch(() => {});
  // Even without the reserve, the photos keep the device full. The repair has to fail here and
  // leave the old rows for a later start.
  await expect((await start()).getMany(KEYS)).rejects.toThrow('disk');
  fs.rmSync(join(disk.folder, 'photos'));
  // Now the reserve alone fills the device, so the repair succeeds only if it deletes it.
  fs.writeFileSync(join(disk.folder, 'cache/reserve'), '');
  const store = await start();
  expect((await store.getMany(KEYS)).filter((text) => text === TEXT).length).toBeGreaterThanOrEqual(900);
});

it('after both texts with the name of the owner were lost, there is still an owner', async () => {
  await fill();
  damage(pageWith('"anna"'));
  await (await start()).getMany(KEYS).catch(() => {});
  const store = await start();
  // The repair adds an empty owner when no owner's row could be read; the copy stays lost. The
  // last row lies on another page and survives.
  expect(await store.getMany([OWNER_KEY, `${OWNER_KEY}_copy`, KEYS.at(-1)!])).toEqual(['', null, TEXT]);
});

it('a damage that shows in the middle of a run is mended at the next start', async () => {
  const store = await fill();
  damage(pagesOf('sqlite_autoindex_texts_1').root);
  await expect(store.getMany(KEYS)).rejects.toThrow('malformed');
  await expect(store.set('row 1', 'new')).rejects.toThrow('malformed');
  // The old text shows that the rejected write changed nothing.
  expect(await (await start()).get('row 1')).toBe(TEXT);
});

it('whoever finds nothing else in a damaged database has a new one at once', async () => {
  await fill();
  // SQLite reaches each row through the table's root page, so no text can be saved.
  damage(pagesOf('texts').root);
  const store = await start();
  expect(await store.get('unknown')).toBeNull();
  expect(await store.get('row 1')).toBeNull();
  await store.set('new', 'work');
  expect(await store.get('new')).toBe('work');
});
