/*
 * Drives the knowledge base in a browser: finding articles and working through an exercise,
 * holding back the news of a new build, reading offline, and playing the handbook's sound films.
 * Each test opens a signed-in page through `openSignedIn` and then walks one path, where later
 * steps rely on the filters, answers or chosen sound that earlier steps left behind. Changes from
 * outside the app come through a routed `version.json`, `device` for the network and `setFaults`
 * for a failing film.
 */
import { NETWORK_FAILED } from '../src/app/requests/errorWording.ts';
import { setHidden } from './journey.ts';
import { PHONE } from './phoneSize.ts';
import { expect, test } from './session.ts';

test('a learner finds an article, reads it, and practises it to the end', async ({ page, openSignedIn }) => {
  await openSignedIn('/knowledgebase');
  // Locators look the element up anew at each use, so the same one can first prove that the button
  // is there and then that the category has filtered it out.
  const recommended = page.getByRole('button', { name: '自然拼读' });
  await expect(recommended).toBeVisible();
  await page.getByRole('radio', { name: '名词与冠词' }).click();
  await expect(recommended).toBeHidden();
  await page.getByRole('button', { name: '展开全部' }).click();
  await expect(page.getByRole('button', { name: /^some 和 any/ })).toBeVisible();
  await page.getByRole('searchbox').fill('没有这个');
  await expect(page.getByText('没有找到匹配的知识点')).toBeVisible();
  // The category picked above is still chosen, and the next search is for a topic outside nouns
  // and articles, so the filter is lifted first.
  await page.getByRole('radio', { name: '全部分类' }).click();
  await page.getByRole('searchbox').fill('完成时');
  await expect(page.getByRole('heading', { name: /^找到 \d+ 个知识点$/ })).toBeVisible();
  await expect(page.getByRole('button', { name: /^for 和 since/ })).toBeVisible();
  await page.getByRole('searchbox').fill('an：听');
  await page.getByRole('button', { name: /^a 还是 an/ }).click();

  await expect(page.getByRole('heading', { name: /^a 还是 an/ })).toBeVisible();
  await expect(page.getByText('I eat an egg every morning.')).toBeVisible();
  await page.getByRole('button', { name: '学完去练习' }).click();

  const goOn = (name: string) => page.getByRole('button', { name }).click();
  // Nothing is chosen yet, so submitting has to bring up the alert and leave the learner on the
  // question.
  await goOn('提交并继续');
  await expect(page.getByRole('alert')).toHaveText(/请先选择一个答案/);
  const options = page.getByRole('radiogroup', { name: '选项' }).getByRole('radio');
  await options.first().focus();
  // Arrow keys in a radio group wrap around and check what they reach: up from the first option
  // has to land on the last.
  await page.keyboard.press('ArrowUp');
  await expect(options.last()).toBeChecked();
  // The options come in random order, so any letter can stand before "an".
  await page.getByRole('radio', { name: /^[A-D] an$/ }).click();
  await goOn('提交并继续');
  await expect(page.getByRole('group', { name: '参考答案' })).toContainText('an');
  await goOn('下一题');
  await page.getByRole('radio', { name: /a useful book$/ }).click();
  await goOn('提交并继续');
  await goOn('下一题');

  const answer = page.getByRole('textbox', { name: '答案' });
  // `page.keyboard` types into whatever has the focus, so the test has to wait for it here instead
  // of filling the field directly.
  await expect(answer).toBeFocused();
  // A wrong answer on purpose: `an` is rejected even with the spaces around it, and the same
  // question accepts `a` further down.
  await page.keyboard.type(' an ');
  await page.keyboard.press('Enter');
  await expect(page.getByText('答案不一致')).toBeVisible();
  await goOn('上一题');
  await goOn('提交并继续'); // the question is asked again
  // The alert proves that the earlier choice is gone after going back; without a new one the
  // question can't be submitted.
  await expect(page.getByRole('alert')).toBeVisible();
  await page.getByRole('radio', { name: /a useful book$/ }).click();
  await goOn('提交并继续');
  await goOn('下一题');
  await expect(answer).toBeFocused();
  await page.keyboard.type('a');
  await page.keyboard.press('Enter');
  await expect(page.getByText('回答正确')).toBeVisible();
  // Covers the last two questions: go on, fill in and submit, then the same once more. After the
  // final submission the button is called 完成练习, which is why it stands outside the loop.
  for (const label of ['下一题', '提交并继续', '下一题', '提交并继续']) {
    if (label === '提交并继续') await answer.fill('I need an umbrella.');
    await goOn(label);
  }
  await goOn('完成练习');
  await expect(page).toHaveURL(/\/knowledgebase\/a-or-an/);
});

