/*
 * Tests the whole way of signing in and out, with failures and delays planted in the disk, in
 * `fetch` or at the services. The first tests call the app's modules directly and play several
 * learners one after another on one disk. Those under `describe` run the app through
 * `createDevice`, so that two devices can share an account or one device can be restarted. Most
 * scenarios follow one path: ask for a code, `authenticate`, `startSession`, disturb something on
 * the way, then look at the disk, the store in memory and the next learner. The last tests measure
 * sign-out in simulated time.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { act, renderHook } from '@testing-library/react';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { STORAGE_KEYS } from '@/app/config/constants';
import { callAuthCloudFunction } from '@/app/requests/cloudFunctions';
import { storage } from '@/app/storage';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { authApi } from '@/data/user/accountApi';
import { readStoredLearner } from '@/data/learner/learner';
import { markForClearing } from '@/data/user/session';
import { callGetUserByEventApi } from '@/data/user/sessionApi';
import { useUserStore } from '@/data/user/useUserStore';
import { createDevice, type Device } from '@/testing/devices';
import { newPhone, planFaults, smsCode } from '@/testing/learner';
import { resumeInForeground, useStartUp } from '../startUp';
import { authenticate, GivenUp, giveUpSignIn, startSession } from './signIn';
import { useAccountForm } from './useAccountForm';

// The second argument replaces the whole state instead of merging it. This hook resets nothing on
// the disk and leaves `lastAttempt` in signIn.ts alone, so the tests take new phone numbers.
beforeEach(() => {
  useUserStore.setState(useUserStore.getInitialState(), true);
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockReturnValue();
});

/**
 * The proof fits `authenticate` in code mode, which ignores the blank password.
 */
async function newCode() {
  const phone = newPhone();
  await authApi.sendVerifyCode(phone);
  return { phone, code: smsCode(phone), password: '' };
}

/**
 * The same two steps, in the same order, as `submitLogin` in useSignIn.ts.
 */
const signInWith = async (proof: Awaited<ReturnType<typeof newCode>>) =>
  startSession(await authenticate('code', proof));

/** Makes the disk refuse values with this key, as if it were full. */
function refuse(key: string) {
  // Taken before the spy replaces it, so that values with other keys still reach the disk.
  const { put } = IDBObjectStore.prototype;
  return vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, itsKey) {
    // Matches a part of the key, so a prefix before the name does no harm.
    if (String(itsKey).includes(key)) throw new DOMException('full', 'QuotaExceededError');
    return put.call(this, value, itsKey);
  });
}

// The cases break `startSession` at different steps: the first three while `keepSession` writes,
// the last in the download. That fault has no `times`, so it also hits the second try in
// `bringData`; `/./` accepts any message that is not empty.
test.each([
  [
    'the token cannot be kept',
    () => refuse('auth_token'),
    '登录信息无法保存，请重新打开应用，或清理设备的存储空间后重试',
  ],
  [
    'the account cannot be remembered',
    () => refuse('data_account'),
    '登录信息无法保存，请重新打开应用，或清理设备的存储空间后重试',
  ],
  ['the record cannot be kept', () => refuse('user_info'), '用户信息本地保存失败，请重试登录'],
  ['the data do not come', () => planFaults({ route: '/fn/', outcome: 500 }), /./],
])('when %s, nothing is left of the session, and the same code is good for another try', async (_what, fail, said) => {
  const proof = await newCode();
  // Without an implementation of its own, the spy passes calls on and merely counts them.
  const asked = vi.spyOn(authApi, 'loginWithCode');
  const failure = await fail();
  await expect(signInWith(proof)).rejects.toThrow(said);
  expect(await storage.get(STORAGE_KEYS.TOKEN)).toBeNull();
  expect(await readStoredLearner()).toBeNull();
  // A restart would find nobody signed in, either.
  expect(await useUserStore.getState().restoreFromCache()).toBe(false);

  // `refuse` gives a spy to restore; a planned fault is lifted by the empty plan on the next line.
  failure?.mockRestore();
  await planFaults();
  // The phone and code equal those in `lastAttempt`, which still holds the session after the
  // failure, so `authenticate` returns it without asking the service.
  await signInWith(proof);
  expect(useUserStore.getState()).toMatchObject({ isLoggedIn: true, user: { phone: proof.phone } });
  expect(asked).toHaveBeenCalledOnce(); // services take a code only once
});

