/*
 * Runs the form that sets a password. `submit` checks the entries and sends them with the access
 * token; success sets `isDone`, which starts the timer that ends in signing out. Changing the
 * password and requesting a code both go through the one `run`, and both report their outcome in a
 * toast.
 */
import { useEffect, useState } from 'react';
import { showToast } from '@/app/components/notify';
import { readAccessToken } from '@/app/requests/accessToken';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { isValidPhone } from '@/app/values/validators';
import { normalizePhoneNumber, toText } from '@/app/values/values';
import { authApi } from '@/data/user/accountApi';
import { useNewPassword } from '@/dialogs/NewPasswordFields';
import { signOutAnyway } from '../signOutAnyway';

/** Longer than usual, since these messages say what to correct in the form. */
const NOTICE_MS = 3000;

/** Time to read the success message before the learner is signed out. */
const SIGN_OUT_AFTER_MS = 900;

/** Sets the account's password, and then signs the learner out, so that they sign in with the new one. */
export function useChangePassword(phone: string, verb: '设置' | '修改') {
  // The form, both requests and the validity check share this normalized number, so they all mean
  // the same account.
  const account = normalizePhoneNumber(phone);
  const { entered, marks, enter, check, markRefusal, codeWasSent, codeButton } = useNewPassword(account);
  const [isBusy, run] = useOneAtATime();
  const [isDone, setIsDone] = useState(false);

  // The timer lives in an effect so that it is cleared if the component unmounts first.
  useEffect(() => {
    if (!isDone) return;
    const timer = setTimeout(() => void signOutAnyway(), SIGN_OUT_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isDone]);

  async function change(): Promise<void> {
    try {
      const token = toText(await readAccessToken());
      // A missing token is thrown so that it takes the same way out as a refusal by the service:
      // form marks and a toast.
      if (!token) throw new Error(`登录状态已失效，请重新登录后再${verb}密码`);
      await authApi.setPassword({ token, username: account, ...entered });
      showToast(`密码${verb}成功，请重新登录。`, 'success', NOTICE_MS);
      setIsDone(true);
    } catch (error) {
      const message = getUserFriendlyErrorMessage(error, `${verb}密码失败，请稍后重试。`);
      markRefusal(message);
      showToast(message, 'error', NOTICE_MS);
    }
  }

  async function requestCode(): Promise<void> {
    try {
      await authApi.sendVerifyCode(account);
      // Reached when the request has not thrown, so a failed send never tells the form that a code
      // is on its way.
      codeWasSent();
      showToast('验证码发送成功，请注意查收短信。', 'success', NOTICE_MS);
    } catch (error) {
      showToast(getUserFriendlyErrorMessage(error, '验证码发送失败，请稍后再试。'), 'error', NOTICE_MS);
    }
  }

  return {
    entered,
    marks,
    enter,
    isBusy,
    isDone,
    codeButton: codeButton(isBusy || isDone, () => {
      // Tested before `run`, so an invalid number costs no request.
      if (!isValidPhone(account)) return showToast('当前账号手机号无效，无法发送验证码。', 'error', NOTICE_MS);
      void run(requestCode);
    }),
    submit() {
      // The form stays usable for a moment after success; this stops a second press from sending
      // the change again.
      if (isDone) return;
      // A truthy result from `check` means the entries are not ready, and nothing is sent.
      if (!check()) void run(change);
    },
  };
}
