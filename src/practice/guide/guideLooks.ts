/*
 * Combines the guide's colours from a palette for the theme and one text colour for the theme and
 * method.
 */
import type { SplitMethod } from '../modePicker/modes';

/**
 * Keep the same keys in both halves, as `guideColors` reads whichever one the theme selects.
 */
const PALETTES = {
  light: {
    background: '#F8FAFC',
    header: '#FFFFFF',
    surface: '#FFFFFF',
    border: '#E2E8F0',
    title: '#0F172A',
    body: '#475569',
    quote: '#F8FAFC',
    chip: '#F1F5F9',
    footer: '#F1F5F9',
    switchBg: '#F1F5F9',
    tabActiveBg: '#FFFFFF',
    tabInactiveText: '#5B6A80',
  },
  dark: {
    background: '#0B1220',
    header: '#0F172A',
    surface: '#111827',
    border: '#1F2937',
    title: '#F1F5F9',
    body: '#A3B1C6',
    quote: '#0F172A',
    chip: 'rgba(148,163,184,0.16)',
    footer: '#0F172A',
    switchBg: '#1E293B',
    tabActiveBg: '#334155',
    tabInactiveText: '#94A3B8',
  },
};

const ACTIVE_TEXT = {
  light: { chunking: '#4f46e5', skeleton: '#059669' },
  dark: { chunking: '#a5b4fc', skeleton: '#6ee7b7' },
};

/**
 * The method changes `tabActiveText` alone: dark with skeleton gives '#6ee7b7', and the rest is
 * the dark palette.
 */
export function guideColors(isDark: boolean, method: SplitMethod) {
  const mode = isDark ? 'dark' : 'light';
  return { ...PALETTES[mode], isDark, tabActiveText: ACTIVE_TEXT[mode][method] };
}

export type GuideColors = ReturnType<typeof guideColors>;
