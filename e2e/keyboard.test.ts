/*
 * Walks through lessons, settings, a coach and the handbook by keyboard, on a wide screen without
 * touch and with reduced motion. tabTo moves the focus to a goal and checks that it can be seen,
 * and press builds on it to use a control. Lessons are cut to one question while their files load,
 * and the same step remembers the answers, so a test can read a question from the page and type
 * its answer. Many checks concern where the focus lands after something opens, closes or ends,
 * because the next key goes there.
 */
import type { Locator, Page } from '@playwright/test';
import { LATE_PRESS_MS } from '../src/platform/latePresses.ts';
import { HEADLINE } from '../src/study/resultTexts.ts';
import { historySettled } from './journey.ts';
import { MISSING_WORD_PICTURE, SLOW_TYPING } from './lessons.ts';
import { expect, test } from './session.ts';

// These tests use only the keyboard, never a mouse or a finger.
test.use({
  viewport: { width: 1280, height: 800 },
  hasTouch: false,
  isMobile: false,
  contextOptions: { reducedMotion: 'reduce' },
});

/**
 * A limit, so that a goal the Tab key can't reach fails the test instead of pressing forever.
 */
const MOST_TABS = 60;

/** For so long, a page that has just opened takes the focus back. */
const PAGE_ENTRY_MS = 200;

/**
 * Presses Tab until the goal has the focus, looking before each press, so a goal that has it
 * already gets none. If the presses run out, the check after the loop fails. The focus must also
 * show an outline, since a learner without a mouse has to see where they are.
 */
async function tabTo(page: Page, goal: Locator): Promise<void> {
  const hasFocus = () => goal.evaluate((element) => element === document.activeElement);
  // Tabs pressed earlier could be undone when the page takes the focus back.
  if (!(await hasFocus())) await page.waitForTimeout(PAGE_ENTRY_MS);
  for (let tabs = 0; tabs < MOST_TABS && !(await hasFocus()); tabs++) await page.keyboard.press('Tab');
  await expect(goal).toBeFocused();
  expect(await goal.evaluate((element) => getComputedStyle(element).outlineStyle), 'the focus is seen').not.toBe(
    'none',
  );
}

/**
 * Reaches the control by Tab first, so each use also proves that it can be reached. Radios and
 * word tiles are given Space, other controls Enter.
 */
async function press(page: Page, goal: Locator, key = 'Enter'): Promise<void> {
  await tabTo(page, goal);
  await page.keyboard.press(key);
}

/**
 * Exact names keep 开始学习 from also matching longer names that contain it; of several equal buttons
 * the first is taken.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).first();

/**
 * An entry with a list holds its questions there; one without a list is a question itself.
 */
type Entry = { english: string; chinese: string; list?: Entry[] };

/** Gives a function that finds the English answer to a Chinese question. */
async function shortenLessonsToOneQuestion(page: Page): Promise<(chinese: string) => string> {
  // Filled as course files arrive, so an answer can be found only after its lesson has loaded.
  const asked = new Map<string, string>();
  // Has to be in place before a lesson is opened: files that were loaded earlier are neither
  // shortened nor remembered.
  await page.route('**/static/json/courses/*.json', async (route) => {
    const response = await route.fetch();
    const [first]: [Entry] = await response.json();
    // Keeps the first entry and, if it has a list, the first question in it: a file with [{ list:
    // [a, b] }, c] becomes [{ list: [a] }], and only the answer to a is remembered.
    const entries: Entry[] = [first.list ? { ...first, list: first.list.slice(0, 1) } : first];
    for (const { chinese, english } of entries.flatMap((entry) => entry.list ?? [entry])) asked.set(chinese, english);
    await route.fulfill({ response, json: entries });
  });
  // A question that was never loaded gives undefined, in spite of the type.
  return (chinese) => asked.get(chinese)!;
}

/**
 * Finds the last heading in the main part that has a Chinese character, which leaves out headings
 * in English only.
 */
