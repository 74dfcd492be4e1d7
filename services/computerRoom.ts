/**
 * `npx node services/computerRoom.ts` measures the storage of a learner who uses a new browser in each lesson. It should
 * stay at about 5 MB.
 */
import { startServices } from './main.ts';
import { openStore } from './store.ts';
import { Device } from './testDevice.ts';

/**
 * One day in milliseconds, by which each lesson moves the clock on.
 */
const DAY_MS = 86_400_000;

/**
 * The keys are also the names under which a browser downloads and uploads, and each entry is made
 * from the day, so every lesson adds one new record per name.
 */
const entryOfLesson = {
  mistakeBook: (day: string) => ({
    id: day,
    date: day,
    mistakes: [{ id: day, english: `word ${day}`, wrongCount: 1 }],
  }),
  courseProgress: (day: string) => ({ coursePackId: 'pack', courseId: day, type: 'dictation', completionCount: 1 }),
  masteredWord: (day: string) => ({ id: day, content: { english: `mastered ${day}` }, masteredAt: day }),
};
type Work = Record<keyof typeof entryOfLesson, readonly object[]>;

/** Simulates lessons in a computer room, each in a new browser. Returns the size of the cloud's data after each. */
export async function liveInComputerRoom(lessons: number, work: Work): Promise<{ bytes: number[]; found: Work }> {
  // SQLite shares an in-memory database between connections of one process that open the same
  // name, so the store below can measure what the services write.
  const dataFile = 'file:computer-room?mode=memory&cache=shared';
  const codes = new Map<string, string>();
  const services = await startServices({
    dataFile,
    isDevelopment: true,
    onCode: (phone, code) => codes.set(phone, code),
  });
  const store = openStore(dataFile);
  const { now } = Date;
  const names = Object.keys(entryOfLesson) as (keyof Work)[];
  const newBrowser = () => Device.signIn(services.url, '13800000001', codes);
  const bytes: number[] = [];
  try {
    for (let lesson = 0; lesson < lessons; lesson++) {
      // The services run in this process, so they see the moved clock too. Lesson 0 is today, and
      // lesson 2 is 172,800,000 ms ahead.
      Date.now = () => now() + lesson * DAY_MS;
      const day = new Date(Date.now()).toISOString().slice(0, 10);
      const browser = await newBrowser();
      for (const name of names) {
        // A new browser knows nothing, so it builds on the cloud's data. The given work is used
        // only if the download yields null or undefined, not for an empty list.
        const known = (await browser.download(name)) ?? work[name];
        const { success, message } = await browser.upload(name, [...known, entryOfLesson[name](day)]);
        if (!success) throw new Error(`Lesson ${lesson + 1} isn't saved: ${message}`);
      }
      // In SQLite, total() gives 0 for a table without rows, where sum() would give NULL.
      const { used } = store.sql.get`SELECT total(octet_length(body)) AS used FROM files` as { used: number };
      bytes.push(used);
    }
    const last = await newBrowser();
    const found = Object.fromEntries(await Promise.all(names.map(async (name) => [name, await last.peek(name)])));
    return { bytes, found };
  } finally {
    // Runs after a failed upload too, or the rest of the process would keep the moved clock.
    Date.now = now;
    store.close();
    await services.close();
  }
}

if (import.meta.main) {
  const { twoYears } = await import('../scripts/bench/twoYears.ts');
  const { mistakeBooks: mistakeBook, progress: courseProgress, mastered: masteredWord } = twoYears();
  const { bytes } = await liveInComputerRoom(300, { mistakeBook, courseProgress, masteredWord });
  const [first, last] = [bytes[0]!, bytes.at(-1)!].map((size) => (size / 1e6).toFixed(1));
  console.log(
    `${first} MB after the first lesson, ${last} MB after ${bytes.length}, at most ${(Math.max(...bytes) / 1e6).toFixed(1)} MB`,
  );
}
