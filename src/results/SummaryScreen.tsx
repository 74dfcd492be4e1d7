/*
 * Shows the result of a finished lesson: title, stars, gauges and the ways to go on.
 * `useSummaryResult` supplies the texts, numbers and handlers, and `useCelebration` supplies the
 * animated values that the card, the sign and the badge share. The buttons, the Enter key and the
 * back button all pass through `leave`, which stops the celebration before the handler runs. The
 * page is drawn only while it has the focus.
 */
import { useIsFocused } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Animated, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { SafeAreaView } from '@/app/components/safeArea';
import { withAsyncContent } from '@/app/components/withAsyncContent';
import { useKeys } from '@/app/keys/keyLayers';
import type { RouteProps } from '@/app/navigation';
import { LatePressShield } from '@/app/screen/DoubleTapShield';
import { usePageBack } from '@/app/screen/useBackLayer';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { useWindow } from '@/app/screen/useWindow';
import { getAnswerCompletionEffectStyleOption } from '@/app/settings/answerEffects';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { GO_ON, LIT_STAR, useResultColors } from './colors';
import { Gauge } from './Gauge';
import { MOST_STARS } from './result';
import { useCelebration } from './useCelebration';
import { useSummaryResult } from './useSummaryResult';

/** In narrower windows the gauges and margins are smaller. */
const FULL_CARD_WIDTH = 430;

/**
 * The import runs inside the callback, so the dialog's code isn't part of this module's static
 * imports.
 */
const SharePosterDialog = withAsyncContent(async () => (await import('./poster/SharePosterDialog')).SharePosterDialog);

/**
 * Counts from 1, so that a star can be compared with the rating directly: a rating of 2 lights
 * stars 1 and 2.
 */
const STARS = Array.from({ length: MOST_STARS }, (_, index) => index + 1);
/**
 * Shared by the badge and the opaque ground behind it; with different radii the ground's corners
 * would stick out.
 */
const BADGE_RADIUS = 18;