test('one failure on the way of the data is forgiven, and the session is there after a restart', async () => {
  const proof = await newCode();
  // With `times: 1` the first `initialSync` fails and the retry in `bringData` gets through.
  await planFaults({ route: '/fn/mistake', outcome: 500, times: 1 });
  await signInWith(proof);
  // Empties the memory but not the disk, like a restart.
  useUserStore.setState(useUserStore.getInitialState(), true);
  expect(await useUserStore.getState().restoreFromCache()).toBe(true);
});

// The first learner is overtaken at different points: while `authenticate` waits for the reply, or
// in `startSession` during the download.
test.each([
  ['a late reply', { route: 'login-with-code', delayMs: 150 }],
  ['a quick reply', { route: 'login-with-code', delayMs: 0 }],
  ['late data', { route: '/fn/mistake', delayMs: 150 }],
])('who gave up on signing in never takes the place of the next learner: with %s', async (_what, slowness) => {
  // Both codes are there beforehand, so the two sign-ins can overlap without another request in
  // between.
  const [first, next] = [await newCode(), await newCode()];
  await planFaults({ ...slowness, times: 1 });
  const replies = vi.spyOn(authApi, 'loginWithCode');
  // The expectation is attached at once, because the rejection may come while the next learner is
  // still signing in, and it would then count as unhandled.
  const givenUp = expect(signInWith(first)).rejects.toThrow(GivenUp);
  const isStored = async () => expect((await readStoredLearner())?.phone).toBe(first.phone);
  // Once the record is on the disk, the first learner is past `authenticate` and waits for data.
  // In the other cases there is no such moment to wait for.
  if (slowness.route === '/fn/mistake') await vi.waitFor(isStored);
  await signInWith(next);
  await givenUp;
  expect(useUserStore.getState().user?.phone).toBe(next.phone);
  expect((await readStoredLearner())?.phone).toBe(next.phone);
  // The first result belongs to the learner who gave up; it is a promise, hence the `await`.
  const { token } = await replies.mock.results[0]!.value;
  // `throwIfReplaced` signs the unused session out without waiting for the reply, so the 401 may
  // take a moment to appear.
  await vi.waitFor(() => expect(callGetUserByEventApi(token)).rejects.toMatchObject({ status: 401 }));
});

test('who types another number has given up, too', async () => {
  const entry = expect(signInWith(await newCode())).rejects.toThrow(GivenUp);
  // `authenticate` has already set `lastAttempt`, but its session is still missing, so this merely
  // sets `lastAttempt` to null. When the reply comes, its session differs from `undefined` and
  // `throwIfReplaced` throws.
  giveUpSignIn();
  await entry;
  expect(useUserStore.getState().isLoggedIn).toBe(false);
});

test('who types a blank behind the number has given nothing up', async () => {
  const proof = await newCode();
  const { result } = renderHook(() => useAccountForm(false));
  // This first entry changes the number from blank and so calls `giveUpSignIn`; it must come
  // before the sign-in starts.
  act(() => result.current.enterPhone(proof.phone));
  const entry = signInWith(proof);
  // `act` has rendered the hook again, so this `enterPhone` compares with the number typed before.
  // After `readPhone` both are equal, and the sign-in goes on.
  act(() => result.current.enterPhone(`${proof.phone} `));
  await entry;
  expect(useUserStore.getState().isLoggedIn).toBe(true);
});

/**
 * Reads the calls recorded by a spy on `fetch`, which has to be in place before this runs.
 */
const isDownloading = () =>
  vi.waitFor(() => expect(vi.mocked(fetch).mock.calls.join()).toContain('/fn/mistake'), { timeout: 10_000 });

/**
 * Resolves when the next `storage.set` begins, with its value still unwritten. It replaces one
 * call; later ones go straight to the disk.
 */
const isBeingStored = () =>
  new Promise<void>((resolve) => {
    const { set } = storage;
    vi.spyOn(storage, 'set').mockImplementationOnce(async (...value) => {
      resolve();
      await wait(100); // as on a slow disk
      return set(...value);
    });
  });

