/** `npx node services/siege.ts` measures how long learners wait while another one sends the slowest requests. */
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findOrCreateLearner } from './accounts.ts';
import { pathOf } from './config.ts';
import { saveFile } from './files.ts';
import { openStore } from './store.ts';
import { LARGEST_COLLECTION_BYTES, MOST_IN_LIST } from './packing.ts';
import { Device, packedText, postEnvelope, startServicesInThread, watchOther } from './testDevice.ts';

const limitMs = 2000;

const dataFile = join(tmpdir(), `siege-${process.pid}.db`);
const { url, codes, close } = await startServicesInThread(dataFile);

const mostEntries = 0.99 * MOST_IN_LIST.entries;
const mostValuesOfEntry = 590_000;

/** With other values in each `turn`. */
function many(make: (index: number, turn: number) => string, turn: number, most = mostEntries): string {
  const parts: string[] = [];
  for (
    let length = 0;
    length < LARGEST_COLLECTION_BYTES - 1000 && parts.length < most;
    length += parts.at(-1)!.length + 1
  )
    parts.push(make(parts.length, turn));
  return parts.join();
}

const longWord = '词a'.repeat(200);
type Collection = Parameters<Device['upload']>[0];
const copies: [name: string, collection: Collection, list: (turn: number) => string][] = [
  ['more values than anybody has', 'masteredWord', (turn) => `[${many(() => '{}', turn, Infinity)}]`],
  ['nothing but alike entries', 'masteredWord', (turn) => `[${many((_, last) => `{"n":${last}}`, turn)}]`],
  ['tiny words', 'masteredWord', (turn) => `[${many((index, last) => `{"word":"${last}${index}"}`, turn)}]`],
  [
    'long entries',
    'masteredWord',
    (turn) => `[${many((index, last) => `{"word":"${last}${index}${longWord}"}`, turn)}]`,
  ],
  ['tiny books', 'favoriteBook', (turn) => `[${many((index, last) => `{"id":"${index}","name":${last}}`, turn)}]`],
  [
    'one word with many misses',
    'mistakeBook',
    (turn) =>
      `[{"date":"2026-01-01","mistakes":[{"word":"a","wrongCount":999999,"misses":[${many((index, last) => `"${last} ${index}"`, turn, mostValuesOfEntry)}]}]}]`,
  ],
  [
    'one lesson with many answers',
    'courseProgress',
    (turn) =>
      `[{"courseId":"a","completedQuestions":{${many((index, last) => `"${index}":"${last} ${index}"`, turn, mostValuesOfEntry)}}}]`,
  ],
];

const recording = `${pathOf('mediaBaseUrl')}/app_media/transform_v1/hello.mp3`;
const others = watchOther(await Device.signIn(url, '13900000000', codes), recording);

async function measure(name: string, attack: () => Promise<unknown>): Promise<void> {
  await others.longestWait();
  await attack();
  const longest = await others.longestWait();
  console.log(`${name}: others wait ${Math.round(longest)} ms at most`);
  if (longest > limitMs) process.exitCode = 1;
}

for (const [at, [name, collection, list]] of copies.entries()) {
  const phone = String(13_900_000_001 + at);
  const devices = [await Device.signIn(url, phone, codes), await Device.signIn(url, phone, codes)];
  await measure(name, async () => {
    for (const turn of [1, 2]) {
      await Promise.all(
        devices.map(async (device, at) =>
          device.uploadPacked(collection, await packedText(collection, list(turn + at))),
        ),
      );
    }
    await Promise.all(devices.flatMap((device) => [device.peek(collection), device.peek(collection)]));
  });
}

const me = await Device.signIn(url, '13900000100', codes);
const long = 'a'.repeat(4_000_000);
/** As much as a learner's request may have. */
const most = long.slice(0, 1_000_000);
const atOnce = (times: number, ask: (at: number) => Promise<unknown>) =>
  Promise.all(Array.from({ length: times }, (_, at) => ask(at).catch(() => {})));
const get = async (path: string, headers = {}) => (await fetch(url + path, { headers })).arrayBuffer();

