import type { AppTheme } from '@/app/theme/themes';

export type Look = { isMobile: boolean; isNarrowDetail: boolean };

/** The colours of the lookup, and what its groups of styles are made with. */
export function createLookupPalette({ dark, colors }: AppTheme, { isMobile }: Look) {
  const tint = (light: string, inDark: string) => (dark ? inDark : light);
  return {
    /** One value for wide windows, one for a phone's. */
    wide: <Value>(inWide: Value, inNarrow: Value) => (isMobile ? inNarrow : inWide),
    page: tint('#F8F7FF', colors.background),
    card: tint('#FFFFFF', colors.surface),
    soft: tint('#F5F3FF', 'rgba(139,92,246,0.14)'),
    quiet: tint('#F8FAFC', 'rgba(255,255,255,0.05)'),
    line: tint('#E9E5F8', 'rgba(255,255,255,0.10)'),
    text: tint('#0F172A', '#F1F5F9'),
    softText: tint('#475569', '#CBD5E1'),
    shadow: tint('0 6px 20px rgba(76,29,149,0.06)', '0 6px 20px rgba(0,0,0,0.25)'),
    raised: tint('0 16px 40px rgba(15,23,42,0.16)', '0 16px 40px rgba(0,0,0,0.5)'),
    green: { bg: tint('#ECFDF5', 'rgba(16,185,129,0.14)'), text: tint('#047857', '#6EE7B7') },
    red: { bg: tint('#FEF2F2', 'rgba(239,68,68,0.14)'), text: tint('#B91C1C', '#FCA5A5') },
    colors: {
      brand: colors.primary || '#7C3AED',
      /** The brand as a text: its violet is too dark for a dark page. */
      brandText: tint(colors.primary || '#7C3AED', '#A78BFA'),
      muted: tint('#5B6A80', '#CBD5E1'),
      iconStrong: tint('#25324A', '#E2E8F0'),
      iconMuted: tint('#64748B', '#94A3B8'),
      iconDisabled: tint('#CBD5E1', '#64748B'),
      danger: '#EF4444',
      pronunciationIcon: tint('#8B8F9D', '#A78BFA'),
      placeholder: '#94A3B8',
    },
  };
}

export type LookupPalette = ReturnType<typeof createLookupPalette>;

export const row = { flexDirection: 'row', alignItems: 'center' } as const;
export const centred = { alignItems: 'center', justifyContent: 'center' } as const;
