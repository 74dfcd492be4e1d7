/*
 * Takes the user store through starts, sign-outs and profile edits, with the test server as the
 * service and the app's storage as the device. Most tests sign in, store a remembered record and
 * restore the session; the nickname then tells where the record came from, 'as remembered' from
 * the device and '' from the service. `restart` resets the store in memory and leaves the storage
 * alone, as closing the app would. Whether a learner's work survived is checked with one word in
 * the mistake book, often after another sign-in.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { STORAGE_KEYS } from '@/app/config/constants';
import { callAuthCloudFunction } from '@/app/requests/cloudFunctions';
import { secureStorage, storage } from '@/app/storage';
import { unnamed } from '@/app/values/phoneNumber';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useKeptPlace } from '@/data/collections/saving';
import { AppSyncService } from '@/data/sync';
import { useLearningStore } from '@/data/time/useLearningStore';
import { deviceIdentity } from '@/platform/deviceIdentity';
import { planFaults, signIn, smsCode } from '@/testing/learner';
import { persistUserInfo, readStoredLearner, signatureText, useLearner, type User } from '@/data/learner/learner';
import { KNOWN_LEARNER_WAIT_MS } from './session';
import { callGetUserByEventApi, callLogoutApi } from './sessionApi';
import { answerAt } from './testAnswer';
import { useUserStore } from './useUserStore';

/**
 * Read anew at each call, because an update replaces the state object.
 */
const store = () => useUserStore.getState();

/**
 * With `true`, the initial state replaces the current one instead of being merged into it.
 */
const restart = () => useUserStore.setState(useUserStore.getInitialState(), true);

const APPLE = { english: 'apple', chinese: '苹果' };
const mistakes = () => useMistakeBooksStore.getState();
const words = () => mistakes().mistakeList.map(({ english }) => english);

/**
 * Also runs the first sync, which `signedInBefore` leaves out. Tests pass a phone to bring the
 * same learner back, and none to let somebody else use the device.
 */
async function signInAgain(phone?: string): Promise<void> {
  const learner = await signIn(phone);
  await persistUserInfo(remembered(learner.phone));
  await AppSyncService.initialSync(true);
}

const remembered = (phone: string) => ({ userId: `user-${phone}`, phone, nickname: 'as remembered' }) as User;

/**
 * Leaves a token and a record on the device, but the store is still signed out until
 * `restoreFromCache` runs.
 */
async function signedInBefore() {
  const learner = await signIn();
  await persistUserInfo(remembered(learner.phone));
  return learner;
}

/** On a busy machine, the service can reply after `restoreFromCache` has resolved. */
const afterReply = (check: () => void) => vi.waitFor(check, 10_000);

const USER_ADDRESS = 'GET_USER_BY_EVENT_API_URL';

beforeEach(async () => {
  restart();
  await storage.clear();
  // The remembered user is kept in the secure storage, so it is removed separately.
  await secureStorage.remove(STORAGE_KEYS.USER_INFO);
  for (const method of ['log', 'info', 'warn', 'error'] as const) vi.spyOn(console, method).mockReturnValue();
});

test('a restart brings the session back, with what the service knows by now', async () => {
  const { userId } = await signedInBefore();
  expect(await store().restoreFromCache()).toBe(true);
  // An empty nickname is the service's. It has replaced the one that the device remembered.
  await afterReply(() => expect(store()).toMatchObject({ isLoggedIn: true, user: { userId, nickname: '' } }));
  // The same object, not an equal copy: both stores have to show one learner.
  expect(useLearner.getState().learner).toBe(store().user);
  expect(await secureStorage.get(STORAGE_KEYS.USER_INFO)).toContain('"roles":"user"');
});

test('nobody is signed in without a token, whatever the device remembers', async () => {
  // There is a record but no token, and the token decides.
  await persistUserInfo(remembered('13900000000'));
  expect(await store().restoreFromCache()).toBe(false);
  expect(store().isLoggedIn).toBe(false);
});

