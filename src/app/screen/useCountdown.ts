import { useEffect, useRef, useState } from 'react';

/**
 * Counts down second by second for as long as the view is there; nothing is remembered. It goes by the clock: timers of
 * a phone stand still while its learner looks for the SMS in another app.
 */
export function useCountdown(): [secondsLeft: number, begin: (seconds: number) => void] {
  const [secondsLeft, setSecondsLeft] = useState(0);
  const end = useRef(0);
  useEffect(() => {
    if (!secondsLeft) return;
    const timer = setTimeout(() => {
      const remaining = Math.ceil((end.current - performance.now()) / 1000);
      setSecondsLeft(Math.max(0, Math.min(remaining, secondsLeft - 1)));
    }, 1000);
    return () => clearTimeout(timer);
  }, [secondsLeft]);
  function begin(seconds: number): void {
    end.current = performance.now() + seconds * 1000;
    setSecondsLeft(seconds);
  }
  return [secondsLeft, begin];
}
