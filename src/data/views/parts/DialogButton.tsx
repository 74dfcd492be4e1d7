/*
 * Draws a dialog's button, either filled with a colour or merely outlined, with a spinner in place
 * of the text while busy. Being busy does not block presses; a caller that wants that has to pass
 * disabled as well.
 */
import { ActivityIndicator, Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { Label } from './Label';

type DialogButtonProps = {
  label: string;
  onPress: () => void;
  /** Fills the button; without one it has a mere outline. */
  color?: string;
  /**
   * Used only together with color; an outlined button takes its text colour from the theme.
   */
  textColor?: string;
  isBusy?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function DialogButton(props: DialogButtonProps) {
  const { label, onPress, color, textColor = '#FFFFFF', isBusy = false, disabled = false, style } = props;
  const { colors } = useAppTheme();
  // An empty color string counts as none and gives the outline.
  const look = color ? { backgroundColor: color } : { borderWidth: 1, borderColor: colors.outlineVariant };
  // The aria-label keeps the button's name while the spinner replaces the text. The caller's style
  // comes last and so wins over the dimmed looks.
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={isBusy}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.button, look, pressed && styles.pressed, disabled && styles.disabled, style]}
    >
      {isBusy ? (
        <ActivityIndicator size={20} color={color ? textColor : colors.onSurface} />
      ) : (
        <Label numberOfLines={1} style={[styles.label, { color: color ? textColor : colors.onSurface }]}>
          {label}
        </Label>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: shape.button,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.5 },
  label: { fontSize: 15, lineHeight: 20, fontWeight: '600' },
});
