/*
 * Types English through a simulated pinyin keyboard, in three variants that differ in what the
 * word being composed shows. Each variant writes a dictated sentence, a copied sentence, three
 * word cards and one word in the spelling tab. The keyboard is opened anew for each of these
 * pages, after the page itself. At the end the stored mistake book must have no entry.
 */
import { MISSING_WORD_PICTURE, nextCard, readAnswers } from './lessons.ts';
import { openPinyinKeyboard } from './pinyin.ts';
import { expect, storedText, test } from './session.ts';

// A wide window without touch, unlike the phone on which other tests here run.
test.use({ viewport: { width: 1366, height: 768 }, hasTouch: false, isMobile: false });

test.beforeEach(({ expectedErrors }) => void expectedErrors.push(MISSING_WORD_PICTURE));

for (const shown of ['letters', 'a space', 'nothing'] as const) {
  test(`English is typed on a keyboard that is set to Chinese, and whose word shows ${shown}`, async ({
    page,
    openSignedIn,
  }) => {
    test.setTimeout(120_000);
    const question = page
      .getByRole('main')
      .getByRole('heading')
      .filter({ hasText: /\p{Script=Han}/u })
      .last();
    // Opens the lesson in the given mode and returns the current answer with a new keyboard. The
    // keyboard comes last, once the field has the focus.
    const openSentence = async (mode: 'dictation' | 'copy') => {
      await openSignedIn('/lesson/Text_airport', {
        settings: { practiceSettings: { mode, fullSentenceOnly: true } },
      });
      await expect(page.getByRole('textbox').first()).toBeFocused();
      const sentenceFor = await readAnswers(page, 'Text_airport');
      const sentence = sentenceFor(await question.innerText());
      return { sentence, keyboard: await openPinyinKeyboard(page, shown) };
    };
    const fields = page.getByRole('textbox');

    const dictated = await openSentence('dictation');
    await dictated.keyboard.type(dictated.sentence);
    await dictated.keyboard.enter(); // accepts the letters of the last word
    // The first Enter belongs to the keyboard and must not submit the sentence, so the fields have
    // to be there still. The second one submits.
    await expect(fields.first()).toBeVisible();
    await dictated.keyboard.enter();
    await expect(fields).toHaveCount(0);

    const copied = await openSentence('copy');
    await copied.keyboard.type(copied.sentence);
    // A copied sentence is complete without Enter, even though its last word is still being
    // composed.
    await expect(fields).toHaveCount(0);

    await page.goto('/wordlearn/unit_colours?coursePackId=s_394');
    await page.getByRole('button', { name: '仅默写' }).click();
    await page.getByRole('button', { name: '开始学习' }).click();
    const colourFor = await readAnswers(page, 'unit_colours');
    const cards = await openPinyinKeyboard(page, shown); // the keyboard still holds the last card's letters
    let card = '';
    for (let count = 0; count < 3; count += 1) {
      card = await nextCard(page, card);
      await cards.type(colourFor(card));
    }
    // Waits for the card after the third, which shows that the third word was accepted too.
    await nextCard(page, card);

    await page.goto('/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2');
    await page.getByRole('button', { name: '学习目录' }).click();
    await page.getByRole('button', { name: 'persist', exact: true }).click();
    await page.getByRole('tab', { name: /拼写/ }).click();
    const field = page.getByRole('textbox', { name: '输入单词拼写' });
    await expect(field).toBeFocused();
    await (await openPinyinKeyboard(page, shown)).type('persist');
    await expect(field).toBeHidden();

    expect(await storedText(page, '@mistake_books')).not.toContain('english');
  });
}
