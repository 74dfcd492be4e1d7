import type { Browser } from '@playwright/test';

// What kept a page busy, from the browser's own record of its tasks. A task's time is that of the processor: what other
// programs on this machine take away from it doesn't count.

/** In microseconds. */
type TraceEvent = { name: string; cat: string; tid: number; ts: number; dur: number; tdur?: number };

/** All times are in ms. Marks are what the page has named by `performance.mark()`. */
export type Record = {
  /** The longest task between two marks. */
  longestTask(from: string, to: string): number;
  /** The task in which a mark was made. */
  taskAt(mark: string): number;
};

/** Records what the page that leaves marks does during `work`. */
export async function record(browser: Browser, work: () => Promise<unknown>): Promise<Record> {
  const categories = ['disabled-by-default-devtools.timeline', 'blink.user_timing'];
  await browser.startTracing(undefined, { categories });
  await work();
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser.stopTracing()));

  const marks = traceEvents.filter(({ cat }) => cat === 'blink.user_timing').sort((one, other) => one.ts - other.ts);
  const markedAt = (name: string) => marks.findLast((mark) => mark.name === name)?.ts ?? NaN;
  const tasks = traceEvents.filter(({ name, tid }) => name === 'RunTask' && tid === marks.at(-1)?.tid);
  const timesBetween = (from: number, to: number) =>
    tasks.filter(({ ts, dur }) => ts + dur > from && ts < to).map(({ tdur = 0 }) => tdur / 1000);
  return {
    longestTask: (from, to) => Math.max(...timesBetween(markedAt(from), markedAt(to))),
    taskAt: (mark) => timesBetween(markedAt(mark), markedAt(mark))[0] ?? NaN,
  };
}
