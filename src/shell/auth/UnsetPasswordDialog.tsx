/*
 * Asks a learner whose account has no password whether to set one or to use a code. It keeps no
 * state: the parent opens and closes it through `visible`, and the answers only call back.
 */
import { QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { useAppTheme } from '@/app/theme/themes';

type UnsetPasswordDialogProps = {
  visible: boolean;
  onClose: () => void;
  onSetPassword: () => void;
  onUseCodeLogin: () => void;
};

/**
 * Names the window and heads the card, so both stay the same.
 */
const TITLE = '此账户尚未设置密码';

export function UnsetPasswordDialog({ visible, onClose, onSetPassword, onUseCodeLogin }: UnsetPasswordDialogProps) {
  const { colors } = useAppTheme();
  return (
    <DialogWindow visible={visible} title={TITLE} onClose={onClose}>
      <QuestionCard
        title={TITLE}
        message="当前账号还没有登录密码。你可以现在去设置密码，也可以先切换到验证码登录。"
        answers={[
          { label: '验证码登录', onPress: onUseCodeLogin },
          { label: '去设置', onPress: onSetPassword, color: colors.primary, textColor: colors.onPrimary },
        ]}
        onVeilPress={onClose}
      />
    </DialogWindow>
  );
}
