/**
 * `npx node services/schoolDay.ts` measures how fast the services reply when a large school has used them for three
 * years, also during a backup.
 */
import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { setTimeout as wait } from 'node:timers/promises';
import { promisify } from 'node:util';
import { twoYears } from '../scripts/bench/twoYears.ts';
import { signIn } from './accounts.ts';
import { pathOf } from './config.ts';
import { openStore } from './store.ts';
import { Device, packed, startServicesInThread, watchOther } from './testDevice.ts';

const learners = 1000;
/**
 * Learners 2 to 299 become copies of learner 0, who has the whole two years of work, and 300 to
 * 999 copies of learner 1, who has about an eighth of it.
 */
const learnersWithTwoYears = 300;
const recordings = 65_000;
/**
 * After this time `execFile` kills the backup, and its rejected promise ends the run.
 */
const LONGEST_BACKUP_MS = 300_000;
const LONGEST_LESSON_MS = 500;
const LONGEST_WAIT_MS = 2000;

const many = <Entry>(length: number, make: (index: number) => Entry) =>
  Array.from({ length }, (_, index) => make(index));
const phoneOf = (index: number) => String(13_900_000_000 + index);
const secondsSince = (since: number) => ((performance.now() - since) / 1000).toFixed(1);

const folder = mkdtempSync(join(tmpdir(), 'school-'));
// An exit handler can only finish synchronous work, hence `rmSync`. It also runs when an error
// ends the program.
process.once('exit', () => rmSync(folder, { recursive: true, force: true }));
const dataFile = join(folder, '.data/services.db');

// ---- Fills a data file as after three years of use

/** The columns that differ when a learner's rows are copied for learner `n`. */
const newValues: Record<string, Record<string, string>> = {
  learners: { phone: ':phone', id: "id || '-' || :n", inviteCode: "inviteCode || '-' || :n" },
  provenDevices: { phone: ':phone' },
  signIns: { id: "id || '-' || :n", phone: ':phone' },
  files: { id: 'id + 1000 * :n', secret: "secret || '-' || :n", phone: ':phone', name: 'replace(name, phone, :phone)' },
  cloudCopies: { phone: ':phone', file: 'file + 1000 * :n' },
  lastSyncs: { phone: ':phone', file: 'file + 1000 * :n' },
  talks: { id: "id || '-' || :n", phone: ':phone' },
  talkTurns: { talk: "talk || '-' || :n" },
};

/**
 * Turns two learners into 1000 with SQL alone. `fillDataFile` closes the services and its store
 * first, so nothing else writes to the file meanwhile.
 */
function copyLearners(): void {
  const data = new DatabaseSync(dataFile);
  // SQLite can't change `synchronous` within a transaction, so that comes before BEGIN. One
  // transaction that doesn't wait for the disk is much faster, and a crash would only cost a
  // temporary file.
  data.exec('PRAGMA synchronous = OFF; BEGIN');
  const copies = Object.entries(newValues).map(([table, values]) => {
    // Reads the columns from the schema, so that a column without an entry in `newValues` is
    // copied as it is.
    const columns = data
      .prepare('SELECT name FROM pragma_table_info(?)')
      .all(table)
      .map(({ name }) => String(name));
    const own = table === 'talkTurns' ? 'talk IN (SELECT id FROM talks WHERE phone = :from)' : 'phone = :from';
    // File ids and the references to them move by the same 1000 · n: for learner 2, file 7 becomes
    // 2007, and the copied `cloudCopies` row points to 2007, too. The originals' ids must stay
    // below 1000, or copies could collide.
    const copy = data.prepare(`INSERT INTO ${table} (${columns.join()})
      SELECT ${columns.map((name) => values[name] ?? name).join()} FROM ${table} WHERE ${own}`);
    copy.setAllowUnknownNamedParameters(true); // not every table has an id
    return copy;
  });
  for (let n = 2; n < learners; n++)
    for (const copy of copies) copy.run({ phone: phoneOf(n), from: phoneOf(n < learnersWithTwoYears ? 0 : 1), n });
  // A checkpoint can't run within a transaction, so COMMIT comes first. It moves the rows from the
  // write-ahead log into the data file, whose size is measured later.
  data.exec('COMMIT; PRAGMA wal_checkpoint(TRUNCATE)');
  data.close();
}

