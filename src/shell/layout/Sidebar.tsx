/*
 * Draws the main menu of wider windows: the brand, a scrolling list of entries and the learner's
 * own entry at the foot. The frame passes in the active route and the collapsed state; the sidebar
 * itself remembers only its sliding width and a picture address that failed. Presses on pages go
 * back to the frame, whereas `Settings` is opened here as a dialog. When collapsed, entries keep
 * their icons and accessible names but lose their text.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Animated, Easing, Image, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import logo from '../../../assets/images/logo.webp';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme, useRoles } from '@/app/theme/themes';
import { firstNonEmpty } from '@/app/values/values';
import { useUserStore } from '@/data/user/useUserStore';
import { type MenuIcon, sidebarIcons } from '@/dialogs/menuIcons';
import { openOverlay } from '@/dialogs/overlays';
import { ACTIVE_AVATAR, ACTIVE_ENTRY, useShellColors } from '../colors';
import { COLLAPSED_SIDEBAR_WIDTH, isProfile, type MainPage, shelfTabs, titleOf } from './layoutRules';
import { isTouched } from './touch';

/**
 * `route` is also the React key and the source of the label, so each route may appear just once in
 * the list.
 */
type Entry = {
  route: MainPage | 'Settings';
  icon: MenuIcon;
  activeIcon: MenuIcon;
  /** Other pages on which this entry is active. */
  matchRoutes?: readonly string[];
};

/**
 * The order here is the order on screen. On one of the `shelfTabs`, the entry for `Books` is lit
 * through `matchRoutes`. The ten entries need 500 px in full size: 440 for the rows, 36 for the
 * gaps and 24 for the padding. Lower windows have to scroll.
 */
const menuItems: readonly Entry[] = [
  { route: 'Home', icon: sidebarIcons.home, activeIcon: sidebarIcons.homeActive },
  { route: 'CoursePacks', icon: sidebarIcons.coursePacks, activeIcon: sidebarIcons.coursePacksActive },
  { route: 'WordLibrary', icon: sidebarIcons.word, activeIcon: sidebarIcons.wordActive },
  { route: 'Rankings', icon: sidebarIcons.rank, activeIcon: sidebarIcons.rankActive },
  { route: 'WordLookup', icon: sidebarIcons.wordLookup, activeIcon: sidebarIcons.wordLookupActive },
  { route: 'KnowledgeBase', icon: sidebarIcons.knowledgeBase, activeIcon: sidebarIcons.knowledgeBaseActive },
  { route: 'AiTalk', icon: sidebarIcons.aiTalk, activeIcon: sidebarIcons.aiTalkActive },
  { route: 'RecommendedBooks', icon: sidebarIcons.recommendedBooks, activeIcon: sidebarIcons.recommendedBooksActive },
  {
    route: 'Books',
    icon: sidebarIcons.favoriteBook,
    activeIcon: sidebarIcons.favoriteBookActive,
    matchRoutes: shelfTabs,
  },
  { route: 'Settings', icon: sidebarIcons.settings, activeIcon: sidebarIcons.settingsActive },
];

function useSidebarColors() {
  const { edge, sidebar } = useShellColors();
  return { background: useAppTheme().colors.surface, line: edge, text: sidebar.entry, touched: sidebar.touched };
}

/**
 * Derived from the hook, so a colour added there reaches `User` without a second declaration.
 */
type Colors = ReturnType<typeof useSidebarColors>;

type SidebarProps = {
  activeRoute: string;
  width: number;
  /** The window is too low to show the app's name, as on a phone held sideways. */
  isLow: boolean;
  isCollapsed: boolean;
  onNavigateRoute: (route: MainPage) => void;
};

/**
 * The foot lies outside the `ScrollView` and stays visible however far the entries are scrolled.
 * In a low window, leaving out the brand gives its 90 px to the list.
 */
