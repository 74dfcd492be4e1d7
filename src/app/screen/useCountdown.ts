import { useEffect, useRef, useState } from 'react';

/** Counts the seconds until the learner can request another SMS code, even while another app is open. */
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
