import { useEffect, useEffectEvent, useRef } from 'react';

/** The first sound waits until the step has slid in. */
const FIRST_SOUND_DELAY_MS = 280;

export function useFirstSound(isReady: boolean, play: () => void): void {
  const hasPlayed = useRef(false);
  const playNow = useEffectEvent(play);
  useEffect(() => {
    if (!isReady || hasPlayed.current) return;
    const timer = setTimeout(() => {
      hasPlayed.current = true;
      playNow();
    }, FIRST_SOUND_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isReady]);
}
