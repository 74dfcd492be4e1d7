// @vitest-environment node
import { spawn } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { afterAll, afterEach, beforeAll, describe, expect, it, onTestFinished, vi } from 'vitest';
import type { Asked, Envelopes } from '../src/app/values/contract.ts';
import { NEW_PASSWORD_REFUSED } from '../src/app/values/newPassword.ts';
import { LARGEST_PICTURE_MB } from '../src/app/values/pictureSize.ts';
import { CODE_RESEND_WAIT_SECONDS } from '../src/app/values/smsCode.ts';
import { pathOf, networkOf, settings } from './config.ts';
import type { Fault } from './faults.ts';
import { ADDRESS_LIFE_MS } from './files.ts';
import { LIMITS, WRONG_TRIES_MINUTES } from './limits.ts';
import { createServices, startServices, type Services } from './main.ts';
import { CODE_LIFE_MINUTES, codeLine, LOST_REPLY_MS } from './smsCodes.ts';
import { tenYears } from './tenYears.ts';
import { Device, packed, postEnvelope, sealed } from './testDevice.ts';
import { markOf } from './voices/recordings.ts';

/**
 * The newest code of each phone number. `onCode` fills it for each service built from `options`,
 * and the test that kills the program fills it from that program's output. Since it is shared, two
 * tests that used the same number would overwrite each other's codes.
 */
const codes = new Map<string, string>();
/**
 * Only the services behind `url` write here. The lines of all tests pile up, so a test may search
 * the whole log or look at the last line, but can't expect it to begin empty.
 */
const log: string[] = [];
const folder = mkdtempSync(join(tmpdir(), 'services-'));
const options = { isDevelopment: true, onCode: (phone: string, code: string) => void codes.set(phone, code) };
/**
 * Most tests share these services and their database in memory, so accounts, counted tries and
 * rankings outlive a test. Tests keep apart by using new phone numbers, or by starting services of
 * their own.
 */
let services: Services;
let url: string;

beforeAll(async () => {
  services = await startServices({ ...options, dataFile: ':memory:', log: (line) => void log.push(line) });
  url = services.url;
});
afterAll(async () => {
  await services.close();
  rmSync(folder, { recursive: true });
});
// Several tests move the clock, and the services run in this process and see the same `Date`.
// Without this reset, the next test would begin at the time where the last one stopped.
afterEach(() => void vi.useRealTimers());

/**
 * Counts up, so that no number is given out twice. Numbers given out one after the other are also
 * neighbours, which the test about the used-up school relies on when it subtracts from the last
 * pupil's number.
 */
let lastPhone = 13_800_000_000;
const newPhone = () => String(++lastPhone);
const signIn = (phone = newPhone()) => Device.signIn(url, phone, codes);
const post = (setting: Parameters<typeof pathOf>[0], payload: object) =>
  postEnvelope(url, pathOf(setting), { ...payload });
/**
 * The id and the date are fixed, so uploads from two devices concern the same book, and what is
 * joined or removed is the words in it.
 */
const mistakes = (...words: string[]) => [
  {
    id: 'book-2026-01-02',
    date: '2026-01-02',
    mistakes: words.map((english) => ({ id: english, english, wrongCount: 1 })),
  },
];
/**
 * Flattens the books into their words and keeps the order. The mistake book holds its words in
 * `mistakes`, the other kind in `items`.
 */
const words = (books: any[]) => books.flatMap((book) => (book.mistakes ?? book.items).map((item: any) => item.english));
const drawing = readFileSync(join(import.meta.dirname, '../assets/images/favicon.png'));
/** Of any size: bytes after the end of an image are ignored. */
const picture = (size = drawing.length) => Buffer.concat([drawing], size);

