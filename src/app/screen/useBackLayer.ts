import { useIsFocused } from '@react-navigation/native';
import { createContext, use, useEffect, useEffectEvent } from 'react';
import { create } from 'zustand';
import { whenBack } from '@/platform/back';

/** How many dialogs and menus have closed. Each time this number grows, `ClosingShield` blocks touches for a moment. */
export const useClosedLayers = create(() => ({ count: 0 }));

/**
 * Tells a view whether its page is in front. Dialogs of a page behind another page count as closed, since they would
 * cover the page in front.
 */
export const InFront = createContext(true);

/**
 * Registers an open dialog or menu: going back (Android's key, the browser's button or Escape) closes the topmost one
 * first. `DialogWindow` and `BottomSheet` do this themselves.
 */
export function useBackLayer(isOpen: boolean, close: () => void): void {
  useLayer(use(InFront) && isOpen, close);
}

/** Replaces what going back does on a page. Open dialogs of the page still close first. */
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
