/*
 * Follows a learner who looks up a word, hears it and keeps it in a book, then does the same
 * reading without a network, and checks that two favourite books can't share a name. The first
 * test depends on its order: the favourite is sent and the service worker is ready before the
 * device goes offline, so the reload has only stored data to live on.
 */
import { NETWORK_FAILED } from '../src/app/requests/errorWording.ts';
import { DEFAULT_BOOK_NAME } from '../src/data/books/favoriteRules.ts';
import { MISSING_WORD_PICTURE } from './lessons.ts';
import { historySettled, setHidden } from './journey.ts';
import { expect, test } from './session.ts';

test(
  'a word is looked up, heard and kept; later without a network too',
  { tag: '@offline' },
  async ({ page, openSignedIn, device, expectedErrors }) => {
    expectedErrors.push(MISSING_WORD_PICTURE);
    expectedErrors.push(/同步收藏本失败/);
    await openSignedIn('/word-lookup');
    const field = page.getByRole('searchbox');
    await field.pressSequentially('appl');
    await page.getByRole('list', { name: '建议' }).getByRole('button', { name: 'apple', exact: true }).tap();
    await expect(page.getByRole('heading', { name: 'apple' })).toBeVisible();
    await expect(page.getByText(/苹果/).first()).toBeVisible();

    // The wait starts before the tap, since a reply that came in between would be missed. The same
    // holds for `sent` below.
    const recording = page.waitForResponse(/words_mp3_v2\/.*\.mp3/);
    await page.getByRole('button', { name: '播放美音' }).tap();
    expect((await recording).ok()).toBe(true);

    await page.getByRole('button', { name: '收藏', exact: true }).tap();
    await page.getByRole('button', { name: new RegExp(DEFAULT_BOOK_NAME) }).tap();
    await expect(page.getByRole('button', { name: '取消收藏' })).toBeVisible();
    const sent = page.waitForResponse((reply) => /syncAllFavoriteBooks/.test(reply.request().postData() ?? ''));
    // Hiding the page is what makes the app send its favourite books, so the test needn't wait for
    // a later sync.
    await setHidden(page, true);
    await sent;
    await setHidden(page, false);

    await page.getByRole('button', { name: '返回搜索' }).tap();
    await historySettled(page);
    // A worker becomes active only after its install step, in which `public/offline.js` stores the
    // files of the build. Going offline earlier could leave the reload without a page.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await device.goOffline();
    await page.reload();
    await page.getByRole('button', { name: 'apple', exact: true }).tap();
    await expect(page.getByText(/苹果/).first()).toBeVisible();
    await expect(page.getByRole('button', { name: '取消收藏' })).toBeVisible();
    await historySettled(page, 1);
    await page.goBack();
    // This word was never opened, so nothing is stored for it and the lookup has to report the
    // failed network, whereas `apple` above still opens.
    await field.fill('unopened word');
    await page.getByRole('button', { name: '查询' }).tap();
    await expect(page.getByRole('alert')).toHaveText(NETWORK_FAILED);
    await field.fill('another '); // phones add a space after a word
    await field.press('Enter');
    await expect(field).toBeFocused();
  },
);

test('a favourite book gets no name that another one has', async ({ page, openSignedIn }) => {
  await openSignedIn('/favoriteBook');
  for (const name of ['旅行', '工作']) {
    await page.getByRole('button', { name: '新建收藏本' }).first().click();
    await page.getByRole('textbox').last().fill(name);
    await page.getByRole('button', { name: '确认创建' }).click();
  }
  await page.getByRole('button', { name: '工作' }).click();
  await page.getByRole('button', { name: '更多操作' }).click();
  await page.getByRole('menuitem', { name: '重命名' }).click();
  const field = page.getByRole('textbox', { name: '收藏本名称' });
  await field.fill('旅行');
  await field.press('Enter');
  // The refusal alone isn't enough: the heading below shows that the book has kept its old name.
  await expect(page.getByText('收藏本名称已存在')).toBeVisible();
  await expect(page.getByRole('heading', { name: '工作' })).toBeVisible();
});
