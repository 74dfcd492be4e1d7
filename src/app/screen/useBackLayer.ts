import { useIsFocused } from '@react-navigation/native';
import { createContext, use, useEffect, useEffectEvent } from 'react';
import { create } from 'zustand';
import { whenBack } from '@/platform/back';

/** Counts closed dialogs and menus: after each, `ClosingShield` blocks touches for a moment. */
export const useClosedLayers = create(() => ({ count: 0 }));

/** Whether the page is in front: dialogs of other pages aren't shown. */
export const InFront = createContext(true);

/** Going back closes the topmost open layer. `DialogWindow` and `BottomSheet` call this hook themselves. */
export function useBackLayer(isOpen: boolean, close: () => void): void {
  useLayer(use(InFront) && isOpen, close);
}

/** Replaces what going back does on a page. Open dialogs still close first. */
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