export function SummaryScreenView(props: RouteProps<'Result'>) {
  const isFocused = useIsFocused();
  // The catalog button needs more than `shouldShowCatalogButton`: it is left out when its label
  // equals the primary one, so that two buttons don't read the same.
  const result = useSummaryResult(props);
  // Null means no badge at all: it isn't drawn, and the celebration is told that there is none to
  // animate.
  const badge = completionBadge(props.route.params);
  const { values, playSummaryCelebration, stopSummaryEffects } = useCelebration(isFocused, badge !== null);
  // Only the runner is taken, as no button shows a busy state. There is one runner for the whole
  // page, so different ways out share it.
  const [, runOneWay] = useOneAtATime();
  // No control opens it yet, so `webApp.ts` keeps its pictures out of what browsers store.
  const [isPosterOpen, setIsPosterOpen] = useState(false);
  const { colors } = useAppTheme();
  const look = useResultColors();
  // A window 429 wide is compact and one 430 wide is not. It is read on each render, so the layout
  // can change when the window is resized.
  const isCompact = useWindow().width < FULL_CARD_WIDTH;

  // Every way out belongs here. The effects are stopped first, because the handler is asynchronous
  // and the celebration would otherwise go on while it runs. The promise isn't awaited, so callers
  // can use this as a plain press handler.
  const leave = (way: () => Promise<void>) => {
    stopSummaryEffects();
    void runOneWay(way);
  };
  // Without `usePageBack`, the back button would close the app.
  usePageBack(() => leave(result.handleBack));
  // The handler doesn't leave by itself: for Enter it returns the function that does, and for
  // other keys it returns false. Enter takes the same way as the primary button, so the two can't
  // drift apart.
  useKeys(isFocused, ({ key }) => key === 'Enter' && (() => leave(result.handlePrimary)));

  // Has to stay below the hooks, since React needs the same hooks in the same order on each
  // render. The empty page keeps its space, while the state above survives until the focus
  // returns.
  if (!isFocused) return <View style={styles.page} />;
  // These are animated values and not numbers, so the view that uses them has to be an
  // `Animated.View`.
  const cardStyle = { opacity: values.cardOpacity, transform: [{ translateY: values.cardOffset }] };
  return (
    <SafeAreaView style={{ backgroundColor: look.page }}>
      <ScrollView
        bounces={false}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, isCompact && styles.compactContent]}
      >
        <Animated.View
          style={[
            styles.card,
            isCompact && styles.compactCard,
            { backgroundColor: colors.surface, borderColor: look.cardEdge },
            cardStyle,
          ]}
        >
          <Pressable role="button" aria-label="再庆祝一次" onPress={playSummaryCelebration}>
            <Animated.View
              style={[styles.sign, { backgroundColor: look.signGround }, { transform: [{ scale: values.iconScale }] }]}
            >
              <Icon name="creation" size={26} color={look.sign} />
            </Animated.View>
          </Pressable>
          <Label role="heading" onPress={playSummaryCelebration} style={[styles.title, { color: colors.onSurface }]}>
            {result.title}
          </Label>
          <Label style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>{result.subtitle}</Label>
          <View role="img" aria-label={`${result.rating} 颗星，共 ${MOST_STARS} 颗`} style={styles.stars}>
            {STARS.map((star) => (
              <Icon
                key={star}
                name="star"
                size={40}
                color={star <= result.rating ? LIT_STAR.star : look.unlitStar}
                style={star <= result.rating && styles.litStar}
              />
            ))}
          </View>
          <View style={styles.gauges}>
            {result.stats.map((item) => (
              <Gauge key={item.key} item={item} isCompact={isCompact} />
            ))}
          </View>
          <PrimaryButton label={result.primaryLabel} onPress={() => leave(result.handlePrimary)} />
          <View style={styles.others}>
            <OtherWay icon="restart" label={result.secondaryLabel} onPress={() => leave(result.handleRestart)} />
            {result.shouldShowCatalogButton && result.catalogLabel !== result.primaryLabel && (
              <OtherWay icon="menu" label={result.catalogLabel} onPress={() => leave(result.handleCourseCatalog)} />
            )}
          </View>
          {hardwareKeys.hasKeyboard() ? (
            <Label style={[styles.hint, { color: colors.onSurfaceVariant }]}>{`Enter: ${enterHint(result)}`}</Label>
          ) : null}
          {badge && <CompletionBadge badge={badge} values={values} isCompact={isCompact} ground={colors.surface} />}
        </Animated.View>
      </ScrollView>
      {isPosterOpen && (
        <SharePosterDialog visible accuracy={result.stats[0]?.value ?? 0} onClose={() => setIsPosterOpen(false)} />
      )}
      <LatePressShield />
    </SafeAreaView>
  );
}

/**
 * Taken from the settings function, so the badge's fields follow whatever that function returns.
 */
type Badge = ReturnType<typeof getAnswerCompletionEffectStyleOption>;

/**
 * Only an explicit false turns the badge off; a missing flag leaves it on. The style called
 * 'default' means no badge, so a chosen style with no flag shows one, and the same style with the
 * flag at false doesn't.
 */
function completionBadge(params: RouteProps<'Result'>['route']['params']): Badge | null {
  const badge = getAnswerCompletionEffectStyleOption(params?.answerCompletionEffectStyle);
  return params?.answerCompletionEffectEnabled === false || badge.value === 'default' ? null : badge;
}

/**
 * Just the fields the hint depends on, so it can be worked out without a whole result.
 */
type Summary = Pick<ReturnType<typeof useSummaryResult>, 'hasNextLesson' | 'shouldShowCatalogButton' | 'catalogLabel'>;

/**
 * Names what Enter will do, and is shown only where a hardware keyboard is reported. A next lesson
 * comes first, even if the catalog button is shown too. Without one, a catalog label of '目录' gives
 * '返回目录', and with no catalog button it is just '返回'.
 */
function enterHint({ hasNextLesson, shouldShowCatalogButton, catalogLabel }: Summary): string {
  if (hasNextLesson) return '进入下一课';
  return shouldShowCatalogButton ? `返回${catalogLabel}` : '返回';
}

/**
 * The animated values come from the screen and aren't created here, so that the badge moves in
 * time with the card.
 */
type BadgeProps = {
  badge: Badge;
  values: ReturnType<typeof useCelebration>['values'];
  isCompact: boolean;
  /** An opaque colour behind the translucent badge, so that the icon below doesn't show through. */
  ground: string;
};

/**
 * Lies over the top of the card without taking up room in its layout. The outer view spans the
 * full width to centre the badge and lets presses through, so the sign beneath can still be
 * pressed. The ground sits on the animated view, so it fades and moves together with the badge.
 */
