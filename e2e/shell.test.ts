/*
 * Tests what surrounds the pages: the agreement, the login, the menu, the browser's history, work
 * without a network and the size of the first scripts. Most of it is about history, where dialogs
 * take entries of their own and a tap can add a page or return to one. Such changes come a moment
 * late, so the tests wait for an address or for `history.state` before the next step.
 */
import { gzipSync } from 'node:zlib';
import { historySettled } from './journey.ts';
import type { Response } from '@playwright/test';
import { PHONE } from './phoneSize.ts';
import { expect, storedText, test } from './session.ts';

const TABLET = { width: 1024, height: 768 };

test('without an agreement nothing is asked of the services, and the question comes again', async ({ page }) => {
  const asked: string[] = [];
  // Listens before the first page is opened, so that the earliest requests count too.
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.goto('/home');
  await page.getByRole('button', { name: '不同意' }).click();
  await expect(page).toHaveURL('about:blank');
  // The page itself, its icon, scripts and assets may be loaded. Any other path would be a request
  // made before the learner agreed.
  expect(asked.filter((path) => !/^\/(home|favicon\.ico|_expo\/.*|assets\/.*)$/.test(path))).toEqual([]);

  await page.goto('/home');
  await page.getByRole('button', { name: '同意', exact: true }).click();
  await expect(page).toHaveURL('/login');
  await page.reload();
  await expect(page).toHaveTitle('登录 - Lexivo');
});

// Pages that need an account lead to the login, and so does an unknown address. Registration and
// the assistant open without one.
for (const [address, title] of [
  ['/mistakeBook', '登录'],
  ['/lesson/1', '登录'],
  ['/nowhere', '登录'],
  ['/register', '注册'],
  ['/assistant?shortCode=123456', '答题助手'],
] as const) {
  test(`signed out, ${address} leads to ${title}`, async ({ page }) => {
    // The agreement is given first, so that its question doesn't stand before the tested address.
    await page.goto('/');
    await page.getByRole('button', { name: '同意', exact: true }).click();
    await expect(page).toHaveTitle('登录 - Lexivo');
    await page.goto(address);
    await expect(page).toHaveTitle(`${title} - Lexivo`);
  });
}

test('a learner without an identity is asked for it once', async ({ page, openSignedIn }) => {
  await openSignedIn('/home', { isIdentityAsked: false });
  const question = page.getByRole('dialog', { name: '身份选择' });
  await question.getByRole('radio', { name: '留学族' }).click();
  await question.getByRole('button', { name: '确认选择' }).click();
  await expect(question).toBeHidden();
  await historySettled(page);

  await page.reload();
  // Waits until the app is drawn. On a page that is still empty, the dialog would count as hidden
  // and the next check would prove nothing.
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible();
  await expect(question).toBeHidden();
});

test("the menu stands below a phone's page and beside a wide one", async ({ page, openSignedIn }) => {
  await openSignedIn('/coursePacks');
  const menu = page.getByRole('navigation', { name: '主菜单' });
  await page.setViewportSize({ width: 390, height: 900 });
  await expect(menu.getByRole('button')).toHaveCount(5);
  await page.setViewportSize({ width: 800, height: 900 });
  await expect(menu.getByRole('button', { name: '书库' })).toHaveAttribute('aria-current', 'page');
  expect((await menu.boundingBox())?.width).toBe(200);

  await page.getByRole('button', { name: '收起侧边栏' }).click();
  // The width is polled, since the menu may not have its new size right after the tap.
  await expect.poll(async () => (await menu.boundingBox())?.width).toBe(64);
  // The change is stored a moment later. A reload before that would bring the wide menu back.
  await expect.poll(() => storedText(page, 'learn_settings')).toContain('"isSidebarCollapsed":true');
  await page.reload();
  await expect(page.getByRole('button', { name: '展开侧边栏' })).toBeVisible();
});

