/**
 * Runs two timers side by side for one recording: an interval that reports the elapsed seconds,
 * and a timeout that ends it. Both are cleared together, whether by cancel, by the timeout itself
 * or by a new start.
 */
type Timer = ReturnType<typeof setTimeout>;

type DeadlineOptions = {
  maxDurationMs: number;
  onDeadline(): void;
  onProgress?(seconds: number): void;
  setTimeoutFn?: (work: () => void, ms: number) => Timer;
  clearTimeoutFn?: (timer: Timer) => void;
  setIntervalFn?: (work: () => void, ms: number) => Timer;
  clearIntervalFn?: (timer: Timer) => void;
};

/** Counts the seconds of a recording and ends it at the longest allowed length. */
export function createRecordingDeadline({
  maxDurationMs,
  onDeadline,
  onProgress,
  setTimeoutFn = setTimeout,
  clearTimeoutFn = clearTimeout,
  setIntervalFn = setInterval,
  clearIntervalFn = clearInterval,
}: DeadlineOptions) {
  let isRunning = false;
  let elapsed = 0;
  let limit: Timer | undefined;
  let ticker: Timer | undefined;

  function clear(): void {
    isRunning = false;
    if (limit !== undefined) clearTimeoutFn(limit);
    if (ticker !== undefined) clearIntervalFn(ticker);
    limit = ticker = undefined;
  }

  return {
    start(): void {
      clear();
      isRunning = true;
      elapsed = 0;
      onProgress?.(0);
      ticker = setIntervalFn(() => {
        if (!isRunning) return;
        // Rounds the limit up: with 2500 ms, the ticks report 1 and 2, and could never report more
        // than 3.
        elapsed = Math.min(elapsed + 1, Math.ceil(maxDurationMs / 1000));
        onProgress?.(elapsed);
      }, 1000);
      limit = setTimeoutFn(() => {
        if (!isRunning) return;
        // Clears first, so that timers which onDeadline may start aren't cleared straight
        // afterwards.
        clear();
        onDeadline();
      }, maxDurationMs);
    },
    cancel: clear,
  };
}
