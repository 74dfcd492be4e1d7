/*
 * Lays a question with two answers over the view it is placed in. It opens no window of its own
 * but fills its parent, so it belongs inside the dialog's layer and after the content it covers.
 * It keeps no state: the owner removes it after either answer. It does not listen for going back
 * either; DialogLayer takes closeAbove for that.
 */
import { StyleSheet, View } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { DialogButton } from './DialogButton';
import { Veil } from './DialogLayer';
import { Label } from './Label';

type ConfirmationProps = { title: string; message: string; onCancel: () => void; onConfirm: () => void };

/** A last question over an open dialog. */
export function Confirmation({ title, message, onCancel, onConfirm }: ConfirmationProps) {
  const { colors } = useAppTheme();
  // The veil comes before the card, so it lies beneath it: taps beside the card cancel, and none
  // reach the dialog below.
  return (
    <View style={[StyleSheet.absoluteFill, styles.centre]}>
      <Veil color="rgba(0, 0, 0, 0.5)" onPress={onCancel} />
      <View role="alertdialog" aria-label={title} style={[styles.card, { backgroundColor: colors.surface }]}>
        <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Label>
        <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>{message}</Label>
        <View style={styles.buttons}>
          <DialogButton label="取消" onPress={onCancel} style={styles.half} />
          <DialogButton
            label="确定"
            onPress={onConfirm}
            color={colors.error}
            textColor={colors.onError}
            style={styles.half}
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  card: { width: '100%', maxWidth: 320, padding: 20, gap: 12, borderRadius: shape.modal },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  text: { fontSize: 15, lineHeight: 23 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 6 },
  half: { flex: 1 },
});