describe('signing in', () => {
  // Waits for the reply before it looks into `codes`, as the code is there only once the request
  // was handled. If the request is refused, the result is the number's former code.
  const sendCode = async (phone: string) => (await post('smsCodeApiUrl', { phoneNumber: phone }), codes.get(phone)!);
  // Has the length of a real code and surely differs from it: the second value is used only if the
  // code happens to be the first.
  const wrong = (code: string) => (code === '000000' ? '111111' : '000000');

  // Fakes only `Date`, so real timers and connections go on, but the clock then stands still until
  // the next call. Calls add up, because `Date.now()` is already the faked time: `later(1)` and
  // then `later(10)` end 11 minutes ahead.
  const later = (minutes: number) => vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + minutes * 60_000 });

  it('takes a code once and for some minutes, and sends the next one after a while', async () => {
    const phone = newPhone();
    const login = (code: string, deviceId = '') => post('loginWithCodeApiUrl', { phoneNumber: phone, code, deviceId });
    expect(await post('smsCodeApiUrl', { phoneNumber: '12345' })).toMatchObject({
      success: false,
      message: expect.stringContaining('手机号格式不正确'),
    });

    let code = await sendCode(phone);
    expect(await login(wrong(code))).toMatchObject({ success: false, message: expect.stringContaining('错误') });
    expect(await login(code, 'phone')).toMatchObject({ success: true, data: { user: { phone, roles: 'user' } } });
    expect(await login(code, 'phone')).toMatchObject({ success: true }); // the first reply may have been lost
    // The repeat is granted to the device that used the code. The same code is refused for another
    // device id and for an empty one, or whoever reads the message later could sign in with it.
    expect(await login(code, 'tablet')).toMatchObject({ success: false });
    expect(await login(code)).toMatchObject({ success: false });

    code = await sendCode(phone);
    expect(await post('smsCodeApiUrl', { phoneNumber: phone })).toMatchObject({
      success: false,
      message: expect.stringMatching(/在 \d+ 秒后/),
    });
    // `later` takes minutes, so the seconds are divided by 60. From here on a message is sent
    // again, but with the unchanged code.
    later(CODE_RESEND_WAIT_SECONDS / 60);
    expect(await post('smsCodeApiUrl', { phoneNumber: phone })).toMatchObject({ success: true });
    expect(codes.get(phone)).toBe(code); // the learner can be typing it already
    // This comes on top of the wait above, so the code is too old whether its life is counted from
    // the first message or from the second.
    later(CODE_LIFE_MINUTES);
    expect(await login(code)).toMatchObject({ success: false, message: expect.stringContaining('过期') });
    await sendCode(phone);
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 86_400_000 }); // the clock was ahead, and is right now
    // The last message now seems to be sent a day in the future. A wait reckoned from that time
    // would last a day, so such a time must not hold up the next message.
    expect(await post('smsCodeApiUrl', { phoneNumber: phone })).toMatchObject({ success: true });
    expect(log.join('\n')).not.toContain(code);
  });

  it('tells a sibling that their code is used up, however often they enter it, and still counts guesses', async () => {
    const phone = newPhone();
    const code = await sendCode(phone);
    const answer = async (given: string, deviceId = 'tablet') =>
      (await post('loginWithCodeApiUrl', { phoneNumber: phone, code: given, deviceId })).message;
    await answer(code, 'phone');
    // Entering the used code again is no guess and isn't counted as one. If it were, these ten
    // tries would use up the limit, and the loop below would get the refusal for too many tries
    // instead of the answer for a wrong code.
    for (let attempt = 0; attempt < 10; attempt++) expect(await answer(code)).toContain('过期');
    const { most } = LIMITS.wrongCode.inNewBrowser;
    for (let attempt = 0; attempt < most; attempt++) expect(await answer(wrong(code))).toContain('错误');
    // After `most` wrong codes, even the used code gets the refusal for too many tries, so the
    // answer no longer tells which code was the right one.
    expect(await answer(code)).toContain('次数过多');
    // Turns milliseconds into minutes. Once the time for repeating a lost reply is over, the used
    // code is answered as expired again, in spite of the wrong tries before.
    later(LOST_REPLY_MS / 60_000);
    expect(await answer(code)).toContain('过期');
  });

  it('lets nobody guess codes or passwords, however many are sent and however many tries come at once', async () => {
    const { phone } = await signIn();
    const refused = { success: false, message: expect.stringContaining('次数过多') };
    const withCode = (code: string) => post('loginWithCodeApiUrl', { phoneNumber: phone, code });
    let code = await sendCode(phone);
    // Starts at 2 and so makes `most - 2` wrong tries. With the two on the next code they add up
    // to `most`: for a limit of 10, that is 8 and 2. A new code must not begin a new count, or
    // asking for codes would buy more guesses.
    for (let attempt = 2; attempt < LIMITS.wrongCode.ofSource.most; attempt++) await withCode(wrong(code));
    later(1);
    code = await sendCode(phone);
    for (let attempt = 0; attempt < 2; attempt++) await withCode(wrong(code));
    // The right code is refused too once the tries are used up.
    expect(await withCode(code)).toMatchObject(refused);
    later(WRONG_TRIES_MINUTES);
    const password = 'Secret-1';
    code = await sendCode(phone);
    await post('forgotPasswordApiUrl', { phoneNumber: phone, code, password, confirmPassword: password });

    const withPassword = (given: string) => post('loginWithPasswordApiUrl', { username: phone, password: given });
    // All 30 requests are under way together. Exactly as many as the limit may be judged, so a try
    // has to be counted before its password is compared: with a count taken only afterwards, all
    // 30 could pass the check while it still stood at zero.
    const answers = await Promise.all(Array.from({ length: 30 }, () => withPassword('Secret-2')));
    expect(answers.filter(({ message }) => message === '密码错误')).toHaveLength(LIMITS.wrongPassword.ofSource.most);
    expect(await withPassword(password)).toMatchObject(refused);
    // The refusal ends by itself after this time, and the password set before works without
    // another code.
    later(WRONG_TRIES_MINUTES);
    expect(await withPassword(password)).toMatchObject({ success: true });
  });

  it('lets nobody guess a code that was used, and nobody keep a learner out of their own device', async () => {
    const phone = newPhone();
    const withCode = (code: string, deviceId: string) =>
      post('loginWithCodeApiUrl', { phoneNumber: phone, code, deviceId });
    const withPassword = (password: string, deviceId: string) =>
      post('loginWithPasswordApiUrl', { username: phone, password, deviceId });
    const refused = { success: false, message: expect.stringContaining('次数过多') };
    const password = 'Secret-1';
    let code = await sendCode(phone);
    await withCode(code, 'phone');
    // The code was used by this very device, which may repeat it. That permission must not open a
    // way to try other codes without a count, so of 30 simultaneous wrong ones only the limit's
    // number is judged.
    const replays = await Promise.all(Array.from({ length: 30 }, () => withCode(wrong(code), 'phone')));
    expect(replays.filter(({ message }) => !message.includes('次数过多'))).toHaveLength(LIMITS.wrongCode.ofSource.most);
    expect(await withCode(code, 'phone')).toMatchObject(refused);
    later(WRONG_TRIES_MINUTES);
    code = await sendCode(phone);
    await post('forgotPasswordApiUrl', { phoneNumber: phone, code, password, confirmPassword: password });

    code = await sendCode(phone);
    // Makes one try more than the limit (`<=`), each under another device id. Counted by device id
    // alone, each of them would be a first try.
    for (let guess = 0; guess <= LIMITS.wrongPassword.ofSource.most; guess++) {
      await withCode(wrong(code), `made up ${guess}`);
      await withPassword('Secret-2', `made up ${guess}`);
    }
    // Devices that the account doesn't know share one count, which is now used up, so the tablet
    // is refused even with the right code and password. The phone signed in earlier with this id
    // and has a count of its own, so it still gets in.
    expect(await withCode(code, 'tablet')).toMatchObject(refused);
    expect(await withPassword(password, 'tablet')).toMatchObject(refused);
    expect(await withPassword(password, 'phone')).toMatchObject({ success: true });
    expect(await withCode(code, 'phone')).toMatchObject({ success: true });
  });

  it('judges as many codes in all as from one from whoever knows the password, who keeps nobody out of their own device', async () => {
    const phone = newPhone();
    await Device.signIn(url, phone, codes, 'own');
    const password = 'Secret-1';
    const code = await sendCode(phone);
    // Setting a password this way ends the session of `own`, which is why the device list below
    // holds only the two sign-ins that follow.
    await post('forgotPasswordApiUrl', { phoneNumber: phone, code, password, confirmPassword: password });
    const intruders: Device[] = [];
    for (let count = 0; count < 2; count++) {
      const signIn = { username: phone, password, deviceId: `made up ${count}` };
      intruders.push(new Device(url, phone, (await post('loginWithPasswordApiUrl', signIn)).data.token));
    }
    await intruders[0]!.call('auth', 'deleteAccount', { phone, stage: 'sendCode' });
    const guesses = { phone, stage: 'verifyAndDelete', code: wrong(codes.get(phone)!) };
    const { most } = LIMITS.wrongCode.ofSource;
    const replies = [];
    // Both sessions try `most` codes each, twice the limit together. Only `most` of the replies
    // may say that the code was wrong, so the two must draw on one count rather than have one
    // each.
    for (let guess = 0; guess < most; guess++)
      for (const intruder of intruders) replies.push(await intruder.call('auth', 'deleteAccount', guesses));
    expect(replies.filter(({ message }) => message.includes('错误'))).toHaveLength(most);

    // The list shows no other device's id: with it, an intruder could lock that device out by entering wrong codes.
    const { data: devices } = await intruders[0]!.envelope('/app/api/auth/device-list');
    expect(devices).toHaveLength(intruders.length);
    expect(devices.filter(({ deviceId }: any) => deviceId)).toMatchObject([{ isCurrent: true }]);
    // The device `own` has no session any more but is still known by its id, so the tries used up
    // by the others don't stop it from signing in.
    const signIn = { phoneNumber: phone, code: await sendCode(phone), deviceId: 'own' };
    expect(await post('loginWithCodeApiUrl', signIn)).toMatchObject({ success: true });
  });

  it('takes a password once one is set with a code', async () => {
    const { phone } = await signIn();
    const login = (password: string) => post('loginWithPasswordApiUrl', { username: phone, password });
    // Asks for a new code each time, so a refusal in the lines below is due to the password and
    // not to a used code.
    const set = async (password: string, confirmPassword = password) =>
      post('forgotPasswordApiUrl', { phoneNumber: phone, code: await sendCode(phone), password, confirmPassword });
    expect(await login('Secret-1')).toMatchObject({ success: false, message: '用户没有设置密码' });
    expect(await set('secret1')).toMatchObject({ success: false, message: NEW_PASSWORD_REFUSED });
    expect(await set('Secret-1', 'Secret-2')).toMatchObject({ success: false, message: '两次输入的密码不一致' });
    expect(await set('Secret-1')).toMatchObject({ success: true });
    // Sends the code that was used last, without asking for another. It is accepted only with the
    // password that it has already set, where it changes nothing. With a different password it
    // would be a second change for one code.
    const setAgain = async (password: string) =>
      post('forgotPasswordApiUrl', { phoneNumber: phone, code: codes.get(phone), password, confirmPassword: password });
    expect(await setAgain('Secret-2')).toMatchObject({ success: false });
    expect(await setAgain('Secret-1')).toMatchObject({ success: true }); // the first reply may have been lost
    // Proves that the refused repeat left the first password in place.
    expect(await login('Secret-2')).toMatchObject({ success: false, message: expect.stringContaining('密码') });
    // The profile only says that there is a password, by the word `set`, and doesn't contain the
    // password.
    expect(await login('Secret-1')).toMatchObject({ success: true, data: { user: { ferrolin_password: 'set' } } });
  });

  it('ends all other sessions with the old password, and lets in at once whoever had forgotten it', async () => {
    const phone = newPhone();
    // Signs in one after the other. Each sign-in sends a code to the same number, and `codes`
    // holds one per number, so simultaneous sign-ins could take each other's.
    const [thief, phoneOfLearner, tablet] = [await signIn(phone), await signIn(phone), await signIn(phone)];
    const isIn = async (device: Device) => (await device.call('userData', 'getUserInfo')).status === 200;
    const change = async (setting: 'forgotPasswordApiUrl' | 'setPasswordApiUrl', password: string, token = '') => {
      const proof = { phoneNumber: phone, username: phone, token, code: await sendCode(phone) };
      expect(await post(setting, { ...proof, password, confirmPassword: password })).toMatchObject({ success: true });
    };
    const login = (password: string) => post('loginWithPasswordApiUrl', { username: phone, password });

    // The token tells which session asked for the change. That one stays signed in, and the two
    // others end.
    await change('setPasswordApiUrl', 'Secret-1', tablet.token);
    expect(await Promise.all([thief, phoneOfLearner, tablet].map(isIn))).toEqual([false, false, true]);

    // Prepares a sign-in that may be repeated with its code if the reply was lost. The change of
    // password below has to end this permission as well, or the same request would open a new
    // session afterwards.
    const lastCode = await sendCode(phone);
    const withLastCode = () => post('loginWithCodeApiUrl', { phoneNumber: phone, code: lastCode, deviceId: 'thief' });
    expect(await withLastCode()).toMatchObject({ success: true });
    // Wrong passwords entered before the change must not count against the new one, which is
    // accepted at the end without any wait.
    for (let attempt = 0; attempt < 6; attempt++) await login('Secret-0');
    // No token is given here, so no session is spared, not even that of the tablet.
    await change('forgotPasswordApiUrl', 'Secret-2');
    expect(await isIn(tablet)).toBe(false);
    expect(await withLastCode()).toMatchObject({ success: false });
    expect(await login('Secret-1')).toMatchObject({ success: false });
    expect(await login('Secret-2')).toMatchObject({ success: true });
  });

  it('lists the signed-in devices, and one that was signed out is a stranger', async () => {
    const phone = newPhone();
    const [first, second] = [await signIn(phone), await signIn(phone)];
    const { data: devices } = await second.envelope('/app/api/auth/device-list');
    // The device that asks comes first in the list, so `devices[1]` is the other one, which is
    // signed out below.
    expect(devices).toMatchObject([{ isCurrent: true, deviceName: 'test' }, { isCurrent: false }]);
    const signFirstOut = () => second.envelope('/app/api/auth/device-logout', { _id: devices[1]._id });
    expect(await signFirstOut()).toMatchObject({ success: false, message: '请先完成验证码校验' });
    await second.call('auth', 'sendCode', { phone });
    // Sends the code and the sign-out twice, since the app repeats them if a reply was lost.
    for (let tries = 0; tries < 2; tries++) {
      // The proof names the record it is for, and only after it does the sign-out succeed. In the
      // second round that record is already signed out, and both requests must still report
      // success.
      const proof = { phone, code: codes.get(phone), deviceRecordId: devices[1]._id };
      expect(await second.call('auth', 'deviceLogout', proof)).toMatchObject({ success: true });
      expect(await signFirstOut()).toMatchObject({ success: true });
    }
    // The two kinds of routes report an ended session differently: the envelope carries the code
    // 401 in its body, while the other call has it as the HTTP status.
    expect(await first.envelope(pathOf('getUserByEventApiUrl'))).toMatchObject({ success: false, code: 401 });
    expect(await first.call('mistake', 'getMistakes')).toMatchObject({ status: 401 });
    expect(await second.envelope(pathOf('getUserByEventApiUrl'))).toMatchObject({ success: true, data: { phone } });
  });
});

