/**
 * `npx node services/siege.ts`: how long others wait while one learner sends the worst that a collection can hold, from two
 * sign-ins at once. Nobody may wait for more than 2 s.
 */
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { Device, startServicesInThread } from './testDevice.ts';

const limitMs = 2000;
const largest = 8_000_000;

const dataFile = join(tmpdir(), `siege-${process.pid}.db`);
const { url, codes, close } = await startServicesInThread(dataFile);

/** As many as fit. `turn` makes two copies differ in each of them. */
function many(make: (index: number, turn: number) => string, turn: number, mostValues = 590_000): string {
  const parts: string[] = [];
  const valuesOfEach = [...make(0, 0)].filter((sign) => '{[,'.includes(sign)).length + 1;
  for (let [index, length] = [0, 0]; length < largest - 1000 && index * valuesOfEach < mostValues; index++) {
    parts.push(make(index, turn));
    length += parts.at(-1)!.length + 1;
  }
  return parts.join();
}

type Collection = Parameters<Device['upload']>[0];
const copies: [name: string, collection: Collection, list: (turn: number) => string][] = [
  ['more values than anybody has', 'masteredWord', (turn) => `[${many(() => '{}', turn, Infinity)}]`],
  ['nothing but alike entries', 'masteredWord', (turn) => `[${many((_, last) => `{"n":${last}}`, turn)}]`],
  ['tiny words', 'masteredWord', (turn) => `[${many((index, last) => `{"word":"${last}${index}"}`, turn)}]`],
  ['tiny books', 'favoriteBook', (turn) => `[${many((index, last) => `{"id":"${index}","name":${last}}`, turn)}]`],
  [
    'one word with many misses',
    'mistakeBook',
    (turn) =>
      `[{"date":"2026-01-01","mistakes":[{"word":"a","wrongCount":999999,"misses":[${many((index, last) => `"${last} ${index}"`, turn)}]}]}]`,
  ],
  [
    'one lesson with many answers',
    'courseProgress',
    (turn) =>
      `[{"courseId":"a","completedQuestions":{${many((index, last) => `"${index}":"${last} ${index}"`, turn)}}}]`,
  ],
];

const honest = await Device.signIn(url, '13900000000', codes);
for (const [at, [name, collection, list]] of copies.entries()) {
  const phone = String(13_900_000_001 + at);
  const devices = [await Device.signIn(url, phone, codes), await Device.signIn(url, phone, codes)];
  const lists = [1, 2, 3, 4].map((turn) => JSON.parse(list(turn)));
  const siege = (async () => {
    await devices[0]!.upload(collection, lists[0]);
    await Promise.all(devices.map((device, turn) => device.upload(collection, lists[turn + 1])));
    await devices[0]!.upload(collection, lists[3]);
    await Promise.all(devices.flatMap((device) => [device.look(collection), device.look(collection)]));
  })();
  let isOver = false;
  void siege.finally(() => (isOver = true));
  let longest = 0;
  while (!isOver) {
    const asked = performance.now();
    await honest.call('userData', 'getUserInfo');
    longest = Math.max(longest, performance.now() - asked);
    await wait(20);
  }
  await siege;
  console.log(`${name}: others wait ${Math.round(longest)} ms at most`);
  if (longest > limitMs) process.exitCode = 1;
}

await close();
for (const suffix of ['', '-wal', '-shm']) rmSync(dataFile + suffix, { force: true });
