import { StyleSheet, Text, View } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { PASSWORD_RULE, PASSWORD_RULE_HINT } from '@/app/values/newPassword';
import { MainButton, TextLink } from './controls';
import { CodeField, PasswordField } from './fields';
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
        hint={password ? <Hint isMet={PASSWORD_RULE.test(password)} /> : null}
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

function Hint({ isMet }: { isMet: boolean }) {
  const { colors } = useAppTheme();
  return <Text style={[styles.hint, { color: isMet ? colors.success : colors.warning }]}>{PASSWORD_RULE_HINT}</Text>;
}

const styles = StyleSheet.create({
  hint: { minHeight: 22, paddingTop: 3, paddingBottom: 7, fontSize: 13, lineHeight: 18 },
  back: { alignItems: 'flex-end', marginBottom: 12 },
});
