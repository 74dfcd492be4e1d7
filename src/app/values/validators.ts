import { REGEX } from '@/app/config/constants';

// No text is trimmed before the check.

const matches = (pattern: RegExp) => (text?: string | null) => pattern.test(text ?? '');

export const isValidPhone = matches(REGEX.PHONE);
/** Ready for future pages: none uses this yet. @public */
export const isValidEmail = matches(REGEX.EMAIL);
/** No page uses this yet: the passwords of accounts are checked by `newPassword.ts`. @public */
export const isValidPassword = matches(REGEX.PASSWORD);
/** No page uses this yet: the names of learners are checked by `writtenText.ts`. @public */
export const isValidUsername = matches(REGEX.USERNAME);

const STRENGTHS = [/.{8}/s, /.{12}/s, /[a-z]/, /[A-Z]/, /\d/, /[!@#$%^&*(),.?":{}|<>]/];

/** Ready for future pages: none uses this yet. @public */
export function getPasswordStrength(text: string): 'weak' | 'medium' | 'strong' {
  const score = STRENGTHS.filter((strength) => strength.test(text)).length;
  if (score <= 2) return 'weak';
  return score <= 4 ? 'medium' : 'strong';
}

const ID_CARD = /^[1-9]\d{5}(19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/;

/** A resident identity number with the check character of GB 11643. @public */
export function isValidIdCard(text?: string | null): boolean {
  if (!text || !ID_CARD.test(text)) return false;
  const sum = Array.from(text.slice(0, 17)).reduce(
    (total, digit, place) => total + Number(digit) * 2 ** (17 - place),
    0,
  );
  return '10X98765432'[sum % 11] === text[17]?.toUpperCase();
}

/** Ready for future pages: none uses this yet. @public */
export function isValidUrl(text?: string | null): boolean {
  try {
    return Boolean(text && new URL(text));
  } catch {
    return false; // `URL` throws for a text that is no address
  }
}

/** Ready for future pages: none uses this yet. @public */
export function isEmpty(value: unknown): boolean {
  if (value === null || value === undefined) return true;
  if (typeof value === 'string') return !value.trim();
  return typeof value === 'object' && Object.keys(value).length === 0;
}

/** Ready for future pages: none uses this yet. @public */
export function isNumber(value: unknown): boolean {
  if (typeof value === 'number') return !Number.isNaN(value);
  return typeof value === 'string' && !Number.isNaN(Number.parseFloat(value)) && Number.isFinite(Number(value));
}

/** Ready for future pages: none uses this yet. @public */
export const isPositiveInteger = (value: unknown): boolean => Number.isInteger(Number(value)) && Number(value) > 0;
