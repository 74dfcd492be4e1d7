const DISK_DELAYS_MS = [1000, 4000, 15_000, 60_000];

/** Tries again what the device or the network has refused: soon at first, then ever more rarely. */
export function createRetry(work: () => void, delaysMs = DISK_DELAYS_MS) {
  let failures = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    /** To be told how each try ended. */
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
