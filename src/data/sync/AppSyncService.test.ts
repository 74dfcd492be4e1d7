/*
 * Runs the sync services against networks that lose, delay or answer requests, to check when
 * uploads begin, are given up and are sent anew. Each test signs in through learnApple(), which
 * leaves one mistake to upload, and replaces fetch by a spy that decides the fate of each request.
 * Where time matters, fake timers are moved on by passTime(), which lets real answers arrive
 * between the steps. The real timers and fetch have to be back before the next test starts.
 */
import { expect, test, vi } from 'vitest';
import { callAuthCloudFunction } from '@/app/requests/cloudFunctions';
import { request } from '@/app/requests/request';
import { submit } from '@/app/requests/submissions';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { lookAtCollection } from '@/data/collections/collections';
import { persistUserInfo } from '@/data/learner/learner';
import { signIn } from '@/testing/learner';
import { AppSyncService } from './AppSyncService';
import { UserDataSyncService } from './UserDataSyncService';

/**
 * Taken before any test replaces them, so that send() reaches the real network and passTime() can
 * wait in real time while the timers are faked.
 */
const { fetch, setTimeout: wait } = globalThis;

/**
 * Counts the requests that send() has passed on and that aren't settled yet.
 */
let underWay = 0;

/** Time stands still until the services have answered, however busy the machine is. */
async function send(...request: Parameters<typeof fetch>): Promise<Response> {
  underWay += 1;
  return fetch(...request).finally(() => (underWay -= 1));
}

/**
 * Never resolves, like a cut connection: just an abort ends it, so the request must carry a
 * signal.
 */
const untilAborted = (options?: RequestInit): Promise<Response> =>
  new Promise((_, reject) => options!.signal!.addEventListener('abort', () => reject(new Error('aborted'))));

/**
 * Uploads are told by their method, PUT. Other requests still get through, so the services seem to
 * answer.
 */
const losingUploads: typeof fetch = (address, options) =>
  options?.method === 'PUT' ? untilAborted(options) : send(address, options);

const TIMERS = ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] as const;

/**
 * Moves the fake clock on by one second, then waits in real time until nothing is under way. The
 * first 20 ms are waited in any case, since a request may only be about to start.
 */
const passTime = async () => {
  await vi.advanceTimersByTimeAsync(1000);
  do await new Promise((resolve) => wait(resolve, 20));
  while (underWay);
};

async function learnApple(): Promise<string> {
  const { userId, phone } = await signIn();
  // The services learn from the disk who is signed in, so the account must be stored before the
  // first sync.
  await persistUserInfo({ userId, id: userId, phone });
  await AppSyncService.initialSync(true);
  await useMistakeBooksStore.getState().addMistake({ english: 'apple', chinese: '苹果' });
  return userId;
}

test('what is kept outside of a lesson goes up by itself, before its tab may be closed', async () => {
  // With shouldAdvanceTime, the fake clock also runs along with the real one, so awaited work that
  // sets timers can't get stuck.
  vi.useFakeTimers({ toFake: [...TIMERS], shouldAdvanceTime: true });
  await learnApple();
  const requests = vi.spyOn(globalThis, 'fetch');
  await vi.advanceTimersByTimeAsync(10_000);
  await vi.waitFor(() => expect(requests.mock.calls.join()).toContain('mistakeBook'));
  // Queues behind the upload that the change has begun, so that none is left when the real timers
  // return.
  await UserDataSyncService.syncUpAfterLesson();
  vi.useRealTimers();
  requests.mockRestore();
});

test('what is learned after a trip into the background isn’t held up by an upload that hangs since then', async () => {
  await learnApple();
  const requests = vi.spyOn(globalThis, 'fetch').mockImplementation(losingUploads);
  void UserDataSyncService.syncUpAfterLesson();
  await vi.waitFor(() => expect(requests.mock.calls.some(([, options]) => options?.method === 'PUT')).toBe(true));
  // From here on everything hangs. The two requests below must outlive the cleanup, as they aren't
  // uploads of collections.
  requests.mockImplementation((_address, options) => untilAborted(options));
  const ended = vi.fn<() => void>();
  request('the next lesson').catch(ended);
  callAuthCloudFunction('deleteAccount', { stage: 'verifyAndDelete', phone: '', code: '' }).catch(ended);
  await vi.waitFor(() =>
    expect(requests.mock.calls.some(([, options]) => /deleteAccount/.test(String(options?.body)))).toBe(true),
  );
  void submit(() => new Promise((resolve) => wait(resolve, 200))); // a correction, sent while that lesson loads
  requests.mockImplementation(send);
  // Puts the clock 10 s ahead, well past the 3 s after which a waiting upload gives up a hung one,
  // without making the test wait so long.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 10_000);
  expect(await UserDataSyncService.syncUpAfterLesson()).toBe(true);
  expect(ended).not.toHaveBeenCalled();
  clock.mockRestore();
  requests.mockRestore();
});

