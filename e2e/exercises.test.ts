/*
 * Goes through the kinds of exercise that a sentence can be practised with: putting words in
 * order, reading aloud, learning word by word, and copying. The setting for the mode selects the
 * exercise when the lesson is opened. The tests look up the right answer from the Chinese heading
 * on the page, so they work with whichever sentence is asked, and use the pressed state of a
 * word's button to tell placed words from those still to be chosen.
 */
import type { Page } from '@playwright/test';
import { MISSING_WORD_PICTURE, readAnswers, shortenLesson } from './lessons.ts';
import { PHONE } from './phoneSize.ts';
import { expect, test } from './session.ts';

const COURSE = 'Text_airport';

/**
 * A word can occur twice in a sentence, so the first button in the wanted state is taken. Once
 * it's placed, the same search finds the next one.
 */
const chip = (page: Page, word: string, isPlaced: boolean) =>
  page.getByRole('button', { name: word, exact: true, pressed: isPlaced }).first();

const sentence = (page: Page) =>
  page
    .getByRole('heading')
    .filter({ hasText: /[\u4e00-\u9fff]/ })
    .last();

/**
 * Splits at blanks only, so punctuation stays with its word, as it does on the buttons.
 */
async function readEnglishWords(page: Page): Promise<string[]> {
  const answerTo = await readAnswers(page, COURSE);
  return answerTo(await sentence(page).innerText()).split(' ');
}

