import { createContext, use } from 'react';
import { variantOf } from '@/app/theme/pairs';
import type { Accent } from '../addresses';
import type { Scheme } from '../wordDocument';
import { cardTokens, itemSchemes } from './colors';

const themeOf = (mode: 'light' | 'dark') => ({
  tokens: variantOf(cardTokens, mode),
  colorScheme: variantOf(itemSchemes, mode),
  isDark: mode === 'dark',
});

export const cardThemes = { light: themeOf('light'), dark: themeOf('dark') };

/** The colours of a syllable while it's read aloud in this accent, taken from those of prefixes and roots. */
export const ACCENT_SCHEMES = { american: 'prefix', british: 'root' } as const satisfies Record<Accent, Scheme>;

export const WordDetailTheme = createContext(cardThemes.light);
export const useWordDetailTheme = () => use(WordDetailTheme);
