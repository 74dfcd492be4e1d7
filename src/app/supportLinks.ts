import { env } from '@/app/config/env';

/** Where a learner talks to customer service. */
export const CONTACT_SUPPORT_URL = env.SUPPORT_URL;

export const CONTACT_SUPPORT_OPEN_STATUS = {
  OPENED: 'opened',
  BLOCKED: 'blocked',
  FAILED: 'failed',
  UNSUPPORTED: 'unsupported',
} as const;

type OpenStatus = (typeof CONTACT_SUPPORT_OPEN_STATUS)[keyof typeof CONTACT_SUPPORT_OPEN_STATUS];

/** Nobody tells the app whether the chat really came up. */
type Opening = { status: OpenStatus; canConfirmClientOpened: false; error?: unknown };

/** Hands the link to the opener and tells how far that got. Never rejects. */
export async function openContactSupportLink(
  open?: (address: string) => unknown,
  address: string = CONTACT_SUPPORT_URL,
): Promise<Opening> {
  const opening = (status: OpenStatus): Opening => ({ status, canConfirmClientOpened: false });
  if (typeof open !== 'function') return opening('unsupported');
  try {
    const answer = await open(address);
    return opening(answer === null || answer === false ? 'blocked' : 'opened');
  } catch (error) {
    return { ...opening('failed'), error };
  }
}
