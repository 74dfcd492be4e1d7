/*
 * Drives the hook on a faked platform: the height of the on-screen keyboard, the plugged-in answer
 * and the key listener are set from here, and the clock moves only by hand.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { type HardwareKey, hardwareKeys } from '@/platform/hardwareKeys';
import { useHasKeyboard } from './useHasKeyboard';

/**
 * Vitest moves vi.mock above the imports, so the object that its factory uses is hoisted too.
 */
const screen = vi.hoisted(() => ({ keyboardHeight: 0 }));
vi.mock('@/platform/keyboard', () => ({ useKeyboardHeight: () => screen.keyboardHeight }));

let isPluggedIn = false;
let press = () => {};

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['performance'] });
  screen.keyboardHeight = 0;
  vi.spyOn(hardwareKeys, 'hasKeyboard').mockImplementation(() => isPluggedIn);
  // Ties press to the hook's listener, so it does nothing once the hook stops listening.
  vi.spyOn(hardwareKeys, 'listen').mockImplementation((onKey) => {
    press = () => act(() => void onKey({ key: 'a' } as HardwareKey));
    return () => (press = () => {});
  });
  return () => void vi.useRealTimers();
});

it('notices a keyboard that is plugged in during a lesson, at the next key', () => {
  isPluggedIn = false;
  const { result } = renderHook(() => useHasKeyboard(true));
  press();
  isPluggedIn = true;
  vi.advanceTimersByTime(1000);
  press();
  expect(result.current).toBe(false); // not asked at every key
  // The hardware was asked at 0 ms and not at 1000; 1600 is past the pause of 1500.
  vi.advanceTimersByTime(600);
  press();
  expect(result.current).toBe(true);
});

it('takes a keyboard on the screen for none, but not a bar of suggestions', () => {
  isPluggedIn = true;
  const { result, rerender } = renderHook(({ isSeen }) => useHasKeyboard(isSeen), { initialProps: { isSeen: true } });
  screen.keyboardHeight = 119;
  rerender({ isSeen: true });
  expect(result.current).toBe(true);
  // 120 is the least height that counts as a keyboard. Only the page's return below asks the
  // hardware again.
  screen.keyboardHeight = 120;
  rerender({ isSeen: true });
  expect(result.current).toBe(false);
  rerender({ isSeen: false });
  rerender({ isSeen: true });
  expect(result.current).toBe(true);
});
