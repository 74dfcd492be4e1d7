import type { Browser } from '@playwright/test';

// What kept a page busy, from the browser's own record of its tasks. A task's time is that of the processor: what other
// programs on this machine take away from it doesn't count. The page is known by what it names with `performance.mark()`.

/** Times are in microseconds. */
type TraceEvent = {
  name: string;
  cat: string;
  tid: number;
  ts: number;
  dur: number;
  tdur?: number;
  args: { data?: { type?: string } };
};

type Work = () => Promise<unknown>;

/** Gives the longest task between two marks of `work`, in ms. */
export async function longestTasks(browser: Browser, work: Work): Promise<(from: string, to: string) => number> {
  const events = await record(browser, work);
  const markedAt = (name: string) => events.findLast((event) => isMark(event) && event.name === name)?.ts ?? NaN;
  return (from, to) => Math.max(...timesBetween(events, markedAt(from), markedAt(to)));
}

/**
 * For each letter that `work` types: all tasks from the one that takes it to the one that draws it, together, in ms.
 * A letter that arrives as a frame begins is taken and drawn in one task.
 */
export async function keystrokes(browser: Browser, work: Work): Promise<number[]> {
  const events = await record(browser, work, 'devtools.timeline');
  return events
    .filter(({ name, args }) => name === 'EventDispatch' && args.data?.type === 'input')
    .map((input) => {
      const paint = events.find(({ name, ts }) => name === 'Paint' && ts > input.ts);
      return paint ? timesBetween(events, input.ts, paint.ts).reduce((sum, time) => sum + time) : NaN;
    });
}

const isMark = ({ cat }: TraceEvent): boolean => cat === 'blink.user_timing';

/** The events of the page's own thread, in their order. */
async function record(browser: Browser, work: Work, ...further: string[]): Promise<TraceEvent[]> {
  const categories = ['disabled-by-default-devtools.timeline', 'blink.user_timing', ...further];
  await browser.startTracing(undefined, { categories });
  await work();
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser.stopTracing()));
  const thread = traceEvents.sort((one, other) => one.ts - other.ts).findLast(isMark)?.tid;
  return traceEvents.filter(({ tid }) => tid === thread);
}

const timesBetween = (events: TraceEvent[], from: number, to: number): number[] =>
  events
    .filter(({ name, ts, dur }) => name === 'RunTask' && ts + dur > from && ts < to)
    .map(({ tdur = 0 }) => tdur / 1000);