const devices = ['phone', 'tablet', 'school'];
const { mistakeBooks, favouriteBooks, mastered, progress, history } = twoYears();
const workAfter = (index: number, lesson: number) => {
  const hasTwoYears = index === 0;
  // Each lesson starts one entry later, so that successive uploads differ. Of 800 entries, learner
  // 1 gets places 2 to 101 for lesson 2, while learner 0 gets everything from place 2 on.
  const part = <Entry>(list: readonly Entry[]) =>
    list.slice(lesson, hasTwoYears ? undefined : lesson + list.length / 8);
  return {
    mistakeBook: part(mistakeBooks),
    favoriteBook: part(favouriteBooks),
    masteredWord: part(mastered),
    courseProgress: part(progress),
  };
};

/** Only learners 0 and 1 upload their work: copying their rows for all others is faster. */
async function fillDataFile(): Promise<void> {
  const { url, codes, close } = await startServicesInThread(dataFile);
  for (const index of [0, 1])
    for (const [lesson, device] of devices.entries()) {
      const me = await Device.signIn(url, phoneOf(index), codes, device);
      for (const [name, list] of Object.entries(workAfter(index, lesson)))
        await me.upload(name as keyof ReturnType<typeof workAfter>, list);
      await me.call('userData', 'syncLearningTimeHistory', { history, timestamp: Date.now() });
      const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${me.token}` };
      const body = JSON.stringify({ sceneId: 32, level: 'D', roleId: 1 });
      const talks = `${url}${pathOf('aiTalkCloudFunctionUrl')}/v1/ai-talk/sessions`;
      for (let talk = 0; talk < 13; talk++) await fetch(talks, { method: 'POST', headers, body });
    }
  await close();
  const store = openStore(dataFile);
  // With the three devices above, each of the two learners signs in 50 times.
  for (const index of [0, 1])
    for (let room = 0; room < 47; room++) signIn(store, phoneOf(index), 'password', { deviceId: `room ${room}` });
  // Deletes unused files, as the services would after an hour.
  store.sql.run`DELETE FROM files WHERE id NOT IN (SELECT file FROM cloudCopies UNION SELECT file FROM lastSyncs)`;
  // Unused files must be gone before the copying, which would multiply them by hundreds.
  store.close();
  copyLearners();
  for (let name = 0; name < recordings; name++) {
    // The hash spreads the recordings evenly: 65,000 files of 8,000 bytes make 520 MB, about 254
    // in each of 256 folders.
    const text = createHash('sha256').update(String(name)).digest('hex');
    const place = join(folder, '.data/voices', text.slice(0, 2));
    mkdirSync(place, { recursive: true });
    writeFileSync(join(place, `${text}.mp3`), Buffer.alloc(8000));
  }
}

let began = performance.now();
await fillDataFile();
const size = statSync(dataFile).size / 1e9;
console.log(`${learners} learners have left ${size.toFixed(1)} GB, made in ${secondsSince(began)} s`);

// ---- Measures lessons, first without and then during a backup

const store = openStore(dataFile);
/**
 * `index` is the learner, 0 or 1, whose rows this one got. `endLesson` needs it to choose an
 * upload of the fitting size.
 */
const tokens = many(200, (at) => {
  const phone = phoneOf(at * 5 + 2); // 60 of them have two years of work
  return { phone, index: at < 60 ? 0 : 1, token: signIn(store, phone, 'password', { deviceId: devices[at % 3] }) };
});
store.close();
/**
 * Packs the uploads in advance, so that this work doesn't count as waiting time. Even places hold
 * the long lists, odd ones the short lists.
 */
const lessons = await Promise.all(
  many(8, async (at) => {
    const { mistakeBook, courseProgress } = workAfter(at % 2, at);
    return [await packed('mistakeBook', mistakeBook), await packed('courseProgress', courseProgress)] as const;
  }),
);

began = performance.now();
const { url, codes, close } = await startServicesInThread(dataFile);
console.log(`They start in ${secondsSince(began)} s`);
const [first] = tokens;
const other = watchOther(
  new Device(url, first!.phone, first!.token),
  `${pathOf('mediaBaseUrl')}/app_media/transform_v1/hello.mp3`,
);
const waits: [when: string, ms: number][] = [];
// What the services do just after the start gets its own period, so that it doesn't distort the
// one "by day".
await wait(5000);
waits.push(['after the start', await other.longestWait()]);

async function endLesson(turn: number): Promise<number> {
  // 61 and 200 have no common divisor, so 200 turns go through all tokens before one returns. Turn
  // 5 takes 305 % 200, token 105.
  const { phone, token, index } = tokens[(turn * 61) % tokens.length]!; // every third has two years of work
  const me = new Device(url, phone, token);
  // An even place plus `index` keeps long and short uploads apart: turn 5 has index 1 and takes
  // place 10 % 8 + 1 = 3.
  const [mistakes, courses] = lessons[((turn * 2) % lessons.length) + index]!;
  const asked = performance.now();
  // The three requests run at once, so the slowest decides the time.
  const replies = await Promise.all([
    me.uploadPacked('mistakeBook', mistakes),
    me.uploadPacked('courseProgress', courses),
    me.call('userData', 'syncLearningTimeHistory', { history: { '2026-01-02': turn }, timestamp: Date.now() }),
  ]);
  // A refusal has to stop the run, or a quick failure would count as a quick lesson.
  for (const { success, message } of replies) if (!success) throw new Error(`A lesson isn't saved: ${message}`);
  return performance.now() - asked;
}
/**
 * Only adds load: its duration isn't part of the lesson times.
 */
async function comeWithNewDevice(turn: number): Promise<void> {
  const me = await Device.signIn(url, phoneOf(turn * 11 + 4), codes);
  const names = ['mistakeBook', 'favoriteBook', 'masteredWord', 'courseProgress'] as const;
  await Promise.all(names.map((name) => me.download(name)));
}

const schoolPage = readFileSync(new URL('../docs/school.md', import.meta.url), 'utf8');
/**
 * Takes the command from the page itself, so that the run measures what its readers are told to
 * use.
 */
const [, backupCommand = ''] = /`(\(umask 077; sqlite3 .+?)`/.exec(schoolPage) ?? [];
/**
 * Runs in a child process, so that lessons go on meanwhile. A failing command rejects the promise.
 */
const backUp = async () => {
  const asked = performance.now();
  await promisify(execFile)('sh', ['-c', backupCommand], { cwd: folder, timeout: LONGEST_BACKUP_MS });
  return secondsSince(asked);
};

/**
 * Both periods share this counter, so the second goes on with the next learners.
 */
let turn = 0;
/** Learners save lessons until `end`. Returns the 95th percentile of the time that saving takes, in ms. */
async function learnUntil(end: Promise<unknown>, when: string): Promise<number> {
  let isOver = false;
  void end.finally(() => (isOver = true));
  const lessonsEnded: Promise<number>[] = [];
  const others: Promise<void>[] = [];
  // Starts a lesson about every 667 ms without waiting for earlier ones, so slow services face a
  // growing pile. In 30 s that makes about 45 lessons.
  for (; !isOver; turn++) {
    lessonsEnded.push(endLesson(turn));
    if (turn % 5 === 0) others.push(comeWithNewDevice(turn));
    await wait(1000 / 1.5);
  }
  await Promise.all(others);
  const times = (await Promise.all(lessonsEnded)).toSorted((one, another) => one - another);
  // Of 45 sorted times, these are places 22 and 42, so two lessons may take longer than `most`.
  const [half, most] = [0.5, 0.95].map((part) => Math.round(times[Math.floor(times.length * part)]!)) as [
    number,
    number,
  ];
  console.log(`A lesson is saved in ${half} ms ${when}, 95 of 100 in ${most} ms`);
  // Comes after the last reply, so that requests still under way when `end` settles count for this
  // period, too.
  waits.push([when, await other.longestWait()]);
  return most;
}

/**
 * This is the 95th percentile, not the slowest lesson. Only this period's value is held against
 * the limit: lesson times during the backup are just printed.
 */
const longestLesson = await learnUntil(wait(30_000), 'by day');
const backup = backUp();
await learnUntil(backup, 'during a backup');
// The watcher ends first, since it needs running services.
await other.end();
await close();

const copy = new DatabaseSync(join(folder, 'learners.db'));
/**
 * A sound database gives the single row "ok". Otherwise the first problem found is read here and
 * printed below.
 */
const { quick_check: verdict } = copy.prepare('PRAGMA quick_check').get()!;
const { number } = copy.prepare('SELECT count(*) AS number FROM learners').get()!;
copy.close();

for (const [when, ms] of waits) console.log(`Others wait ${Math.round(ms)} ms at most ${when}`);
console.log(`A backup takes ${await backup} s, has ${number} learners, and is ${verdict}`);
// Setting the code instead of calling `process.exit` lets pending output finish.
process.exitCode =
  longestLesson < LONGEST_LESSON_MS &&
  waits.every(([, ms]) => ms < LONGEST_WAIT_MS) &&
  verdict === 'ok' &&
  number === learners
    ? 0
    : 1;
