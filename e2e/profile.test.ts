/*
 * Takes a signed-in learner through the profile, its dialogs and the ranking, and checks both the
 * screen and what remains on the device or the server. Faults are mostly switched on after the
 * page has opened, so they hit the step under test and not the start. Other devices of the same
 * learner act directly on the services, which lets a test change the account behind the page's
 * back. Many tests reload or sign in again at the end, to tell stored data from what the page
 * merely still shows.
 */
import type { Page } from '@playwright/test';
import { LONGEST_AVATAR_SIDE } from '../services/files.ts';
import { NETWORK_FAILED } from '../src/app/requests/errorWording.ts';
import { roles } from '../src/app/theme/roles.ts';
import { look, makeBomb, sizeWithin, takePhoto } from '../services/photos/testPhoto.ts';
import { Device } from '../services/testDevice.ts';
import { shanghaiDay } from '../src/app/values/days.ts';
import { LONGEST_PICTURE_SIDE } from '../src/app/values/pictureSize.ts';
import { CODE_LENGTH } from '../src/app/values/smsCode.ts';
import { PROFILE_TEXT_LIMITS } from '../src/app/values/writtenText.ts';
import { historySettled, type Learner, wrongCode } from './journey.ts';
import { expect, storedKeys, test } from './session.ts';

/**
 * Expects a form with an empty code field to be open. The same code is used after a failed try, so
 * one mistake must not use it up. The outcome of the last click is left to the caller to check.
 */
async function enterWrongThenRightCode(page: Page, learner: Learner, confirm: string): Promise<void> {
  await page.getByRole('button', { name: '发送验证码' }).click();
  const code = await learner.code();
  const field = page.getByRole('textbox', { name: '验证码' });
  await field.fill(wrongCode(code));
  await page.getByRole('button', { name: confirm }).click();
  await expect(page.getByRole('alert')).toContainText('验证码错误');
  await field.fill(code);
  await page.getByRole('button', { name: confirm }).click();
}

test('a refused name is nowhere shown, and a lost reply costs nothing', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/updateUserProfile/, /ERR_EMPTY_RESPONSE|ERR_CONNECTION/);
  await openSignedIn('/profile');
  await page.getByRole('button', { name: '编辑资料' }).click();
  const save = page.getByRole('button', { name: '保存修改' });
  // Nothing has been changed yet, so there is nothing to save.
  await expect(save).toBeDisabled();
  await page.getByRole('button', { name: '修改名称' }).click();
  await page.getByRole('textbox', { name: '名称' }).fill('官方客服');
  await page.getByRole('button', { name: '修改个性签名' }).click();
  await page.getByRole('textbox', { name: '个性签名' }).fill('每天十个词');

  await save.click();
  await expect(page.getByRole('alert')).toHaveText('不能冒充工作人员');
  await expect(page.getByText('昵称：不能冒充工作人员')).toBeVisible();
  // The page must not show the new name ahead of the server's consent and then keep it after the
  // refusal.
  await expect(page.getByRole('heading', { name: '官方客服' })).toHaveCount(0);

  // The last character that fits into the name can still be typed, although its pinyin has six letters.
  const name = page.getByRole('textbox', { name: '名称' });
  const keyboard = await page.context().newCDPSession(page);
  const almost = '满'.repeat(PROFILE_TEXT_LIMITS.nickname - 1);
  await name.fill(almost);
  await keyboard.send('Input.imeSetComposition', { text: 'zhuang', selectionStart: 6, selectionEnd: 6 });
  // One place is free, so of the two characters that the input method delivers, only the first may
  // stay.
  await keyboard.send('Input.insertText', { text: '装箱' });
  await expect(name).toHaveValue(`${almost}装`);
  await name.clear();
  await expect(save).toBeDisabled();
  // No text is inserted after this, so the composition remains open. The letters shown so far must
  // be enough to enable the button.
  await keyboard.send('Input.imeSetComposition', { text: 'Anna', selectionStart: 4, selectionEnd: 4 });
  await expect(save).toBeEnabled();

  await name.fill('小满');
  // The delay leaves time to close the dialog while the request is still running, so the failure
  // arrives when the form is gone.
  await setFaults({ route: 'updateUserProfile', outcome: 'lose reply', delayMs: 1000 });
  await save.click();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByText(NETWORK_FAILED)).toBeVisible();
  await setFaults();
  await page.getByRole('button', { name: '编辑资料' }).click();
  // Nothing is typed again before this click, and the button is disabled without changes, so the
  // dialog must have kept the unsaved name and signature.
  await save.click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('heading', { name: '小满' })).toBeVisible();
  await expect(page.getByText('每天十个词')).toBeVisible();
  await historySettled(page);
  // A fresh start shows that the name was really stored and isn't just left over in the page.
  await page.reload();
  await expect(page.getByRole('heading', { name: '小满' })).toBeVisible();
});

