/*
 * Chooses between the consent question, the start page and the app's navigation according to the
 * start-up phase. Once the phase is "ready", navigation reports each page to the platform and
 * remembers its link, while a component that draws nothing looks after analytics, updates, the
 * cache and uploads. As that component isn't mounted earlier, analytics doesn't start from here
 * while consent is still being asked for.
 */
import {
  NavigationContainer,
  type NavigationState,
  type Theme,
  useNavigationContainerRef,
} from '@react-navigation/native';
import { useEffect, useMemo } from 'react';
import { Linking } from 'react-native';
import { initUmeng } from '@/app/analytics';
import { env } from '@/app/config/env';
import { type RouteName, routeEntry, routeTable } from '@/app/routeTable';
import { ClosingShield } from '@/app/screen/DoubleTapShield';
import { useAppState } from '@/app/screen/useAppState';
import { onNewDay } from '@/app/screen/useReturn';
import { cacheStorage } from '@/app/storage';
import { useAppTheme } from '@/app/theme/themes';
import { enterPage } from '@/platform/enterPage';
import { whenIdle } from '@/platform/idle';
import { page } from '@/platform/page';
import { useIsAway, useUploadWhenAway } from '@/study/studyPresence';
import { getActiveRoute } from './currentRoute';
import { InitialPrivacyConsentModal } from './InitialPrivacyConsentModal';
import { getPathFromState, getStateFromPath, linkPrefixes } from './links';
import { RootNavigator } from './RootNavigator';
import { StartPage } from './StartPage';
import { agreeToTerms, resumeInForeground, useStartUp } from './startUp';
import { checkUpdate, knowsVersion } from './update/useVersionCheck';

/** Restores the page if Android restarts the app's views, for example after a new font size. */
let lastLink: string | null = null;

const linking = {
  prefixes: linkPrefixes(env.WEB_ORIGIN, __DEV__),
  getStateFromPath,
  getPathFromState,
  // A link that opened the app comes first, then the last page seen. The variable belongs to the
  // module, so it outlives the views but not the app's process.
  getInitialURL: async () => (lastLink = (await Linking.getInitialURL()) ?? lastLink),
};

/** The title of the browser's tab. */
const documentTitle = {
  // A page titled "设置" gives "设置 - Lexivo", and a page without a title gives just "Lexivo".
  formatter: (options: { title?: string } | undefined) => [options?.title, 'Lexivo'].filter(Boolean).join(' - '),
};

function followPage(state: NavigationState | undefined): void {
  if (!state) return;
  const path = getPathFromState(state);
  lastLink = `lexivo:/${path}`;
  const name = getActiveRoute(state)?.name ?? '';
  // hasOwn ignores inherited names such as "toString", which makes the cast below valid. For an
  // unknown route the link is still remembered, but no page is reported.
  if (!Object.hasOwn(routeTable, name)) return;
  const { title, place } = routeEntry(name as RouteName);
  // The query is cut off, so "/word?id=3" is reported as "/word".
  enterPage(path.split('?')[0]!, title, { isBegunAnew: place !== 'main' });
}

export const AppNavigator = () => (
  <>
    <CurrentPhase />
    <ClosingShield />
  </>
);

function CurrentPhase() {
  // The order of the checks matters: "asking" needs its own screen, and every other phase before
  // "ready" shows the start page.
  const phase = useStartUp((state) => state.phase);
  if (phase === 'asking') return <InitialPrivacyConsentModal visible onAgree={agreeToTerms} />;
  if (phase !== 'ready') return <StartPage />;
  return (
    <>
      <Navigation />
      <Upkeep />
    </>
  );
}

/**
 * onReady reports the first page, because onStateChange hears only of later changes.
 */
function Navigation() {
  const container = useNavigationContainerRef();
  return (
    <NavigationContainer
      ref={container}
      onReady={() => followPage(container.getRootState())}
      theme={useNavigationTheme()}
      linking={linking}
      fallback={<StartPage />}
      documentTitle={documentTitle}
      onStateChange={(state) => {
        followPage(state);
        whenIdle(() => void checkUpdate(), 5000);
      }}
    >
      <RootNavigator />
    </NavigationContainer>
  );
}

/** Looks for updates and deletes old cached data when the device is idle, so that the first page isn't delayed. */
function Upkeep() {
  useEffect(() => {
    initUmeng();
    // knowsVersion is read after the check has ended, since only then can it show whether the
    // version could be fetched.
    whenIdle(() => {
      // Without a network, expired content is all that the learner has.
      void checkUpdate().then(() => knowsVersion() && cacheStorage.clearExpired());
      page.registerServiceWorker();
    }, 5000);
  }, []);
  useAppState(checkUpdate);
  useAppState(resumeInForeground);
  // The function that onNewDay returns becomes the effect's cleanup.
  useEffect(() => onNewDay(resumeInForeground), []);
  useUploadWhenAway(useIsAway());
  return null;
}

const FONT = 'Roboto-Regular';
/**
 * Defined outside the hook, so it stays the same object and needs no place among the memo's
 * dependencies.
 */
const fonts: Theme['fonts'] = {
  regular: { fontFamily: FONT, fontWeight: '400' },
  medium: { fontFamily: FONT, fontWeight: '500' },
  bold: { fontFamily: FONT, fontWeight: '700' },
  heavy: { fontFamily: FONT, fontWeight: '900' },
};

/**
 * Translates the app's colours into the navigation library's names: surface becomes card,
 * onSurface text, outline border, and error notification. The memo keeps the same theme object
 * until `dark` or `colors` changes, so other renders don't hand the navigation a new theme.
 */
function useNavigationTheme(): Theme {
  const { dark, colors } = useAppTheme();
  return useMemo(() => {
    const { primary, background, surface: card, onSurface: text, outline: border, error: notification } = colors;
    return { dark, colors: { primary, background, card, text, border, notification }, fonts };
  }, [dark, colors]);
}
