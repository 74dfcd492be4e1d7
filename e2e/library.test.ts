import { PHONE } from './phoneSize.ts';
import { expect, test } from './session.ts';

test('a learner looks through the categories, finds a book by its name, and comes back to the same place', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/coursePacks');
  await page.getByRole('button', { name: '筛选', exact: true }).click();
  const sheet = page.getByRole('dialog', { name: '筛选教材' });
  // The sheet is already open when the window changes, so its options must stay within reach at a
  // height of only 375 pixels.
  await page.setViewportSize({ width: 667, height: 375 }); // a phone held sideways
  await sheet.getByRole('radio', { name: '职场' }).click();
  await page.setViewportSize(PHONE);
  await sheet.getByRole('radiogroup', { name: '类型' }).getByRole('radio').first().click();
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();

  await page.getByRole('tab', { name: '单词库' }).click();
  await page.getByRole('searchbox').fill('下册');
  const books = page.getByRole('button', { name: /同步词汇/ });
  await expect(books.first()).toHaveAccessibleName('三年级下册同步词汇');
  await expect(books).toHaveCount(4);
  await books.first().click();
  await expect(page).toHaveURL(/\/word-course\//);

  // A full load drops the page's memory, so the category found below must have been kept
  // elsewhere.
  await page.goto('/coursePacks');
  await page.getByRole('button', { name: '刷新' }).click();
  // The button is enabled again once the refresh is over. Without this wait, the count of zero
  // below could pass on a list that is still empty.
  await expect(page.getByRole('button', { name: '刷新' })).toBeEnabled();
  await expect(page.getByText('选择:').locator('..')).toContainText('职场');
  await expect(page.getByRole('button', { name: /^三年级/ })).toHaveCount(0);
});

test('a search follows pinyin as it is put together, and ends with its library', async ({ page, openSignedIn }) => {
  await openSignedIn('/coursePacks');
  await page.getByRole('tab', { name: '单词库' }).click();
  const field = page.getByRole('searchbox');
  const books = page.getByRole('button', { name: /同步词汇/ });
  // `fill` would set the finished text in one step. The browser's own protocol can also leave a
  // text half composed.
  const keyboard = await page.context().newCDPSession(page);

  await field.click();
  // All five letters are still being composed, with the caret after the last. The search must
  // already use them, and no book matches "xiace".
  await keyboard.send('Input.imeSetComposition', { text: 'xiace', selectionStart: 5, selectionEnd: 5 });
  await expect(page.getByText('没有找到匹配的教材')).toBeVisible();
  // The finished word replaces the composed letters, so the field holds 下册 and not both.
  await keyboard.send('Input.insertText', { text: '下册' });
  await expect(field).toHaveValue('下册');
  await expect(books).toHaveCount(4);

  await field.clear();
  await expect(field).toHaveAttribute('placeholder', '搜索教材、版本');
  await expect(books.first()).toHaveAccessibleName('三年级上册同步词汇');

  await field.fill('下册');
  await page.getByRole('tab', { name: '书库' }).click();
  await expect(field).toHaveValue('');
});

test(
  'books are recommended for every kind of learner, also without a network',
  { tag: '@offline' },
  async ({ page, openSignedIn, device }) => {
    await openSignedIn('/recommended-books');
    await expect(page.getByText(/^当前身份：.+ · 推荐书库 \d+ 本$/)).toBeVisible();
    await page.getByRole('tab', { name: '单词库' }).click();
    await page.getByRole('button', { name: '查看成人职场的推荐' }).click();
    await expect(page.getByRole('button', { name: '外贸英语词汇' })).toBeVisible();

    // Before the worker is active, a reload without a network would have nothing to answer it.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await device.goOffline();
    await page.reload();
    await page.getByRole('tab', { name: '留学生' }).click();
    await page.getByRole('tab', { name: '单词库' }).click();
    await page.getByRole('button', { name: '出国通用词汇' }).click();
    await expect(page).toHaveURL(/\/word-course\/s_707/);
  },
);

test(
  'pages that were opened without a network fill by themselves once it is back',
  { tag: '@offline' },
  async ({ page, openSignedIn, device }) => {
    // Four pages with up to 15 seconds each to recover may take 60 seconds, before any loading is
    // counted.
    test.setTimeout(120_000);
    await openSignedIn('/home');
    await page.evaluate(() => navigator.serviceWorker.ready);
    for (const path of [
      '/course/lexivo_book210',
      '/lesson/Text_classroom',
      '/wordlearn/unit_cet-verbs6',
      '/device-management',
    ]) {
      await device.goOffline();
      await page.goto(path);
      const retry = page.getByRole('button', { name: '重新加载' });
      await expect(retry, path).toBeVisible();
      await device.goOnline();
      // Nobody presses the button: it has to go by itself after the network is back.
      await expect(retry, path).toBeHidden({ timeout: 15_000 });
      await expect(page.getByRole('alert'), path).toBeHidden();
    }
  },
);