test('a picture of their own, an identity and the dark mode stay with a learner', async ({ page, openSignedIn }) => {
  await openSignedIn('/profile');
  await page.getByRole('button', { name: '编辑资料' }).click();
  const pick = async (buffer: Buffer) => {
    // The listener has to exist before the click, since the file chooser may open at once.
    const library = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: '更换头像' }).click();
    await (await library).setFiles({ name: 'photo', mimeType: 'image/jpeg', buffer });
  };
  // The refused picture comes first, so the test also shows that a good one can be chosen right
  // after it.
  await pick(makeBomb());
  await expect(page.getByText('图片无法识别，或者像素太多，请换一张')).toBeVisible();
  await pick(await takePhoto());
  const upload = page.waitForRequest((request) => request.method() === 'PUT');
  await page.getByRole('button', { name: '保存修改' }).click();
  await expect(page.getByText('保存成功！')).toBeVisible();
  // The picture is measured at two points: here as the body of the upload, already reduced by the
  // app, and below as the file that is served, which has its own limit.
  expect(await look((await upload).postDataBuffer()!), 'what leaves the device').toEqual(
    sizeWithin(LONGEST_PICTURE_SIDE),
  );
  const shown = await page.locator('img[src*="/files/"]').first().getAttribute('src');
  // Fetched by its address rather than measured on the screen, where styles decide the size.
  expect(await look(await (await page.request.get(shown!)).body()), 'what others get').toEqual(
    sizeWithin(LONGEST_AVATAR_SIDE),
  );

  await page.getByRole('button', { name: '学习身份' }).click();
  await page.getByRole('radio', { name: '留学族' }).click();
  await page.getByRole('button', { name: '确认选择' }).click();
  await page.getByRole('switch', { name: '切换深浅色模式' }).click();
  await expect(page.getByText('深色模式')).toBeVisible();
  await historySettled(page);
  await page.reload();
  await expect(page.getByRole('button', { name: '学习身份 留学族' })).toBeVisible();
  await expect(page.getByText('深色模式')).toBeVisible();
  const bar = page.locator('meta[name=theme-color][media*=light]'); // the device's own mode
  // The tag for a light device must carry the dark colour too, because the learner's choice goes
  // before the device's.
  await expect(bar).toHaveAttribute('content', roles.page.dark);
});

test('a picture from another device is shown, however late its address comes', async ({
  page,
  services,
  learner,
  openSignedIn,
  expectedErrors,
}) => {
  const other = await Device.signIn(services.url, learner.phone, services.codes);
  // Uploads a picture under a temporary key, then makes it the avatar by saving the profile. The
  // locator it returns matches the new address only, so a picture left at the old one can't pass.
  const choose = async (name: string) => {
    const avatarTempKey = `web/user/avatar/temp_${learner.phone}_${name}.jpg`;
    await other.put(avatarTempKey, new Uint8Array(await takePhoto()), 'image/jpeg');
    const profile = { nickname: '小满', signature: '', avatarTempKey };
    const { data } = await other.call('userData', 'updateUserProfile', profile);
    return page.locator(`img[src="${data.user.avatar}"]`);
  };
  const earlier = await choose('1');
  await openSignedIn('/profile');
  await expect(earlier).toBeVisible();
  await historySettled(page);

  // The page still knows the first address, while the server has already moved on to the second.
  const latest = await choose('2');
  expectedErrors.push(/404/);
  // Created before the reload, because the failed picture may be among the first replies.
  const isGone = page.waitForResponse((reply) => reply.status() === 404);
  // Without the browser's cache, so that the deleted picture gives an error.
  await page.route('**/files/*', async (route) => route.fulfill({ response: await route.fetch() }));
  await page.route('**/auth/user', async (route) => {
    // The learner's data is held back until the old picture has failed. The page thus has to
    // recover from an error it has already met, once the new address arrives.
    await isGone;
    await route.continue();
  });
  await page.reload();
  await expect(latest).toBeVisible();
});

