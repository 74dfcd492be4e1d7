import { useEffect, useEffectEvent } from 'react';
import { whenBack } from '@/platform/back';

/**
 * Joins the open layers of the window: dialogs, overlays, menus. Going back closes the topmost one first, by Android's
 * key, the browser's button and Escape alike. (A `Modal` keeps Android's key to itself: give it `onRequestClose` too.)
 */
export function useLayer(isOpen: boolean, close: () => void): void {
  const closeThis = useEffectEvent(close);
  useEffect(() => (isOpen ? whenBack(() => closeThis()) : undefined), [isOpen]);
}