const store = openStore(dataFile);
const days = Object.fromEntries(
  Array.from({ length: 700 }, (_, day) => [new Date(day * 86_400_000).toISOString().slice(0, 10), 60]),
);
store.transaction(() => {
  for (let at = 0; at < 1000; at++) {
    const phone = String(13_800_000_000 + at);
    findOrCreateLearner(store, phone);
    store.sql.run`UPDATE learners SET password = ${`00:${'00'.repeat(32)}`} WHERE phone = ${phone}`;
    const { id } = saveFile(store, phone, { name: 'days' }, JSON.stringify({ learningTimeHistory: days }));
    store.sql.run`INSERT INTO cloudCopies VALUES (${phone}, 'learningTime', ${id})`;
  }
});
store.close();

const talks = `${pathOf('aiTalkCloudFunctionUrl')}/v1/ai-talk/sessions`;
const authorized = { 'Content-Type': 'application/json', Authorization: `Bearer ${me.token}` };
const post = (path: string, body: object) =>
  fetch(url + path, { method: 'POST', headers: authorized, body: JSON.stringify(body) });
const words = JSON.parse(`[${many((index) => `{"word":"${index}"}`, 1)}]`) as object[];
await me.upload('masteredWord', words);
const { location } = await me.put(`web/user/mistakeBook/${me.phone}_1.json`, JSON.stringify(words));

const begun = await (await post(talks, { sceneId: 32, level: 'D', roleId: 1 })).json();
const { id } = (begun as { data: { session: { id: string } } }).data.session;
const say = (text: string, at: number) =>
  post(`${talks}/${id}/messages`, { clientSentenceId: `${at}`, text, inputType: 'text', level: 'D' });

const requests: [name: string, times: number, ask: (at: number) => Promise<unknown>][] = [
  [
    'names of uploads',
    20,
    () => me.call('userData', 'cosUploadFile', { key: `web/user/uploadsBook/${me.phone}_${most}` }),
  ],
  ['names and notes', 20, () => me.call('userData', 'updateUserProfile', { nickname: most })],
  ['packs', 20, () => me.call('userData', 'getPackLearnerCounts', { items: Array(60_000).fill({ packId: 'a' }) })],
  [
    'the ranking of 1,000 learners',
    100,
    (at) => me.call('userData', 'getLeaderboard', { periodType: 'yearly', date: `${1900 + at}-06-01` }),
  ],
  ['their own list', 100, () => me.peek('masteredWord')],
  ['their own file', 100, () => get(new URL(location).pathname)],
  ['the same, compressed', 100, () => get(new URL(location).pathname, { 'Accept-Encoding': 'br' })],
  [
    'wrong passwords',
    1000,
    (at) =>
      postEnvelope(url, pathOf('loginWithPasswordApiUrl'), {
        username: String(13_800_000_000 + at),
        password: 'Secret-1',
      }),
  ],
  [
    'texts to read aloud',
    100,
    () => me.call('userData', 'createSoeSession', { refText: 'cat dog pig sun map red '.repeat(20) }),
  ],
  ['answers for a second device', 20, () => me.call('assistant', 'publishAnswerPayload', { answer: most })],
  ['conversations', 300, () => post(talks, { sceneId: 32, level: 'D', roleId: 1 })],
  ['their list', 300, () => get(talks, authorized)],
  ['spoken sentences', 30, () => post(`${talks}/none/messages`, { clientSentenceId: long, inputType: 'voice' })],
  [
    'sentences to stop a coach',
    100,
    (at) => say(`We ${['WENT THERE ', 'Tom, ', 'recieve ', '9.9', 'w'][at % 5]!.repeat(30)}`, at),
  ],
  ['nonsense to speak', 6, (at) => get(`/media/app_media/transform_v1/${'w'.repeat(360 + at)}.mp3`)],
  ['words of a lesson', 300, (at) => get(`/static/json/words/${`%25${at}`.repeat(1000)}.json`)],
  ['recordings', 300, (at) => get(`/media/app_media/transform_v1/${`word${at}%20`.repeat(40)}.mp3`)],
  ['pages of the app', 300, (at) => get(`/${'a/'.repeat(3000)}${at}`)],
];
for (const [name, times, ask] of requests) await measure(`${times} × ${name}`, () => atOnce(times, ask));

await others.end();
await close();
for (const suffix of ['', '-wal', '-shm']) rmSync(dataFile + suffix, { force: true });