describe('behind one address', () => {
  const proxy = '192.0.2.99';
  // Has tries and messages counted apart from the other tests. It doesn't listen on a port:
  // `inject` hands requests over directly, which lets a test choose the address they come from.
  const site = createServices({ ...options, dataFile: ':memory:', proxies: [proxy] });
  afterAll(() => site.close());
  // `ip` is what the forwarding header claims, and `proxyIp` is where the connection comes from.
  // By default that is this machine, whose header is believed just as that of the proxy named
  // above.
  const ask = async (
    setting: Parameters<typeof pathOf>[0],
    ip: string,
    payload: Record<string, unknown>,
    proxyIp = '127.0.0.1',
  ) => {
    const headers = { 'content-type': 'application/json', 'x-forwarded-for': ip };
    const sent = {
      method: 'POST',
      url: pathOf(setting),
      headers,
      remoteAddress: proxyIp,
      payload: sealed(payload),
    } as const;
    return (await site.inject(sent)).json();
  };
  const sendCode = (ip: string, phoneNumber: string, proxyIp?: string) =>
    ask('smsCodeApiUrl', ip, { phoneNumber }, proxyIp);
  const guess = (ip: string, phone = newPhone(), proxyIp?: string) =>
    ask('loginWithPasswordApiUrl', ip, { username: phone, password: 'Secret-1' }, proxyIp);
  const refused = { success: false, message: expect.stringContaining('换个网络') };
  const school = '198.51.100.7';
  // The larger of the two limits, so that one loop with this many rounds uses up both the sign-ins
  // and the messages.
  const most = Math.max(LIMITS.failedSignIn.ofNetwork.most, LIMITS.sms.ofSource.most);
  // Set by the first test and read by a later one, so these tests have to run together and in this
  // order. It ends as the number of the last pupil.
  let pupil: string;

  it('a school of 1,000 pupils gets in at 8:00, though each errs once', async () => {
    for (let count = 0; count < 1000; count++) {
      pupil = newPhone();
      await sendCode(school, pupil);
      const code = codes.get(pupil);
      const signIn = (code: unknown) =>
        ask('loginWithCodeApiUrl', school, { phoneNumber: pupil, code, deviceId: `of ${pupil}` });
      // One digit too many makes the code surely wrong. That gives 1,000 failures from one address
      // within moments, and a plain count by address would shut out the later pupils.
      await signIn(`${code}0`);
      if (!(await signIn(code)).success) expect.fail(`pupil ${count} stays outside`);
    }
  });

  it('nobody tries one number after the other, under whatever address they invent', async () => {
    const stranger = '203.0.113.5';
    for (let tries = 0; tries < most; tries++) await Promise.all([guess(stranger), sendCode(stranger, newPhone())]);
    expect(await guess(stranger)).toMatchObject(refused);
    expect(await sendCode(stranger, newPhone())).toMatchObject(refused);
    // The header can arrive with invented entries in front, as a proxy appends the address it
    // sees. The last entry, which is the stranger's, has to count.
    expect(await guess(`192.0.2.1, ${stranger}`)).toMatchObject(refused);
    // Here the stranger connects directly. It is no known proxy, so its header is ignored and its
    // own address is counted.
    expect(await guess('192.0.2.2', newPhone(), stranger)).toMatchObject(refused);
    expect(await guess(stranger, newPhone(), proxy)).toMatchObject(refused);
    // Through the same proxy, another address still gets a code. If the proxy's own address were
    // counted, all who come through it would share one limit.
    expect(await sendCode('192.0.2.2', newPhone(), proxy)).toMatchObject({ success: true });
    expect(await sendCode('192.0.2.3', newPhone())).toMatchObject({ success: true });
  });

  // An IPv6 address is reduced to its first four groups, which are 64 bits, and a `::` is written
  // out as zeros before the cut. IPv4 addresses stay whole, also in their IPv6 form, because
  // cutting those would put all of them into one network. Text that is no address is returned as
  // it is.
  it.each([
    ['198.51.100.7', '198.51.100.7'],
    ['2001:db8:1:2:3:4:5:6', '2001:db8:1:2'],
    ['2001:db8:1:2::6', '2001:db8:1:2'],
    ['2001:db8::6', '2001:db8:0:0'],
    ['::1', '0:0:0:0'],
    ['::ffff:198.51.100.7', '::ffff:198.51.100.7'],
    ['of:no:network:at:all:or:any:thing:else', 'of:no:network:at:all:or:any:thing:else'],
  ])('%s counts as %s: one phone has 2^64 of the longer addresses', (ip, network) => {
    expect(networkOf({ ip })).toBe(network);
  });

  it('whoever uses up the tries of a school keeps no pupil out', async () => {
    for (let tries = 0; tries < most; tries++) await guess(school);
    expect(await guess(school)).toMatchObject(refused);
    const own = { username: pupil, password: 'Secret-1', deviceId: `of ${pupil}` };
    // This answer comes from looking at the account, not from the limit, so the pupil's known
    // device was let through although the network has no tries left.
    expect(await ask('loginWithPasswordApiUrl', school, own)).toMatchObject({ message: '用户没有设置密码' });

    for (let count = 0; count < 30; count++) {
      // The numbers before the last pupil's belong to the pupils of the first test, because each
      // of its rounds took exactly one new number.
      const phoneNumber = String(Number(pupil) - count);
      await sendCode(school, phoneNumber);
      const signIn = (code: unknown) => ask('loginWithCodeApiUrl', school, { phoneNumber, code });
      // The right code gets in from the used-up network even without a device id. Wrong codes for
      // the same number run into the network's refusal by the second one at the latest.
      expect(await signIn(codes.get(phoneNumber))).toMatchObject({ success: true });
      expect(await signIn('0')).toMatchObject({ success: false });
      expect(await signIn('0')).toMatchObject({
        message: expect.stringMatching(/^当前网络的尝试次数过多，请换个网络，或 \d+ 分钟后重试$/),
      });
    }
  });

  it('nobody has one number woken by messages all day, nor keeps it from getting a code', async () => {
    const schoolServices = createServices({ ...options, isDevelopment: false, dataFile: ':memory:' });
    const phoneNumber = newPhone();
    // Taken before the clock is faked. Each `minute` is counted from here, so the requests lie at
    // fixed distances and the calls don't add up.
    const begin = Date.now();
    const askFrom = async (ip: string, minute: number, deviceId = '') => {
      vi.useFakeTimers({ toFake: ['Date'], now: begin + minute * 60_000 });
      const headers = { 'content-type': 'application/json', 'x-forwarded-for': ip };
      const post = (url: string, fields: object) =>
        schoolServices.inject({ method: 'POST', url, headers, payload: sealed({ phoneNumber, deviceId, ...fields }) });
      const reply = (await post(pathOf('smsCodeApiUrl'), {})).json() as { success: boolean; message: string };
      // With a device id, the request is followed by a sign-in, which makes that device known for
      // this number.
      if (deviceId) await post(pathOf('loginWithCodeApiUrl'), { code: codes.get(phoneNumber) });
      return reply;
    };
    await askFrom('198.51.100.7', -1, 'my phone');
    const replies = [];
    // Asks every two minutes for 20 hours, 600 times in all, which is long enough to meet the
    // limit for an hour and then the one for a day.
    for (let minute = 0; minute < 1200; minute += 2) replies.push(await askFrom('203.0.113.5', minute));
    expect(replies.filter(({ success }) => success)).toHaveLength(LIMITS.smsToNumber.ofSourceADay.most);
    // The index counts from 0, so this is the first request beyond the hour's share: with a limit
    // of 5, replies 0 to 4 were sent and reply 5 is refused. The wait is told in minutes here, and
    // in hours once the day's share is gone.
    expect(replies[LIMITS.smsToNumber.ofSourceAnHour.most]!.message).toMatch(/次数过多，请 \d+ 分钟后重试$/);
    expect(replies.at(-1)!.message).toMatch(/次数过多，请 \d+ 小时后重试$/);
    // The count belongs to the pair of number and source, so the same number still gets a code
    // from elsewhere. From the used-up source, only the device that signed in before gets one.
    expect(await askFrom(school, 1200)).toMatchObject({ success: true });
    expect(await askFrom('203.0.113.5', 1202, 'a stranger')).toMatchObject({ success: false });
    expect(await askFrom('203.0.113.5', 1202, 'my phone')).toMatchObject({ success: true });
    await schoolServices.close();
  });
});

it('what a learner said in a conversation stands in no log, where it would outlive the conversation', async () => {
  await fetch(`${url}/media/app_media/conversation/nobody_100/I%20am%20in%20love.mp3`);
  // The file name is the spoken sentence, so the log keeps the folder and writes `…` for the rest
  // of the path, also when the file doesn't exist.
  expect(log.at(-1)).toMatch(/^GET \/media\/app_media\/conversation\/… 404/);
});

