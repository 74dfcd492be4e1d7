/*
 * Keeps the time and the waiting timers in local variables, and runs due timers in order of time
 * as `advance` moves on.
 */
import type { Clock } from './machine';

/** A fake clock for tests: time passes only with `advance`. */
export function createTestClock(start = 1_000_000): Clock & { advance(ms: number): void } {
  let now = start;
  let timers: { at: number; work(): void }[] = [];
  return {
    now: () => now,
    passed: () => now,
    after(ms, work) {
      const timer = { at: now + ms, work };
      timers.push(timer);
      return () => {
        timers = timers.filter((one) => one !== timer);
      };
    },
    advance(ms) {
      const end = now + ms;
      // Looks again after each timer, so one that is set by `work` and due before `end` still runs
      // in this call.
      for (;;) {
        const next = timers.filter(({ at }) => at <= end).sort((one, other) => one.at - other.at)[0];
        if (!next) break;
        timers = timers.filter((one) => one !== next);
        now = Math.max(now, next.at);
        next.work();
      }
      now = end;
    },
  };
}
