/*
 * Drives the queue with timers that are fired by hand or faked, to check order, limits and the
 * switch to the background. The visibility spy of the second test stays in place, and the third
 * relies on it.
 */
import { expect, it, vi } from 'vitest';
import { nextTurn, whenIdle } from './idle';

it('nothing waits longer than its limit where idle callbacks come late, and what was asked for first comes first', () => {
  const timers: (() => void)[] = [];
  vi.stubGlobal('setTimeout', (work: () => void) => timers.push(work));
  vi.stubGlobal('requestIdleCallback', () => {});
  const done: string[] = [];
  whenIdle(() => done.push('a join'), 3000);
  whenIdle(() => done.push('an answer'));
  whenIdle(() => done.push('the end of its lesson'));
  // This is the last item's timer, with a limit of 300: it runs the older answer first and passes
  // over the join, which may wait 3000.
  timers[2]!(); // Android runs simultaneous timers in any order
  expect(done).toEqual(['an answer', 'the end of its lesson']);
  timers[0]!();
  expect(done[2]).toBe('a join');
  vi.unstubAllGlobals();
});

it('longer work goes on when the app loses the screen, where timers may stand still', async () => {
  vi.useFakeTimers();
  const begun = nextTurn();
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  await begun;
  // No longer active, so this resolves without setting a second timer.
  await nextTurn();
  expect(vi.getTimerCount()).toBe(1); // the first timer has never run
  vi.useRealTimers();
});

it('what waits for a quiet moment is done at once, and once, when the app loses the screen', async () => {
  vi.useFakeTimers();
  const save = vi.fn();
  whenIdle(save);
  document.dispatchEvent(new Event('visibilitychange')); // hidden, as above
  expect(save).toHaveBeenCalledTimes(1);
  vi.runAllTimers();
  expect(save).toHaveBeenCalledTimes(1);
  whenIdle(save);
  await Promise.resolve();
  expect(save).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
