import { join } from 'node:path';
import { expect, type Page, test as base } from '@playwright/test';
import { root } from '../scripts/programs.ts';
import type { Fault } from '../services/faults.ts';
import { startServices } from '../services/main.ts';

export { expect };

export type Learner = {
  /** A phone number that has no account yet. */
  phone: string;
  /** The next sign-in code that is sent to the phone. */
  code(): Promise<string>;
};

/** A wrong code of the same length. */
export const wrongCode = (code: string): string => code.replace(/^./, (digit) => (digit === '0' ? '1' : '0'));

type Device = {
  goOffline(): Promise<void>;
  goOnline(): Promise<void>;
  /** 4 makes this machine as slow as a cheap phone. */
  slowDown(times: number): Promise<void>;
};

type Fixtures = {
  learner: Learner;
  device: Device;
  /** Lets requests wait, fail or get lost until the end of the test. */
  setFaults(...faults: Fault[]): Promise<void>;
  /** Errors that belong to this test; any other one on the console fails it. */
  expectedErrors: RegExp[];
  watchErrors: void;
};

type WorkerFixtures = { services: { url: string; codes: Map<string, string> } };

let learners = 0;

export const test = base.extend<Fixtures, WorkerFixtures>({
  services: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads from the pattern what a fixture needs.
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
  // Service workers are only for tests tagged @offline: they first download the whole app, which takes longer than most
  // tests.
  // eslint-disable-next-line no-empty-pattern
  serviceWorkers: async ({}, use, { tags }) => use(tags.includes('@offline') ? 'allow' : 'block'),

  page: async ({ page, services: { url } }, use) => {
    // Clears the caches of recordings and of the app's files, which Playwright keeps from one test to the next.
    const tools = await page.context().newCDPSession(page);
    await tools.send('Storage.clearDataForOrigin', { origin: url, storageTypes: 'cache_storage' });
    await tools.detach();
    const reload = page.reload.bind(page);
    page.reload = async (options) => {
      await historyAtRest(page);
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
        expectedErrors.push(/ERR_INTERNET_DISCONNECTED|Failed to fetch|fetching the script|网络/);
        await context.setOffline(true);
      },
      goOnline: () => context.setOffline(false),
      slowDown,
    });
    // Resets the network and the speed, since the next test gets the same browser.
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

  // eslint-disable-next-line no-empty-pattern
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

/** The browser's history counts as settled when it hasn't changed for this long. */
const REST_MS = 300;

/** Waits until the browser's history no longer changes: a sooner reload would be cut off, or open the previous page. */
async function historyAtRest(page: Page): Promise<void> {
  const look = () => page.evaluate(() => JSON.stringify([location.href, history.state]));
  for (let before = '', now = await look(); now !== before; now = await look()) {
    before = now;
    await page.waitForTimeout(REST_MS);
  }
}

/**
 * Waits until closed dialogs have left the browser's history. `layers`: how many entries stay; an open lesson has one.
 */
export const historySettled = (page: Page, layers = 0) =>
  page.waitForFunction((open) => (history.state?.layers ?? 0) === open, layers);

/** Registers a new learner. The first attempt doesn't accept the terms, and has to be refused. */
export async function signUp(page: Page, learner: Learner): Promise<void> {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await page.goto('/');
  await press('同意');
  await press('注册');
  await page.getByRole('textbox', { name: '手机号' }).fill(learner.phone); // the page below has one too
  await press('获取验证码');
  await page.getByLabel('验证码').fill(await learner.code());
  await press('注册并登录');
  await expect(page.getByText('请同意服务条款和隐私政策')).toBeVisible();
  await page.getByRole('checkbox').press(' ');
  await press('注册并登录');
}
