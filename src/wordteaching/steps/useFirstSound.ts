import { useEffect, useEffectEvent, useRef } from 'react';

/** A word that comes by itself waits for its page to stand. */
const FIRST_SOUND_DELAY_MS = 280;

/** Plays once in the life of a step, as soon as there is something to play. */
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
