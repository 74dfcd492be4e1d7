/*
 * Replaces React Native's `Keyboard` with one whose height the test sets, and checks what the hook
 * returns under a bottom inset of 48. An open keyboard of 260 gives 260 + 48 = 308.
 */
import { act, renderHook } from '@testing-library/react';
import { Keyboard, type KeyboardEvent } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { useKeyboardHeight } from './keyboard.ts';

it("on Android, a keyboard covers the navigation bar's place too", () => {
  const listeners = new Set<(event: KeyboardEvent) => unknown>();
  let height = 0;
  vi.spyOn(Keyboard, 'addListener').mockImplementation((_name, listener) => {
    listeners.add(listener);
    return { remove: () => {} } as ReturnType<typeof Keyboard.addListener>;
  });
  vi.spyOn(Keyboard, 'isVisible').mockImplementation(() => height > 0);
  Keyboard.metrics = () => ({ height, width: 390, screenX: 0, screenY: 844 - height });
  const report = (newHeight: number) => {
    height = newHeight;
    // The event is empty, so the hook has to take the height from `Keyboard` itself.
    act(() => listeners.forEach((listener) => listener({} as KeyboardEvent)));
  };

  const open = () =>
    renderHook(useKeyboardHeight, {
      wrapper: ({ children }) => (
        <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: 48, left: 0 }}>{children}</SafeAreaInsetsContext>
      ),
    });
  const { result } = open();
  expect(result.current).toBe(0);
  report(260);
  expect(result.current).toBe(308);

  // Closed means 0, not the inset of 48.
  report(0);
  expect(result.current).toBe(0);

  // Set without calling the listeners, so a newly mounted hook must read the current state itself.
  height = 260;
  expect(open().result.current, 'for a view that comes while it is open').toBe(308);
});
