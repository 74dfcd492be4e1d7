/** 6 to 32 characters with a small letter, a capital, a digit and anything else. */
export const PASSWORD_RULE = /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)(?=.*[^a-zA-Z\d]).{6,32}$/;

const LENGTH = '密码需为6-32位';
const CHARACTERS = '包含大写字母、小写字母、数字和特殊符号';
const WHAT_IT_NEEDS = `${LENGTH}，且${CHARACTERS}`;

export const PASSWORD_RULE_HINT = `*${WHAT_IT_NEEDS}`;
export const CHANGED_PASSWORD_HINT = `*${LENGTH}，且至少${CHARACTERS}`;
export const PASSWORD_REFUSED = `${WHAT_IT_NEEDS}。`;
export const NEW_PASSWORD_REFUSED = `新${WHAT_IT_NEEDS}`;

/** What a learner enters to set a password: the code from the SMS, and the password twice. */
export type NewPassword = { code: string; password: string; confirmPassword: string };

/** What is wrong at each field, "" for nothing, and the first of it as a sentence. */
export function checkNewPassword({ code, password, confirmPassword }: NewPassword) {
  const errors: NewPassword = {
    code: code ? '' : '请输入验证码',
    password: password ? '' : '请输入新密码',
    confirmPassword: !confirmPassword ? '请再次输入新密码' : confirmPassword === password ? '' : '两次输入的密码不一致',
  };
  // The hint below the field says all the while what a password needs.
  const weakness = password && !PASSWORD_RULE.test(password) ? NEW_PASSWORD_REFUSED : '';
  const first = errors.code || errors.password || weakness || errors.confirmPassword;
  return { errors, message: first && `${first}。` };
}
