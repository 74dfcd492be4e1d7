import { AppState } from 'react-native';

const waiting = new Set<() => void>();

/**
 * Runs work once the current interaction and its animations have been drawn, at the latest after `limit` ms, and at once
 * when the app loses the screen: it may be ended there.
 */
export function whenIdle(work: () => void, limit = 300): void {
  const run = () => {
    if (waiting.delete(run)) work();
  };
  waiting.add(run);
  if (AppState.currentState === 'background') queueMicrotask(run);
  else if (typeof requestIdleCallback === 'function') requestIdleCallback(run, { timeout: limit });
  else setTimeout(run, 0);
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
  if (state === 'active') return;
  for (const run of waiting) run();
  for (const goOn of pauses) goOn();
});
