/*
 * Draws the bar above a page from a `HeaderView` and two lists of actions. It keeps no state: the
 * width and the way back decide the layout, and each press goes to a callback of the frame. Phones
 * with a way back get a centred title; the other cases share one row with the title or back link
 * at the left and the actions at the right. Icons and labels of the actions come from
 * `headerActions`, so a new action needs no change here.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { HEADER_SIGN, TITLE_MARK, useShellColors } from '../colors';
import { type HeaderAction, headerActions, type HeaderView } from './layoutRules';
import { isTouched } from './touch';

/**
 * Below this width the pills drop their icons and keep their labels. Such a bar is also compact:
 * 350 gives small pills without icons, 400 small pills with icons.
 */
const TIGHT_WIDTH = 360;
/**
 * Below this width the bar, its title and its pills shrink.
 */
const COMPACT_WIDTH = 420;
/**
 * From this width on, the buttons at the right end show their labels beside the icons.
 */
const LABELLED_WIDTH = 900;

type HeadInfoBarProps = {
  header: HeaderView;
  width: number;
  isMobile: boolean;
  /** Buttons with a label, beside the title. */
  pills: readonly HeaderAction[];
  /** Buttons at the right end of the bar. */
  buttons: readonly HeaderAction[];
  isSidebarCollapsed: boolean;
  onSidebarCollapseToggle: () => void;
  onBackPress: () => void;
  onAction: (action: HeaderAction) => void;
};

export function HeadInfoBar({ header, width, isMobile, pills, buttons, onAction, ...bar }: HeadInfoBarProps) {
  const { colors } = useAppTheme();
  const { edge } = useShellColors();
  const isCompact = width < COMPACT_WIDTH;
  // This layout has no place for actions: `pills` and `buttons` aren't drawn on a phone page with
  // a way back, even if the lists have entries.
  if (isMobile && header.back) {
    return <CentredTitle title={header.title} isCompact={isCompact} onBackPress={bar.onBackPress} />;
  }
  // Later styles win, so the order matters: on a narrow phone `compactBar` lowers the height from
  // 72 to 64, and `compactTitle` cuts the size from 24 to 18 while the weight of 700 from
  // `narrowTitle` stays. In a wide window, a way back replaces both the sidebar button and the
  // title. The stretching gap pushes the actions to the right end.
  return (
    <View
      style={[
        styles.bar,
        isMobile ? styles.narrowBar : [styles.wideBar, { borderColor: edge }],
        isCompact && styles.compactBar,
      ]}
    >
      {isMobile || header.back ? null : (
        <>
          <RoundButton
            icon={bar.isSidebarCollapsed ? 'menu-close' : 'menu-open'}
            label={bar.isSidebarCollapsed ? '展开侧边栏' : '收起侧边栏'}
            size={32}
            onPress={bar.onSidebarCollapseToggle}
          />
          <View style={styles.accent} />
        </>
      )}
      {header.back ? (
        <BackLink label={header.back.label} onPress={bar.onBackPress} />
      ) : (
        <Text
          role="heading"
          allowFontScaling={false}
          numberOfLines={1}
          style={[
            styles.title,
            isMobile && styles.narrowTitle,
            isCompact && styles.compactTitle,
            { color: colors.onSurface },
          ]}
        >
          {header.title}
        </Text>
      )}
      <View style={styles.gap} />
      {pills.length ? (
        <View style={[styles.pills, isCompact && styles.compactPills]}>
          {pills.map((action) => (
            <Pill key={action} action={action} isSmall={isCompact} hasSign={width >= TIGHT_WIDTH} onPress={onAction} />
          ))}
        </View>
      ) : null}
      {buttons.map((action) => (
        <ActionButton key={action} action={action} showInlineLabel={width >= LABELLED_WIDTH} onPress={onAction} />
      ))}
    </View>
  );
}

type CentredTitleProps = { title: string; isCompact: boolean; onBackPress: () => void };

/**
 * The title lies over the whole bar instead of beside the button, so it is centred on the screen
 * and not in the space left over. Its margins of 56 are the bar's padding of 16 plus the button's
 * 40, repeated at the right for symmetry: a bar of 360 leaves 248 for the text, and a longer title
 * is cut. It ignores touches, so it can't take a press from the button.
 */
function CentredTitle({ title, isCompact, onBackPress }: CentredTitleProps) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.bar, styles.narrowBar, isCompact && styles.compactBar]}>
      <RoundButton icon="chevron-left" label="返回" size={40} onPress={onBackPress} />
      <Text
        role="heading"
        allowFontScaling={false}
        numberOfLines={1}
        style={[styles.centredTitle, { color: colors.onSurface }]}
      >
        {title}
      </Text>
    </View>
  );
}

/**
 * The label comes from `header.back` and not from the page's title, which this layout doesn't
 * show.
 */
