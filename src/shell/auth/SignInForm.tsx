/*
 * Asks for a password or a code, depending on the mode, and for consent to the legal pages. The
 * fields and the checkbox hold no input themselves: signIn supplies their values and takes each
 * change. Submitting from the keyboard and pressing the main button both end in
 * signIn.handleLogin, so the two ways behave alike.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { CODE_LENGTH } from '@/app/values/smsCode';
import { type LegalPageName, legalPages } from '../legalPages';
import { MainButton, TextLink } from './authButtons';
import { CodeField, PasswordField } from '@/dialogs/accountFields';
import { AGREEMENT_MISSING, type SignInMode, TEXTS } from './loginRules';
import type { AccountForm } from './useAccountForm';
import type { useSignIn } from './useSignIn';

type SignInFormProps = {
  /**
   * Excludes 'forgot', which has its own form; everything but 'password' therefore means a code.
   */
  mode: SignInMode;
  form: AccountForm;
  /**
   * Passed in rather than created here, because the parent also needs it for the dialog and for
   * changing modes.
   */
  signIn: ReturnType<typeof useSignIn>;
  onForgot: () => void;
};

/**
 * Both fields take the same ref, form.nextField, so the form needn't know which of them is shown.
 * Registration has no link to the forgotten password, as it asks for none.
 */
export function SignInForm({ mode, form, signIn, onForgot }: SignInFormProps) {
  return (
    <>
      {mode === 'password' ? (
        <PasswordField
          ref={form.nextField}
          label="登录密码"
          placeholder="输入登录密码"
          autoComplete="current-password"
          value={signIn.password}
          mark={signIn.marks.password}
          onChangeText={signIn.enterPassword}
          onSubmitEditing={signIn.handleLogin}
        />
      ) : (
        <CodeField
          ref={form.nextField}
          placeholder={`${CODE_LENGTH}位验证码`}
          value={signIn.code}
          mark={signIn.marks.code}
          onChangeText={signIn.enterCode}
          onSubmitEditing={signIn.handleLogin}
          codeButton={signIn.codeButton}
        />
      )}
      {mode === 'register' ? null : (
        <View style={styles.forgot}>
          <TextLink onPress={onForgot}>忘了密码？</TextLink>
        </View>
      )}
      <MainButton mode={mode} form={form} onPress={signIn.handleLogin} />
      <Agreement
        lead={TEXTS[mode].agreement}
        isTicked={signIn.hasAgreed}
        isMissed={form.notice?.message === AGREEMENT_MISSING}
        onToggle={signIn.toggleAgreement}
      />
    </>
  );
}

/**
 * `lead` is the wording before the links, which differs for registration. `isMissed` says that the
 * notice is now about the missing consent.
 */
type AgreementProps = { lead: string; isTicked: boolean; isMissed: boolean; onToggle: () => void };

/**
 * checkSignIn reports a missing consent without naming a field, so the caller recognises it by
 * comparing the notice with AGREEMENT_MISSING. Both sides must keep using that constant, or the
 * box would no longer be marked.
 */
function Agreement({ lead, isTicked, isMissed, onToggle }: AgreementProps) {
  const { colors, custom } = useAppTheme();
  const { login } = custom.authLegacy;
  // One name or null, so two legal pages can't be open together. The page is mounted only while
  // its name is set.
  const [opened, setOpened] = useState<LegalPageName | null>(null);
  // Capitalised because JSX would take a lower-case name for a built-in element.
  const LegalPage = opened && legalPages[opened];
  const text = [styles.text, { color: login.secondaryText }];
  // The tick is tested first: a ticked box looks right even while the notice about it is still
  // shown.
  const borderColor = isTicked ? colors.success : isMissed ? login.error : colors.outline;
  return (
    <View style={styles.agreement}>
      <Pressable
        role="checkbox"
        aria-checked={isTicked}
        aria-label={`${lead}服务条款和隐私政策`}
        hitSlop={12}
        onPress={onToggle}
        style={[styles.box, { borderColor }]}
      >
        {isTicked ? <Icon name="check-bold" size={14} color={colors.success} /> : null}
      </Pressable>
      <View style={styles.terms}>
        <Text onPress={onToggle} style={text}>
          {lead}
        </Text>
        <TextLink onPress={() => setOpened('terms')}>服务条款</TextLink>
        <Text style={text}>和</Text>
        <TextLink onPress={() => setOpened('privacy')}>隐私政策</TextLink>
      </View>
      {LegalPage ? <LegalPage visible onClose={() => setOpened(null)} /> : null}
    </View>
  );
}

/**
 * The box is as high as one line of text, 20, so it lines up with the first line when the terms
 * wrap.
 */
const styles = StyleSheet.create({
  forgot: { alignItems: 'flex-end', marginBottom: 12 },
  agreement: { flexDirection: 'row', gap: 8, marginTop: 16 },
  box: { width: 20, height: 20, borderWidth: 1.5, borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
  terms: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, rowGap: 4 },
  text: { fontSize: 14, lineHeight: 20 },
});
