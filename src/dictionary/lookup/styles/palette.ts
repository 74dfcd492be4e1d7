import { lookupColors } from './colors';

export type Look = { isMobile: boolean; isNarrowDetail: boolean };

/** What the lookup's groups of styles are made with. */
export const createLookupPalette = (isDark: boolean, { isMobile }: Look) => ({
  /** One value for wide windows, one for a phone's. */
  wide: <Value>(inWide: Value, inNarrow: Value) => (isMobile ? inNarrow : inWide),
  ...lookupColors[isDark ? 'dark' : 'light'],
});

export type LookupPalette = ReturnType<typeof createLookupPalette>;

export const row = { flexDirection: 'row', alignItems: 'center' } as const;
export const centred = { alignItems: 'center', justifyContent: 'center' } as const;
