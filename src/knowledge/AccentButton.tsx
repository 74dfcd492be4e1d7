/*
 * Draws a pressable button in one of two looks: filled with the accent colour or, when secondary,
 * only outlined in the theme's border colour. The same flag picks the ink of the text, so box and
 * ink have to change together.
 */
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { ACCENT } from './colors';
import { useKnowledgeLook } from './knowledgeLook';

type AccentButtonProps = {
  text: string;
  onPress: () => void;
  isSecondary?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function AccentButton({ text, onPress, isSecondary = false, disabled = false, style }: AccentButtonProps) {
  const { border, text: ink } = useKnowledgeLook();
  const look = isSecondary ? { borderWidth: 1, borderColor: border } : { backgroundColor: ACCENT };
  // The caller's style stands last in the list, after the size, the look and the half opacity of
  // the disabled state, so it can override them.
  return (
    <Pressable
      role="button"
      disabled={disabled}
      aria-disabled={disabled}
      onPress={onPress}
      style={whenPressed([styles.button, look, disabled && styles.disabled, style])}
    >
      <Label style={[styles.label, isSecondary ? ink : styles.onAccent]}>{text}</Label>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 44, paddingHorizontal: 20, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.5 },
  label: { fontSize: 15, fontWeight: '600' },
  onAccent: { color: ON_MAIN },
});