test('a new build is announced after an exercise, not over a half-done one', async ({ page, openSignedIn }) => {
  await openSignedIn();
  // The route handler reads this variable at each request, so assigning `'2'` later is enough to
  // make the next check find another build.
  let version = '1';
  await page.route('**/version.json*', (route) => route.fulfill({ json: { version } }));
  // Starts listening before the navigation, since the response could arrive before a later call
  // begins to wait. The second check below does the same.
  const isChecked = page.waitForResponse(/version\.json/);
  await page.goto('/knowledgebase/a-or-an/practice');
  await isChecked;
  const answer = page.getByRole('radio', { name: / an$/ });
  await answer.click();
  version = '2';
  const isCheckedAgain = page.waitForResponse(/version\.json/);
  // Leaving the page and coming back to it is what makes the app ask for the version again.
  await setHidden(page, true);
  await setHidden(page, false);
  await isCheckedAgain;
  // `toBeHidden` passes at once if the note isn't there yet, so a note that came too early gets
  // time to show up first.
  await page.waitForTimeout(300);
  const note = page.getByText('发现新版本可用！');
  await expect(note).toBeHidden();
  await expect(answer).toBeChecked();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(note).toBeVisible();
});

test(
  'an article that was opened before opens without a network; another says what is wrong',
  { tag: '@offline' },
  async ({ page, openSignedIn, device }) => {
    await openSignedIn('/knowledgebase/some-any');
    await expect(page.getByRole('heading', { name: /^some 和 any/ })).toBeVisible();
    // Resolves once a service worker is active. Going offline sooner could leave the reload with
    // nothing to answer it.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await device.goOffline();
    await page.reload();
    await expect(page.getByRole('heading', { name: /^some 和 any/ })).toBeVisible();
    // This article wasn't opened while online, so the app still starts but has to name the network
    // as the cause. The button then loads the article without another navigation.
    await page.goto('/knowledgebase/few-little');
    await expect(page.getByText(NETWORK_FAILED)).toBeVisible();
    await device.goOnline();
    await page.getByRole('button', { name: '重新加载' }).click();
    await expect(page.getByRole('heading', { name: /^few 和 a few/ })).toBeVisible();
  },
);

test('the handbook says each sound that a learner picks, and says so when a film does not come', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  await openSignedIn('/knowledgebase');
  await page.getByRole('button', { name: '英式发音示范' }).click();
  await expect(page.getByRole('heading', { name: '/iː/' })).toBeVisible();
  const replay = page.getByRole('button', { name: '重新播放视频' });
  // The replay button only shows when the film isn't running, so waiting for it means waiting for
  // loading and playing to end, hence the long timeout.
  await expect(replay).toBeVisible({ timeout: 15_000 });
  await replay.click();
  await expect(replay).toBeHidden();
  await expect(replay).toBeVisible();

  await page.getByRole('tab', { name: '辅音' }).click();
  // Changing the tab only changes the list of sounds; the sound picked before stays on show until
  // another is pressed.
  await expect(page.getByRole('heading', { name: '/iː/' })).toBeVisible();
  await page.getByRole('button', { name: '/l/' }).click(); // the last one
  await expect(page.locator('video')).toBeInViewport({ ratio: 1 });
  // Holds this very element. A locator would also find a new `video` that had replaced it, and so
  // couldn't tell whether the film was interrupted.
  const film = await page.locator('video').evaluateHandle((video) => video);
  // Swapping width and height turns the phone on its side, where the film has to scroll away with
  // the page.
  await page.setViewportSize({ width: PHONE.height, height: PHONE.width });
  await page.getByRole('button', { name: '/l/' }).scrollIntoViewIfNeeded();
  await expect(page.locator('video'), 'it would leave no room for the sounds').not.toBeInViewport();
  await page.setViewportSize(PHONE);
  expect(await film.evaluate((video) => video.isConnected), 'a turned phone goes on with its film').toBe(true);
  expectedErrors.push(/500/);
  await setFaults({ route: 'uk_phonetic_bbc_mp4', outcome: 500 });
  await page.getByRole('button', { name: '/θ/' }).click();
  await expect(page.getByText('视频加载失败')).toBeVisible();
  // Without arguments the fault is lifted, so that the reload button can fetch the film and play
  // it to its end.
  await setFaults();
  await page.getByRole('button', { name: '重新加载视频' }).click();
  await expect(replay).toBeVisible({ timeout: 15_000 });

  await page.goto('/knowledgebase/handbook/amercan');
  await expect(page.getByRole('heading', { name: '/ɑ/' })).toBeVisible();
  await page.goto('/knowledgebase/handbook/phonics');
  // Opened by its address, the page already has a sound chosen before anything is pressed.
  await expect(page.getByRole('button', { name: 'A /æ/', exact: true })).toHaveAttribute('aria-pressed', 'true');
});
