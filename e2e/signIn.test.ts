/*
 * Drives the sign-in pages in a browser, against services that run in the test's own process, so a
 * test can read the codes they send and move the clock they go by. Accounts that must exist
 * beforehand are made by direct calls, and the pages do only the part under test. Fields and
 * buttons are found by their exact labels, and the outcome is judged by what the page then shows.
 */
import type { Page } from '@playwright/test';
import { CODE_LIFE_MINUTES } from '../services/smsCodes.ts';
import { NETWORK_FAILED } from '../src/app/requests/errorWording.ts';
import { unnamed } from '../src/app/values/phoneNumber.ts';
import { pathOf } from '../services/config.ts';
import { Device, postEnvelope } from '../services/testDevice.ts';
import { expect, historySettled, signUp, test, wrongCode } from './journey.ts';

/**
 * Playwright matches a name by substring unless `exact` is set, and 同意 would then also match a
 * button such as 暂不同意.
 */
async function openFirst(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('button', { name: '同意', exact: true }).click();
}

const field = (page: Page, name: string) => page.getByLabel(name, { exact: true });
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const home = (page: Page) => page.getByRole('button', { name: '首页' });

test(
  'somebody new signs up with a code, and is still there after a restart without a network',
  { tag: '@offline' },
  async ({ page, learner, device }) => {
    await signUp(page, learner);
    await page.getByRole('radio', { name: '留学族' }).click();
    await press(page, '确认选择');
    await expect(home(page)).toBeVisible();
    await historySettled(page);

    // `ready` resolves once a service worker is active. The reload below has no network, so
    // without a worker nothing could answer it.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await device.goOffline();
    await page.reload();
    await expect(home(page)).toBeVisible();
    // One step back reaches the blank page the tab began with, so signing up and choosing have
    // left no entries of their own behind the home page.
    await page.goBack();
    await expect(page).toHaveURL('about:blank');
  },
);

test('who has no password, or forgot it, sets one with a code and signs in with it', async ({
  page,
  learner,
  services,
}) => {
  await Device.signIn(services.url, learner.phone, services.codes); // makes the account
  await learner.code(); // the next call waits for a new code
  await openFirst(page);
  await field(page, '手机号').fill(learner.phone);
  // The account was made with a code and has no password yet, so this attempt must lead to the
  // offer 去设置 and not to a message about a wrong password.
  await field(page, '登录密码').fill('aB1!xyz-2026');
  await page.getByRole('checkbox').click();
  await press(page, '登录');
  await press(page, '去设置');
  await expect(page.getByRole('heading', { name: '设置登录密码' })).toBeVisible();
  await page.goBack();
  await press(page, '忘了密码?');
  await expect(page.getByRole('heading', { name: '修改登录密码' })).toBeVisible();

  await press(page, '获取验证码');
  await field(page, '验证码').fill(await learner.code());
  await field(page, '新密码').fill('aB2!xyz-2026');
  await field(page, '确认新密码').fill('aB2!xyz-2026');
  await press(page, '确认');
  await expect(page.getByText('密码重置成功，请使用新密码登录。')).toBeVisible();

  // The password field has not been filled again since `aB1!xyz-2026`, so pressing at once must be
  // refused. With `aB2!xyz-2026` the same button leads home.
  await press(page, '登录');
  await expect(page.getByText('密码输入错误，请重新输入。')).toBeVisible();
  await field(page, '登录密码').fill('aB2!xyz-2026');
  await press(page, '登录');
  await expect(home(page)).toBeAttached();
});

test('who gave up on a slow network is not signed in where the next learner is by now', async ({
  page,
  learner,
  services: { url, codes },
  setFaults,
}) => {
  const [first, password] = ['13700000001', 'aB1!xyz-2026'];
  await Device.signIn(url, first, codes); // makes the account
  // Gives the first account its password without the pages: a code is requested for the number,
  // read from the services' own store and sent back with the password.
  await postEnvelope(url, pathOf('smsCodeApiUrl'), { phoneNumber: first });
  const change = { phoneNumber: first, code: codes.get(first), password, confirmPassword: password };
  await postEnvelope(url, pathOf('forgotPasswordApiUrl'), change);

  await openFirst(page);
  await field(page, '手机号').fill(first);
  await field(page, '登录密码').fill(password);
  await page.getByRole('checkbox').click();
  // Holds the password sign-in back for 4000 ms, which leaves time for the other learner to sign
  // up while it is still pending.
  await setFaults({ route: pathOf('loginWithPasswordApiUrl'), delayMs: 4000 });
  // The wait begins before the press, since a reply that came before the listener would be missed.
  // It is awaited only after the second learner has signed up.
  const lateReply = page.waitForResponse((reply) => reply.url().endsWith(pathOf('loginWithPasswordApiUrl')));
  await press(page, '登录');

  await press(page, '注册');
  await page.getByRole('textbox', { name: '手机号' }).fill(learner.phone);
  await press(page, '获取验证码');
  await field(page, '验证码').fill(await learner.code());
  await page.getByRole('checkbox').click();
  await press(page, '注册并登录');
  await page.getByRole('radio', { name: '留学族' }).click();
  await press(page, '确认选择');
  // The profile proves something only after the late reply has arrived: until then it has had no
  // chance to replace the second learner.
  await lateReply;
  await page.goto('/profile');
  await expect(page.getByText(unnamed(learner.phone)).first()).toBeVisible();
});

test(
  'without a network, and with a wrong or an old code, the learner is told what to do',
  { tag: '@offline' },
  async ({ page, learner, device }) => {
    await openFirst(page);
    await page.getByRole('tab', { name: '验证码登录' }).click();
    await field(page, '手机号').fill(learner.phone);
    await device.goOffline();
    await press(page, '获取验证码');
    await expect(page.getByText(NETWORK_FAILED)).toBeVisible();

    await device.goOnline();
    await press(page, '获取验证码');
    const code = await learner.code();
    await page.getByRole('checkbox').click();
    await field(page, '验证码').fill(wrongCode(code));
    await press(page, '登录');
    await expect(page.getByText('验证码输入错误，请重新输入。')).toBeVisible();

    // The message about the wrong code must not follow the learner to the other tab. Back on the
    // first tab, the right code is filled in.
    await page.getByRole('tab', { name: '密码登录' }).click();
    await expect(page.getByText('验证码输入错误，请重新输入。')).toBeHidden();
    await page.getByRole('tab', { name: '验证码登录' }).click();
    await field(page, '验证码').fill(code);
    const { now } = Date;
    // Adds the whole life of a code to the time. The real `now` was taken out first, so the moved
    // clock keeps running and does not call itself. The browser's clock stays as it is.
    Date.now = () => now() + CODE_LIFE_MINUTES * 60_000; // the services run in this process
    await press(page, '登录');
    await expect(page.getByText('验证码已过期，请重新发送。')).toBeVisible();
    Date.now = now;
  },
);
