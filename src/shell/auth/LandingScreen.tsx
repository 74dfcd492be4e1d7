/*
 * Draws a landing page: a gradient and decoration behind a scrolling column with a header, a
 * title, a start button and some selling points. The header's button and the large one share one
 * function, which leads to Login. Each part reads its colours from the theme's landing palette
 * itself, so only the header needs a prop. Widths and text sizes depend on whether the window
 * counts as mobile, desktop or something between.
 */
import { useIsFocused } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { Fragment } from 'react';
import { Image, Pressable, ScrollView, StatusBar, StyleSheet, Text, View } from 'react-native';
import logo from '../../../assets/images/logo.webp';
import { Icon } from '@/app/components/Icon';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { RouteProps } from '@/app/navigation';
import { useAppTheme } from '@/app/theme/themes';
import { SLOGAN } from './slogan';
import { useWidthClass } from './useWidthClass';

/**
 * The labels are also the React keys in Figures, so no two may be the same. The values are plain
 * text and shown as written.
 */
const FIGURES = [
  { value: '50K+', label: '练习句子' },
  { value: '95%', label: '记忆留存' },
  { value: '3x', label: '学习效率' },
];

/**
 * Labels serve as keys here too. Screen readers skip the emoji, so a label must make sense without
 * it.
 */
const FEATURES = [
  { emoji: '🦥', label: '渐进式学习' },
  { emoji: '🎯', label: '目标导向' },
  { emoji: '🧠', label: '肌肉记忆' },
];

/**
 * Percentages spread the stars over a window of any size. Each top must be unique, because
 * Decoration uses it as the key. With as const the percentages keep their literal types, which
 * React Native's style types ask for instead of plain strings.
 */
const STARS = [
  { sign: '✦', place: { top: '15%', left: '10%' } },
  { sign: '✧', place: { top: '25%', right: '15%' } },
  { sign: '✦', place: { top: '60%', left: '5%' } },
  { sign: '✧', place: { top: '70%', right: '8%' } },
] as const;

/**
 * A hook like the one it calls, so it may only be used while a component renders.
 */
const useColors = () => useAppTheme().custom.authLegacy.landing;

