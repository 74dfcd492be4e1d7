/*
 * Uses fake timers to check that `allSubmitted` settles once the submitted work ends, or at its
 * 60-second limit if the work never does.
 */
import { expect, test, vi } from 'vitest';
import { allSubmitted, submit } from './submissions';

test('signing out waits for a slow photo, but not for one that hangs', async () => {
  vi.useFakeTimers();
  const left = vi.fn<() => void>();
  const leave = () => void allSubmitted().then(left);

  void submit(() => new Promise((resolve) => setTimeout(resolve, 50_000)));
  leave();
  await vi.advanceTimersByTimeAsync(49_000);
  expect(left).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1000);
  expect(left).toHaveBeenCalledTimes(1);

  void submit(() => new Promise(() => {}));
  leave();
  // Past the limit of 60 seconds, so the second count comes from the timeout.
  await vi.advanceTimersByTimeAsync(65_000);
  expect(left).toHaveBeenCalledTimes(2);
});
