/*
 * Writes right answers into lessons in the way different keyboards deliver them, and expects each
 * to be accepted. A table turns an answer into the pieces a keyboard sends, and a DevTools session
 * puts them into the focused field as inserted text or as a growing composition. Sentences are
 * tried in two modes, single words on the cards of a unit and in a word's spelling tab. Where
 * answers were judged, the stored mistakes are read at the end and must be empty.
 */
import type { Page } from '@playwright/test';
import { LATE_PRESS_MS } from '../src/platform/latePresses.ts';
import { MISSING_WORD_PICTURE, nextCard, readAnswers } from './lessons.ts';
import { expect, storedText, test } from './session.ts';

test.beforeEach(({ expectedErrors }) => void expectedErrors.push(MISSING_WORD_PICTURE));

/**
 * Shifts printable ASCII to its full-width form: "a" is 0x61 and becomes 0xff41. The blank lies
 * outside both the range and the shift, so it's replaced separately.
 */
const wide = (text: string) =>
  text.replace(/[!-~]/g, (sign) => String.fromCharCode(sign.charCodeAt(0) + 0xfee0)).replaceAll(' ', '\u3000');

/** Keyboards send the same text in different pieces. */
const PIECES_BY_KEYBOARD: Record<string, (text: string) => readonly string[]> = {
  'wide letters': (text) => [...wide(text)],
  'words of a list, each with a blank': (text) => text.split(' ').map((word) => `${word} `),
  'a blank before each word': (text) => text.split(/(?= )/),
  'all at once': (text) => [text],
  'a capital, curly quotes and an emoji': (text) => [
    text.charAt(0).toUpperCase(),
    ...text.slice(1).replaceAll("'", '’'),
    '👍🏽',
  ],
};

/**
 * The pieces arrive without key presses, so code that listens for keydown alone wouldn't notice
 * them. DevTools sessions exist in Chromium only.
 */
async function openKeyboard(page: Page) {
  const keyboard = await page.context().newCDPSession(page);
  return {
    async type(pieces: readonly string[]): Promise<void> {
      for (const text of pieces) {
        await keyboard.send('Input.insertText', { text });
        await page.waitForTimeout(150); // until a space has moved the focus to the next word
      }
    },
    /** Types like voice typing, which sends the whole text again after each word. */
    async speak(text: string): Promise<void> {
      const words = text.split(' ');
      for (const place of words.keys()) {
        const said = words.slice(0, place + 1).join(' ');
        const end = said.length;
        await keyboard.send('Input.imeSetComposition', { text: said, selectionStart: end, selectionEnd: end });
        await page.waitForTimeout(150);
      }
      // Ends the composition by committing the same text.
      await keyboard.send('Input.insertText', { text });
    },
  };
}

for (const mode of ['dictation', 'copy'] as const) {
  test(`a sentence is right however a keyboard writes it: ${mode}`, async ({ page, openSignedIn }) => {
    // The fixed waits add up: a sentence of 40 wide letters alone takes 40 × 150 ms, which is 6
    // seconds.
    test.setTimeout(120_000);
    await openSignedIn('/lesson/Text_airport', { settings: { practiceSettings: { mode, fullSentenceOnly: true } } });
    const answerTo = await readAnswers(page, 'Text_airport');
    const question = page
      .getByRole('main')
      .getByRole('heading')
      .filter({ hasText: /\p{Script=Han}/u })
      .last();
    const field = page.getByRole('textbox').first();
    const { type, speak } = await openKeyboard(page);
    // The voice has no pieces, and its null selects speak() below.
    for (const [name, piecesOf] of [...Object.entries(PIECES_BY_KEYBOARD), ['a voice', null] as const]) {
      await expect(field).toBeVisible();
      await page.waitForTimeout(500);
      const asked = await question.innerText();
      // Drops punctuation but keeps apostrophes, hyphens and blanks: "Where's the check-in desk?"
      // is typed as "Where's the check-in desk".
      const sentence = answerTo(asked).replace(/[^\w' -]/g, '');
      if (piecesOf) await type(piecesOf(sentence));
      else await speak(sentence);
      // Dictation has to be submitted, while a copied sentence is done with its last word.
      if (mode === 'dictation') await page.keyboard.press('Enter');
      await expect(page.getByRole('textbox'), `${name}: ${sentence}`).toHaveCount(0);
      await page.waitForTimeout(LATE_PRESS_MS);
      await page.keyboard.press('Enter');
      // The next round reads its question at once, so without this wait it could type the answer
      // to the old one.
      await expect(question).not.toHaveText(asked);
    }
    // Entries of the mistake book have an "english" field, so its absence means that no answer was
    // counted as wrong.
    expect(await storedText(page, '@mistake_books')).not.toContain('english');
  });
}

test('a word is right however a keyboard writes it', async ({ page, openSignedIn }) => {
  test.setTimeout(120_000);
  await openSignedIn('/wordlearn/unit_colours?coursePackId=s_394');
  await page.getByRole('button', { name: '仅默写' }).click();
  await page.getByRole('button', { name: '开始学习' }).click();
  const colourFor = await readAnswers(page, 'unit_colours');
  const { type, speak } = await openKeyboard(page);
  let card = '';
  for (const piecesOf of Object.values(PIECES_BY_KEYBOARD)) {
    card = await nextCard(page, card);
    await type(piecesOf(colourFor(card)));
  }
  card = await nextCard(page, card);
  await speak(colourFor(card));
  // Waits until the spoken word has been accepted too, before the mistakes are read.
  await nextCard(page, card);
  expect(await storedText(page, '@mistake_books')).not.toContain('english');

  const field = page.getByRole('textbox', { name: '输入单词拼写' });
  for (const piecesOf of Object.values(PIECES_BY_KEYBOARD)) {
    // Loads the page anew for each keyboard, so that the word is unsolved again.
    await page.goto('/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2');
    await page.getByRole('button', { name: '学习目录' }).click();
    await page.getByRole('button', { name: 'persist', exact: true }).click();
    await page.getByRole('tab', { name: /拼写/ }).click();
    await expect(field).toBeFocused();
    await type(piecesOf('persist'));
    await expect(field).toBeHidden();
  }
});
