/*
 * Opens two windows in one browser context, where they share storage, and checks how they take
 * turns. A newly opened window takes over if nothing would be lost in the earlier one, which then
 * offers '在这里继续'; otherwise the new window says '那里有没完成的内容' and the earlier one keeps its
 * contents. What counts as unfinished is a half-filled field, a half-typed sentence, or a choice
 * from the table, whose steps first create something to lose and then take it away. The last test
 * blocks the browser's storage altogether.
 */
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { root } from '../scripts/programs.ts';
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

  // The name must be in storage before the window closes, or the new book could be lost with it.
  await expect.poll(() => storedText(page, '@favorite_books')).toContain('电影');
  await page.close();
  await expect(second.getByRole('button', { name: '电影' })).toBeVisible();
});

test('what is half written in one window outlives the next one', async ({ page, openSignedIn }) => {
  await openSignedIn('/favoriteBook');
  await page.getByRole('button', { name: '新建收藏本' }).first().click();
  const name = page.getByRole('textbox').last();
  await name.fill('旅行时');

  const second = await page.context().newPage();
  await second.goto('/favoriteBook');
  await expect(second.getByText('那里有没完成的内容')).toBeVisible();
  // Adds to the text in place of replacing it, so the full name '旅行时的单词' can only come from a
  // field that has kept '旅行时'.
  await name.pressSequentially('的单词');
  await page.getByRole('button', { name: '确认创建' }).click();
  await expect(page.getByRole('button', { name: '旅行时的单词' })).toBeVisible();

  // With the book created, nothing in the first window is unfinished, so a reload lets the second
  // one take over.
  await second.reload();
  await createBook(second, '工作');
  await second.getByRole('button', { name: '新建收藏本' }).first().click();
  await second.getByRole('textbox').last().fill('电');
  const goOn = page.getByRole('button', { name: '在这里继续' });
  await goOn.click();
  await expect(page.getByText('那里有没完成的内容')).toBeVisible();
  // The first click only brings the warning about the half-written name in the second window; this
  // one goes on in spite of it.
  await goOn.click();
  await expect(page.getByRole('button', { name: '工作' })).toBeVisible();
});

for (const mode of ['dictation', 'copy'] as const) {
  test(`a half-typed sentence outlives the next window (${mode})`, async ({ page, openSignedIn }) => {
    await openSignedIn('/lesson/Text_airport', { settings: { practiceSettings: { mode } } });
    const field = page.getByRole('textbox').first();
    await expect(field).toBeFocused();
    await page.keyboard.type('th');
    const second = await page.context().newPage();
    await second.goto('/');
    await expect(second.getByText('那里有没完成的内容')).toBeVisible();
    await expect(field).toHaveValue('th');
  });
}

/**
 * `exact` keeps '返回' from also matching '返回单词库'.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).first().click();

type Step = (page: Page) => Promise<void>;

for (const [what, address, choose, undo] of [
  [
    'an exercise with a chosen answer',
    '/knowledgebase/a-or-an/practice',
    (page) => page.getByRole('radio').first().click(),
    (page) => press(page, '返回'),
  ],
  [
    'a new picture',
    '/profile',
    async (page) => {
      await press(page, '编辑资料');
      // Starts to wait before the click, since the file chooser could otherwise open unnoticed.
      const library = page.waitForEvent('filechooser');
      await press(page, '更换头像');
      await (await library).setFiles(join(root, 'assets/images/book-front.webp'));
    },
    (page) => press(page, '取消'),
  ],
  [
    'a sentence with a word in its place',
    '/lesson/Text_airport',
    (page) => press(page, 'where'),
    (page) => press(page, '重置已选单词'),
  ],
  [
    'a lesson that is recorded at its end',
    '/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2',
    (page) => press(page, '开始练习'),
    async (page) => {
      await press(page, '返回单词库');
      await press(page, '退出');
    },
  ],
] satisfies [string, string, Step, Step][]) {
  test(`${what} outlives the next window, until nothing would be lost`, async ({ page, openSignedIn }) => {
    await openSignedIn(address, { settings: { practiceSettings: { mode: 'choose' } } });
    await choose(page);
    const second = await page.context().newPage();
    await second.goto('/');
    await expect(second.getByText('那里有没完成的内容')).toBeVisible();
    await undo(page);
    // It may take a while until the second window learns that nothing would be lost, so the reload
    // is repeated. The short timeout ends a failed attempt early.
    await expect(async () => {
      await second.reload();
      await expect(second.getByRole('button', { name: '排行榜' })).toBeVisible({ timeout: 3000 });
    }).toPass();
  });
}

test('a browser that keeps no data of websites says what to allow', async ({ page, expectedErrors }) => {
  expectedErrors.push(/SecurityError/);
  await page.addInitScript(() => {
    // The getter throws at the mere mention of the name, so even `typeof localStorage` fails, and
    // not just the calls of its methods.
    const refuse = {
      get: () => {
        throw new DOMException('Access is denied for this document.', 'SecurityError');
      },
    };
    for (const name of ['sessionStorage', 'localStorage', 'indexedDB']) Object.defineProperty(window, name, refuse);
  });
  await page.goto('/');
  await expect(page.getByText('请在浏览器设置中允许 Cookie 和网站数据')).toBeVisible();
});