describe('what is not allowed', () => {
  it('refuses strangers', async () => {
    const [me, other] = [await signIn(), await signIn()];
    const [head, , signature] = me.token.split('.');
    // Puts the middle part of the other learner's token between the first part and the signature
    // of my own. The signature then no longer belongs to the content, so the token must be
    // refused.
    const forged = [head, other.token.split('.')[1], signature].join('.');
    // All requests start while this list is built and are then awaited in turn. A 401 means that
    // no valid session was shown, and a 403 that the caller may not do this. The last row names a
    // method that every object inherits, which a plain lookup of the action by its name would
    // find.
    for (const [status, reply] of [
      [403, me.call('mistake', 'getMistakes', {}, { 'X-Cloud-Secret': 'local-review' })],
      [403, me.call('mistake', 'getMistakes', { userId: other.userId })],
      [401, me.call('mistake', 'getMistakes', {}, { Authorization: '' })],
      [401, other.call('mistake', 'getMistakes', {}, { Authorization: `Bearer ${forged}` })],
      [403, me.call('auth', 'deleteAccount', { phone: other.phone, stage: 'sendCode' })],
      [403, me.call('userData', 'cosUploadFile', { key: `web/user/mistakeBook/${other.phone}_1.json` })],
      [403, me.call('userData', 'cosUploadFile', { key: `web/user/secrets/${me.phone}_1.json` })],
      [400, me.call('mistake', 'constructor')],
    ] as const) {
      // The message has to contain a Chinese character, since a learner may get to see it.
      expect(await reply).toMatchObject({ status, success: false, message: expect.stringMatching(/[一-龥]/) });
    }
    const garbage = await fetch(url + pathOf('feedbackApiUrl'), {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: '"bm90IHJpZ2h0"',
    });
    expect(await garbage.json()).toMatchObject({ success: false, message: expect.stringContaining('无法识别') });
  });

  // Both the announced type and the bytes are judged. Upper case in the type is accepted, SVG
  // isn't, and neither is markup under the name of another type, even behind the first letters of
  // a GIF.
  it.each([
    ['image/png', true, picture()],
    ['image/JPG', true, picture()],
    ['image/heic', true, picture()], // the type before the app has converted the photo
    ['image/SVG+xml', false, picture()],
    ['image/png', false, Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>')],
    ['image/gif', false, Buffer.from('GIF89a<script>steal()</script>')],
  ])('shows pictures to others, and nothing that could run: %s, %s', async (type, isTaken, body) => {
    const me = await signIn();
    const key = `web/user/avatar/temp_${me.phone}_1.jpg`;
    const { data: address } = await me.call('userData', 'cosUploadFile', { key, contentType: type });
    // A type that is refused at once yields no address, and then nothing is sent. Otherwise the
    // upload itself tells whether the picture was taken.
    const sent = address && (await fetch(address, { method: 'PUT', headers: { 'Content-Type': type }, body }));
    expect(Boolean(sent?.ok)).toBe(isTaken);
    if (!isTaken) return;
    // The part after `?` belongs to the permission to upload. Others read the picture without it.
    const { headers } = await fetch(address.split('?')[0]);
    // The picture is served as WebP whatever was sent, so it has been written anew. The other two
    // headers keep a browser from guessing another type and from running anything in it.
    expect(
      ['content-type', 'x-content-type-options', 'content-security-policy'].map((name) => headers.get(name)),
    ).toEqual(['image/webp', 'nosniff', "sandbox; default-src 'none'"]);
  });

  it('reads nothing large from strangers, and no endless brackets from anybody', async () => {
    const me = await signIn();
    // Gives the status and whether the request took less than a second of processor time, as
    // `cpuUsage` counts microseconds. The services run in this process, so their work is included.
    const post = async (path: string, body: string, headers: Record<string, string> = {}) => {
      const before = process.cpuUsage(); // a clock would also measure other programs
      const sent = { method: 'POST', headers: { 'Content-Type': 'application/json', ...headers }, body };
      const { status } = await fetch(url + path, sent);
      const { user, system } = process.cpuUsage(before);
      return [status, user + system < 1_000_000];
    };
    const [mistakes, talks] = [pathOf('mistakeCloudFunctionUrl'), `${pathOf('aiTalkCloudFunctionUrl')}/v1/ai-talk`];
    const secret = { 'X-Cloud-Secret': settings.mistakeCloudFunctionSecret };
    // Four million open brackets are costly for a parser that goes one level deeper at each. The
    // other body is valid JSON but long, about 100 KB.
    const [brackets, large] = ['['.repeat(4_000_000), JSON.stringify('a'.repeat(100_000))];
    // Refused for the missing secret before the body matters. With the secret but without a
    // session, the long text gets a 401, likewise before it would be read in full.
    expect(await post(mistakes, brackets)).toEqual([403, true]);
    expect(await post(mistakes, large, secret)).toEqual([401, true]);
    // A stream has no length that is known beforehand, so the limit must also hold while the body
    // arrives. `fetch` demands `duplex` for such a body.
    const chunks = { method: 'POST', headers: { 'Content-Type': 'application/json', ...secret }, duplex: 'half' };
    const { status } = await fetch(url + mistakes, { ...chunks, body: new Blob([large]).stream() });
    expect(status).toBe(401); // refused without a `Content-Length`
    expect(await post(`${talks}/sessions`, brackets)).toEqual([401, true]);
    // Anybody may ask for a code, so on this route there is no sign-in to refuse first and the
    // size alone decides.
    expect(await post(pathOf('smsCodeApiUrl'), brackets)).toEqual([413, true]);
    const learner = { ...secret, Authorization: `Bearer ${me.token}` };
    // A signed-in learner may send more: the brackets are read and refused as invalid, still
    // within the second, and the long but valid body is accepted.
    expect(await post(mistakes, '['.repeat(1_000_000), learner)).toEqual([400, true]);
    expect(await post(mistakes, JSON.stringify({ action: 'getMistakes', a: large }), learner)).toEqual([200, true]);
  });

  it('takes a long name that was cut within a letter for what it is', async () => {
    // `%2.` is an incomplete escape, which `decodeURIComponent` answers with an exception. The
    // caller must get the plain answer for a missing word and not an error of the server.
    expect((await fetch(`${url}/static/json/words/ice%20cream%2.json`)).status).toBe(404);
  });

  it('lets no caller hold up all others with long names or texts', async () => {
    const me = await signIn();
    // Each decoding shortens this name by a single step, as `%2525` becomes `%25` and that becomes
    // `%`. Code that decodes until nothing changes would go over the long text 7,500 times.
    const name = `%${'25'.repeat(7500)}`;
    // 120 words, ten different ones repeated 12 times.
    const refText = 'cat dog pig sun map red hot tea sea sky '.repeat(12);
    const before = process.threadCpuUsage(); // only this thread, which answers all requests
    for (let time = 0; time < 20; time++) {
      for (let again = 0; again < 3; again++) await fetch(`${url}/static/json/words/${name}.json`);
      expect(await me.call('userData', 'createSoeSession', { refText })).toMatchObject({ success: true });
    }
    const { user, system } = process.threadCpuUsage(before);
    // 60 names and 20 texts share 1.5 seconds, which leaves less than 19 ms of this thread for
    // each.
    expect(user + system).toBeLessThan(1_500_000);
  });

  it('takes an upload only at the address made for it, in time, of the right kind and size', async () => {
    const [me, other] = [await signIn(), await signIn()];
    const key = `web/user/avatar/temp_${me.phone}_1.jpg`;
    const { data: address } = await me.call('userData', 'cosUploadFile', { key, contentType: 'image/jpeg' });
    const put = async (to: string, body: Buffer<ArrayBuffer>, type = 'image/jpeg') =>
      (await fetch(to, { method: 'PUT', headers: { 'Content-Type': type }, body })).status;

    // The address is bound to what it was made for: another phone number or, below, another file
    // name makes it invalid.
    expect(await put(address.replaceAll(me.phone, other.phone), picture())).toBe(403);
    // The number is written as a pattern with nested repeats, and the name has 40 equal letters to
    // match it against. If the number were used as part of a regular expression, the search could
    // practically go on for ever.
    const endless = `/files/x?phone=${encodeURIComponent('(\\w+\\w+)+!')}&name=web/user/avatar/temp_${'a'.repeat(40)}`;
    expect(await put(url + endless, picture())).toBe(403); // against slow regular expressions (ReDoS)
    expect(await put(address.replace('temp_', 'temp_1'), picture())).toBe(403);
    // The address is valid here, so these two refusals concern the content: first a type other
    // than the one agreed on, then bytes that are no picture.
    expect(await put(address, picture(), 'text/html')).toBe(400);
    expect(await put(address, Buffer.from('<script>'))).toBe(400);
    const largest = LARGEST_PICTURE_MB * 1024 * 1024;
    // One byte above the limit is refused and the exact limit is accepted. The refused tries
    // before don't use up the address.
    expect(await put(address, picture(largest + 1))).toBe(413);
    expect(await put(address, picture(largest))).toBe(200);
    // The same bytes may come again, as they do when the first reply was lost. A different picture
    // at the used address is a conflict.
    expect(await put(address, picture(largest))).toBe(200);
    expect(await put(address, readFileSync(join(import.meta.dirname, '../assets/images/cover.webp')))).toBe(409);
    expect((await fetch(`${url}/files/${key}`)).status).toBe(404);

    const { data: late } = await me.call('userData', 'cosUploadFile', { key, contentType: 'image/jpeg' });
    // One second past the life of the address, which was made at the real time just before.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + ADDRESS_LIFE_MS + 1000 });
    expect(await put(late, picture())).toBe(403);
  });
});

describe('two devices of one learner', () => {
  const twoDevices = async () => {
    const phone = newPhone();
    return [await signIn(phone), await signIn(phone)] as const;
  };

  // The cloud compares an upload with what that device last had. The tablet never had 'cat' and
  // 'dog', so its 'pig' is added to them. Then it has all three and leaves out 'cat', which
  // removes it. The phone last had 'cat' and 'dog', so its list adds only 'cow': it neither brings
  // 'cat' back nor removes 'pig', which it never saw.
  it('never wipe each other, and removed words stay away', async () => {
    const [phone, tablet] = await twoDevices();
    expect(await phone.download('mistakeBook')).toBeNull();
    await tablet.download('mistakeBook');
    await phone.upload('mistakeBook', mistakes('cat', 'dog'));
    await tablet.upload('mistakeBook', mistakes('pig'));
    expect(words(await tablet.download('mistakeBook'))).toEqual(['cat', 'dog', 'pig']);
    await tablet.upload('mistakeBook', mistakes('dog', 'pig'));
    await phone.upload('mistakeBook', mistakes('cat', 'dog', 'cow'));
    expect(words(await phone.download('mistakeBook'))).toEqual(['dog', 'pig', 'cow']);
  });

  it('review books survive the check that the app makes after each upload', async () => {
    const [phone, tablet] = await twoDevices();
    const book = (...texts: string[]) => [{ date: '2026-01-02', items: texts.map((english) => ({ english })) }];
    await phone.upload('reviewBook', book('cat'));
    await tablet.upload('reviewBook', book('dog'));
    // The tablet sees 'cat' here, but only to check its upload and not to keep it. If this counted
    // as the tablet's copy, its next upload, which lacks 'cat', would remove the word.
    await tablet.peek('reviewBook');
    await tablet.upload('reviewBook', book('dog', 'pig'));
    expect(words(await phone.download('reviewBook'))).toEqual(['cat', 'dog', 'pig']);
  });

  // One fixed start for the tests below. They give times as small distances from it, so the order
  // of the versions doesn't depend on how fast the tests run.
  const now = Date.now();
  const elements = (texts: string[]) => texts.map((english) => ({ id: english, content: { english } }));
  const master = (device: Device, time: number, ...texts: string[]) =>
    device.upload('masteredWord', elements(texts), now + time);
  // This is a real download, so the cloud notes it as the device's copy, and words missing from
  // the device's next upload can count as removed.
  const mastered = async (device: Device, time: number) =>
    (await device.call('userData', 'getMasteredElements', { timestamp: now + time })).data.map(({ id }: any) => id);

  it('a request that comes late undoes nothing, and a clock that was set back stops nobody', async () => {
    const [phone, tablet] = await twoDevices();
    await master(phone, 1, 'cat');
    // Only stores an empty list as the file of version 2 and doesn't announce it. The announcement
    // comes after version 3 was saved and must be refused, or the empty list would wipe both
    // words.
    await phone.put(`web/user/masteredWord/${phone.phone}_${now + 2}.json`, await packed('masteredWord', []));
    await master(phone, 3, 'cat', 'dog');
    const late = phone.call('userData', 'syncMasteredElements', { timestamp: now + 2 });
    expect(await late).toMatchObject({ status: 409, success: false });
    // The tablet's time is earlier than those of the phone and still accepted, so times are
    // compared only within one device.
    await master(tablet, 0, 'pig');
    // A download with a time before the phone's last upload is late as well. If it became the
    // phone's copy, the next upload, which lacks 'pig', would remove that word.
    await mastered(phone, 2);
    await master(phone, 4, 'cat', 'dog');
    expect(await mastered(tablet, 5)).toEqual(['cat', 'dog', 'pig']);
    // The clock is now an hour behind the phone's former uploads, and the upload still succeeds.
    expect(await master(phone, -3_600_000, 'cat', 'dog', 'cow')).toMatchObject({ success: true });
  });

  it('a clock that was set back by minutes holds up no upload', async () => {
    const [phone] = await twoDevices();
    await phone.upload('mistakeBook', mistakes('cat'));
    // The time lies five minutes before that of the first upload, yet the new word is saved, as
    // the line below shows.
    expect(await phone.upload('mistakeBook', mistakes('cat', 'dog'), Date.now() - 5 * 60_000)).toMatchObject({
      success: true,
    });
    expect(words(await phone.peek('mistakeBook'))).toEqual(['cat', 'dog']);
  });

  it('a clock that is wrong by years locks no device out, nor does a time that no clock tells', async () => {
    const [phone] = await twoDevices();
    const year = 365 * 86_400_000;
    const latest = 8.64e15; // the latest time that `Date` can represent
    const send = (timestamp: number, baseVersions: number[]) =>
      phone.upload('masteredWord', [], timestamp, baseVersions);
    const sendNoFile = (timestamp: number) => phone.call('userData', 'syncMasteredElements', { timestamp });
    const take = (timestamp: number) => phone.call('userData', 'getMasteredElements', { timestamp });
    await take(now);
    // These times lie beyond what a `Date` can hold and are refused, for uploads and downloads
    // alike. If one were stored, later versions could not get above it.
    for (const impossible of [Number.MAX_SAFE_INTEGER, 1e300, latest + 5000]) {
      expect(await sendNoFile(impossible)).toMatchObject({ status: 400, success: false });
      expect(await take(impossible)).toMatchObject({ status: 400, success: false });
    }
    let last = now;
    // Each upload names the one before as its base. The last two times lie just above the latest
    // date and are still accepted, so a device whose clock once stood there can go on counting by
    // one. Numbers of this size are still exact integers.
    for (const time of [now + 1, now + year, now + year + 1, latest, latest + 1, latest + 2]) {
      expect(await send(time, [last])).toMatchObject({ success: true });
      last = time;
    }
    // A download with an ordinary time learns the last version, and from that the device can
    // choose a higher one for its next requests.
    expect(await take(now)).toMatchObject({ lastUploadVersion: last });
    expect(await take(last + 1)).toMatchObject({ version: last + 1 });
    expect(await send(last + 2, [last + 1])).toMatchObject({ success: true });
  });

  it('ten years of a hundred questions a day are saved, and joined with what two devices add', async () => {
    const [phone, tablet] = await twoDevices();
    const years = tenYears();
    await phone.upload('courseProgress', years);
    // Only asks for the address of the file. The answer is an address because the data is large,
    // and the phone's upload is therefore seen here without being sent in the reply.
    const taken = await tablet.call('userData', 'getAllCourseProgress', { timestamp: Date.now() });
    expect(taken.data).toMatch(/^http/); // a file, which the app downloads
    for (const [device, courseId] of [[phone, 'by phone'] as const, [tablet, 'by tablet'] as const]) {
      // The tablet's list lacks the entry 'by phone', which it never had, so that entry has to
      // survive. The check below skips the common years and looks only at what was added.
      const saved = await device.upload('courseProgress', [...years, { ...years[0], courseId }]);
      expect(saved).toMatchObject({ success: true });
    }
    const merged: typeof years = await phone.download('courseProgress');
    expect(merged.slice(years.length).map(({ courseId }) => courseId)).toEqual(['by phone', 'by tablet']);
  }, 90_000);

  it('what an older copy lacks was not removed', async () => {
    const [phone, tablet] = await twoDevices();
    // `baseVersions` are the versions that the device's copy can come from. The cloud needs them
    // to tell a removed word from one that the device never received.
    const send = (device: Device, time: number, baseVersions: number[], ...texts: string[]) =>
      device.upload('masteredWord', elements(texts), time, baseVersions);
    const take = (time: number, baseVersions?: number[]) =>
      phone.call('userData', 'getMasteredElements', { timestamp: time, baseVersions });

    expect(await take(now)).toMatchObject({ data: null, version: now, lastUploadVersion: 0 });
    expect(await send(phone, now + 1, [now], 'cat')).toMatchObject({ success: true });
    // Names `now` as its base although the phone has uploaded `now + 1` since. From this older
    // copy nobody can tell whether 'cat' was removed, so the upload is refused and nothing is
    // lost.
    expect(await send(phone, now + 2, [now], 'dog')).toMatchObject({ status: 409, success: false });
    // As if the reply to upload `now + 1` was lost: the phone names both versions, since the cloud can have either.
    expect(await send(phone, now + 3, [now, now + 1], 'cat', 'dog')).toMatchObject({ success: true });

    // The phone already has the newest version, so it gets no data, and the version stays at `now
    // + 3` in spite of the later request.
    expect(await take(now + 4, [now + 3])).toMatchObject({ data: null, isUnchanged: true, version: now + 3 });
    await tablet.call('userData', 'getMasteredElements', { timestamp: now });
    // The tablet's `now + 1` is lower than the phone's last version and still accepted, as each
    // device counts for itself. After it the phone's copy is no longer the newest, so the next
    // download brings all three words under the new version.
    await send(tablet, now + 1, [now], 'cat', 'dog', 'pig');
    const taken = await take(now + 4, [now + 3]);
    expect(taken).toMatchObject({ version: now + 4, lastUploadVersion: now + 3 });
    expect(taken.data).toHaveLength(3);
  });

  it('what a device did since its session ended is still told from what others did', async () => {
    const phone = newPhone();
    // `before` and `after` are two sessions with the same device id. The cloud has to remember the
    // copy by that id: the new session leaves out 'cat', which the device had, so it is removed,
    // while 'pig' was never on it and stays.
    const [tablet, before] = [await signIn(phone), await Device.signIn(url, phone, codes, 'phone')];
    await master(before, 1, 'cat', 'dog');
    await master(tablet, 1, 'pig');
    const after = await Device.signIn(url, phone, codes, 'phone');
    await master(after, 2, 'dog');
    expect(await mastered(tablet, 2)).toEqual(['dog', 'pig']);
  });

  it.each(['cut', 'lose reply'] as const)('a copy that never arrived was not taken (%s)', async (outcome) => {
    const phone = newPhone();
    // Services of their own, since the planned fault would also hit the downloads of other tests.
    const flaky = await startServices({
      ...options,
      dataFile: ':memory:',
      faults: { faults: [{ route: 'getMistakes', outcome }] },
    });
    const [first, second] = [
      await Device.signIn(flaky.url, phone, codes),
      await Device.signIn(flaky.url, phone, codes),
    ];
    await first.upload('mistakeBook', mistakes('cat'));
    await expect(second.download('mistakeBook')).rejects.toThrow();
    await fetch(`${flaky.url}/dev/faults`, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: '{"faults":[]}',
    });
    // The second device got nothing and uploads an empty list. If its failed download counted as
    // its copy, this list would say that 'cat' was removed.
    await second.upload('mistakeBook', []);
    expect(words(await first.download('mistakeBook'))).toEqual(['cat']);
    await flaky.close();
  });

  it('settings, mastered words and learning time meet in the cloud', async () => {
    const [phone, tablet] = await twoDevices();
    // The reply holds the address of a file, also for a learner without any study time, so a
    // second request reads the content.
    const time = async (device: Device) =>
      (await fetch((await device.call('userData', 'getAllLearningTime')).data)).json();
    expect((await phone.call('userData', 'getUserSettings')).data).toBeNull();
    expect(await time(phone)).toEqual({ learningTimeHistory: {}, aiTalkTimeHistory: {} });

    await phone.call('userData', 'syncUserSettings', { settings: { volume: 50, rate: 1 }, timestamp: 1 });
    await tablet.call('userData', 'getUserSettings', { timestamp: 1 });
    await phone.call('userData', 'syncUserSettings', { settings: { volume: 80, rate: 1 }, timestamp: 2 });
    // The tablet changed only `rate` and still sends the old volume of 50. Compared with the copy
    // it took, the volume is unchanged, so the phone's 80 stays and each device's change survives.
    await tablet.call('userData', 'syncUserSettings', { settings: { volume: 50, rate: 2 }, timestamp: 2 });
    expect((await phone.call('userData', 'getUserSettings')).data).toEqual({ volume: 80, rate: 2 });

    await phone.call('userData', 'syncLearningTimeHistory', {
      history: { '2026-01-01': 600 },
      aiTalkHistory: {},
      timestamp: 3,
    });
    // For a day that both histories have, the larger number is kept: 600 stays over 60. A day that
    // is new is added.
    await phone.call('userData', 'syncLearningTimeHistory', {
      history: { '2026-01-01': 60, '2026-01-02': 5 },
      aiTalkHistory: {},
      timestamp: 4,
    });
    expect((await time(tablet)).learningTimeHistory).toEqual({ '2026-01-01': 600, '2026-01-02': 5 });
  });
});

