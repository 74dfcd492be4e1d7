/** How many characters a new password has, at least and at most. */
export const [LEAST, MOST] = [6, 32];
/** The length limits for signing in. They include all earlier limits, so that older passwords still work. */
const [SHORTEST, LONGEST] = [Math.min(LEAST, 6), Math.max(MOST, 32)];

/** Requires a lower-case letter, a capital, a digit and another character. */
const ruleFor = (least: number, most: number) =>
  new RegExp(`^(?=.*[a-z])(?=.*[A-Z])(?=.*\\d)(?=.*[^a-zA-Z\\d]).{${least},${most}}$`);
export const PASSWORD_RULE = ruleFor(LEAST, MOST);
export const EXISTING_PASSWORD_RULE = ruleFor(SHORTEST, LONGEST);

const lengthText = (least: number, most: number) => `密码需为${least}-${most}位`;
const LENGTH = lengthText(LEAST, MOST);
const CHARACTERS = '包含大写字母、小写字母、数字和特殊符号';
const WHAT_IT_NEEDS = `${LENGTH}，且${CHARACTERS}`;

export const PASSWORD_RULE_HINT = `*${WHAT_IT_NEEDS}`;
export const CHANGED_PASSWORD_HINT = `*${LENGTH}，且至少${CHARACTERS}`;
/** Shown at sign-in for a text that can't be a password. */
export const PASSWORD_REFUSED = `${lengthText(SHORTEST, LONGEST)}，且${CHARACTERS}。`;
export const NEW_PASSWORD_REFUSED = `新${WHAT_IT_NEEDS}`;

/** What a learner enters to set a password: the code from the SMS, and the password twice. */
export type NewPassword = { code: string; password: string; confirmPassword: string };

/** The error for each field ("" for none), and the first of them as a sentence. */
export function checkNewPassword({ code, password, confirmPassword }: NewPassword) {
  const errors: NewPassword = {
    code: code ? '' : '请输入验证码',
    password: password ? '' : '请输入新密码',
    confirmPassword: !confirmPassword ? '请再次输入新密码' : confirmPassword === password ? '' : '两次输入的密码不一致',
  };
  // A weak password isn't among the fields' errors: the hint below its field always shows the rules.
  const weakness = password && !PASSWORD_RULE.test(password) ? NEW_PASSWORD_REFUSED : '';
  const first = errors.code || errors.password || weakness || errors.confirmPassword;
  return { errors, message: first && `${first}。` };
}
