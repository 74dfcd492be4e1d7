import type { ReactNode } from 'react';
import {
  Pressable,
  type AccessibilityRole,
  type AccessibilityState,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useAiTalkStyles } from './theme';

type PressProps = {
  /** The accessible name, where the text inside doesn't say it. */
  label?: string;
  role?: AccessibilityRole;
  state?: AccessibilityState;
  styles: StyleProp<ViewStyle>;
  hovered?: StyleProp<ViewStyle>;
  disabled?: boolean;
  hitSlop?: number;
  onPress(): unknown;
  children: ReactNode;
};

/** Every control of the conversations: it shows the press, and has a name and a role. */
export function Press({
  label,
  role = 'button',
  state,
  styles,
  hovered,
  disabled = false,
  hitSlop,
  onPress,
  children,
}: PressProps) {
  const { buttonPressed } = useAiTalkStyles();
  return (
    <Pressable
      accessibilityRole={role}
      accessibilityLabel={label}
      accessibilityState={{ ...state, disabled }}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      {...(role === 'button' ? { 'aria-pressed': state?.selected } : { 'aria-selected': state?.selected })}
      disabled={disabled}
      hitSlop={hitSlop}
      onPress={() => void onPress()}
      style={(now) => [
        styles,
        // Only browsers report `hovered`, and the type is React Native's.
        !disabled && (now as { hovered?: boolean }).hovered && hovered,
        now.pressed && (buttonPressed as ViewStyle),
      ]}
    >
      {children}
    </Pressable>
  );
}
