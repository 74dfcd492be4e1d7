/*
 * Runs the learning store on simulated devices and checks that study seconds are neither lost nor
 * counted twice. The tests let a fake clock tick, restart devices, cut the network, delay or fail
 * replies and change the learner, then compare the days in memory, on the disk or on a second
 * device. Time is shared: what passes on one device passes on the others too. Real timeouts still
 * run, so replies can arrive late while the study clock stands still. The last tests cover
 * mastered words and the weekly figures.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createDevice } from '@/testing/devices';
import { planFaults } from '@/testing/learner';
import { UPLOAD_INTERVAL_SECONDS } from './useLearningStore';

const load = async () => ({
  ...(await import('./useLearningStore')),
  ...(await import('./studyDaysOnDisk')),
  ...(await import('@/app/storage')),
  ...(await import('@/data/books/useMasteredElementsStore')),
  ...(await import('@/data/collections/learnerDataApi')),
  ...(await import('@/data/learner/learner')),
  ...(await import('@/testing/learner')),
});
type App = Awaited<ReturnType<typeof load>>;

/**
 * Given the phone number of another device, it signs in as the same learner, which is how the
 * tests get two devices of one account.
 */
async function signedInDevice(phone?: string) {
  const device = await createDevice(load);
  const learner = await device.run(async ({ signIn }) => {
    const { userId, phone: number } = await signIn(phone);
    return { userId, phone: number };
  });
  const start = () =>
    device.run(async ({ persistUserInfo, useLearner }) => {
      // The learner is needed both on the disk and in memory, and a restart empties the memory, so
      // `restart` calls this again.
      await persistUserInfo({ ...learner, id: learner.userId });
      useLearner.setState({ learner: { ...learner, id: learner.userId } as never });
    });
  await start();
  // `work` gets the state as it was when the action began. Read a changed field through a further
  // `act`.
  const act = <Result>(work: (store: ReturnType<App['useLearningStore']['getState']>) => Result) =>
    device.run(({ useLearningStore }) => work(useLearningStore.getState()));
  return {
    ...learner,
    device,
    act,
    // Like a killed app that is opened again. It doesn't read the study time back: a test has to
    // call `setup` for that.
    async restart() {
      await device.run(({ storage }) => storage.getAllKeys()); // waits until the clock's last save is done
      await act((store) => store.pauseLearning()); // stops the fake timer that all devices share; saves nothing
      await device.restart();
      await start();
    },
    // Waits for the start before time passes, so that the clock is already running for the whole
    // span.
    async learn(seconds: number) {
      await act((store) => store.startLearning());
      await device.run(() => vi.advanceTimersByTime(seconds * 1000));
      await act((store) => store.pauseLearning());
    },
    days: () =>
      act((store) => Object.fromEntries(store.learningDailyTimeList.map(({ date, duration }) => [date, duration]))),
    today: () => act((store) => store.todayLearningTime),
  };
}

/** Two minutes before midnight in Shanghai. */
const EVENING = new Date('2026-03-10T15:58:00Z');

beforeEach(() => {
  // `setTimeout` is left real, because delayed replies and the waiting loops below depend on it.
  // The function returned at the end runs after the test and brings the real clock back.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'], now: EVENING });
  // Some tests read the calls of these spies to learn that a download has failed or an upload has
  // succeeded.
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'log').mockReturnValue();
  return () => vi.useRealTimers();
});

test('a clock that runs past midnight files each day under its own date', async () => {
  const phone = await signedInDevice();
  // The two spans are 150 seconds from 23:58:00 to 00:00:30. The tick at midnight itself carries
  // the new date, so 119 seconds go to the 10th and 31 to the 11th.
  await phone.learn(60);
  await phone.learn(90);
  expect(await phone.today()).toBe(31);
  // Ticks change just `todayLearningTime`; the list of days takes over the seconds when they are
  // saved.
  await phone.act((store) => store.saveTodayLearningTime());
  expect(await phone.days()).toEqual({ '2026-03-10': 119, '2026-03-11': 31 });
  expect(await phone.act(({ streakDays }) => streakDays)).toBe(2);

  // The app stays open for a day, but nobody learns.
  vi.setSystemTime(new Date('2026-03-12T01:00:00Z'));
  // The counter must begin again at 0 on the new day. Going on from the 31 seconds of the 11th
  // would give 36.
  await phone.learn(5);
  expect(await phone.today()).toBe(5);
});

