import { act, renderHook } from '@testing-library/react';
import { Keyboard, type KeyboardEvent } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { useKeyboardHeight } from './keyboard.ts';

it("on Android, a keyboard covers the navigation bar's place too", () => {
  const listeners = new Map<string, (event: KeyboardEvent) => void>();
  vi.spyOn(Keyboard, 'addListener').mockImplementation((name, listener) => {
    listeners.set(name, listener);
    return { remove: () => {} } as ReturnType<typeof Keyboard.addListener>;
  });
  const report = (name: string, height: number) =>
    act(() => listeners.get(name)?.({ endCoordinates: { height } } as KeyboardEvent));

  const open = () =>
    renderHook(useKeyboardHeight, {
      wrapper: ({ children }) => (
        <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: 48, left: 0 }}>{children}</SafeAreaInsetsContext>
      ),
    });
  const { result } = open();
  expect(result.current).toBe(0);
  report('keyboardDidShow', 260);
  expect(result.current).toBe(308);

  report('keyboardDidHide', 0);
  expect(result.current).toBe(0);

  vi.spyOn(Keyboard, 'isVisible').mockReturnValue(true);
  Keyboard.metrics = () => ({ height: 260, width: 390, screenX: 0, screenY: 584 });
  expect(open().result.current, 'for a view that comes while it is open').toBe(308);
});
