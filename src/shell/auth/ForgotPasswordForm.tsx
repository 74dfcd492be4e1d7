import { StyleSheet, View } from 'react-native';
import { MainButton, TextLink } from './controls';
import { CodeField, PasswordField, PasswordHint } from '@/dialogs/accountFields';
import type { AccountForm } from './useAccountForm';
import { useForgotPassword } from './useForgotPassword';

type ForgotPasswordFormProps = { form: AccountForm; onLeave: () => void };

/** Begins anew each time it is opened. */
export function ForgotPasswordForm({ form, onLeave }: ForgotPasswordFormProps) {
  const { code, password, confirmPassword, marks, enter, codeButton, submit } = useForgotPassword(form, onLeave);
  return (
    <>
      <CodeField
        ref={form.nextField}
        placeholder="请输入验证码"
        value={code}
        mark={marks.code}
        onChangeText={(text) => enter('code', text)}
        codeButton={codeButton}
      />
      <PasswordField
        label="新密码"
        placeholder="请输入新密码"
        autoComplete="new-password"
        value={password}
        mark={marks.password}
        onChangeText={(text) => enter('password', text)}
        hint={password ? <PasswordHint password={password} /> : null}
      />
      <PasswordField
        label="确认新密码"
        placeholder="请再次输入新密码"
        autoComplete="new-password"
        value={confirmPassword}
        mark={marks.confirmPassword}
        onChangeText={(text) => enter('confirmPassword', text)}
        onSubmitEditing={submit}
      />
      <View style={styles.back}>
        <TextLink onPress={onLeave}>返回登录</TextLink>
      </View>
      <MainButton mode="forgot" form={form} onPress={submit} />
    </>
  );
}

const styles = StyleSheet.create({
  back: { alignItems: 'flex-end', marginBottom: 12 },
});