test('a kill costs the seconds since the last tenth, and the next day finds them too', async () => {
  const phone = await signedInDevice();
  await phone.act((store) => store.startLearning());
  // No pause follows, so nothing but the regular writes reaches the disk: the one at 20 seconds is
  // kept, the last 7 are lost.
  await phone.device.run(() => vi.advanceTimersByTime(27_000));
  await phone.restart();
  await phone.act((store) => store.setup());
  expect(await phone.today()).toBe(20);
  // 20 + 14 make 34, of which 30 are on the disk at the next restart.
  await phone.learn(14);
  vi.setSystemTime(new Date('2026-03-11T01:00:00Z'));
  await phone.restart();
  await phone.act((store) => store.setup());
  expect(await phone.days()).toEqual({ '2026-03-10': 30 });
  const keys = await phone.device.run(({ storage }) => storage.getAllKeys());
  // Reading on a later day moves the seconds of past days into the history and then deletes their
  // separate keys.
  expect(keys.filter((key) => key.startsWith('learningTime_'))).toEqual([]);
  const stored = await phone.device.run(async ({ storage }) => storage.get(`@learning_daily_time_${phone.userId}`));
  expect(stored).toEqual({ '2026-03-10': 30 });
});

test('a page that is loaded again has lost no second', async () => {
  const phone = await signedInDevice();
  await phone.act((store) => store.startLearning());
  await phone.device.run(() => vi.advanceTimersByTime(27_000));
  // Hiding the page is the last chance to save before it is loaded again. All 27 seconds must be
  // written then, not just the 20 of the regular write.
  const seen = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await phone.device.run(() => void document.dispatchEvent(new Event('visibilitychange')));
  seen.mockRestore();
  await phone.restart();
  await phone.act((store) => store.setup());
  expect(await phone.today()).toBe(27);
});

test('study of more than a year ago still counts after a restart without a network', async () => {
  const phone = await signedInDevice();
  // On 10 March 2026, the entry of 2025-03-10 is exactly a year old and still belongs to the
  // recent days. One day later it has to join the earlier ones.
  const history = { '2024-05-01': 600, '2025-03-09': 700, '2025-03-10': 800 };
  await phone.device.run(({ learnerDataApi }) =>
    learnerDataApi.syncLearningTimeHistory(phone.userId, phone.phone, history),
  );
  await phone.act((store) => store.loadFromServer(phone.userId));
  vi.setSystemTime(new Date('2026-03-11T01:00:00Z')); // now one more day is over a year old
  await phone.restart();
  await phone.act((store) => store.setup());
  // The day of the download is left with 0 seconds, as nobody learned on it.
  expect(await phone.days()).toEqual({ '2026-03-10': 0 });
  expect(await phone.act(({ earlierDays }) => earlierDays.map(({ duration }) => duration))).toEqual([600, 700, 800]);
});

test('conversations whose time could not be sent as they ended are not lost with a sign-out', async () => {
  const { userId, phone, act, device } = await signedInDevice();
  await act((store) => store.setup());
  // Puts the talk time straight onto the disk, as if sending it had failed. The upload has to pick
  // it up from there.
  await device.run(({ storage }) => storage.set(`@ai_talk_time_history_${userId}`, { '2026-03-10': 240 }));
  await act((store) => store.syncToServer(userId, phone));
  expect(await device.run(({ learnerDataApi }) => learnerDataApi.getLearningTimePayload(userId))).toMatchObject({
    aiTalkTimeHistory: { '2026-03-10': 240 },
  });
});

