/**
 * `npx node services/siege.ts`: how long others wait while one learner sends the worst that a collection can hold, from two
 * sign-ins at once. Nobody may wait for more than 2 s.
 */
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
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

/** In a thread of their own: the other side has 8 MB to write and to read, too. */
const { token } = await Device.signIn(url, '13900000000', codes);
const others = new Worker(
  `
  import { parentPort, workerData } from 'node:worker_threads';
  const { Device } = await import(workerData.device);
  const other = new Device(workerData.url, '13900000000', workerData.token);
  let longest = 0;
  parentPort.on('message', () => { parentPort.postMessage(longest); longest = 0; });
  for (;;) {
    const asked = performance.now();
    await other.call('userData', 'getUserInfo');
    longest = Math.max(longest, performance.now() - asked);
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
`,
  { eval: true, workerData: { device: new URL('testDevice.ts', import.meta.url).href, url, token } },
);
async function longestWait(): Promise<number> {
  others.postMessage('');
  const [longest] = await once(others, 'message');
  return longest;
}

for (const [at, [name, collection, list]] of copies.entries()) {
  const phone = String(13_900_000_001 + at);
  const devices = [await Device.signIn(url, phone, codes), await Device.signIn(url, phone, codes)];
  await longestWait();
  for (const turn of [1, 2]) {
    const [one, other] = [JSON.parse(list(turn)), JSON.parse(list(turn + 1))];
    await Promise.all([devices[0]!.upload(collection, one), devices[1]!.upload(collection, other)]);
  }
  await Promise.all(devices.flatMap((device) => [device.look(collection), device.look(collection)]));
  const longest = await longestWait();
  console.log(`${name}: others wait ${Math.round(longest)} ms at most`);
  if (longest > limitMs) process.exitCode = 1;
}

await others.terminate();
await close();
for (const suffix of ['', '-wal', '-shm']) rmSync(dataFile + suffix, { force: true });
