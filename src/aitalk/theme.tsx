/*
 * Works out the AI talk styles once per theme change and shares them through a context.
 */
import { createContext, useContext, useMemo, type ReactNode } from 'react';
import { useAppTheme } from '@/app/theme/themes';
import { getAiTalkStyles, type AiTalkStyles } from './styles';

const Styles = createContext<AiTalkStyles | null>(null);

export function AiTalkThemeProvider({ children }: { children: ReactNode }) {
  const { dark } = useAppTheme();
  const styles = useMemo(() => getAiTalkStyles(Boolean(dark)), [dark]);
  return <Styles.Provider value={styles}>{children}</Styles.Provider>;
}

export function useAiTalkStyles(): AiTalkStyles {
  const given = useContext(Styles);
  const { dark } = useAppTheme();
  // Outside the provider the styles still work, but in dark mode each render builds a new object.
  return given ?? getAiTalkStyles(Boolean(dark));
}