// A download starts and 24 seconds are added just as the upload reads the talk days. Those seconds
// may be in the upload and in what the download believes to be missing, which would make 48.
test('what is learned in the moment in which an upload begins counts once', async () => {
  const { device, userId, phone } = await signedInDevice();
  await device.run(async ({ storage, talkDaysKey, useLearningStore }) => {
    const store = useLearningStore.getState();
    await store.setup(true, userId);
    // Bound before the spy replaces the method, so that the replacement can still call the real
    // one.
    const get = storage.get.bind(storage);
    let comesDown: Promise<unknown> | undefined;
    vi.spyOn(storage, 'get').mockImplementation((key, otherwise) => {
      // The check of `comesDown` lets this happen once, however often the key is read.
      if (key === talkDaysKey(userId) && !comesDown) {
        // Not awaited here, so that the upload can go on; the test waits for it before it looks at
        // the seconds.
        comesDown = store.loadFromServer(userId);
        void store.addLearningTime(24);
      }
      return get(key, otherwise);
    });
    await store.syncToServer(userId, phone);
    await comesDown;
    expect(useLearningStore.getState().todayLearningTime).toBe(24);
  });
});

test('a new device whose days have not come yet still says so after a restart', async () => {
  const phone = await signedInDevice();
  await phone.act((store) => store.setup());
  await phone.learn(40);
  await phone.restart();
  await phone.act((store) => store.setup());
  expect(await phone.today()).toBe(40);
  // Seconds learned on the device itself are no sign that the cloud's days have arrived. The mark
  // is set by a download and has to outlast a restart.
  expect(await phone.act(({ wasDownloaded }) => wasDownloaded)).toBe(false);
  await phone.act((store) => store.loadFromServer(phone.userId));
  await phone.restart();
  await phone.act((store) => store.setup());
  expect(await phone.act(({ wasDownloaded }) => wasDownloaded)).toBe(true);
});

test('what still comes or is read once the learner has gone stays out of memory and off the disk', async () => {
  const { userId, learn, act, device, days } = await signedInDevice();
  await learn(10);
  await act((store) => store.syncToServer(userId, userId.slice(5)));
  // The delay keeps the reply on its way until the learner has gone.
  await planFaults({ route: 'getAllLearningTime', delayMs: 100 });
  // Deliberately not awaited: signing out happens in the middle of this download.
  const coming = act((store) => store.setup(true, userId));
  await device.run(async ({ secureStorage, storage, useLearner, useLearningStore }) => {
    useLearner.setState({ learner: null });
    await secureStorage.remove('@user_info');
    await useLearningStore.getState().forget();
    // Asks for the former learner's days while they may still be on the disk. With no learner
    // stored or in memory, they must not come back.
    await useLearningStore.getState().setup(false, userId);
    await storage.clear();
  });
  await coming;
  // Checked after the late reply, which must neither fill the list nor write a key to the emptied
  // disk.
  expect(await days()).toEqual({});
  expect(await device.run(({ storage }) => storage.getAllKeys())).toEqual([]);
});

test('what was begun for one learner takes nothing from the next one', async () => {
  const { userId, learn, act, device, days } = await signedInDevice();
  await learn(10);
  await act((store) => store.saveTodayLearningTime());
  await device.run(async ({ storage, useLearningStore }) => {
    const store = useLearningStore.getState();
    // Empties the memory, so that the days can come from nowhere but the disk read that follows.
    store.reset();
    const reading = store.setup(false, userId);
    await storage.getAllKeys(); // the store reads this first, and more after it
    // Falls into the middle of the reading. What that reading still finds belongs to the time
    // before the reset and has to be dropped.
    store.reset();
    await reading;
  });
  expect(await days()).toEqual({});

  await planFaults({ route: 'getAllLearningTime', delayMs: 100, times: 1 });
  // Two downloads for the first learner are under way, and one of them is delayed. They may fail
  // once the learner has changed, which `allSettled` accepts.
  const coming = act((store) => Promise.allSettled([store.loadFromServer(userId), store.loadFromServer(userId)]));
  await device.run(async ({ persistUserInfo, signIn, useLearner, useLearningStore }) => {
    useLearningStore.getState().reset();
    const next = await signIn();
    const learner = { ...next, id: next.userId };
    await persistUserInfo(learner);
    useLearner.setState({ learner: learner as never });
  });
  await learn(20);
  await coming;
  await act((store) => store.saveTodayLearningTime());
  // The next learner has the 20 seconds of their own and none of the 10 from before.
  expect(await days()).toEqual({ '2026-03-10': 20 });
});

