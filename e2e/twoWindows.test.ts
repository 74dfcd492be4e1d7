import type { Page } from '@playwright/test';
import { expect, storedText, test } from './session.ts';

const createBook = async (page: Page, name: string) => {
  await page.getByRole('button', { name: '新建收藏本' }).first().click();
  await page.getByRole('textbox').last().fill(name);
  await page.getByRole('button', { name: '确认创建' }).click();
  await expect(page.getByRole('button', { name })).toBeVisible();
};

test('what was done in one window is there in another that was open before', async ({ page, openSignedIn }) => {
  await openSignedIn('/favoriteBook');
  await createBook(page, '旅行');

  const second = await page.context().newPage();
  await second.goto('/favoriteBook');
  await createBook(second, '工作');

  await page.getByRole('button', { name: '在这里继续' }).click();
  await createBook(page, '电影');
  for (const name of ['旅行', '工作']) await expect(page.getByRole('button', { name })).toBeVisible();

  await expect.poll(() => storedText(page, '@favorite_books')).toContain('电影');
  await page.close();
  await expect(second.getByRole('button', { name: '电影' })).toBeVisible();
});
