/*
 * Finishes a two-word lesson while neither the device nor the cloud can take the result. The page
 * has to warn its learner, ask before it is closed and warn again before signing out. Once the
 * network is back, the result goes to the cloud although the device still refuses writes, and a
 * new page then finds the lesson completed.
 */
import type { Page } from '@playwright/test';
import { nextCard, readAnswers, shortenLesson } from './lessons.ts';
import { expect, storedText, test } from './session.ts';

const LESSON = 'unit_colours';

/** From now on, the browser refuses every write. */
const fillStorage = (page: Page) =>
  page.evaluate(() => {
    // The replaced put belongs to this page alone: other pages of the same browser, and this one
    // after a reload, write as usual.
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('', 'QuotaExceededError');
    };
  });

test(
  'a lesson that a full browser can’t keep is in the cloud, or its learner is warned',
  { tag: '@offline' },
  async ({ page, openSignedIn, device, expectedErrors }) => {
    expectedErrors.push(/404|409|QuotaExceeded|上传|同步|Storage/);
    await openSignedIn();
    const wordFor = await readAnswers(page, LESSON);
    await shortenLesson(page, LESSON, 2);
    await page.goto(`/wordlearn/${LESSON}?coursePackId=s_394`);
    await page.getByRole('button', { name: '仅默写' }).tap();
    await page.getByRole('button', { name: '开始学习' }).tap();
    const first = await nextCard(page);
    await page.keyboard.type(wordFor(first));
    const second = await nextCard(page, first);

    // The first word was answered while saving still worked; the second, which ends the lesson,
    // can be saved nowhere.
    await device.goOffline();
    await fillStorage(page);
    await page.keyboard.type(wordFor(second));
    await expect(page.getByText('设备存储空间已满，本次学习尚未保存')).toBeVisible();
    const other = await page.context().newPage();
    await other.goto('/');
    await expect(other.getByText('那里有没完成的内容')).toBeVisible();
    await other.close();
    const question = page.waitForEvent('dialog');
    await page.close({ runBeforeUnload: true });
    expect((await question).type()).toBe('beforeunload');
    // Dismissing the question keeps the page open, and with it the unsaved records.
    await (await question).dismiss();

    for (const name of ['课程目录', '我的', '退出登录', '确认退出'])
      await page.getByRole('button', { name, exact: true }).click();
    await expect(page.getByText('这些记录还没有保存：现在退出，它们会丢失')).toBeVisible();
    await page.getByRole('button', { name: '取消' }).click();

    await device.goOnline();
    await expect(page.getByText('设备存储空间已满，本次学习已保存到云端')).toBeVisible({ timeout: 30_000 });
    const closed = page.waitForEvent('close');
    await page.close({ runBeforeUnload: true });
    await closed; // without a question

    const later = await page.context().newPage();
    await later.goto('/');
    await expect.poll(() => storedText(later, '@course_progress')).toContain('"completionCount":1');
  },
);
