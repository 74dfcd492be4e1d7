import { join } from 'node:path';
import type { Page, Route } from '@playwright/test';
import { root } from '../scripts/programs.ts';
import type { StaticFile } from '../services/staticFiles.ts';
import { Device } from '../services/testDevice.ts';
import { setHidden } from './journey.ts';
import { rebuild, openPlainSite } from './plainSite.ts';
import { expect, storeSession, test as journey } from './session.ts';

/**
 * A page of the rebuilt app is known by a script address with `/js/new/` in it. `first` lets the
 * checks work when there are several such scripts.
 */
const isNew = (page: Page) => page.locator('script[src*="/js/new/"]').first();
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).first().tap();

/**
 * Asks the browser to look for a new worker, then waits until one is in the waiting state. A
 * worker gets there after its installation has succeeded, while the old one still serves the open
 * page.
 */
async function waitUntilNextBuildIsStored(page: Page): Promise<void> {
  await page.evaluate(async () => (await navigator.serviceWorker.ready).update());
  const isKept = () => page.evaluate(async () => Boolean((await navigator.serviceWorker.ready).waiting));
  await expect.poll(isKept).toBe(true);
}

/** The app must also work on web servers that send no cache headers. */
const test = journey.extend<{ site: Awaited<ReturnType<typeof openPlainSite>> }>({
  site: async ({ page, learner, services }, use) => {
    const site = await openPlainSite(join(root, 'dist/web'), services.url);
    // The token comes from the service itself, but the session is stored for the site's address,
    // because that is where the page is opened.
    const { token } = await Device.signIn(services.url, learner.phone, services.codes);
    await storeSession(page, new Device(site.url, learner.phone, token));
    await use(site);
  },
});

test(
  'an open page outlives the next build, and the next build comes whole and stays',
  { tag: '@offline' },
  async ({ page, context, site, device }) => {
    const tools = await context.newCDPSession(page);
    // Also empties the browser's ordinary cache. Otherwise a file could come from there, and the
    // test would pass although the app had not stored it.
    const loseNetwork = async () => {
      await tools.send('Network.clearBrowserCache'); // the files that the app has stored stay
      await device.goOffline();
    };

    await page.goto(site.url);
    await page.evaluate(() => navigator.serviceWorker.ready);
    site.files = rebuild(site.files);
    await waitUntilNextBuildIsStored(page);

    await loseNetwork();
    await press(page, '我的藏书');
    await press(page, '知识库');
    await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible();
    // The open page must go on with its own build, although the next one is already stored.
    await expect(isNew(page)).toHaveCount(0);

    await device.goOnline();
    await page.goto(site.url);
    await expect(isNew(page)).toBeAttached();
    await loseNetwork();
    // This page is opened for the first time after the network is gone, so its code shows that the
    // new build was stored whole.
    await press(page, '排行榜');
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
    await page.reload();
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
    await expect(isNew(page)).toBeAttached();
  },
);

test(
  'over a slow network the kept build opens, and 立即刷新 opens the new one',
  { tag: '@offline' },
  async ({ page, site }) => {
    await page.goto(site.url);
    await page.evaluate(() => navigator.serviceWorker.ready);
    site.files = rebuild(site.files);
    // Holds the new main script back for six seconds, so the kept build has to open in the
    // meantime.
    site.mainScriptMs = 6000;
    await page.goto(`${site.url}/rankings`);
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
    await expect(isNew(page)).toHaveCount(0);
    await expect(page.getByText('发现新版本可用！')).toBeVisible({ timeout: 30_000 });
    await press(page, '立即刷新');
    await expect(isNew(page)).toBeAttached();
  },
);

test(
  'a release that was withdrawn stays away without a network',
  { tag: '@offline' },
  async ({ page, site, device }) => {
    let version = '1';
    // The answer is made at each request, so it follows later changes of `version`.
    await page.route('**/version.json*', (route) => route.fulfill({ json: { version } }));
    const publish = async (files: typeof site.files, name: string) => {
      // Files and version change together, as in a real release. Hiding and showing the page then
      // stands for a learner who comes back to it.
      [site.files, version] = [files, name];
      await setHidden(page, true);
      await setHidden(page, false);
    };
    await page.goto(site.url);
    await page.evaluate(() => navigator.serviceWorker.ready);
    const first = site.files;
    const notice = page.getByText('发现新版本可用！');
    await publish(rebuild(first), '2');
    await expect(notice).toBeVisible({ timeout: 30_000 });
    // The new build must already be stored when it is withdrawn; otherwise the reload below would
    // have no wrong build to choose.
    await waitUntilNextBuildIsStored(page);
    await publish(first, '1');
    await expect(notice).toBeHidden();
    await device.goOffline();
    // A reload without a network depends on what is stored, and that must be the first build
    // again.
    await page.reload();
    await expect(page.getByRole('button', { name: '排行榜' })).toBeVisible();
    await expect(isNew(page)).toHaveCount(0);
  },
);

