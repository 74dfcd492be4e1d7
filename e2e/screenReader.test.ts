/*
 * Checks what reaches a screen reader while a learner copies, dictates, puts together, spells and
 * talks. Snapshots and names of controls show what can be read on the page, while a recorder put
 * in before the app starts collects what is announced. The recorder must therefore be set up
 * before `openSignedIn` loads the app.
 */
import type { Page } from '@playwright/test';
import { DEFAULT_PRACTICE_SETTINGS, type PracticeSettings } from '../src/app/settings/learnSettings.ts';
import { MISSING_WORD_PICTURE } from './lessons.ts';
import { questionsOf } from './scenes.ts';
import { expect, test } from './session.ts';

// Tests what a screen reader says: the accessibility tree and announcements.
test.use({
  viewport: { width: 1280, height: 800 },
  hasTouch: false,
  isMobile: false,
  contextOptions: { reducedMotion: 'reduce' },
});

const TEXT = '/lesson/Text_airport?coursePackId=lexivo_book1012';
const QUESTION = '打扰一下，请问值机柜台在哪里？';
const ANSWER = 'Excuse me, where is the check-in desk?';

/**
 * Later values win: `more` can change any default, even the mode.
 */
const practise = (mode: string, more: Partial<PracticeSettings> = {}) => ({
  settings: { practiceSettings: { ...DEFAULT_PRACTICE_SETTINGS, mode, ...more } },
});

/** Gives a function that returns all announcements. */
async function recordAnnouncements(page: Page): Promise<() => Promise<string[]>> {
  // An init script runs in every new document before the page's own scripts, so no shadow root of
  // the app is missed. The list also starts empty with each load, and holds nothing from the page
  // that `openSignedIn` visits first.
  await page.addInitScript(() => {
    const said: string[] = [];
    Object.assign(window, { said });
    const attach = Element.prototype.attachShadow;
    Element.prototype.attachShadow = function (options) {
      const tree = attach.call(this, options);
      const hear = (changes: MutationRecord[]) =>
        said.push(...changes.flatMap(({ addedNodes }) => [...addedNodes].map((node) => node.textContent ?? '')));
      // Nodes put directly into the shadow root are left out, so its first structure doesn't count
      // as speech. Text added deeper in the tree does.
      new MutationObserver((changes) => hear(changes.filter(({ target }) => target !== tree))).observe(tree, {
        childList: true,
        subtree: true,
      });
      return tree;
    };
  });
  return () => page.evaluate(() => (window as unknown as { said: string[] }).said);
}

test('a copied sentence is told as one, and a slip only when the learner stops at it', async ({
  page,
  openSignedIn,
}) => {
  const said = await recordAnnouncements(page);
  await openSignedIn(TEXT, practise('copy'));
  const field = page.getByRole('textbox', { name: '照着输入英文' });
  await expect(field).toBeFocused();
  await expect(page.getByRole('main')).toMatchAriaSnapshot(`
    - heading "${QUESTION}"
    - text: ${ANSWER}
    - textbox "照着输入英文"
  `);
  await expect.poll(said).toEqual([`${QUESTION} ${ANSWER}`]);
  // The second x is a slip, but it is deleted at once and must stay unannounced. Then "Ex" and
  // "cuss" make "Excuss", whose last s stands where "Excuse" has its e, and there the typing
  // stops.
  await page.keyboard.type('Exx');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('cuss');
  await expect.poll(said).toEqual([`${QUESTION} ${ANSWER}`, '输入了 s，这里是 e，按退格键改正']);
  await page.keyboard.press('Backspace');
  // After Backspace the field holds "Excus", five letters, so the rest of the answer starts at
  // index 5 with "e me, where".
  await page.keyboard.type(ANSWER.slice(5));
  await expect.poll(said).toContain('回答正确');
});

