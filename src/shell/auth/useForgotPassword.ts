import { useState } from 'react';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useSteps } from '@/app/screen/useSteps';
import { checkNewPassword, type NewPassword, readCode } from '@/app/values/newPassword';
import { authApi } from '@/data/user/accountApi';
import { requestCode } from './requestCode';
import type { AccountForm } from './useAccountForm';

const NOTHING: NewPassword = { code: '', password: '', confirmPassword: '' };

/** Sets a new password, or the first one, for whoever has the phone. */
export function useForgotPassword(form: AccountForm, onDone: () => void) {
  const [entered, setEntered] = useState(NOTHING);
  const [marks, setMarks] = useState(NOTHING);
  const [secondsLeft, countDown] = useSteps();

  async function change(): Promise<void> {
    try {
      await authApi.forgotPassword({ phoneNumber: form.phone, ...entered });
    } catch (error) {
      const message = getUserFriendlyErrorMessage(error, '修改密码失败，请稍后重试。');
      if (message.includes('验证码')) setMarks({ ...NOTHING, code: message });
      return form.tell(message, 'error');
    }
    form.tell('密码重置成功，请使用新密码登录。');
    onDone();
  }

  return {
    ...entered,
    marks,
    enter(field: keyof NewPassword, text: string) {
      setEntered({ ...entered, [field]: field === 'code' ? readCode(text) : text });
      setMarks({ ...marks, [field]: '' });
    },
    codeButton: {
      label: secondsLeft ? `${secondsLeft}s` : '获取验证码',
      isDisabled: secondsLeft > 0 || form.isBusy,
      press() {
        if (!form.hasPhone()) return form.tell('当前手机号无效，无法发送验证码。', 'error');
        void form.run(async () => {
          if (!(await requestCode(form))) return;
          setMarks((current) => ({ ...current, code: '' }));
          countDown(60);
        });
      },
    },
    submit() {
      if (!form.hasPhone()) return;
      const { errors, message } = checkNewPassword(entered);
      setMarks(errors);
      if (message) form.tell(message, 'error');
      else void form.run(change);
    },
  };
}
