/*
 * Learns words as on a phone, by tapping and typing, and checks what the cards show and what is
 * stored. Apart from the test that waits in vain for its words, a lesson begins with `start`,
 * which picks the mode; `nextCard` then reads the card, and `readAnswers` gives the English for
 * it. `shortenLesson` cuts the lesson to two words, for example where its end has to be reached.
 * Progress outlives the page, so it is read from storage or looked for after a reload.
 */
import type { Page } from '@playwright/test';
import { historySettled } from './journey.ts';
import { MISSING_WORD_PICTURE, nextCard, readAnswers, shortenLesson } from './lessons.ts';
import { expect, storedText, test } from './session.ts';

/**
 * The tests rely on 'colour' being its first word, and on 13 words in all when it isn't cut.
 */
const LESSON = 'unit_colours';

test.beforeEach(({ expectedErrors }) => void expectedErrors.push(MISSING_WORD_PICTURE));

async function start(page: Page, mode: string): Promise<void> {
  await page.getByRole('button', { name: mode, exact: true }).tap();
  await page.getByRole('button', { name: '开始学习' }).tap();
}

test('from a word book to the first typed word, and on where it was left', async ({ page, openSignedIn }) => {
  await openSignedIn('/word-course/s_394');
  const wordFor = await readAnswers(page, LESSON);
  await page.getByRole('button', { name: '开始学习：颜色' }).tap();
  await start(page, '仅默写');
  const first = await nextCard(page);
  // `click()` runs the handlers before it returns, so the flag is true only if the focus moved
  // within the click itself. Focus set later, by a timer or a promise, would leave it false.
  const isFocusedAtOnce = await page.getByRole('button', { name: '打开键盘' }).evaluate((letters: HTMLElement) => {
    let isFocused = false;
    document.addEventListener('focusin', () => (isFocused = true), { once: true });
    letters.click();
    return isFocused;
  });
  expect(isFocusedAtOnce, 'later, an iPhone opens no keyboard').toBe(true);
  await page.keyboard.type(wordFor(first));
  const second = await nextCard(page, first);

  await page.reload();
  await page.getByRole('button', { name: '仅默写' }).press('Enter');
  await page.getByRole('button', { name: '开始学习' }).press('Enter');
  expect(await nextCard(page)).toBe(second);

  await page.goBack();
  await page.getByRole('button', { name: '退出' }).tap();
  await expect(page).toHaveURL(/word-course\/s_394/);
});

