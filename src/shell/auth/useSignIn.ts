/*
 * Runs the sign-in form. It holds the password, the code, their marks and the consent, while the
 * phone number and the notice live in the shared `form`. A press checks the entries, then
 * `form.run` leads through `authenticate` and `startSession`, in that order. A refusal by the
 * first is explained by `explainRefusal`, a failure of the second by `explainFailure`.
 */
import { useState } from 'react';
import { trackEvent } from '@/app/analytics';
import { messageOf } from '@/app/requests/errorWording';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { readCode } from '@/app/values/values';
import type { SignIn } from '@/data/user/accountApi';
import { stopCountdown, useCodeCountdown } from './codeCountdown';
import {
  AGREEMENT_MISSING,
  checkSignIn,
  explainFailure,
  explainRefusal,
  type Problem,
  type SignInMode,
} from './loginRules';
import { requestCode } from './requestCode';
import { authenticate, GivenUp, startSession } from './signIn';
import type { AccountForm } from './useAccountForm';

const SLOW_SIGN_IN_NOTICE_MS = 8000;

const NO_MARKS = { password: '', code: '' };

export function useSignIn(mode: SignInMode, form: AccountForm) {
  const [entered, setEntered] = useState({ password: '', code: '' });
  const [hasAgreed, setHasAgreed] = useState(false);
  const [marks, setMarks] = useState(NO_MARKS);
  const [lacksPassword, setLacksPassword] = useState(false);
  const { phone } = form;

  const enterField = (field: keyof typeof entered, text: string) => {
    setEntered({ ...entered, [field]: text });
    setMarks({ ...marks, [field]: '' });
  };

  function show({ message, field, mark = '' }: Problem): void {
    // Starts from no marks, so at most one field is marked at a time.
    setMarks(field ? { ...NO_MARKS, [field]: mark } : NO_MARKS);
    form.tell(message, 'error');
    if (field) form.goOn();
  }

  function showRefusal(error: unknown): void {
    const problem = explainRefusal(mode, error);
    // This answer is no `Problem` to show at a field; it sets `lacksPassword`, which `closeDialog`
    // resets.
    if (problem !== 'noPassword') return show(problem);
    form.hush();
    setLacksPassword(true);
  }

  async function signInPatiently(): Promise<void> {
    const timer = setTimeout(() => form.tell('网络较慢，仍在登录，请稍候…', 'waiting'), SLOW_SIGN_IN_NOTICE_MS);
    await submitLogin();
    // `submitLogin` catches the failures of both steps, so the timer is cleared after them, too.
    // Otherwise the waiting notice could cover the outcome after 8 s.
    clearTimeout(timer);
  }

  async function submitLogin(): Promise<void> {
    const report = (action: string, label: string = mode) =>
      trackEvent(mode === 'register' ? 'register' : 'login', action, label);
    const fail = (error: unknown, tell: (error: unknown) => void) => {
      // A cancelled sign-in is neither reported as a failure nor explained to the learner.
      if (error instanceof GivenUp) return form.hush();
      report('fail', messageOf(error) || 'unknown');
      tell(error);
    };
    report('submit');
    let session: SignIn;
    try {
      session = await authenticate(mode, { phone, ...entered });
    } catch (error) {
      return fail(error, showRefusal);
    }
    try {
      await startSession(session);
      stopCountdown();
      report('success');
    } catch (error) {
      fail(error, () => show(explainFailure(error)));
    }
  }

  return {
    ...entered,
    marks,
    enterPassword: (text: string) => enterField('password', text),
    enterCode: (text: string) => enterField('code', readCode(text)),
    hasAgreed,
    toggleAgreement() {
      setHasAgreed(!hasAgreed);
      // Takes back just the notice about the agreement; one about something else stays.
      if (form.notice?.message === AGREEMENT_MISSING) form.hush();
    },
    lacksPassword,
    forgetProblems() {
      setMarks(NO_MARKS);
      setLacksPassword(false);
      form.hush();
    },
    closeDialog: () => setLacksPassword(false),
    codeButton: useCodeButton(form),
    handleLogin() {
      if (!form.validatePhone()) return;
      const problem = checkSignIn(mode, { ...entered, hasAgreed });
      if (problem) return show(problem);
      setMarks(NO_MARKS);
      void form.run(signInPatiently);
    },
  };
}

function useCodeButton(form: AccountForm) {
  const [secondsLeft, startCountdown] = useCodeCountdown(form.phone);
  const [isSending, run] = useOneAtATime();
  const [wasSent, setWasSent] = useState(false);
  // Setting state while rendering ends after one repeat, because `wasSent` is then true. It stays
  // true at zero, so the label goes from '1s' to '重新发送', not back to '获取验证码'.
  if (secondsLeft && !wasSent) setWasSent(true);

  async function handleSendCode(): Promise<void> {
    if (!form.validatePhone()) return;
    await run(async () => {
      // A failed request starts no countdown, so the learner can try again at once.
      if (await requestCode(form)) startCountdown();
    });
  }

  const waiting = secondsLeft ? `${secondsLeft}s` : '';
  return {
    label: isSending ? '发送中...' : waiting || (wasSent ? '重新发送' : '获取验证码'),
    isDisabled: !form.phone || isSending || secondsLeft > 0,
    press: handleSendCode,
  };
}
