/*
 * Follows the app's state and calls back when it passes between active and away. A ref holds the
 * previous state, so the listener can compare the two without waiting for a render.
 */
import { useEffect, useRef, useState } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

/**
 * Without a known state the app counts as active.
 */
const presentState = (): AppStateStatus => (AppState.currentState as AppStateStatus | undefined) ?? 'active';

const isAway = (state: AppStateStatus) => state === 'inactive' || state === 'background';

export function useAppState(onForeground?: () => void, onBackground?: () => void) {
  const [appState, setAppState] = useState(presentState);
  const previous = useRef(presentState());
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (next) => {
      const from = previous.current;
      previous.current = next;
      // From 'active' over 'inactive' to 'background', `onBackground` runs once, at the first
      // step.
      if (isAway(from) && next === 'active') onForeground?.();
      if (from === 'active' && isAway(next)) onBackground?.();
      setAppState(next);
    });
    return () => subscription.remove();
  }, [onForeground, onBackground]);
  return {
    appState,
    isActive: appState === 'active',
    isBackground: appState === 'background',
    isInactive: appState === 'inactive',
  };
}