test('a learner sets a password, and signs in with it', async ({ page, learner, openSignedIn, expectedErrors }) => {
  expectedErrors.push(/401|408/);
  await openSignedIn('/profile');
  await page.getByRole('button', { name: '登录密码 设置密码' }).click();
  await expect(page.getByRole('heading', { name: '设置登录密码' })).toBeVisible();
  await page.getByRole('button', { name: '获取验证码' }).click();
  const code = await learner.code();
  await page.getByRole('textbox', { name: '验证码' }).fill(wrongCode(code));
  const passwords = page.getByRole('textbox', { name: '新密码' });
  // The list of fields is taken at this moment without waiting for them, which is why the heading
  // is awaited first. Each field found gets the same password.
  for (const field of await passwords.all()) await field.fill('apple-2026');
  await page.getByRole('button', { name: '确认设置' }).click();
  // The password has no capital letter. The rule must turn red although the code in the form is
  // wrong as well.
  await expect(page.getByText(/^\*密码需为/)).toHaveCSS('color', 'rgb(179, 38, 30)'); // the colour of errors
  for (const field of await passwords.all()) await field.fill('Apple-2026');
  await page.getByRole('button', { name: '确认设置' }).click();
  // With "Apple-2026" the password passes, so now the wrong code is what stands in the way.
  await expect(page.getByRole('alert')).toContainText('验证码错误');

  // Only the code is corrected. The passwords must have stayed in their fields after the refusal.
  await page.getByRole('textbox', { name: '验证码' }).fill(code);
  await page.getByRole('button', { name: '确认设置' }).click();
  await expect(page.getByText('密码已设置，请重新登录...')).toBeVisible();
  await expect(page.getByRole('heading', { name: '登录您的账号' })).toBeVisible();
  // The sign-in uses the phone number and the new password without a code, which proves that the
  // password was stored.
  await page.getByRole('textbox', { name: '手机号' }).fill(learner.phone);
  await page.getByRole('textbox', { name: '密码' }).fill('Apple-2026');
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page).toHaveURL(/\/home/);
});

test('nobody is signed out unasked while something is on this device only', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/500|fault on demand|服务暂时不可用/);
  await openSignedIn('/profile');
  await setFaults({ route: 'syncUserSettings', outcome: 500 });
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('button', { name: '确认退出' }).click();
  await expect(page.getByText('还有学习记录没有上传：服务暂时不可用')).toBeVisible();
  // Cancelling after the warning must leave the learner signed in, so the same way is taken a
  // second time below.
  await page.getByRole('button', { name: '取消' }).click();
  await expect(page.getByRole('button', { name: '退出登录' })).toBeVisible();

  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('button', { name: '确认退出' }).click();
  // The fault is still active here: the learner gives up what couldn't be uploaded, and the app
  // must let them go.
  await page.getByRole('button', { name: '仍要退出' }).click();
  await expect(page.getByRole('button', { name: '退出登录' })).toHaveCount(0);
});

test('who has mended the network, as they were asked to, leaves nothing behind', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/500|fault on demand|服务暂时不可用/);
  await openSignedIn('/profile');
  await setFaults({ route: 'syncUserSettings', outcome: 500 });
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('button', { name: '确认退出' }).click();
  await expect(page.getByRole('button', { name: '仍要退出' })).toBeVisible();
  // The fault ends between the warning and the answer, so the upload can succeed when the learner
  // insists on leaving.
  await setFaults();
  await page.getByRole('button', { name: '仍要退出' }).click();
  await expect(page.getByRole('button', { name: '退出登录' })).toHaveCount(0);
  // The button may vanish before the storage has been cleared, so the keys are read repeatedly
  // until none of the settings is left.
  await expect.poll(async () => (await storedKeys(page)).filter((key) => key.includes('learn_settings'))).toEqual([]);
});

test('whoever signs out on a slow network is told to keep the page open until all is uploaded', async ({
  page,
  openSignedIn,
  setFaults,
}) => {
  await openSignedIn('/profile');
  // Five seconds keep the upload running while the message and the disabled button are checked.
  await setFaults({ route: 'syncUserSettings', delayMs: 5000 });
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('button', { name: '确认退出' }).click();
  await expect(page.getByText('正在上传学习记录，请先不要关闭页面')).toBeVisible();
  await expect(page.getByRole('button', { name: '取消' })).toBeDisabled();
  await expect(page.getByRole('button', { name: '退出登录' })).toHaveCount(0);
});