test.each([
  [
    'the services are down',
    () => planFaults({ route: '/app/api/auth/user', outcome: 500 }, { route: 'getUserInfo', outcome: 500 }),
  ],
  ['there is no network', () => planFaults({ route: 'POST', outcome: 'lose request' })],
  [
    "a hotel's sign-in page answers",
    async () => {
      // Even a 401 doesn't end the session if its body is markup. The lookup goes on to the second
      // service, which is answered by the same page here.
      await answerAt(USER_ADDRESS, () => [401, '<!DOCTYPE html><p>请登录无线网络</p>']);
      await answerAt('USER_DATA_CLOUD_FUNCTION_URL', () => [200, '<!DOCTYPE html><p>请登录无线网络</p>']);
    },
  ],
])('when %s, the learner starts as the device remembers them', async (_what, breakDown) => {
  const { userId } = await signedInBefore();
  await breakDown();
  expect(await store().restoreFromCache()).toBe(true);
  expect(store().user).toMatchObject({ userId, nickname: 'as remembered' });

  restart();
  // The record is cut off, so it can't be parsed and counts as missing. The learner is then
  // rebuilt from the phone in the token, which holds no nickname.
  await secureStorage.set(STORAGE_KEYS.USER_INFO, '{"userId":');
  expect(await store().restoreFromCache()).toBe(true);
  expect(store().user).toMatchObject({ userId, nickname: '' });
  expect(await readStoredLearner()).toMatchObject({ userId });
});

test('a slow network holds a known learner up for a moment, and a refusal counts when it comes', async () => {
  const { userId } = await signedInBefore();
  // Two gates: `asked` opens once the request has arrived, and `reply` holds the answer back until
  // the test gives it.
  const asked = Promise.withResolvers<void>();
  const reply = Promise.withResolvers<readonly [number, unknown]>();
  await answerAt(USER_ADDRESS, () => {
    asked.resolve();
    return reply.promise;
  });
  // Only these two timers are faked, so that the rest of the request to the mock server can go on.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const restored = store().restoreFromCache();
  await asked.promise;
  // Exactly the longest wait for a known learner. After it, `findLearner` gives the remembered
  // record and passes the open request on as `lateReply`.
  await vi.advanceTimersByTimeAsync(KNOWN_LEARNER_WAIT_MS);
  vi.useRealTimers();
  expect(await restored).toBe(true);
  expect(store().user).toMatchObject({ userId, nickname: 'as remembered' });

  // The learner is in the app already, but the late refusal still has to sign them out.
  reply.resolve([401, { message: '登录状态已失效' }]);
  await vi.waitFor(() => expect(store()).toMatchObject({ isLoggedIn: false, sessionEnd: 'refused' }));
});

test('one service that is down is no reason to start with yesterday’s record', async () => {
  const { userId } = await signedInBefore();
  // Only the first of the two lookups fails. The second one asks with the id in the token, so the
  // service's record is still found.
  await planFaults({ route: '/app/api/auth/user', outcome: 500 });
  expect(await store().restoreFromCache()).toBe(true);
  await afterReply(() => expect(store().user).toMatchObject({ userId, nickname: '' }));
});

test('the other service is told whose token it is, as the token says', async () => {
  await signedInBefore();
  // Without a remembered record, the start waits for the lookup to finish, however long it takes.
  await secureStorage.remove(STORAGE_KEYS.USER_INFO);
  // Of the claims that can name the learner, the token has only `sub`.
  const payload = Buffer.from('{"name":"小李？？？","sub":"user-13900000001"}').toString('base64url');
  await storage.set(STORAGE_KEYS.TOKEN, `head.${payload}.signature`);
  await answerAt(USER_ADDRESS, () => [500, {}]);
  await answerAt('USER_DATA_CLOUD_FUNCTION_URL', ({ body }) => {
    const { action, userId } = JSON.parse(body);
    // The mock returns the id it was asked for as the nickname, so the last check shows which id
    // was sent.
    return [200, { success: true, data: action === 'getUserInfo' && { phone: '13900000001', nickname: userId } }];
  });
  expect(await store().restoreFromCache()).toBe(true);
  expect(store().user?.nickname).toBe('user-13900000001');
});

