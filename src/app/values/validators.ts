import { PHONE_NUMBER } from './phoneNumber';

// Whether a learner's input is what a form asks for. Texts are taken as typed: none is trimmed first.

const matches = (pattern: RegExp) => (text?: string | null) => pattern.test(text ?? '');

export const isValidPhone = matches(PHONE_NUMBER);
/** @public */
export const isValidEmail = matches(/^[^\s@]+@[^\s@]+\.[^\s@]+$/);
/** For other services: accounts here follow `newPassword.ts`. @public */
export const isValidPassword = matches(/^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[A-Za-z\d@$!%*?&]{8,}$/);
/** For other services: names here follow `writtenText.ts`. @public */
export const isValidUsername = matches(/^[A-Za-z0-9_]{3,20}$/);

const STRENGTHS = [/.{8}/s, /.{12}/s, /[a-z]/, /[A-Z]/, /\d/, /[!@#$%^&*(),.?":{}|<>]/];

/** @public */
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

/** @public */
export function isValidUrl(text?: string | null): boolean {
  try {
    return Boolean(text && new URL(text));
  } catch {
    return false; // `URL` throws for a text that is no address
  }
}

/** @public */
export function isEmpty(value: unknown): boolean {
  if (value === null || value === undefined) return true;
  if (typeof value === 'string') return !value.trim();
  return typeof value === 'object' && Object.keys(value).length === 0;
}

/** @public */
export function isNumber(value: unknown): boolean {
  if (typeof value === 'number') return !Number.isNaN(value);
  return typeof value === 'string' && !Number.isNaN(Number.parseFloat(value)) && Number.isFinite(Number(value));
}

/** @public */
export const isPositiveInteger = (value: unknown): boolean => Number.isInteger(Number(value)) && Number(value) > 0;
