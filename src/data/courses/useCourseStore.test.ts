/*
 * Runs the course store on simulated devices and checks that progress survives merging, lost
 * replies, kills, restarts and a change of learner. A test signs in one device, or a second one
 * with the first one's phone number so that both belong to the same learner. It then acts through
 * the short helpers, moves data with `up` and `down`, and compares the compact strings from
 * `progress`. A restart before the comparison makes the result depend on what reached the disk,
 * not on what was in memory.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createDevice } from '@/testing/devices';
import { planFaults } from '@/testing/learner';
import type { ProgressItem } from './progressRecords';

/**
 * The modules are imported when this function is called, not when the test file loads, and are
 * merged into one object. Callbacks given to `device.run` pick what they need from it.
 */
const load = async () => ({
  ...(await import('./useCourseStore')),
  ...(await import('@/app/storage')),
  ...(await import('@/data/collections/collections')),
  ...(await import('@/data/learner/learner')),
  ...(await import('@/platform/keyValueStore')),
  ...(await import('@/testing/learner')),
});

/**
 * Without `phone`, `signIn` settles the number. It is returned so that a second device can sign in
 * as the same learner.
 */
async function signedInDevice(phone?: string) {
  const device = await createDevice(load);
  const learner = await device.run(async ({ signIn, persistUserInfo }) => {
    const { userId, phone: number } = await signIn(phone);
    await persistUserInfo({ userId, phone: number });
    return { userId, phone: number };
  });
  // The state is fetched anew for each call. A store kept in a variable would be the one from
  // before a restart.
  const act = <Result>(work: (store: ReturnType<App['useCourseStore']['getState']>) => Result) =>
    device.run(({ useCourseStore }) => work(useCourseStore.getState()));
  return {
    ...learner,
    device,
    act,
    // Uses the type copy, as `finish` does, so that both work on the same item of a course. With
    // different types, finishing would not clear these answers.
    answer: (question: string, courseId = 'c1') =>
      act((store) => store.updateCompletedQuestions('p1', courseId, { [question]: { e: 1 } }, 'copy')),
    finish: () => act((store) => store.markCourseCompleted('p1', 'c1', null, {}, 'copy', { durationSeconds: 60 })),
    up: () => act((store) => store.syncToServer(learner.userId, learner.phone)),
    down: () => act((store) => store.loadFromServer(learner.userId)),
    /** For each course, "1 a b": finished once, then answered questions a and b. */
    progress: () =>
      act(async (store) =>
        Object.fromEntries(
          (await store.loadProgressFromLocal()).map(({ courseId, completionCount, completedQuestions }) => [
            courseId,
            [completionCount, ...Object.keys(completedQuestions).sort()].join(' '),
          ]),
        ),
      ),
  };
}
/**
 * Derived from `load`, so a module added there is typed for the tests as well.
 */
type App = Awaited<ReturnType<typeof load>>;

// Failures are provoked on purpose, so their messages are kept out of the output. Vitest runs the
// returned function after each test, which also undoes the spies on `visibilityState` and
// `setMany`.
beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  return () => void vi.restoreAllMocks();
});

// Course c1 is finished once on each device, which gives 2, and each finish clears the answers
// before it, so only the later c remains. In c2 the phone's reset removes the shared a, but not
// the b that the tablet added without knowing of the reset.
test('two devices end with what was done on either, and nothing counts twice', async () => {
  const phone = await signedInDevice();
  const tablet = await signedInDevice(phone.phone);
  await phone.answer('a');
  await phone.answer('a', 'c2');
  await phone.up();
  await tablet.down();

  tablet.device.isOffline = true;
  await tablet.answer('b');
  await tablet.finish();
  await tablet.answer('b', 'c2');
  // The failed upload must leave the tablet's changes pending, as they are sent later.
  await expect(tablet.up()).rejects.toThrow();
  await phone.finish();
  await phone.answer('c');
  await phone.act((store) => store.resetCourseProgress('p1', 'c2', 'copy'));
  await phone.up();
  // Restarted while still offline, so the unsent changes have to come back from the disk.
  await tablet.device.restart();
  tablet.device.isOffline = false;
  await tablet.down();
  await tablet.up();
  await phone.down();

  expect(await tablet.progress()).toEqual({ c1: '2 c', c2: '0 b' });
  expect(await phone.progress()).toEqual(await tablet.progress());
});