// The second answer has HTTP status 200: `callSession` takes the 408 from its body as the status.
test.each([
  ['a status', () => [401, { message: '登录状态已失效' }] as const],
  ['a code', () => [200, { success: false, code: 408 }] as const],
])('a session that the service ended by %s is left, and the work of the learner stays', async (_how, answer) => {
  const { phone } = await signedInBefore();
  await AppSyncService.initialSync(true);
  await mistakes().addMistake(APPLE);
  await answerAt(USER_ADDRESS, answer);
  // The upload fails as well, so the word can survive only on the device.
  await planFaults({ route: 'syncMistakes', outcome: 500 });
  expect(await store().restoreFromCache()).toBe(false);
  expect(store()).toMatchObject({ user: null, isLoggedIn: false });
  expect(await storage.get(STORAGE_KEYS.TOKEN)).toBeNull();
  expect(await readStoredLearner()).toBeNull();

  // The token and the remembered user are gone, but the same learner finds the word after signing
  // in.
  await signInAgain(phone);
  expect(words()).toEqual(['apple']);
});

test('signing out ends the session here and at the service, and leaves nothing behind', async () => {
  const { token } = await signedInBefore();
  await store().restoreFromCache();
  await store().logout();
  expect(store()).toMatchObject({ user: null, isLoggedIn: false });
  expect(useLearner.getState().learner).toBeNull();
  // Not even the id of the session's device may stay behind.
  expect(await storage.getAllKeys()).toEqual([]);
  expect(await readStoredLearner()).toBeNull();
  // The old token is refused, so the session has ended at the service too.
  await expect(callGetUserByEventApi(token)).rejects.toMatchObject({ status: 401 });
});

test('a tab that is closed as the sign-in page appears is emptied at the next start', async () => {
  await signInAgain();
  await store().restoreFromCache();
  await mistakes().addMistake(APPLE);
  // Removing the token is the first step of clearing the device. Its failure stands for a tab
  // closed at that moment.
  const closing = vi.spyOn(storage, 'multiRemove').mockRejectedValue(new Error('closed'));
  await expect(store().logout()).rejects.toThrow('closed');
  expect(store().isLoggedIn).toBe(false);
  // Storage has to work again, or the next start couldn't delete anything either.
  closing.mockRestore();
  restart();
  // The word is still on the disk here, so the check after the next start proves that this start
  // deleted it.
  expect(await storage.get('@mistake_books')).not.toBeNull();
  expect(await store().restoreFromCache()).toBe(false);
  expect(await storage.get('@mistake_books')).toBeNull();
});

test('a session can end on this device alone, and what was learned waits for the next one', async () => {
  const { phone } = await signedInBefore();
  await AppSyncService.initialSync(true);
  await store().restoreFromCache();
  await mistakes().addMistake(APPLE);
  await store().leave({ keepsData: true });
  expect(store().isLoggedIn).toBe(false);
  expect(await storage.get(STORAGE_KEYS.TOKEN)).toBeNull();
  // Gone from memory, though it stays on the disk: nobody else may see it.
  expect(words()).toEqual([]);
  // With the download failing, the word can't have come from the service.
  await planFaults({ route: 'getMistakes', outcome: 500 });
  await signInAgain(phone).catch(() => {});
  expect(words()).toEqual(['apple']);
});

test('a learner who cannot be signed out at the service stays signed in', async () => {
  const { userId } = await signedInBefore();
  await store().restoreFromCache();
  await planFaults({ route: '/app/api/auth/logout', outcome: 500 });
  // A 500 is an answer from the service and doesn't mean that the session is over, so signing out
  // stops before the device is cleared.
  await expect(store().logout()).rejects.toMatchObject({ status: 500, message: 'fault on demand' });
  expect(store()).toMatchObject({ isLoggedIn: true, user: { userId } });
  expect(await readStoredLearner()).toMatchObject({ userId });

  // The way out that doesn't depend on the service.
  await store().logout({ localOnly: true });
  expect(store().isLoggedIn).toBe(false);
});

// With a lost reply the service may have ended the session, with a lost request it hasn't. The
// device can't tell them apart and treats them alike.
test.each(['lose reply', 'lose request'] as const)(
  'a learner whose records are all uploaded is out, and the device empty, when signing out gets no reply: %s',
  async (outcome) => {
    await signedInBefore();
    await AppSyncService.initialSync(true);
    await store().restoreFromCache();
    await mistakes().addMistake(APPLE);
    await planFaults({ route: '/app/api/auth/logout', outcome });
    await store().logout();
    // `sessionEnd` stays null, because the learner left by choice and no data wait here.
    expect(store()).toMatchObject({ isLoggedIn: false, sessionEnd: null });
    expect(await storage.getAllKeys()).toEqual([]);
  },
);

