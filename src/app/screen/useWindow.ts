import { useMemo, useSyncExternalStore } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { isWindowCutByKeyboard, useKeyboardHeight } from '@/platform/keyboard';
import { isMobileWidth, onScreenChange, roundWindow, type WindowSize } from './screen';

/** The window's size in whole points. */
export function useWindow(): WindowSize {
  const { width, height } = useWindowDimensions();
  return useMemo(() => roundWindow({ width, height }), [width, height]);
}

/** What the keyboard on the screen leaves of the window's height. */
export function useFreeHeight(): number {
  const { height } = useWindow();
  const keyboardHeight = useKeyboardHeight();
  return isWindowCutByKeyboard ? height : height - keyboardHeight;
}

const LOW_ROOM = 260;

/** As on a phone held sideways with its keyboard open: bars go away, and what is typed has all the room. */
export const useIsLowRoom = (): boolean => useFreeHeight() < LOW_ROOM;

function subscribe(listener: () => void): () => void {
  const subscription = onScreenChange(listener);
  return () => subscription.remove();
}

const isMobileNow = () => isMobileWidth(Dimensions.get('window').width);

/** Whether the window is a phone's; views that only ask this are drawn again only when the answer changes. */
export const useIsMobile = (): boolean => useSyncExternalStore(subscribe, isMobileNow);
