import { useMemo, useSyncExternalStore } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { type MinimumInsets, useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { isMobileWidth, onScreenChange, roundWindow, type WindowSize } from './screen';

/** The window's size in whole points. */
export function useWindow(): WindowSize {
  const { width, height } = useWindowDimensions();
  return useMemo(() => roundWindow({ width, height }), [width, height]);
}

function subscribe(listener: () => void): () => void {
  const subscription = onScreenChange(listener);
  return () => subscription.remove();
}

const isMobileNow = () => isMobileWidth(Dimensions.get('window').width);

/** Whether the window is a phone's; views that only ask this are drawn again only when the answer changes. */
export const useIsMobile = (): boolean => useSyncExternalStore(subscribe, isMobileNow);

const LESSON_INSETS: MinimumInsets = { minimumBottomInset: 16 };

/** The room that a lesson has between the device's edges and what its screen reserves. */
export function useViewportMetrics({ topReserved = 0, extraBottomPadding = 0 } = {}) {
  const { width, height } = useWindow();
  const safeInsets = useResolvedSafeAreaInsets(LESSON_INSETS);
  return useMemo(() => {
    const atLeastZero = (value: number) => Math.max(0, value);
    const bottomObstructionCompensation = atLeastZero(safeInsets.bottom - safeInsets.nativeInsets.bottom);
    const top = atLeastZero(safeInsets.top + topReserved);
    const bottom = atLeastZero(safeInsets.bottom + bottomObstructionCompensation + extraBottomPadding);
    return {
      viewportWidth: width,
      viewportHeight: height,
      safeInsets,
      webBottomInset: safeInsets.webInsets.bottom,
      bottomObstructionCompensation,
      topReserved: top,
      bottomReserved: bottom,
      leftReserved: safeInsets.left,
      rightReserved: safeInsets.right,
      bottomSafeInset: safeInsets.bottom,
      contentWidth: atLeastZero(width - safeInsets.left - safeInsets.right),
      contentHeight: atLeastZero(height - top - bottom),
    };
  }, [width, height, safeInsets, topReserved, extraBottomPadding]);
}