// Both helpers return a promise for the moment at which the learner gives up.
test.each([
  ['their data hang', isDownloading],
  ['their session is being saved', isBeingStored],
])('who gives up while %s holds nobody up, and is not there after a reload', async (_when, untilThen) => {
  const proof = await newCode();
  const send = globalThis.fetch;
  // The download of mistakes gets no answer and ends by an abort alone, which `giveUpSignIn` has
  // to bring about. Without it, `entry` would stay open.
  const network = vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation((address, options) =>
      String(address).endsWith('/fn/mistake')
        ? new Promise((_resolve, reject) => options!.signal!.addEventListener('abort', reject))
        : send(address, options),
    );
  // Called before the sign-in, since `isBeingStored` must have replaced `storage.set` by the time
  // the session is saved.
  const moment = untilThen();
  const entry = expect(signInWith(proof)).rejects.toThrow(GivenUp);
  await moment;
  // Stands for the countdown that follows a sent code, which `giveUpSignIn` clears through
  // `stopCountdown`.
  await storage.set(STORAGE_KEYS.LOGIN_CODE_COUNTDOWN_END, Date.now() + 50_000);
  giveUpSignIn();
  // `startSession` waits for `endOnDevice` before it rejects, so the disk can be checked right
  // afterwards.
  await entry;
  network.mockRestore();
  expect(await storage.get(STORAGE_KEYS.TOKEN)).toBeNull();
  expect(await storage.get(STORAGE_KEYS.LOGIN_CODE_COUNTDOWN_END), 'the next learner gets a code at once').toBeNull();
});

test('coming back to the app in the middle of signing in restores nothing', async () => {
  useStartUp.setState({ phase: 'ready' });
  // The app must not call `auth/user` while somebody signs in: this 401 would sign them out.
  await planFaults({ route: '/app/api/auth/user', outcome: 401 }, { route: '/fn/', delayMs: 50 });
  const entered = signInWith(await newCode());
  // From here on the token and the record are on the disk, but `initUser` has not run: just the
  // state that a resuming app could mistake for a finished session.
  await vi.waitFor(async () => expect(await readStoredLearner()).not.toBeNull());
  await Promise.all([resumeInForeground(), entered]);
  expect(useUserStore.getState().isLoggedIn).toBe(true);
  expect(await storage.get(STORAGE_KEYS.TOKEN)).not.toBeNull();
});

// The mark `DELETED_ACCOUNT` outlives the sign-out here, and the next sign-in has to remove it. If
// it stayed, the next start could take the new learner's mistakes for those of the deleted
// account.
test('a device that could not be emptied of a deleted account keeps the work of the next one', async () => {
  const { phone } = await newCode();
  const signInAgain = async () => {
    await authApi.sendVerifyCode(phone);
    await startSession(await authenticate('code', { phone, code: smsCode(phone), password: '' }));
  };
  await startSession(await authenticate('code', { phone, code: smsCode(phone), password: '' }));
  // The account is deleted at the service by direct calls, so the steps on the device can be
  // played one by one below.
  await callAuthCloudFunction('deleteAccount', { stage: 'sendCode', phone, code: undefined });
  await callAuthCloudFunction('deleteAccount', { stage: 'verifyAndDelete', phone, code: smsCode(phone) });
  await markForClearing();
  const { delete: remove } = IDBObjectStore.prototype;
  // Refuses to delete the mark alone; other keys are deleted as usual.
  const refusal = vi.spyOn(IDBObjectStore.prototype, 'delete').mockImplementation(function (this: IDBObjectStore, key) {
    if (key === STORAGE_KEYS.DELETED_ACCOUNT) throw new DOMException('closing', 'InvalidStateError');
    return remove.call(this, key);
  });
  await useUserStore.getState().logout({ localOnly: true });
  refusal.mockRestore();

  await signInAgain();
  await useMistakeBooksStore.getState().addMistake({ english: 'new', chinese: '新' });
  await useUserStore.getState().leave({ keepsData: true }); // as when another device has signed this one out
  await useUserStore.getState().restoreFromCache(); // the next start
  expect(JSON.stringify(await storage.get('@mistake_books'))).toContain('new');
});

