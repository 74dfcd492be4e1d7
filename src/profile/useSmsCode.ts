/*
 * Asks the account service for an SMS code and holds what the field needs: the typed code, its
 * error and the countdown to the next request. `sendCode` goes through `askAccountService`, which
 * turns a refused reply into a thrown error, so refusals and failed requests end in the same
 * `catch` and become `codeError`.
 */
import { useState } from 'react';
import { callAuthCloudFunction } from '@/app/requests/cloudFunctions';
import { getUserFriendlyErrorMessage, readableWords } from '@/app/requests/errorWording';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { useCountdown } from '@/app/screen/useCountdown';
import type { CloudFunctions, Payload } from '@/app/values/contract';
import { CODE_RESEND_WAIT_SECONDS } from '@/app/values/smsCode';
import { readCode, toText } from '@/app/values/values';

type AccountRequests = CloudFunctions['auth'];

/** Throws unless the reply reports success. */
export async function askAccountService<Name extends keyof AccountRequests>(
  action: Name,
  payload: Payload<AccountRequests[Name]>,
  fallback: string,
) {
  // The compiler can't spread a payload whose request isn't known here.
  const reply = await callAuthCloudFunction(action, Object.assign({}, payload, { timestamp: Date.now() }));
  // The service's own message wins; the fallback is for a refusal without one.
  if (reply.success !== true) throw new Error(toText(reply.message) || fallback);
  return reply;
}

const SENDING_FAILED = '发送验证码失败，请稍后重试';

/**
 * A `retryAfter` of 12.4 gives 12, while 0.3 rounds to 0 and is raised to 1. Zero, a missing value
 * or one that isn't a number gives the default wait.
 */
const secondsUntilNextCode = (retryAfter: unknown): number =>
  Math.max(1, Math.round(Number(retryAfter) || CODE_RESEND_WAIT_SECONDS));

/** The state of an SMS code that confirms an important action. */
export function useSmsCode() {
  const [code, setCode] = useState('');
  const [codeError, setCodeError] = useState('');
  const [countdown, countDown] = useCountdown();
  const [isSendingCode, run] = useOneAtATime();
  return {
    code,
    codeError,
    setCodeError,
    countdown,
    isSendingCode,
    changeCode(text: string) {
      setCode(readCode(text));
      setCodeError('');
    },
    /** Returns the service's message, or null after a failure, which is shown at the field. */
    sendCode: async <Name extends 'sendCode' | 'deleteAccount'>(
      action: Name,
      payload: Payload<AccountRequests[Name]>,
    ): Promise<string | null> => {
      // Carries the result out of the callback, and stays null unless a reply succeeds.
      let said: string | null = null;
      await run(async () => {
        setCodeError('');
        try {
          const reply = await askAccountService(action, payload, SENDING_FAILED);
          countDown(secondsUntilNextCode(reply.retryAfter));
          said = readableWords(reply.message);
        } catch (error) {
          setCodeError(getUserFriendlyErrorMessage(error, SENDING_FAILED));
        }
      });
      return said;
    },
    forgetCode() {
      setCode('');
      setCodeError('');
      countDown(0);
    },
  };
}
