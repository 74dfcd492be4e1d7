import { defineConfig } from '@playwright/test';
import { PHONE } from './e2e/phoneSize.ts';
import { findLightBrowser } from './scripts/browser.ts';

/** These tests need a browser that is started with a simulated microphone. All other tests can reuse their browser. */
const WITH_MICROPHONE = /(aiTalkAloud|firstHour|speaking)\.test/;

export default defineConfig({
  testDir: 'e2e',
  globalSetup: './e2e/build.ts',
  fullyParallel: true,
  workers: '75%',
  forbidOnly: Boolean(process.env.CI),
  // On a busy machine, one test in a thousand fails by a race condition. `npm test` names those that were repeated.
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
