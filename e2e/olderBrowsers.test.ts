/*
 * Runs the app in a browser whose newer built-in functions were deleted before the app's own
 * scripts start. The separate olderBrowsers script, matched by its file name, is cut off once in
 * one test and held back in another, and the page has to offer a reload. The last test removes an
 * older function as well, and then a notice takes the place of the app.
 */
import type { Route } from '@playwright/test';
import { readAnswers, shortenLesson, SLOW_TYPING } from './lessons.ts';
import { expect, test } from './session.ts';

const LESSON = 'unit_airport';

/**
 * Playwright sends the source of this function into the page, so it can use its own constants and
 * browser globals, but nothing else from this module.
 */
function deleteNewerFunctions(): void {
  const younger: [object, ...string[]][] = [
    [Array.prototype, 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with'],
    [Object, 'hasOwn', 'groupBy'],
    [Promise, 'withResolvers', 'try'],
    [AbortSignal, 'timeout', 'any'],
    [URL, 'canParse', 'parse'],
    [HTMLElement.prototype, 'inert', 'popover'],
    [Object.getPrototypeOf(Object.getPrototypeOf([].values())), 'map', 'filter', 'some', 'find', 'toArray'],
    [Set.prototype, 'union', 'intersection', 'difference', 'isSubsetOf'],
    [globalThis, 'structuredClone', 'OffscreenCanvas', 'reportError'],
  ];
  // Reflect.deleteProperty returns false where a strict-mode delete would throw, and a name the
  // browser never had does no harm.
  for (const [owner, ...names] of younger) for (const name of names) Reflect.deleteProperty(owner, name);
}

test('a browser of 2021 gets what it lacks, and a lesson goes through to its result', async ({
  page,
  openSignedIn,
  expectedErrors,
}) => {
  await page.addInitScript(deleteNewerFunctions);
  await openSignedIn();
  await expect(page.getByRole('button', { name: '学习资源' })).toBeVisible(); // else its own request would fail
  await shortenLesson(page, LESSON, 2);
  // Set up after the first opening, so that one got its file. With one time only, the lesson's
  // first request fails and the reload gets through.
  await page.route('**/olderBrowsers-*.js', (route) => route.abort('connectionreset'), { times: 1 });
  expectedErrors.push(/ERR_CONNECTION_RESET/);
  await page.goto(`/lesson/${LESSON}`);
  await page.getByRole('button', { name: '重新加载' }).click();
  const answerTo = await readAnswers(page, LESSON);
  const field = page.getByRole('textbox', { name: '输入英文' });
  for (let question = 0; question < 2; question++) {
    await expect(field).toBeFocused();
    await page.keyboard.type(answerTo(await page.getByRole('heading').first().innerText()), SLOW_TYPING);
    await page.keyboard.press('Enter');
    // The field must be gone before the second Enter, which moves on from the answered question.
    await expect(field).toBeHidden();
    await page.keyboard.press('Enter');
  }
  await expect(page).toHaveURL(/\/summary/);
  await expect(page.getByRole('img', { name: '正确率：100%' })).toBeVisible();
});

test('an older browser whose network hangs offers another try', async ({ page }) => {
  await page.clock.install();
  await page.addInitScript(deleteNewerFunctions);
  // The route is handed out unanswered, so the request hangs until the test continues it.
  const request = new Promise<Route>((hold) => void page.route('**/olderBrowsers-*.js', hold));
  await page.goto('/');
  const late = await request;
  await page.clock.fastForward(20_000);
  await expect(page.getByText('网络较慢')).toBeVisible();
  await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible();

  await late.continue(); // the app replaces the button
  await expect(page.getByRole('button', { name: '重新加载' })).toBeHidden();
  await expect(page.getByRole('button', { name: '同意', exact: true })).toBeVisible();
});

test('a browser that is too old names those that open the app', async ({ page }) => {
  await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'at'));
  await page.goto('/');
  await expect(page.getByText('浏览器版本太低')).toBeVisible();
  await expect(page.locator('#root')).toHaveCount(0);
});
