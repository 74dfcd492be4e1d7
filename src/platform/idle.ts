import { AppState } from 'react-native';

/** Runs work once the current interaction and its animations have been drawn, at the latest after `limit` ms. */
export function whenIdle(work: () => void, limit = 300): void {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(() => work(), { timeout: limit });
  else setTimeout(work, 0);
}

const pauses = new Set<() => void>();

/**
 * Lets the next frame and the next touch through in the middle of longer work. An app without the screen has neither,
 * and on Android its timers stand still: a save that waited for one would be lost when the app is ended.
 */
export function nextTurn(): Promise<void> {
  if (AppState.currentState !== 'active') return Promise.resolve();
  return new Promise((resolve) => {
    const goOn = () => {
      pauses.delete(goOn);
      resolve();
    };
    pauses.add(goOn);
    setTimeout(goOn, 0);
  });
}

AppState.addEventListener('change', (state) => {
  if (state !== 'active') for (const goOn of pauses) goOn();
});