const question = (page: Page) =>
  page
    .getByRole('main')
    .getByRole('heading')
    .filter({ hasText: /\p{Script=Han}/u })
    .last();

/**
 * Needs a result page that offers the next lesson. Enter is pressed again whenever no lesson has
 * opened within two seconds, so one press that the page doesn't take is no failure. Returning only
 * once something in the lesson has the focus lets the caller type at once.
 */
async function startNextLesson(page: Page): Promise<void> {
  await expect(page.getByText('Enter: 进入下一课')).toBeVisible();
  await expect(async () => {
    await page.keyboard.press('Enter');
    await expect(page).toHaveURL(/lesson\//, { timeout: 2000 });
  }).toPass();
  // An opened lesson moves the focus to its field.
  await expect(page.getByRole('main').last().locator(':focus')).toHaveCount(1);
}

test('a text is copied, put in order and written from memory, and each result leads on', async ({
  page,
  openSignedIn,
}) => {
  test.setTimeout(120_000);
  await openSignedIn();
  const answerTo = await shortenLessonsToOneQuestion(page);
  await page.goto('/course/lexivo_book1012');
  const begin = button(page, '开始学习：在机场');
  const dialog = page.getByRole('dialog');
  const start = dialog.getByRole('button', { name: '开始学习', exact: true });
  await press(page, begin);

  await tabTo(page, start);
  // The focus must stay inside the dialog when Tab goes past the start button.
  await page.keyboard.press('Tab');
  await expect(dialog.locator(':focus')).toHaveCount(1);
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  await expect(begin).toBeFocused();
  // Works without tabbing only because closing the dialog gave the focus back to the button that
  // opened it.
  await page.keyboard.press('Enter');
  await press(page, dialog.getByRole('radio', { name: /^抄写模式/ }), 'Space');
  await press(page, start);

  const copied = page.getByRole('textbox', { name: '照着输入英文' });
  await expect(copied).toBeFocused();
  const sentence = answerTo(await question(page).innerText());
  // After the dialog's animation, the answer field takes the focus once more.
  await page.waitForTimeout(1000);
  await tabTo(page, button(page, '练习模式'));
  // Typed while a button has the focus: the letter must move the focus to the answer field and
  // also count there, because the typing then goes on from the second letter.
  await page.keyboard.press(sentence[0]!);
  await expect(copied).toBeFocused();
  await page.keyboard.type(sentence.slice(1).replace(/[^a-z ]/gi, ''));
  await expect(copied).toBeHidden();
  await page.waitForTimeout(LATE_PRESS_MS);
  await page.keyboard.press('Enter');
  await startNextLesson(page);
  await press(page, button(page, '练习模式'));
  await press(page, dialog.getByRole('radio', { name: /^听音选词/ }), 'Space');
  await press(page, start);
  await expect(page.getByText('请选择单词拼成句子...')).toBeVisible();
  // Words are split at spaces and keep their punctuation, as the tiles do. For a word that occurs
  // twice, pressed: false passes over the tile already chosen and takes the other.
  for (const word of answerTo(await question(page).innerText()).split(' '))
    await press(page, page.getByRole('button', { name: word, exact: true, pressed: false }).first(), 'Space');
  await page.keyboard.press('Enter');
  await expect(page.getByText('听音选词 正确！')).toBeVisible();
  await page.keyboard.press('Enter');
  await startNextLesson(page);
  await press(page, button(page, '练习模式'));
  await press(page, dialog.getByRole('radio', { name: /^意群切分法/ }), 'Space');
  await press(page, start);
  const words = page.getByRole('textbox');
  await expect(words.first()).toBeFocused();
  // The whole sentence is typed in one go, without Tab, however many fields it is spread over.
  await page.keyboard.type(answerTo(await question(page).innerText()));
  await page.keyboard.press('Enter');
  await expect(words).toHaveCount(0);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/summary/);

  // Escape is pressed only when the history counts one open layer, not while it is still changing.
  await historySettled(page, 1);
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL(/course\/lexivo_book1012/);
});

