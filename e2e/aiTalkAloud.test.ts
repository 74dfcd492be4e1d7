/*
 * Plays one spoken turn of a conversation on the AI talk page. A prepared answer goes to the
 * microphone, the first recording is broken off by hiding the page, and a second one is sent and
 * answered. Meanwhile a wrapper around the browser's wake lock collects the granted locks in a
 * global list of the page, which the test reads to learn whether the screen stays on.
 */
import { setHidden } from './journey.ts';
import { sayNext, withMicrophone } from './microphone.ts';
import { anyAnswerTo, questionsOf } from './scenes.ts';
import { expect, test } from './session.ts';

test.use(withMicrophone);

declare global {
  /** Each of them keeps the screen on until it's released. */
  var screenLocks: WakeLockSentinel[];
}

/**
 * Runs inside the page, where Playwright sends it as source text, so it can't use anything else
 * from this module.
 */
function recordScreenLocks(): void {
  globalThis.screenLocks = [];
  const { request } = WakeLock.prototype;
  WakeLock.prototype.request = async function (type) {
    // A refused request throws here, so the list holds granted locks alone and the caller still
    // gets the error.
    const lock = await request.call(this, type);
    screenLocks.push(lock);
    return lock;
  };
}

test('a learner answers aloud, and hears how it sounded', async ({ page, openSignedIn, setFaults }) => {
  const isScreenKeptOn = () => page.evaluate(() => screenLocks.some(({ released }) => !released));
  // Has to come before the page is opened, because init scripts run only in documents that load
  // afterwards.
  await page.addInitScript(recordScreenLocks);
  const [first, second] = questionsOf('聊聊音乐');
  await sayNext(first!.answers[1]!.english);
  await openSignedIn('/ai-talk');
  await page.getByRole('button', { name: '聊聊音乐' }).first().click();
  await page.getByRole('button', { name: '开始录音' }).click();
  await page.getByRole('button', { name: '同意并开始录音' }).click();
  await expect(page.getByRole('button', { name: '播放当前句子' }).first()).toBeDisabled(); // the microphone would record its sound
  await expect(page.getByRole('button', { name: anyAnswerTo(first!) }).last()).toBeDisabled();
  await setHidden(page, true);
  await setHidden(page, false);
  await expect(page.getByText('录音中断了，请再说一次。')).toBeVisible();
  await page.getByRole('button', { name: '开始录音', exact: true }).click();
  // Leaves a second in which the waiting text and the held lock can be seen.
  await setFaults({ route: 'messages', delayMs: 1000 });
  await page.getByRole('button', { name: /已录制 [6-9] 秒/ }).dblclick(); // the second tap must not start another recording
  await expect(page.getByText('正在输入中')).toBeVisible();
  expect(await isScreenKeptOn()).toBe(true); // the reply wouldn't be read aloud in the dark
  await expect(page.getByText(second!.question.english)).toBeVisible();
  // Polled, because the lock may be released some time after the reply has appeared.
  await expect.poll(isScreenKeptOn).toBe(false);
  await expect(page.getByText('口语表现')).toBeVisible();
  await expect(page.getByRole('button', { name: '开始录音' })).toBeVisible();
});
