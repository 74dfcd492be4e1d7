// Colours of `LearningModeModal`, the same in the light and the dark theme.

export const NAVY = {
  veil: 'rgba(2, 6, 23, 0.72)',
  panel: '#0f172a',
  card: '#1e293b',
  cardLine: '#334155',
  preview: '#0f172a',
  steps: '#020617',
  title: '#f8fafc',
  heading: '#e2e8f0',
  close: '#cbd5e1',
  text: '#94a3b8',
  arrow: '#64748b',
  unchosen: '#475569',
  main: '#2563eb',
};

/**
 * `text` colours both the title and the tick of a chosen card.
 */
export type MethodTone = { text: string; border: string; bg: string };

/**
 * The keys are the method ids by which `LearningModeModal` looks up a tone. Each `bg` is
 * translucent and replaces the card's own ground, so the panel's navy shows through.
 */
export const METHOD_TONES = {
  chunking: { text: '#60a5fa', border: '#3b82f6', bg: 'rgba(37,99,235,0.12)' },
  skeleton: { text: '#fbbf24', border: 'rgba(245,158,11,0.72)', bg: 'rgba(245,158,11,0.12)' },
  progressive: { text: '#a78bfa', border: 'rgba(139,92,246,0.72)', bg: 'rgba(109,40,217,0.14)' },
};

/** Colours for the parts of the example sentences in `LearningModeModal`. */
export const PIECES = {
  who: { color: '#93c5fd', bg: 'rgba(37,99,235,0.22)', bd: '#3b82f6' },
  does: { color: '#86efac', bg: 'rgba(22,163,74,0.22)', bd: '#22c55e' },
  where: { color: '#c4b5fd', bg: 'rgba(124,58,237,0.22)', bd: '#8b5cf6' },
  core: { color: '#fcd34d', bg: 'rgba(245,158,11,0.22)' },
  first: { color: '#94a3b8' },
  next: { color: '#cbd5e1' },
  whole: { color: '#c7d2fe', bg: 'rgba(99,102,241,0.3)' },
};

/**
 * Keep these as six-digit hex: `StepDemo` appends two opacity digits to a step's colour, which
 * would break an `rgba(...)` value.
 */
export const STEPS = { word: '#f59e0b', phrase: '#14b8a6', clause: '#3b82f6', sentence: '#a855f7' };
