import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { useAppState } from './useAppState';

/** Runs whenever the learner comes to the page, from another one or from another app. */
export function useReturn(onReturn: () => void): void {
  const latest = useRef(onReturn);
  useEffect(() => {
    latest.current = onReturn;
  });
  const run = useCallback(() => latest.current(), []);
  useFocusEffect(run);
  useAppState(run);
}
