/*
 * Holds and draws the fields for setting a new password: a code, the password and its repetition.
 * The hook keeps the entries, an error mark for each field and the wait before another code can be
 * requested. The component keeps no state, so its owner calls the hook and passes the results on.
 */
import { type ReactNode, type Ref, useState } from 'react';
import { useCountdown } from '@/app/screen/useCountdown';
import { checkNewPassword, type NewPassword } from '@/app/values/newPassword';
import { CODE_RESEND_WAIT_SECONDS } from '@/app/values/smsCode';
import { readCode } from '@/app/values/values';
import { type CodeButton, CodeField, type Input, PasswordField } from './accountFields';

/**
 * Entries and marks have the same three keys, so one empty object starts both.
 */
const NOTHING: NewPassword = { code: '', password: '', confirmPassword: '' };

export function useNewPassword(phone: string) {
  const [entered, setEntered] = useState(NOTHING);
  const [marks, setMarks] = useState(NOTHING);
  const [sentTo, setSentTo] = useState('');
  const [secondsToWait, countDown] = useCountdown();
  // The start of the number counts as the same number. After a code went to 5551234, the countdown
  // still shows at 555 but not at 556.
  const secondsLeft = sentTo.startsWith(phone) ? secondsToWait : 0; // another number can get a code at once
  return {
    entered,
    marks,
    enter(field: keyof NewPassword, text: string) {
      // The code passes through readCode, while passwords are kept exactly as typed. Typing clears
      // the mark of that field alone.
      setEntered((last) => ({ ...last, [field]: field === 'code' ? readCode(text) : text }));
      setMarks((last) => ({ ...last, [field]: '' }));
    },
    /** Shows the errors at their fields, and returns the first one as a sentence. */
    check(): string {
      const { errors, message } = checkNewPassword(entered);
      setMarks(errors);
      return message;
    },
    /** Shows the service's refusal at the code's field, if it is about the code (验证码). */
    markRefusal(message: string) {
      // The other two marks are cleared here. A message about something else changes no mark.
      if (message.includes('验证码')) setMarks({ ...NOTHING, code: message });
    },
    codeWasSent() {
      setMarks((last) => ({ ...last, code: '' }));
      // Remembers which number the countdown belongs to.
      setSentTo(phone);
      countDown(CODE_RESEND_WAIT_SECONDS);
    },
    // With 42 seconds left the label is "42s" and the button is disabled. At 0 it can be pressed
    // again, unless isBusy is set.
    codeButton: (isBusy: boolean, press: () => void): CodeButton => ({
      label: secondsLeft ? `${secondsLeft}s` : '获取验证码',
      isDisabled: secondsLeft > 0 || isBusy,
      press,
    }),
  };
}

type NewPasswordFieldsProps = Pick<ReturnType<typeof useNewPassword>, 'entered' | 'marks' | 'enter'> & {
  codeField?: Ref<Input>;
  codeButton: CodeButton;
  /** Shown below the field for the new password. */
  hint: ReactNode;
  submit: () => void;
};

/**
 * The keyboard's submit key calls submit from the last field, once all three have had their turn.
 */
export function NewPasswordFields(props: NewPasswordFieldsProps) {
  const { entered, marks, enter, codeField, codeButton, hint, submit } = props;
  return (
    <>
      <CodeField
        ref={codeField}
        placeholder="请输入验证码"
        value={entered.code}
        mark={marks.code}
        onChangeText={(text) => enter('code', text)}
        codeButton={codeButton}
      />
      <PasswordField
        label="新密码"
        placeholder="请输入新密码"
        autoComplete="new-password"
        value={entered.password}
        mark={marks.password}
        onChangeText={(text) => enter('password', text)}
        hint={hint}
      />
      <PasswordField
        label="确认新密码"
        placeholder="请再次输入新密码"
        autoComplete="new-password"
        value={entered.confirmPassword}
        mark={marks.confirmPassword}
        onChangeText={(text) => enter('confirmPassword', text)}
        onSubmitEditing={submit}
      />
    </>
  );
}