test('a new picture that is still on its way is not lost by signing out', async ({
  page,
  learner,
  services,
  openSignedIn,
  setFaults,
}) => {
  await openSignedIn('/profile');
  await page.getByRole('button', { name: '编辑资料' }).click();
  const library = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: '更换头像' }).click();
  await (await library).setFiles({ name: 'photo', mimeType: 'image/jpeg', buffer: await takePhoto() });
  // Four seconds are long enough to close the editor and confirm the sign-out while the profile is
  // still being saved.
  await setFaults({ route: 'updateUserProfile', delayMs: 4000 });
  await page.getByRole('button', { name: '保存修改' }).click();
  // This closes the editor but must not call back the save that has already begun.
  await page.getByRole('button', { name: '取消' }).click();
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('button', { name: '确认退出' }).click();
  // The save has to be reported as done before the sign-in page appears, in spite of the confirmed
  // sign-out.
  await expect(page.getByText('保存成功！')).toBeVisible();
  await expect(page.getByRole('heading', { name: '登录您的账号' })).toBeVisible();
  // Asks the server through a new device, since the page has forgotten the learner by now.
  const { data } = await (
    await Device.signIn(services.url, learner.phone, services.codes)
  ).call('userData', 'getUserInfo');
  expect(data.avatar).toContain('/files/');
});

test('whose account was deleted on another device is told so', async ({
  page,
  learner,
  services,
  openSignedIn,
  expectedErrors,
}) => {
  expectedErrors.push(/401/);
  await openSignedIn('/profile');
  await expect(page.getByRole('button', { name: '退出登录' })).toBeVisible();
  const other = await Device.signIn(services.url, learner.phone, services.codes);
  // Deleting takes two calls: the first has a code sent, and the second brings that code back.
  await other.call('auth', 'deleteAccount', { stage: 'sendCode', phone: learner.phone });
  await other.call('auth', 'deleteAccount', { phone: learner.phone, code: await learner.code() });
  // The open page hears of the deletion when its next request is refused.
  await page.reload();
  await expect(page.getByText('账号已注销，请重新注册')).toBeVisible();
});

test('a deleted account leaves nothing behind, even when the app is closed at once', async ({
  page,
  learner,
  openSignedIn,
  expectedErrors,
}) => {
  expectedErrors.push(/deleteAccount|400|401|408/);
  await openSignedIn('/profile');
  await page.getByRole('button', { name: '注销账号' }).click();
  await page.getByRole('button', { name: '验证并注销' }).click();
  // No code has been requested or typed at this point, so the form itself has to say what is
  // missing.
  await expect(page.getByRole('alert')).toHaveText(`请输入 ${CODE_LENGTH} 位验证码`);
  await enterWrongThenRightCode(page, learner, '验证并注销');
  await expect(page.getByRole('heading', { name: '注销已完成' })).toBeVisible();

  // The reload comes as soon as the success is shown and may cut off the clearing that is still
  // going on. The next start then has to finish it.
  await page.reload();
  await expect(page.getByRole('button', { name: '退出登录' })).toHaveCount(0);
  // Other keys may stay. What counts are those for the sign-in, the deletion, the learning
  // settings and the books.
  const left = async () => (await storedKeys(page)).filter((key) => /token|deleted|learn_settings|books/.test(key));
  await expect.poll(left).toEqual([]);
});

