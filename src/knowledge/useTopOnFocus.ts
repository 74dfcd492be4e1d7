/*
 * Scrolls a screen to its top in the next animation frame after it gains focus, and cancels that
 * if focus goes first.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

/**
 * `scrollToTop` must keep its identity between renders, because a new function on a focused screen
 * scrolls it up again.
 */
export function useTopOnFocus(scrollToTop: () => void): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const frame = requestAnimationFrame(scrollToTop);
    return () => cancelAnimationFrame(frame);
  }, [isFocused, scrollToTop]);
}
