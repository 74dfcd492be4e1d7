/*
 * Checks the books of missed, mastered and due words, in lists, menus and the lessons that start
 * from them. Most tests first upload entries through a second signed-in device of the same
 * learner, then open the page and work on what it has downloaded. Dates decide much of the
 * outcome, so entries are dated relative to now, and the review test sets the page's clock itself.
 * Other tests look at layout: small phones, turned phones, and lists with thousands of words.
 */
import { Device } from '../services/testDevice.ts';
import { DAY, shanghaiDay } from '../src/app/values/days.ts';
import { DUE_AFTER_DAYS } from '../src/data/books/reviewRules.ts';
import { historySettled } from './journey.ts';
import { expect, test } from './session.ts';

const word = (english: string, chinese: string) => ({ id: english, english, chinese, type: 'word' });
/**
 * The time so many days ago as an ISO string in UTC, whose first ten characters are used as the
 * date of a book.
 */
const days = (count: number) => new Date(Date.now() - count * DAY).toISOString();

/**
 * The three counts differ, so that a count on the page identifies its word: 4 is apple, 1 is
 * apply, 7 is grape.
 */
async function missThreeWords(device: Device): Promise<void> {
  const day = days(1).slice(0, 10);
  await device.upload('mistakeBook', [
    {
      id: `book-${day}`,
      date: day,
      mistakes: [
        { ...word('apple', '苹果'), wrongCount: 4, addedAt: days(1) },
        { ...word('apply', '申请'), wrongCount: 1, addedAt: days(1) },
        { ...word('grape', '葡萄'), wrongCount: 7, addedAt: days(1) },
      ],
      createdAt: days(1),
      updatedAt: days(1),
    },
  ]);
}

test('a learner finds missed words, practises one of them, and deletes another', async ({
  page,
  learner,
  services,
  openSignedIn,
}) => {
  // Uploaded before the page signs in, so that the words are there when its data is downloaded.
  await missThreeWords(await Device.signIn(services.url, learner.phone, services.codes));
  await openSignedIn('/books');
  await page.getByRole('button', { name: '错题本，3' }).click();
  await page.getByRole('button', { name: '搜索单词' }).click();
  // "app" is part of apple and apply but not of grape, which therefore has to disappear.
  await page.getByRole('searchbox', { name: '搜索单词' }).fill('app');
  await expect(page.getByRole('button', { name: '播放 grape' })).toBeHidden();
  await expect(page.getByText('错误 4次')).toBeVisible();

  await page.getByRole('button', { name: '编辑' }).click();
  await page.getByRole('checkbox', { name: '选择 apply' }).click();
  await page.getByRole('button', { name: '删除选中' }).click();
  await expect(page.getByText('确定删除这 1 条错题吗？')).toBeVisible();
  // Without an exact name, this would also match the button that deletes the selection.
  await page.getByRole('button', { name: '删除', exact: true }).click();
  await expect(page.getByRole('checkbox', { name: '选择 apply' })).toBeHidden();

  await page.getByRole('checkbox', { name: '选择 apple' }).click();
  await page.getByRole('button', { name: '练习选中' }).click();
  await expect(page).toHaveURL(/\/lesson\/mistake-book-all/);
  await expect(page.getByText('苹果')).toBeVisible();

  await historySettled(page, 1);
  await page.reload();
  await expect(page.getByText('苹果')).toBeVisible();
  // The reloaded lesson must still consist of the one chosen word, not of the whole book.
  await expect(page.getByText('已完成0/1')).toBeVisible();
});

test('whoever removes the last word is done with editing', async ({ page, learner, services, openSignedIn }) => {
  const other = await Device.signIn(services.url, learner.phone, services.codes);
  await missThreeWords(other);
  await other.upload('masteredWord', [{ ...word('pear', '梨'), masteredAt: days(1) }]);
  await openSignedIn('/mistakeBook');
  // Both lists go through the same steps and differ only in the words on their buttons.
  for (const [tab, remove, confirm] of [
    ['错题本', '删除选中', '删除'],
    ['掌握列表', '移除选中', '移除'],
  ] as const) {
    await page.getByRole('tab', { name: tab }).click();
    await expect(page.getByRole('button', { name: '编辑' })).toBeEnabled(); // no longer the last tab's
    await page.getByRole('button', { name: '编辑' }).click();
    await page.getByRole('checkbox', { name: '全选' }).click();
    await page.getByRole('button', { name: remove }).click();
    await page.getByRole('button', { name: confirm, exact: true }).click();
    // With the last word gone there is nothing to edit, so the button must be disabled rather than
    // stay in editing mode.
    await expect(page.getByRole('button', { name: '编辑' })).toBeDisabled();
  }
});

