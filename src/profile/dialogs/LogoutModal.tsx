import { ALERT_TEXTS, BUTTON_TEXTS } from '../centre/profileTexts';
import { useProfileStyles } from '../styles';
import { ConfirmCard } from './ConfirmCard';

type LogoutModalProps = { visible: boolean; onDismiss: () => void; onConfirm: () => void; isLoggingOut: boolean };

export function LogoutModal({ visible, onDismiss, onConfirm, isLoggingOut }: LogoutModalProps) {
  const { look } = useProfileStyles();
  return (
    <ConfirmCard
      visible={visible}
      icon={{ name: 'logout', colors: [look.logoutModalIconFrom, look.logoutModalIconTo] }}
      title={ALERT_TEXTS.LOGOUT_TITLE}
      description="确定要退出当前账号吗？退出后需要重新登录才能使用完整功能。"
      onDismiss={onDismiss}
      confirm={{ label: BUTTON_TEXTS.CONFIRM_LOGOUT, icon: 'logout', onPress: onConfirm }}
      isConfirming={isLoggingOut}
    />
  );
}
