import { AppState } from 'react-native';

/** Work that waits for an idle moment, in the order of the calls, with the time limit of each. */
const waiting = new Map<() => void, number>();

/**
 * Runs `last`, whose time limit is over. Older work with the same or a shorter limit runs before it, so that the order
 * stays.
 */
function runUntil(last: () => void, limit: number): void {
  for (const [run, itsLimit] of waiting) {
    if (itsLimit <= limit) run();
    if (run === last) return;
  }
}

/**
 * Runs work after the current interaction and its animations: at the latest after `limit` ms, and at once when the app
 * goes to the background, where Android may end it.
 */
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
    // A timer as well, since React Native may exceed the timeout of `requestIdleCallback` by ten seconds.
    timer = setTimeout(() => runUntil(run, limit), limit);
  } else setTimeout(run, 0);
}

const pauses = new Set<() => void>();

/**
 * Interrupts long work, so that the next frame is drawn and taps are handled. In the background it resolves at once:
 * Android's timers stand still there, and a save that waited for one would be lost when the app is ended.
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
  for (const run of waiting.keys()) run();
  for (const goOn of pauses) goOn();
});
