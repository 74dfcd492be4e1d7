/*
 * Takes a learner through reading a sentence aloud, from the consent and the microphone to the
 * score and the next sentence. `sayNext` sets what the microphone will hear, so it is called
 * before the recording it is meant for. Before each test another device stores the speaking mode
 * for the learner, and the app then opens in a lesson. The tests also take away what a recording
 * needs, such as the permission or the network, and expect a message and a way to try again.
 */
import type { Page } from '@playwright/test';
import { NETWORK_FAILED } from '../src/app/requests/errorWording.ts';
import { LATE_PRESS_MS } from '../src/platform/latePresses.ts';
import { Device } from '../services/testDevice.ts';
import { setHidden } from './journey.ts';
import { sayNext, withMicrophone } from './microphone.ts';
import { expect, test } from './session.ts';

test.use(withMicrophone);

const microphone = (page: Page) => page.getByRole('button', { name: '开始录音' });
const result = (page: Page) => page.getByRole('dialog', { name: '测评' });

/** A finger that was to end the recording hits 再试一次, which has just taken the place of its button. */
const tapAsScoreAppears = (page: Page) =>
  page.evaluate(() => {
    // The observer sits in the page because a call from the test would reach the button too late.
    // `evaluate` returns once it is set up, and the tap happens later, while the test goes on.
    const observer = new MutationObserver(() => {
      const button = document.querySelector('[aria-label="再试一次"]');
      if (!button) return;
      // Stops watching at the first sight of the button, so there is one tap and no more.
      observer.disconnect();
      // The timer lets the running script finish first, so the button is measured where it comes
      // to stand.
      setTimeout(() => {
        const { x, y, width, height } = button.getBoundingClientRect();
        // Clicks whatever lies on top at the button's centre, as a finger would. `button.click()`
        // would go past anything that covers it.
        (document.elementFromPoint(x + width / 2, y + height / 2) as HTMLElement).click();
      });
    });
    observer.observe(document.body, { childList: true, subtree: true });
  });

test.beforeEach(async ({ services, learner, openSignedIn }) => {
  const otherDevice = await Device.signIn(services.url, learner.phone, services.codes);
  await otherDevice.call('userData', 'syncUserSettings', {
    settings: { isNew: true, practiceSettings: { mode: 'speaking' } },
    timestamp: Date.now(),
  });
  await sayNext('');
  await openSignedIn('/lesson/Text_airport?coursePackId=lexivo_book1012');
});

test('a sentence is read aloud: silence and other words are told so, a right one leads on, however slow', async ({
  page,
}) => {
  test.setTimeout(120_000);
  await microphone(page).tap();
  await page.getByRole('button', { name: '暂不同意' }).tap();
  await microphone(page).tap();
  await page.getByRole('button', { name: '同意并开始评测' }).tap();
  await expect(page.getByText('正在录音')).toBeVisible();
  // Even a moment in the background must end the recording with a message, and the next one must
  // start as usual.
  await setHidden(page, true);
  await setHidden(page, false);
  await expect(page.getByText('录音中断了，请再说一次。')).toBeVisible();
  await microphone(page).tap();
  await expect(page.getByText('正在录音')).toBeVisible();
  await page.waitForTimeout(1000);
  // `force` taps the button while it moves: otherwise Playwright would wait until the recording has ended.
  await page.getByRole('button', { name: '结束录音' }).tap({ force: true });
  await expect(page.getByText(/录音没有检测到有效说话声音/)).toBeVisible();
  await page.getByRole('button', { name: '我知道了' }).tap();

  await sayNext('My sister has never liked cold weather.');
  await microphone(page).tap();
  // Nobody taps 结束录音 this time: the recording has to end by itself after the speech.
  await expect(result(page)).toBeVisible({ timeout: 20_000 });
  await expect(page.getByText('口语评测未达标，请重新评测')).toBeVisible();
  await result(page).getByRole('button', { name: '再试一次' }).tap();

  // `+ *` is the element right after the last heading. A locator is looked up anew at each use, so
  // at the end of the test the same one finds the next sentence.
  const toRead = page.getByRole('main').getByRole('heading').last().locator('+ *');
  const sentence = await toRead.innerText();
  await sayNext(sentence, 1);
  await page.keyboard.press('Tab');
  await page.keyboard.press('v');
  await expect(page.getByText('正在录音')).toBeVisible();
  // Set up before the recording ends, since the score may appear at any moment after that.
  await tapAsScoreAppears(page);
  await expect(page.getByText('正在录音')).toBeHidden({ timeout: 30_000 });
  const spokenAt = Date.now();
  await expect(result(page)).toBeVisible();
  expect(Date.now() - spokenAt).toBeLessThan(3000);
  // `[6-9]\d` covers 60 to 99, and 100 has its own branch. A score of 59 fails.
  await expect(result(page).getByRole('img', { name: /^总分 ([6-9]\d|100)$/ })).toBeVisible();
  await expect(result(page).getByRole('button', { name: '我的发音' })).toBeEnabled();
  // The early tap must have changed nothing, as the result is still open. After this wait a press
  // counts, and Enter leads on.
  await page.waitForTimeout(LATE_PRESS_MS);
  await page.keyboard.press('Enter');
  await expect(result(page)).toBeHidden();
  await expect(toRead).not.toHaveText(sentence);
});

test(
  'a microphone that is refused and a network that is gone are told so, and there is a way on',
  { tag: '@offline' },
  async ({ page, context, device }) => {
    // The app's own consent and the browser's permission are two things: the learner agrees below,
    // and the browser still refuses.
    await context.clearPermissions();
    await microphone(page).tap();
    await page.getByRole('button', { name: '同意并开始评测' }).tap();
    await expect(page.getByText(/麦克风权限被拒绝/)).toBeVisible();
    await page.getByRole('button', { name: '我知道了' }).tap();

    await context.grantPermissions(['microphone']);
    await sayNext('Excuse me, where is the check-in desk?');
    await device.goOffline();
    await microphone(page).tap();
    await expect(page.getByText('正在录音')).toBeVisible();
    // The recording starts without a network, and the failure is told only afterwards, hence the
    // long timeout.
    await expect(page.getByRole('alert')).toHaveText(NETWORK_FAILED, { timeout: 30_000 });

    await device.goOnline();
    await microphone(page).tap();
    await expect(result(page)).toBeVisible({ timeout: 30_000 });
  },
);

test('a long sentence with its scores below comes to rest on a small phone', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 745 });
  await page.goto('/lesson/Text_success-and-failure');
  await sayNext('In 1969, Tu Youyou was asked to help find a new medicine for malaria.');
  await microphone(page).tap();
  await page.getByRole('button', { name: '同意并开始评测' }).tap();
  await expect(result(page).getByRole('img', { name: /^总分/ })).toBeVisible({ timeout: 30_000 });
  const word = page.getByText('malaria.', { exact: true }).first(); // the dialog has it, too
  // Looks at the font size in 60 frames, about a second on a 60 Hz screen. A word that flips
  // between 30px and 28px would leave two entries in the set.
  const sizes = await word.evaluate(async (element) => {
    const seen = new Set<string>();
    for (let frame = 0; frame < 60; frame += 1) {
      await new Promise(requestAnimationFrame);
      seen.add(getComputedStyle(element).fontSize);
    }
    return [...seen];
  });
  expect(sizes).toHaveLength(1);
});
