/*
 * Provides two dialogs built on ConfirmCard: one asks for an SMS code, the other ends a finished
 * account deletion. Neither holds state: the code, its error, the countdown and the running action
 * come from the caller, and input goes back through callbacks. The first locks itself while a code
 * is being sent or checked; the second offers no way to dismiss it.
 */
import { Pressable, TextInput, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { useProfileStyles } from '../styles';
import { ConfirmCard } from './ConfirmCard';

type DeleteAccountVerifyModalProps = {
  visible: boolean;
  onDismiss: () => void;
  /** The phone number with its middle hidden, for display only. */
  phone: string;
  /**
   * Controlled by the caller: typed text goes to onChangeCode and stays in the field once this
   * value follows.
   */
  code: string;
  /**
   * An empty string means no error. Otherwise the field is marked invalid and the text appears
   * below it as an alert.
   */
  codeError: string;
  /** The seconds until another code can be requested. */
  countdown: number;
  isSendingCode: boolean;
  /**
   * Puts the spinner on the confirm button, whereas isSendingCode puts it on the send button.
   */
  isVerifying: boolean;
  onChangeCode: (text: string) => void;
  onSendCode: () => void;
  /**
   * Called by the confirm button and by the keyboard's submit key. The code isn't checked here
   * first, so the callback has to cope with an empty or incomplete one.
   */
  onConfirm: () => void;
  /**
   * This and the next three default to deleting the account. A caller with another purpose has to
   * pass its own, or the dialog warns of a deletion.
   */
  title?: string;
  description?: string;
  confirmText?: string;
  iconName?: IconName;
};

/** Asks for an SMS code before an important action, such as deleting the account. */
export function DeleteAccountVerifyModal({
  visible,
  onDismiss,
  isSendingCode,
  isVerifying,
  onConfirm,
  title = '注销账号风险提醒',
  description = '注销后将无法恢复当前账号数据，请先完成验证码校验。',
  confirmText = '验证并注销',
  iconName = 'alert-circle-outline',
  phone,
  code,
  codeError,
  countdown,
  onChangeCode,
  onSendCode,
}: DeleteAccountVerifyModalProps) {
  const { styles, look } = useProfileStyles();
  // Either action locks the code field, the send button and both buttons of ConfirmCard. The
  // countdown blocks the send button alone: at 42 it reads 42s 后可重发, and at 0 it can be pressed
  // again unless an action runs.
  const isBusy = isSendingCode || isVerifying;
  return (
    <ConfirmCard
      visible={visible}
      icon={{ name: iconName, colors: [look.logoutModalIconFrom, look.logoutModalIconFrom] }}
      title={title}
      description={description}
      onDismiss={onDismiss}
      confirm={{ label: confirmText, icon: 'shield-check-outline', onPress: onConfirm }}
      isConfirming={isVerifying}
      isBusy={isBusy}
    >
      <View style={styles.codeBlock}>
        <View style={styles.codePhone}>
          <Icon name="cellphone" size={18} color={look.accountLabel} />
          <Label style={styles.codePhoneText}>{phone || '未绑定手机号'}</Label>
        </View>
        <View style={styles.codeRow}>
          <TextInput
            aria-label="验证码"
            aria-invalid={codeError !== ''}
            placeholder="验证码"
            placeholderTextColor={look.textInputPlaceholder}
            allowFontScaling={false}
            autoCapitalize="none"
            autoComplete="one-time-code"
            autoCorrect={false}
            inputMode="numeric"
            editable={!isBusy}
            value={code}
            onChangeText={onChangeCode}
            blurOnSubmit={false} // the field keeps the focus: a refused code is typed again
            onSubmitEditing={onConfirm}
            style={[styles.input, styles.codeInput, codeError !== '' && styles.refused]}
          />
          <Pressable
            role="button"
            aria-busy={isSendingCode}
            disabled={isBusy || countdown > 0}
            onPress={onSendCode}
            style={({ pressed }) => [
              styles.button,
              styles.codeButton,
              (countdown > 0 || isSendingCode || pressed) && styles.busy,
            ]}
          >
            {isSendingCode ? (
              <Spinner size={20} color={look.saveText} />
            ) : (
              <Label style={styles.confirmText}>{countdown > 0 ? `${countdown}s 后可重发` : '发送验证码'}</Label>
            )}
          </Pressable>
        </View>
        {codeError ? (
          <Label role="alert" style={styles.errorText}>
            {codeError}
          </Label>
        ) : null}
      </View>
    </ConfirmCard>
  );
}

type DeleteAccountDoneModalProps = {
  visible: boolean;
  onConfirm: () => void;
  isConfirming: boolean;
};

/** The only button removes the deleted account's data from this device. */
export function DeleteAccountDoneModal({ visible, onConfirm, isConfirming }: DeleteAccountDoneModalProps) {
  const { look } = useProfileStyles();
  // Leaving out onDismiss removes the cancel button and makes closing the window do nothing.
  // isBusy is left out too, so ConfirmCard uses isConfirming for it. The same colour given twice
  // makes the icon's background plain.
  return (
    <ConfirmCard
      visible={visible}
      icon={{ name: 'check-circle-outline', colors: [look.logoutConfirmBg, look.logoutConfirmBg] }}
      title="注销已完成"
      description="账号已完成注销，点击下方按钮后将清空本地数据并退出当前登录状态。"
      confirm={{ label: '我知道了，退出并清空本地', icon: 'logout', onPress: onConfirm }}
      isConfirming={isConfirming}
    />
  );
}
