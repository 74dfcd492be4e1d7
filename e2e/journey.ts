/* eslint-disable no-empty-pattern -- Playwright requires a pattern, even an empty one. */
import { join } from 'node:path';
import { expect, type Page, test as base } from '@playwright/test';
import { root } from '../scripts/programs.ts';
import type { Fault } from '../services/faults.ts';
import { startServices } from '../services/main.ts';

export { expect };

export type Learner = {
  /** A phone number without an account. */
  phone: string;
  /** Waits for the next SMS code. */
  code(): Promise<string>;
};

export const wrongCode = (code: string): string => code.replace(/^./, (digit) => (digit === '0' ? '1' : '0'));

type Device = {
  goOffline(): Promise<void>;
  goOnline(): Promise<void>;
  /** Makes the page run so many times slower: with 4, about as on a cheap phone. */
  slowDown(times: number): Promise<void>;
};

type Fixtures = {
  learner: Learner;
  device: Device;
  /** Requests wait, fail or get lost until the end of the test. */
  setFaults(...faults: Fault[]): Promise<void>;
  /** All other errors on the console fail the test. */
  expectedErrors: RegExp[];
  watchErrors: void;
};

type WorkerFixtures = { services: { url: string; codes: Map<string, string> } };

let learners = 0;

export const test = base.extend<Fixtures, WorkerFixtures>({
  services: [
    async ({}, use) => {
      const codes = new Map<string, string>();
      const services = await startServices({
        dataFile: ':memory:',
        isDevelopment: true,
        webFolder: join(root, 'dist/web'),
        onCode: (phone, code) => codes.set(phone, code),
      });
      await use({ url: services.url, codes });
      await services.close();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ services }, use) => use(services.url),
  // Service workers slow tests down, because they download the whole app.
  serviceWorkers: async ({}, use, { tags }) => use(tags.includes('@offline') ? 'allow' : 'block'),

  page: async ({ page, services: { url } }, use) => {
    // Deletes the files that the last test's app stored for offline use, since Playwright keeps them.
    const tools = await page.context().newCDPSession(page);
    await tools.send('Storage.clearDataForOrigin', { origin: url, storageTypes: 'cache_storage' });
    await tools.detach();
    holdEnter(page);
    const reload = page.reload.bind(page);
    page.reload = async (options) => {
      await waitUntilHistoryIsUnchanged(page);
      return reload(options);
    };
    await use(page);
  },

  learner: async ({ services: { codes } }, use) => {
    const phone = String(13_800_000_001 + learners++);
    await use({
      phone,
      async code() {
        await expect.poll(() => codes.has(phone), { message: `a code is sent to ${phone}` }).toBe(true);
        const code = codes.get(phone)!;
        codes.delete(phone);
        return code;
      },
    });
  },

  device: async ({ context, page, expectedErrors, serviceWorkers }, use) => {
    const tools = await context.newCDPSession(page);
    const slowDown = async (times: number) =>
      void (await tools.send('Emulation.setCPUThrottlingRate', { rate: times }));
    await use({
      async goOffline() {
        if (serviceWorkers !== 'allow')
          throw new Error("Without a network the app needs its kept files: { tag: '@offline' }");
        expectedErrors.push(/ERR_INTERNET_DISCONNECTED|Failed to fetch|fetching the script|网络|无法从云端链接下载/);
        await context.setOffline(true);
      },
      goOnline: () => context.setOffline(false),
      slowDown,
    });
    // The next test gets the same browser.
    await context.setOffline(false);
    if (!page.isClosed()) await slowDown(1);
  },

  setFaults: async ({ request }, use) => {
    const setFaults = async (...faults: Fault[]) => {
      await expect(await request.put('/dev/faults', { data: { faults } })).toBeOK();
    };
    await use(setFaults);
    await setFaults();
  },

  expectedErrors: async ({}, use) => use([]),

  watchErrors: [
    async ({ context, expectedErrors }, use) => {
      const errors: string[] = [];
      context.on('console', (message) => {
        if (message.type() === 'error') errors.push(message.text());
      });
      context.on('weberror', (error) => errors.push(String(error.error().stack)));
      await use();
      const unexpected = errors.filter((error) => !expectedErrors.some((expected) => expected.test(error)));
      expect(unexpected, 'the page reports no error').toEqual([]);
    },
    { auto: true },
  ],
});

const ENTER_HOLD_MS = 130;

/** Holds Enter as long as a finger does: the app takes two presses that come sooner after each other for one. */
export function holdEnter({ keyboard }: Page): void {
  const press = keyboard.press.bind(keyboard);
  keyboard.press = (key, options) => press(key, key === 'Enter' ? { delay: ENTER_HOLD_MS, ...options } : options);
}

const UNCHANGED_MS = 300;

/** A reload fails or opens the previous page while the browser's history is changing. */
async function waitUntilHistoryIsUnchanged(page: Page): Promise<void> {
  const look = () => page.evaluate(() => JSON.stringify([location.href, history.state]));
  for (let before = '', now = await look(); now !== before; now = await look()) {
    before = now;
    await page.waitForTimeout(UNCHANGED_MS);
  }
}

/** Waits until the browser's history has an entry for each open dialog or lesson, which takes a moment. */
export const historySettled = (page: Page, openLayers = 0) =>
  page.waitForFunction((layers) => (history.state?.layers ?? 0) === layers, openLayers);

/** Another app, a phone call or a dark screen hides the page. */
export const setHidden = (page: Page, isHidden: boolean) =>
  page.evaluate(
    (value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    isHidden ? 'hidden' : 'visible',
  );

/** The first attempt doesn't accept the terms, and has to be refused. */
export async function signUp(page: Page, learner: Learner): Promise<void> {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await page.goto('/');
  await press('同意');
  await press('注册');
  await page.getByRole('textbox', { name: '手机号' }).fill(learner.phone);
  await press('获取验证码');
  await page.getByLabel('验证码').fill(await learner.code());
  await press('注册并登录');
  await expect(page.getByText('请同意服务条款和隐私政策')).toBeVisible();
  await page.getByRole('checkbox').press(' ');
  await press('注册并登录');
}