test('a sentence is put in order by tapping, dragging, and by keys alone', async ({ page, openSignedIn }) => {
  await openSignedIn(`/lesson/${COURSE}`, { settings: { practiceSettings: { mode: 'choose' } } });
  await expect(page.getByText('请选择单词拼成句子...')).toBeVisible();
  const words = await readEnglishWords(page);
  const [first, second] = words as [string, string];

  // During the first tap's animation, the second tap has no effect.
  await chip(page, second, false).dblclick();
  // The word must still be placed: a second tap that counted would have taken it back.
  await expect(chip(page, second, true)).toBeVisible();
  await page.setViewportSize({ width: 820, height: 1180 }); // a tablet
  await expect(page.getByRole('button', { name: '重置已选单词' })).toBeInViewport({ ratio: 1 });
  await page.setViewportSize(PHONE);
  // The second word is already down, so the order becomes second, first, third and so on, which
  // has to be rejected.
  for (const word of [first, ...words.slice(2)]) await chip(page, word, false).tap();
  await page.getByRole('button', { name: '提交练习' }).tap();
  await expect(page.getByText('请检查你的拼写顺序')).toBeVisible();
  await page.getByRole('button', { name: '继续修改' }).tap();

  await page.waitForTimeout(600); // until the last word has arrived
  // Both places are measured before the drag, because the words move once it has begun.
  const [from, to] = [(await chip(page, first, true).boundingBox())!, (await chip(page, second, true).boundingBox())!];
  await page.mouse.move(from.x + from.width / 2, from.y + from.height / 2);
  await page.mouse.down();
  // A short move first, so that the drag is under way before the pointer heads for its target.
  await page.mouse.move(from.x + 20, from.y + 10, { steps: 3 });
  // Two pixels inside the left edge of the second word, so that the first word lands in front of
  // it and the sentence is right.
  await page.mouse.move(to.x + 2, to.y + to.height / 2, { steps: 8 });
  await page.mouse.up();
  await page.getByRole('button', { name: '提交练习' }).tap();
  await expect(page.getByText('听音选词 正确！')).toBeVisible();
  const solved = await sentence(page).innerText();
  // The message must be gone before the next sentence is read, or the words of the solved one
  // could be taken.
  await expect(page.getByText('听音选词 正确！')).toBeHidden();
  await expect(page.getByText('请选择单词拼成句子...')).toBeVisible();
  await expect(sentence(page)).not.toHaveText(solved);

  await page.keyboard.press('Tab');
  // Focus and the space bar replace the tap, in the right order from the start.
  for (const word of await readEnglishWords(page)) {
    await chip(page, word, false).focus();
    await page.keyboard.press('Space');
    await expect(chip(page, word, true)).toBeVisible();
  }
  const next = await sentence(page).innerText();
  // The first Enter submits the sentence, and the one after the message goes on to the next.
  await page.keyboard.press('Enter');
  await expect(page.getByText('听音选词 正确！')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(sentence(page)).not.toHaveText(next);
});

test('words that are left in the wrong order count as a mistake', async ({ page, openSignedIn }) => {
  await openSignedIn('/home', { settings: { practiceSettings: { mode: 'choose' } } });
  // With one sentence left, the lesson ends after a single answer and its result can only be 0/1
  // or 1/1.
  await shortenLesson(page, 'Gradual_airport', 1);
  await page.goto(`/lesson/${COURSE}`);
  await expect(page.getByText('请选择单词拼成句子...')).toBeVisible();
  for (const word of (await readEnglishWords(page)).reverse()) await chip(page, word, false).tap();
  // Goes on without submitting, so the wrong order is counted as it stands.
  await page.getByRole('button', { name: '下一题' }).tap();
  await expect(page.getByRole('img', { name: '正确/总题：0/1' })).toBeVisible();
});

test('who reads aloud in the largest size finds the end of a long sentence', async ({ page, openSignedIn }) => {
  await page.setViewportSize({ width: 820, height: 1180 });
  await openSignedIn('/lesson/Text_success-and-failure', {
    settings: { bookSettings: { wordFontSizeLevel: 4 }, practiceSettings: { mode: 'speaking' } },
  });
  // The last word of the sentence, which starts out of view at this size.
  const last = page.getByText('malaria.', { exact: true });
  await expect(last).not.toBeInViewport();
  await page.getByRole('button', { name: '查看后面的单词' }).tap();
  await expect(last).toBeInViewport({ ratio: 1 });
});

test('a sentence is read word by word before it is asked', async ({ page, openSignedIn, expectedErrors }) => {
  expectedErrors.push(MISSING_WORD_PICTURE);
  await openSignedIn(`/lesson/${COURSE}`, { settings: { practiceSettings: { mode: 'learn' } } });
  // Remembered, to show later that the lesson stayed where it was.
  const asked = await sentence(page).innerText();
  await page.getByRole('button', { name: 'where' }).tap();
  const popup = page.getByRole('dialog', { name: 'where' });
  await popup.getByRole('button', { name: '收藏' }).tap();
  await page.getByRole('button', { name: '新建收藏本' }).tap();
  await page.getByRole('textbox', { name: '收藏本名称' }).tap();
  // The name contains letters, a blank and a digit, and Enter follows. None of these keys may
  // reach the lesson behind the dialog.
  await page.keyboard.type('Trip 1');
  await page.keyboard.press('Enter');
  // The button changes its name once the word is in the new book.
  await popup.getByRole('button', { name: '取消收藏' }).waitFor();
  await expect(page.getByRole('dialog', { name: '添加到收藏本' })).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(popup).toBeHidden();
  await expect(sentence(page), 'no key was an answer').toHaveText(asked);

  const below = page.getByRole('button', { name: '查看后面的单词' });
  await expect(below).toBeVisible();
  // One tap may not reach the end, so the whole block is repeated until the button is gone. The
  // short timeouts let an attempt fail quickly if the button vanishes between the check and the
  // tap.
  await expect(async () => {
    if (await below.isVisible()) await below.tap({ timeout: 1000 });
    await expect(below).toBeHidden({ timeout: 1000 });
  }).toPass();
  await expect(page.getByRole('button', { name: /^desk，/ })).toBeInViewport();
});

test('the answer to a sentence tells its grammar, and each of its words', async ({
  page,
  openSignedIn,
  expectedErrors,
}) => {
  expectedErrors.push(MISSING_WORD_PICTURE);
  await openSignedIn(`/lesson/${COURSE}`, { settings: { practiceSettings: { mode: 'copy' } } });
  await expect(page.getByRole('textbox').first()).toBeFocused();
  const words = await readEnglishWords(page);
  // Copying needs no Enter: the grammar appears after the last letter.
  await page.keyboard.type(words.join(' '));
  await expect(page.getByText('主语', { exact: true })).toBeVisible();

  await page.getByRole('button', { name: /查看句子解析$/ }).tap();
  await expect(page.getByRole('heading', { name: '句子解析' })).toBeVisible();
  await page.getByRole('button', { name: '关闭句子解析' }).tap();
  await expect(page.getByRole('heading', { name: '句子解析' })).toBeHidden();

  await page.getByRole('button', { name: /where/ }).tap();
  await expect(page.getByRole('heading', { name: 'where' })).toBeVisible();
});
