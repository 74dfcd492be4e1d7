/*
 * Lets one learner work on two devices, and checks that what is done on one turns up on the other.
 * The devices sign in to the same account but keep separate storage, so words, books and minutes
 * can pass between them only through the server. `learnWithOneMistake` does a lesson and ends in
 * `answerAll`, which returns once nothing is waiting to be uploaded; only then may the other
 * device be looked at. Two tests set the browser clocks by `chinaTime`, so that days and minutes
 * pass at once.
 */
import type { Page } from '@playwright/test';
import { tenYears } from '../services/tenYears.ts';
import { Device } from '../services/testDevice.ts';
import { addDays, shanghaiDay } from '../src/app/values/days.ts';
import { DEFAULT_BOOK_NAME } from '../src/data/books/favoriteRules.ts';
import { DUE_AFTER_DAYS } from '../src/data/books/reviewRules.ts';
import { holdEnter, setHidden } from './journey.ts';
import { readAnswers, shortenLesson, SLOW_TYPING } from './lessons.ts';
import { expect, storeSession, storedText, test } from './session.ts';

/**
 * Both the length to which lessons are cut and the number of rounds in `answerAll`. The expected
 * '复习本，2' rests on it, too.
 */
const WORDS = 2;

/**
 * Counts days from the machine's real date in Shanghai and fixes the offset, so the machine's time
 * zone doesn't matter. For example, day 1 at 21:00 is 13:00 UTC, and day 2 at 07:00 is 23:00 UTC
 * of that same UTC day.
 */
const chinaTime = (daysFromToday: number, time: string) =>
  new Date(`${addDays(shanghaiDay(Date.now()), daysFromToday)}T${time}:00+08:00`);

const question = (page: Page) => page.getByRole('heading').last();

