/*
 * Follows the home page through four learners: a new one who sets a goal, one with 700 days of
 * study who also comes offline, one whose books fail to load at first, and one on a very small
 * phone. Where a test needs a past, it is put in place before the page opens, by a second device
 * or by settings handed to openSignedIn. Several tests leave the page and come back, because that
 * is when it has to show the current state.
 */
import { Device } from '../services/testDevice.ts';
import { DAY, shanghaiDay } from '../src/app/values/days.ts';
import { IDENTITY_RECOMMENDED_WORD_BOOK_IDS } from '../src/home/shared/recommendedBooks.ts';
import { expect, test } from './session.ts';

test('a new learner finds books for their stage and sets a daily goal', async ({ page, openSignedIn }) => {
  await openSignedIn();
  await expect(page.getByRole('heading', { name: '我的书架' })).toBeVisible();
  await page.getByRole('button', { name: '编辑书架' }).click();
  await expect(page.getByRole('button', { name: '移除选中书籍' })).toBeDisabled();
  await page.getByRole('button', { name: '取消编辑书架' }).click();
  await expect(page.getByText(/^根据当前阶段（.+）整理 \d+ 本适合学习的书库$/)).toBeVisible();
  await page.getByRole('button', { name: '设置阅读目标时长' }).click();
  await page.getByLabel('自定义阅读目标分钟数').fill('20');
  await page.getByLabel('自定义阅读目标分钟数').press('Enter');
  await expect(page.getByText('(目标 20 分钟)')).toBeVisible();

  await page.getByRole('tab', { name: '切换为单词库推荐' }).click();
  await page.getByRole('button', { name: '展开全部推荐书籍' }).click();
  await page
    .getByRole('button', { name: /^打开书库详情/ })
    .last()
    .click();
  // The last card must be the last id of the k12 list, so this fails if the list is cut short or
  // ends with another book.
  await expect(page).toHaveURL(new RegExp(`/word-course/${IDENTITY_RECOMMENDED_WORD_BOOK_IDS.k12.at(-1)}`));
  // The goal has to outlast a reload.
  await page.reload();
  await page.getByRole('button', { name: '首页' }).click();
  await expect(page.getByText('(目标 20 分钟)')).toBeVisible();
  await page.getByRole('button', { name: '去书库添加课本' }).click();
  await expect(page).toHaveURL('/coursePacks');
});

test(
  'a learner of two years finds their books and habits, also without a network',
  { tag: '@offline' },
  async ({ page, openSignedIn, services, learner, device, expectedErrors }) => {
    expectedErrors.push(/网络|Failed to fetch/);
    const now = Date.now();
    const otherDevice = await Device.signIn(services.url, learner.phone, services.codes);
    // 700 days, from today back to 699 days ago, with 1800 seconds each: half an hour a day is
    // shown as 30:00 for today and adds up to 700 × 0.5 = 350 hours.
    const studied = Array.from({ length: 700 }, (_, daysAgo) => [shanghaiDay(now - daysAgo * DAY), 1800]);
    await otherDevice.call('userData', 'syncLearningTimeHistory', { history: Object.fromEntries(studied) });
    const opened = (courseType: string, savedAt: number) => ({ courseId: '1', courseType, savedAt });
    await otherDevice.call('userData', 'syncUserSettings', {
      settings: { activeCourseMap: { lexivo_book1: opened('sentence', now - DAY), s_394: opened('word', now) } },
    });

    await openSignedIn();
    await expect(page.getByText('30:00')).toBeVisible();
    await page.setViewportSize({ width: 1280, height: 960 });
    await expect(page.getByText('连续 700 天')).toBeVisible();
    await expect(page.getByText('350小时')).toBeVisible();
    await expect(page.getByText('今日活跃')).toBeVisible();

    // Only the date is fixed, one day on; timers keep running. No study is recorded for the new
    // day, so the streak ends yesterday and still counts 700.
    await page.clock.setFixedTime(now + DAY);
    await page.getByRole('button', { name: '书库', exact: true }).click();
    await page.getByRole('button', { name: '首页' }).click();
    await expect(page.getByText('昨日活跃')).toBeVisible();
    await expect(page.getByText('连续 700 天')).toBeVisible(); // until yesterday

    // The reload without a network is answered by the service worker, so it has to be active
    // first.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await device.goOffline();
    await page.reload();
    await page.getByRole('button', { name: '编辑书架' }).click();
    await expect(page.getByRole('img', { name: '出国第一个月' })).toBeVisible();
    await page.getByRole('button', { name: '选择书籍：三年级上册同步词汇' }).click();
    await page.getByRole('button', { name: '移除选中书籍' }).click();
    // Looked up inside the dialog, since 移除 is also part of the name of the button that opened it.
    await page.getByRole('dialog').getByRole('button', { name: '移除' }).click();
    await expect(page.getByRole('button', { name: '编辑书架' })).toBeVisible();
    await expect(page.getByRole('button', { name: '三年级上册同步词汇' })).toBeHidden();
    await page.getByRole('button', { name: '出国第一个月' }).click();
    await expect(page).toHaveURL(/\/course\/lexivo_book1/);
  },
);

test('books that could not be had are there once the learner comes back', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await setFaults({ route: 'categoryBooks', outcome: 500 });
  await openSignedIn();
  await expect(page.getByText('服务暂时不可用，请稍后重试')).toBeVisible();
  await page.getByRole('button', { name: '排行榜' }).click();
  // Called without faults, it removes the 500, so the second visit can load the books.
  await setFaults();
  await page.getByRole('button', { name: '首页' }).click();
  await expect(page.getByRole('button', { name: /^打开书库详情/ }).first()).toBeVisible();
});

test('on the smallest phone, with two books, no arrow lies over the button that adds another', async ({
  page,
  openSignedIn,
}) => {
  await page.setViewportSize({ width: 320, height: 640 });
  const book = { courseId: '1', savedAt: 1 };
  const activeCourseMap = {
    lexivo_book1: { ...book, courseType: 'sentence' },
    s_394: { ...book, courseType: 'word' },
  } as const;
  await openSignedIn('/home', { settings: { activeCourseMap } });
  await expect(page.getByRole('button', { name: '下一页书架' })).toBeVisible();
  const isReached = () =>
    page.getByRole('button', { name: '去书库添加课本' }).evaluate((button) => {
      // Looks up the topmost element at the button's centre: at left 200 and width 40 that is x =
      // 220. The button or something inside it counts; an arrow lying there, or a centre outside
      // the window, gives false.
      const { left, top, width, height } = button.getBoundingClientRect();
      return button.contains(document.elementFromPoint(left + width / 2, top + height / 2));
    });
  await expect.poll(isReached).toBe(true); // until the shelf stands still
});
