import { useRef, useState } from 'react';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { PHONE_DIGITS } from '@/app/values/phoneNumber';
import type { Input } from '@/dialogs/accountFields';
import type { SessionEnd } from '@/data/user/session';
import { useUserStore } from '@/data/user/useUserStore';
import { checkPhone, isPhoneTooLong, readPhone } from './loginRules';
import { giveUpSignIn } from './signIn';

export type Notice = { message: string; type: 'success' | 'error' | 'waiting' };

const SESSION_ENDS: Record<SessionEnd, string> = {
  refused: '登录状态已失效，请重新登录：有些学习记录可能只在这台设备上，登录后才会存到云端',
  deleted: '账号已注销，请重新注册',
};

function sessionEndedNotice(isRegistration: boolean): Notice | null {
  const { sessionEnd } = useUserStore.getState();
  return sessionEnd && !isRegistration ? { message: SESSION_ENDS[sessionEnd], type: 'waiting' } : null;
}

export type AccountForm = ReturnType<typeof useAccountForm>;

/** State that the forms for signing in and for a new password share. */
export function useAccountForm(isRegistration: boolean) {
  const [phone, setPhone] = useState('');
  const [phoneError, setPhoneError] = useState('');
  const [notice, setNotice] = useState(() => sessionEndedNotice(isRegistration));
  const [isBusy, run] = useOneAtATime();
  const phoneField = useRef<Input>(null);
  const nextField = useRef<Input>(null);
  return {
    phoneField,
    /** The field below the phone number, which gets the focus next. */
    nextField,
    goOn: () => nextField.current?.focus(),
    phone,
    phoneError,
    enterPhone(text: string) {
      const typed = readPhone(text);
      if (typed !== phone) giveUpSignIn(); // a blank behind the number changes nothing
      setPhone(typed);
      setPhoneError(isPhoneTooLong(typed) ? `手机号只有 ${PHONE_DIGITS} 位数字` : '');
    },
    /** Checks the phone number, and shows an error at its field. */
    validatePhone(): boolean {
      const error = checkPhone(phone);
      setPhoneError(error);
      if (error) phoneField.current?.focus();
      return !error;
    },
    notice,
    tell: (message: string, type: Notice['type'] = 'success') => setNotice({ message, type }),
    hush: () => setNotice(null),
    isBusy,
    run: (work: () => Promise<void>) =>
      run(async () => {
        setNotice(null); // the notice was about the last attempt
        await work();
      }),
  };
}
