/*
 * Asks the learner to confirm leaving a practice. The dialog keeps no state of its own: `visible`
 * decides whether it shows, and its buttons only call the parent, which must then hide it or
 * navigate away. Closing the window counts as cancelling, so only the exit button leads to
 * `onConfirm`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useRoles } from '@/app/theme/themes';
import { styles } from '@/text/lessonStyles';
import { lessonColors } from '@/text/lessonStyles/colors';

type ExitConfirmModalProps = {
  visible: boolean;
  isDarkMode: boolean;
  /** Tells the learner whether the progress is saved. */
  note?: string;
  /**
   * Called by the "continue" button and also when the window itself asks to be closed.
   */
  onCancel: () => void;
  onConfirm: () => void;
};

/** Pressing "back" again closes this dialog, and the practice goes on. */
export function ExitConfirmModal({
  visible,
  isDarkMode,
  note = '当前进度将会保存',
  onCancel,
  onConfirm,
}: ExitConfirmModalProps) {
  // The card's ground comes from the app's theme, but the veil and the text colours come from
  // `lessonColors` by way of `isDarkMode`. The caller must pass the mode that the theme is in, or
  // dark text could land on a dark card.
  const { card } = useRoles();
  const colors = lessonColors[isDarkMode ? 'dark' : 'light'];
  return (
    <DialogWindow visible={visible} title="确定要退出吗？" onClose={onCancel}>
      <DialogCard veil={colors.modalOverlay} style={[styles.modalContent, { backgroundColor: card }]}>
        <Label role="heading" style={[styles.modalTitle, { color: colors.onSurface }]}>
          确定要退出吗？
        </Label>
        <Label style={[styles.modalSubtitle, { color: colors.onSurfaceVariant }]}>{note}</Label>
        <View style={styles.modalButtons}>
          <Pressable role="button" onPress={onCancel} style={whenPressed(styles.continueButton)}>
            <LinearGradient
              colors={[lessonColors.light.primary, lessonColors.light.tertiary]} // white can't be read on the dark theme's
              start={{ x: 0, y: 0 }}
              end={{ x: 1, y: 0 }}
              style={styles.mainButtonInner}
            >
              <Label style={styles.continueButtonText}>继续学习</Label>
            </LinearGradient>
          </Pressable>
          <Pressable
            role="button"
            onPress={onConfirm}
            style={whenPressed([
              styles.exitButton,
              isDarkMode && { backgroundColor: colors.surface, borderColor: colors.outline },
            ])}
          >
            <Label style={[styles.exitButtonText, { color: colors.onSurfaceVariant }]}>退出</Label>
          </Pressable>
        </View>
      </DialogCard>
    </DialogWindow>
  );
}
