import { lookupColors } from './colors';

export type Look = { isMobile: boolean; isNarrowDetail: boolean };

export const createLookupPalette = (isDark: boolean, { isMobile }: Look) => ({
  /** Returns the first value in wide windows, the second one on phones. */
  wide: <Value>(inWide: Value, inNarrow: Value) => (isMobile ? inNarrow : inWide),
  ...lookupColors[isDark ? 'dark' : 'light'],
});

export type LookupPalette = ReturnType<typeof createLookupPalette>;

export const row = { flexDirection: 'row', alignItems: 'center' } as const;
export const centred = { alignItems: 'center', justifyContent: 'center' } as const;
