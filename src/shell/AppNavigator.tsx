import { NavigationContainer, type Theme } from '@react-navigation/native';
import { useEffect, useMemo } from 'react';
import { UpdateNotification } from '@/app/components/UpdateNotification';
import { initUmeng } from '@/app/analytics';
import { env } from '@/app/config/env';
import { type RouteName, routeTable } from '@/app/routeTable';
import { useAppState } from '@/app/screen/useAppState';
import { useVersionCheck } from '@/app/screen/useVersionCheck';
import { useAppTheme } from '@/app/theme/themes';
import { InitialPrivacyConsentModal } from './InitialPrivacyConsentModal';
import { getPathFromState, getStateFromPath, linkPrefixes } from './links';
import { PageLoading } from './RestingPage';
import { RootNavigator } from './RootNavigator';
import { agreeToTerms, useStartUp } from './startUp';

const linking = { prefixes: linkPrefixes(env.WEB_ORIGIN, __DEV__), getStateFromPath, getPathFromState };

/** What a browser writes on the page's tab. */
const documentTitle = {
  formatter: (_options: unknown, route: { name: string } | undefined) => {
    const title = route && Object.hasOwn(routeTable, route.name) && routeTable[route.name as RouteName].title;
    return title ? `${title} - Lexivo` : 'Lexivo';
  },
};

/** The app below its theme: first the learner's agreement, then everything else. */
export function AppNavigator() {
  const phase = useStartUp((state) => state.phase);
  if (phase === 'reading') return <PageLoading />;
  if (phase === 'asking') return <InitialPrivacyConsentModal visible onAgree={agreeToTerms} />;
  return <AgreedApp />;
}

function AgreedApp() {
  const { startChecking, checkUpdate, hasUpdate, newVersion, refreshApp } = useVersionCheck();
  useEffect(() => {
    initUmeng();
    void startChecking();
  }, [startChecking]);
  useAppState(checkUpdate);
  return (
    <>
      <NavigationContainer
        theme={useNavigationTheme()}
        linking={linking}
        documentTitle={documentTitle}
        onStateChange={() => void checkUpdate()}
      >
        <RootNavigator />
      </NavigationContainer>
      <UpdateNotification visible={hasUpdate} newVersion={newVersion} onRefresh={refreshApp} />
    </>
  );
}

const FONT = 'Roboto-Regular';
const fonts: Theme['fonts'] = {
  regular: { fontFamily: FONT, fontWeight: '400' },
  medium: { fontFamily: FONT, fontWeight: '500' },
  bold: { fontFamily: FONT, fontWeight: '700' },
  heavy: { fontFamily: FONT, fontWeight: '900' },
};

function useNavigationTheme(): Theme {
  const { dark, colors } = useAppTheme();
  return useMemo(() => {
    const { primary, background, surface: card, onSurface: text, outline: border, error: notification } = colors;
    return { dark, colors: { primary, background, card, text, border, notification }, fonts };
  }, [dark, colors]);
}
