import { useMemo, useSyncExternalStore } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { isWindowCutByKeyboard, useKeyboardHeight } from '@/platform/keyboard';
import { isMobileWidth, onScreenChange, roundWindow, type WindowSize } from './screen';

/** The window's size, rounded to whole pixels. */
export function useWindow(): WindowSize {
  const { width, height } = useWindowDimensions();
  return useMemo(() => roundWindow({ width, height }), [width, height]);
}

/** The height of the window above the on-screen keyboard. */
export function useFreeHeight(): number {
  const { height } = useWindow();
  const keyboardHeight = useKeyboardHeight();
  return isWindowCutByKeyboard ? height : height - keyboardHeight;
}

const LOW_ROOM = 260;

/**
 * Whether little height is left, as on a phone held sideways with its keyboard open: bars are hidden to make room for
 * typing.
 */
export const useIsLowRoom = (): boolean => useFreeHeight() < LOW_ROOM;

function subscribe(listener: () => void): () => void {
  const subscription = onScreenChange(listener);
  return () => subscription.remove();
}

const isMobileNow = () => isMobileWidth(Dimensions.get('window').width);

/** Whether the window is as narrow as a phone's. Re-renders only when this changes, not at every resize. */
export const useIsMobile = (): boolean => useSyncExternalStore(subscribe, isMobileNow);
