/*
 * Brings the app into many states and checks that their texts and fields are in sight, large
 * enough and accessible. A `Way` says how to reach a state, and a `State` adds the text that
 * proves it was reached. The `go` fixture turns a way into a signed-in page, and loops over the
 * tables make one test for each entry. Further tests shrink the window to the room that a keyboard
 * or a browser's bars leave, and measure positions and font sizes there.
 */
import type { Page } from '@playwright/test';
import { coaches } from '../services/conversation/coaches.ts';
import { DEFAULT_PRACTICE_SETTINGS } from '../src/app/settings/learnSettings.ts';
import type { PracticeMode } from '../src/data/courses/practiceTypes.ts';
import { MISSING_WORD_PICTURE } from './lessons.ts';
import { expectAccessible } from './accessibility.ts';
import { PHONE } from './phoneSize.ts';
import { questionsOf } from './scenes.ts';
import { expect, test as journey } from './session.ts';

// Checks pages in the middle of a lesson, a practice or a conversation.

const TEXT = '/lesson/Text_airport?coursePackId=lexivo_book1012';
/** The first sentence takes more than one line. */
const LONG_TEXT = '/lesson/Text_success-and-failure';
const WORD = '/lesson/unit_airport?coursePackId=lexivo_book1012';
const WORDS = '/wordlearn/unit_colours?coursePackId=s_394';

const SMALLEST_PHONE_ABOVE_KEYBOARD = { width: 320, height: 270 };

/**
 * Presses the buttons in the given order, and each click waits for its button, so a later name may
 * belong to something that an earlier press opens. A string matches as a substring, and the first
 * match is taken.
 */
const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name }).first().click();
};
const dialog = (page: Page) => expect(page.getByRole('dialog')).toBeVisible();

/**
 * Everything but the address can be left out: `mode` falls back to the app's default and `isWhole`
 * to false. `reach` runs after the page has opened, and its result is not used.
 */
type Way = { address: string; mode?: PracticeMode; isWhole?: boolean; reach?: (page: Page) => Promise<unknown> };
type State = Way & {
  expectedText: string | RegExp;
};

const test = journey.extend<{ go(way: Way): Promise<void> }>({
  async go({ page, openSignedIn, expectedErrors }, use) {
    // Noted before the page opens, so that a missing picture is already expected while the page
    // loads.
    expectedErrors.push(MISSING_WORD_PICTURE);
    await use(async ({ address, mode = DEFAULT_PRACTICE_SETTINGS.mode, isWhole: fullSentenceOnly = false, reach }) => {
      // The later fields win over the spread defaults, so a test depends on the defaults only for
      // what it does not set.
      const practiceSettings = { ...DEFAULT_PRACTICE_SETTINGS, mode, fullSentenceOnly };
      await openSignedIn(address, { settings: { practiceSettings } });
      await reach?.(page);
    });
  },
});
// The browser reports a wish for less motion, and a page that heeds it moves less while it is
// measured.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

/**
 * The type demands an entry for each mode but dictation, so a new mode does not compile until it
 * has one. Dictation is opened by tests further down.
 */
const exercises: Record<Exclude<PracticeMode, 'dictation'>, State> = {
  copy: { address: TEXT, expectedText: /打扰一下/ },
  choose: { address: TEXT, expectedText: '请选择单词拼成句子...' },
  speaking: { address: TEXT, expectedText: '点击说话' },
  learn: { address: TEXT, expectedText: '原谅' },
  walkman: { address: LONG_TEXT, expectedText: /第 1/ },
};

/**
 * The spread makes a state of each exercise: the key `copy` becomes the name `a text in "copy"`
 * and also the mode. `Object.entries` gives plain strings as keys, hence the cast.
 */
