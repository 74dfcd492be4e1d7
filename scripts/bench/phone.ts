import type { Browser, BrowserContext, Page } from '@playwright/test';
import { leaveSession } from '../../e2e/session.ts';
import { startServices, type Services } from '../../services/main.ts';
import { Device } from '../../services/testDevice.ts';
import { addSeen } from './seen.ts';

/** A cheap phone is as slow as this machine's processor divided by this. */
export const SLOWER = 4;

export const WINDOW = { width: 390, height: 844 };

export type Site = Services & { codes: Map<string, string> };

export async function openSite(webFolder: string): Promise<Site> {
  const codes = new Map<string, string>();
  const services = await startServices({
    dataFile: ':memory:',
    webFolder,
    onCode: (phone, code) => codes.set(phone, code),
  });
  return { ...services, codes };
}

let learners = 0;

/** Somebody new, signed in on a device that isn't the phone. */
export const newLearner = ({ url, codes }: Site): Promise<Device> =>
  Device.signIn(url, String(13_800_000_001 + learners++), codes);

export type Phone = { site: Site; context: BrowserContext };

/** A phone on which nobody has learned yet, or on which this learner has signed in. */
export async function takePhone(browser: Browser, site: Site, learner?: Device): Promise<Phone> {
  const context = await browser.newContext({
    baseURL: site.url,
    viewport: WINDOW,
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    serviceWorkers: 'block',
  });
  await context.addInitScript(addSeen);
  const phone = { site, context };
  if (!learner) return phone;
  const page = await context.newPage();
  await leaveSession(page, await Device.signIn(site.url, learner.phone, site.codes));
  await page.goto('/');
  await settle(page);
  await page.close();
  return phone;
}

/** What comes after a start is over: the learner's data are here, and on the disk. */
export async function settle(page: Page): Promise<void> {
  await page.waitForLoadState('networkidle');
  await page.evaluate(calm);
}

/** Runs in the page until nothing has held it up for two seconds; on a busy machine, that may never be. */
export async function calm(): Promise<void> {
  const latest = performance.now() + 20_000;
  for (let since = performance.now(); performance.now() < Math.min(since + 2000, latest);) {
    const due = performance.now() + 50;
    await new Promise((resolve) => setTimeout(resolve, 50));
    if (performance.now() > due + 10) since = performance.now();
  }
}

/** Does something in a page of its own, with nothing in the browser's cache. */
export async function onPage<Result>(
  { context }: Phone,
  work: (page: Page) => Promise<Result>,
  slower = SLOWER,
): Promise<Result> {
  const page = await context.newPage();
  const tools = await context.newCDPSession(page);
  await page.goto('/favicon.ico'); // a new process is the browser's affair
  await tools.send('Network.setCacheDisabled', { cacheDisabled: true });
  await tools.send('Emulation.setCPUThrottlingRate', { rate: slower });
  try {
    return await work(page);
  } finally {
    await page.close();
  }
}