it('keeps everything it has answered with success when it is killed, and goes on without a reader of its log', async () => {
  // The folder `killed` doesn't exist yet, so the program has to create it along with the file.
  const dataFile = join(folder, 'killed', 'services.db');
  const phone = newPhone();
  // Starts the real program and waits until it prints its address. The second run gets the same
  // file, which shows what was on the disk when the first was killed.
  const run = async () => {
    const child = spawn(process.execPath, [join(import.meta.dirname, 'main.ts'), '--data', dataFile], {
      stdio: ['ignore', 'pipe', 'inherit'],
    });
    onTestFinished(() => void child.kill('SIGKILL'));
    const found = Promise.withResolvers<string>();
    let said = '';
    child.stdout.setEncoding('utf8').on('data', (text: string) => {
      said += text;
      // `codeLine` makes the line that the program prints for a code. With two groups in place of
      // its values it becomes a pattern that finds the phone number and the code in the output.
      const code = new RegExp(codeLine('(\\d+)', '(\\d+)')).exec(text);
      if (code) codes.set(code[1]!, code[2]!);
      const address = /^http:\S+$/m.exec(text);
      if (address) found.resolve(address[0]);
    });
    const address = await found.promise;
    return { child, url: address, isNew: said.includes(`begins with an empty file, ${dataFile}`) };
  };

  const first = await run();
  const device = await Device.signIn(first.url, phone, codes);
  let saved = 0;
  try {
    for (;;) {
      // Each upload has one word more than the last one saved. The first success starts a timer of
      // 150 ms, so the program dies in the middle of this loop, and the broken connection makes
      // `upload` throw, which is the only way out.
      const reply = await device.upload(
        'mistakeBook',
        mistakes(...Array.from({ length: saved + 1 }, (_, index) => `word${index}`)),
      );
      if (reply.success && ++saved === 1) setTimeout(() => first.child.kill('SIGKILL'), 150);
    }
  } catch {
    // The connection breaks when the services are killed.
  }

  const second = await run();
  expect([first.isNew, second.isNew]).toEqual([true, false]);
  // The token from before still works, so sessions are kept on the disk too.
  const again = new Device(second.url, phone, device.token);
  expect(saved).toBeGreaterThan(0);
  // There can be more words than counted: the last upload may have been saved while its reply was
  // lost. Fewer would mean that a success was reported too early.
  expect(words(await again.download('mistakeBook')).length).toBeGreaterThanOrEqual(saved);

  second.child.stdout.destroy(); // nobody reads the log any more
  // Handling a request can write to the log, and writing to a pipe that nobody reads fails. The
  // services have to go on all the same.
  for (let time = 0; time < 3; time++)
    expect(await again.call('userData', 'getUserInfo')).toMatchObject({ success: true });
}, 60_000); // two programs start, each with the whole dictionary