const CompletionBadge = ({ badge, values, isCompact, ground }: BadgeProps) => (
  <View style={[styles.badgePlace, { top: isCompact ? 12 : 16 }]}>
    <Animated.View
      style={[
        { backgroundColor: ground, borderRadius: BADGE_RADIUS, opacity: values.badgeOpacity },
        { transform: [{ translateY: values.badgeOffset }, { scale: values.badgeScale }] },
      ]}
    >
      <Label
        style={[
          styles.badge,
          { backgroundColor: badge.nativeBackgroundColor, borderColor: badge.nativeBorderColor },
          { color: badge.nativeTextColor },
        ]}
      >
        {badge.nativeBadge} {badge.label}
      </Label>
    </Animated.View>
  </View>
);

/**
 * Shared by both kinds of button. `onPress` returns nothing, so a handler that gives a promise has
 * to be wrapped in `leave`.
 */
type WayProps = { label: string; onPress: () => void };

/**
 * Uses fixed colours and no theme, so it looks the same in each one. A long label first shrinks,
 * down to 75%, and is cut off only after that.
 */
const PrimaryButton = ({ label, onPress }: WayProps) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={onPress}
    style={({ pressed }) => [styles.primary, pressed && styles.pressed]}
  >
    <LinearGradient colors={GO_ON} start={[0, 0]} end={[1, 0]} style={styles.gradient}>
      <Label numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.75} style={styles.primaryLabel}>
        {label}
      </Label>
      <Icon name="arrow-right" size={22} color={ON_MAIN} />
    </LinearGradient>
  </Pressable>
);

type OtherWayProps = WayProps & { icon: IconName };

/**
 * A quieter button for the ways beside the primary one. Unlike that one it takes its colours from
 * the theme, which is why it needs a hook.
 */
function OtherWay({ icon, label, onPress }: OtherWayProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={onPress}
      style={({ pressed }) => [styles.other, pressed && styles.pressed]}
    >
      <Icon name={icon} size={20} color={colors.onSurfaceVariant} />
      <Label
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
        style={[styles.otherLabel, { color: colors.onSurfaceVariant }]}
      >
        {label}
      </Label>
    </Pressable>
  );
}

/**
 * The compact styles hold just the differences and come after the full ones in each list, so they
 * win. `primary` hides its overflow because the gradient inside has square corners of its own. The
 * others share a row evenly, up to 200 each.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  compactContent: { padding: 16 },
  card: {
    width: '100%',
    maxWidth: 448,
    alignItems: 'center',
    padding: 32,
    borderRadius: 32,
    borderWidth: 1,
    boxShadow: '0 16px 40px rgba(76, 29, 149, 0.12)',
  },
  compactCard: { paddingHorizontal: 16, paddingVertical: 24, borderRadius: 24 },
  sign: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  title: { marginTop: 12, fontSize: 34, lineHeight: 44, fontWeight: '900', textAlign: 'center' },
  subtitle: { marginTop: 4, fontSize: 18, lineHeight: 26, textAlign: 'center' },
  stars: { flexDirection: 'row', gap: 6, marginTop: 18 },
  litStar: { textShadowColor: LIT_STAR.glow, textShadowRadius: 10 },
  gauges: { flexDirection: 'row', justifyContent: 'space-around', alignSelf: 'stretch', marginTop: 22 },
  primary: { alignSelf: 'stretch', marginTop: 26, borderRadius: 20, overflow: 'hidden' },
  gradient: { height: 58, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, padding: 12 },
  primaryLabel: { flexShrink: 1, fontSize: 19, lineHeight: 26, fontWeight: '800', color: ON_MAIN },
  pressed: { opacity: 0.78, transform: [{ scale: 0.98 }] },
  others: { flexDirection: 'row', alignSelf: 'stretch', justifyContent: 'center', gap: 12, marginTop: 10 },
  other: {
    flex: 1,
    maxWidth: 200,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  otherLabel: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '600' },
  hint: { marginTop: 4, fontSize: 13, lineHeight: 18 },
  badgePlace: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  badge: {
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: BADGE_RADIUS,
    borderWidth: 1,
    fontSize: 15,
    lineHeight: 20,
    fontWeight: '700',
  },
});
