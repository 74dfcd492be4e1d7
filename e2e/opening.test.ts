/*
 * Checks what a new visitor sees when the app starts: the agreement before the sign-in, the right
 * background before a script has run, and a readable message when a setting is empty. The later
 * tests intercept script requests to hold them back or to change their text. Such routes must be
 * in place before the page is opened.
 */
import { expect, test } from './journey.ts';

test('the app asks for the agreement first, then for the sign-in', async ({ page }) => {
  await page.goto('/');
  const agreement = page.getByRole('dialog', { name: '服务协议与隐私政策' });
  await agreement.getByRole('button', { name: '同意', exact: true }).click();
  await expect(page.getByRole('heading', { name: '登录' })).toBeVisible();
  await expect(agreement).toBeHidden();
});

for (const [colorScheme, background] of [
  ['light', 'rgb(248, 247, 255)'],
  ['dark', 'rgb(11, 18, 32)'],
] as const) {
  test(`the app is ${colorScheme} when the device is, from the first moment on`, async ({ page }) => {
    await page.emulateMedia({ colorScheme });
    // A handler that does nothing leaves the requests pending, so the load event can't come, and
    // the visit below waits for the commit only.
    await page.route('**/*.js', () => {}); // no script arrives
    await page.goto('/', { waitUntil: 'commit' });
    await expect(page.locator('body')).toHaveCSS('background-color', background);

    await page.unrouteAll();
    await page.reload();
    await expect(page.getByRole('dialog')).toBeVisible();
    await expect(page.locator('body')).toHaveCSS('background-color', background);
  });
}

test('a build without a required value says so, on the screen and in the console', async ({ page, expectedErrors }) => {
  const message = 'Missing required runtime config: smsCodeApiUrl';
  expectedErrors.push(new RegExp(message));
  await page.route('**/index-*.js', async (route) => {
    const response = await route.fetch();
    const script = await response.text();
    // The pattern allows backslashes before the quotes, since the settings may sit inside a
    // string: smsCodeApiUrl\":\"abc\" becomes smsCodeApiUrl\":\"\".
    const emptied = script.replace(/(smsCodeApiUrl\\*":\\*")[^"\\]+/, '$1');
    // Without a match the script would stay whole and the test would prove nothing.
    expect(emptied).not.toBe(script);
    await route.fulfill({ response, body: emptied });
  });
  const reported = page.waitForEvent('console', (entry) => entry.type() === 'error' && entry.text().includes(message));
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Lexivo 无法启动' })).toBeVisible();
  await expect(page.getByText(message)).toBeVisible();
  await reported;
});