test(
  'a learner sees where they are signed in, and signs other devices out',
  { tag: '@offline' },
  async ({ page, learner, services, openSignedIn, setFaults, device, expectedErrors }) => {
    expectedErrors.push(/deviceLogout|400|500/);
    const others = [
      await Device.signIn(services.url, learner.phone, services.codes),
      await Device.signIn(services.url, learner.phone, services.codes),
    ];
    await openSignedIn('/profile');
    await page.getByRole('button', { name: /^设备管理/ }).click();
    const signOut = page.getByRole('button', { name: /^退出登录：/ });
    // Two devices signed in above and the page itself make three. The current one has no button
    // for signing out, so two buttons are expected.
    await expect(page.getByText('3台')).toBeVisible();
    await expect(page.getByText('当前设备')).toHaveCount(1);
    await expect(signOut).toHaveCount(others.length);

    await signOut.first().click();
    // The first sign-out needs a code. The wrong one must leave the device in the list, and the
    // right one removes it.
    await enterWrongThenRightCode(page, learner, '验证并退出');
    await expect(signOut).toHaveCount(1);

    await setFaults({ route: 'device-logout', outcome: 500 });
    await signOut.click();
    // No new SMS code is needed soon after the first one, so the learner only confirms.
    const confirm = page.getByRole('button', { name: '确认退出' });
    await confirm.click();
    await expect(page.getByText('服务暂时不可用')).toBeVisible();
    await setFaults();
    // The dialog stays open after the failure, so the same button serves for the second try.
    await confirm.click();
    // Three devices less two signed out leave the current one.
    await expect(page.getByText('1台')).toBeVisible();

    await page.getByRole('button', { name: '返回' }).click();
    // The list is opened anew without a network, so it must admit the failure instead of showing
    // an older state.
    await device.goOffline();
    await page.getByRole('button', { name: /^设备管理/ }).click();
    await expect(page.getByText(NETWORK_FAILED)).toBeVisible();
    await device.goOnline();
    await page.getByRole('button', { name: '重新加载' }).click();
    await expect(page.getByText('当前设备')).toBeVisible();
  },
);

test('the ranking shows who studied, and where the learner stands', async ({
  page,
  learner,
  services,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/getLeaderboard|500/);
  const device = await Device.signIn(services.url, learner.phone, services.codes);
  // Today and the four days before it, as calendar days in Shanghai, where the date can differ
  // from that of the machine running the test.
  const days = [0, 1, 2, 3, 4].map((back) => shanghaiDay(Date.now() - back * 86_400_000));
  const history = Object.fromEntries(days.map((day) => [day, 86_000]));
  await device.call('userData', 'syncLearningTimeHistory', { history, aiTalkHistory: {} });
  await openSignedIn('/rankings');
  const own = page.getByRole('region', { name: '我的排名' });
  await expect(own).toContainText(/第 \d+ 名/);
  // 86,000 seconds are 23 hours (82,800), 53 minutes (3,180) and 20 seconds, so the ranking opens
  // with a single day.
  await expect(own).toContainText('23小时53分钟20秒');
  await expect(page.getByRole('button', { name: /^第 1 名/ })).toBeVisible();

  // A late error for the month must not replace the ranking of the year.
  await setFaults({ route: 'getLeaderboard', outcome: 500, delayMs: 1500, times: 1 });
  await page.getByRole('tab', { name: '月榜' }).click();
  await page.getByRole('tab', { name: '年榜' }).click();
  await expect(own).toContainText(/第 \d+ 名/);
  // Longer than the delay of 1500 ms, so the late error has arrived when the rank is checked
  // again.
  await page.waitForTimeout(1800);
  await expect(own).toContainText(/第 \d+ 名/);
  await setFaults({ route: 'getLeaderboard', outcome: 500 });
  await page.getByRole('tab', { name: '周榜' }).click();
  await expect(page.getByText('加载失败')).toBeVisible();
  // A failed ranking must show neither a place nor a time, not even those of the ranking seen
  // before.
  await expect(own).not.toContainText(/上榜|小时/);

  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(page.getByText('加载失败')).toBeVisible();
  await setFaults();
  // This tab is already selected. Choosing it again has to start a new request after the failure.
  await page.getByRole('tab', { name: '周榜' }).click();
  await expect(own).toContainText(/第 \d+ 名/);

  await page.getByRole('tab', { name: '年榜' }).click();
  // A study time of more than a hundred hours has to fit on one line.
  const duration = own.getByText(/^\d+小时\d\d分钟\d\d秒$/);
  await expect(duration).toBeVisible();
  // A second line would make the box higher than this. If the element had no box at all, the check
  // would fail too.
  expect((await duration.boundingBox())?.height).toBeLessThan(24);

  await setFaults({ route: 'getLeaderboard', outcome: 500 });
  await page.getByRole('tab', { name: '日榜' }).click();
  await expect(page.getByText('加载失败')).toBeVisible();
  await setFaults();
  // The page is left while it shows an error. On return it has to load again and must not bring
  // the old failure back.
  await page.getByRole('button', { name: '首页' }).click();
  await expect(page).toHaveURL(/home/);
  await page.getByRole('button', { name: '排行榜' }).click();
  await expect(own).toContainText(/第 \d+ 名/);
});