test('thousands of words and long sentences leave the figures whole', async ({
  page,
  learner,
  services,
  openSignedIn,
}) => {
  const other = await Device.signIn(services.url, learner.phone, services.codes);
  const [date, addedAt] = [days(1).slice(0, 10), days(1)];
  const book = { date, createdAt: addedAt, updatedAt: addedAt };
  const mistakes = Array.from({ length: 5000 }, (_, count) => ({
    ...word(`word${count}`, '词'),
    wrongCount: 1,
    addedAt,
  }));
  const items = ['the check-in desk', 'passport', 'small suitcase', 'window seat'].map((thing) => ({
    ...word(`Excuse me, could you tell me where I can find my ${thing}?`, '打扰一下'),
    addedAt,
  }));
  // The newest entry, a day younger than the others, and missed twice, so that "错误 2次" can mean no
  // other.
  const sentence = { ...items[0]!, wrongCount: 2, addedAt: days(0) };
  // The sentence takes the place of the first word, which keeps the total at exactly 5000: 1 +
  // 4999.
  await other.upload('mistakeBook', [{ ...book, id: `book-${date}`, mistakes: [sentence, ...mistakes.slice(1)] }]);
  await other.upload('reviewBook', [{ ...book, id: `review-${date}`, items }]);

  await page.setViewportSize({ width: 360, height: 740 });
  await openSignedIn('/books');
  const figure = page.getByText('5000', { exact: true });
  await expect(figure.first()).toBeVisible();
  // Text that is wider than its box would be cut off, so no element with the figure may have a
  // scroll width above its own width.
  expect(await figure.evaluateAll((all) => all.filter((one) => one.scrollWidth > one.clientWidth).length)).toBe(0);

  await page.goto('/mistakeBook');
  // The long sentence at the top must leave its count fully visible without scrolling.
  await expect(page.getByText('错误 2次')).toBeInViewport({ ratio: 1 });

  await page.setViewportSize({ width: 820, height: 1180 });
  await page.goto('/review');
  // A height under 20 pixels means that the label stays on one line.
  expect((await page.getByText('4 个单词').boundingBox())!.height).toBeLessThan(20);
});

test('a menu that was left open with its page takes no way back from the next one', async ({ page, openSignedIn }) => {
  await openSignedIn('/mistakeBook');
  await page.getByRole('button', { name: '错题日期' }).click();
  // The open menu counts as a layer in the state of the history entry, and the page must be left
  // while that layer is still there.
  await expect.poll(() => page.evaluate(() => history.state.layers)).toBe(1);
  await page.getByRole('button', { name: '排行榜' }).click();
  await page.getByRole('button', { name: '设置' }).click();
  await page.getByRole('button', { name: '关闭设置' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  // Closing the settings may still be changing the history, and going back too early would start
  // from the wrong entry.
  await historySettled(page);
  await page.goBack();
  // A single step back has to be enough, so neither the menu nor the settings may leave an entry
  // behind.
  await expect(page).toHaveURL('/mistakeBook');
});

test('learners find and choose mistakes on the smallest phone too', async ({ page, openSignedIn }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await openSignedIn('/mistakeBook');
  await page.getByRole('button', { name: '搜索单词' }).click();
  // The ratio of 1 demands the whole button, not just an edge of it.
  await expect(page.getByRole('button', { name: '开始练习' })).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: '错题次数' }).click();
  await expect(page.getByRole('button', { name: '确定' })).toBeInViewport({ ratio: 1 });
});

