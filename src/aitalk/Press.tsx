/*
 * Wraps React Native's Pressable so that a button's state reaches both screen readers on phones
 * and, through the aria attributes, browsers. The hover and pressed styles are laid over the base
 * style, in that order, so the pressed one wins.
 */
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
  /** The accessible name, for a button without text. */
  label?: string;
  role?: AccessibilityRole;
  /**
   * `selected` becomes `aria-pressed` for a button but `aria-selected` for other roles, such as a
   * tab. A `disabled` in here is overruled by the prop of that name.
   */
  state?: AccessibilityState;
  styles: StyleProp<ViewStyle>;
  hovered?: StyleProp<ViewStyle>;
  disabled?: boolean;
  hitSlop?: number;
  /**
   * A returned promise is dropped, so the handler must deal with its own failures.
   */
  onPress(): unknown;
  children: ReactNode;
};

/** The button of all AI talk screens. */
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
        // React Native's type lacks `hovered`, which React Native Web passes.
        !disabled && (now as { hovered?: boolean }).hovered && hovered,
        now.pressed && (buttonPressed as ViewStyle),
      ]}
    >
      {children}
    </Pressable>
  );
}
