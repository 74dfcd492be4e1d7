/*
 * Checks the legal texts and the licence list as a learner meets them. The texts are shown in an
 * iframe inside a dialog, so `page` finds the app's own controls and `frameLocator` what stands in
 * the text. One test swaps the policy for a page full of scripts and odd links, and records each
 * address that the app opens.
 */
import { expect, test } from './session.ts';

test('a learner reads on from the privacy policy before agreeing to it', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('link', { name: '《隐私政策》' }).press('Enter');
  const dialog = page.getByRole('dialog');
  const text = page.frameLocator('iframe');
  await expect(text.getByRole('heading', { name: 'Lexivo 隐私政策' })).toBeVisible();

  await text.getByRole('link', { name: '个人信息收集清单' }).click();
  // The dialog's title and the text in the frame are separate documents and have to change
  // together.
  await expect(dialog.getByRole('heading', { name: '个人信息收集清单' })).toBeVisible();
  await expect(text.getByRole('heading', { name: '个人信息收集清单' })).toBeVisible();

  // In a window this low, the end of the text must still be reachable while the button stays
  // completely in view.
  await page.setViewportSize({ width: 640, height: 300 });
  await text.locator('body > :last-child').scrollIntoViewIfNeeded();
  await expect(text.locator('body > :last-child')).toBeInViewport();
  await expect(dialog.getByRole('button', { name: '我已阅读' })).toBeInViewport({ ratio: 1 });

  // One step back leaves the dialog altogether, although a second text was opened inside it.
  await page.goBack();
  await expect(dialog.getByRole('button', { name: '我已阅读' })).toHaveCount(0);
  await expect(page.getByRole('button', { name: '同意', exact: true })).toBeVisible();
});

test('a legal page runs nothing and leads nowhere but to other pages', async ({ page, context, expectedErrors }) => {
  expectedErrors.push(/Content Security Policy/);
  // Set on the context, since the link opens in a new tab, which a route on `page` wouldn't cover.
  await context.route('https://example.com/**', (route) => route.fulfill({ body: 'elsewhere' }));
  // Each way of sending a message carries its own address, so an unwanted entry in `opened` tells
  // which one got through.
  await page.route('**/english-yinsi.html*', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<script>parent.postMessage({ link: 'https://example.com/script' }, '*')</script>
        <img src="x:" onerror="parent.postMessage({ link: 'https://example.com/handler' }, '*')">
        <a href="intent://scan#Intent;end">program</a>
        <a href="javascript:parent.postMessage({ link: 'https://example.com/address' }, '*')">script</a>
        <a href="https://example.com/english-personal-information-list.html">page</a>`,
    }),
  );
  const opened: string[] = [];
  await page.exposeFunction('noteOpened', (address: string) => opened.push(address));
  // The braces keep `open` local; as a global constant it would hide the wrapper from scripts that
  // call plain `open()`. The wrapper notes the address and then opens it as usual.
  await page.addInitScript(`{
    const { open } = window;
    window.open = (address, ...rest) => (noteOpened(address), open(address, ...rest));
  }`);
  await page.goto('/');
  await page.getByRole('link', { name: '《隐私政策》' }).click();
  const text = page.frameLocator('iframe');
  await text.getByRole('link', { name: 'program' }).click();
  await text.getByRole('link', { name: 'script' }).click();
  const tab = context.waitForEvent('page');
  await text.getByRole('link', { name: 'page' }).click();
  await expect((await tab).getByText('elsewhere')).toBeVisible();
  // Compared after the last click, so the exact list also shows that the first two links and the
  // scripts opened nothing.
  expect(opened).toEqual(['https://example.com/english-personal-information-list.html']);
  await expect(page.getByRole('dialog').getByRole('heading', { name: '隐私政策' })).toBeVisible();
});

test('whose work is in the app stands in it, with the licence of each package', async ({ page, openSignedIn }) => {
  await openSignedIn('/profile');
  await page.getByRole('button', { name: '开源许可' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByText('Lin Wei').first()).toBeVisible();
  await expect(dialog.getByText('react-dom')).toBeAttached();
});