describe('with two devices', () => {
  // The modules are spread into one object, the `app` that `device.run` hands over; if two
  // exported the same name, the later would win. The tests count on each device having a state of
  // its own.
  const load = async () => ({
    ...(await import('./signIn')),
    ...(await import('@/app/requests/accessToken')),
    ...(await import('@/app/requests/cloudFunctions')),
    ...(await import('@/app/settings/updateLearnSettings')),
    ...(await import('@/app/storage')),
    ...(await import('@/data/books/useMistakeBooksStore')),
    ...(await import('@/data/learner/learner')),
    ...(await import('@/data/sync')),
    ...(await import('@/data/sync/UserDataSyncService')),
    ...(await import('@/data/user/accountApi')),
    ...(await import('@/data/user/useUserStore')),
    ...(await import('@/profile/signOutAnyway')),
  });
  type Phone = Device<Awaited<ReturnType<typeof load>>>;

  // `setPassword` and `signInOn` share it, so a sign-in by password fits what was set before.
  const password = 'Lexivo-2026';

  const signInOn = (device: Phone, phone: string, mode: 'code' | 'password' = 'code') =>
    device.run(async (app) => {
      if (mode === 'code') await app.authApi.sendVerifyCode(phone);
      // In password mode no code was requested; `authenticate` then leaves the `code` aside when
      // it calls the service.
      await app.startSession(await app.authenticate(mode, { phone, code: smsCode(phone), password }));
    });

  const miss = (device: Phone, english: string) =>
    device.run((app) => app.useMistakeBooksStore.getState().addMistake({ english, chinese: '词' }));

  // Reads the store in memory, not the disk.
  const wordsOn = (device: Phone) =>
    device.run((app) => app.useMistakeBooksStore.getState().mistakeList.map(({ english }) => english));

  /** Ends the session like a sign-out from another device, which leaves the learner's data here. */
  const endSession = (device: Phone) => device.run((app) => app.useUserStore.getState().leave({ keepsData: true }));

  // Unlike `endSession`, this refuses to end while records wait for their upload, as the tests
  // with a bad network show.
  const signOut = (device: Phone) => device.run((app) => app.useUserStore.getState().logout());

  // Needs a signed-in device for the token, and a fresh code, because the one from signing in is
  // used up.
  const setPassword = (device: Phone, phone: string) =>
    device.run(async (app) => {
      await app.authApi.sendVerifyCode(phone);
      const change = { code: smsCode(phone), password, confirmPassword: password };
      await app.authApi.setPassword({ token: await app.readAccessToken(), username: phone, ...change });
    });

  const deleteAccount = (device: Phone, phone: string) =>
    device.run(async (app) => {
      await app.callAuthCloudFunction('deleteAccount', { stage: 'sendCode', phone, code: undefined });
      await app.callAuthCloudFunction('deleteAccount', { stage: 'verifyAndDelete', phone, code: smsCode(phone) });
      await app.useUserStore.getState().leave({ keepsData: false });
    });

  // The old account's word stays on `left` while `other` deletes the account and registers the
  // same phone again. When `left` signs in next, it must tell the two accounts apart although
  // their number is the same.
  test.each([
    ['by code', 'code', false],
    ['by password', 'password', false],
    ['after another learner', 'code', true],
  ] as const)('a deleted account leaves nothing to the next one of its phone: %s', async (_how, mode, isShared) => {
    const [left, other, phone] = [await createDevice(load), await createDevice(load), newPhone()];
    await signInOn(left, phone);
    await miss(left, 'old');
    await endSession(left);
    // Another learner comes in between, so the device holds words of two accounts that must not
    // turn up in the new one.
    if (isShared) {
      await signInOn(left, newPhone());
      await miss(left, 'of another');
    }

    await signInOn(other, phone);
    await deleteAccount(other, phone);
    await signInOn(other, phone);
    await setPassword(other, phone);
    await miss(other, 'new');
    await signOut(other);

    if (isShared) await endSession(left);
    await signInOn(left, phone, mode);
    // Neither 'old' nor 'of another' may appear; 'new' comes from the cloud, where `other` has put
    // it.
    expect(await wordsOn(left)).toEqual(['new']);
    await signOut(left);
  });

  test('who gives up while their data come leaves none in memory, which would go to the next learner', async () => {
    const [tablet, anna] = [await createDevice(load), newPhone()];
    await signInOn(tablet, anna);
    await miss(tablet, 'cat');
    await signOut(tablet);
    // Holds one part of the download back for half a second, so that there is a moment when the
    // mistakes have arrived and the sign-in is unfinished.
    await planFaults({ route: 'getReviews', delayMs: 500, times: 1 });
    const entry = expect(signInOn(tablet, anna)).rejects.toThrow();
    await vi.waitFor(async () => expect(await wordsOn(tablet)).toEqual(['cat']));
    // Has to run inside the device, where the `lastAttempt` of this sign-in is.
    await tablet.run((app) => app.giveUpSignIn());
    await entry;
    expect(await wordsOn(tablet)).toEqual([]);
  });

  test.each([
    ['that nobody has used', false],
    ['with the data of another one', true],
  ])('on a full device %s, who closed the app while signing in loses and gets nothing', async (_whose, isShared) => {
    const [device, anna, ben] = [await createDevice(load), newPhone(), newPhone()];
    // Leaves Anna's word on the device and in her cloud account before Ben arrives.
    if (isShared) {
      await signInOn(device, anna);
      await miss(device, 'cat');
      await device.run((app) => app.updateLearnSettings({ wordLookupRecentWords: ['cat'] }));
      await device.run((app) => app.UserDataSyncService.syncUpAfterLesson());
      await endSession(device);
    }
    // Does the part of `startSession` that saves the token and the record, and stops before the
    // download, as if the app had been closed there.
    await device.run(async (app) => {
      await app.authApi.sendVerifyCode(ben);
      const { token, user } = await app.authenticate('code', { phone: ben, code: smsCode(ben), password });
      await app.storage.set(STORAGE_KEYS.TOKEN, token);
      await app.persistUserInfo(user);
    });
    await device.restart();
    // Refuses whatever is written, unlike `refuse`, which picks a key.
    const fullDisk = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError');
    });
    const begin = () => device.run((app) => app.AppSyncService.initialSync());
    await device.run((app) => app.useUserStore.getState().restoreFromCache());
    await expect(begin()).rejects.toThrow('full');
    // Not awaited, so the test does not depend on how this save ends while the disk is full.
    void miss(device, 'dog');
    await device.run((app) => app.UserDataSyncService.syncUpAfterLesson());
    // Asks the service as Ben, since the device's own memory could not show whether Anna's
    // settings were uploaded to his account.
    const inCloud = await device.run((app) =>
      app.callUserDataCloudFunction('getUserSettings', {
        timestamp: 0,
        baseVersions: undefined,
        confirmedVersion: undefined,
      }),
    );
    expect(JSON.stringify(inCloud)).not.toContain('cat');
    fullDisk.mockRestore();
    // With room on the disk the same start succeeds, and the word added in the meantime must
    // survive it.
    await begin();
    expect(await wordsOn(device)).toEqual(['dog']);
    await signOut(device);
    await signInOn(device, ben);
    expect(await wordsOn(device)).toEqual(['dog']);
    await signOut(device);
    await signInOn(device, anna);
    // Anna gets her own word back if she used the device before; otherwise her account is new and
    // has none.
    expect(await wordsOn(device)).toEqual(isShared ? ['cat'] : []);
    await signOut(device);
  });

  /** Requests that the local services are answering: on a busy computer, they can take longer than the clock allows. */
  let requestsAtServices = 0;

  // Takes at least ten steps and goes on until no request is at the services. `wait` comes from
  // `node:timers/promises`, which the fake clock in `soon` does not touch, so these milliseconds
  // are real.
  async function letWorkRest(): Promise<void> {
    // After each millisecond the disk takes a step, however busy the computer is.
    for (let steps = 0; steps < 10 || requestsAtServices > 0; steps += 1) await wait(1);
  }

  /** Fails if the work takes longer than a few seconds of simulated time. */
  async function soon(work: () => Promise<unknown>, mostSeconds = 12): Promise<void> {
    // Replaces just the global timers; the date and the disk keep their real pace.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
    let isDone = false;
    const done = work().finally(() => (isDone = true));
    // Each round lets real work settle before the clock jumps by a second. With 12 rounds, a
    // timeout of 10 s in the app can fire, but one of 15 s cannot.
    for (let seconds = 0; seconds < mostSeconds && !isDone; seconds += 1) {
      await letWorkRest();
      await vi.advanceTimersByTimeAsync(1000);
    }
    vi.useRealTimers();
    // Comes before `await done`, which would hang if the work had not ended.
    expect(isDone).toBe(true);
    await done;
  }

  test('whoever leaves a network that never answers is out soon, disturbs nobody and finds their work again', async () => {
    const [device, anna, ben] = [await createDevice(load), newPhone(), newPhone()];
    await signInOn(device, anna);
    await miss(device, 'cat');
    let unanswered = 0;
    // Counts the requests left open; an abort is the one thing that closes them, so the count
    // shows whether the app has let go of them all.
    const silence = vi.spyOn(globalThis, 'fetch').mockImplementation((_address, { signal } = {}) => {
      unanswered += 1;
      return new Promise((_resolve, reject) => {
        signal!.addEventListener('abort', () => {
          unanswered -= 1;
          reject(new DOMException('aborted', 'AbortError'));
        });
      });
    });
    // The first sign-out must end with this question instead of waiting for the network.
    await soon(() => expect(signOut(device)).rejects.toThrow('还有学习记录没有上传：请检查网络后再退出登录'));
    await soon(() => device.run((app) => app.signOutAnyway()));
    await wait(300); // for what would go on
    expect(unanswered).toBe(0);
    silence.mockRestore();

    await signInOn(device, ben);
    expect(await wordsOn(device)).toEqual([]);
    await signOut(device);
    await signInOn(device, anna);
    // The word was not uploaded, so it can only have stayed on the device, hidden from Ben.
    expect(await wordsOn(device)).toEqual(['cat']);
  });

  /** Delays each request. */
  function slowDown(delayMs: (method?: string) => number) {
    const send = globalThis.fetch;
    return vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
      // The global `setTimeout` is looked up at the call, so inside `soon` the delay passes in
      // simulated time. An abort ends it early, and the request is then not sent.
      await new Promise((resolve, reject) => {
        setTimeout(resolve, delayMs(options?.method));
        options?.signal?.addEventListener('abort', reject);
      });
      // Counted after the delay, not before: `letWorkRest` would otherwise wait for a request
      // whose timer needs the clock that `letWorkRest` is holding up.
      requestsAtServices += 1;
      try {
        const reply = await send(address, options);
        // Reads the whole body before the count goes down, so the clock does not jump while it is
        // still arriving.
        return new Response(await reply.arrayBuffer(), reply);
      } finally {
        requestsAtServices -= 1;
      }
    });
  }

  test.each([
    ['each request takes 1.5 s', () => 1500],
    ['an upload takes 20 s', (method?: string) => (method === 'PUT' ? 20_000 : 0)],
  ])(
    'whoever leaves a slow network that answers is not asked, and leaves nothing behind: %s',
    async (_how, delayMs) => {
      const [device, anna] = [await createDevice(load), newPhone()];
      await signInOn(device, anna);
      await miss(device, 'cat');
      const slowly = slowDown(delayMs);
      // A sign-out that asked would reject and fail the test. The limit of 30 s leaves room for
      // the upload of 20 s.
      await soon(() => signOut(device), 30);
      slowly.mockRestore();
      expect(await wordsOn(device)).toEqual([]);
    },
  );

  test('whoever leaves services that answer, but never take an upload, is asked, and then out soon', async () => {
    const device = await createDevice(load);
    await signInOn(device, newPhone());
    await miss(device, 'cat');
    // 1e9 ms are more than eleven days, far beyond the 160 s allowed below, so an upload does not
    // get through.
    const slowly = slowDown((method) => (method === 'PUT' ? 1e9 : 0));
    const leave = async () => {
      await expect(signOut(device)).rejects.toThrow('还有学习记录没有上传');
      await device.run((app) => app.signOutAnyway());
    };
    // The limit covers both steps: the sign-out that asks, and the one that goes ahead.
    await soon(leave, 160);
    slowly.mockRestore();
  });

  test('an account that stands finds again what only this device has, however the learner signs in', async () => {
    const [device, phone] = [await createDevice(load), newPhone()];
    await signInOn(device, phone);
    await setPassword(device, phone);
    // In every round a word is added, the session ends, a sign-in fails in the download, and the
    // app restarts. The clearing after that failure must spare the word, which the next sign-in
    // has to find.
    for (const [word, mode] of [
      ['one', 'password'],
      ['two', 'code'],
      ['three', 'code'],
    ] as const) {
      await miss(device, word);
      await endSession(device);
      await planFaults({ route: '/fn/mistake', outcome: 500 });
      // The failure is intended, and the next lines depend on its traces, not on its message.
      await signInOn(device, phone, mode).catch(() => {});
      await device.restart();
      await planFaults();
      await signInOn(device, phone, mode);
      expect(await wordsOn(device)).toContain(word);
    }
    // One word for each round, so none was lost or doubled.
    expect(await wordsOn(device)).toHaveLength(3);
    await signOut(device);
  });
});