test('each field of a dictation says what is asked there, and what was wrong', async ({ page, openSignedIn }) => {
  const said = await recordAnnouncements(page);
  const { practiceSettings } = practise('dictation', { fullSentenceOnly: true }).settings;
  // With a count of 3, the third wrong try brings the answer: "you" is the first, "my" the second
  // and "her" the third.
  await openSignedIn(TEXT, { settings: { practiceSettings, bookSettings: { autoShowAnswerCount: 3 } } });
  await expect(page.getByRole('textbox', { name: '第1个单词，原谅' })).toBeFocused();
  // Capitals, the comma and the question mark are missing, yet just the second word, "you" for
  // "me", counts as wrong.
  await page.keyboard.type('excuse you where is the check-in desk');
  await expect.poll(said).toEqual([QUESTION]);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('textbox', { name: '第2个单词，我，刚才输入 you' })).toBeFocused();
  await expect.poll(said).toEqual([QUESTION, '回答错误，请再试一次']);
  for (const wrong of ['my', 'her']) {
    await page.keyboard.type(wrong);
    await page.keyboard.press('Enter');
    // The new name of the field shows that the try was judged, so the next word isn't typed too
    // early.
    await expect(page.getByRole('textbox', { name: `刚才输入 ${wrong}` })).toBeFocused();
  }
  await expect
    .poll(said)
    .toEqual([QUESTION, '回答错误，请再试一次', '回答错误，请再试一次', `回答错误，答案：${ANSWER}`]);
});

test('a sentence that is put together is told in its own order', async ({ page, openSignedIn }) => {
  await openSignedIn(TEXT, practise('choose'));
  // The words are chosen in the wrong order on purpose: the page must tell them as chosen, not as
  // they stand in the answer.
  for (const word of ['where', 'Excuse']) await page.getByRole('button', { name: word, exact: true }).press(' ');
  await expect(page.getByRole('main')).toMatchAriaSnapshot(`
    - heading "${QUESTION}"
    - text: 已选：where Excuse
  `);
});

test('a card tells its word as one while it is copied, and keeps it to itself when it is asked', async ({
  page,
  openSignedIn,
  expectedErrors,
}) => {
  expectedErrors.push(MISSING_WORD_PICTURE);
  const said = await recordAnnouncements(page);
  await openSignedIn('/wordlearn/unit_colours?coursePackId=s_394');
  await page.getByRole('button', { name: '仅拼写' }).press('Enter');
  await page.keyboard.press('Enter');
  await expect.poll(said).toEqual(['colour 颜色']);
  await expect(page.getByRole('button', { name: 'colour，打开键盘' })).toBeVisible();
  // Letters drawn one by one would be read as "c o l o u r".
  await expect(page.getByRole('main')).not.toContainText('c o l');
  // Six letters, as many as in "colour", fill the word, and it differs from the fifth letter on.
  await page.keyboard.type('coloxx', { delay: 50 });
  await expect.poll(said).toContain('拼写错误，刚才输入 coloxx');
});

test("a coach's correction and reply are told", async ({ page, openSignedIn }) => {
  const said = await recordAnnouncements(page);
  await openSignedIn('/ai-talk');
  await page.getByRole('button', { name: '餐厅点餐' }).first().press('Enter');
  await expect(page.getByRole('heading', { name: '餐厅点餐' })).toBeVisible();
  await page.getByRole('button', { name: '切换到文字输入' }).press('Enter');
  // The sentence lacks "to", so a correction is known by "want to order".
  await page.getByRole('textbox', { name: '输入英文' }).fill('Yes, I want order a table.');
  await page.keyboard.press('Enter');
  // The reply is the question of the scene's second turn. It is escaped because a question mark
  // has a meaning of its own in a pattern.
  for (const text of [/want to order/, new RegExp(RegExp.escape(questionsOf('餐厅点餐')[1]!.question.english))]) {
    await expect.poll(said, { timeout: 20_000 }).toContainEqual(expect.stringMatching(text));
  }
});