export function Sidebar({ activeRoute, width, isLow, isCollapsed, onNavigateRoute }: SidebarProps) {
  const colors = useSidebarColors();
  // `width` applies to the open sidebar only; the collapsed one has a constant width.
  const animatedWidth = useSlidingWidth(isCollapsed ? COLLAPSED_SIDEBAR_WIDTH : width);
  // `Settings` isn't a main page, so it must not reach `onNavigateRoute`. The comparison also
  // narrows the type to `MainPage` for the other branch.
  const press = (route: Entry['route']) => (route === 'Settings' ? openOverlay(route) : onNavigateRoute(route));
  return (
    <Animated.View
      role="navigation"
      aria-label="主菜单"
      style={[styles.sidebar, { width: animatedWidth, backgroundColor: colors.background, borderColor: colors.line }]}
    >
      {isLow ? null : <Brand isCollapsed={isCollapsed} />}
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        bounces={false}
        style={[styles.menu, { borderColor: colors.line }]}
        contentContainerStyle={styles.entries}
      >
        {menuItems.map((entry) => (
          <SidebarMenuItem
            key={entry.route}
            item={entry}
            isActive={entry.route === activeRoute || entry.matchRoutes?.includes(activeRoute) === true}
            collapsed={isCollapsed}
            onPress={() => press(entry.route)}
          />
        ))}
      </ScrollView>
      <User
        isActive={isProfile(activeRoute)}
        isCollapsed={isCollapsed}
        colors={colors}
        onPress={() => onNavigateRoute('Profile')}
      />
    </Animated.View>
  );
}

/**
 * Returns one animated value that follows `width` in 220 ms. It starts at the first width, so
 * nothing slides when the sidebar appears.
 */
function useSlidingWidth(width: number): Animated.Value {
  // The initializer runs once. A new value at each render would lose the width reached so far.
  const [value] = useState(() => new Animated.Value(width));
  useEffect(() => {
    const slide = Animated.timing(value, {
      toValue: width,
      duration: 220,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false, // the native driver can't animate a width
    });
    slide.start();
    // Stopping keeps the value where it is, so a second toggle halfway slides back from there
    // instead of jumping to an end.
    return () => slide.stop();
  }, [value, width]);
  return value;
}

function Brand({ isCollapsed }: { isCollapsed: boolean }) {
  const { mainText } = useRoles();
  return (
    <View style={styles.brand}>
      <Image source={logo} style={isCollapsed ? styles.smallLogo : styles.logo} />
      {isCollapsed ? null : (
        <Text allowFontScaling={false} style={[styles.name, { color: mainText }]}>
          Lexivo
        </Text>
      )}
    </View>
  );
}

type SidebarMenuItemProps = { item: Entry; isActive: boolean; collapsed: boolean; onPress: () => void };

/**
 * `aria-label` is set in both states, because the collapsed entry has no text that could name it.
 */
