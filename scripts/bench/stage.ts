/*
 * Builds three web apps, serves each from its own site and launches one browser for them all.
 * Phones are set up only when first asked for, and later calls get the same phone, so measurements
 * share whatever state it has gathered. `close` ends everything.
 */
import { chromium, type Browser } from '@playwright/test';
import type { Device } from '../../services/testDevice.ts';
import { findBrowser } from '../browser.ts';
import { buildBenchPage, buildLocalWebApp } from '../webApp.ts';
import { missTenWords } from './books.ts';
import { openPhone, type Phone } from './phone.ts';
import { newLearner, openSite, type Site } from './site.ts';
import { liveTwoYears } from './twoYears.ts';

/** The browser, sites and phones for all measurements. */
export type Stage = {
  browser: Browser;
  app: Site;
  withLearner: Site;
  barePage: Site;
  bare(): Promise<Phone>;
  newcomer(): Promise<Phone>;
  learnerWithTenMistakes(): Promise<Phone>;
  veteran(): Promise<Phone>;
  veteranWithActions(): Promise<Phone>;
  close(): Promise<void>;
};

export async function openStage(): Promise<Stage> {
  const app = await openSite(await buildLocalWebApp());
  const withLearner = await openSite(await buildBenchPage('withLearner'));
  const barePage = await openSite(await buildBenchPage('bare'));
  const browser = await chromium.launch({ executablePath: findBrowser() });

  const openVeteransPhone = async (site: Site) => openPhone(browser, site, await newVeteran(site));
  return {
    browser,
    app,
    withLearner,
    barePage,
    bare: once(() => openPhone(browser, barePage)),
    newcomer: once(async () => openPhone(browser, app, await newLearner(app))),
    learnerWithTenMistakes: once(async () => {
      // The mistakes are made before the phone opens, so the learner already has them by then.
      const learner = await newLearner(app);
      await missTenWords(learner);
      return openPhone(browser, app, learner);
    }),
    veteran: once(() => openVeteransPhone(app)),
    veteranWithActions: once(() => openVeteransPhone(withLearner)),
    async close() {
      // The browser goes first, so no page is still sending requests when the sites shut down.
      await browser.close();
      for (const site of [app, withLearner, barePage]) await site.close();
    },
  };
}

export async function newVeteran(site: Site): Promise<Device> {
  const learner = await newLearner(site);
  await liveTwoYears(learner);
  return learner;
}

/**
 * Keeps the promise rather than its result, so overlapping calls share one run of `work`. A
 * rejected promise is kept too: later calls fail the same way, without another try.
 */
function once<Result>(work: () => Promise<Result>): () => Promise<Result> {
  let result: Promise<Result> | undefined;
  return () => (result ??= work());
}
