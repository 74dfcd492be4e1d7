/*
 * Asks whether the selected books shall be removed. The dialog holds no state of its own: the
 * parent decides through visible and confirmLoading, and learns of the answer through onCancel and
 * onConfirm. While confirmLoading is true both buttons are disabled and closing is ignored, so the
 * dialog stays until the parent changes its props.
 */
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { DialogWindow } from '@/app/components/DialogWindow';

type DeleteConfirmModalProps = {
  visible: boolean;
  /**
   * 1 has a sentence of its own; any other number goes into the general one as it is.
   */
  selectedCount: number;
  onCancel: () => void;
  onConfirm: () => void;
  /** The books are being removed: there is no way back any more. */
  confirmLoading?: boolean;
};

/**
 * Serves twice, as the window's title and as the heading on the card.
 */
const TITLE = '确认移除';

export function DeleteConfirmModal(props: DeleteConfirmModalProps) {
  // The default makes confirmLoading a plain boolean for disabled and aria-busy.
  const { visible, selectedCount, onCancel, onConfirm, confirmLoading = false } = props;
  const { colors, dark } = useAppTheme();
  // Asks for insets of at least 12, to which the window adds 12 more: an inset of 12 becomes a
  // padding of 24.
  const { top, bottom } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  // The || calls onCancel only when nothing is being removed. Disabled buttons alone would not be
  // enough, since onClose reaches the parent without them.
  return (
    <DialogWindow visible={visible} title={TITLE} onClose={() => confirmLoading || onCancel()}>
      <View style={[styles.window, { paddingTop: top + 12, paddingBottom: bottom + 12 }]}>
        <View style={[styles.card, { backgroundColor: dark ? '#1F2230' : '#FFFFFF' }]}>
          <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
            {TITLE}
          </Label>
          <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>
            {selectedCount === 1 ? '确定移除这 1 本书吗？' : `确定移除选中的 ${selectedCount} 本书吗？`}
          </Label>
          <View style={styles.buttons}>
            <Pressable
              role="button"
              disabled={confirmLoading}
              onPress={onCancel}
              style={({ pressed }) => [
                styles.button,
                styles.cancel,
                { borderColor: colors.outlineVariant },
                pressed && styles.pressed,
                confirmLoading && styles.waiting,
              ]}
            >
              <Label style={[styles.buttonText, { color: colors.onSurface }]}>取消</Label>
            </Pressable>
            <Pressable
              role="button"
              aria-busy={confirmLoading}
              disabled={confirmLoading}
              onPress={onConfirm}
              style={({ pressed }) => [
                styles.button,
                confirmLoading ? styles.removing : styles.remove,
                pressed && styles.pressed,
              ]}
            >
              {confirmLoading ? <ActivityIndicator size="small" color="#FFFFFF" /> : null}
              <Label style={[styles.buttonText, styles.removeText]}>{confirmLoading ? '移除中' : '移除'}</Label>
            </Pressable>
          </View>
        </View>
      </View>
    </DialogWindow>
  );
}

/**
 * The card fills the window less 20 on either side, up to 360: a window 320 wide gives 280, one
 * 800 wide gives 360. Both buttons have flex 1 and so share the row equally, whatever their texts;
 * the spinner and the longer text while removing don't shift them.
 */
const styles = StyleSheet.create({
  window: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 20,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  card: { width: '100%', maxWidth: 360, padding: 20, borderRadius: shape.card },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  text: { marginTop: 8, fontSize: 14, lineHeight: 22 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 20 },
  button: {
    flex: 1,
    height: 42,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: shape.button,
  },
  cancel: { borderWidth: 1 },
  remove: { backgroundColor: '#FB2C36' },
  removing: { backgroundColor: '#F43F5E' },
  pressed: { opacity: 0.82 },
  waiting: { opacity: 0.6 },
  buttonText: { fontSize: 15, lineHeight: 20, fontWeight: '600' },
  removeText: { color: '#FFFFFF' },
});