test('what a learner did goes up before they leave; when it can’t, they stay', async () => {
  const { phone } = await signedInBefore();
  await AppSyncService.initialSync(true);
  await store().restoreFromCache();
  await mistakes().addMistake(APPLE);
  await planFaults({ route: 'syncMistakes', outcome: 500 });
  // The upload comes before the sign-out, so its failure leaves both the session and the word in
  // place.
  await expect(store().logout()).rejects.toThrow('还有学习记录没有上传：服务暂时不可用');
  expect(store().isLoggedIn).toBe(true);
  expect(words()).toEqual(['apple']);

  // Without arguments, no faults are planned any more.
  await planFaults();
  await store().logout();
  expect(words()).toEqual([]);
  await signInAgain(phone);
  expect(words()).toEqual(['apple']);
});

test('the clock of a lesson stops before the last upload: what it counted after that would stay behind', async () => {
  await signedInBefore();
  await AppSyncService.initialSync(true);
  await store().restoreFromCache();
  await useLearningStore.getState().startLearning();
  // Not awaited: the clock has to stand still as soon as the call returns, not only when the
  // upload is done.
  const uploaded = AppSyncService.uploadBeforeLogout();
  expect(useLearningStore.getState().isLearning).toBe(false);
  await uploaded;
});

test('with a dead session a learner can leave: what could not go up waits here for them, unseen by others', async () => {
  const { phone, token } = await signedInBefore();
  await AppSyncService.initialSync(true);
  await store().restoreFromCache();
  // Ends the session only at the service. The store still takes the learner for signed in.
  await callLogoutApi(token);
  await mistakes().addMistake(APPLE);
  await store().logout();
  expect(store()).toMatchObject({ isLoggedIn: false, sessionEnd: 'refused' }); // so the sign-in page says that data wait here

  // Somebody else signs in on the same device and must not see the word that waits there.
  await signInAgain();
  expect(words()).toEqual([]);
  await store().restoreFromCache();
  await store().logout();
  await signInAgain(phone);
  expect(words()).toEqual(['apple']);
});

test('with a dead session and a full device a learner is asked first: what could not go up would be lost', async () => {
  const { token } = await signedInBefore();
  await AppSyncService.initialSync(true);
  await store().restoreFromCache();
  await callLogoutApi(token);
  // Makes each write to IndexedDB fail as on a full disk, so the word exists only in memory.
  const refusal = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('', 'QuotaExceededError');
  });
  await mistakes().addMistake(APPLE);
  // An ended session normally lets the learner leave without the upload. Here that would lose the
  // word, so the error is thrown instead.
  await expect(store().logout()).rejects.toThrow('还有学习记录没有上传：登录状态已失效');
  expect(store().isLoggedIn).toBe(true);

  refusal.mockRestore(); // the learner has deleted some files
  // Signing out is refused until the data have a place on the device again, so the test waits for
  // that.
  await vi.waitFor(() => expect(useKeptPlace.getState().place).toBe('device'));
  await store().logout();
  expect(store().isLoggedIn).toBe(false);
});

test('a phone that is a copy of another one asks who learns there, and has what they did', async () => {
  const systemId = vi.spyOn(deviceIdentity, 'systemId').mockReturnValue('old phone');
  const { phone, token } = await signedInBefore();
  await AppSyncService.initialSync(true);
  expect(await store().restoreFromCache()).toBe(true);
  await mistakes().addMistake(APPLE);

  restart();
  // The storage is unchanged and only the system's id differs, as after moving to a new phone. The
  // stored device no longer matches, so the session isn't restored.
  systemId.mockReturnValue('new phone');
  expect(await store().restoreFromCache()).toBe(false);
  await expect(callGetUserByEventApi(token)).resolves.toHaveProperty('data'); // the old phone's session goes on
  await signInAgain(phone);
  expect(words()).toEqual(['apple']);
});

