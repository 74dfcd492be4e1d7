/*
 * Runs a callback when a page gains focus, when useAppState calls back, and when the Shanghai date
 * changes while the page has focus.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { shanghaiDay } from '@/app/values/days';
import { useAppState } from './useAppState';

const MINUTE_MS = 60_000;

const today = () => shanghaiDay(Date.now());

export function onNewDay(run: () => void): () => void {
  let day = today();
  const timer = setInterval(() => {
    if (day === today()) return;
    day = today();
    run();
  }, MINUTE_MS);
  return () => clearInterval(timer);
}

/** Calls `onReturn` when the learner comes back to the page, and when the date changes. */
export function useReturn(onReturn: () => void): void {
  // Keeps `run` the same function across renders while it calls the newest callback, so a
  // re-render doesn't restart the focus effect and its timer.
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
