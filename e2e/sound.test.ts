/*
 * Checks what a lesson plays by watching the browser's media interfaces from inside the page. Two
 * functions are injected before the app's scripts: one records playbacks, the other the handlers
 * that the app sets for a headset's buttons. The tests read these records through `page.evaluate`
 * and compare them with what the page shows and stores. Learning settings come with the sign-in or
 * from a second device of the same learner.
 */
import { Device } from '../services/testDevice.ts';
import { DEFAULT_BOOK_SHORTCUT_KEYS } from '../src/app/settings/learnSettings.ts';
import { DEFAULT_BOOK_NAME } from '../src/data/books/favoriteRules.ts';
import { startFirstLesson, expect, storedText, test } from './session.ts';
import { recordPlayedSounds } from './sounds.ts';

declare global {
  /** The app's handlers for the buttons of a headset. */
  var headset: Map<string, MediaSessionActionHandler | null>;
}

/**
 * Wraps `setActionHandler` so that the latest handler for an action can be called by name, with
 * null standing for a removed one. Playwright sends the function's source to the page, so it can
 * use nothing from this module.
 */
function recordHeadsetHandlers(): void {
  globalThis.headset = new Map();
  const { setActionHandler } = MediaSession.prototype;
  MediaSession.prototype.setActionHandler = function (action, handler) {
    headset.set(action, handler);
    // The browser still gets the handler. `call` passes the session on, since a native method
    // throws when it is called without its object.
    setActionHandler.call(this, action, handler);
  };
}

test('a lesson says its word twice, and then waits for the learner', async ({ page, openSignedIn }) => {
  const times = () => page.evaluate(() => playedSounds.length);
  await page.addInitScript(recordPlayedSounds);
  await openSignedIn('/course/lexivo_book133', { settings: { bookSettings: { loopMode: 'two' } } });
  await startFirstLesson(page);
  await expect(page).toHaveURL(/\/lesson\//);
  // The poll ends as soon as the count is two, so it cannot show that no third playback follows.
  // The pause and the second count do that.
  await expect.poll(times, { timeout: 20_000 }).toBe(2);
  await page.waitForTimeout(2500); // long enough for another word
  expect(await times()).toBe(2);
  expect(await page.evaluate(() => playedSounds.every((element) => element.paused))).toBe(true);
});

test(
  'a lesson is heard hands-free, with a headset and through a lost network',
  { tag: '@offline' },
  async ({ page, openSignedIn, services, learner, device, expectedErrors }) => {
    // Does what a headset's button would do. Where the app has set no handler nothing happens, and
    // the expectation after the press fails.
    const press = (action: MediaSessionAction) =>
      page.evaluate((name) => headset.get(name)?.({ action: name }), action);
    const title = () => page.evaluate(() => navigator.mediaSession.metadata?.title ?? '');
    const isSounding = () => page.evaluate(() => playedSounds.some((element) => !element.paused));
    const keep = async () => {
      await page.getByRole('button', { name: '收藏', exact: true }).click();
      await page.getByText(DEFAULT_BOOK_NAME).click();
    };
    // Opening a cache that does not exist yet creates an empty one, so the count begins at 0 and
    // the poll can go on.
    const keptFiles = () => page.evaluate(async () => (await (await caches.open('sounds')).keys()).length);

    await page.addInitScript(recordPlayedSounds);
    await page.addInitScript(recordHeadsetHandlers);
    const otherDevice = await Device.signIn(services.url, learner.phone, services.codes);
    const practiceSettings = { mode: 'walkman', walkmanSettings: { playCount: 1, sentenceIntervalMs: 500 } };
    await otherDevice.call('userData', 'syncUserSettings', {
      settings: { isNew: true, practiceSettings },
      timestamp: Date.now(),
    });
    await openSignedIn('/course/lexivo_book133');
    // The settings come from the other device, so the lesson must wait until they are stored here.
    // Otherwise it could start in another mode.
    await expect.poll(() => storedText(page, 'learn_settings')).toContain('"mode":"walkman"');
    await startFirstLesson(page);
    await page.getByRole('button', { name: '开始播放' }).click();
    await expect.poll(isSounding).toBe(true);
    const first = await title();
    // Nothing is pressed in between: the next title has to come by itself.
    await expect.poll(title).not.toBe(first);
    await page.getByRole('button', { name: '学习设置' }).click();
    await page.getByRole('slider', { name: '语速' }).press('ArrowRight');
    await expect(page.getByText('1x', { exact: true })).toBeVisible();
    await page.getByRole('dialog', { name: '学习设置' }).getByRole('button', { name: '关闭' }).click();
    await expect(page.getByRole('button', { name: '暂停播放' })).toBeVisible();

    const studied = async () => {
      // Keeps the last five characters of the label's text, minutes and seconds: `12:34` gives 12
      // * 60 + 34 = 754.
      const [minutes, seconds] = (await page.getByLabel(/^今日学习时间/).innerText()).slice(-5).split(':');
      return Number(minutes) * 60 + Number(seconds);
    };
    // Shadows the property on the document itself and sends the event by hand, so the page takes
    // itself for hidden until it is reloaded. The study time must go on growing meanwhile.
    await page.evaluate(() => {
      Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
      document.dispatchEvent(new Event('visibilitychange'));
    });
    const before = await studied();
    await expect.poll(studied).toBeGreaterThan(before + 2);

    await press('pause');
    await expect(page.getByRole('button', { name: '开始播放' })).toBeVisible();
    expect(await isSounding()).toBe(false);
    // What is heard after the network has gone has to be stored by now, so this waits for at least
    // six files.
    await expect.poll(keptFiles, { timeout: 20_000 }).toBeGreaterThan(5);
    await device.goOffline();
    const paused = await title();
    // The app's shortcut says `Ctrl` where Playwright's name for the key is `Control`.
    await page.keyboard.press(DEFAULT_BOOK_SHORTCUT_KEYS.pause.replace('Ctrl', 'Control')); // the headset still works
    await press('nexttrack');
    await expect.poll(title).not.toBe(paused);
    await page.getByRole('button', { name: '继续学习' }).click();
    await expect(page.getByText(await title(), { exact: true })).toBeVisible();
    await keep();
    await expect.poll(() => storedText(page, '@favorite_books')).toContain(await title());
    await press('play');
    await expect.poll(isSounding).toBe(true);
    await expect(page.getByRole('button', { name: '暂停播放' })).toBeVisible();

    expectedErrors.push(/学习时长/); // the reload cancels the upload of the study time
    await device.goOnline();
    await page.reload();
    // After the reload the lesson stands at its first sentence again. It is kept with a network,
    // the other one was kept without.
    await expect(page.getByText(first, { exact: true })).toBeVisible();
    await keep();
    await expect.poll(() => storedText(page, '@favorite_books')).toContain(first);
  },
);