it('sends codes by a module of the school, and shows its legal pages', async () => {
  const own = join(folder, 'school');
  mkdirSync(join(own, 'legal'), { recursive: true });
  writeFileSync(join(own, 'legal', 'english-yinsi.html'), '<html lang="zh-CN"><head></head>阳光小学</html>');
  // Writes the number and the code into a file beside the module, where the test can read what was
  // handed over.
  writeFileSync(
    join(own, 'sendCode.mjs'),
    `import { writeFileSync } from 'node:fs';
    export default async (phone, code) => writeFileSync(new URL('sent.txt', import.meta.url), phone + ' ' + code);`,
  );
  const given = { data: join(own, 'services.db'), codes: join(own, 'sendCode.mjs'), legal: join(own, 'legal') };
  const parameters = Object.entries(given).flatMap(([name, value]) => [`--${name}`, value]);
  const child = spawn(process.execPath, [join(import.meta.dirname, 'main.ts'), ...parameters]);
  onTestFinished(() => void child.kill('SIGKILL'));
  let said = '';
  child.stdout.setEncoding('utf8').on('data', (text: string) => (said += text));
  // Until the address is printed, `exec` gives null and the access to `[0]` throws, which makes
  // `waitFor` try again.
  const address = await vi.waitFor(() => /^http:\S+$/m.exec(said)![0], 50_000);
  const phone = newPhone();
  await postEnvelope(address, pathOf('smsCodeApiUrl'), { phoneNumber: phone });
  expect(readFileSync(join(own, 'sent.txt'), 'utf8')).toMatch(new RegExp(`^${phone} \\d+$`));
  // When a module sends the codes, the output must not show the number, unlike in the test above,
  // which reads numbers and codes from there.
  expect(said).not.toContain(phone);
  const page = async (name: string) => (await fetch(`${address}/legal/html/ferrolin_en/${name}.html`)).text();
  // The folder of the school has only the first page, which replaces the built-in one. The second
  // is missing there and comes from the services.
  expect([await page('english-yinsi'), await page('support')]).toEqual([
    expect.stringContaining('阳光小学'),
    expect.stringContaining('联系客服'),
  ]);
}, 60_000);