/** Does a lesson with a mistake in its first word, adds that word to the favourites, and returns the word. */
async function learnWithOneMistake(page: Page, courseId: string): Promise<string> {
  await shortenLesson(page, courseId, WORDS);
  await page.goto(`/lesson/${courseId}?coursePackId=lexivo_book1012`);
  const answerTo = await readAnswers(page, courseId);
  await expect(page.getByRole('textbox', { name: '输入英文' })).toBeFocused();
  const missed = answerTo(await question(page).innerText());
  await page.keyboard.type('nonsense');
  await page.keyboard.press('Enter');
  await expect(page.getByLabel('刚才输入：nonsense')).toBeVisible();
  await page.getByRole('button', { name: '收藏', exact: true }).click();
  await page.getByRole('button', { name: new RegExp(DEFAULT_BOOK_NAME) }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  // The mistake uses up no turn: as many right answers as the lesson has words are still needed.
  await answerAll(page, answerTo);
  return missed;
}

async function answerAll(page: Page, answerTo: (chinese: string) => string): Promise<void> {
  const field = page.getByRole('textbox', { name: '输入英文' });
  for (let count = 0; count < WORDS; count++) {
    await field.focus();
    await page.keyboard.type(answerTo(await question(page).innerText()), SLOW_TYPING);
    await page.keyboard.press('Enter');
    // The first Enter hands in the answer, and the second goes on. Without this wait, the second
    // could come before the first has taken effect.
    await expect(field).toBeHidden();
    await page.keyboard.press('Enter');
  }
  await page.waitForURL(/summary/);
  await expect.poll(() => storedText(page, '@sync_status')).toContain('"hasPendingChanges":false'); // everything is uploaded
}

async function openBooks(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('button', { name: '我的藏书' }).click();
}

async function expectBooks(page: Page, books: readonly string[]): Promise<void> {
  for (const name of books) await expect(page.getByRole('button', { name, exact: true })).toBeVisible();
}

test('a learner goes on with another device each day, and finds there what they did', async ({
  page: phone,
  browser,
  services,
  learner,
}) => {
  test.slow();
  const context = await browser.newContext({ viewport: { width: 820, height: 1180 } });
  const tablet = await context.newPage();
  holdEnter(tablet);
  const devices = [phone, tablet];
  // `setSystemTime` changes the date without firing timers, as if the devices had slept. So the
  // tablet's page, still open, needs `runFor` afterwards to notice the new day.
  const wakeUp = (day: number, time: string) =>
    Promise.all(devices.map((device) => device.context().clock.setSystemTime(chinaTime(day, time))));
  for (const device of devices) {
    await storeSession(device, await Device.signIn(services.url, learner.phone, services.codes));
    // Installed before the app is first opened, so that its code sees the set time from the start.
    await device.context().clock.install({ time: chinaTime(1, '21:00') });
  }
  await openBooks(tablet);
  await expectBooks(tablet, ['复习本，0', '错题本，0', '收藏本，0']);
  const missed = [await learnWithOneMistake(phone, 'unit_airport')];

  // Yesterday's words must be due at 7:00 in China, although the UTC date, which the app stores, hasn't changed yet.
  await wakeUp(2, '07:00');
  await tablet.clock.runFor(60_000);
  await expectBooks(tablet, ['复习本，2', '错题本，1', '收藏本，1']);
  await tablet.getByRole('button', { name: '开始复习' }).click();
  await answerAll(tablet, await readAnswers(tablet, 'unit_airport'));
  await openBooks(tablet);
  // The review clears what was due, but right answers in it don't take the word out of the
  // mistakes.
  await expectBooks(tablet, ['复习本，0', '错题本，1']);
  missed.push(await learnWithOneMistake(tablet, 'unit_animals'));

  await wakeUp(3, '07:00');
  await openBooks(phone);
  // On day 3, the two lessons lie two days and one day back. A label is expected only for
  // distances that are in `DUE_AFTER_DAYS`.
  for (const days of [1, 2].filter((days) => DUE_AFTER_DAYS.includes(days)))
    await expect(phone.getByText(`${days}天前`)).toBeVisible();
  await phone.getByRole('tab', { name: '错题本' }).click();
  for (const word of missed) await expect(phone.getByRole('button', { name: `播放 ${word}` })).toBeVisible();
  await phone.getByRole('button', { name: '设置', exact: true }).click();
  await phone.getByRole('tab', { name: '数据同步' }).click();
  await expect(phone.getByText('今天', { exact: true })).toBeVisible();
  await context.close();
});

test('ten years of a hundred questions a day come to a new phone, and go on there', async ({
  page: phone,
  services,
  learner,
}) => {
  test.slow();
  const lessons = tenYears();
  const tablet = await Device.signIn(services.url, learner.phone, services.codes);
  expect(await tablet.upload('courseProgress', lessons)).toMatchObject({ success: true });
  await storeSession(phone, await Device.signIn(services.url, learner.phone, services.codes));
  await learnWithOneMistake(phone, 'unit_airport');
  // One record more than uploaded shows that the lesson was added to the ten years and didn't
  // replace them.
  expect(await tablet.peek('courseProgress')).toHaveLength(lessons.length + 1);
  await learnWithOneMistake(phone, 'unit_animals'); // read from the phone's own disk
  expect(await tablet.peek('courseProgress')).toHaveLength(lessons.length + 2);
});

test('minutes add up on two devices that keep their lesson open', async ({
  page: phone,
  browser,
  services,
  learner,
}) => {
  test.slow();
  const context = await browser.newContext({ viewport: { width: 1280, height: 800 } });
  const laptop = await context.newPage();
  for (const device of [phone, laptop]) {
    await storeSession(device, await Device.signIn(services.url, learner.phone, services.codes));
    await device.context().clock.install({ time: chinaTime(1, '09:00') });
    await device.goto('/lesson/unit_airport?coursePackId=lexivo_book1012');
    await expect(device.getByText(/今日 00:0\d/)).toBeVisible();
    await setHidden(device, true);
  }
  // Has to be called before the step that causes the request, or the reply may be missed. A
  // request without a body counts as empty text.
  const replyTo = (device: Page, request: RegExp) =>
    device.waitForResponse((reply) => request.test(reply.request().postData() ?? ''));
  const study = async (device: Page, first: RegExp, seconds: number, last: RegExp) => {
    const asked = replyTo(device, /getAllLearningTime/);
    await setHidden(device, false);
    await asked; // else the request would time out when the clock leaps
    await expect(device.getByText(first)).toBeVisible();
    await device.clock.runFor(seconds * 1000);
    await expect(device.getByText(last)).toBeVisible();
    const sent = replyTo(device, /syncLearningTime/);
    await setHidden(device, true);
    await sent;
  };
  // Less than the five minutes after which the app sends its time by itself: the last one sent has to be the whole.
  await study(phone, /今日 00:/, 125, /今日 02:/);
  await study(laptop, /今日 02:/, 100, /今日 (03:[45]|04:)/);
  await study(phone, /今日 (03:[45]|04:)/, 60, /今日 (04:[45]|05:)/);

  await setHidden(laptop, false);
  await laptop.clock.runFor(3000); // with nothing new, nothing is sent
  await laptop.getByRole('button', { name: '暂停' }).click();
  const sent = replyTo(laptop, /syncLearningTime/);
  await setHidden(laptop, true);
  await sent;
  await context.close();
});
