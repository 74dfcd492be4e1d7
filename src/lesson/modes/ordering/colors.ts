/*
 * Defines the ordering exercise's colours once, when the module loads. The pairs give each entry a
 * light and a dark value, and `variantsOf` turns them into two palettes of the same shape, from
 * which `buildPalette` picks one by the mode. The submit button, the veil and the result colours
 * stand apart from the palettes, so they don't change with the mode.
 */
import { pair, variantsOf } from '@/app/theme/pairs';
import { answerColors } from '@/app/theme/roles';
import { withSentenceViewAlpha } from '@/text/colors';

const palettes = variantsOf({
  accent: pair('#06B6D4', '#06B6D4'),
  text: pair('#1E293B', '#FFFFFF'),
  dimText: pair('#5B6A80', '#94A3B8'),
  pool: {
    background: pair('#FFFFFF', '#151821'),
    border: pair('rgba(15,23,42,0.10)', 'rgba(148,163,184,0.24)'),
    text: pair('#334155', '#D1D5DB'),
  },
  selected: {
    background: pair('#E6F8FB', '#0E2A33'),
    border: pair('rgba(6,182,212,0.48)', 'rgba(6,182,212,0.48)'),
    text: pair('#0F172A', '#FFFFFF'),
  },
  placeholder: {
    background: pair('rgba(248,250,252,0.70)', 'rgba(15,23,42,0.16)'),
    border: pair('rgba(100,116,139,0.24)', 'rgba(148,163,184,0.26)'),
    text: pair('rgba(100,116,139,0.36)', 'rgba(148,163,184,0.18)'),
  },
  target: {
    background: pair('rgba(255,255,255,0.40)', '#151515'),
    border: pair('rgba(6,182,212,0.30)', 'rgba(6,182,212,0.48)'),
  },
  hovered: pair('rgba(236,254,255,0.80)', 'rgba(6,182,212,0.12)'),
  reset: {
    background: pair('rgba(6,182,212,0.10)', 'rgba(6,182,212,0.16)'),
    border: pair('rgba(6,182,212,0.30)', 'rgba(6,182,212,0.42)'),
  },
  card: pair('#FFFFFF', '#0F172A'),
  verdict: pair('#0F172A', '#FFFFFF'),
});

/** Opaque colours, because the words move over one another. */
export const buildPalette = (isDarkMode: boolean) => palettes[isDarkMode ? 'dark' : 'light'];

/**
 * These are plain strings instead of pairs, so the button looks the same on a light and on a dark
 * board.
 */
export const SUBMIT = { ground: '#0891B2', pressed: '#06B6D4', key: 'rgba(255, 255, 255, 0.22)' };

export const RESULT_VEIL = 'rgba(0, 0, 0, 0.6)';

/**
 * The two verdict colours come from the shared answer roles, so a change there also reaches this
 * exercise.
 */
const { right, rightButton, wrong } = answerColors.results;
/**
 * The disc is the sign's own colour at an opacity of 0.14, so the two can't drift apart.
 */
const sign = (color: string) => ({ color, disc: withSentenceViewAlpha(color, 0.14) });
export const RESULTS = {
  success: { ...sign(right), buttonColor: rightButton },
  error: { ...sign(wrong), buttonColor: null },
};