test('somebody new opens the app while a build is uploaded, and has it a moment later', async ({
  page,
  site,
  expectedErrors,
}) => {
  expectedErrors.push(/^$/); // if a script's address gives a page, the error has no stack
  const whole = rebuild(site.files);
  // The page itself is there but the scripts under `/_expo/` are not, as in the middle of an
  // upload.
  site.files = new Map([...whole].filter(([path]) => !path.startsWith('/_expo/')));
  await page.goto(`${site.url}/rankings`);
  await expect(page.getByText('加载失败，请检查网络后重试')).toBeVisible();
  site.files = whole;
  await press(page, '重新加载');
  await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
  await expect(isNew(page)).toBeAttached();
});

test('a file that is being written over is kept whole or not at all', { tag: '@offline' }, async ({ page, site }) => {
  /** Gives the path and size of each stored file. */
  const storeForOffline = () =>
    page.evaluate(async () => {
      // `installing` is set while a worker is being installed. A second call therefore needs the
      // first one to have left no finished worker behind.
      const { installing } = await navigator.serviceWorker.register('/offline.js');
      // Goes on at the first change of state, whether the installation has succeeded or failed,
      // and then looks at what was stored.
      await new Promise((resolve) => installing!.addEventListener('statechange', resolve));
      const cache = await caches.open((await caches.keys())[0]!);
      const sizes = (await cache.keys()).map(async ({ url }) => {
        const { byteLength } = await (await cache.match(url))!.arrayBuffer();
        return [new URL(url).pathname, byteLength] as const;
      });
      return Promise.all(sizes);
    });
  const whole = site.files;
  // The store knows the start page as `/`, the site as `/index.html`. Sizes are compared with the
  // whole files, even while the site sends halves.
  const sizeOf = (path: string) => whole.get(path === '/' ? '/index.html' : path)!.body.length;
  // Cuts the lesson scripts and the fonts: a body of 1000 bytes is sent as its first 500. The
  // other files stay whole.
  const half = [...whole].map(([path, { type, body }]): [string, StaticFile] => [
    path,
    { type, body: /Lesson|\.ttf/.test(path) ? body.slice(0, body.length / 2) : body },
  ]);
  site.files = new Map(half);
  // An icon has the site's address but runs none of the app's code, so the app does not register
  // the worker before the test does.
  await page.goto(`${site.url}/favicon.ico`);
  // A file may be absent after this round, but one that is stored must have its full size.
  for (const [path, size] of await storeForOffline()) expect(size, path).toBe(sizeOf(path));

  site.files = whole;
  const files = await storeForOffline();
  for (const [path, size] of files) expect(size, path).toBe(sizeOf(path));
  // The loop above would also pass for an empty store, so the start page has to be in it.
  expect(files.map(([path]) => path)).toContain('/');
});

test(
  'only a whole page takes the place of the app that is kept',
  { tag: '@offline' },
  async ({ page, site, expectedErrors }) => {
    expectedErrors.push(/403/);
    // Loads the page from the site's address again and expects it to work with the old build,
    // whatever the site sends at that time.
    const opensLastBuild = async () => {
      await page.goto(`${site.url}/rankings`);
      await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
      await expect(isNew(page)).toHaveCount(0);
    };
    await page.goto(site.url);
    await page.evaluate(() => navigator.serviceWorker.ready);
    const next = rebuild(site.files);
    const { type, body } = next.get('/index.html')!;

    site.files = new Map([...next].filter(([path]) => !path.startsWith('/_expo/')));
    await opensLastBuild(); // the new page's scripts are missing
    // The first cut sends an empty page, the second one that lacks its last 200 bytes. The map is
    // copied each time, so `next` stays whole for later.
    for (const cut of [0, body.length - 200]) {
      site.files = new Map(next).set('/index.html', { type, body: body.slice(0, cut) });
      await opensLastBuild();
    }
    site.files = next;
    site.refusal = 403; // for example a limit for all computers of a school
    await opensLastBuild();

    // The site now sends a whole page with all its scripts, so this time the new build must take
    // over.
    site.refusal = undefined;
    await page.reload();
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
    await expect(isNew(page)).toBeAttached();
  },
);

test('what a browser has dropped is kept again', { tag: '@offline' }, async ({ page, openSignedIn, device }) => {
  await openSignedIn();
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready;
    // Deletes the stored files but leaves the worker registered, so a new installation cannot be
    // what brings them back.
    for (const name of await caches.keys()) await caches.delete(name);
  });
  await page.reload();
  // Storing may end after the page has loaded, and going offline before that would spoil the last
  // step.
  await expect.poll(() => page.evaluate(async () => Boolean(await caches.match('/')))).toBe(true);
  await device.goOffline();
  await page.reload();
  await expect(page.getByRole('button', { name: '排行榜' })).toBeVisible();
});

