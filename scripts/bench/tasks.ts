import type { Browser } from '@playwright/test';

// Finds in the browser's trace how long tasks kept a page busy. Other programs don't change these processor times.

/** All times are in microseconds. */
type TraceEvent = {
  name: string;
  cat: string;
  tid: number;
  ts: number;
  dur: number;
  tdur?: number;
};

type Work = () => Promise<unknown>;

/** Gives a function that finds the longest task between two `performance.mark()` entries, in ms. */
export async function traceLongestTasks(browser: Browser, work: Work): Promise<(from: string, to: string) => number> {
  const events = await traceMainThread(browser, work);
  return (from, to) => Math.max(...timesBetween(events, markedAt(events, from), markedAt(events, to)));
}

/** Gives a function that adds up the processor time between two `performance.mark()` entries, in ms. */
export async function traceBusyTimes(browser: Browser, work: Work): Promise<(from: string, to: string) => number> {
  const events = await traceMainThread(browser, work);
  return (from, to) =>
    timesBetween(events, markedAt(events, from), markedAt(events, to)).reduce((sum, time) => sum + time, 0);
}

/** In ms of processor time: how long the first change after each `performance.mark()` takes until it's drawn. */
export async function traceDrawingTimes(browser: Browser, marks: string[], work: Work): Promise<number[]> {
  const events = await traceMainThread(browser, work);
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

async function traceMainThread(browser: Browser, work: Work): Promise<TraceEvent[]> {
  // The similar category `devtools.timeline` isn't recorded, since that would add 2 ms to each measured letter.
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
