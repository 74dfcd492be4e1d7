/*
 * Drives sign-in, password changes, device ids and profile edits through the account calls, and
 * checks the sentences a learner gets when a call fails. Flows that should succeed start from a
 * new phone number or a signed-in learner and run several calls in order, each relying on what the
 * one before it left behind. Failure cases and unusual replies instead use answerAt to fix the
 * status and body of one address. The device id tests share storage, so they set its content
 * first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { storage } from '@/app/storage';
import { unnamed } from '@/app/values/phoneNumber';
import { newPhone, signIn, smsCode } from '@/testing/learner';
import { NETWORK_FAILED } from '@/app/requests/errorWording';
import { authApi, userApi } from './accountApi';
import { getCurrentDeviceId, getLoginDeviceInfo } from '@/data/learner/deviceInfo';
import { answerAt } from './testAnswer';

// The void matters: spyOn returns a function, and Vitest runs a function returned from beforeEach
// as cleanup. The spy also records the calls that the first test searches.
beforeEach(() => void vi.spyOn(console, 'log').mockReturnValue());
afterEach(() => vi.restoreAllMocks());

const PASSWORD = 'Lexivo-2026';

test('a learner signs in by code, chooses a password, forgets it and takes another', async () => {
  const phone = newPhone();
  // Groups the digits as people type them: 12345678901 becomes "123 4567-8901". The learner
  // returned must still carry the plain number.
  const typed = `${phone.slice(0, 3)} ${phone.slice(3, 7)}-${phone.slice(7)}`;
  await authApi.sendVerifyCode(typed);
  const { token, user } = await authApi.loginWithCode(typed, ` ${smsCode(phone)} `);
  expect(user).toMatchObject({ phone, userId: `user-${phone}`, username: unnamed(phone), roles: 'user' });

  // Must run before setPassword, since only an account without a password gives this refusal.
  await expect(authApi.loginWithPassword(phone, PASSWORD)).rejects.toThrow('用户没有设置密码');
  await authApi.sendVerifyCode(phone);
  const change = { password: PASSWORD, confirmPassword: PASSWORD };
  await authApi.setPassword({ token, username: phone, code: smsCode(phone), ...change });

  const again = await authApi.loginWithPassword(typed, PASSWORD);
  expect(again.user.ferrolin_password).toBe('set');
  // Serialised so that values nested in logged objects are found too. The first eight characters
  // of the token also reveal a shortened one.
  const logged = JSON.stringify(vi.mocked(console.log).mock.calls);
  for (const secret of [phone, PASSWORD, again.token.slice(0, 8)]) expect(logged).not.toContain(secret);
  await expect(authApi.loginWithPassword(phone, 'wrong')).rejects.toThrow('密码错误，请检查后重试');

  await authApi.sendVerifyCode(phone);
  const other = { password: `${PASSWORD}!`, confirmPassword: `${PASSWORD}!` };
  await authApi.forgotPassword({ phoneNumber: phone, code: smsCode(phone), ...other });
  await expect(authApi.loginWithPassword(phone, PASSWORD)).rejects.toThrow('密码错误，请检查后重试');
});

// The first two messages are reworded, the one about too many attempts passes unchanged although
// it also begins with 验证码, and an empty one gets the general sentence.
test.each([
  ['验证码已过期或错误', '验证码已过期，请重新发送'],
  ['验证码不正确', '验证码错误，请检查后重试'],
  ['验证码尝试次数过多，请 10 分钟后重试', '验证码尝试次数过多，请 10 分钟后重试'],
  ['', '登录失败，请检查验证码是否正确'],
])('a code refused with "%s" reads "%s"', async (message, sentence) => {
  await answerAt('LOGIN_WITH_CODE_API_URL', () => [200, { success: false, message }]);
  await expect(authApi.loginWithCode(newPhone(), '123456')).rejects.toThrow(sentence);
});

test.each([
  ['账号或密码不对', '密码错误，请检查后重试'],
  ['账号已停用', '账号已停用'],
  ['账号尝试次数过多，请用验证码登录', '账号尝试次数过多，请用验证码登录'],
  ['密码尝试次数过多，请 10 分钟后重试', '密码尝试次数过多，请 10 分钟后重试'],
  [undefined, '登录失败，请检查手机号和密码'],
])('a password refused with "%s" reads "%s"', async (message, sentence) => {
  await answerAt('LOGIN_WITH_PASSWORD_API_URL', () => [200, { success: false, message }]);
  await expect(authApi.loginWithPassword(newPhone(), 'secret')).rejects.toThrow(sentence);
});

test.each([
  { data: 'token', user: { _id: '7' } },
  { data: { token: 'token', user: { _id: '7' } } },
  { user: { token: 'token', _id: '7' } },
  { token: 'token', user: { _id: '7' } },
])('token and learner are found in %j', async (reply) => {
  await answerAt('LOGIN_WITH_CODE_API_URL', () => [200, { success: true, ...reply }]);
  const phone = newPhone();
  const found = await authApi.loginWithCode(phone, '1');
  // The server's _id stays '7', while id is built from the phone number.
  expect(found).toMatchObject({ token: 'token', user: { phone, id: `user-${phone}`, _id: '7' } });
});

test('a sign-in without a token has failed', async () => {
  // Success and a learner are not enough: without a token the sign-in must reject.
  await answerAt('LOGIN_WITH_CODE_API_URL', () => [200, { success: true, data: { user: { _id: '7' } } }]);
  await expect(authApi.loginWithCode(newPhone(), '1')).rejects.toThrow('登录信息加载失败，请重试');
});

// Neither status nor body decides alone: 401 with plain text means an expired sign-in, 401 with a
// page means a network failure, and a page with 200 still fails.
test.each([
  ['an empty answer', 500, '', '验证码发送失败，请稍后重试'],
  ['a sentence inside JSON', 400, { success: false, message: '手机号格式不正确' }, '手机号格式不正确'],
  ['the other name for it', 429, { msg: '今天已发送多次' }, '今天已发送多次'],
  ['English words', 401, 'token is gone', '登录状态已失效，请重新登录'],
  ['a page of the network', 502, '<html>网关错误</html>', '服务暂时不可用，请稍后重试'],
  ["a hotel's refusal", 401, '<html>请登录无线网络</html>', NETWORK_FAILED],
  ["a hotel's sign-in page", 200, '<!DOCTYPE html><p>请登录无线网络</p>', NETWORK_FAILED],
])('%s is put in words that a learner understands', async (_what, status, body, sentence) => {
  await answerAt('SMS_CODE_API_URL', () => [status, body]);
  // Compares the whole message, whereas toThrow with a string accepts any message containing it.
  await expect(authApi.sendVerifyCode(newPhone())).rejects.toHaveProperty('message', sentence);
});

test('a device without an id of its own keeps the one that it made up', async () => {
  await storage.clear();
  // Reading doesn't create an id; getLoginDeviceInfo does, and stores it.
  expect(await getCurrentDeviceId()).toBe('');
  const device = await getLoginDeviceInfo();
  expect(device.deviceId).toMatch(/^device_\d{21,}$/);
  expect(device).toMatchObject({ clientType: 'web', clientName: '网页端', appVersion: '1.0.0' });
  expect((await getLoginDeviceInfo()).deviceId).toBe(device.deviceId);
  expect(await getCurrentDeviceId()).toBe(device.deviceId);
});

test('the id of a shared computer loses the phone number of the older form, and stays the same otherwise', async () => {
  // Only the prefix and the middle part go; the digits after the last underscore remain.
  const [former, present] = ['android_13800001234_1766000000000123', 'device_1766000000000123'];
  await storage.set('@device_id', former);
  expect(await getCurrentDeviceId()).toBe(present);
  expect(await storage.get('@device_id')).toBe(present);
});

test('a profile is saved under a phone number as under a user id', async () => {
  const { phone, userId } = await signIn();
  await userApi.setUserIdentity(userId, 'college');
  // Takes separate arguments here and an object below. The identity set before must survive both
  // updates.
  await userApi.updateProfile(phone, 'Anna', '每天进步一点');
  await userApi.updateProfile(userId, { nickname: 'Anna B', signature: '每天进步一点' });
  expect(await userApi.getUserInfo(userId)).toMatchObject({
    identity: 'college',
    nickname: 'Anna B',
    signature: '每天进步一点',
  });
});
