/*
 * Times a new learner's way into the app while the site is told to delay requests. `onSlowLine`
 * stops its clock when the caller's `arrive` resolves; `firstLesson` and `bareText` fit that
 * parameter.
 */
import type { Browser, Page } from '@playwright/test';
import { PHONE } from '../../e2e/phoneSize.ts';
import { startFirstLesson, storeSession } from '../../e2e/session.ts';
import { newLearner, type Site } from './site.ts';

/** As in a train. */
const REQUEST_DELAY_MS = 600;

/** In seconds: from the first request of a new browser. Unlike other pages here, it also stores the app's files. */
export async function onSlowLine(browser: Browser, site: Site, arrive: (page: Page) => Promise<void>): Promise<number> {
  const page = await browser.newPage({ baseURL: site.url, viewport: PHONE });
  const delayRequests = (delayMs: number) =>
    fetch(`${site.url}/dev/faults`, {
      method: 'PUT',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ faults: [{ route: '', delayMs }] }),
    });
  await storeSession(page, await newLearner(site));
  // Comes after the sign-in, which therefore runs without the delay and outside the measured time.
  await delayRequests(REQUEST_DELAY_MS);
  try {
    const began = performance.now();
    await page.goto('/');
    await arrive(page);
    return (performance.now() - began) / 1000;
  } finally {
    // The site outlives this page, so the delay must end even when `arrive` fails, or later
    // measurements on the same site would be slow too.
    await delayRequests(0);
    await page.close();
  }
}

export async function firstLesson(page: Page): Promise<void> {
  for (const name of ['去书库添加课本', '我和我的朋友']) await page.getByRole('button', { name, exact: true }).click();
  await startFirstLesson(page);
  await page.locator('input:focus').waitFor();
}

export const bareText = (page: Page): Promise<void> => page.locator('#root *').first().waitFor();
