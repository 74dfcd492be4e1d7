import { chromium, type Browser } from '@playwright/test';
import type { Device } from '../../services/testDevice.ts';
import { findBrowser } from '../browser.ts';
import { buildBenchPage, buildLocalWebApp } from '../webApp.ts';
import { missTenWords } from './books.ts';
import { takePhone, type Phone } from './phone.ts';
import { newLearner, openSite, type Site } from './site.ts';
import { liveTwoYears } from './twoYears.ts';

/** The browser, sites and phones for all measurements. A phone is set up when it's first needed. */
export type Stage = {
  browser: Browser;
  withLearner: Site;
  bare(): Promise<Phone>;
  newcomer(): Promise<Phone>;
  /** The phone of a learner with ten words in the mistake book. */
  beginner(): Promise<Phone>;
  veteran(): Promise<Phone>;
  veteranWithDeeds(): Promise<Phone>;
  close(): Promise<void>;
};

export async function setStage(): Promise<Stage> {
  const app = await openSite(await buildLocalWebApp());
  const withLearner = await openSite(await buildBenchPage('withLearner'));
  const bare = await openSite(await buildBenchPage('bare'));
  const browser = await chromium.launch({ executablePath: findBrowser() });

  const takeVeteransPhone = async (site: Site) => takePhone(browser, site, await newVeteran(site));
  return {
    browser,
    withLearner,
    bare: once(() => takePhone(browser, bare)),
    newcomer: once(async () => takePhone(browser, app, await newLearner(app))),
    beginner: once(async () => {
      const learner = await newLearner(app);
      await missTenWords(learner);
      return takePhone(browser, app, learner);
    }),
    veteran: once(() => takeVeteransPhone(app)),
    veteranWithDeeds: once(() => takeVeteransPhone(withLearner)),
    async close() {
      await browser.close();
      for (const site of [app, withLearner, bare]) await site.close();
    },
  };
}

export async function newVeteran(site: Site): Promise<Device> {
  const learner = await newLearner(site);
  await liveTwoYears(learner);
  return learner;
}

function once<Result>(work: () => Promise<Result>): () => Promise<Result> {
  let result: Promise<Result> | undefined;
  return () => (result ??= work());
}
