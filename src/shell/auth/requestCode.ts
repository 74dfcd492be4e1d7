/*
 * Sends an SMS code to the form's number, shows the outcome as a notice, and moves the focus on
 * after success, not after a failure.
 */
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { authApi } from '@/data/user/accountApi';
import type { AccountForm } from './useAccountForm';

/** Resolves to whether the SMS code was sent. */
export async function requestCode({ phone, tell, goOn }: AccountForm): Promise<boolean> {
  try {
    await authApi.sendVerifyCode(phone);
  } catch (error) {
    tell(getUserFriendlyErrorMessage(error, '验证码发送失败，请稍后再试。'), 'error');
    return false;
  }
  tell('验证码发送成功，请注意查收短信。');
  goOn();
  return true;
}
