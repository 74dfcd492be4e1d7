/*
 * Signs a learner in, registers them or lets them set a new password, all on one screen whose mode
 * picks the texts and the form. One form object carries the phone number and the notice through
 * every mode, while the object from useSignIn supplies the password, the code, the agreement and
 * their marks. The parts below get values and callbacks, so the mode changes only in LoginScreen.
 * RegisterScreen is the same screen started in register mode, with a step for the browser history
 * when it goes away.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { RouteProps } from '@/app/navigation';
import { usePageBack } from '@/app/screen/useBackLayer';
import { openContactSupportLink } from '@/app/supportLinks';
import { useAppTheme } from '@/app/theme/themes';
import { useUserStore } from '@/data/user/useUserStore';
import { dropPageBelowFromBrowserHistory } from '@/platform/back';
import { openInBrowser } from '@/platform/browser';
import { useShellColors } from '../colors';
import { AuthPage } from './AuthPage';
import { TextLink } from './authButtons';
import { PhoneField } from './PhoneField';
import { ForgotPasswordForm } from './ForgotPasswordForm';
import { type Mode, TEXTS } from './loginRules';
import { SignInForm } from './SignInForm';
import { UnsetPasswordDialog } from './UnsetPasswordDialog';
import { useAccountForm } from './useAccountForm';
import { useSignIn } from './useSignIn';

type LoginScreenProps = Pick<RouteProps<'Login' | 'Register'>, 'navigation'> & { isRegistration?: boolean };

/** Doesn't navigate after success: the navigators show other pages once a learner is signed in. */
export function LoginScreen({ navigation, isRegistration = false }: LoginScreenProps) {
  // Read on the first render only. The register page shows neither the tabs nor the link to the
  // forgotten password, so those can't lead out of its mode.
  const [mode, setMode] = useState<Mode>(isRegistration ? 'register' : 'password');
  // Matters only in forgot mode, where it chooses between the headings for a first password and
  // for a changed one.
  const [isFirstPassword, setIsFirstPassword] = useState(false);
  const form = useAccountForm(isRegistration);
  // Hooks have to run on every render, but useSignIn knows no forgot mode, so it gets 'password'
  // while ForgotPasswordForm is shown instead.
  const signIn = useSignIn(mode === 'forgot' ? 'password' : mode, form);
  usePageBack(() => setMode('password'), mode === 'forgot'); // else going back would leave the app

  // A tap on the tab that is already chosen returns early, so the marks and messages there stay. A
  // real change drops them first, because they concern fields of the mode being left.
  function handleSwitchMode(next: Mode): void {
    if (next === mode) return;
    signIn.forgetProblems();
    setMode(next);
  }

  // Any status but 'opened' leaves the learner on this page, so the notice has to tell them why
  // nothing happened.
  async function handleOpenContactHelper(): Promise<void> {
    const { status } = await openContactSupportLink(openInBrowser);
    if (status !== 'opened') form.tell('客服页面无法打开，请稍后再试。', 'error');
  }

  return (
    <AuthPage notice={form.notice} formHeight={mode === 'forgot' ? 675 : 538}>
      <Header mode={mode} title={mode === 'forgot' && isFirstPassword ? '设置登录密码' : TEXTS[mode].title} />
      {mode === 'password' || mode === 'code' ? <ModeTabs mode={mode} onChange={handleSwitchMode} /> : null}
      <PhoneField form={form} />
      {mode === 'forgot' ? (
        <ForgotPasswordForm form={form} onLeave={() => setMode('password')} />
      ) : (
        <SignInForm
          mode={mode}
          form={form}
          signIn={signIn}
          onForgot={() => {
            // An earlier visit through the dialog may have left this true, and the heading would
            // then speak of a first password.
            setIsFirstPassword(false);
            setMode('forgot');
          }}
        />
      )}
      <Footer
        mode={mode}
        onTurn={() => (isRegistration ? navigation.popTo('Login') : navigation.navigate('Register'))}
        onContact={handleOpenContactHelper}
      />
      <UnsetPasswordDialog
        visible={signIn.lacksPassword}
        onClose={signIn.closeDialog}
        onSetPassword={() => {
          // The account has no password to change, so the heading becomes 设置登录密码 instead of
          // 修改登录密码.
          setIsFirstPassword(true);
          handleSwitchMode('forgot');
        }}
        onUseCodeLogin={() => handleSwitchMode('code')}
      />
    </AuthPage>
  );
}

