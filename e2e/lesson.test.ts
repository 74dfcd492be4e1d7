/*
 * Plays lessons through in each way of answering: words from memory, sentences word by word,
 * dictation and copying. `readAnswers` gives a lookup from the question on show to its answer, so
 * the tests type what fits whichever question comes. Keys go to the focused field, which is why
 * the tests keep waiting for focus or for a changed heading before they type on. Further tests
 * enlarge all letters or shrink the window and measure whether words and hints still fit.
 */
import type { Locator, Page } from '@playwright/test';
import { historySettled } from './journey.ts';
import { MISSING_WORD_PICTURE, nextCard, readAnswers, SLOW_TYPING } from './lessons.ts';
import { PHONE } from './phoneSize.ts';
import { expect, storedText, test } from './session.ts';

const title = (page: Page) => page.getByRole('heading').first();
const next = (page: Page) => page.getByRole('button', { name: '下一题' }).first();

test('a word lesson is typed from memory, and taken up where it was left', async ({ page, openSignedIn }) => {
  await openSignedIn('/lesson/unit_airport?coursePackId=lexivo_book1012');
  const field = page.getByRole('textbox', { name: '输入英文' });
  await expect(field).toBeFocused();
  const answerTo = await readAnswers(page, 'unit_airport');
  const first = await title(page).innerText();

  await page.keyboard.type('nonsense');
  await page.keyboard.press('Enter');
  await expect(page.getByLabel('刚才输入：nonsense')).toBeVisible();
  // A wrong answer is shown beside the field, which is emptied for the next try while the question
  // stays.
  await expect(field).toHaveValue('');

  let answered = '';
  for (let question = 0; question < 2; question++) {
    await expect(field).toBeFocused();
    const asked = await title(page).innerText();
    answered = answerTo(asked);
    await page.keyboard.type(answered, SLOW_TYPING);
    // The first Enter submits, the second goes on. Waiting for the field to vanish in between
    // keeps the second from arriving before the answer is judged.
    await page.keyboard.press('Enter');
    await expect(field).toBeHidden();
    await page.keyboard.press('Enter');
    // Without this wait, the next round could read the old heading and type the answer to the
    // wrong question.
    await expect(title(page)).not.toHaveText(asked);
  }
  const third = await title(page).innerText();
  expect(third).not.toBe(first);

  // Progress is saved some time after the answer, so the test polls for the last one; an earlier
  // reload could lose it.
  await expect.poll(() => storedText(page, '@course_progress')).toContain(answered);
  await page.reload();
  await expect(title(page)).toHaveText(third);
});

