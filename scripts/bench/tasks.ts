import type { Page } from '@playwright/test';

// What kept a page busy, from the browser's own record of its tasks. A task's time is that of the processor: what other
// programs on this machine take away from it doesn't count.

type TraceEvent = { name: string; cat: string; tid: number; ts: number; dur: number; tdur?: number };

export type Record = {
  /** When the page called `performance.mark(name)`, in ms. */
  markedAt(name: string): number;
  /** When the frame in which it did so was drawn. */
  drawnAt(name: string): number;
  longestTask(from: number, to: number): number;
  /** All tasks together. */
  busy(from: number, to: number): number;
};

/** Records what the page does during `work`, which leaves at least one mark. */
export async function record(page: Page, work: () => Promise<unknown>): Promise<Record> {
  const browser = page.context().browser();
  const categories = ['disabled-by-default-devtools.timeline', 'blink.user_timing'];
  await browser?.startTracing(page, { categories });
  await work();
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser?.stopTracing()));

  const marks = traceEvents.filter(({ cat }) => cat === 'blink.user_timing');
  const tasks = traceEvents.filter(({ name, tid }) => name === 'RunTask' && tid === marks[0]?.tid);
  const markedAt = (name: string) => (marks.find((mark) => mark.name === name)?.ts ?? NaN) / 1000;
  const tasksBetween = (from: number, to: number) =>
    tasks.filter(({ ts, dur }) => (ts + dur) / 1000 > from && ts / 1000 < to);
  const timesBetween = (from: number, to: number) => tasksBetween(from, to).map(({ tdur = 0 }) => tdur / 1000);
  return {
    markedAt,
    drawnAt(name) {
      const time = markedAt(name);
      const [task] = tasksBetween(time, time);
      return task ? (task.ts + task.dur) / 1000 : NaN;
    },
    longestTask: (from, to) => Math.max(...timesBetween(from, to)),
    busy: (from, to) => timesBetween(from, to).reduce((sum, time) => sum + time, 0),
  };
}
