import '@/platform/back'; // first, to get the browser's back button before the navigators do
import '@/platform/radioKeys';
import '@/app/screen/reducedMotion';
import { lazy, useEffect } from 'react';
import { LogBox, StatusBar, StyleSheet, useColorScheme } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { PaperProvider } from 'react-native-paper';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { ErrorBoundary } from '@/app/components/ErrorBoundary';
import { Icon, type IconName } from '@/app/components/Icon';
import { Notices } from '@/app/components/Notices';
import { installGlobalDiagnosticHandlers } from '@/app/diagnostics';
import { onLearnSettingsUpdate } from '@/app/settings/updateLearnSettings';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { theme } from '@/app/theme/themes';
import { resolveThemeMode, useThemeStore } from '@/app/theme/useThemeStore';
import { useFonts } from '@/platform/fonts';
import { page } from '@/platform/page';
import { AppNavigator } from '@/shell/AppNavigator';
import { startUp, useHasFirstPage } from '@/shell/startUp';

LogBox.ignoreLogs(['Non-serializable values were found in the navigation state']);

/** Browsers measure the safe area one frame late. These values avoid a blank first frame. */
const UNMEASURED = { frame: { x: 0, y: 0, width: 0, height: 0 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };

const paperSettings = {
  icon: ({ name, size, color }: { name: unknown; size: number; color?: string }) => (
    <Icon name={name as IconName} size={size} color={color} />
  ),
};

/** The app. In development, the addresses "#specimen" and "#words" show sample texts and words of lessons instead. */
const Root =
  (process.env.NODE_ENV !== 'production' &&
    {
      '#specimen': lazy(() => import('@/text/specimen/Specimen')),
      '#words': lazy(() => import('@/dictionary/WordSpecimen')),
    }[globalThis.location?.hash]) ||
  AppNavigator;

// Start reading the disk before the first render, while the browser still compiles the first page's code.
void useThemeStore.getState().initTheme();
void startUp();
void useSettingsStore.getState().loadSettings();
onLearnSettingsUpdate(() => void useSettingsStore.getState().loadSettings());

export function App() {
  useEffect(() => installGlobalDiagnosticHandlers(), []);
  const hasFirstPage = useHasFirstPage();
  const fontsReady = useFonts();
  const deviceScheme = useColorScheme();
  const themeMode = useThemeStore((state) => state.themeMode);
  const mode = resolveThemeMode(themeMode, deviceScheme);
  const followsDevice = themeMode === 'system';
  const { background } = theme[mode].colors;
  useEffect(
    () => page.setLook({ dark: mode === 'dark', background, followsDevice }),
    [mode, background, followsDevice],
  );

  if (!fontsReady || !hasFirstPage) return null; // the app's name or a phone's splash screen is still shown
  return (
    <GestureHandlerRootView style={styles.root}>
      <ErrorBoundary>
        <SafeAreaProvider initialMetrics={initialWindowMetrics ?? UNMEASURED}>
          <PaperProvider theme={theme[mode]} settings={paperSettings}>
            <Root />
            <Notices />
            <StatusBar barStyle={mode === 'dark' ? 'light-content' : 'dark-content'} />
          </PaperProvider>
        </SafeAreaProvider>
      </ErrorBoundary>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
