import { AppState } from 'react-native';

/** In the order in which it was asked for, with the limit of each. */
const waiting = new Map<() => void, number>();

/** Whatever was asked for before `last`, and has no longer to wait, is overdue as well: it still comes first. */
function runUntil(last: () => void, limit: number): void {
  for (const [run, itsLimit] of waiting) {
    if (itsLimit <= limit) run();
    if (run === last) return;
  }
}

/**
 * Runs work once the current interaction and its animations have been drawn, at the latest after `limit` ms, and at once
 * when the app loses the screen: it may be ended there.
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
    // React Native adds ten seconds to the timeout, and until then lets all other work go first.
    timer = setTimeout(() => runUntil(run, limit), limit);
  } else setTimeout(run, 0);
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
  for (const run of waiting.keys()) run();
  for (const goOn of pauses) goOn();
});