test('time that the device refused to save is saved a little later', async () => {
  const phone = await signedInDevice();
  await phone.learn(40);
  // Makes the database refuse writes during one save. No further save is called for afterwards, so
  // the store has to try again by itself.
  const refusal = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new Error('disk full');
  });
  await phone.act((store) => store.saveTodayLearningTime());
  refusal.mockRestore();
  // `vi.waitFor` also moves the fake clock on, and the study clock is paused, so the 40 seconds
  // stay 40.
  await vi.waitFor(async () => {
    const stored = await phone.device.run(({ storage }) => storage.get(`@learning_daily_time_${phone.userId}`));
    expect(stored).toEqual({ '2026-03-10': 40 });
  }, 5000);
});

test('only the last of quick starts and pauses holds, and a tick changes nothing but the seconds', async () => {
  const phone = await signedInDevice();
  // Not awaited, so the pauses come while the starts may still be at work. A start that finished
  // late would leave a clock running that nobody stops.
  await phone.act((store) => {
    void store.startLearning();
    store.pauseLearning();
    void store.startLearning();
    store.pauseLearning();
  });
  await phone.learn(0);
  await phone.device.run(() => vi.advanceTimersByTime(5000));
  expect(await phone.today()).toBe(0);

  // Two starts at once must lead to one clock: 30 seconds, not 60.
  await phone.act((store) => Promise.all([store.startLearning(), store.startLearning()]));
  const changed = await phone.device.run(({ useLearningStore }) => {
    const before = useLearningStore.getState();
    vi.advanceTimersByTime(30_000);
    const after = useLearningStore.getState();
    // Compares by identity. A new but equal list would count as a change and make everything that
    // subscribes to it render again.
    return Object.entries(after).flatMap(([field, value]) =>
      value === before[field as keyof typeof before] ? [] : [[field, value]],
    );
  });
  expect(changed).toEqual([['todayLearningTime', 30]]);
  await phone.act((store) => store.pauseLearning());
});

test("what is heard with the screen off counts, though a phone's timers stand still", async () => {
  const phone = await signedInDevice();
  // No timer ticks in this test; the time passed shows in `performance.now` alone, and `catchUp`
  // has to count it.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(0);
  await phone.act((store) => store.startLearning());
  // The fraction must be carried on: 6400 ms count as 6 seconds, and 12 are reached at 12,100 ms.
  // Dropping the 0.4 would leave 6 + 5 = 11.
  for (const passed of [6400, 12_100]) {
    clock.mockReturnValue(passed);
    await phone.act((store) => store.catchUp());
  }
  clock.mockRestore();
  expect(await phone.today()).toBe(12);
  await phone.act((store) => store.pauseLearning());
});

