import { act, cleanup, configure, render } from '@testing-library/react';
import type { ReactElement } from 'react';
import { PaperProvider } from 'react-native-paper';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach } from 'vitest';
import { Notices } from '@/app/components/Notices';
import { theme } from '@/app/theme/themes';

afterEach(cleanup);
// Tests wait up to 20 s for a change of the view, since a busy machine is slow.
configure({ asyncUtilTimeout: 20_000 });

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/** Draws a view as the app's root would: with the theme, on a device with these insets. */
export const draw = (view: ReactElement, { insets = NO_INSETS } = {}) =>
  render(view, {
    wrapper: ({ children }) => (
      <SafeAreaInsetsContext value={insets}>
        <PaperProvider theme={theme.light}>
          {children}
          <Notices />
        </PaperProvider>
      </SafeAreaInsetsContext>
    ),
  });

export function resizeWindow(width: number, height = 800): void {
  const { documentElement } = document;
  Object.defineProperty(documentElement, 'clientWidth', { value: width, configurable: true });
  Object.defineProperty(documentElement, 'clientHeight', { value: height, configurable: true });
  act(() => void window.dispatchEvent(new Event('resize')));
}
