import { type ComponentRef, type ReactNode, type Ref, type RefObject, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { PASSWORD_RULE, PASSWORD_RULE_HINT } from '@/app/values/newPassword';

export type Input = ComponentRef<typeof TextInput>;

type FieldProps = TextInputProps & {
  ref?: Ref<Input>;
  label: string;
  icon: IconName;
  /** The error below the field, or "". */
  mark: string;
  /** A button inside the field's box, after the text. */
  control?: ReactNode;
  /** A button to the right of the field's box. */
  button?: ReactNode;
  /** A hint below the field, shown while there is no error. */
  hint?: ReactNode;
};

export function Field({ ref, label, icon, mark, control, button, hint, ...input }: FieldProps) {
  const { colors, custom } = useAppTheme();
  const look = custom.authLegacy.login;
  const [hasFocus, setHasFocus] = useState(false);
  const borderColor = mark ? look.error : hasFocus ? look.primary : look.inputBorder;
  return (
    <View>
      <Text aria-hidden style={[styles.label, { color: colors.onSurface }]}>
        {label}
      </Text>
      <View style={styles.row}>
        <View style={[styles.box, { borderColor, backgroundColor: look.cardBg }]}>
          <Icon name={icon} size={20} color={look.inputIcon} />
          <TextInput
            ref={ref}
            aria-label={label}
            aria-invalid={mark !== ''}
            allowFontScaling={false}
            autoCapitalize="none"
            autoCorrect={false}
            spellCheck={false}
            placeholderTextColor={look.secondaryText}
            onFocus={() => setHasFocus(true)}
            onBlur={() => setHasFocus(false)}
            blurOnSubmit={!input.onSubmitEditing} // the field keeps the focus: what was refused is typed again
            {...input}
            style={[styles.input, { color: colors.onSurface }]}
          />
          {control}
        </View>
        {button}
      </View>
      {mark ? (
        <Text role="alert" style={[styles.mark, { color: colors.error }]}>
          {mark}
        </Text>
      ) : (
        (hint ?? <View style={styles.gap} />)
      )}
    </View>
  );
}

type PasswordFieldProps = Omit<FieldProps, 'control' | 'icon' | 'ref'> & { ref?: RefObject<Input | null> };

export function PasswordField({ ref, ...props }: PasswordFieldProps) {
  const { login } = useAppTheme().custom.authLegacy;
  const [isVisible, setIsVisible] = useState(false);
  const own = useRef<Input>(null);
  const input = ref ?? own;
  function toggle(): void {
    setIsVisible(!isVisible);
    // Pressing the eye button took the focus from the field and closed the keyboard.
    requestAnimationFrame(() => input.current?.focus());
  }
  return (
    <Field
      {...props}
      ref={input}
      icon="lock-outline"
      secureTextEntry={!isVisible}
      importantForAutofill="no"
      control={
        <Pressable role="button" aria-label={isVisible ? '隐藏密码' : '显示密码'} onPress={toggle} style={styles.eye}>
          <Icon name={isVisible ? 'eye-outline' : 'eye-off-outline'} size={20} color={login.secondaryText} />
        </Pressable>
      }
    />
  );
}

export type CodeButton = { label: string; isDisabled: boolean; press: () => void };

type CodeFieldProps = Pick<
  FieldProps,
  'ref' | 'value' | 'placeholder' | 'mark' | 'onChangeText' | 'onSubmitEditing'
> & {
  codeButton: CodeButton;
};

export function CodeField({ codeButton, ...props }: CodeFieldProps) {
  const { colors, custom } = useAppTheme();
  const { login } = custom.authLegacy;
  const { label, isDisabled, press } = codeButton;
  const [ground, border, text] = isDisabled
    ? [login.inputBg, login.inputBorder, login.secondaryText]
    : [colors.primaryContainer, colors.primaryContainer, colors.onPrimaryContainer];
  return (
    <Field
      {...props}
      label="验证码"
      icon="shield-check-outline"
      inputMode="numeric"
      autoComplete="one-time-code"
      button={
        <Pressable
          role="button"
          disabled={isDisabled}
          onPress={press}
          style={({ pressed }) => [
            styles.codeButton,
            { backgroundColor: ground, borderColor: border },
            pressed && styles.pressed,
          ]}
        >
          <Text style={[styles.codeButtonText, { color: text }]}>{label}</Text>
        </Pressable>
      }
    />
  );
}

type PasswordHintProps = {
  password: string;
  text?: string;
  /** The hint's colour for a weak password. Use `error` if the form shows no other message about it. */
  weak?: 'warning' | 'error';
};

/** The hint's colour shows whether the password is good enough. */
export function PasswordHint({ password, text = PASSWORD_RULE_HINT, weak = 'warning' }: PasswordHintProps) {
  const { colors } = useAppTheme();
  const color = !password ? colors.onSurfaceVariant : colors[PASSWORD_RULE.test(password) ? 'success' : weak];
  return <Text style={[styles.hint, { color }]}>{text}</Text>;
}

const styles = StyleSheet.create({
  hint: { paddingTop: 4, paddingBottom: 14, fontSize: 13, lineHeight: 18 }, // closer to its own field than to the next
  label: { marginBottom: 6, fontSize: 14, lineHeight: 20, fontWeight: '500' },
  row: { flexDirection: 'row', gap: 10 },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    height: 52,
    paddingLeft: 14,
    borderWidth: 1.5,
    borderRadius: 14,
  },
  // Browsers would draw a second outline: the box around the input already shows the focus.
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingHorizontal: 10,
    fontSize: 16,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  eye: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  gap: { height: 26 }, // as high as an error or a hint, so that the form doesn't move when one appears
  mark: { paddingTop: 3, paddingBottom: 5, fontSize: 13, lineHeight: 18 },
  codeButton: {
    minWidth: 108,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderRadius: 14,
  },
  codeButtonText: { fontSize: 15, fontWeight: '600', fontVariant: ['tabular-nums'] },
  pressed: { opacity: 0.6 },
});