// The second column is the helper to call, the third what goes wrong: an object is a planned
// fault, a plain string the route at which the device is killed. In all four cases c1 ends at 2,
// one completion from each device, and the answer a is gone because finishing cleared it.
test.each([
  ['a download whose reply is lost', 'down', { route: 'getAllCourseProgress', outcome: 'lose reply' }],
  ['an upload whose reply is lost', 'up', { route: 'syncAllCourseProgress', outcome: 'lose reply' }],
  ['a kill when a download has just arrived', 'down', 'getAllCourseProgress'],
  ['a kill when an upload has just arrived', 'up', 'syncAllCourseProgress'],
] as const)('%s costs nothing', async (_what, sync, trouble) => {
  const phone = await signedInDevice();
  const tablet = await signedInDevice(phone.phone);
  await phone.answer('a');
  await phone.finish();
  await phone.up();
  await tablet.down();
  await tablet.finish();
  await phone.answer('b', 'c2');
  await phone.up();

  if (typeof trouble === 'string') tablet.device.killedBy = trouble;
  else await planFaults({ ...trouble, times: 1 });
  // The helper has to fail, or the trouble never happened and the case would prove nothing.
  await expect(tablet[sync]()).rejects.toThrow();
  await tablet.device.restart();
  // New work on top of the interrupted sync: the next upload has to carry both the tablet's
  // earlier completion and this answer.
  await tablet.answer('d', 'c3');
  await tablet.up();
  await phone.down();
  await tablet.down();
  expect(await phone.progress()).toEqual({ c1: '2', c2: '0 b', c3: '0 d' });
  expect(await tablet.progress()).toEqual(await phone.progress());
});

// One completion on each device makes 2. If the unanswered upload were counted again after the new
// sign-in, the result would be 3.
test('a completion counts once when its upload got no answer and the session ended before it was repeated', async () => {
  const phone = await signedInDevice();
  const tablet = await signedInDevice(phone.phone);
  await tablet.down();
  await tablet.finish();
  await planFaults({ route: 'syncAllCourseProgress', outcome: 'lose reply', times: 1 });
  await expect(tablet.up()).rejects.toThrow();
  await phone.finish();
  await phone.up();

  // Ends the session between the failed upload and its repetition, so what is known about that
  // upload has to outlast the store in memory.
  await tablet.act((store) => store.forget());
  await tablet.device.run(({ signIn }) => signIn(phone.phone));
  await tablet.down();
  expect(await tablet.progress()).toEqual({ c1: '2' });
});

// The tablet sees c1 through `lookAtCollection` but its own list does not have it. Its next upload
// must not pass for a removal of c1, so both courses are expected at the end.
test('whoever only looks at the progress has not taken it down', async () => {
  const phone = await signedInDevice();
  const tablet = await signedInDevice(phone.phone);
  await tablet.down();
  await phone.answer('a');
  await phone.up();
  const seen = await tablet.device.run(({ lookAtCollection }) => lookAtCollection('courseProgress', tablet.userId));
  expect(seen).toMatchObject([{ courseId: 'c1' }]);
  await tablet.answer('b', 'c2');
  await tablet.up();
  await phone.down();
  expect(await phone.progress()).toEqual({ c1: '0 a', c2: '0 b' });
});

test('a device that never got the progress of two years does not replace it by a few answers', async () => {
  const phone = await signedInDevice();
  await phone.finish();
  await phone.up();
  const tablet = await signedInDevice(phone.phone);
  // Two failures are planned: the first meets `syncProgressFromCloud`, which falls back to the
  // empty local list, the second the first `up`. That upload fails because it needs the cloud's
  // progress before it sends its own. The second `up` finds no fault left and succeeds.
  await planFaults({ route: 'getAllCourseProgress', outcome: 500, times: 2 });
  expect(await tablet.act((store) => store.syncProgressFromCloud(tablet.userId))).toEqual([]);
  await tablet.answer('a', 'c2');
  await expect(tablet.up()).rejects.toThrow();
  await tablet.up();
  await phone.down();
  expect(await phone.progress()).toEqual({ c1: '1', c2: '0 a' });
});

// The load, an answer and a completion start together right after a restart. The stored count of 1
// has to become 2, and b is cleared by the completion that follows it. The other three courses
// show that the early change did not replace the list on the disk.
test('an answer given before the disk has been read joins what is there', async () => {
  const phone = await signedInDevice();
  for (const course of ['c1', 'c2', 'c3', 'c4']) await phone.answer('a', course);
  await phone.finish();
  await phone.device.restart();
  await Promise.all([phone.act((store) => store.loadProgressFromLocal()), phone.answer('b'), phone.finish()]);
  await phone.device.restart();
  expect(await phone.progress()).toEqual({ c1: '2', c2: '0 a', c3: '0 a', c4: '0 a' });
});

