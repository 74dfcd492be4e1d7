import { defineConfig } from '@playwright/test';
import { PHONE } from './e2e/phoneSize.ts';
import { findLightBrowser } from './scripts/browser.ts';

/** Each of these needs a new browser. Two workers of their own take them, so that the others keep one browser throughout. */
const WITH_MICROPHONE = /(aiTalkAloud|firstHour|speaking)\.test/;

export default defineConfig({
  testDir: 'e2e',
  globalSetup: './e2e/build.ts',
  fullyParallel: true,
  workers: '75%',
  forbidOnly: Boolean(process.env.CI),
  // A busy machine may bring two things in another order once in a thousand journeys: `npm test` names those that passed
  // only at the second try.
  retries: 1,
  reporter: 'list',
  timeout: 60_000,
  expect: { timeout: 10_000 },
  projects: [
    { name: 'microphone', testMatch: WITH_MICROPHONE, workers: 2 },
    { name: 'journeys', testIgnore: WITH_MICROPHONE },
  ],
  use: {
    reuseContext: true, // emptied after each journey
    viewport: PHONE,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: { executablePath: findLightBrowser() },
    screenshot: 'only-on-failure',
  },
});
