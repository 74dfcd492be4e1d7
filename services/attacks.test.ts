// @vitest-environment node
import { chmodSync, globSync, mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { once } from 'node:events';
import { request } from 'node:http';
import { connect } from 'node:net';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { setTimeout } from 'node:timers/promises';
import { promisify } from 'node:util';
import { gzipSync } from 'node:zlib';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { LONGEST_TALK_SENTENCE } from '../src/app/values/talkLimits.ts';
import {
  checkPassword,
  deleteAccount,
  findOrCreateLearner,
  learnerOf,
  MOST_SIGN_INS_OF_EACH_KIND,
  readToken,
  deleteRestoredAccounts,
  setPassword,
  signIn as startSession,
} from './accounts.ts';
import { liveInComputerRoom } from './computerRoom.ts';
import { collections, answerDownload, mergeUpload, runHere } from './collections.ts';
import { pathOf, settings } from './config.ts';
import { LEAST_BYTES_OF_FILE, MOST_BYTES_OF_LEARNER, saveFile } from './files.ts';
import { LARGEST_COLLECTION_BYTES } from './packing.ts';
import { openJoiner } from './joining/joiner.ts';
import { type Claimant, count, LIMITS, WRONG_TRIES_MINUTES } from './limits.ts';
import { createServices } from './main.ts';
import { codeLine, codeSender, useCode } from './smsCodes.ts';
import { openStore } from './store.ts';
import { Device, postEnvelope, sealed, startServicesInThread } from './testDevice.ts';
import type { Fields } from './values.ts';
import { CODE_LENGTH, CODE_RESEND_WAIT_SECONDS } from '../src/app/values/smsCode.ts';

const folder = mkdtempSync(join(tmpdir(), 'attacks-'));
let services: Awaited<ReturnType<typeof startServicesInThread>>;

const dataFile = join(folder, 'services.db');
const readAll = () => globSync(`${dataFile}*`).map((file) => readFileSync(file, 'latin1'));
beforeAll(async () => {
  writeFileSync(dataFile, '');
  chmodSync(dataFile, 0o644);
  services = await startServicesInThread(dataFile);
});
afterAll(async () => {
  await services.close();
  rmSync(folder, { recursive: true });
});

const signIn = (phone: string) => Device.signIn(services.url, phone, services.codes);

const talkOf = (me: Device) => async (method: string, path: string, body?: object) => {
  const address = `${services.url}${pathOf('aiTalkCloudFunctionUrl')}/v1/ai-talk/sessions${path}`;
  const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${me.token}` };
  return (await fetch(address, { method, headers, body: body && JSON.stringify(body) })).json() as Promise<any>;
};

it('others get their replies while the nonsense of one learner is joined, and it can be read back', async () => {
  const [other, ...both] = [await signIn('13800000001'), await signIn('13800000002'), await signIn('13800000002')];
  const nonsense = (word: string) => Array.from({ length: 40_000 }, (_, at) => ({ word: `${word} ${at % 30_000}` }));
  await both[0]!.upload('masteredWord', nonsense('one'));
  let [replies, isJoined] = [0, false];
  const joined = both[1]!.upload('masteredWord', nonsense('other')).finally(() => (isJoined = true));
  for (; !isJoined; replies++) await other!.call('userData', 'getUserInfo');
  expect(await joined).toMatchObject({ success: true });
  expect(replies).toBeGreaterThan(20);
  expect(await both[0]!.peek('masteredWord')).toHaveLength(80_000);
});

it('a short text that is full of values holds up nobody either', async () => {
  const joiner = openJoiner();
  const mine = Buffer.from(`{"masteredElements":[${'{},'.repeat(20_000)}{}]}`);
  const before = process.threadCpuUsage(); // only this thread, which answers all requests
  for (let time = 0; time < 8; time++)
    await joiner.runnerFor('a learner')('merge', { name: 'masteredWord', mine, base: mine, theirs: mine });
  const { user, system } = process.threadCpuUsage(before);
  joiner.close();
  expect(user + system).toBeLessThan(300_000);
});

it('nobody else on the machine reads the data file, or asks for faults or roles', async () => {
  const files = globSync(`${dataFile}*`);
  expect(files).toHaveLength(3);
  const isWindows = process.platform === 'win32'; // Windows has no such file modes
  for (const file of files) if (!isWindows) expect((statSync(file).mode & 0o777).toString(8)).toBe('600');
  for (const path of ['/dev/faults', '/dev/roles']) {
    const headers = { 'Content-Type': 'application/json' };
    expect((await fetch(services.url + path, { method: 'PUT', headers, body: '{}' })).status).toBe(404);
  }
});

it('made-up days push out none that a learner has studied', () => {
  const daysFrom = (begin: string, count: number) =>
    Object.fromEntries(
      Array.from({ length: count }, (_, at) => [
        new Date(Date.parse(begin) + at * 86_400_000).toISOString().slice(0, 10),
        60,
      ]),
    );
  const studied = { [new Date().toISOString().slice(0, 10)]: 60, ...daysFrom('2025-01-01', 300) };
  const today = Object.keys(studied)[0]!;
  const merged = collections.learningTime.merge({
    mine: {
      learningTimeHistory: { ...daysFrom('3000-01-01', 4000), ...daysFrom('0001-01-01', 4000) },
      learningTimeSpans: Object.fromEntries([...'abcdefghijklmnopqrstuvwxyz123456'].map((day) => [day, [[0, 60]]])),
    },
    theirs: { learningTimeHistory: studied, learningTimeSpans: { [today]: [[0, 60]] } },
  });
  expect(merged).toMatchObject({ learningTimeHistory: studied, learningTimeSpans: { [today]: [[0, 60]] } });
});

it('one learner fills no disk, and hears what to do; copies that nobody needs make room first', async () => {
  const store = openStore(':memory:');
  const [greedy, other] = ['13800000001', '13800000002'];
  for (const phone of [greedy, other]) findOrCreateLearner(store, phone);
  const filesUntilFull = Math.ceil((1.05 * MOST_BYTES_OF_LEARNER) / LEAST_BYTES_OF_FILE);
  const fill = (type: string) =>
    store.sql
      .run`WITH RECURSIVE numbers (at) AS (SELECT 1 UNION ALL SELECT at + 1 FROM numbers WHERE at < ${filesUntilFull})
      INSERT INTO files (secret, phone, name, type, savedAt, body) SELECT ${type} || at, ${greedy}, 'a', ${type}, 0, '' FROM numbers`;
  const uploadSlowly = async (device: string, timestamp: number): Promise<void> => {
    const caller = readToken(store, startSession(store, greedy, 'code', { deviceId: device }));
    const name = `web/user/masteredWord/${greedy}_${timestamp}.json`;
    const file = { name, sender: caller.id, savedAt: Date.now() - 120_000 };
    saveFile(store, greedy, file, JSON.stringify({ masteredElements: [{ word: device }] }));
    if (device === 'tablet') fill('application/json');
    await mergeUpload(store, caller, 'masteredWord', { timestamp }, undefined, runHere);
  };
  await uploadSlowly('phone', 1);
  await uploadSlowly('tablet', 2);
  const held = store.sql.get`SELECT body FROM lastSyncs JOIN files ON files.id = file WHERE device = 'tablet'`;
  expect(held).toEqual({ body: '{"masteredElements":[{"word":"tablet"}]}' });
  fill('image/jpeg');
  const picture = { name: 'b', type: 'image/png' };
  expect(() => saveFile(store, greedy, picture, 'b')).toThrow('图片太多');
  saveFile(store, greedy, { name: 'b' }, '{}'); // pictures have a limit of their own
  store.sql.run`UPDATE files SET savedAt = ${Date.now()}, type = 'application/json' WHERE type = 'image/jpeg'`;
  expect(() => saveFile(store, greedy, { name: 'b' }, '{}')).toThrow('云端空间已满');
  saveFile(store, other, picture, 'b');
  store.close();
});

it('a term in a computer room that forgets everything fills no learner’s room, and loses nothing', async () => {
  const lessons = 30;
  const masteredWord = Array.from({ length: 500 }, (_, at) => ({ id: `${at}`, content: { english: `word ${at}` } }));
  const { bytes, found } = await liveInComputerRoom(lessons, { mistakeBook: [], courseProgress: [], masteredWord });
  expect(found.mistakeBook).toHaveLength(lessons);
  expect(found.masteredWord).toHaveLength(masteredWord.length + lessons);
  expect(bytes.at(-1)).toBeLessThan(1.5 * bytes[lessons / 2]!);
});

it('a backup that is put in place while the services run keeps its files, whatever was being packed', async () => {
  const store = openStore(':memory:');
  onTestFinished(() => store.close());
  const phone = '13800000001';
  findOrCreateLearner(store, phone);
  for (const [at, deviceId] of ['phone', 'tablet'].entries()) {
    const caller = readToken(store, startSession(store, phone, 'code', { deviceId }));
    await mergeUpload(store, caller, 'masteredWord', { timestamp: at + 1 }, [], runHere);
  }
  store.sql.run`UPDATE files SET secret = 'another ' || id, body = 'another'`;
  await setTimeout(100);
  expect(store.sql.all`SELECT DISTINCT body FROM files`).toEqual([{ body: 'another' }]);
});

it('a tablet at home keeps its copy however many browsers are used at school; theirs are forgotten one day', async () => {
  const store = openStore(':memory:');
  vi.useFakeTimers({ toFake: ['Date'] }); // each copy needs a time of its own
  onTestFinished(() => {
    store.close();
    vi.useRealTimers();
  });
  const phone = '13800000001';
  findOrCreateLearner(store, phone);
  const callerOn = (deviceId: string) => readToken(store, startSession(store, phone, 'code', { deviceId }));
  const [tablet, browser] = [callerOn('tablet'), callerOn('browser')];
  const take = async (caller: typeof tablet, day: number, confirmedVersion?: number) => {
    vi.setSystemTime(day * 86_400_000);
    const syncFields = { timestamp: day * 86_400_000, confirmedVersion };
    const { reply, remember } = await answerDownload(store, caller, 'mistakeBook', syncFields, '');
    remember();
    return reply;
  };
  for (const day of [1, 3]) await take(tablet, day);
  await take(browser, 3);
  for (let lesson = 0; lesson < 20; lesson++) await take(callerOn(`browser ${lesson}`), 4);
  const confirmedVersion = 3 * 86_400_000;
  expect(await take(tablet, 5, confirmedVersion)).not.toHaveProperty('wasCloudRestored', true);
  expect(await take(browser, 5, confirmedVersion)).toHaveProperty('wasCloudRestored', true);
});

it('uploads that never end fill the memory only up to a limit, and keep nobody else from uploading', async () => {
  const [me, other] = [await signIn('13800000005'), await signIn('13800000006')];
  const begun = await Promise.all(
    Array.from({ length: 30 }, async () => {
      const { data } = await me.call('userData', 'cosUploadFile', { key: `web/user/masteredWord/${me.phone}_1.json` });
      const headers = { 'Content-Type': 'application/json', 'Content-Length': 1000, Expect: '100-continue' };
      const upload = request(data, { method: 'PUT', headers }).on('error', () => {});
      await once(upload, 'continue'); // from now on, the services count this upload
      upload.write('{');
      return upload;
    }),
  );
  const tryUpload = (device: Device, time: number) =>
    device.put(`web/user/masteredWord/${device.phone}_${time}.json`, '{}');
  await expect.poll(() => tryUpload(me, 2)).toMatchObject({ status: 503 });
  expect(await tryUpload(other, 2)).toMatchObject({ status: 200 });
  for (const upload of begun) upload.destroy();
  await expect.poll(() => tryUpload(me, 3)).toMatchObject({ status: 200 });
});

it('what a learner has travels compressed both ways, and a few bytes that hold gigabytes are refused', async () => {
  const me = await signIn('13800000007');
  const key = `web/user/masteredWord/${me.phone}_1.json`;
  const list = Array.from({ length: 5000 }, (_, at) => ({ word: `word ${at}` }));
  async function put(body: Buffer<ArrayBuffer>): Promise<number> {
    const { data, acceptEncoding } = await me.call('userData', 'cosUploadFile', { key });
    const headers = { 'Content-Type': 'application/json', 'Content-Encoding': acceptEncoding };
    return (await fetch(data, { method: 'PUT', headers, body })).status;
  }
  const bomb = gzipSync(Buffer.alloc(1.01 * LARGEST_COLLECTION_BYTES));
  expect(await put(bomb)).toBe(413);
  const part = gzipSync(Buffer.alloc(0.4 * LARGEST_COLLECTION_BYTES));
  expect(await put(Buffer.concat([part, gzipSync('[]')]))).toBe(400); // it says that it holds two bytes
  expect(await put(Buffer.from('no gzip'))).toBe(400);
  expect(await put(gzipSync(JSON.stringify({ masteredElements: list })))).toBe(200);
  await me.call('userData', 'syncMasteredElements', { timestamp: 1 });
  const wire = vi.spyOn(globalThis, 'fetch');
  expect(await me.peek('masteredWord')).toEqual(list);
  const { headers } = await (wire.mock.results[0]!.value as Promise<Response>);
  wire.mockRestore();
  expect(Number(headers.get('content-length'))).toBeLessThan(JSON.stringify(list).length / 4);
});

it('no name or id of megabytes is kept, which no limit counts', async () => {
  const me = await signIn('13800000004');
  const long = '0'.repeat(900_000);
  expect(await me.call('userData', 'syncUserSettings', { settings: {}, timestamp: `${long}1` })).toMatchObject({
    success: true,
  });
  const { id } = (await talkOf(me)('POST', '', { sceneId: 32, level: 'D', roleId: 1 })).data.session;
  const sentence = { clientSentenceId: long, text: 'Hello', inputType: 'text', level: 'D' };
  expect(await talkOf(me)('POST', `/${id}/messages`, sentence)).toMatchObject({ success: true });
  expect(readAll().join()).not.toContain(long.slice(0, 1000));
});

it('a coach has an answer to whatever is typed to stop it, and so have the services to everybody else', async () => {
  const talk = talkOf(await signIn('13800000018'));
  const { id } = (await talk('POST', '', { sceneId: 32, level: 'D', roleId: 1 })).data.session;
  const made = [
    'die',
    'I WENT THERE BY TRAIN ',
    'Tom, ',
    'w',
    '9.9',
    'e\u0301',
    '我bu想huo了',
    '\ud83d',
    'a\u200b',
    '“I said “no” ”',
    'a-',
  ];
  for (const part of made) {
    const text = part.repeat(LONGEST_TALK_SENTENCE / part.length);
    const sentence = { clientSentenceId: part, text, inputType: 'text', level: 'D' };
    expect(await talk('POST', `/${id}/messages`, sentence), part).toMatchObject({ success: true });
  }
});

it('what is deleted is gone from the data file: a conversation, and an account with its number', async () => {
  const phone = '13812345678';
  const me = await signIn(phone);
  const talk = talkOf(me);
  const [told, written] = ['My father locks me in', 'nobody may know this'];
  const { id } = (await talk('POST', '', { sceneId: 32, level: 'D', roleId: 1 })).data.session;
  await talk('POST', `/${id}/messages`, { clientSentenceId: 's', text: told, inputType: 'text', level: 'D' });
  await me.envelope(pathOf('feedbackApiUrl'), { content: written });
  const text = readAll().join();
  for (const secret of [told, written, phone]) expect(text).toContain(secret);

  await talk('DELETE', `/${id}`);
  expect(readAll().join()).not.toContain(told);
  await me.call('auth', 'deleteAccount', { phone, stage: 'sendCode' });
  const deletion = { phone, stage: 'verifyAndDelete', code: services.codes.get(phone) };
  for (let tries = 0; tries < 2; tries++)
    // The app repeats the request if the reply was lost.
    expect(await me.call('auth', 'deleteAccount', deletion)).toMatchObject({ success: true });
  for (const secret of [told, written, phone]) expect(readAll().join()).not.toContain(secret);
});

it('a restored backup brings back no account that was deleted since: another has its number now', async () => {
  const phone = '13812345679';
  const restored = join(mkdtempSync(join(folder, 'restored-')), 'services.db');
  const idOf = async (device: Device) => (await device.call('userData', 'getUserInfo')).data._id;
  const former = await signIn(phone);
  await former.upload('masteredWord', [{ word: 'of the former owner' }]);
  const copying = new DatabaseSync(dataFile);
  copying.exec(`VACUUM INTO '${restored}'`);
  copying.close();
  await former.call('auth', 'deleteAccount', { phone, stage: 'sendCode' });
  await former.call('auth', 'deleteAccount', { phone, stage: 'verifyAndDelete', code: services.codes.get(phone) });
  const present = await idOf(await signIn(phone));
  const list = readFileSync(join(folder, 'deletedAccounts.json'), 'utf8');
  const copied = join(dirname(restored), 'deletedAccounts.json');
  writeFileSync(copied, list.slice(0, -1)); // the copy was cut off

  const store = openStore(restored);
  onTestFinished(() => store.close());
  expect(learnerOf(store, phone)).toBeDefined();
  const log: string[] = [];
  deleteRestoredAccounts(store, (line) => log.push(line));
  expect(() => readToken(store, former.token)).toThrow('账号已注销');
  expect(findOrCreateLearner(store, phone).id).toBe(present);
  deleteRestoredAccounts(store, (line) => log.push(line)); // as at the next start
  expect(log).toEqual([expect.stringContaining('was damaged')]);
  expect(globSync(`${copied}.damaged-*`).map((file) => readFileSync(file, 'utf8'))).toEqual([list.slice(0, -1)]);
  expect(readFileSync(copied, 'utf8')).toBe(list);
  expect(learnerOf(store, phone)).toBeDefined();
  expect(store.sql.get`SELECT count(*) AS copies FROM cloudCopies WHERE phone = ${phone}`).toEqual({ copies: 0 });
});

it('one learner takes turns with others, whatever they ask for', async () => {
  const store = openStore(dataFile);
  const learningTimeHistory = Object.fromEntries(
    Array.from({ length: 700 }, (_, day) => [new Date(day * 86_400_000).toISOString().slice(0, 10), 60]),
  );
  store.transaction(() => {
    for (let at = 0; at < 200; at++) {
      const phone = String(13_700_000_000 + at);
      findOrCreateLearner(store, phone);
      const { id } = saveFile(store, phone, { name: 'days' }, JSON.stringify({ learningTimeHistory }));
      store.sql.run`INSERT INTO cloudCopies VALUES (${phone}, 'learningTime', ${id})`;
    }
  });
  store.close();
  const [me, other] = [await signIn('13800000011'), await signIn('13800000012')];
  let isOver = false;
  // Another day each time, because the services cache the results.
  const rankings = Array.from({ length: 60 }, (_, at) =>
    me.call('userData', 'getLeaderboard', { periodType: 'daily', date: `19${10 + at}-01-01` }),
  );
  const all = Promise.all(rankings).finally(() => (isOver = true));
  let replies = 0;
  for (; !isOver; replies++) await other.call('userData', 'getUserInfo');
  expect((await all).filter(({ success }) => success)).toHaveLength(60);
  expect(replies).toBeGreaterThan(30);
});

it('others get their work while a hundred passwords are judged', async () => {
  const other = await signIn('13800000017');
  await other.upload('masteredWord', [{ word: 'long'.repeat(500) }]); // so that it's compressed
  const store = openStore(dataFile);
  const pupils = Array.from({ length: 25 }, (_, at) => String(13_500_000_000 + at));
  for (const phone of pupils) {
    findOrCreateLearner(store, phone);
    store.sql.run`UPDATE learners SET password = ${`00:${'00'.repeat(32)}`} WHERE phone = ${phone}`;
  }
  store.close();
  let isOver = false;
  const guess = (username: string) =>
    postEnvelope(services.url, pathOf('loginWithPasswordApiUrl'), { username, password: 'Secret-1' });
  const guesses = pupils.flatMap((phone) => [guess(phone), guess(phone), guess(phone), guess(phone)]);
  const all = Promise.all(guesses).finally(() => (isOver = true));
  let replies = 0;
  for (; !isOver; replies++) await other.peek('masteredWord');
  expect((await all).filter(({ message }) => message === '密码错误')).toHaveLength(100);
  expect(replies).toBeGreaterThan(10);
});

it('whoever has hung up before it was their turn holds nothing', async () => {
  const me = await signIn('13800000013');
  const headers = {
    'Content-Type': 'application/json',
    'X-Cloud-Secret': settings.mistakeCloudFunctionSecret,
    Authorization: `Bearer ${me.token}`,
  };
  const ask = (signal?: AbortSignal) =>
    fetch(services.url + pathOf('mistakeCloudFunctionUrl'), {
      method: 'POST',
      headers,
      body: '{"action":"getMistakes"}',
      signal,
    });
  for (let round = 0; round < 5; round++) {
    const hangUp = new AbortController();
    const asked = Array.from({ length: 100 }, () => ask(hangUp.signal).catch(() => {}));
    await setTimeout(round * 5);
    hangUp.abort();
    await Promise.all(asked);
  }
  await expect.poll(async () => (await ask()).status).toBe(200);
});

it('nobody becomes another learner with a signature that was made for something else', async () => {
  const [me, other] = [await signIn('13800000014'), await signIn('13800000015')];
  const name = `web/user/uploadsBook/${me.phone}_.${other.token.split('.')[1]}=`; // Base64 ends at "="
  const { data } = await me.call('userData', 'cosUploadFile', { key: name, contentType: 'image/png' });
  const { pathname, searchParams: given } = new URL(data);
  const fields = ['phone', 'sender', 'name', 'type', 'until'].map((field) => given.get(field));
  const forged = `${JSON.stringify([pathname.split('/').at(-1), ...fields])}.${given.get('signature')}`;
  expect(await new Device(services.url, other.phone, forged).call('userData', 'getUserInfo')).toMatchObject({
    status: 401,
  });
});

it('what strangers send is no line of its own in the log, and tells no secret address there', async () => {
  const lines: string[] = [];
  const site = createServices({ dataFile: ':memory:', log: (line) => void lines.push(line) });
  const headers = { 'x-cloud-secret': settings.mistakeCloudFunctionSecret };
  const forged = codeLine('13800000000', '111111');
  const payload = { action: `a\n${forged}\u001b[2J` };
  await site.inject({ method: 'POST', url: pathOf('mistakeCloudFunctionUrl'), headers, payload });
  await site.inject({ method: 'OPTIONS', url: '/files/secret' });
  await site.inject({ method: 'GET', url: `/${'a'.repeat(10_000)}` });
  await site.close();
  expect(lines.join('\n')).not.toContain(forged);
  expect(lines.join('\n')).not.toMatch(/secret|a{300}/);
  expect(lines).toHaveLength(3);
});

it('no website that a pupil opens has codes sent, or shows the app in a frame of its own', async () => {
  const body = sealed({ phoneNumber: '13800000016' });
  for (const type of ['text/plain', 'application/x-www-form-urlencoded', 'text/plain; application/json', undefined]) {
    const headers = type && { 'Content-Type': type };
    const sent = { method: 'POST', headers, body: new Blob([body]) } as RequestInit; // allowed without CORS
    expect((await fetch(services.url + pathOf('smsCodeApiUrl'), sent)).status).toBe(415);
  }
  expect(services.codes.has('13800000016')).toBe(false);
  expect((await fetch(services.url)).headers.get('x-frame-options')).toBe('SAMEORIGIN');
});

it('whoever asks a hundred times without waiting for a reply gets none', async () => {
  const { hostname: host, port } = new URL(services.url);
  const stranger = connect({ host, port: Number(port) }).on('error', () => {});
  let replies = 0;
  stranger.on('data', (data) => (replies += String(data).split('HTTP/1.1 200').length - 1));
  stranger.write(`GET /static/version.json HTTP/1.1\r\nHost: ${host}\r\n\r\n`.repeat(100));
  await new Promise((resolve) => stranger.once('close', resolve));
  expect(replies).toBeLessThan(2);
});

it('whoever is refused a reading aloud and never hangs up keeps no connection', async () => {
  const site = createServices({ dataFile: ':memory:' });
  onTestFinished(() => site.close());
  const { port } = new URL(await site.listen());
  const stranger = connect({ host: '127.0.0.1', port: Number(port), allowHalfOpen: true });
  stranger.write('GET /soe/none HTTP/1.1\r\nHost: school\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n');
  await once(stranger, 'data');
  await expect.poll(() => promisify(site.server.getConnections.bind(site.server))()).toBe(0);
  stranger.destroy();
});

it('a route that does not say who may ask for it keeps the services from starting', async () => {
  const site = createServices({ dataFile: ':memory:' });
  expect(() => site.get('/new', async () => 'hello')).toThrow("GET /new doesn't say who may ask for it.");
  await site.close();
});

describe('somebody with a list of numbers', () => {
  const pupils = Array.from({ length: 40 }, (_, at) => String(13_600_000_000 + at));
  const school = '198.51.100.7';
  const codes = new Map<string, string>();
  let site: ReturnType<typeof createServices>;
  beforeAll(() => {
    site = createServices({ dataFile: ':memory:', onCode: (phone, code) => void codes.set(phone, code) });
  });
  afterAll(() => site.close());
  afterEach(() => void vi.useRealTimers());

  async function ask(setting: Parameters<typeof pathOf>[0], ip: string, payload: Fields) {
    const headers = { 'content-type': 'application/json', 'x-forwarded-for': ip };
    const reply = await site.inject({ method: 'POST', url: pathOf(setting), headers, payload: sealed(payload) });
    return reply.json() as { success: boolean; message: string };
  }
  const sendCode = (ip: string, phoneNumber: string, deviceId = '') =>
    ask('smsCodeApiUrl', ip, { phoneNumber, deviceId });
  const signInWith = (ip: string, phoneNumber: string, code: unknown, deviceId = '') =>
    ask('loginWithCodeApiUrl', ip, { phoneNumber, code, deviceId });

  it('keeps none of a class from signing in, in browsers that are new', async () => {
    for (const phone of pupils) {
      await sendCode('203.0.113.5', phone);
      for (let guess = 0; guess < 10; guess++) await signInWith('203.0.113.5', phone, 'wrong');
    }
    for (const phone of pupils)
      expect(await signInWith(school, phone, codes.get(phone)), phone).toMatchObject({ success: true });
  });

  it('keeps nobody from getting a code on their own phone, nor in a new browser for more than an hour', async () => {
    const phone = '13600000099';
    const begin = Date.now();
    const at = (minute: number) => vi.useFakeTimers({ toFake: ['Date'], now: begin + minute * 60_000 });
    await sendCode(school, phone);
    await signInWith(school, phone, codes.get(phone), 'my phone');
    for (let minute = 1; minute <= 31; minute++) {
      at(minute);
      await sendCode(`203.0.113.${minute % 6}`, phone);
    }
    at(33);
    expect(await sendCode(school, phone)).toMatchObject({ success: false });
    expect(await sendCode(school, phone, 'my phone')).toMatchObject({ success: true });
    at(33 + 61);
    expect(await sendCode(school, phone)).toMatchObject({ success: true });
  });

  describe('in the same room', () => {
    const password = 'Secret-1';
    const signInByPassword = (username: string, given: string, deviceId: string) =>
      ask('loginWithPasswordApiUrl', school, { username, password: given, deviceId });
    const begin = Date.now();
    const at = (minute: number) => vi.useFakeTimers({ toFake: ['Date'], now: begin + minute * 60_000 });
    async function signUp(phoneNumber: string): Promise<void> {
      at(0);
      await sendCode('203.0.113.9', phoneNumber);
      await signInWith('203.0.113.9', phoneNumber, codes.get(phoneNumber));
      at(1);
      await sendCode('203.0.113.9', phoneNumber);
      const change = { code: codes.get(phoneNumber), password, confirmPassword: password };
      await ask('forgotPasswordApiUrl', '203.0.113.9', { phoneNumber, ...change });
    }

    it('keeps no classmate out by whatever is typed at the next computer', async () => {
      const phone = '13600000100';
      await signUp(phone);
      for (let minute = 10; minute < 70; minute++) {
        at(minute);
        await sendCode(school, phone, 'next computer');
        for (let guess = 0; guess < 6; guess++) {
          await signInWith(school, phone, 'wrong', 'next computer');
          await signInByPassword(phone, 'Secret-2', 'next computer');
        }
      }
      expect(await signInByPassword(phone, 'Secret-2', 'next computer')).toMatchObject({ success: false });
      expect(await signInByPassword(phone, password, 'new browser')).toMatchObject({ success: true });
      expect(await sendCode(school, phone, 'another')).toMatchObject({ success: true });
      expect(await signInWith(school, phone, codes.get(phone), 'another')).toMatchObject({ success: true });
    });

    it('keeps nobody out who has asked for a code, under whatever names', async () => {
      const phone = '13600000101';
      await signUp(phone);
      at(20);
      expect(await sendCode(school, phone, 'new browser')).toMatchObject({ success: true });
      for (let tries = 0; tries < 3100; tries++) await signInWith(school, phone, 'wrong', `made up ${tries}`);
      for (let minute = 21; minute < 24; minute++) {
        at(minute);
        await sendCode(school, phone, `made up ${minute}`);
        for (let guess = 0; guess < 6; guess++) await signInWith(school, phone, 'wrong', `made up ${minute}`);
      }
      expect(await signInWith(school, phone, codes.get(phone), 'new browser')).toMatchObject({ success: true });
    });
  });
});

describe('one learner', () => {
  const phone = '13800000001';
  let store: ReturnType<typeof openStore>;
  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['Date'] });
    store = openStore(':memory:');
    findOrCreateLearner(store, phone);
  });
  afterEach(() => {
    store.close();
    vi.useRealTimers();
  });

  it('may sign in on a new browser in every lesson, and is never signed out of the phone in daily use', () => {
    const [onPhone, onOldPhone] = ['phone', 'old phone'].map((deviceId) =>
      startSession(store, phone, 'code', { deviceId }),
    );
    for (let lesson = 0; lesson < 300; lesson++) {
      vi.setSystemTime(Date.now() + 86_400_000);
      store.sql.run`INSERT OR REPLACE INTO lastSyncs (phone, device, collection, version, syncedAt)
        VALUES (${phone}, 'phone', 'learningTime', 1, ${Date.now()})`;
      const proof = lesson % 2 ? 'password' : 'code';
      readToken(store, startSession(store, phone, proof, { deviceId: `browser ${lesson}` }));
    }
    expect(readToken(store, onPhone!)).toMatchObject({ device: 'phone' });
    expect(() => readToken(store, onOldPhone!)).toThrow('登录状态已失效');
    expect(store.sql.get`SELECT count(*) AS signIns FROM signIns`).toEqual({ signIns: 2 * MOST_SIGN_INS_OF_EACH_KIND });
  });

  it('stays signed in where they had a code, however often somebody signs in who knows the password', () => {
    const token = startSession(store, phone, 'code', { deviceId: 'phone' });
    vi.setSystemTime(Date.now() + 60_000);
    for (let time = 0; time < 60; time++) startSession(store, phone, 'password', { deviceId: `made up ${time}` });
    expect(readToken(store, token)).toMatchObject({ device: 'phone' });
  });

  it('gets no try back that others have used up since', () => {
    const stranger = { phone, device: '', network: '203.0.113.5' };
    const wasRight = count(store, 'wrongPassword', stranger);
    vi.setSystemTime(Date.now() + (WRONG_TRIES_MINUTES + 1) * 60_000);
    for (let tries = 0; tries < LIMITS.wrongPassword.ofSource.most; tries++) count(store, 'wrongPassword', stranger);
    wasRight(); // checking the password took longer than that
    expect(() => count(store, 'wrongPassword', stranger)).toThrow(
      `请用验证码登录，或 ${WRONG_TRIES_MINUTES} 分钟后重试`,
    );
  });

  it('may try again at once when no code could be sent, and hears it each time', async () => {
    const claimant = { phone, device: 'phone', network: '' };
    let areMessagesSent = false;
    const send = codeSender(store, async () => areMessagesSent || Promise.reject(new Error('no credit')), false);
    for (let time = 0; time < 12; time++) await expect(send(claimant, 'sms')).rejects.toThrow('no credit');
    areMessagesSent = true;
    await send(claimant, 'sms');
    await expect(send(claimant, 'sms')).rejects.toThrow(`${CODE_RESEND_WAIT_SECONDS} 秒后`);
  });

  it('finds in the log why no code was sent, but no phone number, code or key', async () => {
    const failure = async (_: string, code: string) => {
      const cause = Object.assign(new Error(`connect ECONNREFUSED 192.0.2.9, ${phone}, ${code}`), { key: 'secret' });
      throw Object.assign(new Error('fetch failed', { cause }), { body: { phone, code } });
    };
    const sent = codeSender(store, failure, false)({ phone, device: 'phone', network: '' }, 'sms');
    const { message } = (await sent.catch((error: Error) => error)) as Error;
    expect(message).toContain('connect ECONNREFUSED 192.0.2.9, (phone), (code)');
    expect(message).not.toMatch(/secret|\d{11}/);
  });

  it('hears of it when the message is never sent, and may try again', async () => {
    vi.useFakeTimers({ toFake: ['Date', 'setTimeout'] });
    const send = codeSender(store, () => new Promise(() => {}), false);
    for (let time = 0; time < 2; time++) {
      const sent = expect(send({ phone, device: 'phone', network: '' }, 'sms')).rejects.toThrow('too long');
      vi.advanceTimersByTime(20_000);
      await sent;
    }
  });

  it('who mistyped codes while our clock was ahead may go on once it is right', () => {
    const claimant = { phone, device: 'phone', network: '' };
    const now = Date.now();
    vi.setSystemTime(now + 8 * 3_600_000);
    for (let tries = 0; tries < LIMITS.wrongCode.inNewBrowser.most; tries++) count(store, 'wrongCode', claimant);
    expect(() => count(store, 'wrongCode', claimant)).toThrow(`${WRONG_TRIES_MINUTES} 分钟后`);
    vi.setSystemTime(now);
    count(store, 'wrongCode', claimant);
  });

  it.each([
    { networks: 1, minutesBetweenCodes: 11, most: 50 },
    { networks: 24, minutesBetweenCodes: 6, most: 4000 },
  ])(
    'has codes of which $most in a million are tried a day at most: networks $networks, under ever new names',
    async (attack) => {
      let judged = 0;
      const isWrong = (stranger: Claimant) => {
        try {
          return Boolean(useCode(store, stranger, 'sms', 'wrong'));
        } catch (error) {
          return (error as Error).message.includes('错误');
        }
      };
      const send = codeSender(store, () => {}, false);
      for (let minute = 0; minute < 1440; minute++) {
        vi.setSystemTime(Date.now() + 60_000);
        const strangers = Array.from({ length: attack.networks }, (_, at) => ({
          phone,
          device: `${minute} ${at}`,
          network: `${at}`,
        }));
        for (const stranger of minute % attack.minutesBetweenCodes ? [] : strangers)
          if (
            await send(stranger, 'sms').then(
              () => true,
              () => false,
            )
          )
            break;
        for (const stranger of strangers.flatMap((one) => [one, { ...one, device: `${one.device} too` }]))
          while (isWrong(stranger)) judged++;
      }
      expect(judged / 10 ** CODE_LENGTH).toBeLessThanOrEqual(attack.most / 1_000_000);
      expect(judged).toBeGreaterThan(LIMITS.wrongCode.ofSource.most); // it went on after the first refusal
    },
  );

  it('is not let in with a password that was changed while it was judged', async () => {
    const claimant = { phone, device: 'phone', network: '' };
    const set = async (password: string) => {
      store.sql.run`INSERT OR REPLACE INTO codes VALUES (${phone}, 'sms', '1', ${Date.now() + 1000})`;
      await setPassword(store, claimant, { code: '1', password, confirmPassword: password });
    };
    await set('Secret-1');
    const judged = checkPassword(store, claimant, 'Secret-1');
    store.sql.run`UPDATE learners SET password = 'another' WHERE phone = ${phone}`;
    await expect(judged).rejects.toThrow('密码错误');
  });

  it('who has signed up anew is not told that their account is deleted', () => {
    const signedIn = { phone, device: 'phone', network: '' };
    store.sql.run`INSERT INTO codes VALUES (${phone}, 'deleteAccount', '1', ${Date.now() + 1000})`;
    const deleteIt = (caller = () => signedIn) => deleteAccount(store, caller, phone, '1');
    deleteIt();
    deleteIt(); // the first reply was lost
    findOrCreateLearner(store, phone);
    const nobody = () => {
      throw new Error('signed out');
    };
    expect(() => deleteIt(nobody)).toThrow('signed out');
  });
});
