/*
 * Checks the counting of practice time, from the pure day arithmetic up to whole trackers with a
 * disk and a cloud in memory. Time is faked, so advancing the timers moves the clock that the
 * tracker reads as well as its ticks. Most tracker tests set a learner, start tracking, let
 * seconds pass and then compare the store, the disk or the uploaded days.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Stored } from '@/app/storage/storedValue';
import { normalizeDays, secondsByDay, usageOf } from './practiceTime';
import { createPracticeTracker, practiceTracker, UPLOAD_AFTER_SECONDS } from './practiceTracker';
import { useAiTalkUsage } from './useAiTalkUsage';

/**
 * Takes Shanghai's wall clock time, so the expected days don't depend on the time zone of the
 * machine.
 */
const at = (time: string) => Date.parse(`${time}+08:00`);

it.each([
  ['a long gap counts ten seconds', '2026-03-02T10:00:00', '2026-03-02T10:00:25', { '2026-03-02': 10 }],
  ['less than a second counts nothing', '2026-03-02T10:00:00', '2026-03-02T10:00:00.990', {}],
  [
    'midnight parts the seconds',
    '2026-03-01T23:59:57.500',
    '2026-03-02T00:00:02.600',
    { '2026-03-01': 2, '2026-03-02': 3 },
  ],
])('%s', (_, from, to, days) => {
  // In the midnight case 5.1 seconds pass, of which five are whole. They end at 58.5, 59.5, 0.5,
  // 1.5 and 2.5, so two fall on the first day and three on the second.
  expect(secondsByDay(at(from), at(to))).toEqual(days);
});

it('reads days that were damaged', () => {
  expect(normalizeDays({ a: '30.9', b: -4, c: 'x' })).toEqual({ a: 30, b: 0, c: 0 });
  // An array isn't a record of days, so it yields no days instead of one under the key 0.
  expect(normalizeDays([1])).toEqual({});
});

/**
 * The goal isn't exported on its own, but each usage carries it, even one of an empty history.
 */
const { goalSeconds } = usageOf({}, 0);

it('shows the week from Monday, and a streak only once today is done', () => {
  // The 8th is a Sunday, so its week began on the 2nd. The 8th and 7th reach the goal and the 6th
  // doesn't, which makes a streak of 2.
  const history = { '2026-03-08': goalSeconds, '2026-03-07': goalSeconds + 100, '2026-03-06': 100 };
  const usage = usageOf(history, at('2026-03-08T20:00:00'));
  expect(usage).toMatchObject({ streakDays: 2, isTodayComplete: true });
  expect(usage.week.map(({ key }) => key)).toEqual(expect.arrayContaining(['2026-03-02', '2026-03-08']));
  expect(usage.week.at(-1)).toMatchObject({ label: '日', isToday: true, isComplete: true });
  // The streak is counted backwards from today, so one missing second today ends it before
  // yesterday is looked at.
  expect(usageOf({ ...history, '2026-03-08': goalSeconds - 1 }, at('2026-03-08T20:00:00')).streakDays).toBe(0);
});

beforeEach(() => void vi.useFakeTimers({ now: at('2026-03-02T10:00:00') }));
afterEach(() => void vi.useRealTimers());

const DAY = '2026-03-02';

/**
 * Builds a tracker of its own for each call, so two calls act as two devices. `stored` is keyed by
 * the full storage key, `cloud` by day.
 */
function start(stored: Record<string, object> = {}, cloud: object = {}) {
  const disk = new Map<string, unknown>(Object.entries(stored));
  const api = {
    getLearningTimePayload: vi.fn(async () => ({ learningTimeHistory: {}, aiTalkTimeHistory: cloud as never })),
    syncAiTalkTimeHistory: vi.fn(async () => undefined),
  };
  const storage = {
    read: vi.fn(async (key: string): Promise<Stored> =>
      disk.has(key) ? { state: 'value', value: disk.get(key) } : { state: 'absent' },
    ),
    set: vi.fn(async (key: string, value: unknown) => (disk.set(key, value), true)),
  };
  const tracker = createPracticeTracker({ storage: storage as never, api: api as never, now: Date.now });
  return { disk, api, storage, tracker, today: () => tracker.store.getState().history[DAY] };
}
const key = (userId: string) => `@ai_talk_time_history_${userId}`;

it('counts on top of what the disk and the cloud have, and keeps it', async () => {
  const { disk, tracker, api, today } = start({ [key('a')]: { [DAY]: 100, '2026-03-01': 7 } }, { [DAY]: 300 });
  tracker.setTracking(true);
  await tracker.setLearner({ userId: 'a', phone: '1' });
  // The larger of 100 and 300 wins; the two aren't added.
  expect(today()).toBe(300);
  // Twenty ticks fit in, and the half second left over counts nothing. The second write falls on
  // the twentieth tick, so the disk has all 320.
  await vi.advanceTimersByTimeAsync(20_500);
  expect(disk.get(key('a'))).toEqual({ [DAY]: 320, '2026-03-01': 7 });
  tracker.setTracking(false);
  // Moves no time, but lets the pending promises of the upload settle.
  await vi.advanceTimersByTimeAsync(0);
  expect(api.syncAiTalkTimeHistory).toHaveBeenLastCalledWith('a', '1', { [DAY]: 320, '2026-03-01': 7 });
});

