/*
 * Holds the colours of the word practice. Those that depend on the theme come from the
 * `usePracticeColors` hook, where each `pair` names the light colour first and the dark one
 * second. The constants after it are fixed, so they can also be used outside components, as in a
 * `StyleSheet` built at load time.
 */
import { pair } from '@/app/theme/pairs';
import { answerColors, roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

/**
 * The order matters around the spread: a key in `answerColors.cardLetters` would replace the same
 * key above it, and be replaced by one below it.
 */
export const usePracticeColors = themedColors({
  page: roles.page,
  halo: pair('rgba(255,255,255,0.95)', 'transparent'),
  particle: pair('rgba(129,140,248,0.6)', 'rgba(199,210,254,0.8)'),
  card: pair('#ffffff', '#1e293b'),
  cardBehind: pair('rgba(255,255,255,0.55)', 'rgba(30,41,59,0.63)'),
  cardBorder: pair('rgba(148,163,184,0.85)', 'rgba(148,163,184,0.42)'),
  deckSide: pair('#f8fafc', '#1a2332'),
  text: pair('#334155', '#cbd5e1'),
  quiet: pair('#5b6a80', '#94a3b8'),
  icon: pair('#334155', '#e2e8f0'),
  strong: pair('#334155', '#F8FAFC'),
  button: pair('rgba(15,23,42,0.08)', 'rgba(255,255,255,0.16)'),
  buttonBorder: pair('rgba(15,23,42,0.16)', 'rgba(255,255,255,0.08)'),
  pill: pair('rgba(255,255,255,0.95)', 'rgba(30,41,59,0.85)'),
  track: pair('rgba(255,255,255,0.8)', 'rgba(255,255,255,0.12)'),
  trackBorder: pair('rgba(15,23,42,0.16)', 'rgba(255,255,255,0.16)'),
  /** Letters on a card need much contrast, since those of a long word are small. */
  ghost: pair('#64748b', '#8796ad'),
  ...answerColors.cardLetters,
  hint: pair('rgba(100,116,139,0.7)', 'rgba(148,163,184,0.78)'),
  line: pair('rgba(100,116,139,0.4)', 'rgba(148,163,184,0.48)'),
  caret: pair('#111827', '#ffffff'),
  cell: pair('#e5e7eb', '#475569'),
  option: pair('rgba(99,102,241,0.06)', 'rgba(99,102,241,0.14)'),
  optionBorder: pair('rgba(99,102,241,0.28)', 'rgba(129,140,248,0.4)'),
  accent: pair('#6366f1', '#818cf8'),
});

/**
 * Derived from the hook, so a colour added above is at once known to components that get the
 * colours as a prop, such as the deck's `Pile`.
 */
export type PracticeColors = ReturnType<typeof usePracticeColors>;

/** This colour and all below are the same in light and dark mode. */
export const BADGE = answerColors.cardBadge;
/**
 * The same value as the border of a right cell in `TYPED_CELLS`, so the two match.
 */
export const DONE = answerColors.marks.right.light;
export const PROGRESS = '#3b82f6';
export const LOADING = '#3A8EEA';
export const MODES_VEIL = 'rgba(0, 0, 0, 0.78)';
/** The border of all cards that are shown before a practice. */
export const SHEET_BORDER = '#94a3b8';
/**
 * Equals the light `accent`, but doesn't change to '#818cf8' in dark mode.
 */
export const CARD_COUNT = '#6366f1';
/**
 * Complete style objects for a typed cell, so background and border change together.
 */
export const TYPED_CELLS = {
  right: { backgroundColor: answerColors.cardCells.right, borderColor: answerColors.marks.right.light },
  wrong: { backgroundColor: answerColors.cardCells.wrong, borderColor: answerColors.marks.wrong.light },
};