test.each([
  ['the next start', () => store().restoreFromCache()],
  ['signing out', () => store().logout()],
])('an account that was deleted on another device leaves nothing here after %s', async (_when, notice) => {
  const { phone } = await signedInBefore();
  await AppSyncService.initialSync(true);
  // Signing out needs a signed-in store, while the other case is itself the first start.
  if (_when === 'signing out') await store().restoreFromCache();
  await mistakes().addMistake(APPLE);
  // Deleting takes two steps: the first has a code sent, the second needs that code.
  await callAuthCloudFunction('deleteAccount', { stage: 'sendCode', phone, code: undefined });
  await callAuthCloudFunction('deleteAccount', { stage: 'verifyAndDelete', phone, code: smsCode(phone) });
  await notice();
  await afterReply(() => expect(store()).toMatchObject({ isLoggedIn: false, sessionEnd: 'deleted' }));

  await signInAgain(phone);
  // The same phone number starts with nothing: unlike after a refused session, the word isn't kept
  // for it.
  expect(words()).toEqual([]);
});

test('a second sign-out does not empty the device of what the first one has kept', async () => {
  const { phone, token } = await signedInBefore();
  await AppSyncService.initialSync(true);
  await store().restoreFromCache();
  // With the session ended, the first sign-out can't upload the word and leaves it on the device.
  // The later ones find nobody signed in and must not clear it.
  await callLogoutApi(token);
  await mistakes().addMistake(APPLE);
  await Promise.all([store().logout(), store().logout()]);
  await store().logout({ localOnly: true });
  await signInAgain(phone);
  expect(words()).toEqual(['apple']);
});

test('what still runs while a learner leaves keeps nothing of theirs for the next one', async () => {
  vi.spyOn(deviceIdentity, 'systemId').mockReturnValue('a phone keeps its id');
  await signedInBefore();
  await AppSyncService.initialSync(true);
  await store().restoreFromCache();
  await mistakes().addMistake(APPLE);
  // Starts a sync every 20 ms, so that some can overlap with signing out. Their failures don't
  // matter here, only what they leave behind.
  const running = setInterval(
    () =>
      void mistakes()
        .syncToServer()
        .catch(() => {}),
    20,
  );
  await store().logout();
  clearInterval(running);
  await signInAgain();
  expect(words()).toEqual([]);
});

test('a session that is dead already can be signed out of', async () => {
  await signedInBefore();
  await store().restoreFromCache();
  // A 401 from the sign-out request means that the session is over already, which is what the
  // learner wanted, so it isn't thrown.
  await answerAt('LOGOUT_API_URL', () => [401, { message: '登录状态已失效' }]);
  await store().logout();
  expect(store().isLoggedIn).toBe(false);
});

test('whoever comes back to the app while signing out finds it signed out', async () => {
  await signedInBefore();
  await store().restoreFromCache();
  // Not awaited, so that the restore below is called while signing out is still under way. It must
  // not bring the session back.
  const leaving = store().logout();
  expect(await store().restoreFromCache()).toBe(false);
  await leaving;
  expect(store().isLoggedIn).toBe(false);
});

test('the last change of a profile is the one that is kept', async () => {
  // Without a user there is nothing to change, and the edit must not create one.
  store().updateUser({ nickname: 'nobody' });
  expect(store().user).toBeNull();

  store().initUser(remembered('13900001234'));
  // Roles given as a list are joined with commas. The draft is for memory only, as the last check
  // shows.
  store().updateUser({ nickname: 'Anna', profileDraft: { nickname: 'An' }, roles: ['user', 'streamer'] as never });
  // Follows at once, without waiting for the first change to be stored. The record on the device
  // still has to end up with the later name.
  store().updateUser({ nickname: 'Bella' });
  expect(store().user).toMatchObject({ nickname: 'Bella', roles: 'user,streamer' });
  const kept = JSON.parse((await secureStorage.get(STORAGE_KEYS.USER_INFO)) ?? '');
  expect(kept).toMatchObject({ nickname: 'Bella', phone: '13900001234' });
  expect(kept).not.toHaveProperty('profileDraft');
});

// A signature of spaces counts as none and gets the default, while ' 加油 ' is trimmed. Without a
// nickname, the username is shown, or else a name made from the phone number.
test.each([
  [null, ['未登录', null, signatureText('')]],
  [{ phone: '13900001234', signature: '  ', avatar: '' }, [unnamed('13900001234'), null, signatureText('')]],
  [{ username: 'anna', nickname: '', signature: ' 加油 ', avatar: 'a.png' }, ['anna', 'a.png', '加油']],
])('others see %j as %j', (user, shown) => {
  // For null, nobody is signed in, and the getters still have to return something to show.
  if (user) store().initUser(user as User);
  expect([store().getNickname(), store().getAvatar(), store().getSignature()]).toEqual(shown);
});
