import type { Page } from '@playwright/test';
import { expect, test } from './session.ts';

const WIDE = { width: 1280, height: 800 };

async function openLesson(page: Page): Promise<void> {
  await page
    .getByRole('button', { name: /^开始学习：/ })
    .first()
    .click();
  await expect(page.getByText('已完成0/')).toBeVisible();
}

test('a lesson rests, begins anew, and is left with its progress kept', async ({ page, openSignedIn }) => {
  await openSignedIn('/course/lexivo_book133');
  await openLesson(page);
  const place = page.getByRole('button', { name: /^分段练习/ });
  const first = await place.textContent();
  await page.getByRole('button', { name: '下一题' }).click();
  await expect(place).not.toHaveText(first!);

  // Paused, nothing of the lesson is within reach, and its shortcut goes on.
  await page.getByRole('button', { name: '学习选项' }).click();
  await page.getByRole('button', { name: '暂停' }).click();
  await expect(page.getByRole('dialog', { name: '学习已暂停' })).toBeVisible();
  await expect(place).toBeHidden();
  await page.keyboard.press('Control+p');
  await expect(place).toBeVisible();
  await page.keyboard.press('Control+p');
  await page.getByRole('button', { name: '退出课程' }).click();
  await expect(page.getByText('当前进度将会保存')).toBeVisible();
  await page.getByRole('button', { name: '继续学习' }).click();

  await page.getByRole('button', { name: '学习选项' }).click();
  await page.getByRole('button', { name: '重新开始' }).click();
  await page.getByRole('button', { name: '确认重头再来' }).click();
  await expect(place).toHaveText(first!);

  await page.getByRole('button', { name: '返回' }).click();
  await page.getByRole('button', { name: '退出', exact: true }).click();
  await expect(page).toHaveURL('/course/lexivo_book133');
});

test('only the question is there in focus mode', async ({ page, openSignedIn }) => {
  await page.setViewportSize(WIDE);
  await openSignedIn('/course/lexivo_book133');
  await openLesson(page);
  await page.getByRole('button', { name: '专注模式' }).click();
  await expect(page.getByRole('toolbar')).toHaveCount(0);
  await page.getByRole('button', { name: '退出专注模式' }).click();
  await expect(page.getByRole('toolbar')).toHaveCount(2);
});