test('after a lesson was repeated, Enter leads on as the result says', async ({ page, openSignedIn }) => {
  // With copying set beforehand, the lesson opens in that mode and needs no dialog.
  await openSignedIn('/', { settings: { practiceSettings: { mode: 'copy' } } });
  const answerTo = await shortenLessonsToOneQuestion(page);
  await page.goto('/lesson/Text_airport?coursePackId=lexivo_book1012');
  const copied = page.getByRole('textbox', { name: '照着输入英文' });
  // Goes from the focused field to the result page; it can run twice because repeating the lesson
  // brings the same question back.
  const copy = async () => {
    await expect(copied).toBeFocused();
    await page.keyboard.type(answerTo(await question(page).innerText()).replace(/[^a-z ]/gi, ''));
    await expect(copied).toBeHidden();
    await page.waitForTimeout(LATE_PRESS_MS);
    await page.keyboard.press('Enter');
    await expect(page).toHaveURL(/summary/);
  };
  await copy();
  await press(page, button(page, '再学一次'));
  await copy();
  // The heading has the focus, not a button, so the Enter that follows must work for the page as a
  // whole.
  await expect(page.getByRole('heading', { name: HEADLINE.passed })).toBeFocused();
  await startNextLesson(page);
  // Enter must not repeat the lesson a second time.
  await expect(page).not.toHaveURL(/Text_airport/);
});

test('words are practised, to the result and back', async ({ page, openSignedIn, expectedErrors }) => {
  expectedErrors.push(MISSING_WORD_PICTURE);
  await openSignedIn();
  const answerTo = await shortenLessonsToOneQuestion(page);
  await page.goto('/wordlearn/unit_colours?coursePackId=s_394');
  await press(page, button(page, '仅拼写'));
  // The focus is still on the chosen mode, and Enter from there starts the lesson.
  await page.keyboard.press('Enter');
  await expect(page.getByRole('textbox', { name: '输入单词' })).toBeFocused();
  // No Enter follows: the last letter of the only word has to lead to the result by itself.
  await page.keyboard.type(answerTo(await page.getByRole('heading').first().innerText()));
  await expect(page).toHaveURL(/summary/);
  await historySettled(page, 1);
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL(/word-course\/s_394/);
});

test('a word is put together piece by piece', async ({ page, openSignedIn }) => {
  await openSignedIn('/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2');
  await press(page, page.getByRole('tab', { name: '第4步：拼读' }));
  const pieces = page.getByRole('button', { name: /^拼读块：/ });
  await press(page, pieces.last());
  // The pieces are looked up anew, so this is the first one on the page after the press.
  await expect(pieces.first()).toBeFocused();
});

test('a lesson gets another key', async ({ page, openSignedIn }) => {
  await openSignedIn('/settings');
  await press(page, page.getByRole('tab', { name: '快捷键' }));
  await press(page, button(page, '编辑：暂停/继续'));
  await expect(page.getByRole('dialog', { name: '编辑快捷键' })).toBeVisible();
  await page.keyboard.press('Control+K');
  // Enter must confirm the dialog and not be recorded as the new key, which stays K.
  await page.keyboard.press('Enter');
  await expect(page.getByText('K', { exact: true })).toBeVisible();
  await expect(button(page, '编辑：暂停/继续')).toBeFocused();
});

