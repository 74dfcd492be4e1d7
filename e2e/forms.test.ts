/*
 * Takes two forms through a browser: feedback that must keep its text until it has been sent, and
 * a request for a book with two photos. In both, something opens over the form and is closed in
 * several ways, and the text read afterwards shows that only the upper layer went. The first test
 * also sends without a network, then again with one.
 */
import { join } from 'node:path';
import { NETWORK_FAILED } from '../src/app/requests/errorWording.ts';
import { root } from '../scripts/programs.ts';
import { expect, test } from './session.ts';

test(
  'feedback survives a dead network, then arrives',
  { tag: '@offline' },
  async ({ page, openSignedIn, device, expectedErrors }) => {
    expectedErrors.push(/提交意见反馈失败/);
    await page.setViewportSize({ width: 1280, height: 800 });
    await openSignedIn('/coursePacks');
    await page.getByRole('button', { name: '意见反馈' }).dblclick({ delay: 80 }); // the second click must not close the form
    const text = page.getByRole('textbox', { name: '反馈内容' });
    const send = page.getByRole('button', { name: '确认提交' });
    await expect(send).toBeDisabled();
    await text.fill('听写时请慢一点');

    const code = page.getByRole('heading', { name: '添加小助手' });
    // Both ways of closing must reach only the code that lies over the form; the form stays open
    // with its text.
    for (const closeCode of [
      () => page.getByRole('button', { name: '关闭' }).click(),
      () => page.keyboard.press('Escape'),
    ]) {
      await page.getByRole('button', { name: /加小助手为好友/ }).click();
      await expect(code).toBeVisible();
      await closeCode();
      await expect(code).toBeHidden();
      await expect(text).toHaveValue('听写时请慢一点');
    }

    // Escape asks whether to leave the form, and the same key press must not close that dialog.
    await page.keyboard.press('Escape');
    await page.getByRole('button', { name: '继续填写' }).click();
    await page.getByRole('button', { name: '关闭' }).click();
    await page.getByRole('button', { name: '继续填写' }).click();

    await device.goOffline();
    await send.click();
    await expect(page.getByText(NETWORK_FAILED)).toBeVisible();
    // The second send uses this text again without filling it in, so a failed one must leave it
    // alone.
    await expect(text).toHaveValue('听写时请慢一点');

    await device.goOnline();
    await send.click();
    await expect(page.getByText('反馈提交成功，感谢你的反馈！')).toBeVisible();
    await expect(text).toBeHidden();
  },
);

test('a learner on a phone asks for a book, with photos of it', async ({ page, openSignedIn }) => {
  await openSignedIn('/wordlibrary');
  await page.getByRole('button', { name: '求辞书' }).click();
  await page.getByRole('textbox', { name: '资源/教材名称' }).fill('英语 七年级/上册');
  await page.getByRole('radio', { name: '我没资源，求收录' }).click();
  for (const [slot, file] of [
    ['上传封面', 'book-front.webp'],
    ['上传封底', 'book-end.webp'],
  ] as const) {
    // Starts waiting before the click, since a chooser that opens earlier than the wait would be
    // missed.
    const library = page.waitForEvent('filechooser');
    // Exact, because 上传封面 is also part of 重新上传封面, the button's name once a photo is chosen.
    await page.getByRole('button', { name: slot, exact: true }).click();
    await (await library).setFiles(join(root, 'assets/images', file));
    await expect(page.getByRole('button', { name: `重新${slot}` })).toBeVisible();
  }

  // How many entries the form itself has added to the browser's history.
  const layersOfForm = 2;
  const close = page.getByRole('button', { name: '关闭大图' });
  for (const closeExample of [() => close.click(), () => page.keyboard.press('Escape'), () => page.goBack()]) {
    await page.getByRole('button', { name: '封面示例' }).click();
    // With the picture open the count is 2 + 1 = 3; each way of closing has to bring it back to 2,
    // or the next round starts from a wrong count.
    await expect.poll(() => page.evaluate(() => history.state.layers)).toBe(layersOfForm + 1);
    await closeExample();
    await expect(close).toBeHidden();
    await expect.poll(() => page.evaluate(() => history.state.layers)).toBe(layersOfForm);
    await page.waitForTimeout(200); // until the browser has gone back
    await expect(page.getByRole('textbox', { name: '资源/教材名称' })).toHaveValue('英语 七年级/上册');
  }

  await page.getByRole('button', { name: '确认提交' }).click();
  await expect(page.getByText('提交成功！')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
