/*
 * Resets a forgotten password: `useNewPassword` keeps and checks the entries, while the shared
 * form keeps the phone number, the notice and the busy state. A code is requested first; then the
 * checked entries go to the service, and `onDone` runs after it has accepted them.
 */
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { authApi } from '@/data/user/accountApi';
import { useNewPassword } from '@/dialogs/NewPasswordFields';
import { requestCode } from './requestCode';
import type { AccountForm } from './useAccountForm';

export function useForgotPassword(form: AccountForm, onDone: () => void) {
  const { entered, marks, enter, check, markRefusal, codeWasSent, codeButton } = useNewPassword(form.phone);

  async function change(): Promise<void> {
    try {
      await authApi.forgotPassword({ phoneNumber: form.phone, ...entered });
    } catch (error) {
      const message = getUserFriendlyErrorMessage(error, '修改密码失败，请稍后重试。');
      markRefusal(message);
      return form.tell(message, 'error');
    }
    form.tell('密码重置成功，请使用新密码登录。');
    onDone();
  }

  function handleSendForgotCode(): void {
    if (!form.validatePhone()) return form.tell('当前手机号无效，无法发送验证码。', 'error');
    void form.run(async () => {
      if (await requestCode(form)) codeWasSent();
    });
  }

  function handleSubmitForgotPassword(): void {
    // `validatePhone` shows its error at the field, so no notice is needed.
    if (!form.validatePhone()) return;
    const message = check();
    // An empty message means that the entries passed.
    if (message) form.tell(message, 'error');
    else void form.run(change);
  }

  return {
    entered,
    marks,
    enter,
    codeButton: codeButton(form.isBusy, handleSendForgotCode),
    submit: handleSubmitForgotPassword,
  };
}