describe('the learner among others', () => {
  it('saves the accepted parts of a profile and says why the rest was refused', async () => {
    const me = await signIn();
    const key = `web/user/avatar/temp_${me.phone}_7.jpg`;
    const { location } = await me.put(key, picture(), 'image/jpeg');
    // Each part is judged by itself. The nickname invites others to make contact and is refused,
    // so it stays empty, while the signature is saved without its outer spaces and the picture
    // gets its lasting place.
    const reply = await me.call('userData', 'updateUserProfile', {
      nickname: '加我微信',
      signature: ' 每天进步 ',
      avatarTempKey: key,
    });
    expect(reply).toMatchObject({
      success: true,
      data: {
        nickname: { status: 'rejected', reason: expect.stringContaining('联系方式') },
        signature: { status: 'approved' },
        avatar: { status: 'approved' },
      },
    });
    expect((await me.call('userData', 'getUserInfo')).data).toMatchObject({
      nickname: '',
      signature: '每天进步',
      avatar: location,
    });
  });

  it('shows no name that nobody can read, or that turns the text around it', async () => {
    const me = await signIn();
    const rename = async (nickname: string) => (await me.call('userData', 'updateUserProfile', { nickname })).data;
    // Both characters are invisible, so the name counts as empty although its length is 2.
    expect(await rename('\u3164\u200B')).toMatchObject({ nickname: { status: 'rejected', reason: '昵称不能为空' } });
    // The same kinds of contact in disguise: split by an invisible character, by spaces or by a
    // hyphen, or written in wide, circled or Arabic digits and wide letters. The text has to be
    // brought to one plain form before it is judged.
    const ways = [
      '加我微\u200B信',
      '１３８００１３８０００',
      '①③⑧⓪⓪①③⑧⓪⓪⓪',
      '138 0013-8000',
      '١٣٨٠٠١٣٨٠٠٠',
      'ＱＱ：１２３',
      'WWW.a',
    ];
    for (const way of ways) expect(await rename(way), way).toMatchObject({ nickname: { status: 'rejected' } });
    // Two dates have as many digits as a phone number or more, and must not be taken for one.
    expect(await rename('2021.3.1-2024.12.30')).toMatchObject({ nickname: { status: 'approved' } });
    // The first character reverses the direction of the text after it. It is dropped and the rest
    // is accepted, so the saved name differs from the one sent.
    expect(await rename('\u202E小明')).toMatchObject({ nickname: { status: 'approved' }, user: { nickname: '小明' } });
  });

  it('takes no ordinary words for an insult, a contact or the staff', async () => {
    const me = await signIn();
    const judge = async (signature: string) =>
      (await me.call('userData', 'updateUserProfile', { nickname: '小满', signature })).data.signature.status;
    // These texts contain the same characters as the unwanted ones below, in other words or across
    // the border of two words. A plain search for the unwanted characters would refuse them.
    const fine = '妈妈的宝贝 爸妈的骄傲 豆豆妈的日记 多加微笑 蓝色情人 不去死记硬背 为顾客服务 小小图书管理员';
    for (const text of fine.split(' ')) expect(await judge(text), text).toBe('approved');
    const unwanted = '妈的 他妈的 去你妈的 去死吧 色情片 黄色情片 加微聊 客服小王 管理员';
    for (const text of unwanted.split(' ')) expect(await judge(text), text).toBe('rejected');
  });

  it('answers also where a day, a number or a text is none', async () => {
    const me = await signIn();
    // Can't be turned into a text or a number: its `toString` is no function and the inherited
    // `valueOf` returns the object, so a conversion throws. As it is valid JSON, it reaches the
    // code behind the parser.
    const none = { toString: 1 };
    for (const payload of [{ timestamp: none }, { action: none }, { baseVersions: none, timestamp: [none] }]) {
      const { status } = await me.call('userData', 'syncUserSettings', payload);
      expect(status, JSON.stringify(payload)).toBeLessThan(500);
    }
    const { code } = await post('forgotPasswordApiUrl', { phoneNumber: me.phone, password: none });
    expect(code).toBe(400);
    // Neither day exists, the first for its month and the second for its length. The ranking
    // answers as usual instead of failing.
    for (const date of ['2026-13-45', '2026-02-30'])
      expect(await me.call('userData', 'getLeaderboard', { periodType: 'weekly', date })).toMatchObject({
        status: 200,
      });
    expect(await me.call('userData', 'syncUserSettings', { settings: {}, timestamp: 1.5 })).toMatchObject({
      status: 200,
    });
    const talks = `${url}${pathOf('aiTalkCloudFunctionUrl')}/v1/ai-talk/sessions?limit=1.5`;
    expect((await fetch(talks, { headers: { Authorization: `Bearer ${me.token}` } })).status).toBe(200);
  });

  it('ranks real study time without giving phone numbers away, and forgets a deleted account', async () => {
    // 17:00 in UTC is already one o'clock the next morning in Shanghai, so a day taken from UTC
    // would give other results. The year is far from that of the other tests, whose study time
    // would otherwise appear in the shared ranking.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2031-03-05T17:00:00Z') }); // Thursday in Shanghai
    const [me, other] = [await signIn(), await signIn()];
    const study = (device: Device, history: object) =>
      device.call('userData', 'syncLearningTimeHistory', { history, timestamp: Date.now() });
    // The days are this Thursday, the Monday before it and the Sunday before that. Weeks begin on
    // Monday, so the week has 100 + 50 = 150 seconds and the month 1,150. The other learner has
    // 120 for the day and the week, and 10 more for the month.
    await study(me, { '2031-03-06': 100, '2031-03-03': 50, '2031-03-02': 1000 });
    await study(other, { '2031-03-06': 120, '2031-03-01': 10 });
    const scores = async (periodType: string) => {
      const { list, me: own } = (await me.call('userData', 'getLeaderboard', { periodType, limit: 100 })).data;
      return [list.map((entry: any) => [entry.userId === own.userId ? 'me' : 'other', entry.scoreSeconds]), own.rank];
    };
    expect(await scores('daily')).toEqual([
      [
        ['other', 120],
        ['me', 100],
      ],
      2,
    ]);
    expect(await scores('weekly')).toEqual([
      [
        ['me', 150],
        ['other', 120],
      ],
      1,
    ]);
    expect(await scores('monthly')).toEqual([
      [
        ['me', 1150],
        ['other', 130],
      ],
      1,
    ]);
    await study(me, { '2031-03-06': 130 }); // the cached ranking changes
    expect(await scores('daily')).toEqual([
      [
        ['me', 130],
        ['other', 120],
      ],
      1,
    ]);
    expect(JSON.stringify((await me.call('userData', 'getLeaderboard', { periodType: 'daily' })).data)).not.toContain(
      other.phone,
    );

    expect(await other.call('auth', 'deleteAccount', { phone: other.phone, stage: 'sendCode' })).toMatchObject({
      success: true,
      retryAfter: expect.any(Number),
    });
    const code = codes.get(other.phone);
    const avatar = { key: `web/user/avatar/temp_${other.phone}_1.jpg`, contentType: 'image/jpeg' };
    // Gets the address while the account still exists. It is used only after the deletion, when it
    // must no longer accept a picture although it isn't too old.
    const { data: address } = await other.call('userData', 'cosUploadFile', avatar);
    expect(
      await other.call('auth', 'deleteAccount', { phone: other.phone, stage: 'verifyAndDelete', code: `${code}1` }),
    ).toMatchObject({ success: false });
    // The app repeats the request if the reply was lost.
    for (let tries = 0; tries < 2; tries++)
      expect(
        await other.call('auth', 'deleteAccount', { phone: other.phone, stage: 'verifyAndDelete', code }),
      ).toMatchObject({ success: true });
    expect(await scores('daily')).toEqual([[['me', 130]], 1]);
    expect(await other.call('userData', 'getUserInfo')).toMatchObject({ status: 401 });
    const late = { method: 'PUT', headers: { 'Content-Type': 'image/jpeg' }, body: picture() };
    expect((await fetch(address, late)).status).toBe(403);
  });

  it('lets no learner break what all see', async () => {
    // Another year than in the ranking test above, whose learners would otherwise be in this
    // yearly list.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2033-03-05T17:00:00Z') });
    const [me, other] = [await signIn(), await signIn()];
    const study = (history: object) =>
      other.call('userData', 'syncLearningTimeHistory', { history, timestamp: Date.now() });
    await me.call('userData', 'syncLearningTimeHistory', { history: { '2033-03-06': 100 }, timestamp: 1 });
    // 1,500 objects, one inside the other, which is too deep for code that calls itself for each
    // level without a limit.
    const nested = JSON.parse('{"a":'.repeat(1500) + '1' + '}'.repeat(1500));
    for (const history of [{ '2033-03-06': 1e308 }, nested])
      expect(await study(history)).toMatchObject({ success: false });
    // Keys that look like days and aren't: with a letter or a space at the end, a day that
    // February lacks, and one without leading zeros. If one of them counted, the sum for the year
    // would be above that of a single day.
    const noDays = { '2033-03-06a': 86_400, '2033-03-06 ': 86_400, '2033-02-30': 86_400, '2033-3-6': 86_400 };
    await study({ '2033-03-06': 9e15, '2033-03-05': '9'.repeat(30), '2033-03-04': [1], ...noDays });
    const { list } = (await me.call('userData', 'getLeaderboard', { periodType: 'yearly' })).data;
    // The huge number is cut to 86,400, the seconds of one day. The text of 30 digits and the list
    // add nothing, or the total would be higher.
    expect(list.map(({ scoreSeconds }: any) => scoreSeconds)).toEqual([86_400, 100]);

    const pack = { libraryType: 'wordlibrary', packId: '43' };
    await other.call('userData', 'setPackBaseCounts', { items: [{ ...pack, learnerCount: 2 ** 60 }] });
    const { items } = await me.call('userData', 'getPackLearnerCounts', { items: [pack] });
    // The count of 2 to the power of 60 is cut to a hundred million.
    expect(items).toEqual([{ ...pack, learnerCount: 100_000_000 }]);
  });

  it('counts each learner of a pack once', async () => {
    const pack = { libraryType: 'coursepacks', packId: 'lexivo_book102' };
    const [me, other] = [await signIn(), await signIn()];
    // One learner starts the pack twice, so three calls must give a count of 2.
    for (const device of [me, other, me]) await device.call('userData', 'trackPackLearning', pack);
    for (const madeUp of [{ packId: 'x'.repeat(1000) }, { libraryType: 'mine' }])
      expect(await me.call('userData', 'trackPackLearning', { ...pack, ...madeUp })).toMatchObject({ status: 404 });
    // With an empty list and a library, the reply names the packs of that library that somebody
    // has learned. The refused packs must not appear in it.
    expect(await me.call('userData', 'getPackLearnerCounts', { items: [], libraryType: 'coursepacks' })).toMatchObject({
      items: [{ ...pack, learnerCount: 2 }],
    });
  });

  it('lets one second device follow a streamer from lesson to lesson', async () => {
    const streamer = await signIn();
    // The second device has no account. It identifies itself only by the short code and then by
    // the token it receives for it.
    const helper = new Device(url, 'none', 'none');
    const open = async (courseTitle: string) =>
      (await streamer.call('assistant', 'createSession', { courseId: 'c', courseTitle })).data;
    const bind = (shortCode: string) => helper.call('assistant', 'bindSessionByCode', { shortCode });
    const follow = (assistantToken: string) => helper.call('assistant', 'getAssistantStateByUser', { assistantToken });

    const { shortCode } = await open('第一课');
    expect(await bind('12')).toMatchObject({ success: false });
    // Binding twice with the same code is allowed, but the second token replaces the first, so
    // only one device follows at a time.
    const { assistantToken: replaced } = (await bind(shortCode)).data;
    const { assistantToken } = (await bind(shortCode)).data;
    expect(await follow(replaced)).toMatchObject({ status: 401, message: expect.stringContaining('绑定已失效') });

    // A new session has begun, and the helper still uses the token from the first lesson. The
    // binding belongs to the streamer and not to one session, so the answer for this lesson
    // reaches it.
    const { sessionId } = await open('第二课');
    await streamer.call('assistant', 'publishAnswerPayload', {
      sessionId,
      eventType: 'answer_ready',
      answer: { english: 'I like tea.' },
    });
    expect((await follow(assistantToken)).data).toEqual({
      sessionId,
      courseTitle: '第二课',
      answer: { english: 'I like tea.' },
    });
    expect((await streamer.call('assistant', 'getUserBindingStatus')).data).toEqual({ hasActiveBinding: true });
    await streamer.call('assistant', 'unbindUserAssistant');
    expect(await follow(assistantToken)).toMatchObject({ status: 401 });

    const { shortCode: last } = await open('第三课');
    // Stands at the end because it uses up the tries of this network in the shared services.
    // Afterwards even the right code is refused.
    for (let guess = 0; guess < LIMITS.wrongShortCode.ofNetwork.most; guess++) await bind(String(guess));
    expect(await bind(last)).toMatchObject({ success: false, message: expect.stringContaining('次数过多') });
  });
});

