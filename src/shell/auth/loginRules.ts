import { getUserFriendlyErrorMessage, messageOf } from '@/app/requests/errorWording';
import { EXISTING_PASSWORD_RULE, PASSWORD_REFUSED } from '@/app/values/newPassword';
import { PHONE_DIGITS } from '@/app/values/phoneNumber';
import { CODE_LENGTH } from '@/app/values/smsCode';
import { isValidPhone } from '@/app/values/validators';
import { normalizePhoneNumber } from '@/app/values/values';

/** Signing up is signing in by code: the service creates an account for a new number. */
export type SignInMode = 'password' | 'code' | 'register';
export type Mode = SignInMode | 'forgot';

const signIn = {
  title: '登录您的账号',
  button: '登录',
  busyButton: '登录中...',
  agreement: '我已阅读并同意',
  question: '还没有账号？',
  link: '注册',
};

export const TEXTS = {
  password: { ...signIn, subtitle: '请输入手机号和登录密码' },
  code: { ...signIn, subtitle: '请输入手机号和验证码登录' },
  register: {
    title: '注册您的账号',
    subtitle: '请输入手机号和验证码，注册后将自动登录',
    button: '注册并登录',
    busyButton: '注册中...',
    agreement: '注册并登录即表示您已阅读并同意',
    question: '已有账号？',
    link: '去登录',
  },
  forgot: {
    ...signIn,
    title: '修改登录密码',
    subtitle: '请输入手机号、验证码并设置新密码',
    button: '确认',
    busyButton: '提交中...',
  },
} satisfies Record<Mode, object>;

/** The phone number in a typed, pasted or autofilled text, without China's country code 86. */
export const readPhone = (text: string): string => normalizePhoneNumber(text).replace(/^(00)?86(?=1)/, '');

/** A number that is too long isn't cut: it could become a stranger's number. */
export const isPhoneTooLong = (phone: string): boolean => phone.length > PHONE_DIGITS;

/** What is wrong with the phone number, or "" for a valid one. */
export function checkPhone(phone: string): string {
  if (!phone) return '请输入手机号';
  return isValidPhone(phone) ? '' : '请输入正确的手机号';
}

/** `message` is shown in the notice, `mark` at the field that causes the problem. */
export type Problem = { message: string; field?: 'password' | 'code'; mark?: string };

const atField = (field: 'password' | 'code', mark: string, message = `${mark}。`): Problem => ({
  message,
  field,
  mark,
});

export const AGREEMENT_MISSING = '请同意服务条款和隐私政策';

export type Entered = { password: string; code: string; hasAgreed: boolean };

export function checkSignIn(mode: SignInMode, { password, code, hasAgreed }: Entered): Problem | null {
  if (mode === 'password') {
    if (!password) return atField('password', '请输入登录密码');
    if (!EXISTING_PASSWORD_RULE.test(password)) return atField('password', PASSWORD_REFUSED, PASSWORD_REFUSED);
  } else if (code.length < CODE_LENGTH) return atField('code', '请输入验证码', '请输入正确的验证码。');
  return hasAgreed ? null : { message: AGREEMENT_MISSING };
}

/** `'noPassword'`: the account has no password yet. */
export function explainRefusal(mode: SignInMode, error: unknown): Problem | 'noPassword' {
  const said = messageOf(error);
  // After too many attempts (次数), even the right password is refused, so no field is marked as wrong.
  if (said.includes('次数')) return explainFailure(error);
  if (mode === 'password') {
    if (said.includes('用户没有设置密码')) return 'noPassword';
    if (/密码|password/i.test(said)) return atField('password', '密码输入错误，请重新输入');
  } else if (/过期|失效|expired/i.test(said)) return atField('code', '验证码已过期，请重新发送');
  else if (/验证码|code|otp/i.test(said)) return atField('code', '验证码输入错误，请重新输入');
  return explainFailure(error);
}

export const explainFailure = (error: unknown): Problem => ({
  message: getUserFriendlyErrorMessage(error, '登录失败，请稍后重试。'),
});
