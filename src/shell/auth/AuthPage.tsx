/*
 * Lays out a sign-in page around the form passed as children. From the page's height and the
 * form's approximate height, useHead works out what fits above the form: the picture, or else the
 * app's name, which gives way to a notice if room is short. A desktop window shows the picture and
 * the slogan in a column of their own instead. Nothing is stored, so the layout follows the
 * window, the form and the notice on each render.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import learning from '../../../assets/images/learning.webp';
import logo from '../../../assets/images/logo.webp';
import { Icon } from '@/app/components/Icon';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useAppTheme } from '@/app/theme/themes';
import { useFreeHeight } from '@/app/screen/useWindow';
import { useKeyboardHeight } from '@/platform/keyboard';
import { SLOGAN } from './slogan';
import type { Notice } from './useAccountForm';
import { useWidthClass } from './useWidthClass';

type AuthPageProps = {
  notice: Notice | null;
  /** The form's approximate height. */
  formHeight: number;
  children: ReactNode;
};

/** The notice's distance from the top, as a share of the page's height. */
const NOTICE_TOP = 0.08;
/**
 * Limits for the picture above the form: with less room than the smallest it is left out, and
 * beyond the largest it stops growing.
 */
const PICTURE = { smallest: 170, largest: 240 };

function useHead(formHeight: number) {
  const { isDesktop } = useWidthClass();
  const pageHeight = useFreeHeight();
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 20, minimumBottomInset: 20 });
  // What remains above the form. On a page of 800 with insets of 20 and 20, a form of 500 leaves
  // 260, so the picture gets 240. A form of 640 leaves 120, which is too little for a picture and
  // makes the page tight.
  const room = pageHeight - insets.top - insets.bottom - formHeight;
  // On a desktop the picture belongs to Welcome. The limit of 200 in isTight matters only there,
  // since a narrower page without a picture has less than 170 anyway.
  const hasPicture = !isDesktop && room >= PICTURE.smallest;
  // The notice starts 8% down the page but never inside the top inset: with an inset of 20, a page
  // of 800 gives 64, and one of 200 gives 20 instead of 16.
  return {
    insets,
    isDesktop,
    pictureHeight: hasPicture ? Math.min(room, PICTURE.largest) : 0,
    /** With so little room, a notice takes the place of the app's name. */
    isTight: !hasPicture && room < 200,
    noticeTop: Math.max(insets.top, pageHeight * NOTICE_TOP),
  };
}

export function AuthPage({ notice, formHeight, children }: AuthPageProps) {
  const { login } = useAppTheme().custom.authLegacy;
  const keyboardHeight = useKeyboardHeight();
  const { insets, isDesktop, pictureHeight, isTight, noticeTop } = useHead(formHeight);
  const isNameCovered = isTight && notice !== null;
  // On a tight page the notice stands in the normal flow above the form and brings its own
  // distance from the top, so the content adds none. On a roomy page it floats over the content
  // and moves nothing.
  const padding = {
    paddingTop: isNameCovered ? 0 : isTight ? noticeTop : insets.top,
    paddingBottom: insets.bottom,
    paddingLeft: insets.left + 24,
    paddingRight: insets.right + 24,
  };
  // The keyboard's height as padding shortens the scrolling area, so the whole form can still be
  // scrolled into view.
  return (
    <View style={[styles.page, { backgroundColor: login.pageBg, paddingBottom: keyboardHeight }]}>
      {isDesktop ? <Welcome /> : null}
      <View style={styles.side}>
        {isDesktop ? null : <LinearGradient colors={[login.topMid, login.pageBg]} style={styles.glow} />}
        {notice ? (
          <View style={[styles.noticeLayer, isTight ? null : styles.floating, { paddingTop: noticeTop }]}>
            <NoticeBanner {...notice} />
          </View>
        ) : null}
        <ScrollView
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, isTight ? null : styles.centred, padding]}
        >
          <View style={styles.column}>
            {pictureHeight ? (
              <Image source={learning} resizeMode="contain" style={[styles.headPicture, { height: pictureHeight }]} />
            ) : null}
            {pictureHeight || isNameCovered ? null : <Brand />}
            {children}
          </View>
        </ScrollView>
      </View>
    </View>
  );
}

/**
 * Takes the picture's place above the form, so a desktop shows it too, beside Welcome.
 */
function Brand() {
  const { login } = useAppTheme().custom.authLegacy;
  return (
    <View style={styles.brand}>
      <Image source={logo} style={styles.logo} />
      <Text style={[styles.name, { color: login.title }]}>Lexivo</Text>
    </View>
  );
}

function Welcome() {
  const { login } = useAppTheme().custom.authLegacy;
  return (
    <LinearGradient colors={[login.topFrom, login.topMid]} style={[styles.side, styles.welcome]}>
      <Image source={learning} resizeMode="contain" style={styles.picture} />
      <Text style={[styles.slogan, { color: login.title }]}>{SLOGAN}</Text>
    </LinearGradient>
  );
}

/**
 * ground and text are names of theme colours, looked up on rendering, so that the banner follows
 * the current theme.
 */
const NOTICES = {
  success: { icon: 'check-circle', ground: 'successContainer', text: 'onSuccessContainer' },
  error: { icon: 'alert-circle', ground: 'errorContainer', text: 'onErrorContainer' },
  waiting: { icon: 'timer-sand', ground: 'infoContainer', text: 'onInfoContainer' },
} as const;

function NoticeBanner({ message, type }: Notice) {
  const { colors } = useAppTheme();
  const { icon, ground, text } = NOTICES[type];
  return (
    <View role="alert" style={[styles.notice, { backgroundColor: colors[ground] }]}>
      <Icon name={icon} size={20} color={colors[text]} />
      <Text style={[styles.noticeText, { color: colors[text] }]}>{message}</Text>
    </View>
  );
}

/**
 * The notice layer lets touches through, because it may float over the form. The column and the
 * notice have the same maximum width of 420, which keeps their edges in line.
 */
const styles = StyleSheet.create({
  page: { flex: 1, flexDirection: 'row' },
  side: { flex: 1, minWidth: 0 },
  glow: { position: 'absolute', top: 0, left: 0, right: 0, height: 280 },
  content: { flexGrow: 1, alignItems: 'center' },
  centred: { justifyContent: 'center' },
  column: { width: '100%', maxWidth: 420 },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 44, marginBottom: 12 },
  headPicture: { width: '100%', marginBottom: 16 },
  logo: { width: 40, height: 40 },
  name: { fontFamily: 'Fredoka-Regular', fontSize: 24, lineHeight: 30 },
  welcome: { alignItems: 'center', justifyContent: 'center', gap: 24 },
  picture: { width: '84%', maxWidth: 560, height: 'auto', aspectRatio: 4 / 3 },
  slogan: { fontSize: 26, lineHeight: 36, fontWeight: '700' },
  noticeLayer: { alignItems: 'center', paddingHorizontal: 24, paddingBottom: 12, pointerEvents: 'none' },
  floating: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    width: '100%',
    maxWidth: 420,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 14,
    boxShadow: '0 4px 16px rgba(17, 24, 39, 0.14)',
  },
  noticeText: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '500' },
});
