/*
 * Follows learners from a textbook or word pack into a lesson and back, with the services working,
 * refusing or out of reach. Faults and the offline switch are set between page visits, so what was
 * loaded before decides what can still open afterwards. A second signed-in device supplies
 * progress that the page can't know of until it refreshes. Waits for requests and responses are
 * created before the step that causes them, because an event that has already passed would be
 * missed.
 */
import { Device } from '../services/testDevice.ts';
import { DAY } from '../src/app/values/days.ts';
import { historySettled } from './journey.ts';
import { expect, storedText, test } from './session.ts';

test('a learner looks into a textbook, begins a lesson, and goes on there later', async ({ page, openSignedIn }) => {
  await openSignedIn('/course/lexivo_book133');
  await expect(page.getByRole('heading', { name: '中小学情景课文大全' })).toBeVisible();
  await expect(page.getByText(/^已学习 0\/\d+ 课程$/)).toBeVisible();
  await expect(page.getByText('完成一次学习后会显示练习记录')).toBeVisible();

  await page.getByRole('button', { name: '第一次见面的内容' }).click();
  await expect(page.getByText('核心词汇')).toBeVisible();
  await page.getByRole('radio', { name: '已完成' }).click();
  await expect(page.getByText('暂无课程')).toBeVisible();
  await page.getByRole('radio', { name: '未完成' }).click();

  await page.getByRole('button', { name: '下一页' }).click();
  const lesson = page.getByRole('button', { name: /^开始学习：/ }).last();
  // The name has to be read before the click, which leaves the list. It is compared with the
  // button for going on, further below.
  const name = (await lesson.getAttribute('aria-label'))!.replace('开始学习：', '');
  await lesson.click();
  await page.getByRole('button', { name: '开始学习', exact: true }).click();
  await expect(page).toHaveURL(/\/lesson\/.+coursePackId=lexivo_book133.+source=course-packs/);
  // The choice may reach the storage a little after the address changes, so the check is repeated
  // until it holds.
  await expect.poll(() => storedText(page, 'learn_settings')).toContain('lexivo_book133');
  await historySettled(page, 1);

  await page.goto('/course/lexivo_book133');
  await expect(page.getByRole('button', { name: `继续学习：${name}` })).toBeVisible();
  await page.getByRole('button', { name: '继续学习', exact: true }).click();
  await page.getByRole('button', { name: '开始学习', exact: true }).click();
  await expect(page).toHaveURL(/\/lesson\//);
});

test('a pack that cannot be loaded says so, and comes as soon as it can', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/503/, /加载课程包失败/);
  await setFaults({ route: 'book/s_2.json', outcome: 503 });
  await openSignedIn('/word-course/s_2');
  await expect(page.getByText('课程加载失败')).toBeVisible();

  // Called without arguments, this lifts the fault, so the same page can recover by its own
  // button.
  await setFaults();
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(page.getByRole('heading', { name: '考研英语核心词汇' })).toBeVisible();
  await page.getByRole('button', { name: '立即学习' }).click();
  await expect(page).toHaveURL(/\/wordlearn\/.+source=word-library/);
});

test(
  'whoever is in a lesson can open the next one in a tunnel',
  { tag: '@offline' },
  async ({ page, openSignedIn, device, setFaults, expectedErrors }) => {
    expectedErrors.push(/503/, /获取课程/);
    const next = '/lesson/Text_school-day?coursePackId=lexivo_book210';
    // The failed visit shows two things: a refusal by the server is worded differently from a lost
    // network, and the text of this lesson isn't on the device yet.
    await setFaults({ route: 'courses/Gradual_school-day.json', outcome: 503 });
    await openSignedIn(next);
    await expect(page.getByText('服务暂时不可用，请稍后重试'), 'the network is not to blame').toBeVisible();
    await setFaults();

    // The test opens the classroom lesson but waits for the text of the school-day lesson, which
    // the app has to fetch ahead on its own.
    const text = page.waitForResponse(/courses\/Gradual_school-day\.json/);
    await page.goto('/lesson/Text_classroom?coursePackId=lexivo_book210');
    await expect(page.getByRole('textbox').first()).toBeFocused();
    // A response counts as received once its headers are there. Its body must be complete too
    // before the network goes.
    await (await text).finished();
    // Offline, the page itself has to come from the service worker, so it must be active first.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await device.goOffline();
    await page.goto(next);
    await expect(page.getByRole('textbox').first()).toBeFocused();
  },
);

test(
  'a lesson that was opened still opens half a year later, without a network',
  { tag: '@offline' },
  async ({ page, openSignedIn, device }) => {
    const lesson = '/lesson/Text_classroom?coursePackId=lexivo_book210';
    const books = page.waitForResponse(/categoryBooks2/);
    await openSignedIn();
    // Home's list of books has to arrive in full while there is still a network.
    await (await books).finished();
    await page.goto(lesson);
    await expect(page.getByRole('textbox').first()).toBeFocused();
    await page.evaluate(() => navigator.serviceWorker.ready);
    await device.goOffline();
    // Taken once, so that both starts count from the same moment and lie exactly one day apart.
    const now = Date.now();
    // At the second start the device seems to be in daily use, since Home has stored something at the first.
    for (const [start, days] of [
      ['/', 183],
      ['/profile', 184],
    ] as const) {
      // Only the date stands still at the new value. Timers go on running, so the app's delayed
      // work still happens.
      await page.clock.setFixedTime(now + days * DAY);
      // The request is enough as a sign that the upkeep has begun. Offline, no reply to it can be
      // expected.
      const upkeep = page.waitForRequest(/version\.json/);
      await page.goto(start);
      await upkeep;
      await page.waitForTimeout(1000); // the app deletes what has expired
    }
    await page.goto(lesson);
    await expect(page.getByRole('textbox').first()).toBeFocused();
  },
);