test('the hundredth answer writes no more than the first', async () => {
  const { device, answer } = await signedInDevice();
  const written = await device.run(({ keyValueStore }) => vi.spyOn(keyValueStore, 'setMany'));
  // Two questions of 300 characters land in each of 50 courses, at least 30,000 characters in all.
  // The next answer goes to c1, which holds questions 1 and 51, so its item alone fits below the
  // limit of 2,000 while the whole list would not.
  for (let count = 0; count < 100; count += 1) await answer(`question ${count}`.padEnd(300), `c${count % 50}`);
  // Forgets the calls so far but keeps the spy, so only the next answer is measured.
  written.mockClear();
  await answer('one more');
  // Flattening by two levels removes the calls and their arguments, which leaves the pairs of key
  // and text.
  const texts = written.mock.calls.flat(2).filter(([key]) => key.startsWith('@course_progress'));
  expect(texts.length).toBeGreaterThan(0);
  expect(JSON.stringify(texts).length).toBeLessThan(2000);
});

test('the list under its key is up to date once the app has left the screen', async () => {
  const { answer, device, progress } = await signedInDevice();
  const courses = ['c1', 'c2', 'c3', 'c4'];
  for (const course of courses) await answer('a', course);
  await answer('b');
  // The property is read-only, so its getter is replaced. This has to happen before the event,
  // whose listeners may ask for the state.
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await device.run(() => document.dispatchEvent(new Event('visibilitychange')));
  // Dispatching an event gives no promise to wait for, so the list is read again until it matches.
  await vi.waitFor(async () => {
    const list = await device.run(({ storage }) => storage.get<ProgressItem[]>('@course_progress', []));
    expect(list.map(({ completedQuestions }) => Object.keys(completedQuestions).join(''))).toEqual([
      'ab',
      'a',
      'a',
      'a',
    ]);
  });
  await device.restart();
  expect(await progress()).toEqual({ c1: '0 a b', c2: '0 a', c3: '0 a', c4: '0 a' });
});

test('an answer given while the whole list goes to the disk is there too', async () => {
  const { answer, device, progress } = await signedInDevice();
  // Long texts make the list large, so that writing it whole is real work.
  for (const course of ['c1', 'c2', 'c3']) await answer('a'.padEnd(8000), course);
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await device.run(
    ({ keyValueStore }) =>
      new Promise((resolve) => {
        // The real function is kept before the spy takes its place, as the mock still has to do
        // the write.
        const { setMany } = keyValueStore;
        // Applies to the first write after the event. The answer is given before that write is
        // passed on, so it falls in the middle of saving. Resolving with its promise makes the
        // test wait until the answer itself is stored.
        vi.spyOn(keyValueStore, 'setMany').mockImplementationOnce((texts) => {
          resolve(answer('b', 'c3'));
          return setMany(texts);
        });
        document.dispatchEvent(new Event('visibilitychange'));
      }),
  );
  await device.restart();
  // The keys are sorted, so b comes after the padded a, and the optional chaining turns a missing
  // course into a failure.
  expect((await progress()).c3?.endsWith(' b')).toBe(true);
});

test('what was answered a moment before the page is loaded again has gone to the disk', async () => {
  const { answer, device, progress } = await signedInDevice();
  await answer('a');
  // Deliberately not awaited, since a closing page does not wait either. The empty handlers keep a
  // rejection from failing the test by itself.
  void answer('b').catch(() => {});
  void answer('a', 'c2').catch(() => {});
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await device.run(async ({ storage }) => {
    void storage.set('@app_language', 'zh'); // a write that is still running
    window.dispatchEvent(new Event('pagehide'));
    document.dispatchEvent(new Event('visibilitychange'));
    // While a page closes, only promise callbacks run, neither timers nor events.
    for (let step = 0; step < 500; step += 1) await Promise.resolve();
  });
  await device.restart();
  window.dispatchEvent(new Event('pageshow'));
  expect(await progress()).toEqual({ c1: '0 a b', c2: '0 a' });
});

