/*
 * Draws the row of tabs that switches between the shelf pages and, outside phones, a button that
 * leads back to `Books`. It keeps no selection of its own: the tab equal to `activeRoute` is the
 * chosen one, and a press asks the frame to navigate, after which the new route moves the
 * highlight. Without a match, no tab is highlighted.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { getShelfContentHorizontalPadding, SHELF_PAGE_MAX_CONTENT_WIDTH } from '@/dialogs/shelf';
import { useShellColors } from '../colors';
import { type MainPage, shelfTabs, titleOf } from './layoutRules';
import { useLayoutSize } from './useLayoutSize';

type ShelfSwitchHeaderProps = { activeRoute: string; onNavigateRoute: (route: MainPage) => void };

/** The tabs above the learner's own books: reviews, mistakes, favourites. */
export function ShelfSwitchHeader({ activeRoute, onNavigateRoute }: ShelfSwitchHeaderProps) {
  const { colors } = useAppTheme();
  // Renamed because the imported `shelfTabs`, the list of routes, is needed below as well.
  const { shelfTabs: look } = useShellColors();
  // The side padding follows from the window's width, while the row itself is centred and stops
  // growing at `SHELF_PAGE_MAX_CONTENT_WIDTH`. Phones leave out the back button, so the tabs get
  // the full row.
  const { width, isMobile } = useLayoutSize();
  return (
    <View style={styles.strip}>
      <View style={[styles.row, { paddingHorizontal: getShelfContentHorizontalPadding(width) }]}>
        {isMobile ? null : (
          <Pressable
            role="button"
            aria-label={`返回${titleOf('Books')}`}
            onPress={() => onNavigateRoute('Books')}
            style={({ pressed }) => [styles.back, { borderColor: colors.outlineVariant }, pressed && styles.pressed]}
          >
            <Icon name="chevron-left" size={22} color={colors.onSurfaceVariant} />
            <Text numberOfLines={1} style={[styles.backLabel, { color: colors.onSurface }]}>
              {titleOf('Books')}
            </Text>
          </Pressable>
        )}
        <View role="tablist" style={[styles.tabs, { backgroundColor: look.ground }]}>
          {shelfTabs.map((route) => (
            <ShelfTab
              key={route}
              label={titleOf(route)}
              isActive={route === activeRoute}
              onPress={() => onNavigateRoute(route)}
            />
          ))}
        </View>
      </View>
    </View>
  );
}

/**
 * A label too long for its tab is scaled down first, to no less than 0.82 of its size, which is
 * about 13 instead of 16; only then is it cut. The chosen tab is marked by its ground, its text
 * colour and a heavier weight, and `aria-selected` tells screen readers the same.
 */
function ShelfTab({ label, isActive, onPress }: { label: string; isActive: boolean; onPress: () => void }) {
  const { shelfTabs: look } = useShellColors();
  return (
    <Pressable
      role="tab"
      aria-label={label}
      aria-selected={isActive}
      onPress={onPress}
      style={({ pressed }) => [styles.tab, isActive && { backgroundColor: look.chosen }, pressed && styles.pressed]}
    >
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.82}
        style={[styles.tabLabel, { color: isActive ? look.onChosen : look.label }, isActive && styles.activeLabel]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The sizes depend on each other: the strip of 48 less a padding of 4 above and below leaves the
 * 40 of a tab, and the radii of 24 and 20 are half of each height. Changing one height means
 * changing the others.
 */
const styles = StyleSheet.create({
  strip: { paddingVertical: 8 },
  row: {
    width: '100%',
    maxWidth: SHELF_PAGE_MAX_CONTENT_WIDTH,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
  },
  back: {
    height: 44,
    minWidth: 132,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingRight: 16,
    paddingLeft: 8,
    borderWidth: 1,
    borderRadius: 22,
  },
  backLabel: { fontSize: 16, lineHeight: 22 },
  pressed: { opacity: 0.75 },
  tabs: { flex: 1, height: 48, flexDirection: 'row', gap: 4, padding: 4, borderRadius: 24 },
  tab: { flex: 1, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  tabLabel: { fontSize: 16, lineHeight: 22, fontWeight: '400' },
  activeLabel: { fontWeight: '500' },
});
