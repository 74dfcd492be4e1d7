import { getUserFriendlyErrorMessage, messageOf } from '@/app/requests/errorWording';
import { SHORT_CODE_LENGTH } from '@/app/values/shortCode';
import { asRecord, digitsOf, isRecord } from '@/app/values/values';

/** Finds the code that connects two devices: links and QR codes name it differently. */
function pickShortCodeCandidate(value: unknown): string {
  if (typeof value === 'string' || typeof value === 'number') return String(value).trim();
  const first = (values: readonly unknown[]): string => {
    for (const each of values) {
      const candidate = pickShortCodeCandidate(each);
      if (candidate) return candidate;
    }
    return '';
  };
  if (Array.isArray(value)) return first(value);
  if (!isRecord(value)) return '';
  const { shortCode, code, value: inner, short_code, params } = value;
  return first([shortCode, code, inner, short_code, asRecord(params).shortCode, value[0]]);
}

/** Only the digits of a code, without spaces and the like. */
export function normalizeShortCode(value: unknown): string {
  const candidate = pickShortCodeCandidate(value);
  return digitsOf(candidate).slice(0, SHORT_CODE_LENGTH) || candidate;
}

/** What the service says when a device isn't connected any more. */
const GONE = /重新输入短码|assistantToken|绑定已失效|绑定已更新|绑定已过期|unauthorized|invalid secret/i;

export function isBindingInvalidError(error: unknown): boolean {
  const { status, code, responseBody } = Object(error);
  return Number(status || code || asRecord(responseBody).statusCode) === 401 || GONE.test(messageOf(error));
}

export const normalizeBindingErrorMessage = (error: unknown, fallback: string): string =>
  !messageOf(error) || isBindingInvalidError(error) ? fallback : getUserFriendlyErrorMessage(error, fallback);