// The b belongs to user-1. When the first learner returns, only a may show up, which proves both
// that nothing leaked and that leaving did not delete it.
test('whoever signs in next finds nothing of the learner before', async () => {
  const phone = await signedInDevice();
  await phone.answer('a');
  await phone.act((store) => store.forget());
  await phone.device.run(({ persistUserInfo }) => persistUserInfo({ userId: 'user-1', phone: '1' }));
  expect(await phone.progress()).toEqual({});
  await phone.answer('b');
  await phone.act((store) => store.forget());
  await phone.device.run(({ persistUserInfo }) => persistUserInfo({ userId: phone.userId, phone: phone.phone }));
  expect(await phone.progress()).toEqual({ c1: '0 a' });
});

test('a pack shows how often each of its courses was finished, whatever was practised', async () => {
  const { act } = await signedInDevice();
  await act((store) => store.setup());
  const { coursePackList, isLoading } = await act((store) => store);
  expect(isLoading).toBe(false);
  const packId = coursePackList[0]?.id;
  const { sentenceCourses } = await act((store) => store.loadCoursePack(packId));
  const courseId = sentenceCourses[0]?.id;
  const shown = () => act(async (store) => (await store.loadCoursePack(packId)).sentenceCourses[0]?.completionCount);
  // Twice dictation and once copy: the pack shows 3 across the types, while
  // `getCourseCompletionCount` defaults to dictation and gives 2. The pack statistics count the
  // course once, and "other" was never finished, hence 1 of 2.
  for (const type of ['dictation', 'dictation', 'copy'])
    await act((store) => store.markCourseCompleted(packId, courseId, null, {}, type));
  expect(await shown()).toBe(3);
  expect(await act((store) => store.getCoursePackStats(packId, [courseId, 'other']))).toEqual({
    completed: 1,
    total: 2,
  });
  expect(await act((store) => store.getCourseCompletionCount(packId, courseId))).toBe(2);
  await expect(act((store) => store.loadCoursePack('no such pack'))).rejects.toThrow();
});

// The pack is opened before the phone finishes the lesson and is not loaded again, so the new
// count can only come from the download updating `currentCoursePack`.
test('an open pack shows the lessons that another device has finished as soon as it hears of them', async () => {
  const phone = await signedInDevice();
  const tablet = await signedInDevice(phone.phone);
  await tablet.act((store) => store.setup());
  const packId = (await tablet.act((store) => store.coursePackList))[0]?.id;
  const pack = await tablet.act((store) => store.loadCoursePack(packId));
  const [first] = pack.sentenceCourses;
  await phone.act((store) => store.markCourseCompleted(packId, first?.id));
  await phone.up();
  await tablet.down();
  const shown = await tablet.act((store) => store.currentCoursePack);
  expect(shown?.sentenceCourses.map(({ completionCount }) => completionCount).slice(0, 2)).toEqual([1, 0]);
  // `toBe` compares identity: a course whose count did not change has to remain the same object.
  expect(shown?.sentenceCourses[1]).toBe(pack.sentenceCourses[1]);
});

test('the course opened last is remembered with the settings, beside those under the older key', async () => {
  const { act, device } = await signedInDevice();
  // The older form holds a bare course id for each pack, without a type or a time.
  await device.run(({ storage }) => storage.set('activeCourseMap', { p1: 'c1', p2: 'c2' }));
  await act((store) => store.loadActiveCourseMap());
  // All three start at once, so a load that is under way must not bring back p1's older course or
  // the removed p2.
  await Promise.all([
    act((store) => store.loadActiveCourseMap()),
    act((store) => store.updateActiveCourseMap('p1', 'c9', 'word')),
    act((store) => store.removeActiveCourseMap('p2')),
  ]);
  await device.restart();
  expect(await act((store) => store.loadActiveCourseMap())).toEqual({
    p1: { courseId: 'c9', courseType: 'word', savedAt: expect.any(Number) },
  });
  // The older key has to be gone, or its entries could return with a later load.
  expect(await device.run(({ storage }) => storage.get('activeCourseMap'))).toBeNull();
});

test('what was finished just before the session ends is on the disk', async () => {
  const phone = await signedInDevice();
  await phone.down();
  await phone.act((store) => {
    // Not awaited, so `forget` begins while the completion is still being stored. It is kept
    // because `forget` saves before it empties the store.
    void store.markCourseCompleted('p1', 'c1', null, {}, 'copy');
    return store.forget();
  });
  expect(await phone.progress()).toEqual({ c1: '1' });
});
