/*
 * Checks what happens when a learner misses an answer so often that the app shows it. Each test
 * types wrong words until that limit, then checks the answer card in a full phone window and in
 * one made lower, opens a word of it in the dictionary, and finally types the right answer. The
 * number of misses is also read from the stored mistake books, so that screen and storage are
 * compared.
 */
import type { CDPSession, Page } from '@playwright/test';
import { DEFAULT_BOOK_SETTINGS } from '../src/app/settings/learnSettings.ts';
import { findLayoutFaults } from './layout.ts';
import { MISSING_WORD_PICTURE, readAnswers } from './lessons.ts';
import { PHONE } from './phoneSize.ts';
import { expect, storedText, test } from './session.ts';

const MISSES_UNTIL_ANSWER = DEFAULT_BOOK_SETTINGS.autoShowAnswerCount;

const title = (page: Page) => page.getByRole('heading').first();
const answer = (page: Page) => page.getByRole('group', { name: '答案' });
/**
 * Gives the count of the first mistake in all books, which is enough while a test misses a single
 * question. Books without a list are skipped, and an empty storage gives 0.
 */
const missesIn = async (page: Page): Promise<number> => {
  const books = JSON.parse((await storedText(page, '@mistake_books')) || '[]');
  return books.flatMap((book: { mistakes?: { wrongCount: number }[] }) => book.mistakes ?? [])[0]?.wrongCount ?? 0;
};

async function expectAnswerReadable(page: Page): Promise<void> {
  const sizes = await answer(page).evaluate((card) => {
    // Keeps the elements that hold a letter or digit in a text of their own, so wrappers and mere
    // signs are not measured.
    const texts = [...card.querySelectorAll('*')].filter(({ childNodes }) =>
      [...childNodes].some(
        ({ nodeType, textContent }) => nodeType === Node.TEXT_NODE && /\w|\p{L}/u.test(textContent!),
      ),
    );
    return texts.map((text) => parseFloat(getComputedStyle(text).fontSize));
  });
  const typed = await page
    .getByRole('textbox')
    .first()
    .evaluate((field) => parseFloat(getComputedStyle(field).fontSize));
  expect(Math.min(...sizes)).toBeGreaterThanOrEqual(12);
  // With a typed size of 30 pixels, the largest text needs at least 21. This line also fails for a
  // card without text, where the largest of no sizes is minus infinity, while the line above would
  // pass with infinity.
  expect(Math.max(...sizes)).toBeGreaterThanOrEqual(0.7 * typed);
  expect(await page.evaluate(findLayoutFaults)).toEqual([]);
  await expect(page.locator('input:focus')).toBeInViewport({ ratio: 1 });
}

