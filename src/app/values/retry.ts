const DISK_DELAYS_MS = [1000, 4000, 15_000, 60_000];

/** Repeats failed work, with growing delays. */
export function createRetry(work: () => void, delaysMs = DISK_DELAYS_MS) {
  let failures = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    /** Call this after each attempt: a failure schedules the next attempt. */
    ended(isDone: boolean): void {
      clearTimeout(timer);
      if (!isDone) timer = setTimeout(work, delaysMs[Math.min(failures, delaysMs.length - 1)]);
      failures = isDone ? 0 : failures + 1;
    },
    giveUp(): void {
      clearTimeout(timer);
      failures = 0;
    },
  };
}
