import { useEffect, useReducer } from 'react';

const MINUTE_MS = 60_000;

/** Re-renders every minute, since texts such as "几秒前" (seconds ago) become wrong. */
export function useMinuteTick(): void {
  const [, drawAnew] = useReducer((minutes: number) => minutes + 1, 0);
  useEffect(() => {
    const timer = setInterval(drawAnew, MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
}
