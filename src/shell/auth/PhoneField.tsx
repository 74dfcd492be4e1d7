/*
 * Shows the phone number field, whose value, mark and handlers all come from the shared form, and
 * focuses it on mounting.
 */
import { useEffect } from 'react';
import { Field } from '@/dialogs/accountFields';
import type { AccountForm } from './useAccountForm';

export function PhoneField({ form }: { form: AccountForm }) {
  const { phoneField } = form;
  // Waits a frame before focusing and cancels that if the field unmounts first. Changing the mode
  // keeps this field mounted, so the focus isn't pulled back.
  useEffect(() => {
    const frame = requestAnimationFrame(() => phoneField.current?.focus());
    return () => cancelAnimationFrame(frame);
  }, [phoneField]);
  return (
    <Field
      ref={phoneField}
      label="手机号"
      placeholder="请输入手机号"
      icon="cellphone"
      inputMode="tel"
      autoComplete="tel"
      value={form.phone}
      mark={form.phoneError}
      onChangeText={form.enterPhone}
      returnKeyType="next"
      onSubmitEditing={form.goOn}
    />
  );
}
