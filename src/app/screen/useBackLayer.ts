import { useEffect, useEffectEvent } from 'react';
import { create } from 'zustand';
import { whenBack } from '@/platform/back';

/** How many layers have closed since the start. */
export const useClosedLayers = create(() => ({ count: 0 }));

/**
 * Joins the open layers of the window: dialogs, overlays, menus. Going back closes the topmost one first, by Android's
 * key, the browser's button and Escape alike. `DialogWindow` and `BottomSheet` do it themselves.
 */
export function useBackLayer(isOpen: boolean, close: () => void): void {
  const closeThis = useEffectEvent(close);
  useEffect(() => {
    if (!isOpen) return;
    const leaveLayers = whenBack(() => closeThis());
    return () => {
      leaveLayers();
      useClosedLayers.setState(({ count }) => ({ count: count + 1 }));
    };
  }, [isOpen]);
}
