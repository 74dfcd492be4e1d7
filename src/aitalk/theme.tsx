import { createContext, useContext, useMemo, type ReactNode } from 'react';
import { useAppTheme } from '@/app/theme/themes';
import { getAiTalkStyles, type AiTalkStyles } from './styles';

const Styles = createContext<AiTalkStyles | null>(null);

/** Outermost in each screen of the conversations: everything below draws from one sheet. */
export function AiTalkThemeProvider({ children }: { children: ReactNode }) {
  const { dark } = useAppTheme();
  const styles = useMemo(() => getAiTalkStyles(Boolean(dark)), [dark]);
  return <Styles.Provider value={styles}>{children}</Styles.Provider>;
}

export function useAiTalkStyles(): AiTalkStyles {
  const given = useContext(Styles);
  const { dark } = useAppTheme();
  return given ?? getAiTalkStyles(Boolean(dark));
}

/** Colours of icons, which no style entry carries. */
export const useIconColors = () =>
  useAppTheme().dark
    ? {
        muted: '#C2CAD9',
        chevron: '#B8C2D2',
        sound: '#D8E0EF',
        strong: '#E5E7EB',
        active: '#A78BFA',
        accent: '#A99AFF',
        idleSend: '#718096',
      }
    : {
        muted: '#5b6a80',
        chevron: '#94a3b8',
        sound: '#334155',
        strong: '#303744',
        active: '#7c5cf0',
        accent: '#7558ef',
        idleSend: '#94A3B8',
      };
