/*
 * Shows a consent card below the app's logo, or in their place the legal page that the learner
 * opens from one of the card's links. A single state, the name of the opened page, decides between
 * them, and closing a legal page brings the card back. Agreeing is passed to the parent through
 * onAgree and declining calls page.leave; the answer itself isn't stored here.
 */
import { useEffect, useState } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from 'react-native-paper';
import logo from '../../assets/images/logo.webp';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useAppTheme } from '@/app/theme/themes';
import { page } from '@/platform/page';
import { type LegalPageName, legalPages } from './legalPages';

type InitialPrivacyConsentModalProps = { visible: boolean; onAgree: () => void };

/** Shown in place of the app until the learner has agreed to the terms. */
export function InitialPrivacyConsentModal({ visible, onAgree }: InitialPrivacyConsentModalProps) {
  const { colors } = useAppTheme();
  // Null stands for the card, and a name for the legal page shown instead of it.
  const [opened, setOpened] = useState<LegalPageName | null>(null);
  const { top, right, bottom, left } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  useEffect(() => {
    // Loads in advance what the learner may open next. If that fails, the pages are loaded when they open.
    import('@/dialogs/LegalPages').catch(() => {});
    import('./auth/LoginScreen').catch(() => {});
  }, []);
  // Has to come after the hooks, which React needs to run in the same order on each render.
  // Loading in advance therefore starts on mounting, even while visible is false.
  if (!visible) return null;
  const LegalPage = opened && legalPages[opened];
  if (LegalPage) return <LegalPage visible onClose={() => setOpened(null)} />;
  return (
    <ScrollView
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={[
        styles.page,
        { paddingTop: top + 20, paddingBottom: bottom + 20, paddingLeft: left + 20, paddingRight: right + 20 },
      ]}
    >
      <Image source={logo} style={styles.logo} />
      <Card onAgree={onAgree} onOpen={setOpened} />
    </ScrollView>
  );
}

type CardProps = { onAgree: () => void; onOpen: (name: LegalPageName) => void };

/**
 * Keeps no state of its own: onOpen is the parent's setOpened and receives the name of the pressed
 * link.
 */
function Card({ onAgree, onOpen }: CardProps) {
  const { colors, custom } = useAppTheme();
  const linkColor = custom.authLegacy.login.agreementLink; // the sign-in page has the same links in this colour
  // Text nested in the notice flows with its sentence and wraps like the other words.
  const link = (name: LegalPageName, title: string) => (
    <Text role="link" onPress={() => onOpen(name)} style={[styles.link, { color: linkColor }]}>
      {title}
    </Text>
  );
  return (
    <View
      role="dialog"
      aria-label="服务协议与隐私政策"
      style={[styles.card, custom.componentShadows.modal, { backgroundColor: colors.surface }]}
    >
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        服务协议与隐私政策
      </Text>
      <Text style={[styles.notice, { color: colors.onSurfaceVariant }]}>
        感谢您使用Lexivo。在您使用本软件过程中，我们可能会对您的部分个人信息进行收集、使用和共享。请您仔细阅读
        {link('terms', '《服务协议》')}与{link('privacy', '《隐私政策》')}
        ，并确定完全了解我们对您个人信息的处理规则。点击“同意”后，应用才会开始进行登录恢复、同步、埋点统计等与用户信息相关的处理；如不同意，将退出当前应用。
      </Text>
      <View style={styles.buttons}>
        <Button
          mode="outlined"
          textColor={linkColor}
          onPress={page.leave}
          style={styles.button}
          contentStyle={styles.buttonContent}
        >
          不同意
        </Button>
        <Button mode="contained" onPress={onAgree} style={styles.button} contentStyle={styles.buttonContent}>
          同意
        </Button>
      </View>
    </View>
  );
}

/**
 * The page has flexGrow instead of a fixed height, so the card is centred in a tall window and can
 * be scrolled in a low one. Both buttons have flex 1 and share the row equally.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  logo: { width: 96, height: 96, marginBottom: 20 },
  card: { width: '100%', maxWidth: 360, padding: 24, borderRadius: 24 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '600', textAlign: 'center' },
  notice: { marginTop: 16, fontSize: 15, lineHeight: 25 },
  link: { fontWeight: '700' },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 24 },
  button: { flex: 1, borderRadius: 14 },
  buttonContent: { height: 46 },
});