test('a lesson finished on another device counts after a refresh', async ({
  page,
  openSignedIn,
  services,
  learner,
}) => {
  const otherDevice = await Device.signIn(services.url, learner.phone, services.codes);
  await openSignedIn('/course/lexivo_book133');
  await expect(page.getByText(/^已学习 0\/\d+ 课程$/)).toBeVisible();
  await page
    .getByRole('button', { name: /^开始学习：/ })
    .nth(1)
    .click();
  await page.getByRole('button', { name: '开始学习', exact: true }).click();
  await expect(page).toHaveURL(/\/lesson\//);
  // The path /lesson/abc splits into an empty string, "lesson" and "abc", so the id is at index 2.
  const courseId = new URL(page.url()).pathname.split('/')[2];
  await historySettled(page, 1);

  await page.goto('/course/lexivo_book133');
  // Having opened the lesson doesn't count as having finished it, so the number is still 0 before
  // the other device reports.
  await expect(page.getByText(/^已学习 0\/\d+ 课程$/)).toBeVisible();
  const lastCompletedAt = new Date().toISOString();
  await otherDevice.upload('courseProgress', [
    { coursePackId: 'lexivo_book133', courseId, type: 'copy', completionCount: 1, lastCompletedAt },
  ]);
  // Turning to the second page first gives the later check of "2 / 2" its meaning.
  await page.getByRole('button', { name: '下一页' }).click();
  await page.getByRole('button', { name: '刷新' }).click();
  await expect(page.getByText(/^已学习 1\/\d+ 课程$/)).toBeVisible();
  await expect(page.getByRole('navigation', { name: '分页' })).toContainText('2 / 2'); // the refresh keeps the page
  await page.getByRole('radio', { name: '已完成' }).click();
  // The filter has to agree with the number above: one finished lesson, one entry.
  await expect(page.getByRole('button', { name: /的内容$/ })).toHaveCount(1);
});

test('a pack that is no more leads back to the library', async ({ page, openSignedIn, expectedErrors }) => {
  expectedErrors.push(/404/, /加载课程包失败/);
  await openSignedIn('/word-course/unknown');
  await page.getByRole('button', { name: '去单词库看看' }).click();
  await expect(page).toHaveURL('/wordlibrary');
});

test('the lesson is made ready behind the mode picker, and whoever changes their mind leaves nothing of it behind', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/course/lexivo_book133');
  const lesson = page.getByRole('button', { name: /^开始学习：/ }).first();
  const copying = page.getByRole('radio', { name: /抄写模式/ });
  const start = page.getByRole('button', { name: '开始学习', exact: true });
  // `getByRole` wouldn't find the fields behind the mode picker.
  const dictated = page.locator('input[aria-label^="第1个单词"]');
  const copied = page.locator('input[aria-label="照着输入英文"]');
  // To be called from a started lesson. Going back there first asks for confirmation, and
  // afterwards the list of the same textbook must be on the screen.
  async function leave(): Promise<void> {
    await historySettled(page, 1);
    await page.goBack();
    await page.getByRole('button', { name: '退出', exact: true }).click();
    await expect(lesson).toBeVisible();
    await expect(page).toHaveURL(/\/course\/lexivo_book133/);
  }

  await lesson.click();
  // One field that exists but can't be seen means that the lesson is already built behind the
  // picker.
  await expect(dictated).toHaveCount(1);
  await expect(dictated).toBeHidden();
  await copying.click();
  await expect(copied).toHaveCount(1);
  // Changing the mode has to replace the prepared lesson, not add a second one beside it.
  await expect(dictated).toHaveCount(0);
  // Here the lesson hasn't started, so going back closes the picker without a question and stays
  // on the textbook's address.
  await page.goBack();
  await expect(start).toBeHidden();
  await expect(copied).toHaveCount(0);
  await expect(page).toHaveURL(/\/course\/lexivo_book133/);

  await lesson.click();
  // A lesson that is started while it still loads behind the mode picker must open only once.
  await start.click();
  await expect(dictated).toBeFocused();
  // A second opening would come late, so the count is taken again after a pause.
  await page.waitForTimeout(1500);
  await expect(dictated).toHaveCount(1);
  await leave();

  await lesson.click();
  await copying.click();
  await expect(copied).toHaveCount(1);
  await start.click();
  await expect(copied).toBeFocused();
  await expect(page).toHaveURL(/\/lesson\/.+coursePackId=lexivo_book133/);
  // Typed through the keyboard and not filled in, so the letter arrives only if the field really
  // has the focus.
  await page.keyboard.type('a');
  await expect(copied).not.toHaveValue('');
  await leave();
  await expect(copied).toHaveCount(0);
});