const states: Record<string, State> = {
  ...Object.fromEntries(
    Object.entries(exercises).map(([mode, state]) => [`a text in "${mode}"`, { ...state, mode: mode as PracticeMode }]),
  ),
  'a tapped word': { address: TEXT, mode: 'learn', reach: (page) => press(page, 'where'), expectedText: /在……的地方/ },
  'a text that is copied with mistakes': {
    address: TEXT,
    mode: 'copy',
    // Keys go to whatever has the focus, so the field must have it first. `Exk` loses its last
    // letter and goes on as `Excuxe me`: one mistake is corrected, the other stays.
    reach: async (page) => {
      await expect(page.getByRole('textbox')).toBeFocused();
      await page.keyboard.type('Exk');
      await page.keyboard.press('Backspace');
      await page.keyboard.type('cuxe me');
    },
    expectedText: /打扰一下/,
  },
  'the answer to a text': {
    address: TEXT,
    mode: 'copy',
    // No button is pressed: typing the whole sentence without a mistake is enough to bring up the
    // answer.
    reach: async (page) => {
      await expect(page.getByRole('textbox')).toBeFocused();
      await page.keyboard.type('Excuse me, where is the check-in desk?');
    },
    expectedText: '表语',
  },
  'the choice of an exercise': {
    address: TEXT,
    reach: (page) => press(page, '学习选项', '练习模式').then(() => dialog(page)),
    expectedText: '选择练习模式',
  },
  'a sentence without its modifiers': { address: '/practice-method/skeleton', expectedText: '书很有用' },
  'the settings of a lesson': { address: TEXT, reach: (page) => press(page, '学习设置'), expectedText: '发音类型' },
  'a practised word': { address: WORDS, reach: (page) => press(page, '仅拼写', '开始学习'), expectedText: '颜色' },
  'a word that is copied with mistakes': {
    address: WORDS,
    // The first key can come before the page is ready for it, so it is pressed again until the
    // field shows `c`. The short timeout keeps each attempt brief. The `x` after it is the
    // mistake.
    reach: async (page) => {
      await press(page, '仅拼写', '开始学习');
      const field = page.getByRole('textbox');
      await expect(async () => {
        await field.press('c');
        await expect(field).toHaveValue('c', { timeout: 100 });
      }).toPass();
      await page.keyboard.type('x');
    },
    expectedText: '颜色',
  },
  'heard words': { address: WORDS, reach: (page) => press(page, '随身听', '开始学习'), expectedText: '1 / 13' },
  'the second step of a word': {
    address: '/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2',
    reach: (page) => press(page, '开始练习'),
    expectedText: /确认答案/,
  },
  'a conversation': {
    address: '/ai-talk',
    // The expected question is read from the scene's own data, so this entry follows a change of
    // its wording.
    reach: (page) => press(page, '餐厅点餐'),
    expectedText: questionsOf('餐厅点餐')[0]!.question.chinese,
  },
};

for (const [name, state] of Object.entries(states)) {
  test(`${name} is there for everybody`, async ({ page, go }) => {
    await go(state);
    // Must come before the accessibility check, which could otherwise look at a page that is still
    // loading.
    await expect(page.getByText(state.expectedText).first()).toBeVisible();
    await expectAccessible(page);
  });
}

const ABOVE_KEYBOARD = { ...PHONE, height: 450 };

// `as const` keeps each mode a literal; as a plain string it would not fit `PracticeMode`. The
// copied text names its mode again because the entries of `exercises` have none, and `go` would
// take the default.
for (const [name, way, room] of [
  ['a text', { address: TEXT, mode: 'dictation' }, ABOVE_KEYBOARD],
  ['a word', { address: WORD, mode: 'dictation' }, SMALLEST_PHONE_ABOVE_KEYBOARD],
  ['a copied text', { ...exercises.copy, mode: 'copy' }, ABOVE_KEYBOARD],
  ['a practised word', states['a practised word']!, ABOVE_KEYBOARD],
] as const) {
  test(`${name} stands with its field above a phone's open keyboard`, async ({ page, go }) => {
    await go(way);
    const field = page.getByRole('textbox').first();
    await expect(field).toBeFocused();
    // A smaller window stands for the open keyboard. The focus is checked before, as a phone opens
    // its keyboard for a focused field.
    await page.setViewportSize(room);
    await expect(field).toBeInViewport({ ratio: 1 });
    // Finds the question among the headings by its Chinese characters, whatever its wording.
    // `\p{Script=Han}` works only with the `u` flag.
    const question = page.getByRole('heading').filter({ hasText: /\p{Script=Han}/u });
    await expect(question.last()).toBeInViewport({ ratio: 1 });
  });
}

