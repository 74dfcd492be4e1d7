import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { deviceDay, shanghaiDay, utcDay } from '@/app/values/days';
import { useAppState } from './useAppState';

const MINUTE_MS = 60_000;

/** Changes whenever a day begins by which the app counts. */
const presentDays = () => [shanghaiDay, utcDay, deviceDay].map((dayOf) => dayOf(Date.now())).join();

/** A computer's browser may stay in front overnight, and nobody comes back to it in the morning. */
function onNewDay(run: () => void): () => void {
  let days = presentDays();
  const timer = setInterval(() => {
    if (days === presentDays()) return;
    days = presentDays();
    run();
  }, MINUTE_MS);
  return () => clearInterval(timer);
}

/** Runs whenever the learner comes to the page, from another one or from another app, and when a day begins on it. */
export function useReturn(onReturn: () => void): void {
  const latest = useRef(onReturn);
  useEffect(() => {
    latest.current = onReturn;
  });
  const run = useCallback(() => latest.current(), []);
  useFocusEffect(
    useCallback(() => {
      run();
      return onNewDay(run);
    }, [run]),
  );
  useAppState(run);
}