test('whoever types the American way sees no red letter, and reads the taught word', async ({ page, openSignedIn }) => {
  await openSignedIn();
  await shortenLesson(page, LESSON, 2);
  await page.goto(`/wordlearn/${LESSON}?coursePackId=s_394`);
  await start(page, '仅默写');
  const first = await nextCard(page);
  // The fifth letter is 'r' where the taught word has 'u', and the word ends one letter early, yet
  // neither may count as a mistake.
  await page.keyboard.type('color');
  await nextCard(page, first);
  // `[^}]*` keeps the search within the record of this word, so the rate of another one can't
  // match.
  expect(await storedText(page, '@course_progress')).toMatch(/colour":\{[^}]*"accuracyRate":1/);
  expect(await storedText(page, '@mistake_books')).not.toContain('colour');
});

test('in a contrast theme, typed letters stand out, and those to know by heart stay hidden', async ({
  page,
  openSignedIn,
}) => {
  await page.emulateMedia({ forcedColors: 'active' });
  await openSignedIn();
  await shortenLesson(page, LESSON, 2);
  // What should be readable after 'co' is typed: the whole word when copying, only the typed
  // letters when writing from memory.
  for (const [mode, shown] of [
    ['仅拼写', 'colour'],
    ['仅默写', 'co'],
  ] as const) {
    await page.goto(`/wordlearn/${LESSON}?coursePackId=s_394`);
    await start(page, mode);
    await nextCard(page);
    await page.keyboard.type('co');
    // Takes the innermost elements with text that are visible and have no CSS filter, so hidden or
    // filtered letters drop out. The styles are copied into plain objects, since live ones can't
    // leave the page.
    const letters = await page.getByRole('button', { name: '打开键盘' }).evaluate((card) =>
      [...card.querySelectorAll('*')]
        .filter(
          (view) => !view.firstElementChild && view.textContent && view.checkVisibility({ visibilityProperty: true }),
        )
        .map((letter) => ({ text: letter.textContent, ...getComputedStyle(letter) }))
        .filter(({ filter }) => filter === 'none'),
    );
    expect(letters.map(({ text }) => text).join('')).toBe(shown);
    // Typed letters share the colour of the first one, and the others must differ: in 'colour',
    // the last match has to be the 'o' at index 1, not the one at index 3.
    expect(letters.findLastIndex(({ color }) => color === letters[0]?.color)).toBe(1);
  }
});

test('whoever tires of waiting for the words goes back to their book', async ({ page, openSignedIn }) => {
  await openSignedIn('/word-course/s_394');
  await page.route(`**/courses/${LESSON}.json`, () => {}); // never answers
  await page.getByRole('button', { name: '开始学习：颜色' }).tap();
  await expect(page.getByText('加载单词学习中...')).toBeVisible();
  await historySettled(page, 1);
  await page.goBack();
  await expect(page.getByRole('button', { name: '继续学习：颜色' })).toBeVisible();
});

test('copied, typed from memory, missed and asked again, to the result', async ({ page, openSignedIn }) => {
  await openSignedIn();
  const wordFor = await readAnswers(page, LESSON);
  await shortenLesson(page, LESSON, 2);
  await page.goto(`/wordlearn/${LESSON}?coursePackId=s_394`);
  await start(page, '拼写+默写');
  // Playwright's own keyboard can't compose text step by step, so the input goes through the
  // DevTools protocol, which needs Chromium.
  const keyboard = await page.context().newCDPSession(page);

  // A phone's keyboard composes the word, and replaces it by a suggestion.
  const first = await nextCard(page);
  const word = wordFor(first);
  await keyboard.send('Input.imeSetComposition', { text: word.slice(0, 1), selectionStart: 1, selectionEnd: 1 });
  // A letter that doesn't fit must not count as a mistake while it's being composed, since the
  // suggestion replaces it.
  await keyboard.send('Input.imeSetComposition', { text: 'x', selectionStart: 1, selectionEnd: 1 });
  await keyboard.send('Input.insertText', { text: word });
  await expect(page.getByRole('img', { name: '拼写正确' })).toHaveCount(0);
  // The same word comes again, now from memory, so no new text tells when the card is ready; hence
  // the fixed wait.
  await page.waitForTimeout(900);

  await page.keyboard.type(word.replace(/.$/, 'q'));
  await expect(page.getByText(`该单词已添加到错题本 · ${word}`)).toBeVisible();
  await page.getByRole('button', { name: '返回' }).tap({ trial: true }); // `trial` only checks that nothing covers the button
  // After the miss, the word has to be typed twice more before the second word comes.
  for (let card = 0; card < 2; card++) {
    await page.waitForTimeout(1100);
    await page.keyboard.type(word);
  }
  const second = await nextCard(page, first);
  await page.keyboard.type(wordFor(second));
  await page.waitForTimeout(900);
  await page.keyboard.type(wordFor(second));
  await page.getByRole('button', { name: '返回' }).tap(); // without effect, since the result is about to open
  await expect(page).toHaveURL(/summary/);
  // Only the second word was right at once; the repeats of the first don't make up for its miss.
  await expect(page.getByRole('img', { name: '正确/总题：1/2' })).toBeVisible();
  const progress = JSON.parse(await storedText(page, '@course_progress'));
  expect(JSON.stringify(progress)).toContain('"correctCount":1');

  await page.reload();
  await page.getByRole('button', { name: '再学一次' }).tap();
  await start(page, '仅拼写');
  expect(await nextCard(page)).toBe(first);
  await expect(page.getByText('确定要退出吗'), 'what was open then is not open now').toHaveCount(0);
});

test('an iPhone lays its keyboard over the page: the word and its meaning stay in sight', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn(`/wordlearn/${LESSON}?coursePackId=s_394`);
  await start(page, '仅默写');
  await nextCard(page);
  const freeHeight = await page.evaluate(() => {
    const height = innerHeight - 400;
    // Shortens only the visual viewport and leaves `innerHeight` as it is, as an iPhone's keyboard
    // does. With a page 800 pixels high, the heading has to end above 400.
    Object.defineProperty(visualViewport, 'height', { value: height });
    visualViewport!.dispatchEvent(new Event('resize'));
    return height;
  });
  await expect
    .poll(async () => {
      const { y, height } = (await page.getByRole('heading').boundingBox())!;
      return y + height;
    })
    .toBeLessThan(freeHeight);
});

