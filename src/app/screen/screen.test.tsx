/*
 * Checks window widths, app state, debounced values, the countdown, the minute tick and the state
 * of a task, mostly by rendering a hook alone. Tests that depend on time use fake timers and move
 * them on inside `act`, so that React has drawn the new state before it is compared. What the
 * platform would report is played by the test: window sizes, app states and a clock that jumps
 * ahead.
 */
import { act, renderHook } from '@testing-library/react';
import { AppState } from 'react-native';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { formatRelativeTime } from '@/app/values/formats';
import { resizeWindow } from '@/testing/render';
import { useDebounce, useLoading } from './helpers';
import { isMobileWidth, MOBILE_MAX_WIDTH } from './screen';
import { useAppState } from './useAppState';
import { useCountdown } from './useCountdown';
import { useMinuteTick } from './useMinuteTick';
import { useIsMobile, useWindow } from './useWindow';

// Runs after a failed test too, so fake timers don't leak into the next one.
afterEach(() => void vi.useRealTimers());

describe('the window', () => {
  it("is a phone's up to the last of its widths, whatever the fractions that a browser reports", () => {
    const last = MOBILE_MAX_WIDTH;
    // 767.4 rounds to 767, still a phone's width, while 767.5 rounds to 768.
    expect([320, last, last + 0.4, last + 0.5, last + 1].map(isMobileWidth)).toEqual([true, true, true, false, false]);
    resizeWindow(last + 0.4);
    const { result } = renderHook(() => [useIsMobile(), useWindow().width]);
    expect(result.current).toEqual([true, last]);
    resizeWindow(last + 0.6);
    expect(result.current).toEqual([false, last + 1]);
  });
});

it('tells a return to the foreground from a step further away', () => {
  let report: (state: string) => void = () => {};
  // Catches the listener that the hook registers, so that the test can report states itself.
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
    report = listener as typeof report;
    return { remove: () => {} };
  });
  const seen: string[] = [];
  const { result } = renderHook(() =>
    useAppState(
      () => seen.push('back'),
      () => seen.push('away'),
    ),
  );
  // The step from 'inactive' to 'background' calls nothing, since both count as away.
  for (const state of ['inactive', 'background', 'active']) act(() => report(state));
  expect(seen).toEqual(['away', 'back']);
  expect(result.current).toMatchObject({ appState: 'active', isActive: true, isBackground: false });
});

it('a value settles once it has stopped changing', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook(({ text }) => useDebounce(text, 100), { initialProps: { text: 'a' } });
  // The second change comes at 99 ms and restarts the wait of 100 ms. So 'a' still stands at 198
  // ms, and one more millisecond settles 'abc'.
  for (const text of ['ab', 'abc']) {
    rerender({ text });
    act(() => void vi.advanceTimersByTime(99));
    expect(result.current).toBe('a');
  }
  act(() => void vi.advanceTimersByTime(1));
  expect(result.current).toBe('abc');
});

it('who has looked for the SMS in another app waits no longer for the next one', () => {
  vi.useFakeTimers();
  const { result } = renderHook(useCountdown);
  const secondPasses = () => {
    act(() => void vi.advanceTimersByTime(1000));
    return result.current[0];
  };
  act(() => result.current[1](60));
  expect([result.current[0], secondPasses(), secondPasses()]).toEqual([60, 59, 58]);
  const now = performance.now();
  const clock = vi.spyOn(performance, 'now').mockReturnValue(now + 31_000); // timers stood still in the background
  // The clock stands 2 + 31 = 33 s after the start, so 27 of the 60 seconds remain, although only
  // three ticks have run.
  expect(secondPasses()).toBe(27);
  clock.mockReturnValue(now + 90_000);
  // The end passed 32 s ago, and the negative rest is raised to 0.
  expect(secondPasses()).toBe(0);
});

it('on a page left open, what was a moment ago grows older', () => {
  vi.useFakeTimers();
  const ended = Date.now();
  const { result } = renderHook(() => {
    useMinuteTick();
    return formatRelativeTime(ended);
  });
  expect(result.current).toBe('几秒前');
  // `ended` stays fixed, so only the re-renders by the tick can change the text.
  act(() => void vi.advanceTimersByTime(2 * 3_600_000));
  expect(result.current).toBe('2小时前');
});

it('a task is seen to run, to fail and to be done', async () => {
  const { result } = renderHook(() => useLoading());
  const failure = new Error('no');
  await act(() => expect(result.current.withLoading(() => Promise.reject(failure))).rejects.toBe(failure));
  expect(result.current).toMatchObject({ loading: false, error: failure });
  let running: Promise<unknown> = Promise.resolve();
  // This `act` isn't awaited, so the task is still pending when the running state is compared.
  act(() => {
    running = result.current.withLoading(async () => 'done');
  });
  expect(result.current).toMatchObject({ loading: true, error: null });
  await act(async () => expect(await running).toBe('done'));
  expect(result.current.loading).toBe(false);
});
