import { useState } from 'react';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { checkPhone, readPhone } from './loginRules';

export type Notice = { message: string; type: 'success' | 'error' };

export type AccountForm = ReturnType<typeof useAccountForm>;

/** What signing in and setting a password have in common: whose account it is, one request at a time, one notice. */
export function useAccountForm() {
  const [phone, setPhone] = useState('');
  const [phoneError, setPhoneError] = useState('');
  const [notice, setNotice] = useState<Notice | null>(null);
  const [isBusy, run] = useOneAtATime();
  return {
    phone,
    phoneError,
    enterPhone(text: string) {
      setPhone(readPhone(text));
      setPhoneError('');
    },
    /** Whether the number is one; the field says what is wrong with it. */
    hasPhone(): boolean {
      const error = checkPhone(phone);
      setPhoneError(error);
      return !error;
    },
    notice,
    tell: (message: string, type: Notice['type'] = 'success') => setNotice({ message, type }),
    hush: () => setNotice(null),
    isBusy,
    run,
  };
}