test('what two devices have learned without hearing of each other adds up, and nobody loses a day', async () => {
  const phone = await signedInDevice();
  const tablet = await signedInDevice(phone.phone);
  await phone.learn(40);
  await phone.act((store) => store.syncToServer(phone.userId, phone.phone));
  vi.setSystemTime(new Date('2026-03-11T01:00:00Z'));
  await phone.learn(20);
  await tablet.learn(30);
  await phone.act((store) => store.syncToServer(phone.userId, phone.phone));
  await tablet.act((store) => store.syncToServer(tablet.userId, tablet.phone));
  // Both fetch again after both uploads, since the phone sent its 20 seconds before the tablet's
  // 30 were there. The new day is 50, where taking the longer time would give 30.
  for (const { act, userId } of [phone, tablet]) await act((store) => store.setup(true, userId));
  expect(await tablet.days()).toEqual({ '2026-03-10': 40, '2026-03-11': 50 });
  expect(await phone.days()).toEqual(await tablet.days());
});

describe('two devices that stay open', () => {
  // Both devices are set up before the phone learns, so the tablet's memory lacks those seconds
  // although they are in the cloud.
  async function studyOnPhone(seconds: number) {
    const phone = await signedInDevice();
    const tablet = await signedInDevice(phone.phone);
    for (const { act, userId } of [phone, tablet]) await act((store) => store.setup(true, userId));
    await phone.learn(seconds);
    await phone.act((store) => store.syncToServer(phone.userId, phone.phone));
    return { phone, tablet };
  }
  type Phone = Awaited<ReturnType<typeof signedInDevice>>;
  // Lets time pass without starting or pausing, unlike `learn`, so a test can act in between.
  const pass = ({ device }: Phone, seconds: number) => device.run(() => vi.advanceTimersByTime(seconds * 1000));
  /** Unlike `vi.waitFor`, this doesn't advance the fake clock. */
  async function until(isTrue: () => boolean | Promise<boolean>): Promise<void> {
    // The timeout is a real one, which gives replies time to arrive while the study time stands
    // still.
    while (!(await isTrue())) await new Promise((resolve) => setTimeout(resolve, 10));
  }
  const isAt = ({ today }: Phone, seconds: number) => until(async () => (await today()) === seconds);

  // Nine in the morning in Shanghai, far enough from midnight. It runs after the outer hook and
  // replaces the evening set there.
  beforeEach(() => void vi.setSystemTime(new Date('2026-03-10T01:00:00Z')));

  test('add up what a learner does on them by turns', async () => {
    const { phone, tablet } = await studyOnPhone(275);
    let total = 275;
    for (const [device, seconds] of [
      [tablet, 252],
      [phone, 100],
      [phone, 30],
      [tablet, 400],
    ] as const) {
      await device.act((store) => store.startLearning());
      // Waits until the start has brought the other device's time. The total then grows from 275
      // to 527, 627, 657 and 1057.
      await isAt(device, total);
      await pass(device, seconds);
      await device.act((store) => store.pauseLearning());
      await device.act((store) => store.syncToServer(device.userId, device.phone));
      total += seconds;
      expect(await device.today()).toBe(total);
    }
  });

  test('count on from the other one, however late its time comes', async () => {
    const { tablet } = await studyOnPhone(275);
    await planFaults({ route: 'getAllLearningTime', delayMs: 300 });
    await tablet.act((store) => store.startLearning());
    // These seconds pass before the delayed reply is there. They must be added to the phone's 275,
    // giving 585; the longer of the two times would be 310.
    await pass(tablet, 310); // longer than the phone, with an upload after five minutes
    await tablet.act((store) => store.setup(true, tablet.userId));
    await tablet.act((store) => store.pauseLearning());
    await tablet.act((store) => store.syncToServer(tablet.userId, tablet.phone));
    expect(await tablet.today()).toBe(585);
  });

  test('count on from the other one once there is a network again', async () => {
    const { tablet } = await studyOnPhone(275);
    tablet.device.isOffline = true;
    await tablet.act((store) => store.startLearning());
    // The warning tells that the download has failed. Going online earlier could let it succeed
    // and leave nothing to test.
    await until(() => vi.mocked(console.warn).mock.calls.length > 0);
    tablet.device.isOffline = false;
    // Nothing starts the clock again here, so the store has to fetch the phone's time by itself.
    await isAt(tablet, 275);
    await tablet.act((store) => store.pauseLearning());
  });

  test('take nothing of the day before into the new one', async () => {
    vi.setSystemTime(EVENING);
    const { tablet } = await studyOnPhone(60);
    // The reply arrives when the tablet's clock is already past midnight. The phone's 60 seconds
    // belong to the 10th, with the tablet's 59, and must not raise the 31 of the new day.
    await planFaults({ route: 'getAllLearningTime', delayMs: 300, times: 1 });
    await tablet.act((store) => store.startLearning());
    await pass(tablet, 90); // the clock starts at 23:59:00
    await tablet.act((store) => store.pauseLearning());
    await vi.waitFor(async () => expect(await tablet.days()).toEqual({ '2026-03-10': 119, '2026-03-11': 31 }));
    expect(await tablet.today()).toBe(31);
  });

  test('count once what was learned on both at the same time, and all that was not, without a network too', async () => {
    const { phone, tablet } = await studyOnPhone(0);
    tablet.device.isOffline = true;
    await tablet.learn(200);
    await phone.learn(300);
    // Sets the clock back into the phone's span. The tablet's first 200 seconds lie before it and
    // count in full; its next 100 lie within the phone's 300 and count once. That makes 500, not
    // 600.
    vi.setSystemTime(Date.now() - 250_000);
    await tablet.learn(100);
    await phone.act((store) => store.syncToServer(phone.userId, phone.phone));
    // After the restart, the tablet knows from the disk alone when it was learning.
    await tablet.restart();
    tablet.device.isOffline = false;
    await tablet.act((store) => store.syncToServer(tablet.userId, tablet.phone));
    await tablet.act((store) => store.setup(true, tablet.userId));
    expect(await tablet.today()).toBe(500);
  });
});

