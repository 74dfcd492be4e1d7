import { AppState } from 'react-native';

const waiting = new Map<() => void, number>();

/** Runs all waiting work up to `last`, except work that may wait longer than `limit`. */
function runUntil(last: () => void, limit: number): void {
  for (const [run, itsLimit] of waiting) {
    if (itsLimit <= limit) run();
    if (run === last) return;
  }
}

/** Runs work in an idle moment, but after `limit` ms at the latest. */
export function whenIdle(work: () => void, limit = 300): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const run = () => {
    clearTimeout(timer);
    if (waiting.delete(run)) work();
  };
  waiting.set(run, limit);
  if (AppState.currentState === 'background') queueMicrotask(run);
  else if (typeof requestIdleCallback === 'function') {
    requestIdleCallback(run, { timeout: limit });
    // React Native can exceed the timeout of `requestIdleCallback` by ten seconds.
    timer = setTimeout(() => runUntil(run, limit), limit);
  } else setTimeout(run, 0);
}

const pauses = new Set<() => void>();

/** Interrupts long work, so that the next frame is drawn and taps are handled. */
export function nextTurn(): Promise<void> {
  // Doesn't wait in the background, since Android's timers stand still there.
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

// Android can end the app in the background, so all waiting work runs now.
AppState.addEventListener('change', (state) => {
  if (state === 'active') return;
  for (const run of waiting.keys()) run();
  for (const goOn of pauses) goOn();
});
