/*
 * Draws a dialog's button, filled if it has a `color` and outlined otherwise. A busy button takes
 * no presses and shows a spinner before its label, in the same ink. The caller's `style` comes
 * last and so can override the rest.
 */
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { Label } from './Label';
import { Spinner } from './Spinner';

export type DialogButtonProps = {
  label: string;
  /** Says what this button is for, where several buttons have the same label. */
  accessibleName?: string;
  onPress: () => void;
  /** Without a fill colour, the button has only an outline. */
  color?: string;
  /**
   * Has an effect only together with `color`; an outlined button takes its ink from the theme.
   */
  textColor?: string;
  /**
   * Blocks presses as `disabled` does, but without dimming, so that the spinner stays clear.
   */
  isBusy?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function DialogButton(props: DialogButtonProps) {
  const { label, accessibleName = label, onPress, color, textColor = ON_MAIN } = props;
  const { isBusy = false, disabled = false, style } = props;
  const { colors } = useAppTheme();
  const ink = color ? textColor : colors.onSurface;
  // The outline adds a border of 1, while a filled button has none.
  const look = color ? { backgroundColor: color } : { borderWidth: 1, borderColor: colors.outlineVariant };
  return (
    <Pressable
      role="button"
      aria-label={accessibleName}
      aria-busy={isBusy}
      disabled={disabled || isBusy}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        look,
        pressed && styles.pressed,
        disabled && !isBusy && styles.disabled,
        style,
      ]}
    >
      {isBusy ? <Spinner size={18} color={ink} /> : null}
      <Label numberOfLines={1} style={[styles.label, { color: ink }]}>
        {label}
      </Label>
    </Pressable>
  );
}

/**
 * `minHeight` lets the button grow with larger text, and `flexShrink` lets a long label be cut off
 * within the row instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: shape.button,
  },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.5 },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '600' },
});
