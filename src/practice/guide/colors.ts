/*
 * Holds the guide's colours for both themes. `variantsOf` turns the pairs, light colour first,
 * into two palettes when the module loads; `guideColors` then picks one and narrows it to a
 * method. The constants below it don't pass through that choice, so whoever uses them picks the
 * shade for the theme.
 */
import { pair, variantsOf } from '@/app/theme/pairs';
import { roles } from '@/app/theme/roles';
import type { SplitMethod } from '../modePicker/modes';

const palettes = variantsOf({
  background: pair('#F8FAFC', '#0B1220'),
  header: pair('#FFFFFF', '#0F172A'),
  surface: roles.card,
  border: pair('#E2E8F0', '#1F2937'),
  title: pair('#0F172A', '#F1F5F9'),
  body: pair('#475569', '#A3B1C6'),
  quote: pair('#F8FAFC', '#0F172A'),
  chip: pair('#F1F5F9', 'rgba(148,163,184,0.16)'),
  footer: pair('#F1F5F9', '#0F172A'),
  onAccent: pair('#FFFFFF', '#0B1220'),
  switchBg: pair('#F1F5F9', '#1E293B'),
  tabActiveBg: pair('#FFFFFF', '#334155'),
  tabInactiveText: pair('#5B6A80', '#94A3B8'),
  activeText: { chunking: pair('#4f46e5', '#a5b4fc'), skeleton: pair('#047857', '#6ee7b7') },
  pieces: { highlight: pair('#b45309', '#ff9800'), modifier: pair('#0f766e', '#14d8bd') },
});

/**
 * Replaces `activeText`, which covers both methods, with the one colour needed: dark and skeleton
 * give a `tabActiveText` of `#6ee7b7`. `isDark` goes along for components that choose between
 * shades themselves.
 */
export function guideColors(isDark: boolean, method: SplitMethod) {
  const { activeText, ...palette } = palettes[isDark ? 'dark' : 'light'];
  return { ...palette, isDark, tabActiveText: activeText[method] };
}

export type GuideColors = ReturnType<typeof guideColors>;

export const METHOD_ACCENTS = {
  chunking: {
    accent: '#4f46e5',
    accentSoft: '#eef2ff',
    accentStrong: '#312e81',
    accentDarkSoft: 'rgba(79,70,229,0.18)',
  },
  skeleton: {
    accent: '#047857',
    accentSoft: '#ecfdf5',
    accentStrong: '#064e3b',
    accentDarkSoft: 'rgba(5,150,105,0.18)',
  },
};

export const EXAMPLE_TONES = {
  chunking: { toneBgLight: '#f8fafc', toneBgDark: '#1e1b4b' },
  skeleton: { toneBgLight: '#f8fafc', toneBgDark: '#003b2f' },
};

export const BENEFIT_SIGNS = { ease: '#4f46e5', flow: '#0891b2', focus: '#059669', use: '#d97706' };
