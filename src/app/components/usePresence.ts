/*
 * Tells a view how long to stay rendered: opening shows it at once, an effect then moves
 * `progress`, and only a finished closing animation hides it and calls `onOut`.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, type EasingFunction } from 'react-native';
import { useNativeDriver } from '@/platform/animation';

type Way = { duration: number; easing?: EasingFunction };

/** `progress` goes from 0 to 1 and back. `isShown` stays true until the closing animation has ended. */
export function usePresence(isOpen: boolean, ways: { in: Way; out: Way }, onOut?: () => void) {
  const [progress] = useState(() => new Animated.Value(0));
  const [isShown, setIsShown] = useState(isOpen);
  if (isOpen && !isShown) setIsShown(true);
  const end = useEffectEvent(() => {
    setIsShown(isOpen);
    if (!isOpen) onOut?.();
  });
  // Callers should keep `ways` the same object between renders, since a new one stops and restarts
  // the animation.
  useEffect(() => {
    if (!isShown) return;
    const way = isOpen ? ways.in : ways.out;
    const move = Animated.timing(progress, { toValue: isOpen ? 1 : 0, ...way, useNativeDriver });
    // A stopped animation reports `finished` as false, so reopening halfway through closing
    // doesn't hide the view.
    move.start(({ finished }) => finished && end());
    return () => move.stop();
  }, [isOpen, isShown, progress, ways]);
  return { isShown, progress };
}