test('what was learned while the clock was years behind is on the other devices too', async () => {
  // The upload happens years later by the clock, but the day keeps its date. For the tablet it is
  // more than a year old and so belongs to `earlierDays`.
  vi.setSystemTime(new Date('2020-01-01T01:00:00Z'));
  const phone = await signedInDevice();
  await phone.learn(40);
  vi.setSystemTime(EVENING);
  await phone.act((store) => store.syncToServer(phone.userId, phone.phone));
  const tablet = await signedInDevice(phone.phone);
  await tablet.act((store) => store.loadFromServer(tablet.userId));
  expect(await tablet.act(({ earlierDays }) => earlierDays)).toEqual([{ date: '2020-01-01', duration: 40 }]);
});

test('the cloud keeps its days while they cannot be read', async () => {
  const phone = await signedInDevice();
  await phone.learn(40);
  await phone.act((store) => store.syncToServer(phone.userId, phone.phone));
  const tablet = await signedInDevice(phone.phone);
  tablet.device.isOffline = true;
  await tablet.learn(10);
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalled());
  tablet.device.isOffline = false;
  // The two failures are used up by the setup and by the upload after it. That upload must reject:
  // sending 10 seconds without knowing the cloud's 40 could replace them.
  await planFaults({ route: 'getAllLearningTime', outcome: 500, times: 2 });
  await tablet.act((store) => store.setup(true, tablet.userId));
  await expect(tablet.act((store) => store.syncToServer(tablet.userId, tablet.phone))).rejects.toThrow();
  expect(await tablet.days()).toEqual({ '2026-03-10': 10 });
  // With the cloud readable again, both times are joined: 40 + 10 = 50.
  await tablet.act((store) => store.syncToServer(tablet.userId, tablet.phone));
  expect(await tablet.days()).toEqual({ '2026-03-10': 50 });
});

