import { StyleSheet, Text, View } from 'react-native';
import { Button } from 'react-native-paper';
import { useAppTheme } from '@/app/theme/themes';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';

type UnsetPasswordDialogProps = {
  visible: boolean;
  onClose: () => void;
  onSetPassword: () => void;
  onUseCodeLogin: () => void;
};

const TITLE = '此账户尚未设置密码';

/** Shows both ways on for an account that can't sign in with a password yet. */
export function UnsetPasswordDialog({ visible, onClose, onSetPassword, onUseCodeLogin }: UnsetPasswordDialogProps) {
  const { colors, custom } = useAppTheme();
  return (
    <DialogWindow visible={visible} title={TITLE} onClose={onClose}>
      <DialogCard style={styles.card} onVeilPress={onClose}>
        <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {TITLE}
        </Text>
        <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>
          当前账号还没有登录密码。你可以现在去设置密码，也可以先切换到验证码登录。
        </Text>
        <View style={styles.buttons}>
          <Button mode="text" textColor={custom.authLegacy.login.agreementLink} onPress={onUseCodeLogin}>
            验证码登录
          </Button>
          <Button mode="contained" onPress={onSetPassword}>
            去设置
          </Button>
        </View>
      </DialogCard>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 420, padding: 24 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  text: { marginTop: 12, fontSize: 15, lineHeight: 24 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8, marginTop: 20 },
});
