/*
 * Draws a question card with an optional icon, a title, a description, extra content and one or
 * two buttons. It keeps no state of its own: the caller decides when it is visible and which
 * action is running. The window, the veil and the cancel button close through one function, which
 * is blocked while an action runs.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { BUTTON_TEXTS } from '../centre/profileTexts';
import { VEILS } from '../colors';
import { useProfileStyles } from '../styles';

type ConfirmCardProps = {
  visible: boolean;
  title: string;
  /**
   * Shown in a polite live region, so a screen reader can announce a description that changes
   * while the dialog is open.
   */
  description: ReactNode;
  icon?: { name: IconName; colors: readonly [string, string] };
  /**
   * Placed between the description and the buttons, for example a field for a code.
   */
  children?: ReactNode;
  /** Without `onDismiss`, the dialog can only be confirmed. */
  onDismiss?: () => void;
  /**
   * The label also names the button for screen readers while the spinner replaces the visible
   * text.
   */
  confirm: { label: string; icon?: IconName; onPress: () => void };
  /** The confirmed action is running. */
  isConfirming: boolean;
  /** Any action is running, such as sending a code: the dialog can't be used meanwhile. */
  isBusy?: boolean;
};

/** Asks for confirmation before an important action. The dialog stays open while the action runs. */
export function ConfirmCard(props: ConfirmCardProps) {
  const { visible, title, description, icon, children, onDismiss, confirm, isConfirming } = props;
  // Falls back to isConfirming only when isBusy is left out. A caller that passes it must include
  // the confirming state, as in isSendingCode || isVerifying, since a plain false would leave the
  // buttons usable during the action.
  const { isBusy = isConfirming } = props;
  const { styles, look } = useProfileStyles();
  // Without onDismiss this does nothing, so neither the window nor the veil closes the dialog, and
  // no cancel button is drawn.
  const dismiss = () => {
    if (!isBusy) onDismiss?.();
  };
  // While a code is being sent, isBusy is true and isConfirming is false: both buttons are dimmed
  // and disabled, but the confirm button keeps its label instead of the spinner.
  return (
    <DialogWindow visible={visible} title={title} onClose={dismiss}>
      <DialogCard veil={VEILS.question} sideMargin={16} onVeilPress={dismiss} style={styles.question}>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.questionContent}>
          {icon ? (
            <LinearGradient colors={icon.colors} style={styles.questionIcon}>
              <Icon name={icon.name} size={32} color={look.logoutModalIcon} />
            </LinearGradient>
          ) : null}
          <Label role="heading" style={styles.questionTitle}>
            {title}
          </Label>
          <Label aria-live="polite" style={styles.questionText}>
            {description}
          </Label>
          {children}
          <View style={styles.buttons}>
            {onDismiss ? (
              <Pressable
                role="button"
                disabled={isBusy}
                onPress={dismiss}
                style={({ pressed }) => [styles.button, styles.cancel, (isBusy || pressed) && styles.busy]}
              >
                <Label style={styles.cancelText}>{BUTTON_TEXTS.CANCEL}</Label>
              </Pressable>
            ) : null}
            <Pressable
              role="button"
              aria-label={confirm.label}
              aria-busy={isConfirming}
              disabled={isBusy}
              onPress={confirm.onPress}
              style={({ pressed }) => [styles.button, styles.confirm, (isBusy || pressed) && styles.busy]}
            >
              {isConfirming ? (
                <Spinner size={20} color={look.logoutConfirmText} />
              ) : (
                <>
                  {confirm.icon ? <Icon name={confirm.icon} size={18} color={look.logoutConfirmText} /> : null}
                  <Label style={styles.confirmText}>{confirm.label}</Label>
                </>
              )}
            </Pressable>
          </View>
        </ScrollView>
      </DialogCard>
    </DialogWindow>
  );
}
