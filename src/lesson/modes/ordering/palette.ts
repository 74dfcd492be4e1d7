/**
 * Holds the exercise's colours as two fixed objects, one for each mode, and `buildPalette` returns
 * one of them. Nothing is built per call, so the same mode gives the same object and its identity
 * can serve as a dependency.
 */
const accent = '#06B6D4';

/**
 * This object also sets the type of the palette. Its values count as plain strings, so the dark
 * one may differ in each.
 */
const light = {
  accent,
  text: '#1E293B',
  dimText: '#5B6A80',
  pool: { background: '#FFFFFF', border: 'rgba(15,23,42,0.10)', text: '#334155' },
  selected: { background: '#E6F8FB', border: 'rgba(6,182,212,0.48)', text: '#0F172A' },
  placeholder: {
    background: 'rgba(248,250,252,0.70)',
    border: 'rgba(100,116,139,0.24)',
    text: 'rgba(100,116,139,0.36)',
  },
  target: { background: 'rgba(255,255,255,0.40)', border: 'rgba(6,182,212,0.30)' },
  hovered: 'rgba(236,254,255,0.80)',
  reset: { background: 'rgba(6,182,212,0.10)', border: 'rgba(6,182,212,0.30)' },
  card: '#FFFFFF',
};

/**
 * The type demands the same keys at each level, so a colour added to one mode alone doesn't
 * compile.
 */
const dark: typeof light = {
  accent,
  text: '#FFFFFF',
  dimText: '#94A3B8',
  pool: { background: '#151821', border: 'rgba(148,163,184,0.24)', text: '#D1D5DB' },
  selected: { background: '#0E2A33', border: 'rgba(6,182,212,0.48)', text: '#FFFFFF' },
  placeholder: { background: 'rgba(15,23,42,0.16)', border: 'rgba(148,163,184,0.26)', text: 'rgba(148,163,184,0.18)' },
  target: { background: '#151515', border: 'rgba(6,182,212,0.48)' },
  hovered: 'rgba(6,182,212,0.12)',
  reset: { background: 'rgba(6,182,212,0.16)', border: 'rgba(6,182,212,0.42)' },
  card: '#0F172A',
};

/** The exercise's own colours. Chips are opaque: they fly over one another. */
export const buildPalette = (isDarkMode: boolean): typeof light => (isDarkMode ? dark : light);
