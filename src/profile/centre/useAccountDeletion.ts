/*
 * Leads the learner through deleting their account, with `step` going from 'none' to 'code' to
 * 'done'. The service deletes the account once the SMS code is accepted, the session is then
 * marked for clearing, and the last dialog signs out on this device only.
 */
import { useState } from 'react';
import { showToast } from '@/app/components/notify';
import { readAccessToken } from '@/app/requests/accessToken';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { CODE_LENGTH } from '@/app/values/smsCode';
import { toText } from '@/app/values/values';
import { markForClearing } from '@/data/user/session';
import { useUserStore } from '@/data/user/useUserStore';
import { askAccountService, useSmsCode } from '../useSmsCode';

/** Deletes the learner's account after checking an SMS code, and then their data on this device. */
export function useAccountDeletion() {
  // One value instead of two flags, so both dialogs can't be visible at once.
  const [step, setStep] = useState<'none' | 'code' | 'done'>('none');
  const [isVerifyingDeleteCode, verify] = useOneAtATime();
  const [isClearingDeletedAccount, clear] = useOneAtATime();
  const sms = useSmsCode();
  const phone = toText(useUserStore((state) => state.user?.phone));

  return {
    showDeleteVerifyModal: step === 'code',
    showDeleteDoneModal: step === 'done',
    deleteCode: sms.code,
    deleteCodeError: sms.codeError,
    deleteCodeCountdown: sms.countdown,
    isSendingDeleteCode: sms.isSendingCode,
    isVerifyingDeleteCode,
    isClearingDeletedAccount,
    handleDeleteCodeChange: sms.changeCode,

    handleDeleteAccount() {
      sms.forgetCode();
      setStep('code');
    },

    handleDismissDeleteVerifyModal() {
      // Ignored while a request is running; otherwise the reply could open the last dialog after
      // the learner had closed this one.
      if (sms.isSendingCode || isVerifyingDeleteCode) return;
      sms.forgetCode();
      setStep('none');
    },

    async sendDeleteCode(): Promise<void> {
      if (!phone) return sms.setCodeError('当前账号缺少手机号，无法发送验证码');
      const said = await sms.sendCode('deleteAccount', { stage: 'sendCode', phone, code: undefined });
      // Null means there is nothing to announce, while an empty string gets the default text.
      if (said !== null) showToast(said || '注销验证码已发送');
    },

    async verifyDeleteAndRequest(): Promise<void> {
      if (!phone) return sms.setCodeError('当前账号缺少手机号，无法注销');
      if (sms.code.length !== CODE_LENGTH) return sms.setCodeError(`请输入 ${CODE_LENGTH} 位验证码`);
      await verify(async () => {
        sms.setCodeError('');
        const token = await readAccessToken(); // read first: another learner may sign in before the reply comes
        try {
          const payload = { stage: 'verifyAndDelete', phone, code: sms.code } as const;
          await askAccountService('deleteAccount', payload, '注销失败，请稍后重试');
        } catch (error) {
          // Returning here leaves `step` at 'code' and skips the marking, so the learner sees the
          // error and can try again.
          return sms.setCodeError(getUserFriendlyErrorMessage(error, '验证码校验失败，请重试'));
        }
        // Runs only after the service has succeeded, and before the last dialog appears, so the
        // mark doesn't depend on the learner confirming there.
        await markForClearing(token);
        setStep('done');
      });
    },

    confirmDeleteDoneAndLogoutLocal: () =>
      clear(async () => {
        try {
          await useUserStore.getState().logout({ localOnly: true });
          // Reached only if signing out worked. After a failure the dialog stays open, and its
          // button can be pressed again.
          setStep('none');
        } catch (error) {
          showToast(getUserFriendlyErrorMessage(error, '本地退出失败，请重试'), 'error');
        }
      }),
  };
}