/** Introduces the app to somebody who has followed a link to the page 欢迎. */
export function LandingScreen({ navigation }: Pick<RouteProps<'Landing'>, 'navigation'>) {
  const colors = useColors();
  // The screen may stay mounted behind another one, so its light status bar is given up as soon as
  // it loses focus.
  const isFocused = useIsFocused();
  const { isMobile, isDesktop } = useWidthClass();
  const { top, right, bottom, left } = useResolvedSafeAreaInsets({ minimumTopInset: 20, minimumBottomInset: 20 });
  const start = () => navigation.navigate('Login');
  // On mobile the column has no limit and fills the width within the padding; it stops at 800 on a
  // desktop and at 600 between the two.
  const maxWidth = isMobile ? undefined : isDesktop ? 800 : 600;
  // The side insets lie on the ScrollView and add to the content's own padding of 20, so an inset
  // of 44 puts the column 64 from the edge. The top and bottom insets are part of the content,
  // which can therefore scroll right up to the window's edges.
  return (
    <LinearGradient
      colors={[colors.bgFrom, colors.bgMid, colors.bgTo]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={styles.page}
    >
      {isFocused ? <StatusBar barStyle="light-content" /> : null}
      <Decoration />
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={{ paddingLeft: left, paddingRight: right }}
        contentContainerStyle={[styles.content, { paddingTop: top, paddingBottom: bottom }]}
      >
        <View style={[styles.column, { maxWidth }]}>
          <Header onStart={start} />
          <View style={styles.main}>
            <Title />
            <Pressable role="button" onPress={start} style={({ pressed }) => pressed && styles.pressed}>
              <LinearGradient
                colors={[colors.ctaFrom, colors.ctaTo]}
                start={{ x: 0, y: 0.5 }}
                end={{ x: 1, y: 0.5 }}
                style={styles.start}
              >
                <Text allowFontScaling={false} style={[styles.startText, { color: colors.onPrimary }]}>
                  开始Lexivo之旅
                </Text>
                <Icon name="arrow-right" size={22} color={colors.onPrimary} />
              </LinearGradient>
            </Pressable>
            <Description />
            <Figures />
            <Features />
          </View>
        </View>
      </ScrollView>
    </LinearGradient>
  );
}

/**
 * Rendered before the ScrollView and so beneath it. Screen readers skip it, touches pass through
 * it, and what the glows have beyond the window's edges is cut off.
 */
function Decoration() {
  const colors = useColors();
  return (
    <View aria-hidden style={styles.decoration}>
      <View style={[styles.glow, styles.upperGlow, { backgroundColor: colors.glowPurple }]} />
      <View style={[styles.glow, styles.lowerGlow, { backgroundColor: colors.glowBlue }]} />
      {STARS.map(({ sign, place }) => (
        <Text key={place.top} allowFontScaling={false} style={[styles.star, place, { color: colors.star }]}>
          {sign}
        </Text>
      ))}
    </View>
  );
}

/**
 * The button is 40 high and hitSlop adds 4 on each side, so it reacts over a height of 48. The
 * name has flex 1, which pushes the button to the right edge.
 */
function Header({ onStart }: { onStart: () => void }) {
  const colors = useColors();
  return (
    <View style={styles.header}>
      <Image source={logo} style={styles.logo} />
      <Text allowFontScaling={false} style={[styles.name, { color: colors.logoText }]}>
        Lexivo
      </Text>
      <Pressable
        role="button"
        onPress={onStart}
        hitSlop={4}
        style={({ pressed }) => [
          styles.headerButton,
          { backgroundColor: colors.headerBtnBg, borderColor: colors.headerBtnBorder },
          pressed && styles.pressed,
        ]}
      >
        <Text allowFontScaling={false} style={[styles.headerButtonText, { color: colors.headerBtnText }]}>
          开始学习
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * The line height is derived from the font size, for example 72 × 1.2 = 86.4 on a desktop, so that
 * it suits all three sizes. Font scaling is off, so the device's text size doesn't change them.
 */
function Title() {
  const colors = useColors();
  const { isMobile, isDesktop } = useWidthClass();
  const fontSize = isMobile ? 42 : isDesktop ? 72 : 56;
  return (
    <>
      <View style={[styles.badge, { backgroundColor: colors.badgeBg }]}>
        <View style={[styles.dot, { backgroundColor: colors.badgeDot }]} />
        <Text allowFontScaling={false} style={[styles.badgeText, { color: colors.badgeText }]}>
          {SLOGAN}
        </Text>
      </View>
      <Text
        role="heading"
        allowFontScaling={false}
        style={[
          styles.title,
          { fontSize, lineHeight: fontSize * 1.2, color: colors.title, textShadowColor: colors.titleShadow },
        ]}
      >
        Lexivo
      </Text>
    </>
  );
}

/**
 * The highlights are nested Text elements: they take their size from the outer one and wrap with
 * its sentence. The line break has to be written as a string, because JSX drops those in the
 * source.
 */
function Description() {
  const colors = useColors();
  const { isMobile } = useWidthClass();
  // Without as const, fontWeight would be typed as a plain string, which the style type doesn't
  // accept.
  const highlight = { color: colors.highlight, fontWeight: '600' } as const;
  return (
    <Text
      allowFontScaling={false}
      style={[styles.description, { fontSize: isMobile ? 14 : 16, color: colors.description }]}
    >
      通过<Text style={highlight}>连词成句</Text>和<Text style={highlight}>游戏化练习</Text>，让你在
      {'\n'}
      <Text style={highlight}>反复运用中学会英语</Text>，学起来不再吃力
    </Text>
  );
}

/**
 * A divider precedes every figure but the first, whose index 0 counts as false, so three figures
 * get two dividers. A keyed Fragment joins a divider and its figure without a View around them;
 * both stay direct children of the row, where flex 1 makes the figures equally wide.
 */
function Figures() {
  const colors = useColors();
  const { isMobile } = useWidthClass();
  // The line height grows with it: 24 gives 30, and 32 gives 40.
  const size = isMobile ? 24 : 32;
  return (
    <View style={[styles.figures, { backgroundColor: colors.statsBg, borderColor: colors.statsBorder }]}>
      {FIGURES.map(({ value, label }, index) => (
        <Fragment key={label}>
          {index ? <View style={[styles.divider, { backgroundColor: colors.statsDivider }]} /> : null}
          <View style={styles.figure}>
            <Text
              allowFontScaling={false}
              style={[styles.value, { fontSize: size, lineHeight: size * 1.25, color: colors.statsValue }]}
            >
              {value}
            </Text>
            <Text allowFontScaling={false} style={[styles.figureLabel, { color: colors.statsLabel }]}>
              {label}
            </Text>
          </View>
        </Fragment>
      ))}
    </View>
  );
}

/**
 * Features that don't fit side by side wrap onto another line, unlike the figures, which share a
 * single row.
 */
function Features() {
  const colors = useColors();
  return (
    <View style={styles.features}>
      {FEATURES.map(({ emoji, label }) => (
        <View
          key={label}
          style={[styles.feature, { backgroundColor: colors.featureBg, borderColor: colors.featureBorder }]}
        >
          <Text aria-hidden allowFontScaling={false} style={styles.emoji}>
            {emoji}
          </Text>
          <Text allowFontScaling={false} style={[styles.featureText, { color: colors.featureText }]}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * A radius of 999 is more than half of either glow's size, 400 or 300, which makes both of them
 * circles. flexGrow on the content and flex on the column and main let main fill the height below
 * the header, so its parts are centred in a tall window, while a low one scrolls.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  decoration: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  glow: { position: 'absolute', borderRadius: 999, opacity: 0.3 },
  upperGlow: { width: 400, height: 400, top: -100, right: -100 },
  lowerGlow: { width: 300, height: 300, bottom: 60, left: -80 },
  star: { position: 'absolute', fontSize: 20, opacity: 0.4 },
  content: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 20 },
  column: { flex: 1, width: '100%' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, height: 44 },
  logo: { width: 36, height: 36, borderRadius: 10 },
  name: { flex: 1, fontFamily: 'Fredoka-Regular', fontSize: 22, lineHeight: 28 },
  headerButton: { height: 40, justifyContent: 'center', paddingHorizontal: 18, borderWidth: 1, borderRadius: 20 },
  headerButtonText: { fontSize: 14, fontWeight: '600' },
  main: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 28, paddingVertical: 40 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 20,
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
  badgeText: { fontSize: 13, lineHeight: 18, fontWeight: '500' },
  title: {
    fontFamily: 'Fredoka-Regular',
    textAlign: 'center',
    textShadowOffset: { width: 0, height: 4 },
    textShadowRadius: 24,
  },
  start: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 56,
    paddingHorizontal: 32,
    borderRadius: 28,
  },
  startText: { fontSize: 18, fontWeight: '700' },
  pressed: { opacity: 0.8 },
  description: { maxWidth: 400, lineHeight: 26, textAlign: 'center' },
  figures: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    paddingVertical: 20,
    borderWidth: 1,
    borderRadius: 20,
  },
  figure: { flex: 1, alignItems: 'center', gap: 4 },
  value: { fontWeight: '700' },
  figureLabel: { fontSize: 13, lineHeight: 18 },
  divider: { width: 1, height: 36 },
  features: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  feature: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 18,
  },
  emoji: { fontSize: 16, lineHeight: 22 },
  featureText: { fontSize: 13, lineHeight: 18 },
});