test('time goes up by itself after some minutes', async () => {
  vi.setSystemTime(new Date('2026-03-10T01:00:00Z'));
  const phone = await signedInDevice();
  // Stops one second short of the interval. The count must go on across the pause, so one more
  // second sets off the upload.
  await phone.learn(UPLOAD_INTERVAL_SECONDS - 1);
  const uploads = () =>
    vi
      .mocked(console.log)
      .mock.calls.flat()
      .filter((line) => String(line).includes('自动上传成功'));
  expect(uploads()).toEqual([]);
  await phone.learn(1);
  await vi.waitFor(() => expect(uploads()).toHaveLength(1), 10_000);
  const tablet = await signedInDevice(phone.phone);
  await tablet.act((store) => store.setup(true, tablet.userId));
  expect(await tablet.today()).toBe(UPLOAD_INTERVAL_SECONDS);
});

test('a word is mastered once, by its text or its number', async () => {
  const { act, device } = await signedInDevice();
  const add = (item: object) => act((store) => store.addMasteredWord(null, item));
  // The number comes as a text and is kept as 7, so the later `id: 7` finds it even under another
  // English word.
  expect(await add({ word: 'Cat', wid: '7', chinese: '猫' })).toEqual({ success: true });
  expect(await add({ english: 'cat', meaning: '猫' })).toEqual({ success: false, error: 'Word already exists' });
  expect(await add({ english: 'kitty', id: 7, meaning: '猫' })).toEqual({
    success: false,
    error: 'Word already exists',
  });
  expect(await add({ english: 'dog' })).toEqual({ success: false, error: 'Word content is incomplete' });
  expect(await add({ english: 'pig', meaning: '猪' })).toEqual({ success: true });
  // These two differ in their capital letter alone and are still separate words, unlike "Cat" and
  // "cat". Removing "may" must leave "May" in place.
  expect(await add({ english: 'May', meaning: '五月' })).toEqual({ success: true });
  expect(await add({ english: 'may', meaning: '可以' })).toEqual({ success: true });
  await act((store) => store.removeMasteredWord(null, 'may'));
  const words = () =>
    device.run(({ useMasteredElementsStore }) =>
      useMasteredElementsStore.getState().masteredElements.map(({ content }) => [content.english, content.wid]),
    );
  // The newest word stands first.
  expect(await words()).toEqual([
    ['May', undefined],
    ['pig', undefined],
    ['Cat', 7],
  ]);
  // An empty key removes nothing, although two of the words have no number.
  await act((store) => store.removeMasteredWord(null, ''));
  for (const word of ['CAT', 'May']) await act((store) => store.removeMasteredWord(null, word));
  expect(await words()).toEqual([['pig', undefined]]);
  // The learning store's own count has to follow the removals.
  expect(await act(({ masteredWords }) => masteredWords)).toBe(1);
});

test('figures of the week and words learned today belong to the store', async () => {
  const { act, learn } = await signedInDevice();
  // The 900 seconds begin at 23:58, so 119 fall on Tuesday and 781 on Wednesday. Rounded day by
  // day that is 1 and 13 minutes, while the total of 15 is rounded once.
  await learn(15 * 60);
  const days = await act((store) => store.syncLearningHistoryForToday());
  expect(Object.values(days).reduce((total, seconds) => total + seconds)).toBe(15 * 60);
  expect(await act((store) => [store.getTotalMinutes(), store.getWeeklyTotalMinutes()])).toEqual([15, 15]);
  expect(await act((store) => store.getWeeklyTrend().map(({ value }) => value))).toEqual([0, 1, 13, 0, 0, 0, 0]);
  expect(
    await act((store) =>
      store
        .getHeatmapData()
        .at(-1)
        ?.days.map(({ hasData }) => Number(hasData)),
    ),
  ).toEqual([0, 1, 1, 0, 0, 0, 0]);
  await act((store) => store.updateTodayLearnedWords(4));
  await act((store) => store.addLearnedWord());
  expect(await act((store) => store.todayLearnedWords)).toBe(5);
  await act((store) => store.reset());
  // A reset clears the counts but leaves the daily target at its default of 30.
  expect(await act((store) => [store.todayLearnedWords, store.studyDays, store.dailyWordsTarget])).toEqual([0, 0, 30]);
});
