/*
 * Draws the frame around a page and derives what it shows from the navigation state. Each render
 * first works out the route in front; the header, the lit menu entry, the remembered shelf tab and
 * the handling of the back key follow from it. Presses in the menus and the header come back here
 * as callbacks and end in a page change or an opened dialog. Phones get a bar at the bottom, wider
 * windows a sidebar.
 */
import { useNavigationState } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { AppNavigation } from '@/app/navigation';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { useAppTheme } from '@/app/theme/themes';
import { openOverlay, type OverlayName } from '@/dialogs/overlays';
import { whenBackKey } from '@/platform/back';
import { useKeyboardHeight } from '@/platform/keyboard';
import { type ActiveRoute, currentRoute, getActiveRoute } from '../currentRoute';
import { UpdateNotification } from '../update/UpdateNotification';
import { useVersionCheck } from '../update/useVersionCheck';
import { HeadInfoBar } from './HeadInfoBar';
import {
  actionsFor,
  headerActions,
  type HeaderAction,
  headerFor,
  highlightedRoute,
  isLearning,
  isShelfTab,
  type MainPage,
} from './layoutRules';
import { IncompleteDownloadBanner } from './IncompleteDownloadBanner';
import { MobileBottomNavigation } from './MobileBottomNavigation';
import { Overlays } from './Overlays';
import { ShelfSwitchHeader } from './ShelfSwitchHeader';
import { Sidebar } from './Sidebar';
import { useLayoutSize } from './useLayoutSize';
import { useMainPages } from './useMainPages';

type AppLayoutProps = { children: ReactNode; navigation: AppNavigation; route: ActiveRoute };

/** The frame around every main page: the menu, the header bar and notices. */
export function AppLayout({ children, navigation, route }: AppLayoutProps) {
  const { colors } = useAppTheme();
  const { width, height, isMobile, sidebarWidth } = useLayoutSize();
  const insets = useResolvedSafeAreaInsets();
  // On phones the bottom bar adds this inset to its own padding, so counting it here too would
  // double the gap. Elsewhere the frame pads it, and the page's padding for the keyboard is
  // reduced by it: a keyboard of 300 over an inset of 20 needs 280 more.
  const bottom = isMobile ? 0 : insets.bottom;
  const keyboardHeight = useKeyboardHeight();
  const current = currentRoute(useNavigationState(getActiveRoute), route);
  const lastShelfTab = useLastShelfTab(current.name, isMobile);
  const { lit, goTo, navigateToMainRoute } = useMainPages(navigation, highlightedRoute(current.name));
  const sidebar = useSidebarState();
  const header = headerFor(current, isMobile, lastShelfTab);
  const goBack = () => header?.back && goTo(header.back.to, true);
  // With null, the page leaves the key alone. It takes the key just where the header has a way
  // back that also asks for it.
  useBackKey(header?.back?.withBackKey ? goBack : null);
  // If `overlay` stayed in the parameters, returning to Home would open the dialog again.
  useOverlayOfLink(current, () => navigation.navigate('Main', { screen: 'Home', params: {} }));

  return (
    <View
      style={[
        styles.frame,
        { backgroundColor: colors.background, paddingTop: insets.top, paddingLeft: insets.left },
        { paddingRight: insets.right, paddingBottom: bottom },
      ]}
    >
      <View style={styles.columns}>
        {isMobile ? null : (
          <Sidebar
            activeRoute={lit}
            width={sidebarWidth}
            isLow={height < 480}
            isCollapsed={sidebar.isCollapsed}
            onNavigateRoute={navigateToMainRoute}
          />
        )}
        <View role="main" style={styles.column}>
          {/* An exercise would begin anew after a reload. */}
          {current.name === 'KnowledgePractice' ? null : <Update />}
          <IncompleteDownloadBanner />
          {header ? (
            <HeadInfoBar
              header={header}
              width={width}
              isMobile={isMobile}
              {...actionsFor(current.name, isMobile)}
              isSidebarCollapsed={sidebar.isCollapsed}
              onSidebarCollapseToggle={sidebar.toggle}
              onBackPress={goBack}
              onAction={(action) => handleHeadInfoAction(action, goTo)}
            />
          ) : null}
          {isShelfTab(current.name) ? (
            <ShelfSwitchHeader activeRoute={lit} onNavigateRoute={navigateToMainRoute} />
          ) : null}
          {/* A page that ends above the keyboard scrolls its field into view. */}
          <View style={[styles.page, { paddingBottom: Math.max(0, keyboardHeight - bottom) }]}>{children}</View>
        </View>
      </View>
      {isMobile && !keyboardHeight && !isLearning(current.name) ? (
        <MobileBottomNavigation activeRoute={lit} lastShelfTab={lastShelfTab} onNavigateRoute={navigateToMainRoute} />
      ) : null}
      <Overlays />
    </View>
  );
}

