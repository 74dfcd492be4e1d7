const DELAYS = [1000, 4000, 15_000, 60_000];

/** Tries again what the device has refused: soon at first, then ever more rarely. */
export function createRetry(work: () => void) {
  let failures = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    /** To be told how each try ended. */
    ended(isDone: boolean): void {
      clearTimeout(timer);
      if (!isDone) timer = setTimeout(work, DELAYS[Math.min(failures, DELAYS.length - 1)]);
      failures = isDone ? 0 : failures + 1;
    },
    giveUp(): void {
      clearTimeout(timer);
      failures = 0;
    },
  };
}