it('keeps what learners write, for whoever reads it: feedback, corrections and missing books', async () => {
  const dataFile = join(folder, 'messages.db');
  // Writes to a real file, so that the test can open it by itself once the services are closed.
  const site = await startServices({ ...options, dataFile });
  const me = await Device.signIn(site.url, newPhone(), codes);
  // `satisfies` checks the messages against the contract with the app, so a field that is renamed
  // there fails here when the types are checked.
  const messages = {
    feedbackApiUrl: { type: '吐槽', content: '太快了' },
    contentErrorApiUrl: {
      type: 'sentence',
      bookId: '102',
      wsId: '7',
      unit: '第一课',
      sourceContent: 'I like cat.',
      translatedContent: '我喜欢猫。',
      issueTypes: ['spelling_error'],
      issueDetails: 'cats',
    },
    dictionaryExpansionApiUrl: {
      resourceStatus: 'Unavailable',
      bookName: '我的书',
      cloudLink: 'https://pan.example/1',
      isbn: '9787513508933',
      coverImage: 'https://a.example/1',
      backCover: 'https://a.example/2',
      chapterCover: 'https://a.example/3',
      additional: '谢谢',
    },
  } satisfies { [Name in keyof Envelopes]?: Asked<Envelopes[Name]> };
  // Sends them one after the other, because the comparison below expects the rows in this order.
  for (const [name, message] of Object.entries(messages))
    await me.envelope(pathOf(name as keyof typeof messages), message);
  await site.close();
  const data = new DatabaseSync(dataFile, { readOnly: true });
  const kept = data.prepare('SELECT kind, content FROM messages WHERE phone = ? ORDER BY id').all(me.phone);
  data.close();
  expect(kept.map(({ kind }) => kind)).toEqual(['feedback', 'contentError', 'bookRequest']);
  // Compares whole messages, so a field that was dropped or renamed on the way to the database is
  // noticed.
  expect(kept.map(({ content }) => JSON.parse(String(content)))).toEqual(Object.values(messages));
});

it('serves the web app, its content and the legal pages to the browser', async () => {
  const webFolder = join(folder, 'web');
  // The name carries a hash of 32 digits. Such a file never changes under its name, which is why
  // the test expects it to be cached as `immutable`.
  const script = `/_expo/static/js/web/index-${'0a'.repeat(16)}.js`;
  mkdirSync(join(webFolder, dirname(script)), { recursive: true });
  writeFileSync(join(webFolder, 'index.html'), '<title>Lexivo</title>');
  // The repeated line makes the file long enough for compression to be worthwhile.
  writeFileSync(join(webFolder, script), 'console.log("hello");'.repeat(200));
  const site = await startServices({ ...options, dataFile: ':memory:', webFolder });
  const get = (path: string, headers: Record<string, string> = {}) => fetch(site.url + path, { headers });

  // The path belongs to a page inside the app, so the server answers with `index.html` and the app
  // finds the page itself. A missing script gets a real 404 instead, as a page in its place would
  // be run as code.
  expect(await (await get('/lesson/42')).text()).toBe('<title>Lexivo</title>');
  expect(await (await get('/lesson/%E4')).text()).toBe('<title>Lexivo</title>'); // cut off within a letter
  expect((await fetch(site.url, { method: 'HEAD' })).status).toBe(200); // monitoring tools
  expect((await get('/assets/missing.js')).status).toBe(404);
  const served = await get(script, { 'Accept-Encoding': 'gzip, br' });
  expect(served.headers.get('cache-control')).toContain('immutable');
  // Brotli is chosen although the browser names gzip first.
  expect(served.headers.get('content-encoding')).toBe('br');
  expect(await served.text()).toContain('hello');
  // Sends back the mark of the page that was just loaded, and an unchanged page is then not sent
  // again.
  expect((await get('/', { 'If-None-Match': (await get('/')).headers.get('etag')! })).status).toBe(304);

  expect(await (await get('/static/json/words/ice%20cream.json')).json()).toMatchObject({ word: 'ice cream' });
  expect((await get('/static/json/words/no-such-word.json')).status).toBe(404);
  const { cover } = await (await get('/static/json/book/lexivo_book102.json')).json();
  const drawn = await fetch(cover);
  expect(drawn.headers.get('content-type')).toBe('image/webp');
  // The address contains a mark made from the bytes of the picture. A cache may therefore keep it,
  // since a changed picture is asked for elsewhere.
  expect(cover, 'a new picture has another address').toContain(markOf(await drawn.bytes()));
  expect((await (await get('/static/version.json?t=1')).json()).version).toMatch(/^\d.*-\w{8}$/);
  const lists = ['english-personal-information-list', 'english-third-party-sharing-list'];
  for (const page of ['english-yinsi', 'support', ...lists]) {
    const text = await (await get(`/legal/html/ferrolin_en/${page}.html?theme=dark`)).text();
    expect(text).toContain('data-theme="dark"');
    expect(text).not.toMatch(/\{\w+\}/); // each value is filled in
  }

  // Asks as a browser does before a request to another origin. The app's development server is
  // allowed, with the methods and headers it needs, and an unknown site gets no permission.
  const preflight = (origin: string) =>
    fetch(site.url + pathOf('mistakeCloudFunctionUrl'), { method: 'OPTIONS', headers: { Origin: origin } });
  const allowed = (await preflight('http://localhost:8081')).headers;
  expect([allowed.get('access-control-allow-methods'), allowed.get('access-control-allow-headers')]).toEqual([
    expect.stringContaining('PUT'),
    expect.stringContaining('X-Cloud-Secret'),
  ]);
  expect((await preflight('http://elsewhere.example')).headers.get('access-control-allow-origin')).toBeNull();

  // Starts a second time on the port in use. The error has to say so in plain words.
  const port = Number(new URL(site.url).port);
  await expect(startServices({ ...options, dataFile: ':memory:', port })).rejects.toThrow(
    `Port ${port} is taken by another program.`,
  );
  await site.close();
});

it('whoever runs the services has routes that no website reaches by a name of its own for this machine', async () => {
  const me = await signIn();
  // Uses `request` from Node, which sends the given `Host` as it is. `resume` throws the body
  // away, so that the connection is released and only the status is left.
  const ask = (method: string, path: string, host: string, body: object, headers: Record<string, string> = {}) =>
    new Promise<number>((answer, fail) => {
      const sent = { method, headers: { 'Content-Type': 'application/json', ...headers, Host: host } };
      const asked = request(url + path, sent, (reply) => answer(reply.resume().statusCode!));
      asked.on('error', fail).end(JSON.stringify(body));
    });
  const signedIn = { 'X-Cloud-Secret': settings.userDataCloudFunctionSecret, Authorization: `Bearer ${me.token}` };
  const counts = { action: 'setPackBaseCounts', items: [] };
  // The host must be exactly this machine's name or address, with any port. A longer name that
  // merely begins with it is refused, and a forwarded host changes nothing. The last row has a
  // good host but comes from elsewhere through a proxy.
  for (const [host, status, passedOn] of [
    ['localhost:1', 200],
    ['127.0.0.1', 200],
    ['evil.example', 403],
    ['localhost.evil.example:80', 403],
    ['evil.example', 403, { 'X-Forwarded-Host': 'localhost' }],
    ['127.0.0.1', 403, { 'X-Forwarded-For': '203.0.113.5' }], // through a proxy on this machine
  ] as const) {
    expect(await ask('PUT', '/dev/roles', host, { phone: me.phone, roles: 'user' }, passedOn)).toBe(status);
    // `%64` is the letter d, so this is a path below `/dev` as well. A check of the raw path would
    // overlook it.
    expect(await ask('PUT', '/%64ev/faults', host, {}, passedOn)).toBe(status);
    const path = pathOf('userDataCloudFunctionUrl');
    // This action goes through an ordinary route and changes numbers that all learners see, so a
    // valid session isn't enough for it.
    expect(await ask('POST', path, host, counts, { ...signedIn, ...passedOn })).toBe(status);
  }
});

it('fails on demand, the same way for the same seed', async () => {
  // Replaces the former plan as a whole, so a call without faults clears it.
  const plan = (seed: number, ...faults: Fault[]) =>
    fetch(`${url}/dev/faults`, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ seed, faults }),
    });
  const me = await signIn();
  const identity = async () => (await me.call('userData', 'getUserInfo')).data.identity;
  const set = (value: string) => me.call('userData', 'setUserIdentity', { identity: value });
  const route = 'setUserIdentity';

  await plan(1, { route, outcome: 'lose request' });
  // Both losses look the same to the caller. The difference is in what is stored: a lost request
  // changed nothing, while after a lost reply the new value is there.
  await expect(set('a')).rejects.toThrow();
  expect(await identity()).toBeNull();
  await plan(1, { route, outcome: 'lose reply' });
  await expect(set('b')).rejects.toThrow();
  expect(await identity()).toBe('b');
  await plan(1, { route, outcome: 503, times: 1, delayMs: 30 });
  const began = performance.now();
  expect(await set('c')).toMatchObject({ status: 503 });
  // A little below the planned 30 ms, since a timer and this clock may round differently.
  expect(performance.now() - began).toBeGreaterThan(25);
  // The list is worked out from left to right, so the identity is read before 'd' is set. It is
  // still 'b', as the failed request wasn't carried out, and the next one succeeds because the
  // fault was planned for one time.
  expect([await identity(), (await set('d')).status]).toEqual(['b', 200]);

  // Setting the plan again starts its chances from the beginning. Twelve tries at one half have
  // 4,096 possible patterns, so two equal ones are hardly a coincidence.
  const draw = async (seed: number) => {
    await plan(seed, { route, outcome: 500, chance: 0.5 });
    const statuses: number[] = [];
    for (let attempt = 0; attempt < 12; attempt++) statuses.push((await set('e')).status);
    return statuses.join(' ');
  };
  const first = await draw(7);
  // Makes sure that the pattern is mixed. If the tries all succeeded or all failed, the comparison
  // below would prove nothing about the seed.
  expect(first).toContain('200');
  expect(first).toContain('500');
  expect(await draw(7)).toBe(first);
  expect(await draw(8)).not.toBe(first);
  // The services are shared, so no fault may stay planned.
  await plan(0);
});
