import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { CODE_RESEND_WAIT_SECONDS } from '@/app/values/smsCode';
import { stopCountdown, useCodeCountdown } from './codeCountdown';

test('whoever has signed in leaves no countdown to the next learner', async () => {
  const { result, unmount } = renderHook(() => useCodeCountdown());
  act(() => result.current[1]());
  expect(result.current[0]).toBe(CODE_RESEND_WAIT_SECONDS);
  act(stopCountdown);
  expect(result.current[0]).toBe(0);
  unmount();
  const next = renderHook(() => useCodeCountdown());
  await act(async () => {});
  expect(next.result.current[0]).toBe(0);
  next.unmount();
});
