/*
 * Lets somebody who is signing in choose a new password. useForgotPassword supplies the fields and
 * the submit action; it builds on the shared account form and gets the same onLeave as the link
 * back to sign-in. The password hint appears only once a password has been entered.
 */
import { StyleSheet, View } from 'react-native';
import { MainButton, TextLink } from './authButtons';
import { PasswordHint } from '@/dialogs/accountFields';
import { NewPasswordFields } from '@/dialogs/NewPasswordFields';
import type { AccountForm } from './useAccountForm';
import { useForgotPassword } from './useForgotPassword';

type ForgotPasswordFormProps = { form: AccountForm; onLeave: () => void };

export function ForgotPasswordForm({ form, onLeave }: ForgotPasswordFormProps) {
  const fields = useForgotPassword(form, onLeave);
  const { password } = fields.entered;
  return (
    <>
      <NewPasswordFields
        {...fields}
        codeField={form.nextField}
        hint={password ? <PasswordHint password={password} /> : null}
      />
      <View style={styles.back}>
        <TextLink onPress={onLeave}>返回登录</TextLink>
      </View>
      <MainButton mode="forgot" form={form} onPress={fields.submit} />
    </>
  );
}

const styles = StyleSheet.create({
  back: { alignItems: 'flex-end', marginBottom: 12 },
});
