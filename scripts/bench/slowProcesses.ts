import { setTimeout as rest } from 'node:timers/promises';
import { Worker } from 'node:worker_threads';
import type { Browser } from '@playwright/test';
import { Advice } from '../programs.ts';

/** A processor is slower for a moment after full load. */
const PAUSE_BEFORE_MEASUREMENT_MS = 3000;

/** Slows down all threads of the browser's pages. The browser's own CPU throttling slows down only the main thread. */
export async function withSlowProcesses<Result>(
  browser: Browser,
  times: number,
  work: () => Promise<Result>,
): Promise<Result> {
  if (process.platform === 'win32')
    throw new Advice('Windows can’t pause a process: measure starts on Linux or macOS.');
  await rest(PAUSE_BEFORE_MEASUREMENT_MS);
  const tools = await browser.newBrowserCDPSession();
  const { processInfo } = await tools.send('SystemInfo.getProcessInfo');
  await tools.detach();
  const ids = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => id);
  const end = new Int32Array(new SharedArrayBuffer(4));
  const pauses = new Worker(new URL('./pauses.ts', import.meta.url), { workerData: { ids, times, end } });
  const ended = new Promise((resolve) => pauses.once('exit', resolve));
  try {
    return await work();
  } finally {
    Atomics.store(end, 0, 1);
    await ended;
  }
}
