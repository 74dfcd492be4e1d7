/*
 * Provides the text link and the main button of the sign-in pages. Colors come from the theme, and
 * the main button takes its labels from TEXTS by mode and its busy state from the shared form.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import { Spinner } from '@/app/components/Spinner';
import { useAppTheme } from '@/app/theme/themes';
import { type Mode, TEXTS } from './loginRules';
import type { AccountForm } from './useAccountForm';

type TextLinkProps = { children: string; onPress: () => void };

/** A button by role, because browsers ignore the Enter key on links without an address. */
export function TextLink({ children, onPress }: TextLinkProps) {
  // With 12 added above and below, a line of 20 can be pressed over a height of 44. The sides get
  // only 4, since links stand close to other text.
  const { login } = useAppTheme().custom.authLegacy;
  return (
    <Pressable
      role="button"
      hitSlop={{ top: 12, bottom: 12, left: 4, right: 4 }}
      onPress={onPress}
      style={({ pressed }) => pressed && styles.pressed}
    >
      <Text style={[styles.link, { color: login.agreementLink }]}>{children}</Text>
    </Pressable>
  );
}

type MainButtonProps = { mode: Mode; form: AccountForm; onPress: () => void };

/**
 * While the form is busy the button is disabled, so a second press can't send the request again.
 * Busy styling wins over pressed styling, and the label changes too, for example from 登录 to
 * 登录中....
 */
export function MainButton({ mode, form: { isBusy }, onPress }: MainButtonProps) {
  const { colors } = useAppTheme();
  const { button, busyButton } = TEXTS[mode];
  return (
    <Pressable
      role="button"
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: colors.primary },
        isBusy ? styles.busy : pressed && styles.pressed,
      ]}
    >
      {isBusy ? <Spinner size={20} color={colors.onPrimary} /> : null}
      <Text style={[styles.buttonText, { color: colors.onPrimary }]}>{isBusy ? busyButton : button}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
  pressed: { opacity: 0.6 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    height: 52,
    borderRadius: 14,
  },
  busy: { opacity: 0.7 },
  buttonText: { fontSize: 17, fontWeight: '600' },
});