test('a sentence is typed word by word, by whatever keyboard', async ({ page, openSignedIn }) => {
  await openSignedIn('/lesson/Text_airport');
  const answerTo = await readAnswers(page, 'Gradual_airport');
  const fields = page.getByRole('textbox');
  const texts = () => fields.evaluateAll((all) => all.map((field) => (field as HTMLInputElement).value));
  // Composed input, as from a phone's keyboard, can't be sent through `page.keyboard`, so it goes
  // through Chromium's own protocol.
  const keyboard = await page.context().newCDPSession(page);
  await expect(fields.first()).toBeFocused();
  // There is one field per word and the steps below need a third, so shorter questions are
  // answered and passed over first.
  while ((await fields.count()) < 3) {
    await page.keyboard.type(answerTo(await title(page).innerText()), SLOW_TYPING);
    await page.keyboard.press('Enter');
    await expect(fields).toHaveCount(0);
    await next(page).tap();
    await expect(fields.first()).toBeFocused();
  }
  const words = answerTo(await title(page).innerText()).match(/[\w'-]+/g)!;

  // Types like a phone's keyboard, which can replace the letters of a word by a suggestion.
  for (const word of words.slice(0, 2)) {
    // Composes the first letter, lets a suggestion replace it, then commits the right word over
    // both. The space that follows has to move on to the next field.
    await keyboard.send('Input.imeSetComposition', { text: word.slice(0, 1), selectionStart: 1, selectionEnd: 1 });
    await keyboard.send('Input.imeSetComposition', { text: 'oops', selectionStart: 4, selectionEnd: 4 });
    await keyboard.send('Input.insertText', { text: word });
    await keyboard.send('Input.insertText', { text: ' ' });
  }
  await expect(fields.nth(2)).toBeFocused();
  // The values must equal the bare words: neither `oops` nor the space may be left in a field.
  expect((await texts()).slice(0, 2)).toEqual(words.slice(0, 2));

  // A phone's Backspace can come without a key event.
  await page.evaluate(() => document.execCommand('delete'));
  // The third field is still empty, so deleting there leads back to the word before.
  await expect(fields.nth(1)).toBeFocused();
  await page.keyboard.press('ArrowRight');
  await expect(fields.nth(2)).toBeFocused();

  await page.waitForTimeout(100); // the app focuses the field once more after 50 ms, which would undo `blur()`
  await page.evaluate(() => {
    // Replaces the playing of sounds by a mark in the title, which lets the test see that the key
    // still gets its sound.
    AudioBufferSourceNode.prototype.start = () => void (document.title = '♪');
    // Takes the focus from the field, which must still get the next key.
    (document.activeElement as HTMLElement).blur();
  });
  await page.keyboard.press('Backspace');
  await expect(page).toHaveTitle('♪');
  // Both deletions together have taken one letter: of `like`, `lik` is left. The next line types
  // the missing letter again, and a space to go on.
  await expect(fields.nth(1)).toHaveValue(words[1]!.slice(0, -1));
  await expect(fields.nth(1)).toBeFocused();
  await page.keyboard.type(`${words[1]!.at(-1)} `);

  await page.keyboard.type(words.slice(2).join(' '));
  await page.keyboard.press('Enter');
  await expect(fields).toHaveCount(0);
});

test('below each word of a dictated sentence stands what it means', async ({ page, openSignedIn }) => {
  await openSignedIn('/lesson/Text_airport', {
    settings: { practiceSettings: { mode: 'dictation', fullSentenceOnly: true } },
  });
  await page.getByText('柜台', { exact: true }).tap();
  await expect(page.getByRole('textbox').last(), 'its meaning leads to a word').toBeFocused();
  // Rounded to whole pixels, so that fractions from the layout don't make two aligned boxes
  // differ.
  const bottomOf = (view: Locator) => view.evaluate((element) => Math.round(element.getBoundingClientRect().bottom));
  const mark = await bottomOf(page.getByText('?', { exact: true }));
  expect(mark, 'the mark stands beside the word').toBe(await bottomOf(page.getByRole('textbox').last()));
});

/** As messengers do at their learners' wish, and web views where the phone itself has larger letters. */
const enlargeLetters = (page: Page) =>
  page.addInitScript(() =>
    document.addEventListener('DOMContentLoaded', () => document.body.style.setProperty('text-size-adjust', '200%')),
  );

for (const mode of ['choose', 'speaking', 'learn'] as const) {
  test(`long words and signs fit, also where all letters are enlarged (${mode})`, async ({ page, openSignedIn }) => {
    await openSignedIn('/', { settings: { practiceSettings: { mode } } });
    // An init script only takes effect from the next navigation, so it's added before the lesson
    // is opened.
    await enlargeLetters(page);
    // Puts a word of 15 letters in place of one with 6 in the course that the server sends, so the
    // layout is tried with a word that is hard to fit.
    await page.route('**/courses/*_airport.json', async (route) => {
      const response = await route.fetch();
      await route.fulfill({ response, body: (await response.text()).replaceAll('Excuse', 'Congratulations') });
    });
    await page.goto('/lesson/Text_airport');
    await expect(page.getByText('Congratulations', { exact: true }).last()).toBeVisible();
    // Picks elements whose text has no space, which can't wrap between words. Content may exceed
    // its box by 1 px, as 121 in 120; at 122 it counts as cut, and so does anything past the
    // window's right edge.
    const cut = await page
      .getByText(/^\S+$/)
      .evaluateAll((texts) =>
        texts
          .filter(
            (text) => text.scrollWidth > text.clientWidth + 1 || text.getBoundingClientRect().right > window.innerWidth,
          )
          .map(({ textContent }) => textContent),
      );
    expect(cut).toEqual([]);
  });
}

test('in a messenger that enlarges all letters, no typed word is cut off', async ({ page, openSignedIn }) => {
  await openSignedIn('/');
  await enlargeLetters(page);
  await page.goto('/lesson/Text_success-and-failure');
  const field = page.getByRole('textbox').first();
  await expect(field).toBeFocused();
  await page.keyboard.type('medicine', SLOW_TYPING);
  // Zero means that the field has grown with its letters; otherwise the start or end of the word
  // would be scrolled out of sight.
  expect(await field.evaluate((input) => input.scrollWidth - input.clientWidth)).toBe(0);
});

test('in a messenger that enlarges all letters, a missed letter and a spelled word fit their boxes', async ({
  page,
  openSignedIn,
  expectedErrors,
}) => {
  expectedErrors.push(MISSING_WORD_PICTURE);
  const heightBeyondBox = (view: Locator) =>
    view.evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight);
  await openSignedIn('/');
  await enlargeLetters(page);
  await page.goto('/wordlearn/unit_colours?coursePackId=s_394');
  await page.getByRole('button', { name: '仅拼写' }).tap();
  await page.getByRole('button', { name: '开始学习' }).tap();
  await nextCard(page);
  // A wrong letter, which the app then shows in a box whose height has to suit the enlarged
  // letters.
  await page.keyboard.type('x');
  expect(await heightBeyondBox(page.getByText('x', { exact: true }))).toBe(0);

  await page.goto('/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2');
  await page.getByRole('tab', { name: /拼写/ }).tap();
  expect(await heightBeyondBox(page.getByRole('textbox', { name: '输入单词拼写' }))).toBe(0);
});

for (const [where, viewport, isMobile] of [
  ['on a laptop', { width: 1366, height: 768 }, false],
  ["above a phone's keyboard", { ...PHONE, height: 480 }, true],
] as const) {
  test.describe(where, () => {
    // Touch goes with the phone only, as the hints below differ: a laptop names the Enter key, a
    // phone the 完成 key of its keyboard.
    test.use({ viewport, isMobile, hasTouch: isMobile });

    test('a learner reads how a sentence is handed in, and what was wrong about it', async ({ page, openSignedIn }) => {
      await openSignedIn('/lesson/Text_success-and-failure', {
        settings: {
          bookSettings: { autoShowAnswerCount: 3 },
          practiceSettings: { mode: 'dictation', fullSentenceOnly: true },
        },
      });
      const fields = page.getByRole('textbox');
      await expect(fields.first()).toBeFocused();
      await fields.last().focus(); // only there Enter submits the answer
      await expect(page.getByText(isMobile ? /“完成”提交$/ : /回车键提交$/)).toBeInViewport({ ratio: 1 });
      await fields.first().focus();
      await expect(fields.first()).toHaveAttribute('enterkeyhint', 'next');
      await expect(fields.last()).toHaveAttribute('enterkeyhint', 'done');

      const count = await fields.count();
      // The texts follow from `autoShowAnswerCount: 3`: two misses count towards three, the second
      // with a warning, and the third reaches the limit.
      for (const misses of ['已错 1/3 次', '已错 2/3 次 (再错一次将显示答案)', '已错 3 次']) {
        // Each space leads to the next field, so after one `ab` per word the last field has been
        // reached, the only one where Enter submits.
        for (let word = 0; word < count; word++) await page.keyboard.type('ab ', SLOW_TYPING);
        await page.keyboard.press('Enter');
        await expect(page.getByText(misses)).toBeInViewport({ ratio: 1 });
      }
      if (!isMobile) await expect(page.getByLabel('刚才输入：ab').last()).toBeInViewport({ ratio: 1 });
    });
  });
}

test('a text is copied letter by letter, and taken up where it was left', async ({ page, openSignedIn }) => {
  await openSignedIn('/lesson/Text_airport?coursePackId=lexivo_book1012', {
    settings: { practiceSettings: { mode: 'copy' } },
  });
  const answerTo = await readAnswers(page, 'Text_airport');
  const field = page.getByRole('textbox', { name: '照着输入英文' });
  await expect(field).toBeFocused();

  // Punctuation doesn't have to be typed.
  await page.keyboard.type(answerTo(await title(page).innerText()).replace(/[^a-zA-Z ]/g, ''));
  // No Enter was pressed: in copy mode the sentence is finished by its last letter.
  await expect(field).toBeHidden();
  await next(page).tap();

  await expect(field).toBeFocused();
  const second = await title(page).innerText();
  await page.keyboard.press('Enter');
  await expect(page.getByText('还没抄完，接着输入')).toBeVisible();
  // Two wrong letters take the places of the first two right ones. Copying therefore goes on from
  // the third, which is what `slice(2)` leaves: `Thank you` becomes `ank you`.
  await page.keyboard.type('zz');
  await expect(page.getByText(/^输入了 z，这里是 .，按退格键改正$/)).toBeVisible();
  await page.keyboard.type(
    answerTo(second)
      .replace(/[^a-zA-Z ]/g, '')
      .slice(2),
  );
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog', { name: '输入内容有错误' });
  // Declining keeps the learner on the sentence with its mistakes, so the reload below has to come
  // back to this one and not to the next.
  await dialog.getByRole('button', { name: '暂不' }).tap();
  await expect(field).toBeFocused();
  await historySettled(page, 1);
  await page.reload();
  await expect(title(page)).toHaveText(second);

  await expect(field).toBeFocused();
  // Inserts the whole sentence at once, without key events and with its punctuation, which the
  // field has to accept as well.
  await page.keyboard.insertText(answerTo(second));
  await expect(field).toBeHidden();
  await next(page).tap();
  await expect(title(page)).not.toHaveText(second);
});

test('whoever presses just as the next word comes by itself has neither marked nor skipped it', async ({
  page,
  openSignedIn,
}) => {
  // Must come before the app is opened, so that the app's timers run on the test's clock.
  await page.clock.install();
  await openSignedIn('/lesson/unit_airport?coursePackId=lexivo_book1012', {
    settings: {
      practiceSettings: { mode: 'copy' },
      bookSettings: { autoNextQuestion: true, effectSound: false },
    },
  });
  await expect(page.getByRole('textbox', { name: '照着输入英文' })).toBeFocused();
  const first = await title(page).innerText();
  const answerTo = await readAnswers(page, 'unit_airport');
  // Jumps ahead and stops the clock there. After this, the app's time only moves by `runFor`,
  // however long the test itself takes.
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.keyboard.type(answerTo(first));
  // Moves on in steps of 10 ms until the heading changes, so the presses below come right after
  // the next word has appeared.
  await expect(async () => {
    await page.clock.runFor(10);
    expect(await title(page).innerText()).not.toBe(first);
  }).toPass({ intervals: [0] });
  const second = await title(page).innerText();

  const mastered = page.getByRole('button', { name: '已掌握' });
  // This press comes at once and the one on 下一题 300 ms later; neither may count. After 600 ms, the
  // same two buttons work again.
  await mastered.click();
  await page.clock.runFor(300);
  await next(page).click();
  await page.clock.runFor(300);
  // Reads the values once instead of using a retrying check, since the clock stands still and this
  // exact moment matters.
  expect(await title(page).innerText()).toBe(second);
  expect(await mastered.getAttribute('aria-pressed')).toBe('false');
  await mastered.click();
  await expect(mastered).toHaveAttribute('aria-pressed', 'true');
  await next(page).click();
  await expect(title(page)).not.toHaveText(second);
});
