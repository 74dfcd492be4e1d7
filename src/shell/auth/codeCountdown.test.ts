/*
 * Checks that the wait for another code ends with signing in and applies only to the number that
 * got the code. The countdown lives in a store outside the hooks, so it outlasts an unmount.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { CODE_RESEND_WAIT_SECONDS } from '@/app/values/smsCode';
import { useNewPassword } from '@/dialogs/NewPasswordFields';
import { stopCountdown, useCodeCountdown } from './codeCountdown';

const PHONE = '13800000001';

test('whoever has signed in leaves no countdown to the next learner', async () => {
  const { result, unmount } = renderHook(() => useCodeCountdown(PHONE));
  act(() => result.current[1]());
  expect(result.current[0]).toBe(CODE_RESEND_WAIT_SECONDS);
  act(stopCountdown);
  expect(result.current[0]).toBe(0);
  unmount();
  const next = renderHook(() => useCodeCountdown(PHONE));
  // Lets the reading of the saved end finish; otherwise a restored countdown would come too late
  // to be noticed.
  await act(async () => {});
  expect(next.result.current[0]).toBe(0);
  next.unmount();
});

/**
 * Gives the other hook the same shape. A label that doesn't start with a number parses to NaN,
 * which becomes 0.
 */
function useNewPasswordCountdown(phone: string): [secondsLeft: number, begin: () => void] {
  const { codeButton, codeWasSent } = useNewPassword(phone);
  return [parseInt(codeButton(false, () => {}).label) || 0, codeWasSent];
}

test.each([
  ['signs in', useCodeCountdown],
  ['needs a new password', useNewPasswordCountdown],
])('whoever %s and has mistyped their number gets a code for the right one at once', (_, useCountdown) => {
  const { result, rerender, unmount } = renderHook(useCountdown, { initialProps: PHONE });
  act(() => result.current[1]());
  const secondsFor = (phone: string) => {
    rerender(phone);
    return result.current[0];
  };
  const wait = CODE_RESEND_WAIT_SECONDS;
  // A shortened number may still become the right one, so it keeps the wait.
  expect([PHONE.slice(0, -1), '13800000002', PHONE].map(secondsFor)).toEqual([wait, 0, wait]);
  unmount();
});
