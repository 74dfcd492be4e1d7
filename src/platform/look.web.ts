/*
 * Writes a changed look straight to the element when the store changes, so that the component
 * needn't render again. `shown` remembers the style object last written.
 */
import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { movedRight as moveContract, SEEN as seenContract, useLook as contract } from './look';

export const useLook = (({ subscribe }, look) => {
  const element = useRef<HTMLElement>(null);
  const shown = useRef<object>(null);
  const ref = useCallback((view: unknown) => void (element.current = view as HTMLElement | null), []);
  const style = look();
  const follow = useEffectEvent(() => {
    const next = look();
    // Compares objects, not their contents, so a `look` that builds a new object is written each
    // time.
    if (next === shown.current || !element.current) return;
    Object.assign(element.current.style, next);
    shown.current = next;
  });
  // Has to stand before the next effect: after React applied a new style, `follow` must write
  // again.
  useLayoutEffect(() => void (shown.current = null), [style]);
  useLayoutEffect(() => follow());
  useEffect(() => {
    // Catches a change between the layout effect and the subscription.
    follow();
    return subscribe(() => follow());
  }, [subscribe]);
  return { ref, style };
}) satisfies typeof contract;

// `visibility`, since screen readers also read texts with opacity 0.
export const SEEN = { visibility: 'visible' } as typeof seenContract;
export const UNSEEN = { visibility: 'hidden' } as typeof seenContract;

export const movedRight = ((points) => ({ transform: `translateX(${points}px)` })) satisfies typeof moveContract;