async function expectAnswerOpensDictionary(page: Page): Promise<void> {
  const word = answer(page)
    .getByText(/^[a-z][\w\u2060'-]+$/i)
    .first();
  // The card may hold an invisible word joiner inside a word. The dialog's name has none, so it is
  // taken out before the exact comparison.
  const name = (await word.innerText()).replace('\u2060', '');
  await word.tap();
  await expect(page.getByRole('dialog', { name, exact: true })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // After the dictionary closes, a field must have the focus again, or the learner could not type
  // on.
  await expect(page.locator('input:focus')).toHaveCount(1);
}

const WINDOW_ABOVE_KEYBOARD = { ...PHONE, height: 500 };

/** Types like a phone's keyboard, which sends the whole word again with each letter. */
async function compose(keyboard: CDPSession, word: string): Promise<void> {
  // For "at" this sends "a", then "at", and the line after the loop commits "at" as the finished
  // word.
  for (let length = 1; length <= word.length; length++) {
    const text = word.slice(0, length);
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: length, selectionEnd: length });
  }
  await keyboard.send('Input.insertText', { text: word });
}

test('a word that was missed too often is read and typed, by a keyboard that composes words', async ({
  page,
  openSignedIn,
  expectedErrors,
}) => {
  expectedErrors.push(MISSING_WORD_PICTURE);
  await openSignedIn('/lesson/Text_airport?coursePackId=lexivo_book1012');
  const answerTo = await readAnswers(page, 'Gradual_airport');
  const keyboard = await page.context().newCDPSession(page);
  const field = page.getByRole('textbox');
  await expect(field).toBeFocused();
  for (let miss = 1; miss <= MISSES_UNTIL_ANSWER; miss++) {
    // Checked before each miss, so the answer cannot have come earlier than the limit.
    await expect(answer(page)).toBeHidden();
    await compose(keyboard, 'cheking');
    await page.keyboard.press('Enter');
    await expect(page.getByText(`已错 ${miss}`)).toBeVisible();
    // The notice belongs to the first miss alone; for later ones it must be gone.
    await expect(page.getByText('该单词已添加到错题本')).toBeVisible({ visible: miss === 1 });
    await expect(page.getByRole('button', { name: '关闭提示' }), 'nothing lies over the way back').toBeHidden();
    await expect(field).toHaveValue('');
    await page.waitForTimeout(500); // the app ignores an earlier Enter
  }
  await expect.poll(() => missesIn(page)).toBe(MISSES_UNTIL_ANSWER);
  await expectAnswerReadable(page);
  await page.setViewportSize(WINDOW_ABOVE_KEYBOARD);
  await expectAnswerReadable(page);
  await expectAnswerOpensDictionary(page);

  // The field is empty here. This Enter must not count as another miss, which the last line of the
  // test checks.
  await page.keyboard.press('Enter');
  await compose(keyboard, answerTo(await title(page).innerText()));
  await page.keyboard.press('Enter');
  await expect(field).toBeHidden();
  expect(await missesIn(page), 'an Enter without a word').toBe(MISSES_UNTIL_ANSWER);
});

test('the wrong words of a sentence are typed anew beside the answer, the right ones stay', async ({
  page,
  openSignedIn,
  expectedErrors,
}) => {
  expectedErrors.push(MISSING_WORD_PICTURE);
  await openSignedIn('/lesson/Text_airport?coursePackId=lexivo_book1012', {
    settings: { practiceSettings: { mode: 'dictation', fullSentenceOnly: true } },
  });
  const answerTo = await readAnswers(page, 'Text_airport');
  const fields = page.getByRole('textbox');
  await expect(fields.first()).toBeFocused();
  const words = answerTo(await title(page).innerText()).match(/[\w'-]+/g)!;
  const last = words.length - 1;
  // Types all words but the last correctly; the space at the end leads on to the last field.
  await page.keyboard.type(`${words.slice(0, last).join(' ')} `);
  for (let miss = 1; miss <= MISSES_UNTIL_ANSWER; miss++) {
    // The number makes each wrong word different, so the label below cannot be left over from the
    // miss before.
    await page.keyboard.type(`oops${miss}`);
    await page.keyboard.press('Enter');
    await expect(page.getByLabel(`刚才输入：oops${miss}`)).toBeVisible();
    await expect(fields.last()).toHaveValue(/^\u200B?$/); // an invisible character, so that phones report a Backspace
    await expect(fields.last()).toBeFocused();
  }
  await expect(fields.first()).toHaveValue(words[0]!);
  await expectAnswerReadable(page);
  await page.setViewportSize(WINDOW_ABOVE_KEYBOARD);
  await expectAnswerReadable(page);
  await expectAnswerOpensDictionary(page);
  const read = await answer(page).innerText();
  // The last word is read from the card as a learner would read it. It alone is typed, since the
  // right words are still in their fields.
  await page.keyboard.type(read.match(/[\w'-]+/g)!.at(-1)!);
  await page.keyboard.press('Enter');
  await expect(fields).toHaveCount(0);
  await expect.poll(() => missesIn(page)).toBe(MISSES_UNTIL_ANSWER);
});
