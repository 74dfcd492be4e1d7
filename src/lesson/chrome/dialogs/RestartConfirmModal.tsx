/*
 * Asks for confirmation before the lesson starts over, and leaves the reset itself to the caller's
 * `onConfirm`.
 */
import { StyleSheet } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { KEEP_LEARNING, useChromeColors } from '../colors';

/**
 * `onCancel` must leave the progress untouched, since it also runs when the window is closed
 * without a choice.
 */
type RestartConfirmModalProps = { visible: boolean; onCancel: () => void; onConfirm: () => void };

export function RestartConfirmModal({ visible, onCancel, onConfirm }: RestartConfirmModalProps) {
  const { colors } = useAppTheme();
  const { restart, restartVeil } = useChromeColors();
  // The button that keeps the progress comes first. `restart` supplies the colours of the other
  // one; its `onPress` and `style` follow the spread, so they take precedence over anything of
  // that name in it.
  return (
    <DialogWindow visible={visible} title="重新再来一遍？" onClose={onCancel}>
      <DialogCard veil={restartVeil} sideMargin={16} style={own.card}>
        <Label role="heading" style={[own.title, { color: colors.onSurface }]}>
          重新再来一遍？
        </Label>
        <Label style={[own.message, { color: colors.onSurfaceVariant }]}>您当前的练习进度将会被重置。</Label>
        <DialogButton label="继续当前学习" color={KEEP_LEARNING} onPress={onCancel} style={own.button} />
        <DialogButton label="确认从头再来" {...restart} onPress={onConfirm} style={own.button} />
      </DialogCard>
    </DialogWindow>
  );
}

const own = StyleSheet.create({
  card: { maxWidth: 360, padding: 24, gap: 12 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: 'bold', textAlign: 'center' },
  message: { fontSize: 15, lineHeight: 22, textAlign: 'center', marginBottom: 8 },
  button: { minHeight: 48 },
});