for (const [name, way, question] of [
  ['a copied text', { ...exercises.copy, mode: 'copy' }, /打扰一下/],
  ['a word', { address: WORD, mode: 'dictation' }, '机场'],
  ['a practised word', states['a practised word']!, '颜色'],
  [
    'a spelled word',
    {
      address: '/wordlibrary-learn/unit_cet-verbs6?coursePackId=s_2',
      // Nothing in this table gives the parameter a type, so it is written out here.
      reach: (page: Page) => page.getByRole('tab', { name: /拼写/ }).click(),
    },
    /^v/,
  ],
] as const) {
  test(`on a phone held sideways, ${name} is read and typed beside the keyboard`, async ({ page, go }) => {
    await go(way);
    const field = page.getByRole('textbox').first();
    await expect(field).toBeFocused();
    // The phone's height becomes the window's width, and 190 pixels are left above the keyboard.
    await page.setViewportSize({ width: PHONE.height, height: 190 });
    await expect(page.getByText(question).last()).toBeInViewport({ ratio: 0.9 });
    // Three tenths of the field are enough for a copied text. Elsewhere nine tenths are asked for,
    // which allows for a little lost at the edge.
    await expect(field).toBeInViewport({ ratio: name === 'a copied text' ? 0.3 : 0.9 });
  });
}

test.describe("on a laptop, between its browser's bars", () => {
  test.use({ viewport: { width: 1280, height: 585 }, isMobile: false, hasTouch: false });

  test('a long dictated sentence stands whole below its question, and below its answer', async ({ page, go }) => {
    await go({ address: LONG_TEXT, mode: 'dictation', isWhole: true });
    const question = page.getByRole('heading', { name: /屠呦呦/ });
    // This meaning belongs to the end of the sentence, so when it is in sight, the lines have not
    // run out below the window.
    const meaningOfLastWord = page.getByText('疟疾', { exact: true }).last(); // the answer can have it, too
    await expect(meaningOfLastWord).toBeInViewport({ ratio: 1 });
    await press(page, '显示答案');
    await expect(page.getByRole('group', { name: '答案' })).toBeVisible();
    await expect(meaningOfLastWord).toBeInViewport({ ratio: 1 });
    // Looked at again after the answer has opened, which must not push the question out at the
    // top.
    await expect(question).toBeInViewport({ ratio: 1 });
  });

  test('below the answer, missed words get smaller in no more than two steps', async ({ page, go }) => {
    await go({ address: TEXT, mode: 'dictation', isWhole: true });
    const fields = page.getByRole('textbox');
    await expect(fields.first()).toBeFocused();
    // `all` takes the fields that are there now and does not wait for them, so the focus check
    // above has to come first. `ab` is meant to be wrong in each of them.
    for (const field of await fields.all()) await field.fill('ab');
    await fields.last().press('Enter');
    await expect(page.getByLabel('刚才输入：ab').last()).toBeVisible();
    // `look` calls itself again in each frame, so the set goes on growing in the page after this
    // call has returned. The handle lets the test read it later; a plain `evaluate` would return a
    // copy.
    const sizes = await fields.first().evaluateHandle((input) => {
      const seen = new Set<string>();
      const look = () => {
        seen.add(getComputedStyle(input).fontSize);
        requestAnimationFrame(look);
      };
      look();
      return seen;
    });
    await press(page, '显示答案');
    await expect(page.getByRole('group', { name: '答案' })).toBeVisible();
    // Gives a late change of size time to be seen before the sizes are counted.
    await page.waitForTimeout(500);
    // The size at the start counts as well: 40px, 34px and 30px are three entries and two steps.
    expect(await sizes.evaluate(({ size }) => size)).toBeLessThanOrEqual(3);
    await expect(page.getByLabel('刚才输入：ab').last()).toBeInViewport({ ratio: 1 });
  });

  test('the chosen way to practise is in sight among the others', async ({ page, go }) => {
    await go({ address: TEXT, mode: 'dictation', isWhole: true });
    await press(page, '练习模式');
    // `isWhole` has set `fullSentenceOnly`, so 整句练习 is the checked one, and it must be in sight
    // without any scrolling by the test.
    await expect(page.getByRole('radio', { name: /^整句练习/, checked: true })).toBeInViewport({ ratio: 1 });
  });

  test('its words are as large as before once the window has its size again', async ({ page, go }) => {
    await go({ address: LONG_TEXT, mode: 'dictation', isWhole: true });
    const field = page.getByRole('textbox').first();
    // The computed size is a text such as `32px`, from which `parseFloat` takes 32.
    const sizeOfWords = () => field.evaluate((input) => parseFloat(getComputedStyle(input).fontSize));
    await expect(field).toBeFocused();
    const before = await sizeOfWords();
    await page.setViewportSize({ width: 1280, height: 450 });
    // The words must have shrunk first. Without this step the last poll could pass before the page
    // had reacted at all.
    await expect.poll(sizeOfWords).toBeLessThan(before);
    await page.setViewportSize({ width: 1280, height: 585 });
    await expect.poll(sizeOfWords).toBe(before);
  });

  test('a long sentence to read aloud is as large as the page has room for', async ({ page, go }) => {
    await go({ address: LONG_TEXT, mode: 'speaking' });
    const last = page.getByText('malaria.', { exact: true });
    await expect(last).toBeInViewport({ ratio: 1 });
    const size = () => last.evaluate((word) => parseFloat(getComputedStyle(word).fontSize));
    // Works together with the check above: words that are too large push the last one out of the
    // window, and words of 40 pixels or less fail here.
    await expect.poll(size).toBeGreaterThan(40);
  });
});