test('a phone finds the shelf as it was left', async ({ page, openSignedIn }) => {
  await openSignedIn();
  await page.getByRole('button', { name: '我的藏书' }).click();
  await page.getByRole('tab', { name: '错题本' }).click();
  await page.getByRole('button', { name: 'AI对话' }).click();
  await expect(page).toHaveURL('/ai-talk');
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page).toHaveURL('/mistakeBook');
  // This time the shelf is left through the home page, and it must still open at the tab chosen
  // before.
  await page.getByRole('button', { name: '首页' }).click();
  await page.getByRole('button', { name: '我的藏书' }).click();
  await expect(page.getByRole('tab', { name: '错题本' })).toHaveAttribute('aria-selected', 'true');
});

test('a tap on the lit entry leads out of an open pack', async ({ page, openSignedIn }) => {
  await page.setViewportSize(TABLET);
  await openSignedIn('/course/lexivo_book133');
  const textbooks = page.getByRole('button', { name: '书库', exact: true });
  await expect(textbooks).toHaveAttribute('aria-current', 'page');
  await textbooks.click();
  await expect(page).toHaveURL('/coursePacks');
});

test('a double tap on a book opens the book, and not what then lies under the finger', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/course/lexivo_book133');
  // The place of the button is measured on the book's page first, so that the double tap on the
  // list falls where the button will appear.
  const begin = await page.getByRole('button', { name: '立即学习' }).boundingBox();
  await page.goto('/coursePacks');
  // A page that has just opened ignores taps.
  await page.getByRole('button', { name: '我和我的朋友' }).click({ trial: true });
  // Taps the middle: a button at x = 20 that is 200 wide is hit at 120. The first tap opens the
  // book, and the second must not press the button that has come under it.
  await page.mouse.dblclick(begin!.x + begin!.width / 2, begin!.y + begin!.height / 2, { delay: 100 });
  await expect(page.getByRole('button', { name: '立即学习' })).toBeVisible();
  await expect(page).toHaveURL(/\/course\//);
});

test('going back closes what lies on top first, and a turn of the device changes nothing', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn();
  await page.getByRole('button', { name: '学习资源' }).click();
  // The page before has a 设置阅读目标时长.
  await page.getByRole('button', { name: '设置', exact: true }).click();
  const settings = page.getByRole('dialog', { name: '设置' });
  await expect(settings).toBeVisible();
  // The size changes to the wide layout and back while the dialog is open, and the dialog must
  // outlast both.
  await page.setViewportSize(TABLET);
  await expect(settings).toBeVisible();
  await page.setViewportSize(PHONE);
  await page.keyboard.press('Escape');
  await expect(settings).toBeHidden();

  await page.getByRole('button', { name: '设置' }).click();
  // Waits until the dialog has its own entry in the history. Going back sooner would leave the
  // page instead of closing the dialog.
  await expect.poll(() => page.evaluate(() => history.state.layers)).toBe(1);
  await page.goBack();
  await expect(settings).toBeHidden();
  await expect(page).toHaveURL('/coursePacks');
  await page.goBack();
  await expect(page).toHaveURL('/home');
});

