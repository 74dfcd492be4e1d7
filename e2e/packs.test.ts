import { expect, storedText, test } from './session.ts';

test('a learner looks into a textbook, begins a lesson, and goes on there later', async ({ page, openSignedIn }) => {
  await openSignedIn('/course/lexivo_book133');
  await expect(page.getByRole('heading', { name: '中小学情景课文大全' })).toBeVisible();
  await expect(page.getByText('已学习 0/16 课程')).toBeVisible();
  await expect(page.getByText('完成一次学习后会显示练习记录')).toBeVisible();

  await page.getByRole('button', { name: '第一次见面的内容' }).click();
  await expect(page.getByText('核心词汇')).toBeVisible();
  await page.getByRole('radio', { name: '已完成' }).click();
  await expect(page.getByText('暂无课程')).toBeVisible();
  await page.getByRole('radio', { name: '未完成' }).click();

  await page.getByRole('button', { name: '下一页' }).click();
  const lesson = page.getByRole('button', { name: /^开始学习：/ }).last();
  const name = (await lesson.getAttribute('aria-label'))!.replace('开始学习：', '');
  await lesson.click();
  await expect(page).toHaveURL(/\/lesson\/.+coursePackId=lexivo_book133.+source=course-packs/);
  await expect.poll(() => storedText(page, 'learn_settings')).toContain('lexivo_book133');

  await page.goto('/course/lexivo_book133');
  await expect(page.getByRole('button', { name: `继续学习：${name}` })).toBeVisible();
  await page.getByRole('button', { name: '继续学习', exact: true }).click();
  await expect(page).toHaveURL(/\/lesson\//);
});

test('a pack that cannot be loaded says so, and comes as soon as it can', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/503/, /加载课程包失败/);
  await setFaults({ route: 'book/s_2.json', outcome: 503 });
  await openSignedIn('/word-course/s_2');
  await expect(page.getByText('课程加载失败')).toBeVisible();

  await setFaults();
  await page.getByRole('button', { name: '重试' }).click();
  await expect(page.getByRole('heading', { name: '考研英语核心词汇' })).toBeVisible();
  await page.getByRole('button', { name: '立即学习' }).click();
  await expect(page).toHaveURL(/\/wordlearn\/.+source=word-library/);
});