test('on a phone held sideways, the coach is read beside the keyboard', async ({ page, openSignedIn }) => {
  await openSignedIn('/ai-talk');
  await press(page, '餐厅点餐');
  await page.setViewportSize({ width: PHONE.height, height: 190 });
  await expect(page.getByText(coaches[0]!.hello.english).first()).toBeInViewport({ ratio: 0.9 });
});

test('on the smallest phone, whoever goes back to the first word can read the question again', async ({
  page,
  openSignedIn,
}) => {
  await page.setViewportSize({ width: 320, height: 300 });
  const practiceSettings = { ...DEFAULT_PRACTICE_SETTINGS, mode: 'dictation' };
  await openSignedIn(TEXT, { settings: { practiceSettings } });
  const fields = page.getByRole('textbox');
  // Taps on to the next exercise until one has at least six fields, as `nth(5)` is the sixth. The
  // short timeout lets an exercise with fewer be passed over quickly.
  await expect(async () => {
    await page.getByRole('button', { name: '下一题' }).first().tap();
    await expect(fields.nth(5)).toBeAttached({ timeout: 500 });
  }).toPass();
  const question = page.getByRole('heading').filter({ hasText: /\p{Script=Han}/u });
  await fields.last().focus();
  // The question has to be out of sight here, or its return below would prove nothing.
  await expect(question).not.toBeInViewport();
  await fields.first().focus();
  await expect(question).toBeInViewport({ ratio: 1 });
});

test('whoever copies a long text above a keyboard can read its question to the end', async ({ page, openSignedIn }) => {
  await page.setViewportSize({ width: 360, height: 450 });
  await openSignedIn(LONG_TEXT, { settings: { practiceSettings: { ...DEFAULT_PRACTICE_SETTINGS, mode: 'copy' } } });
  await expect(page.getByRole('textbox')).toBeFocused();
  // Ends before the last two characters, `a.`, since the complete sentence would bring up the
  // answer and end the copying.
  const typed = 'In 1969, Tu Youyou was asked to help find a new medicine for malari';
  await page.keyboard.type(typed, { delay: 10 }); // slowly enough to measure the lines
  await expect(page.getByText('malaria.', { exact: true })).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('heading', { name: /屠呦呦/ })).toBeInViewport({ ratio: 1 });
});

test('on a small phone the whole of a tapped word is read', async ({ page, openSignedIn, expectedErrors }) => {
  expectedErrors.push(/404/);
  await page.setViewportSize({ width: 360, height: 740 });
  const practiceSettings = { ...DEFAULT_PRACTICE_SETTINGS, mode: 'learn' };
  await openSignedIn('/lesson/Text_weekend', { settings: { practiceSettings } });
  await press(page, 'weekend');
  const word = page.getByRole('dialog').getByRole('heading', { name: 'weekend' });
  await expect(word).toBeVisible();
  // `scrollWidth` exceeds `clientWidth` when the word is wider than its box: 300 against 280 gives
  // 20 and fails, a word that fits gives 0.
  expect(await word.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBeLessThanOrEqual(0);
});

test('at the largest size, how a year is read stands whole above it', async ({ page, openSignedIn }) => {
  const practiceSettings = { ...DEFAULT_PRACTICE_SETTINGS, mode: 'learn' };
  await openSignedIn(LONG_TEXT, { settings: { bookSettings: { wordFontSizeLevel: 4 }, practiceSettings } });
  const year = page.getByText('/ˌnaɪnˈtiːn-ˈsɪksti-ˈnaɪn/');
  await year.scrollIntoViewIfNeeded();
  // The ratio also counts what a clipping parent cuts off, so 1 means that no edge of the reading
  // is lost. The scrolling before it only brings the line into the window.
  await expect(year).toBeInViewport({ ratio: 1 });
});