/**
 * A component of its own, so that a change in the version check renders the notice again and not
 * the whole frame. During an exercise it is unmounted, and the hook with it.
 */
function Update() {
  const { hasUpdate, newVersion, refreshApp } = useVersionCheck();
  return <UpdateNotification visible={hasUpdate} newVersion={newVersion} onRefresh={refreshApp} />;
}

/** On phones, the bookshelf opens with the tab that the learner looked at last. */
function useLastShelfTab(current: string, isMobile: boolean): MainPage {
  const [last, setLast] = useState<MainPage>('Review');
  // Setting state while rendering makes React repeat this render at once, before the children, so
  // none of them is drawn with the old tab. The test `current !== last` ends the repetition, as
  // the second pass finds them equal.
  if (isMobile && isShelfTab(current) && current !== last) setLast(current);
  return last;
}

function useSidebarState() {
  const isCollapsed = useSettingsStore(({ sidebarCollapsed }) => sidebarCollapsed);
  const isLoaded = useSettingsStore((state) => state.isLoaded);
  useEffect(() => {
    // The effect depends on `isLoaded` alone, so renders during the loading don't start it a
    // second time.
    if (!isLoaded) void useSettingsStore.getState().loadSettings();
  }, [isLoaded]);

  async function toggle(): Promise<void> {
    const { loadSettings, updateSetting } = useSettingsStore.getState();
    if (!isLoaded) await loadSettings();
    await updateSetting('sidebarCollapsed', !isCollapsed);
  }
  return { isCollapsed, toggle };
}

/** Android calls the newest listener first, so an open dialog gets the key before the page. */
function useBackKey(goBack: (() => void) | null): void {
  // An effect event sees the `goBack` of the latest render, although the listener is registered
  // just once. Registering it anew at each change would make it the newest listener and put it
  // ahead of a dialog that is already open.
  const onBack = useEffectEvent(() => {
    goBack?.();
    return goBack !== null;
  });
  useEffect(() => whenBackKey(() => onBack()), []);
}

/** Opens the dialog that a link names, then removes its name from the page's parameters. */
function useOverlayOfLink({ name, params }: ActiveRoute, showPlainPage: () => void): void {
  const { overlay } = (params ?? {}) as { overlay?: OverlayName };
  // `showPlainPage` is a new function at each render. Called through an effect event, it stays out
  // of the dependencies, so a render in between doesn't cancel and restart the timer.
  const open = useEffectEvent((overlayName: OverlayName) => {
    openOverlay(overlayName);
    showPlainPage();
  });
  useEffect(() => {
    if (name !== 'Home' || !overlay) return;
    // Wait until the navigators have finished opening the link.
    const timer = setTimeout(() => open(overlay), 0);
    // Leaving the page before the timer fires means that the dialog isn't opened.
    return () => clearTimeout(timer);
  }, [name, overlay]);
}

/**
 * An action leads either to a page or to a dialog. Testing for the key `page` picks the case and
 * narrows the type, so the header can report an action without knowing its target.
 */
function handleHeadInfoAction(action: HeaderAction, goTo: (page: MainPage) => void): void {
  const { leadsTo } = headerActions[action];
  if ('page' in leadsTo) goTo(leadsTo.page);
  else openOverlay(leadsTo.overlay);
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  columns: { flex: 1, flexDirection: 'row' },
  column: { flex: 1 },
  page: { flex: 1 },
});
