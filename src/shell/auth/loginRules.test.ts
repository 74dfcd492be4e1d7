/*
 * Checks the rules of signing in as plain functions, without rendering anything: reading and
 * checking the phone number, finding the first problem in the input, wording a refusal and
 * counting down. Most cases are tables of an input and what the learner should get.
 */
import { CODE_LENGTH } from '@/app/values/smsCode';
import { expect, test } from 'vitest';
import { NETWORK_FAILED } from '@/app/requests/errorWording';
import { PASSWORD_REFUSED } from '@/app/values/newPassword';
import { CODE_RESEND_WAIT_SECONDS } from '@/app/values/smsCode';
import { countDown } from './codeCountdown';
import { checkPhone, checkSignIn, explainRefusal, readPhone } from './loginRules';

// The country code goes only when a 1 follows it: "+86" stays 86, and "+86 1" becomes 1.
test.each([
  ['138 0000-0000', '13800000000'],
  ['+86 138 0000 0000', '13800000000'],
  ['008613800000000', '13800000000'],
  ['＋８６　１３８００００００００', '13800000000'], // from a Chinese keyboard
  ['+86 1', '1'], // typed by hand: no number begins with 861
  ['+86', '86'],
  ['138900000000', '138900000000'], // a digit too many in the middle: without the last one it would be a stranger's
])('"%s" in the phone field is read as %s', (typed, phone) => {
  expect(readPhone(typed)).toBe(phone);
});

test('a number is refused before anything is sent to it', () => {
  expect(['', '1380000000', '138900000000', '12800000000', '13800000000'].map(checkPhone)).toEqual([
    '请输入手机号',
    '请输入正确的手机号',
    '请输入正确的手机号',
    '请输入正确的手机号',
    '',
  ]);
});

/**
 * Satisfies the rule for existing passwords, so that each case below fails only by what it
 * overrides.
 */
const PASSWORD = 'aB1!xyxyxy';

// Only the field of the chosen mode is checked, so an empty code is no problem when signing in by
// password.
test.each([
  ['password', { password: '' }, { field: 'password', mark: '请输入登录密码', message: '请输入登录密码。' }],
  ['password', { password: 'abc' }, { field: 'password', mark: PASSWORD_REFUSED, message: PASSWORD_REFUSED }],
  ['password', { password: 'aB1!xy' }, null], // set while six characters were enough: new ones may need more
  [
    'code',
    { code: '1'.repeat(CODE_LENGTH - 1) },
    { field: 'code', mark: '请输入验证码', message: '请输入正确的验证码。' },
  ],
  ['register', { hasAgreed: false }, { message: '请同意服务条款和隐私政策' }],
  ['password', { code: '' }, null],
] as const)('signing in by %s with %o', (mode, given, problem) => {
  expect(checkSignIn(mode, { password: PASSWORD, code: '1'.repeat(CODE_LENGTH), hasAgreed: true, ...given })).toEqual(
    problem,
  );
});

// Known refusals get wording of their own. 次数 is looked for first: that message also contains 验证码
// and would otherwise be told as a wrong code. Unknown text ends in the general message.
test.each([
  ['password', '用户没有设置密码', 'noPassword'],
  ['password', '密码错误，请检查后重试', '密码输入错误，请重新输入。'],
  ['password', '账号不存在，请用验证码登录', '账号不存在，请用验证码登录'],
  ['code', '验证码错误，请检查后重试', '验证码输入错误，请重新输入。'],
  ['code', '验证码已过期，请重新发送', '验证码已过期，请重新发送。'],
  ['register', '验证码尝试次数过多，请稍后重试', '验证码尝试次数过多，请稍后重试'],
  ['code', NETWORK_FAILED, NETWORK_FAILED],
  ['password', 'something else', '登录失败，请稍后重试。'],
] as const)('by %s, the refusal "%s" tells the learner what to do', (mode, said, told) => {
  const problem = explainRefusal(mode, new Error(said));
  expect(problem === 'noPassword' ? problem : problem.message).toBe(told);
});

/**
 * A fixed time, so the results don't depend on the real clock.
 */
const NOW = 1_000_000_000;

const WAIT_MS = CODE_RESEND_WAIT_SECONDS * 1000;

// Seconds are rounded up: 1001 ms left still shows 2. An end a day ahead is cut to one full wait.
test.each([
  ['a moment after the code was sent', WAIT_MS - 10, CODE_RESEND_WAIT_SECONDS],
  ['after a pause', 1001, 2],
  ['when it is over', 0, 0],
  ['a day later', -86_400_000, 0],
  ['once the clock has been set back by a day', 86_400_000, CODE_RESEND_WAIT_SECONDS],
])('%s, the next code has to wait for the right time', (_when, left, secondsLeft) => {
  const countdown = countDown(NOW + left, NOW);
  expect(countdown.secondsLeft).toBe(secondsLeft);
  // Whatever the clock did, the end that was returned is over after one full wait.
  expect(countDown(countdown.end, NOW + WAIT_MS).secondsLeft).toBe(0);
});
