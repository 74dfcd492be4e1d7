import type { Browser, Page } from '@playwright/test';
import { PHONE } from '../../e2e/phoneSize.ts';
import { leaveSession } from '../../e2e/session.ts';
import type { Device } from '../../services/testDevice.ts';
import type { Learner } from './pages/withLearner.ts';
import { calm } from './phone.ts';

/** The pages that the learner visits in every minute of the hour. */
const ADDRESSES = [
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

/** How often memory is measured. The lowest value counts, because scrolling needs more memory for a moment. */
const LOOKS = 3;

/** How many MB an hour of use adds after its tenth minute. The page's clock is simulated, so the hour passes faster. */
export async function memoryGrowth(browser: Browser, learner: Device): Promise<number> {
  const page = await browser.newPage({ viewport: PHONE, isMobile: true, hasTouch: true, serviceWorkers: 'block' });
  await leaveSession(page, learner);
  await page.clock.install();
  await page.goto(learner.url);
  await page.evaluate(calm);
  const early: number[] = [];
  const late: number[] = [];
  for (let minute = 1; minute <= 60; minute++) {
    await liveOneMinute(page);
    if (minute >= 10 && early.length < LOOKS) early.push(await memoryOf(page));
    if (minute > 60 - LOOKS) late.push(await memoryOf(page));
  }
  await page.close();
  return Math.min(...late) - Math.min(...early);
}

async function liveOneMinute(page: Page): Promise<void> {
  const moment = 60_000 / (ADDRESSES.length + 1);
  for (const address of ADDRESSES) {
    await page.evaluate((next) => {
      history.pushState(null, '', next);
      dispatchEvent(new PopStateEvent('popstate'));
    }, address);
    await page.clock.runFor(moment);
  }
  await page.evaluate(() => {
    const { learner } = globalThis as unknown as { learner: Learner };
    for (const deed of ['answer', 'miss', 'favour', 'master'] as const) void learner[deed]();
  });
  await page.clock.runFor(moment);
}

/** The memory that is still in use once the page is idle, in MB. */
async function memoryOf(page: Page): Promise<number> {
  await page.evaluate(calm);
  const tools = await page.context().newCDPSession(page);
  await tools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await tools.send('Runtime.getHeapUsage');
  await tools.detach();
  return usedSize / 1e6;
}
