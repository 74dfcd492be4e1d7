import { defineConfig } from '@playwright/test';
import { PHONE } from './e2e/phoneSize.ts';
import { findLightBrowser } from './scripts/browser.ts';
import { workersFor } from './scripts/workers.ts';

/** The browser for these tests is started with a simulated microphone. */
const WITH_MICROPHONE = /(aiTalkAloud|firstHour|speaking)\.test/;

export default defineConfig({
  testDir: 'e2e',
  globalSetup: './e2e/build.ts',
  fullyParallel: true,
  workers: workersFor('journeys'),
  forbidOnly: Boolean(process.env.CI),
  // On a busy machine, one test in a thousand fails by a race condition.
  retries: 1,
  reporter: 'list',
  timeout: 60_000,
  expect: { timeout: 10_000 },
  projects: [
    { name: 'microphone', testMatch: WITH_MICROPHONE, workers: 2 },
    { name: 'journeys', testIgnore: WITH_MICROPHONE },
  ],
  use: {
    reuseContext: true, // cleared after each test
    viewport: PHONE,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: { executablePath: findLightBrowser() },
    screenshot: 'only-on-failure',
  },
});
