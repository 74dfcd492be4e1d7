/*
 * Two palettes with the same keys, and a hook that hands out the one that fits the app's theme.
 * Views of word practice read their colours through the hook and need not ask about the theme
 * themselves. The exported constants at the end stand outside both palettes and can be used
 * without the hook.
 */
import { useAppTheme } from '@/app/theme/themes';

// The colours of word practice: dark and light.

const dark = {
  page: '#0a0c14',
  ground: '#0f172a',
  halo: 'rgba(49,46,129,0.45)',
  particle: 'rgba(199,210,254,0.8)',
  card: '#1e293b',
  cardBehind: 'rgba(30,41,59,0.63)',
  cardBorder: 'rgba(148,163,184,0.42)',
  deckSide: '#1a2332',
  text: '#cbd5e1',
  quiet: '#94a3b8',
  icon: '#e2e8f0',
  strong: '#F8FAFC',
  button: 'rgba(255,255,255,0.16)',
  buttonBorder: 'rgba(255,255,255,0.08)',
  pill: 'rgba(30,41,59,0.85)',
  track: 'rgba(255,255,255,0.12)',
  trackBorder: 'rgba(255,255,255,0.16)',
  ghost: 'rgba(148,163,184,0.58)',
  hint: 'rgba(148,163,184,0.78)',
  line: 'rgba(148,163,184,0.48)',
  caret: '#ffffff',
  cell: '#475569',
  option: 'rgba(99,102,241,0.14)',
  optionBorder: 'rgba(129,140,248,0.4)',
  accent: '#818cf8',
};

/**
 * Typed by `dark`, so a colour that is added there must be added here too before the code
 * compiles.
 */
const light: typeof dark = {
  page: '#F8F7FF',
  ground: '#F8F7FF',
  halo: 'rgba(255,255,255,0.95)',
  particle: 'rgba(129,140,248,0.6)',
  card: '#ffffff',
  cardBehind: 'rgba(255,255,255,0.55)',
  cardBorder: 'rgba(148,163,184,0.85)',
  deckSide: '#f8fafc',
  text: '#334155',
  quiet: '#5b6a80',
  icon: '#334155',
  strong: '#334155',
  button: 'rgba(15,23,42,0.08)',
  buttonBorder: 'rgba(15,23,42,0.16)',
  pill: 'rgba(255,255,255,0.95)',
  track: 'rgba(255,255,255,0.8)',
  trackBorder: 'rgba(15,23,42,0.16)',
  ghost: 'rgba(148,163,184,0.72)',
  hint: 'rgba(100,116,139,0.7)',
  line: 'rgba(100,116,139,0.4)',
  caret: '#111827',
  cell: '#e5e7eb',
  option: 'rgba(99,102,241,0.06)',
  optionBorder: 'rgba(99,102,241,0.28)',
  accent: '#6366f1',
};

export type PracticeColors = typeof dark;

/**
 * Returns one of two objects that are made once, so the result stays the same object between
 * renders until the theme flag changes.
 */
export const usePracticeColors = (): PracticeColors => (useAppTheme().dark ? dark : light);

/** The same in both. */
export const RIGHT = '#60a5fa';
export const WRONG = '#f87171';
export const BADGE = '#ef4444';
export const DONE = '#22c55e';
export const PROGRESS = '#3b82f6';