test('heard hands-free, and typed on from there', async ({ page, openSignedIn }) => {
  await openSignedIn(`/wordlearn/${LESSON}?coursePackId=s_394`);
  await start(page, '随身听');
  await expect(page.getByText('1 / 13')).toBeVisible();
  await page.getByRole('button', { name: '下一个单词' }).tap();
  await expect(page.getByText('2 / 13')).toBeVisible();

  const heard = await page.getByRole('heading').first().innerText();
  await page.getByRole('button', { name: '已掌握' }).tap();
  await expect.poll(() => storedText(page, '@mastered_elements')).toContain(heard);

  await page.getByRole('button', { name: '练习模式：随身听' }).tap();
  await page.getByRole('button', { name: '仅拼写' }).tap();
  expect(await nextCard(page)).not.toBe('');
});

test(
  'one lesson after the other is heard, in a tunnel too, and each again from its first word',
  { tag: '@offline' },
  async ({ page, openSignedIn, device, expectedErrors }) => {
    const NEXT_LESSON = '**/courses/unit_stationery.json';
    const times = { playCount: 1, repeatIntervalMs: 200, sentenceIntervalMs: 500 };
    const walkmanSettings = { ...times, shuffle: false, showText: true, completionBehavior: 'nextLesson' } as const;
    await openSignedIn('/', { settings: { practiceSettings: { walkmanSettings } } });
    await shortenLesson(page, LESSON, 2);
    expectedErrors.push(/unit_stationery|ERR_FAILED/);
    // While the next lesson can't be loaded, this one has to start over, hence '2 / 2', '1 / 2'
    // and '2 / 2' below.
    await page.route(NEXT_LESSON, (route) => route.abort());
    await page.goto(`/wordlearn/${LESSON}?coursePackId=s_394`);
    await start(page, '随身听');
    await page.getByRole('button', { name: '播放', exact: true }).tap();
    for (const place of ['2 / 2', '1 / 2', '2 / 2'])
      await expect(page.getByText(place)).toBeVisible({ timeout: 30_000 });
    await page.unroute(NEXT_LESSON);
    await expect(page).toHaveURL(/wordlearn\/unit_stationery/, { timeout: 30_000 });
    await device.goOffline(); // a lesson is loaded as a whole
    // Anchored, so that '12 / 13' doesn't pass for the second word.
    await expect(page.getByText(/^2 \/ \d+$/)).toBeVisible({ timeout: 30_000 });
    await expect(page.getByRole('button', { name: '暂停' })).toBeVisible();
    // The lazy `.*?` stops at the first `index` after this lesson's id. The expected 0 means that
    // the finished lesson begins again with its first word.
    const place = new RegExp(`"courseId":"${LESSON}".*?"index":(\\d)`);
    await expect.poll(async () => place.exec(await storedText(page, '@course_progress'))?.[1]).toBe('0');
  },
);
