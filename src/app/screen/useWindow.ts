import { useMemo, useSyncExternalStore } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { isWindowCutByKeyboard, useKeyboardHeight } from '@/platform/keyboard';
import { isMobileWidth, onScreenChange, roundWindow, type WindowSize } from './screen';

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

/** Whether bars have to be hidden to make room for typing, as on a phone in landscape. */
export const useIsLowRoom = (): boolean => useFreeHeight() < LOW_ROOM;

function subscribe(listener: () => void): () => void {
  const subscription = onScreenChange(listener);
  return () => subscription.remove();
}

const isMobileNow = () => isMobileWidth(Dimensions.get('window').width);

/** Re-renders only when the result changes, not at every resize. */
export const useIsMobile = (): boolean => useSyncExternalStore(subscribe, isMobileNow);