it('counts no time away, and nothing for another learner', async () => {
  const { disk, tracker, today } = start();
  await tracker.setLearner({ userId: 'a', phone: null });
  tracker.setTracking(true);
  await vi.advanceTimersByTimeAsync(5000);
  tracker.setInFront(false);
  // The timer still ticks during this hour. Each tick moves the starting point along without
  // counting, so none of it is added on return.
  await vi.advanceTimersByTimeAsync(3_600_000);
  tracker.setInFront(true);
  await vi.advanceTimersByTimeAsync(2000);
  expect(today()).toBe(7);
  // The last two seconds are too few for a write by the timer. Changing the learner writes them
  // under the old key before the history is emptied.
  await tracker.setLearner({ userId: 'b', phone: null });
  expect(today()).toBeUndefined();
  expect(disk.get(key('a'))).toEqual({ [DAY]: 7 });
  expect(disk.has(key('b'))).toBe(false);
});

it('shows what another device has counted since, and sends what the cloud never got', async () => {
  const { tracker, api, today } = start({ [key('a')]: { '2026-03-01': 7 } });
  await tracker.setLearner({ userId: 'a', phone: '1' });
  // The merged days differ from the empty cloud, which is what sets off this upload.
  expect(api.syncAiTalkTimeHistory).toHaveBeenLastCalledWith('a', '1', { '2026-03-01': 7 });
  api.getLearningTimePayload.mockResolvedValue({ learningTimeHistory: {}, aiTalkTimeHistory: { [DAY]: 60 } as never });
  await tracker.refresh();
  expect(today()).toBe(60);
});

it('adds up what is said on two devices by turns, also where the days come late', async () => {
  const [phone, laptop] = [start(), start()];
  // Shared by both devices: each upload replaces it whole, so a device that sent outdated days
  // would wipe out the other's seconds.
  let cloud = {};
  for (const { api, tracker } of [phone, laptop]) {
    api.syncAiTalkTimeHistory.mockImplementation((async (_user: string, _phone: string, history: object) => {
      cloud = history;
    }) as never);
    api.getLearningTimePayload.mockImplementation(async () => {
      // Taken before the wait, so the answer shows the cloud as it was when asked, three seconds
      // earlier.
      const aiTalkTimeHistory = cloud as never;
      await new Promise((resolve) => setTimeout(resolve, 3000));
      return { learningTimeHistory: {}, aiTalkTimeHistory };
    });
    // Not awaited, because the answer comes only once the fake timers are advanced below.
    void tracker.setLearner({ userId: 'a', phone: '1' });
  }
  await vi.advanceTimersByTimeAsync(10_000);
  let total = 0;
  // The conversation is open on both devices, but at first the learner looks at neither.
  for (const { tracker } of [phone, laptop]) tracker.setInFront(false);
  // Tracking starts after both devices were put in the background; the other way round both would
  // begin to count.
  for (const { tracker } of [phone, laptop]) tracker.setTracking(true);
  for (const [{ tracker, today }, seconds] of [
    [phone, 275],
    [laptop, 252],
    [phone, 30],
    [laptop, 700],
  ] as const) {
    tracker.setInFront(true);
    // For the first three seconds the device counts on top of its old days, until the other
    // device's seconds arrive.
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    tracker.setInFront(false);
    // Leaves time for the upload to reach the cloud before the other device asks for it.
    await vi.advanceTimersByTimeAsync(10_000);
    total += seconds;
    // The totals are 275, 527, 557 and 1257.
    expect(today()).toBe(total);
  }
});

it('a page that is left open overnight shows the goal of the new day', () => {
  practiceTracker.store.setState({ history: { [DAY]: goalSeconds }, seenAt: Date.now() });
  const { result } = renderHook(() => useAiTalkUsage({ userId: null, phone: null }));
  expect(result.current.isTodayComplete).toBe(true);
  // One full day later the history is the same, but today's key has moved on to a day without
  // seconds.
  act(() => void vi.advanceTimersByTime(86_400_000));
  expect(result.current.isTodayComplete).toBe(false);
});

it('writes again what the disk refused', async () => {
  const { disk, storage, tracker } = start();
  await tracker.setLearner({ userId: 'a', phone: null });
  // Nothing has been written yet, so this refusal meets the first write, after ten seconds.
  storage.set.mockResolvedValueOnce(false);
  tracker.setTracking(true);
  // The next attempt comes at twenty seconds and writes the whole history. The last second is
  // still only in memory.
  await vi.advanceTimersByTimeAsync(21_000);
  expect(disk.get(key('a'))).toEqual({ [DAY]: 20 });
});

it('writes nothing over days that the disk gave no answer for', async () => {
  const { disk, storage, tracker } = start({ [key('a')]: { [DAY]: 100 } });
  // Only the first read fails. The write after ten seconds reads again, adds its 10 to the stored
  // 100 and only then saves.
  storage.read.mockResolvedValueOnce({ state: 'failed', error: new Error('closing') });
  await tracker.setLearner({ userId: 'a', phone: null });
  tracker.setTracking(true);
  await vi.advanceTimersByTimeAsync(11_000);
  expect(disk.get(key('a'))).toEqual({ [DAY]: 110 });
});

it('goes easy on a service that refuses the time', async () => {
  const { tracker, api } = start();
  await tracker.setLearner({ userId: 'a', phone: '1' });
  api.syncAiTalkTimeHistory.mockRejectedValue(new Error('服务暂时不可用，请稍后重试'));
  tracker.setTracking(true);
  // This is 990 seconds. The count towards the next upload restarts when an attempt begins, not
  // when it succeeds, so the attempts fall at 300, 600 and 900.
  await vi.advanceTimersByTimeAsync(3.3 * UPLOAD_AFTER_SECONDS * 1000);
  expect(api.syncAiTalkTimeHistory).toHaveBeenCalledTimes(3);
});
