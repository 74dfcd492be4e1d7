/*
 * Drives word lessons in a browser as a learner would: through the steps of one word to the end of
 * a lesson, and through moments where timing, sound or a failing server matters. The tests share
 * `LESSON` and two helpers, `button` for exact names and `putTogether` for rows of tiles. Each
 * opens its lesson through `openSignedIn`, and whatever the page must meet from its start, such as
 * a simulated clock, a sound recorder or a fault, is set up before that call.
 */
import type { Page } from '@playwright/test';
import { expect, storedText, test } from './session.ts';
import { recordPlayedSounds } from './sounds.ts';

const LESSON = '/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2';

/**
 * Relies on the word's first piece standing last in the row, with the others in order: for
 * `persist` the row is sist, per, so it taps per, then sist. Placed tiles must drop out of the
 * match (they are named 移除词块…), so that `first()` finds the next one each time. The count is taken
 * before the first tap, since it shrinks afterwards.
 */
async function putTogether(page: Page, name: string) {
  const tiles = page.getByRole('button', { name: new RegExp(`^${name}：`) });
  const count = await tiles.count();
  const firstPiece = tiles.last();
  await firstPiece.click();
  for (let tile = 0; tile < count - 1; tile += 1) await tiles.first().click();
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test('a word is heard, understood, put together and spelt, and the last one ends the lesson', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn(LESSON);
  await expect(page.getByText(/^第 1 个 · 共 \d+ 个$/)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText('学完这节课才会记录进度'), 'leaving would lose the lesson').toBeVisible();
  await button(page, '继续学习').click();
  await button(page, '学习目录').click();
  await page.getByRole('button', { name: 'persist', exact: true }).click();
  // The `\1` demands the same number twice: 第 7 个 · 共 7 个 matches, 第 1 个 · 共 7 个 doesn't. So
  // `persist` is the last word, and finishing it ends the lesson.
  await expect(page.getByText(/^第 (\d+) 个 · 共 \1 个$/)).toBeVisible();
  await expect(page.getByRole('button', { name: '播放per' })).toBeVisible();
  await button(page, '开始练习').click();

  await expect(button(page, '确认答案')).toBeDisabled();
  await page
    .getByRole('radio', { name: /^(?!.*坚持)/ })
    .first()
    .click();
  await button(page, '确认答案').click();
  const isWrong = page.getByRole('main').getByText('答案不对，请再试一次');
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
  await expect(isWrong, 'until another one is chosen').toBeVisible();
  await page.getByRole('radio', { name: /坚持/ }).click();
  await expect(isWrong).toBeHidden();
  await button(page, '确认答案').click();

  await expect(page.getByRole('tab', { name: '第3步：拆分' })).toHaveAttribute('aria-selected', 'true');
  await expect(button(page, '词块：sist')).toBeVisible();
  await button(page, '词块：sist').click();
  await button(page, '词块：per').click();
  await button(page, '继续拼读').click();
  await expect(page.getByRole('button', { name: /^移除词块/ }), 'a wrong row is cleared').toHaveCount(0);
  await putTogether(page, '词块');
  await button(page, '继续拼读').click();

  await expect(button(page, '完成拼读')).toBeDisabled();
  await expect(button(page, '拼读块：er')).toBeVisible();
  await putTogether(page, '拼读块');
  await button(page, '完成拼读').click();

  const field = page.getByRole('textbox', { name: '输入单词拼写' });
  await expect(field).toBeFocused();
  // The last letter is wrong. The field then empties without a tap on any button, so the right
  // spelling can be typed straight away.
  await page.keyboard.type('persisd');
  await expect(field).toHaveValue('');
  await page.keyboard.type('persist');
  await expect(page).toHaveURL('/word-course/s_2');
  await expect(page.getByText('已学习 1/')).toBeVisible();
  expect(await storedText(page, '@course_progress')).toContain('"progressPercent":100');
});

test('whoever taps 检查拼写 as the next word comes still meets that word', async ({ page, openSignedIn }) => {
  await openSignedIn('/wordlibrary-learn/unit_colours?coursePackId=s_394');
  await page.getByRole('tab', { name: '第5步：拼写' }).click();
  await expect(page.getByRole('textbox', { name: '输入单词拼写' })).toBeFocused();
  // Measured while the button is there, because the click below goes to bare coordinates: unlike a
  // locator's click, it waits for nothing and hits whatever the next word shows at that place.
  const { x, y } = (await button(page, '检查拼写').boundingBox())!;
  await page.keyboard.type('colour');
  await page.getByText(/^第 2 个/).waitFor();
  await page.mouse.click(x + 20, y + 20);
  await page.waitForTimeout(500); // until another step would have come
  await expect(page.getByRole('tab', { selected: true })).toHaveAccessibleName('第1步：学');
});

test('whoever has asked for the exercise can answer after 0.4 s', async ({ page, openSignedIn }) => {
  await page.clock.install();
  await openSignedIn(LESSON);
  await expect(button(page, '开始练习')).toBeEnabled();
  await page.clock.runFor(1000);
  // From here on, the page's time moves only through `runFor`. The extra second keeps the target
  // ahead of the page's clock, which runs until it is paused.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000));
  await button(page, '开始练习').click();
  const answer = page.getByRole('radio').first();
  await expect(answer).toBeAttached();
  await page.clock.runFor(400);
  // These two seconds are real time, in which the page's clock stands still: an answer that needed
  // more than the 400 ms would never open.
  await answer.click({ timeout: 2000 });
  await expect(answer).toBeChecked();
});

test('whoever asks for a sentence again hears it again, and not silence', async ({ page, openSignedIn }) => {
  // Waits up to 20 seconds, since the services generate a recording only when it's first requested.
  const hear = (count: number) =>
    expect.poll(() => page.evaluate(() => playedSounds.length), { timeout: 20_000 }).toBe(count);
  // The counts are totals: opening the lesson plays one sound, and each tap has to add exactly
  // one.
  await page.addInitScript(recordPlayedSounds);
  await openSignedIn('/wordlibrary-learn/unit_colours?coursePackId=s_394');
  await hear(1);
  await button(page, '播放例句').click();
  await hear(2);
  await button(page, '播放例句').click();
  await hear(3);
});

test('a lesson that cannot be loaded comes as soon as it can', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/503/, /失败/);
  await setFaults({ route: 'courses/unit_cet-verbs6.json', outcome: 503 });
  await openSignedIn(LESSON);
  await expect(page.getByText('服务暂时不可用，请稍后重试')).toBeVisible();
  await setFaults();
  await button(page, '重新加载').click();
  await expect(page.getByText(/^第 1 个 · 共 \d+ 个$/)).toBeVisible();
});
