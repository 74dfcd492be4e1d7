/*
 * Checks how each kind of answer from an opener becomes a status, and that the opener gets the
 * support address exactly once.
 */
import { expect, test, vi } from 'vitest';
import { CONTACT_SUPPORT_URL, openContactSupportLink } from './supportLinks';

const failure = new Error('no program takes this address');

test.each([
  ['says nothing', () => undefined, { status: 'opened' }],
  ['succeeds', async () => true, { status: 'opened' }],
  ['refuses', async () => false, { status: 'blocked' }],
  ['gives no window', () => null, { status: 'blocked' }],
  ['fails', () => Promise.reject(failure), { status: 'failed', error: failure }],
  ['is missing', undefined, { status: 'unsupported' }],
])('an opener that %s is no surprise', async (_what, open, result) => {
  // A missing opener stays undefined instead of becoming a mock, so that the 'unsupported' case is
  // reached.
  const opener = open && vi.fn<(address: string) => unknown>(open);
  expect(await openContactSupportLink(opener)).toEqual({ canConfirmClientOpened: false, ...result });
  if (opener) expect(opener).toHaveBeenCalledExactlyOnceWith(CONTACT_SUPPORT_URL);
});
