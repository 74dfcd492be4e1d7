/*
 * Draws the main menu of phones as a row of entries from a fixed table. Each entry tests the
 * active route to decide whether it is lit, and a press reports its target page to the frame,
 * which does the navigating. The bookshelf's entry has no fixed target: its placeholder is
 * replaced by the tab that the frame remembers. The bar also covers the inset at the bottom of the
 * screen, which the frame leaves to it on phones.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { routeTable } from '@/app/routeTable';
import { useAppTheme, useRoles } from '@/app/theme/themes';
import { type MenuIcon, sidebarIcons } from '@/dialogs/menuIcons';
import { ACTIVE_ENTRY, useShellColors } from '../colors';
import { isProfile, type MainPage, shelfTabs, titleOf } from './layoutRules';

/**
 * `route` is where a press leads, while `isActiveOn` says on which pages the entry is lit. They
 * are separate because an entry can stand for several pages.
 */
type Entry = {
  label: string;
  icon: MenuIcon;
  activeIcon: MenuIcon;
  iconSize?: number;
  /** `lastShelfTab` is the bookshelf's tab that was open last. */
  route: MainPage | 'lastShelfTab';
  isActiveOn: (route: string) => boolean;
};

/**
 * `includes` needs its array as `this`, hence the `bind`. The cast hides its optional second
 * parameter, a start index, so callers should pass just the route.
 */
const oneOf = (...routes: string[]) => routes.includes.bind(routes) as (route: string) => boolean;

/**
 * Pages without an entry of their own light a related one: on `WordLookup`, the entry for
 * `CoursePacks` is lit, though a press on it opens `CoursePacks`. A new main page has to be added
 * to one of these tests, or no entry is lit on it. Labels also serve as React keys and must
 * differ.
 */
const ENTRIES: readonly Entry[] = [
  {
    label: titleOf('Home'),
    icon: sidebarIcons.home,
    activeIcon: sidebarIcons.homeActive,
    route: 'Home',
    isActiveOn: oneOf('Home'),
  },
  {
    label: routeTable.CoursePacks.narrowHeader.title,
    icon: sidebarIcons.coursePacks,
    activeIcon: sidebarIcons.coursePacksActive,
    route: 'CoursePacks',
    isActiveOn: oneOf('CoursePacks', 'WordLibrary', 'WordLookup'),
  },
  {
    label: titleOf('Books'),
    icon: sidebarIcons.favoriteBook,
    activeIcon: sidebarIcons.favoriteBookActive,
    route: 'lastShelfTab',
    isActiveOn: oneOf('Books', 'KnowledgeBase', 'AiTalk', ...shelfTabs),
  },
  {
    label: titleOf('Rankings'),
    icon: sidebarIcons.rank,
    activeIcon: sidebarIcons.rankActive,
    iconSize: 27,
    route: 'Rankings',
    isActiveOn: oneOf('Rankings'),
  },
  {
    label: '我的',
    icon: sidebarIcons.profile,
    activeIcon: sidebarIcons.profileActive,
    iconSize: 27,
    route: 'Profile',
    isActiveOn: isProfile,
  },
];

/** With larger letters, a label of four characters wouldn't fit below its icon on a phone 360 px wide. */
const LARGEST_LETTERS = 1.25;

type MobileBottomNavigationProps = {
  activeRoute: string;
  lastShelfTab: MainPage;
  onNavigateRoute: (route: MainPage) => void;
};

export function MobileBottomNavigation({ activeRoute, lastShelfTab, onNavigateRoute }: MobileBottomNavigationProps) {
  // The themes set the bar off differently: the light one by a shadow, the dark one by a line at
  // the top. `edge` therefore shows only in the dark theme, as `lightBar` has no border width.
  const { dark } = useAppTheme();
  const { ground, edge } = useShellColors().bottomBar;
  // An inset of 34 is used as it is; an inset of 0 becomes a padding of 2.
  const { bottom } = useResolvedSafeAreaInsets();
  return (
    <View
      role="navigation"
      aria-label="主菜单"
      style={[
        styles.bar,
        dark ? styles.darkBar : styles.lightBar,
        { backgroundColor: ground, borderColor: edge, paddingBottom: bottom || 2 },
      ]}
    >
      {ENTRIES.map((entry) => (
        <BarEntry
          key={entry.label}
          entry={entry}
          isActive={entry.isActiveOn(activeRoute)}
          onPress={() => onNavigateRoute(entry.route === 'lastShelfTab' ? lastShelfTab : entry.route)}
        />
      ))}
    </View>
  );
}

type BarEntryProps = { entry: Entry; isActive: boolean; onPress: () => void };

/**
 * The disc comes before the icon in the tree, so the icon is painted on top of it. The slot
 * measures 36 by 36 in both states, so nothing moves when an entry becomes active. Entries share
 * the width equally: on a phone 360 px wide each gets 72, and four full-width characters of 14
 * take 70 at the largest scale of 1.25.
 */
function BarEntry({ entry, isActive, onPress }: BarEntryProps) {
  const { mainText, onMain } = useRoles();
  const color = useShellColors().bottomBar.entry;
  const DrawnIcon = isActive ? entry.activeIcon : entry.icon;
  return (
    <Pressable
      role="button"
      aria-label={entry.label}
      aria-current={isActive ? 'page' : undefined}
      onPress={onPress}
      style={whenPressed(styles.entry)}
    >
      <View style={[styles.slot, isActive && styles.glow]}>
        {isActive ? (
          <LinearGradient
            colors={ACTIVE_ENTRY.bottomBar}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={styles.disc}
          />
        ) : null}
        <DrawnIcon size={entry.iconSize} color={isActive ? onMain : color} />
      </View>
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={LARGEST_LETTERS}
        style={[styles.label, { color: isActive ? mainText : color }]}
      >
        {entry.label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 88, flexDirection: 'row', alignItems: 'center' },
  // A box shadow, since Android's `elevation` would lift the bar above dialogs.
  lightBar: { boxShadow: '0 -4px 16px rgba(76, 29, 149, 0.08)' },
  darkBar: { borderTopWidth: 1 },
  entry: { flex: 1, height: 70, alignItems: 'center', justifyContent: 'center', gap: 4 },
  slot: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  glow: { boxShadow: '0 4px 8px rgba(124, 92, 252, 0.35)' },
  disc: { ...StyleSheet.absoluteFill, borderRadius: 18 },
  label: { maxWidth: '100%', fontSize: 14, lineHeight: 20 },
});
