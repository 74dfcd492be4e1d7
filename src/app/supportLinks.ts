/*
 * Builds the links for contacting support and opens the chat through a function that the caller
 * supplies. The addresses come from `env`, and the outcome of opening is returned as a status,
 * never as a rejection.
 */
import { env } from '@/app/config/env';
import { isMobileWidth } from '@/app/screen/screen';

export const CONTACT_SUPPORT_URL = env.SUPPORT_URL;
export const CONTACT_PHONE_NUMBER = env.SUPPORT_PHONE;
export const CONTACT_EMAIL_ADDRESS = env.SUPPORT_EMAIL;

/** A wide window belongs to a computer or tablet, which can't call. */
export function canOpenPhoneLink(windowWidth: unknown): boolean {
  // Text that isn't a number becomes NaN and null becomes 0, so both fail the test for a positive
  // width.
  const width = Number(windowWidth);
  return width > 0 && isMobileWidth(width);
}

/** Returns "" if this device can't use the link. */
export function getContactActionUrl(action: string, { canCallPhone = false } = {}): string {
  if (action === 'support') return CONTACT_SUPPORT_URL;
  if (action === 'phone' && canCallPhone) return `tel:${CONTACT_PHONE_NUMBER}`;
  // An unknown action ends here, and so does 'phone' when `canCallPhone` is false.
  return action === 'email' ? `mailto:${CONTACT_EMAIL_ADDRESS}` : '';
}

const CONTACT_SUPPORT_OPEN_STATUS = {
  OPENED: 'opened',
  BLOCKED: 'blocked',
  FAILED: 'failed',
  UNSUPPORTED: 'unsupported',
} as const;

type OpenStatus = (typeof CONTACT_SUPPORT_OPEN_STATUS)[keyof typeof CONTACT_SUPPORT_OPEN_STATUS];

/** Nothing tells the app whether the chat has really opened. */
type Opening = { status: OpenStatus; canConfirmClientOpened: false; error?: unknown };

export async function openContactSupportLink(
  open?: (address: string) => unknown,
  address: string = CONTACT_SUPPORT_URL,
): Promise<Opening> {
  const opening = (status: OpenStatus): Opening => ({ status, canConfirmClientOpened: false });
  if (typeof open !== 'function') return opening('unsupported');
  try {
    // `await` takes plain answers and promises alike. Only null and false count as a refusal, so
    // an opener that returns nothing counts as opened.
    const answer = await open(address);
    return opening(answer === null || answer === false ? 'blocked' : 'opened');
  } catch (error) {
    return { ...opening('failed'), error };
  }
}
