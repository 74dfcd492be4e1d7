/*
 * Measures how much memory a page gains while a learner uses the app for a simulated hour. In each
 * minute the page visits a fixed list of addresses and then calls four functions of `learner`; the
 * used memory is sampled after the first ten minutes and again at the end. The same document stays
 * open throughout, because a reload would throw away the very memory that is to be observed.
 */
import type { Browser, Page } from '@playwright/test';
import { PHONE } from '../../e2e/phoneSize.ts';
import { storeSession } from '../../e2e/session.ts';
import type { Device } from '../../services/testDevice.ts';
import type { Learner } from './pages/withLearner.ts';
import { waitUntilIdle } from './phone.ts';

const PAGES_VISITED_EACH_MINUTE = [
  '/coursePacks',
  '/course/lexivo_book133',
  '/lesson/1?coursePackId=lexivo_book133',
  '/home',
  '/wordlibrary',
  '/word-course/s_2',
  '/recommended-books',
  '/mistakeBook',
  '/profile',
];

/** The lowest of several samples counts, because scrolling needs more memory for a moment. */
const MEMORY_SAMPLES = 3;

/** In MB: the growth after the first ten minutes. A simulated clock makes the hour pass faster. */
export async function memoryGrowth(browser: Browser, learner: Device): Promise<number> {
  const page = await browser.newPage({ viewport: PHONE, isMobile: true, hasTouch: true, serviceWorkers: 'block' });
  await storeSession(page, learner);
  // Must precede the loading of the app, so that its timers and dates use the simulated clock from
  // the start.
  await page.clock.install();
  await page.goto(learner.url);
  await page.evaluate(waitUntilIdle);
  const early: number[] = [];
  const late: number[] = [];
  for (let minute = 1; minute <= 60; minute++) {
    await liveOneMinute(page);
    // The early samples are from minutes 10, 11 and 12, the late ones from 58, 59 and 60.
    if (minute >= 10 && early.length < MEMORY_SAMPLES) early.push(await usedMegabytes(page));
    if (minute > 60 - MEMORY_SAMPLES) late.push(await usedMegabytes(page));
  }
  await page.close();
  return Math.min(...late) - Math.min(...early);
}

async function liveOneMinute(page: Page): Promise<void> {
  // Ten parts of 6 s: one for each of the nine pages and one for the actions at the end.
  const moment = 60_000 / (PAGES_VISITED_EACH_MINUTE.length + 1);
  for (const address of PAGES_VISITED_EACH_MINUTE) {
    await page.evaluate((next) => {
      history.pushState(null, '', next);
      // `pushState` fires no event by itself; this one makes the app's router notice the new
      // address without a reload.
      dispatchEvent(new PopStateEvent('popstate'));
    }, address);
    await page.clock.runFor(moment);
  }
  await page.evaluate(() => {
    const { learner } = globalThis as unknown as { learner: Learner };
    // Not awaited: the actions go on while the clock advances below.
    for (const action of ['answer', 'miss', 'favour', 'master'] as const) void learner[action]();
  });
  await page.clock.runFor(moment);
}

async function usedMegabytes(page: Page): Promise<number> {
  await page.evaluate(waitUntilIdle);
  const tools = await page.context().newCDPSession(page);
  // Without this, garbage that merely hasn't been collected yet would count as growth.
  await tools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await tools.send('Runtime.getHeapUsage');
  await tools.detach();
  return usedSize / 1e6;
}