// `way` holds the buttons tapped from /home on, `wayBack` the addresses met by going back step by
// step. On the phone, four taps leave two steps, because 返回 takes the first book out of the way.
// On the tablet, each of the four taps leaves a step.
for (const { size, way, wayBack } of [
  {
    size: PHONE,
    way: ['学习资源', '我和我的朋友', '返回', '小学英语同步课文·起步'],
    wayBack: ['/coursePacks', '/home'],
  },
  {
    size: TABLET,
    way: ['书库', '我和我的朋友', '书库', '小学英语同步课文·起步'],
    wayBack: ['/coursePacks', /\/course\//, '/coursePacks', '/home'],
  },
  {
    size: TABLET,
    way: ['书库', '我和我的朋友', '首页', '知识库'],
    wayBack: ['/home', /\/course\//, '/coursePacks', '/home'],
  },
  {
    size: TABLET,
    way: ['知识库', /^a 还是 an/, '知识库', '自然拼读'],
    wayBack: ['/knowledgebase', /a-or-an/, '/knowledgebase', '/home'],
  },
]) {
  test(`${way.join(' › ')}: the way back leads to ${wayBack.join(', ')}`, async ({ page, openSignedIn }) => {
    await page.setViewportSize(size);
    await openSignedIn('/home');
    for (const name of way) {
      // Each tap must change the address before the next one, or the next name could be looked for
      // on the old page.
      const address = page.url();
      await page.getByRole('button', { name, exact: true }).first().click();
      await expect(page).not.toHaveURL(address);
    }
    for (const address of wayBack) {
      await page.goBack();
      await expect(page).toHaveURL(address);
      await expect(page.getByRole('heading').first()).toBeVisible();
    }
    // Browsers can jump over several pages of their history.
    await page.evaluate((pages) => history.go(pages), wayBack.length);
    // The jump goes 2 or 4 entries forward, as many as were gone back. Having left /home must be
    // seen first, since otherwise the last check could pass before anything has moved.
    await expect(page).not.toHaveURL('/home');
    await page.evaluate((pages) => history.go(-pages), wayBack.length);
    await expect(page).toHaveURL('/home');
    await expect(page.getByRole('heading').first()).toBeVisible();
  });
}

test('the way back from a page that was loaded again leads to pages with their own titles', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/coursePacks');
  await page.getByRole('button', { name: '排行榜' }).click();
  await expect(page).toHaveTitle('排行榜 - Lexivo');
  // After the reload the app no longer remembers the earlier page, so going back has to build it
  // and its title anew.
  await page.reload();
  await expect(page.getByRole('heading', { name: '排行榜' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveTitle('书库 - Lexivo');
});

test('a page that replaces another one with an open layer leaves nothing to go back to', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/lesson/Text_airport?coursePackId=lexivo_book1012');
  // The lesson puts one layer on the history by itself. The test needs it there before leaving,
  // since this entry is what could remain behind.
  await expect.poll(() => page.evaluate(() => history.state?.layers)).toBe(1);
  await page.getByRole('button', { name: '返回' }).click();
  await page.getByRole('button', { name: '退出', exact: true }).click();
  await expect(page).toHaveURL('/course/lexivo_book1012');
  await historySettled(page);
  // Looks again after a short wait, because a late step in the history could still move the page.
  await page.waitForTimeout(200);
  await expect(page).toHaveURL('/course/lexivo_book1012');
  await page.goBack();
  // `storeSession` visited this address before the app was opened. Reaching it in one step shows
  // that neither the lesson nor its layer left an entry.
  await expect(page).toHaveURL('/favicon.ico');
});

test(
  'without a network the app opens where the learner was, and in place of no other page',
  { tag: '@offline' },
  async ({ page, openSignedIn, device }) => {
    await openSignedIn('/mistakeBook');
    // The service worker has to be active before the network goes, as the reload has nothing else
    // to answer it.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await device.goOffline();
    await page.reload();
    await expect(page.getByRole('tab', { name: '错题本' })).toBeVisible();
    await page.getByRole('button', { name: '排行榜' }).click();
    await expect(page).toHaveURL('/rankings');
    await page.setViewportSize(TABLET);
    // The wait starts before the tap and isn't awaited here, so the new tab can't open unnoticed.
    const tab = page.context().waitForEvent('page');
    await page.getByRole('button', { name: '联系我们' }).click();
    await page.getByRole('button', { name: '在线客服' }).click();
    // The new tab must show the browser's own error. The app's stored page must not appear in
    // place of another address.
    await expect(await tab).toHaveURL(/^chrome-error:/);
  },
);

test('the first page needs at most 0.6 MB of script', async ({ page, openSignedIn }) => {
  const scripts: Response[] = [];
  const collect = (response: Response) => {
    if (response.url().endsWith('.js') && !response.url().endsWith('/offline.js')) scripts.push(response);
  };
  page.on('response', collect);
  await openSignedIn();
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible();
  page.off('response', collect); // an idle page loads the scripts of later pages
  // Sizes are measured by compressing each body here, so they don't depend on how the server sends
  // it. The limit of 600,000 bytes is for the sum.
  const sizes = await Promise.all(scripts.map(async (script) => gzipSync(await script.body()).length));
  expect(sizes.reduce((sum, size) => sum + size, 0)).toBeLessThan(600_000);
});