test('answers to a coach follow one another, and what is typed while the coach writes stays', async ({
  page,
  openSignedIn,
  setFaults,
}) => {
  await openSignedIn('/ai-talk');
  await press(page, button(page, '餐厅点餐'));
  await press(page, button(page, '切换到文字输入'));
  const field = page.getByRole('textbox', { name: '输入英文' });
  await expect(field).toBeFocused();
  await setFaults({ route: '/messages', delayMs: 3000 }); // long enough to type while the coach answers
  for (const answer of ['Yes, a table for two.', "I'd like some green tea."]) {
    await page.keyboard.type(answer);
    await page.keyboard.press('Enter');
    await expect(page.getByText(answer, { exact: true }).last()).toBeVisible();
    await page.keyboard.type('Hot, ');
    await page.keyboard.press('Enter'); // must not send anything while the coach writes
    await page.keyboard.type('please.');
    await expect(page.getByText('正在输入中')).toBeHidden();
    await expect(field).toBeFocused();
    // If Enter had sent the first part, only "please." would be left in the field.
    await expect(field).toHaveValue('Hot, please.');
    // Selects what is left, so that the next answer replaces it.
    await field.press('Control+A');
  }
});

test('a copied text is taken up where it was left, also by the Tab key', async ({ page, openSignedIn }) => {
  await openSignedIn('/lesson/Text_airport', { settings: { practiceSettings: { mode: 'copy' } } });
  const field = page.getByRole('textbox', { name: '照着输入英文' });
  await expect(field).toBeFocused();
  await page.keyboard.type('excu', SLOW_TYPING); // the field takes the focus again after 50 ms
  await expect(page.getByRole('button', { name: /设置/ }).first()).toBeVisible();
  await page.keyboard.press('Shift+Tab');
  await expect(field).not.toBeFocused();
  // Tabbing into an input normally selects its text, and the next letter would then replace "excu"
  // with "s". The app has to put the cursor at the end instead.
  await page.keyboard.press('Tab');
  await page.keyboard.type('s');
  await expect(field).toHaveValue('excus');
});

test('Enter leaves a word that is being spelt as it is', async ({ page, openSignedIn }) => {
  await openSignedIn('/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2');
  await press(page, page.getByRole('tab', { name: /拼写/ }));
  const field = page.getByRole('textbox');
  await expect(field).toBeFocused();
  await page.keyboard.type('la');
  // Enter must neither hand in nor clear the unfinished word: "la" and then "u" make "lau".
  await page.keyboard.press('Enter');
  await page.keyboard.type('u');
  await expect(field).toHaveValue('lau');
});

test('a new page begins at its heading, and whoever leaves a lesson is back at its row', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/course/lexivo_book1012');
  // Matches both labels, so the row is still found if it offers to continue once the lesson has
  // been opened.
  const row = page.getByRole('button', { name: /^(开始|继续)学习：在飞机上$/ });
  await press(page, row);
  await press(page, page.getByRole('dialog').getByRole('button', { name: '开始学习', exact: true }));
  await expect(page.getByRole('textbox').first()).toBeFocused();
  await page.keyboard.press('Escape');
  await press(page, page.getByRole('dialog').getByRole('button', { name: /退出/ }));
  await expect(row).toBeFocused();

  await press(page, button(page, '返回书库'));
  await expect(page.getByRole('heading', { name: '书库', exact: true })).toBeFocused();
  await press(page, page.getByRole('button', { name: /^我和我的朋友/ }));
  await expect(page.getByRole('heading', { name: '我和我的朋友' })).toBeFocused();
});

test('the way back through the sounds of the handbook stays in sight', async ({ page, openSignedIn }) => {
  await openSignedIn('/knowledgebase/handbook/british');
  const sounds = page.getByRole('main').getByRole('button');
  // Starts far down and goes back, so that the page has to scroll up to each sound.
  await sounds.filter({ hasText: 'ʊ' }).last().focus();
  const covered = () =>
    page.evaluate(() => {
      const focused = document.activeElement!;
      const { x, y, width, height } = focused.getBoundingClientRect();
      // Empty when the sound's centre can be seen; otherwise the text of the sound, so that a
      // failure tells which one is covered.
      return focused.contains(document.elementFromPoint(x + width / 2, y + height / 2)) ? '' : focused.textContent;
    });
  for (let steps = 0; steps < 15; steps++) {
    await page.keyboard.press('Shift+Tab');
    // Polled, since the page may still be scrolling after the key press.
    await expect.poll(covered, 'under the film').toBe('');
  }
});
