import { useIsFocused } from '@react-navigation/native';
import { createContext, use, useEffect, useEffectEvent } from 'react';
import { create } from 'zustand';
import { whenBack } from '@/platform/back';

/** How many layers have closed since the start. */
export const useClosedLayers = create(() => ({ count: 0 }));

/**
 * Whether the page around a view is in front. On other pages every dialog counts as closed: a link may open a new page
 * at any time, and the old page's dialog would stay above it and take Android's back key.
 */
export const InFront = createContext(true);

/**
 * Joins the open layers of the window: dialogs, overlays, menus. Going back closes the topmost one first, by Android's
 * key, the browser's button and Escape alike. `DialogWindow` and `BottomSheet` do it themselves.
 */
export function useBackLayer(isOpen: boolean, close: () => void): void {
  useLayer(use(InFront) && isOpen, close);
}

/** The same for a page with a way back of its own. Also on a return, it joins before the page's dialogs. */
export function usePageBack(goBack: () => void, isOn = true): void {
  useLayer(useIsFocused() && isOn, goBack);
}

function useLayer(isOpen: boolean, close: () => void): void {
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
