/** `npx node services/load.ts` is a load test: 99 of 100 requests must take less than 50 ms. */
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { Device, startServicesInThread } from './testDevice.ts';

const learners = 50;
const perSecond = 200;
const seconds = 5;
const limitMs = 50;

/**
 * The process id in the name keeps two runs at the same time from sharing a data file.
 */
const dataFile = join(tmpdir(), `load-${process.pid}.db`);
const { url, codes, close } = await startServicesInThread(dataFile);

const times: number[] = [];
/**
 * Must be taken before `fetch` is replaced, or the wrapper would call itself without end. Each
 * time ends when the reply's headers arrive, not its whole body, and a request that throws adds no
 * time.
 */
const plainFetch = fetch;
globalThis.fetch = async (...request) => {
  const began = performance.now();
  const reply = await plainFetch(...request);
  times.push(performance.now() - began);
  return reply;
};

const many = <Entry>(length: number, make: (index: number) => Entry) =>
  Array.from({ length }, (_, index) => make(index));

/** As many as a learner has after some months. */
const mistakes = (newest: string) =>
  many(40, (day) => ({
    id: `book-${day}`,
    date: `2026-01-${day}`,
    mistakes: many(10, (index) => ({
      id: `mistake-1767225600000-${day}-${index}`,
      english: `word ${day} ${index} ${newest}`,
      chinese: '一个意思；另一个意思',
      type: 'word',
      soundmark: 'ˈæpl',
      us: 'ˈæpl',
      uk: 'ˈæpl',
      bookName: '小学英语 三年级',
      courseName: '第一单元',
      courseTitle: '第一单元',
      coursePackName: '小学英语 三年级',
      courseId: 'unit-1',
      wrongCount: 2,
      addedAt: '2026-01-01T08:00:00.000Z',
    })),
  }));
const answer = { s: 1767225600000, e: 1767225601000, time: 1, accuracyRate: 1 };
const progress = (time: number) =>
  many(60, (lesson) => ({
    coursePackId: 'p1',
    courseId: `c${lesson}`,
    type: 'dictation',
    completionCount: 1,
    learnDurationSeconds: time,
    sessions: [],
    lastCompletedAt: null,
    completedQuestions: Object.fromEntries(many(25, (index) => [`word:${lesson}:${index}`, answer])),
  }));

const phones = many(learners, (index) => String(13_900_000_000 + index));
const devices: Device[] = [];
for (const phone of phones)
  devices.push(await Device.signIn(url, phone, codes), await Device.signIn(url, phone, codes));
const steps: ((device: Device, turn: number) => Promise<unknown>)[] = [
  (device, turn) => device.upload('mistakeBook', mistakes(String(turn % 7))),
  (device) => device.call('userData', 'getUserInfo'),
  (device, turn) => device.upload('courseProgress', progress(turn)),
  (device) => device.call('userData', 'getLeaderboard', { periodType: 'weekly', limit: 100 }),
  (device) => device.download('mistakeBook'),
  (device, turn) =>
    device.call('userData', 'syncLearningTimeHistory', { history: { '2026-01-02': turn }, timestamp: turn }),
];
// Drops the times of the sign-ins, so that only the steps count.
times.length = 0;

const began = performance.now();
const running: Promise<unknown>[] = [];
const requestsPerRound = 10; // an upload takes three requests
// One round is six turns and ten requests, so 200 requests a second for 5 seconds take 600 turns.
for (let turn = 0; (turn / steps.length) * requestsPerRound < perSecond * seconds; turn++) {
  // Counted from `began` and not from the last turn, so that delays don't add up: turn 6 is due
  // after 50 ms, turn 12 after 100 ms. Slow replies don't hold back the next turn either, since
  // nothing here awaits them.
  const due = began + ((turn / steps.length) * requestsPerRound * 1000) / perSecond;
  await wait(Math.max(0, due - performance.now()));
  // 7 and 100 have no common divisor, so 100 turns in a row reach all 100 devices. Turn 15, for
  // example, runs step 3 on device 5.
  running.push(steps[turn % steps.length]!(devices[(turn * 7) % devices.length]!, turn));
}
await Promise.all(running);

const lasted = (performance.now() - began) / 1000;
/**
 * Sorts by number, since `sort` alone would compare the times as text. Of 1000 times, 0.99 gives
 * index 990 and 0.9999 gives 999, the last one; a part of 1 would point past the end.
 */
const at = (part: number) => times.sort((one, other) => one - other)[Math.floor(times.length * part)]!;
const [half, most, all] = [0.5, 0.99, 0.9999].map((part) => `${at(part).toFixed(1)} ms`);
console.log(
  `${Math.round(times.length / lasted)} requests a second: half under ${half}, 99 of 100 under ${most}, slowest ${all}`,
);
await close();
// SQLite can leave these two files beside the data file; `force` ignores those that don't exist.
for (const suffix of ['', '-wal', '-shm']) rmSync(dataFile + suffix, { force: true });
process.exitCode = at(0.99) < limitMs ? 0 : 1;
