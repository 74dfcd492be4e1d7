/*
 * Checks which reply `useLoaded` shows when requests overlap, fail, are repeated or are refused.
 * The first tests settle each request by hand, in an order of their choice. The later ones use
 * fake timers to follow the automatic retries, whose delays grow from 3 s, and count the calls of
 * `load`.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useLoaded } from './useLoaded';

/** Requests whose replies the test sends in any order. */
function slowRequests(...names: string[]) {
  return names.map((name) => {
    const replies: PromiseWithResolvers<{ name: string }>[] = [];
    // Appends the new request to `replies` and returns its promise, so index 0 is the first
    // request, 1 the next.
    const load = () => (replies[replies.length] = Promise.withResolvers()).promise;
    const answer = (index = 0) => act(async () => replies[index]?.resolve({ name }));
    const fail = (index = 0) => act(async () => replies[index]?.reject(new Error('offline')));
    return { load, answer, fail };
  });
}

test('a reply that comes after the learner has gone on is dropped', async () => {
  const [first, second] = slowRequests('first', 'second');
  const { result, rerender } = renderHook((load) => useLoaded(load, ''), { initialProps: first!.load });
  rerender(second!.load);
  await second!.answer();
  // The overtaken request answers last and must not replace 'second'.
  await first!.answer();
  expect(result.current).toMatchObject({ state: 'loaded', value: { name: 'second' } });
  // The reply held belongs to the other `load` function, so nothing old is shown under the new
  // one.
  rerender(first!.load);
  expect(result.current).toMatchObject({ state: 'loading', value: null });
});

test('a failure can be tried again, and a failed refresh leaves what is shown', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const [page] = slowRequests('page');
  const { result } = renderHook(() => useLoaded(page!.load, '加载失败:'));
  await page!.fail();
  expect(result.current).toMatchObject({ state: 'failed', isLoading: false, error: new Error('offline') });
  act(() => result.current.retry());
  expect(result.current).toMatchObject({ state: 'loading', error: null });
  // Index 1 is the request of the first retry; the refresh below is index 2.
  await page!.answer(1);
  act(() => result.current.retry());
  expect(result.current).toMatchObject({ state: 'loaded', isLoading: true });
  await page!.fail(2);
  expect(result.current).toMatchObject({ state: 'loaded', value: { name: 'page' }, error: new Error('offline') });
});

test('a page that nothing has answered fills by itself once there is a network', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  const load = vi.fn(async (): Promise<{ name: string }> => Promise.reject(new Error('offline')));
  const { result } = renderHook(() => useLoaded(load, '加载失败:'));
  // Lets the first rejection arrive, which starts the wait for the first retry.
  await act(async () => {});
  await act(() => vi.advanceTimersByTimeAsync(21_000));
  expect(load).toHaveBeenCalledTimes(4); // at once, then after 3, 9 and 21 s
  expect(result.current).toMatchObject({ state: 'failed', isLoading: false });
  load.mockResolvedValue({ name: 'page' });
  // The delay has doubled from 3 to 6, 12 and now 24 s, so the fifth request is sent at 45 s.
  await act(() => vi.advanceTimersByTimeAsync(24_000));
  expect(result.current).toMatchObject({ state: 'loaded', value: { name: 'page' }, error: null });

  vi.useRealTimers();
});

test('what the services refuse is said, and not asked for again, also once there is a network', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  const gone = Object.assign(new Error('gone'), { status: 404 });
  // The first call fails without a status, which allows a retry; later calls are refused with one.
  const load = vi.fn(async (): Promise<object> => Promise.reject(gone)).mockRejectedValueOnce(new Error('offline'));
  const { result } = renderHook(() => useLoaded(load, '加载失败:'));
  await act(async () => {});
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  // One request at once and one after 3 s, whose 404 ends the retries.
  expect(load).toHaveBeenCalledTimes(2);
  expect(result.current).toMatchObject({ state: 'failed', error: gone });
  act(() => result.current.retry());
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  // The manual retry adds one request, and its refusal starts no new timer.
  expect(load).toHaveBeenCalledTimes(3);
  vi.useRealTimers();
});