test('a phone that is turned keeps what is searched for, and has the whole menu over an empty list', async ({
  page,
  learner,
  services,
  openSignedIn,
}) => {
  await missThreeWords(await Device.signIn(services.url, learner.phone, services.codes));
  await openSignedIn('/mistakeBook');
  await page.getByRole('button', { name: '搜索单词' }).click();
  const search = page.getByRole('searchbox');
  // Typing, deleting and typing again empties the field in between, and the final text must still
  // be exactly "none".
  await search.pressSequentially('a');
  await search.press('Backspace');
  await search.pressSequentially('none');
  await expect(page.getByRole('button', { name: '播放 apple' })).toBeHidden();
  // Turns the phone both ways and ends in the low, wide position, in which the menu is then
  // opened.
  for (const [width, height] of [
    [740, 360],
    [360, 740],
    [740, 360],
  ] as const) {
    await page.setViewportSize({ width, height });
    await expect(search).toHaveValue('none');
  }
  await page.getByRole('button', { name: '错题次数' }).click();
  // Playwright clicks only where the button can receive the click, so this fails if something
  // covers it.
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByRole('menu')).toBeHidden();
});

test('a review that was left goes on with the next word, and asks all of them when it is due again', async ({
  page,
  learner,
  services,
  openSignedIn,
}) => {
  const device = await Device.signIn(services.url, learner.phone, services.codes);
  const noon = Date.parse(`${shanghaiDay(Date.now())}T12:00+08:00`); // at midnight the test would fail
  // Moves the page's date without firing its timers. It has to be set before the page opens,
  // because due words are worked out from the date.
  await page.clock.setSystemTime(noon);
  const [first, second] = DUE_AFTER_DAYS as [number, number];
  // Exactly as old as the first interval, so the words are due today.
  const addedAt = new Date(noon - first * DAY).toISOString();
  // Noon in Shanghai is 04:00 in UTC, so the UTC date cut out here is the same day as in Shanghai.
  const date = addedAt.slice(0, 10);
  const items = [word('misunderstanding', '误会'), word('pear', '梨')].map((item) => ({ ...item, addedAt }));
  await device.upload('reviewBook', [{ id: `review-${date}`, date, items, createdAt: addedAt, updatedAt: addedAt }]);
  // The largest letters together with a word of 16 letters put the width of the phone to the test.
  await openSignedIn('/review', { settings: { bookSettings: { wordFontSizeLevel: 4 } } });
  await page.getByRole('button', { name: /^立即复习/ }).click();
  await expect(page.getByText('误会')).toBeVisible();
  await expect(page.getByRole('textbox')).toBeFocused();
  await page.keyboard.type('misunderstanding');
  await page.keyboard.press('Enter');
  await expect(page.getByText('已完成1/2')).toBeVisible();
  const answer = page.getByRole('heading', { name: 'misunderstanding' });
  await expect(answer).toBeInViewport({ ratio: 1 });
  expect((await answer.boundingBox())!.height, 'a word is never broken').toBeLessThan(80);
  await page.getByRole('button', { name: '返回' }).click();
  await page.getByRole('button', { name: '退出', exact: true }).click();

  await expect(page.getByText('1/2 个单词')).toBeVisible();
  await expect(page).toHaveURL('/review'); // a reload before that would open the lesson
  await page.reload();
  await page.getByRole('button', { name: /^立即复习/ }).click();
  // The answered word is skipped after the reload, and the count still includes it.
  await expect(page.getByText('梨')).toBeVisible();
  await expect(page.getByText('已完成1/2')).toBeVisible();
  await page.getByRole('button', { name: '返回' }).click();
  await page.getByRole('button', { name: '退出', exact: true }).click();

  await expect(page).toHaveURL('/review');
  // Makes the words as old as the second interval. With intervals of 1 and 3 days, the clock would
  // move on by 2 and the words would be 3 days old.
  await page.clock.setSystemTime(noon + (second - first) * DAY);
  await page.reload();
  await expect(page.getByText(`${second}天前`)).toBeVisible();
  // The exact match matters, because "1/2 个单词" from the unfinished review also contains this text.
  await expect(page.getByText('2 个单词', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: /^立即复习/ }).click();
  await expect(page.getByText('误会')).toBeVisible();
  // The new review starts from zero, and with the word that was already answered the last time.
  await expect(page.getByText('已完成0/2')).toBeVisible();
});
