import { cpSync, globSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page, Route } from '@playwright/test';
import { root } from '../scripts/programs.ts';
import { startServices } from '../services/main.ts';
import { Device } from '../services/testDevice.ts';
import { expect, leaveSession, test } from './session.ts';

const BUILT = join(root, 'dist/web');

/** The same app as another build, whose scripts have other names. */
function buildAnew(folder: string): string {
  cpSync(BUILT, folder, { recursive: true });
  renameSync(join(folder, '_expo/static/js/web'), join(folder, '_expo/static/js/new'));
  for (const path of globSync(['*.{html,js}', '_expo/**/*.js'], { cwd: folder }).map((name) => join(folder, name))) {
    const text = readFileSync(path, 'utf8').replaceAll('/js/web/', '/js/new/');
    writeFileSync(path, text.replace(/^const BUILD = "/m, '$&new '));
  }
  return folder;
}

const isNew = (page: Page) => page.locator('script[src*="/js/new/"]').first();
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).first().tap();

test(
  'an open page outlives the next build, and the next build comes whole and stays',
  { tag: '@offline' },
  async ({ page, context, learner, device }) => {
    const file = (name: string) => test.info().outputPath(name);
    const codes = new Map<string, string>();
    const serve = (webFolder: string, port?: number) =>
      startServices({
        webFolder,
        port,
        dataFile: file('services.db'),
        onCode: (phone, code) => codes.set(phone, code),
      });
    const tools = await context.newCDPSession(page);
    const loseNetwork = async () => {
      await tools.send('Network.clearBrowserCache'); // only what the app itself has kept is there
      await device.goOffline();
    };

    const before = await serve(BUILT);
    await leaveSession(page, await Device.signIn(before.url, learner.phone, codes));
    await page.goto(before.url);
    await page.evaluate(() => navigator.serviceWorker.ready);
    await before.close();
    const after = await serve(buildAnew(file('web')), Number(new URL(before.url).port));
    await page.evaluate(async () => (await navigator.serviceWorker.ready).update());
    const isKept = () => page.evaluate(async () => Boolean((await navigator.serviceWorker.ready).waiting));
    await expect.poll(isKept).toBe(true);

    await loseNetwork();
    await press(page, '我的藏书');
    await press(page, '知识库');
    await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible(); // its code is here, its content isn't
    await expect(isNew(page)).toHaveCount(0);

    await device.goOnline();
    await page.goto(after.url);
    await expect(isNew(page)).toBeAttached();
    await loseNetwork();
    await press(page, '排行榜');
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
    await page.reload();
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
    await expect(isNew(page)).toBeAttached();
    await after.close();
  },
);

test(
  'the app opens while its service fails',
  { tag: '@offline' },
  async ({ page, openSignedIn, setFaults, expectedErrors }) => {
    expectedErrors.push(/503/);
    await openSignedIn();
    await page.evaluate(() => navigator.serviceWorker.ready);
    await setFaults({ route: 'GET /mistakeBook', outcome: 503 });
    await page.goto('/mistakeBook');
    await expect(page.getByRole('tab', { name: '错题本' })).toBeVisible();
  },
);

test.describe('without kept files', () => {
  for (const [what, lose, reason] of [
    ['gets lost', (route: Route) => route.abort('connectionreset'), '加载失败，请检查网络后重试'],
    ['hangs', () => {}, '网络较慢，还在加载，请再等一会儿'], // it may be on its way
  ] as const) {
    test(`an app whose own script ${what} offers another try`, async ({ page, expectedErrors }) => {
      expectedErrors.push(/ERR_CONNECTION_RESET/);
      await page.clock.install();
      await page.route('**/web/index-*.js', lose);
      await page.goto('/', { waitUntil: 'commit' });
      await expect(page).toHaveTitle('Lexivo');
      if (what === 'hangs') await page.clock.fastForward(30_000);
      const retry = page.getByRole('button', { name: '重新加载' });
      await expect(retry).toBeVisible();
      await expect(page.getByText(reason)).toBeVisible();
      await page.unrouteAll();
      await retry.click();
      await expect(page.getByRole('dialog', { name: '服务条款与隐私政策' })).toBeVisible();
      await expect(retry).toBeHidden();
    });
  }

  test('a page whose code nobody sends says so, and comes with another try', async ({
    page,
    openSignedIn,
    expectedErrors,
  }) => {
    expectedErrors.push(/ERR_ABORTED/);
    await openSignedIn();
    await expect(page.getByRole('button', { name: '排行榜' })).toBeVisible();
    await page.route('**/RankScreen-*.js', () => {});
    await page.clock.install();
    await press(page, '排行榜');
    await page.clock.fastForward(20_000);
    await page.addScriptTag({ url: '/offline.js' }); // over a slow network, other code still comes
    await page.clock.fastForward(20_000);
    await page.waitForTimeout(500);
    await expect(page.getByText('页面加载失败')).toBeHidden();
    await page.clock.fastForward(30_000);
    await expect(page.getByText('页面加载失败')).toBeVisible();
    await page.unrouteAll();
    await press(page, '重新加载');
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
  });
});
