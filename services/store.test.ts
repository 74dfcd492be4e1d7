import { spawnSync } from 'node:child_process';
import {
  chmodSync,
  chownSync,
  closeSync,
  copyFileSync,
  existsSync,
  globSync,
  mkdtempSync,
  openSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
  writeSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { expect, onTestFinished, test, vi } from 'vitest';
import { startServices } from './main.ts';
import { openStore } from './store.ts';
import { Device } from './testDevice.ts';

/** These scripts may look through whole tables, since no learner waits for them. */
const benchmarks = ['computerRoom.ts', 'schoolDay.ts', 'siege.ts'];

test('nobody waits while a whole table is looked through', () => {
  const { sql, close } = openStore(':memory:');
  const files = globSync('**/*.ts', { cwd: import.meta.dirname, exclude: [...benchmarks, '**/*.test.ts'] });
  const statements = files.flatMap((file) => {
    const text = readFileSync(join(import.meta.dirname, file), 'utf8');
    return [...text.matchAll(/\.(?:run|get|all|iterate)`([^`]+)`/g)].map(([, statement]) => ({ file, statement }));
  });
  expect(statements.length).toBeGreaterThan(90);
  // In SQLite's query plan, "SCAN" means that a statement reads a whole table.
  const whole = statements.flatMap(({ file, statement }) => {
    const parts = `EXPLAIN QUERY PLAN ${statement}`.split(/\$\{(?:[^{}]|\{[^{}]*\})*\}/);
    const plan = sql.all(Object.assign(parts, { raw: parts }), ...parts.slice(1).map(() => null));
    return plan.flatMap(({ detail }) => {
      const [, table] = /^SCAN (\w+)(?!.* VIRTUAL TABLE)/.exec(String(detail)) ?? [];
      return table ? [`${file.replaceAll('\\', '/')}: ${table}`] : [];
    });
  });
  close();
  expect(whole.toSorted()).toEqual([
    'accounts.ts: deletedAccounts', // at the start, and for whoever deletes an account
    'accounts.ts: deletions', // of the last two minutes
    'collections.ts: cloudCopies', // at the start
    'leaderboard.ts: cloudCopies', // the ranking shows the whole school
    'limits.ts: tries', // for whoever sets a password
    'packs.ts: packBaseCounts', // after a change only
    'packs.ts: packLearners',
    'smsCodes.ts: codes', // of one day
  ]);
});

test('a deleted account takes all rows about its learner along', () => {
  const { sql, close } = openStore(':memory:');
  const exceptions = sql.all`SELECT tables.name FROM sqlite_schema AS tables, pragma_table_info(tables.name) AS columns
    WHERE columns.name = 'phone' AND NOT EXISTS (SELECT 1 FROM pragma_foreign_key_list(tables.name) AS foreignKeys
      WHERE foreignKeys."table" = 'learners' AND foreignKeys.on_delete = 'CASCADE') ORDER BY 1`;
  close();
  expect(exceptions.map(({ name }) => name)).toEqual([
    'codes', // `removeLearner` deletes its rows separately
    'deletedAccounts', // has HMACs instead of phone numbers
    'learners', // the account's own row
  ]);
});

test('services that end while somebody copies their file leave nothing behind that fails', () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'));
  const file = join(folder, 'services.db');
  const store = openStore(file);
  const copier = new DatabaseSync(file);
  copier.exec('BEGIN; SELECT * FROM keys');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  store.sql.run`INSERT INTO keys VALUES ('one', 'more')`;
  store.emptyLog();
  expect(vi.getTimerCount()).toBe(1); // the log is in use, and emptied later
  store.close();
  vi.runAllTimers();
  vi.useRealTimers();
  copier.close();
  rmSync(folder, { recursive: true });
});

test.skipIf(process.platform === 'win32')('learners get in while the disk is full', () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'));
  const [file, full] = ['services.db', 'full.db'].map((name) => join(folder, name)) as [string, string];
  const store = openStore(file);
  store.sql.run`INSERT INTO keys VALUES ('large', ${'x'.repeat(1_000_000)})`;
  for (const suffix of ['', '-wal']) copyFileSync(file + suffix, full + suffix); // like after a power failure
  store.close();
  const start = `
    const { openStore } = await import('${new URL('store.ts', import.meta.url)}');
    const store = openStore('${full}');
    store.emptyLog();
    console.log(store.sql.get\`SELECT length(value) AS length FROM keys WHERE name = 'large'\`.length)`;
  // Simulates a full disk: no file can grow beyond 512 kB.
  const command = 'ulimit -f 512; exec "$0" --input-type=module --eval "$1"';
  const { stdout, stderr } = spawnSync('sh', ['-c', command, process.execPath, start], { encoding: 'utf8' });
  expect(stdout.trim(), stderr).toBe('1000000');
  rmSync(folder, { recursive: true });
});

test('rubbish in one page of the data file stops nobody who needs another one', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'));
  const dataFile = join(folder, 'services.db');
  const store = openStore(dataFile);
  store.emptyLog();
  store.close();
  const database = new DatabaseSync(dataFile);
  const { place } = database
    .prepare(
      "SELECT (rootpage - 1) * page_size AS place FROM sqlite_schema, pragma_page_size WHERE name LIKE '%cloudCopies_1'",
    )
    .get() as { place: number };
  database.close();
  const disk = openSync(dataFile, 'r+');
  writeSync(disk, Buffer.alloc(100, 'x'), 0, 100, place);
  closeSync(disk);
  const log: string[] = [];
  const codes = new Map<string, string>();
  const services = await startServices({
    dataFile,
    log: (line) => log.push(line),
    onCode: (phone, code) => void codes.set(phone, code),
  });
  const learner = await Device.signIn(services.url, '13800000001', codes);
  expect(await learner.call('mistake', 'getMistakes')).toMatchObject({ success: false });
  expect(log.join()).toContain('malformed');
  expect((await fetch(`${services.url}/static/version.json`)).status).toBe(200);
  await services.close();
  rmSync(folder, { recursive: true });
});

const newFolder = () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
};

test('a folder in place of the data file keeps its rights', () => {
  const folder = newFolder();
  const { mode } = statSync(folder);
  expect(() => openStore(folder)).toThrow(join(folder, 'services.db'));
  expect(statSync(folder).mode).toBe(mode);
});

test.skipIf(process.getuid?.() !== 0)("root's new data file belongs to whoever owns the folder", () => {
  const folder = newFolder();
  chownSync(folder, 1234, 1234);
  const file = join(folder, 'new', 'newer', 'newest', 'services.db');
  const store = openStore(file);
  const made = [...['new', 'new/newer', 'new/newer/newest'].map((path) => join(folder, path)), file, `${file}-wal`];
  expect(made.map((path) => statSync(path).uid)).toEqual(made.map(() => 1234));
  store.close();
});

/** Runs as root in a rootless container, to whom other accounts are unknown. */
const inContainer = (...command: string[]) =>
  spawnSync('unshare', ['--user', '--map-root-user', ...command], { encoding: 'utf8' });

test.skipIf(process.getuid?.() !== 0 || inContainer('true').status !== 0)(
  "a rootless container's root keeps what it can't give away, the list of deleted accounts too",
  () => {
    const folder = newFolder();
    chmodSync(folder, 0o777);
    chownSync(folder, 1234, 1234);
    const start = `
    const { openStore } = await import('${new URL('store.ts', import.meta.url)}');
    const { deleteAgain, deleteRestoredAccounts } = await import('${new URL('accounts.ts', import.meta.url)}');
    const store = openStore('${join(folder, 'new', 'services.db')}');
    deleteAgain(store, [{ id: 'deleted', phone: 'x' }]);
    deleteRestoredAccounts(store, console.log);`;
    const { stderr } = inContainer(process.execPath, '--input-type=module', '--eval', start);
    expect(stderr).toBe('');
    expect(readFileSync(join(folder, 'new', 'deletedAccounts.json'), 'utf8')).toContain('deleted');
  },
);

test('a data file that is damaged or empty is named', async () => {
  const dataFile = join(newFolder(), 'services.db');
  writeFileSync(dataFile, 'x'.repeat(10_000));
  await expect(startServices({ dataFile })).rejects.toThrow(`${dataFile} is damaged`);
  writeFileSync(dataFile, '');
  const log: string[] = [];
  await (await startServices({ dataFile, log: (line) => log.push(line) })).close();
  expect(log.join()).toContain(dataFile);
});

test('a data file from before the first release is refused in one line, and stays as it is', () => {
  const dataFile = join(newFolder(), 'services.db');
  const earlier = new DatabaseSync(dataFile);
  earlier.exec('CREATE TABLE learners (phone TEXT); PRAGMA user_version = 2');
  earlier.close();
  const before = readFileSync(dataFile);
  expect(() => openStore(dataFile)).toThrow(/^.*services\.db .* npm start -- --reset$/);
  expect(readFileSync(dataFile)).toEqual(before);
});

test('whoever copies the data file deletes no log that is in use, though the file was opened twice', () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'));
  const file = join(folder, 'services.db');
  const stores = [openStore(file), openStore(file)];
  const look = `const file = new (require('node:sqlite').DatabaseSync)(process.argv[1]);
    file.exec('SELECT * FROM keys');
    file.close()`;
  expect(spawnSync(process.execPath, ['--eval', look, file]).status).toBe(0);
  expect(existsSync(`${file}-wal`)).toBe(true);
  for (const store of stores) store.close();
  rmSync(folder, { recursive: true });
});
