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
};

type Work = () => Promise<unknown>;

/** Gives the longest task between two marks of `work`, in ms. */
export async function longestTasks(browser: Browser, work: Work): Promise<(from: string, to: string) => number> {
  const events = await record(browser, work);
  return (from, to) => Math.max(...timesBetween(events, markedAt(events, from), markedAt(events, to)));
}

/** Gives all the work between two marks, in ms: what other programs take away doesn't count. */
export async function busyTimes(browser: Browser, work: Work): Promise<(from: string, to: string) => number> {
  const events = await record(browser, work);
  return (from, to) =>
    timesBetween(events, markedAt(events, from), markedAt(events, to)).reduce((sum, time) => sum + time, 0);
}

/**
 * For each change that `work` makes in the page, after a mark of its own: the ms of all tasks from the one that changes
 * the layout to the one that hands it over to be drawn. One task may do both.
 */
export async function changes(browser: Browser, marks: string[], work: Work): Promise<number[]> {
  const events = await record(browser, work);
  const next = (wanted: string, from = NaN) => events.find(({ name, ts }) => name === wanted && ts > from)?.ts;
  return marks.map((mark) => {
    const change = next('InvalidateLayout', markedAt(events, mark));
    const handover = next('Commit', change);
    if (!change || !handover) throw new Error(`nothing was drawn after "${mark}"`);
    return timesBetween(events, change, handover).reduce((sum, time) => sum + time);
  });
}

const isMark = ({ cat }: TraceEvent): boolean => cat === 'blink.user_timing';

const markedAt = (events: TraceEvent[], mark: string): number =>
  events.findLast((event) => isMark(event) && event.name === mark)?.ts ?? NaN;

/** The events of the page's own thread, in their order. A closer look (`devtools.timeline`) makes a letter 2 ms dearer. */
async function record(browser: Browser, work: Work): Promise<TraceEvent[]> {
  const categories = ['disabled-by-default-devtools.timeline', 'blink.user_timing'];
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