test('an upload over a slow line is left alone while others are answered, and ended when nothing is', async () => {
  const userId = await learnApple();
  const ended = vi.fn<() => void>();
  const requests = vi.spyOn(globalThis, 'fetch').mockImplementation((address, options) => {
    if (options?.method !== 'PUT') return send(address, options);
    options.signal!.addEventListener('abort', ended);
    return untilAborted(options);
  });
  // The performance clock is faked, too, so that it moves on together with the timers.
  vi.useFakeTimers({ toFake: [...TIMERS, 'performance'] });
  void UserDataSyncService.syncUpAfterLesson();
  for (let second = 0; second < 10; second += 1) {
    // One small request is answered in each second, which shows that the line is slow, not dead.
    void lookAtCollection('reviewBook', userId);
    await passTime();
  }
  requests.mockImplementation(send);
  let isDone: boolean | undefined;
  void UserDataSyncService.syncUpAfterLesson().then((done) => (isDone = done));
  await passTime();
  // The second upload has checked for hung requests as soon as it was asked for, and has spared
  // the first because of the replies.
  expect(ended).not.toHaveBeenCalled();
  // Now nothing else is asked. The next check comes 6 s after the first one, with a limit of 6 s,
  // so these ten seconds are enough to end the upload and send its data anew.
  for (let second = 0; second < 10; second += 1) await passTime();
  expect(isDone).toBe(true);
  vi.useRealTimers();
  requests.mockRestore();
});

/**
 * Signs out over such a network, so many seconds after a lesson, and resolves to what the learner reads, and after how
 * many seconds.
 */
async function signOutOver(
  network: typeof fetch,
  { secondsAfterLesson = 0, earlierNetwork = network, hasForm = false } = {},
): Promise<{ told: string; seconds: number }> {
  await learnApple();
  const requests = vi.spyOn(globalThis, 'fetch').mockImplementation(earlierNetwork);
  vi.useFakeTimers({ toFake: [...TIMERS] });
  const upload = UserDataSyncService.syncUpAfterLesson();
  for (let second = 0; second < secondsAfterLesson; second += 1) await passTime();
  requests.mockImplementation(network);
  if (hasForm) void submit(() => upload); // as a photo waits while too many files are uploaded
  // Stays undefined until the sign-out settles; then "" means that it may go on, and other text is
  // the error's message.
  let told: string | undefined;
  AppSyncService.uploadBeforeLogout().then(
    () => (told = ''),
    (error) => (told = error.message),
  );
  let seconds = 0;
  // The limit of 300 s keeps a sign-out that never settles from blocking the test; it is reported
  // as 'nothing'.
  for (; told === undefined && seconds < 300; seconds += 1) await passTime();
  await vi.advanceTimersByTimeAsync(130_000); // ends the uploads that are left, for the next test
  vi.useRealTimers();
  requests.mockRestore();
  return { told: told ?? 'nothing', seconds };
}

test('whoever signs out over a slow network waits for the upload, though small requests time out behind it', async () => {
  let probes = 0;
  const { told, seconds } = await signOutOver(async (address, options) => {
    // Uses the faked setTimeout, so the 50 s pass on the fake clock.
    if (options?.method === 'PUT') await new Promise((resolve) => setTimeout(resolve, 50_000));
    // Loses every second probe, so that some replies still come while the upload runs.
    const isLost = String(options?.body).includes('getUserInfo') && (probes += 1) % 2 === 0;
    return isLost ? untilAborted(options) : send(address, options);
  });
  expect(told).toBe('');
  // More than 50 s proves that the sign-out outlasted the slow upload instead of giving up after 6
  // s of waiting.
  expect(seconds).toBeGreaterThan(50);
});

test('whoever signs out while uploads hang is told so with the first that is given up', async () => {
  const { told, seconds } = await signOutOver(losingUploads);
  expect(told).toContain('还有学习记录没有上传');
  expect(seconds).toBeLessThan(130);
});

test.each([
  [10, 'nobody', false],
  [118, 'nobody', false],
  [10, 'no form', true],
])(
  'an upload that hangs since %i s holds %s up when a learner signs out over a good network',
  async (secondsAfterLesson, _, hasForm) => {
    // Only the earlier network loses uploads. The sign-out ends the requests from before it after
    // 3 s, which leaves time to send their data anew within the 10 s.
    const { told, seconds } = await signOutOver(send, { secondsAfterLesson, earlierNetwork: losingUploads, hasForm });
    expect(told).toBe('');
    expect(seconds).toBeLessThan(10);
  },
);