/**
 * Leaves the signing in to LoginScreen and only cares for the page below. Registered from Login:
 * that page is dropped from the browser history once this one unmounts. Gone back without signing
 * in: isLoggedIn is false and the history stays as it is.
 */
export function RegisterScreen({ navigation }: LoginScreenProps) {
  useEffect(() => {
    // Asked while this page is still in place, since at cleanup the navigator may already show
    // other pages. The login state is the opposite case: it is read at cleanup through getState,
    // as a value captured here would be out of date.
    const standsOnLogin = navigation.canGoBack();
    return () => {
      if (standsOnLogin && useUserStore.getState().isLoggedIn) dropPageBelowFromBrowserHistory();
    };
  }, [navigation]);
  return <LoginScreen navigation={navigation} isRegistration />;
}

/**
 * The title comes from the parent because forgot mode has two of them; the subtitle depends on the
 * mode alone.
 */
function Header({ mode, title }: { mode: Mode; title: string }) {
  const { login } = useAppTheme().custom.authLegacy;
  return (
    <View style={styles.header}>
      <Text role="heading" style={[styles.title, { color: login.title }]}>
        {title}
      </Text>
      <Text style={[styles.subtitle, { color: login.subtitle }]}>{TEXTS[mode].subtitle}</Text>
    </View>
  );
}

/**
 * Only the two modes that an existing account can choose between. `as const` keeps them as literal
 * types, so that onChange accepts them as a Mode.
 */
const TABS = [
  { mode: 'password', title: '密码登录' },
  { mode: 'code', title: '验证码登录' },
] as const;

/**
 * Keeps no choice of its own: the highlighted tab follows `mode`, and a tap only asks the parent
 * to change it.
 */
function ModeTabs({ mode, onChange }: { mode: Mode; onChange: (mode: Mode) => void }) {
  const { colors } = useAppTheme();
  const { signInTabs } = useShellColors();
  return (
    <View role="tablist" style={[styles.tabs, { backgroundColor: signInTabs.ground }]}>
      {TABS.map((tab) => {
        const isChosen = tab.mode === mode;
        return (
          <Pressable
            key={tab.mode}
            role="tab"
            aria-selected={isChosen}
            onPress={() => onChange(tab.mode)}
            style={[styles.tab, isChosen && { backgroundColor: signInTabs.chosen }]}
          >
            <Text style={[styles.tabTitle, { color: isChosen ? colors.onPrimary : colors.onSurfaceVariant }]}>
              {tab.title}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

type FooterProps = { mode: Mode; onTurn: () => void; onContact: () => void };

/**
 * In forgot mode the question and link are those of signing in, as TEXTS spreads the same base
 * there. The parent decides where onTurn leads: from Register it pops to Login rather than
 * stacking another page.
 */
function Footer({ mode, onTurn, onContact }: FooterProps) {
  const { login } = useAppTheme().custom.authLegacy;
  const text = [styles.footerText, { color: login.secondaryText }];
  return (
    <View style={styles.footer}>
      <Text style={text}>{TEXTS[mode].question}</Text>
      <TextLink onPress={onTurn}>{TEXTS[mode].link}</TextLink>
      <Text style={text}>·</Text>
      <TextLink onPress={onContact}>联系我们</TextLink>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 4, marginBottom: 20 },
  title: { fontSize: 26, lineHeight: 34, fontWeight: '700' },
  subtitle: { fontSize: 15, lineHeight: 20 },
  tabs: { flexDirection: 'row', padding: 4, marginBottom: 16, borderRadius: 16 },
  tab: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  tabTitle: { fontSize: 15, fontWeight: '600' },
  footer: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6, marginTop: 20 },
  footerText: { fontSize: 14, lineHeight: 20 },
});