function SidebarMenuItem({ item, isActive, collapsed, onPress }: SidebarMenuItemProps) {
  const { dark } = useAppTheme();
  const colors = useSidebarColors();
  const color = isActive ? ON_MAIN : colors.text;
  // The dark theme draws the active icon on all entries, so there the gradient and the colours
  // tell which one is lit.
  const DrawnIcon = isActive || dark ? item.activeIcon : item.icon;
  const label = titleOf(item.route);
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-current={isActive ? 'page' : undefined}
      onPress={onPress}
      style={(state) => [
        styles.entry,
        collapsed && styles.collapsedEntry,
        isTouched(state) && { backgroundColor: colors.touched },
      ]}
    >
      {isActive ? <ActiveFill /> : null}
      <DrawnIcon size={20} color={color} />
      {collapsed ? null : (
        <Text numberOfLines={1} style={[styles.label, { color }, isActive && styles.activeLabel]}>
          {label}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * It has no rounded corners of its own. The parent must clip it with `overflow: 'hidden'`, and it
 * must come first among the children to lie behind the icon and the text.
 */
const ActiveFill = () => (
  <LinearGradient colors={ACTIVE_ENTRY.sidebar} start={{ x: 0, y: 0.5 }} end={{ x: 1, y: 0.5 }} style={styles.fill} />
);

type UserProps = { isActive: boolean; isCollapsed: boolean; colors: Colors; onPress: () => void };

/**
 * Shows the learner's picture and, unless collapsed, the nickname. It looks like a menu entry but
 * is lit by `isProfile`, which the sidebar evaluates.
 */
function User({ isActive, isCollapsed, colors, onPress }: UserProps) {
  // The selector returns the text and not the function, so the component renders again when the
  // nickname changes.
  const nickname = useUserStore(({ getNickname }) => getNickname());
  const avatar = useUserStore(({ user }) => firstNonEmpty(user?.avatar));
  return (
    <View style={[styles.footer, { borderColor: colors.line }]}>
      <Pressable
        role="button"
        aria-label={`个人信息：${nickname}`}
        aria-current={isActive ? 'page' : undefined}
        onPress={onPress}
        style={(state) => [
          styles.user,
          isCollapsed && styles.collapsedUser,
          isTouched(state) && { backgroundColor: colors.touched },
        ]}
      >
        {isActive ? <ActiveFill /> : null}
        <Avatar nickname={nickname} address={avatar} isActive={isActive} />
        {isCollapsed ? null : (
          <Text numberOfLines={1} style={[styles.label, { color: isActive ? ON_MAIN : colors.text }]}>
            {nickname}
          </Text>
        )}
      </Pressable>
    </View>
  );
}

/** A missing picture is replaced by the name's first letter. */
function Avatar({ nickname, address, isActive }: { nickname: string; address: string; isActive: boolean }) {
  const { colors } = useAppTheme();
  // Remembers which address failed instead of a mere flag. If picture A fails, the letter appears;
  // when the learner then sets picture B, the addresses differ and B is tried without any reset.
  const [failedAddress, setFailedAddress] = useState('');
  if (address && address !== failedAddress) {
    return <Image source={{ uri: address }} onError={() => setFailedAddress(address)} style={styles.avatar} />;
  }
  // Spreading the nickname splits it by code points, so a first character made of two UTF-16
  // units, such as an emoji, isn't cut in half as `nickname[0]` would do. An empty nickname leaves
  // the circle blank.
  return (
    <View
      style={[styles.avatar, styles.initial, { backgroundColor: isActive ? ACTIVE_AVATAR : colors.primaryContainer }]}
    >
      <Text style={[styles.letter, { color: isActive ? ON_MAIN : colors.onPrimaryContainer }]}>{[...nickname][0]}</Text>
    </View>
  );
}

/**
 * `zIndex` lifts the sidebar over the page column, which is drawn later and would otherwise cover
 * the shadow at the right edge. The collapsed styles follow the full ones in the lists and
 * override their size and padding, but keep the radius: 22 on a square of 40 gives a circle.
 */
const styles = StyleSheet.create({
  sidebar: { borderRightWidth: 1, zIndex: 1, boxShadow: '2px 0 12px rgba(76, 29, 149, 0.06)' },
  brand: { height: 90, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  logo: { width: 48, height: 48, borderRadius: 12 },
  smallLogo: { width: 40, height: 40, borderRadius: 10 },
  name: { fontFamily: 'Fredoka-Regular', fontSize: 28, lineHeight: 36 },
  menu: { flex: 1, borderTopWidth: 1 },
  entries: { paddingVertical: 12, paddingHorizontal: 12, gap: 4 },
  entry: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderRadius: 22,
    overflow: 'hidden',
  },
  collapsedEntry: { width: 40, height: 40, paddingHorizontal: 0, justifyContent: 'center', alignSelf: 'center' },
  fill: { ...StyleSheet.absoluteFill },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 22 },
  activeLabel: { fontWeight: '600' },
  footer: { borderTopWidth: 1, padding: 10 },
  user: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 8,
    borderRadius: 28,
    overflow: 'hidden',
  },
  collapsedUser: { width: 44, height: 44, paddingHorizontal: 0, justifyContent: 'center', alignSelf: 'center' },
  avatar: { width: 40, height: 40, borderRadius: 20 },
  initial: { alignItems: 'center', justifyContent: 'center' },
  letter: { fontSize: 17, lineHeight: 24, fontWeight: '600' },
});
