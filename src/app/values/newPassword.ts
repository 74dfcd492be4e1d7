export const [MIN_LENGTH, MAX_LENGTH] = [6, 32];
/** Includes all earlier limits, so that older passwords still work at sign-in. */
const [SHORTEST, LONGEST] = [Math.min(MIN_LENGTH, 6), Math.max(MAX_LENGTH, 32)];

const ruleFor = (least: number, most: number) =>
  new RegExp(`^(?=.*[a-z])(?=.*[A-Z])(?=.*\\d)(?=.*[^a-zA-Z\\d]).{${least},${most}}$`);
export const PASSWORD_RULE = ruleFor(MIN_LENGTH, MAX_LENGTH);
export const EXISTING_PASSWORD_RULE = ruleFor(SHORTEST, LONGEST);

const lengthText = (least: number, most: number) => `密码需为${least}-${most}位`;
const LENGTH = lengthText(MIN_LENGTH, MAX_LENGTH);
const CHARACTERS = '包含大写字母、小写字母、数字和特殊符号';
const WHAT_IT_NEEDS = `${LENGTH}，且${CHARACTERS}`;

export const PASSWORD_RULE_HINT = `*${WHAT_IT_NEEDS}`;
export const CHANGED_PASSWORD_HINT = `*${LENGTH}，且至少${CHARACTERS}`;
/** Shown at sign-in for a text that can't be a password. */
export const PASSWORD_REFUSED = `${lengthText(SHORTEST, LONGEST)}，且${CHARACTERS}。`;
export const NEW_PASSWORD_REFUSED = `新${WHAT_IT_NEEDS}`;

export type NewPassword = { code: string; password: string; confirmPassword: string };

/** `message` is the first error, as a sentence. */
export function checkNewPassword({ code, password, confirmPassword }: NewPassword) {
  const errors: NewPassword = {
    code: code ? '' : '请输入验证码',
    password: password ? '' : '请输入新密码',
    confirmPassword: !confirmPassword ? '请再次输入新密码' : confirmPassword === password ? '' : '两次输入的密码不一致',
  };
  // A weak password isn't an error of its field, since the hint below the field already shows the rules.
  const weakness = password && !PASSWORD_RULE.test(password) ? NEW_PASSWORD_REFUSED : '';
  const first = errors.code || errors.password || weakness || errors.confirmPassword;
  return { errors, message: first && `${first}。` };
}