function BackLink({ label, onPress }: { label: string; onPress: () => void }) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={onPress}
      style={(state) => [styles.backLink, isTouched(state) && styles.touched]}
    >
      <Icon name="chevron-left" size={22} color={colors.onSurfaceVariant} />
      <Text allowFontScaling={false} style={[styles.backLabel, { color: colors.onSurface }]}>
        {label}
      </Text>
    </Pressable>
  );
}

type RoundButtonProps = { icon: IconName; label: string; size: number; onPress: () => void };

/**
 * `size` sets the visible circle, and `hitSlop` adds 6 on each side: 32 can be pressed on 44, and
 * 40 on 52. The corner radius of 20 makes a circle up to a size of 40; a larger button would need
 * a larger radius.
 */
function RoundButton({ icon, label, size, onPress }: RoundButtonProps) {
  const { colors } = useAppTheme();
  const { touched } = useShellColors().header;
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={6}
      onPress={onPress}
      style={(state) => [
        styles.roundButton,
        { width: size, height: size },
        isTouched(state) && { backgroundColor: touched },
      ]}
    >
      <Icon name={icon} size={24} color={colors.onSurfaceVariant} />
    </Pressable>
  );
}

type ActionProps = { action: HeaderAction; onPress: (action: HeaderAction) => void };

/**
 * `aria-label` names the button for screen readers even while just the icon is drawn. The press
 * area grows by 8 on each side, from 32 to 48. Neighbours stand 16 apart, 8 from the bar's gap and
 * 8 from the margin, so their press areas meet without overlapping.
 */
function ActionButton({ action, showInlineLabel, onPress }: ActionProps & { showInlineLabel: boolean }) {
  const { colors } = useAppTheme();
  const { icon, label } = headerActions[action];
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={8}
      onPress={() => onPress(action)}
      style={(state) => [styles.action, isTouched(state) && styles.touched]}
    >
      <Icon name={icon} size={20} color={HEADER_SIGN} />
      {showInlineLabel ? (
        <Text
          allowFontScaling={false}
          numberOfLines={1}
          style={[styles.actionLabel, { color: colors.onSurfaceVariant }]}
        >
          {label}
        </Text>
      ) : null}
    </Pressable>
  );
}

/**
 * The press area grows only upwards and downwards, from 34 to 50 or, for a small pill, from 30 to
 * 46. Pills stand just 8 or 5 apart, so widening them sideways by the same amount would make
 * neighbours overlap.
 */
function Pill({ action, isSmall, hasSign, onPress }: ActionProps & { isSmall: boolean; hasSign: boolean }) {
  const { colors } = useAppTheme();
  const { pillEdge, pillLabel } = useShellColors().header;
  const { icon, label } = headerActions[action];
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={{ top: 8, bottom: 8 }}
      onPress={() => onPress(action)}
      style={(state) => [
        styles.pill,
        isSmall && styles.smallPill,
        { backgroundColor: colors.surface, borderColor: pillEdge },
        isTouched(state) && styles.touched,
      ]}
    >
      {hasSign ? <Icon name={icon} size={isSmall ? 16 : 20} color={HEADER_SIGN} /> : null}
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[styles.pillLabel, isSmall && styles.smallPillLabel, { color: pillLabel }]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * `gap` must keep its `flex: 1` to hold the actions at the right, and `title` its `flexShrink`, so
 * that a long title gives way to them.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  narrowBar: { height: 72, paddingHorizontal: 16 },
  compactBar: { height: 64, paddingRight: 12 },
  wideBar: { height: 64, paddingLeft: 16, paddingRight: 24, borderBottomWidth: 1 },
  gap: { flex: 1 },
  touched: { opacity: 0.8 },
  accent: { width: 2, height: 20, marginLeft: 8, marginRight: 4, borderRadius: 1, backgroundColor: TITLE_MARK },
  title: { flexShrink: 1, fontSize: 22, lineHeight: 28, fontWeight: '600' },
  narrowTitle: { fontSize: 24, lineHeight: 30, fontWeight: '700' },
  compactTitle: { fontSize: 18, lineHeight: 22 },
  centredTitle: {
    position: 'absolute',
    left: 56,
    right: 56,
    fontSize: 18,
    lineHeight: 24,
    fontWeight: '700',
    textAlign: 'center',
    pointerEvents: 'none',
  },
  backLink: { height: 40, flexDirection: 'row', alignItems: 'center', gap: 4, marginLeft: 4 },
  backLabel: { fontSize: 15, lineHeight: 20, fontWeight: '500' },
  roundButton: { borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  action: {
    minWidth: 32,
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    marginLeft: 8,
  },
  actionLabel: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
  pills: { flexDirection: 'row', gap: 8 },
  compactPills: { gap: 5 },
  pill: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 13,
    borderWidth: 1,
    borderRadius: 17,
  },
  smallPill: { height: 30, gap: 4, paddingHorizontal: 10 },
  pillLabel: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  smallPillLabel: { fontSize: 12, lineHeight: 16 },
});
