/*
 * Shows the guide with a tab for each splitting method and the page of the chosen one. The route's
 * `methodId` holds the choice: a tab press writes it there and the next render reads it back.
 * `useTurn` lets the displayed page lag behind that choice until the old page has faded out, so
 * the tabs change at once and the page later. On leaving, `useGuideReturn` reports once to the
 * page that opened the guide.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { SafeAreaView } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import type { RouteProps } from '@/app/navigation';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useNativeDriver } from '@/platform/animation';
import { normalizeSentenceSplitMethod, SENTENCE_SPLIT_METHODS, type SplitMethod } from '../modePicker/modes';
import { METHOD_GUIDE_CONTENT } from './guideContent';
import { guideLayout } from './guideLayout';
import { type GuideColors, guideColors } from './colors';
import { GuidePage } from './GuidePage';
import { emitPracticeGuideReturn } from './guideReturn';

/** Explains the two ways to split a sentence. */
export function PracticeMethodGuideScreen({ route, navigation }: RouteProps<'PracticeMethodGuide'>) {
  const selected = normalizeSentenceSplitMethod(route.params?.methodId);
  const { displayed, opacity, offset } = useTurn(selected);
  const { dark } = useAppTheme();
  // The bar follows `selected`, whereas the page below gets colours for `displayed`; with one
  // palette for both, the old page would change colour while it fades out.
  const colors = guideColors(dark, selected);
  const layout = guideLayout(useWindow().width);
  const leave = useGuideReturn({ route, navigation });

  // Reports before navigating, so the opening page hears of the return first. If there is nothing
  // to go back to, home takes the guide's place.
  function goBack(): void {
    leave();
    if (navigation.canGoBack()) navigation.goBack();
    else navigation.replace('Main', { screen: 'Home' });
  }

  // `setParams` changes the current route in place, so switching between methods adds no steps to
  // the way back.
  function handleSelectMethod(methodId: SplitMethod): void {
    if (methodId !== selected) navigation.setParams({ methodId });
  }

  return (
    <SafeAreaView style={{ backgroundColor: colors.background }}>
      <View style={[own.bar, { borderColor: colors.border, backgroundColor: colors.header }]}>
        <View style={[own.barRow, { width: layout.limit }]}>
          <Pressable role="button" aria-label="返回" hitSlop={8} onPress={goBack} style={whenPressed(own.back)}>
            <Icon name="chevron-left" size={28} color={colors.title} />
          </Pressable>
          <View role="tablist" style={[own.switch, { width: layout.switchWidth, backgroundColor: colors.switchBg }]}>
            {SENTENCE_SPLIT_METHODS.map(({ id, title }) => (
              <TabButton
                key={id}
                active={id === selected}
                label={title}
                colors={colors}
                onPress={() => handleSelectMethod(id)}
              />
            ))}
          </View>
        </View>
      </View>
      <ScrollView tabIndex={0} contentContainerStyle={own.scroll}>
        <Animated.View style={[own.page, { opacity, transform: [{ translateY: offset }] }]}>
          <GuidePage guide={METHOD_GUIDE_CONTENT[displayed]} layout={layout} colors={guideColors(dark, displayed)} />
        </Animated.View>
      </ScrollView>
    </SafeAreaView>
  );
}

type TabButtonProps = { active: boolean; label: string; colors: GuideColors; onPress: () => void };

function TabButton({ active, label, colors, onPress }: TabButtonProps) {
  return (
    <Pressable
      role="tab"
      aria-selected={active}
      onPress={onPress}
      style={whenPressed([own.tab, active && [own.activeTab, { backgroundColor: colors.tabActiveBg }]])}
    >
      <Label numberOfLines={1} style={[own.tabText, { color: active ? colors.tabActiveText : colors.tabInactiveText }]}>
        {label}
      </Label>
    </Pressable>
  );
}

/** When the learner leaves the guide, tells the page that opened the guide. */
function useGuideReturn({ route, navigation }: RouteProps<'PracticeMethodGuide'>): () => void {
  const sourceRouteKey = route.params?.sourceRouteKey;
  const hasLeft = useRef(false);
  const leave = () => {
    // The back button calls `leave` directly, and the removal that follows calls it again through
    // `beforeRemove`; the second call ends here. Without a source key there is nobody to tell.
    if (hasLeft.current || !sourceRouteKey) return;
    hasLeft.current = true;
    emitPracticeGuideReturn(sourceRouteKey);
  };
  // Has no dependency list on purpose: `leave` is new in each render, so the listener is replaced
  // each time and knows the current key. `addListener` returns the function that removes it, which
  // React runs as the cleanup.
  useEffect(() => navigation.addListener('beforeRemove', leave));
  return leave;
}

/** Fades out the old method's page before the new one fades in. */
function useTurn(selected: SplitMethod) {
  const [displayed, setDisplayed] = useState(selected);
  const [opacity] = useState(() => new Animated.Value(1));
  const [offset] = useState(() => new Animated.Value(0));
  // A turn runs this effect twice. From chunking to skeleton, the first run fades the old page to
  // 0 and lifts it by 8 points in 300 ms, then sets `displayed`; that starts the second run, which
  // brings the new page to 1 and 0 in 520 ms. If the learner returns to the displayed method
  // midway, the two are equal again and the page fades back in from where it was.
  useEffect(() => {
    const move = (toOpacity: number, toOffset: number, duration: number) => {
      const timing = { duration, easing: Easing.out(Easing.quad), useNativeDriver };
      return Animated.parallel([
        Animated.timing(opacity, { toValue: toOpacity, ...timing }),
        Animated.timing(offset, { toValue: toOffset, ...timing }),
      ]);
    };
    const isTurning = selected !== displayed;
    const animation = isTurning ? move(0, -8, 300) : move(1, 0, 520);
    animation.start(({ finished }) => {
      // A stopped animation also calls back, with `finished` false. Without this check, an
      // abandoned turn would still change the page.
      if (!finished || !isTurning) return;
      // Moves the invisible page from 8 points above its place to 8 below, so the new one also
      // rises as it appears.
      offset.setValue(8);
      setDisplayed(selected);
    });
    // Stops the old animation before the next run starts its own on the same two values, and when
    // the screen goes away.
    return () => animation.stop();
  }, [selected, displayed, opacity, offset]);
  return { displayed, opacity, offset };
}

/**
 * `flexGrow` in `scroll` and `page` makes a short page fill the window, which gives the footer
 * room to move down.
 */
const own = StyleSheet.create({
  bar: { alignItems: 'center', paddingVertical: 10, borderBottomWidth: 1 },
  barRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', minHeight: 44 },
  back: { position: 'absolute', left: 0, width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  switch: { flexDirection: 'row', maxWidth: 380, padding: 4, borderRadius: 14 },
  tab: {
    flex: 1,
    minHeight: 36,
    paddingHorizontal: 18,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
  activeTab: { boxShadow: '0 1px 4px rgba(15, 23, 42, 0.16)' },
  tabText: { fontSize: 14, lineHeight: 20, fontWeight: 'bold' },
  scroll: { flexGrow: 1 },
  page: { flexGrow: 1, alignItems: 'center' },
});