test(
  'the app opens while its service fails',
  { tag: '@offline' },
  async ({ page, openSignedIn, setFaults, expectedErrors }) => {
    expectedErrors.push(/503/);
    await openSignedIn();
    await page.evaluate(() => navigator.serviceWorker.ready);
    await setFaults({ route: 'GET /mistakeBook', outcome: 503 });
    // The page has the same path as the failing request, so the app must open although the service
    // answers this address with 503.
    await page.goto('/mistakeBook');
    await expect(page.getByRole('tab', { name: '错题本' })).toBeVisible();
  },
);

test.describe('without kept files', () => {
  const reset = (route: Route) => route.abort('connectionreset');
  // An aborted request fails at once. The empty function never answers its request, so that script
  // stays on its way and the reason shown must be a different one.
  for (const [script, what, lose, reason] of [
    ['index', 'gets lost', reset, '加载失败，请检查网络后重试'],
    ['data', 'gets lost', reset, '加载失败，请检查网络后重试'],
    ['index', 'hangs', () => {}, '网络较慢，还在加载，请再等一会儿'],
  ] as const) {
    test(`an app whose script "${script}" ${what} offers another try`, async ({ page, expectedErrors }) => {
      expectedErrors.push(/ERR_CONNECTION_RESET|__data_\w+ is not defined/);
      // The page's timers must run on this clock from the start, so that the long wait can be
      // skipped below.
      await page.clock.install();
      await page.route(`**/web/${script}-*.js`, lose);
      // Waits for no more than the start of the page, since the load event would not come while a
      // script hangs.
      await page.goto('/', { waitUntil: 'commit' });
      await expect(page).toHaveTitle('Lexivo');
      const retry = page.getByRole('button', { name: '重新加载' });
      // On a busy machine, the title is there before the script that starts the timer.
      await expect(async () => {
        // Each new try moves the clock on by another 30 seconds, so a timer that was started late
        // still runs out.
        if (what === 'hangs') await page.clock.fastForward(30_000);
        await expect(retry).toBeVisible({ timeout: 500 });
      }).toPass();
      await expect(page.getByText(reason)).toBeVisible();
      // `unrouteAll` would let the hanging script go, too.
      await page.route(`**/web/${script}-*.js`, (route) => route.continue());
      // The handler added last is asked first, so this try gets its script although the old
      // handler is still in place.
      await retry.click();
      await expect(page.getByRole('dialog', { name: '服务协议与隐私政策' })).toBeVisible();
      await expect(retry).toBeHidden();
    });
  }

  test('a page whose code has left with its build comes with the new one', async ({ page, site, expectedErrors }) => {
    expectedErrors.push(/^$/);
    await page.goto(site.url);
    await expect(page.getByRole('button', { name: '排行榜' })).toBeVisible();
    // The open page still asks for the addresses of its own build, which have left the site with
    // it.
    site.files = rebuild(site.files);
    await press(page, '排行榜');
    await expect(page.getByText('Lexivo 已更新')).toBeVisible();
    await press(page, '重新加载');
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
    await expect(isNew(page)).toBeAttached();
  });

  test('a page whose code came by half comes with another try', async ({ page, site, expectedErrors }) => {
    expectedErrors.push(/SyntaxError|^$/);
    const whole = site.files;
    const [path, { type, body }] = [...whole].find(([name]) => name.includes('/RankScreen-'))!;
    // Half a script cannot be parsed. The change is made in a copy, so `whole` can be put back for
    // the second try.
    site.files = new Map(whole).set(path, { type, body: body.slice(0, body.length / 2) });
    await page.goto(site.url);
    await press(page, '排行榜');
    await expect(page.getByText('页面加载失败')).toBeVisible();
    site.files = whole;
    await press(page, '重新加载');
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
  });

  test('a page whose code nobody sends says so, and comes with another try', async ({
    page,
    openSignedIn,
    expectedErrors,
  }) => {
    expectedErrors.push(/ERR_ABORTED/);
    await openSignedIn();
    await expect(page.getByRole('button', { name: '排行榜' })).toBeVisible();
    // The request is caught and never answered, so neither code nor an error reaches the page.
    await page.route('**/RankScreen-*.js', () => {});
    // Installed before the press, so that a timer started by it already runs on this clock.
    await page.clock.install();
    await press(page, '排行榜');
    await page.clock.fastForward(20_000);
    await page.addScriptTag({ url: '/offline.js' }); // other scripts still arrive
    await page.clock.fastForward(20_000);
    // This is real time, in which a message that came too early could appear. Without it, the
    // check below could pass before the page had drawn anything.
    await page.waitForTimeout(500);
    await expect(page.getByText('页面加载失败')).toBeHidden();
    // After 40 seconds, 20 of them since another script arrived, the page must still be waiting.
    // After 70 seconds, 50 since that script, it must have given up.
    await page.clock.fastForward(30_000);
    await expect(page.getByText('页面加载失败')).toBeVisible();
    // Takes away the handler that kept the request hanging, so the next try reaches the server.
    await page.unrouteAll();
    await press(page, '重新加载');
    await expect(page.getByRole('tab', { name: '周榜' })).toBeVisible();
  });
});
