import { pair, variantOf } from '@/app/theme/pairs';

// Colours of the sentence view and of its word popup, which know words by English abbreviations ("n.", "adj.").
// Light first, dark second.

const view = {
  pageText: pair('#0F172A', '#FFFFFF'),
  sentenceText: pair('#1E293B', '#FFFFFF'),
  cyan: pair('#06B6D4', '#22D3EE'),
  wordBg: pair('#F1F5F9', '#0F172A'),
  phoneticBg: pair('#F1F5F9', 'rgba(255,255,255,0.05)'),
  phoneticBorder: pair('rgba(0,0,0,0.05)', 'rgba(255,255,255,0.10)'),
  phoneticText: pair('#5B6A80', '#94A3B8'),
  translation: pair('#334155', '#E2E8F0'),
};

/** `posBorderA` and `posBgA` are how much of a word's colour its badge takes. */
const SENTENCE_VIEW_PALETTES = {
  dark: { ...variantOf(view, 'dark'), posBorderA: 0.2, posBgA: 0.08 },
  light: { ...variantOf(view, 'light'), posBorderA: 0.25, posBgA: 0.08 },
};

const popup = {
  cardBg: pair('#FFFFFF', '#1A1C24'),
  cardBorder: pair('rgba(0,0,0,0.10)', 'rgba(255,255,255,0.10)'),
  badgeGround: pair('#E8EAEE', '#252933'), // the card under a badge's see-through grey
  wordTitle: pair('#1D1B20', '#FFFFFF'),
  phonetic: pair('#5B6A80', '#94A3B8'),
  translation: pair('#334155', '#E2E8F0'),
  divider: pair('rgba(0,0,0,0.08)', 'rgba(255,255,255,0.05)'),
  details: pair('#5B6A80', '#94A3B8'),
  closeBg: pair('rgba(0,0,0,0.05)', 'rgba(255,255,255,0.05)'),
  closeBorder: pair('rgba(0,0,0,0.10)', 'rgba(255,255,255,0.10)'),
  closeHoverBg: pair('rgba(0,0,0,0.10)', 'rgba(255,255,255,0.10)'),
  closeHoverBd: pair('rgba(0,0,0,0.20)', 'rgba(255,255,255,0.20)'),
  closeIcon: pair('#64748B', '#94A3B8'),
  closeIconHover: pair('#1D1B20', '#FFFFFF'),
  favBg: pair('rgba(0,0,0,0.04)', 'rgba(255,255,255,0.05)'),
  favBorder: pair('rgba(0,0,0,0.10)', 'rgba(255,255,255,0.10)'),
  favHoverBg: pair('rgba(0,0,0,0.08)', 'rgba(255,255,255,0.10)'),
  favHoverBd: pair('rgba(0,0,0,0.15)', 'rgba(255,255,255,0.15)'),
  infoBg: pair('#1D1B20', '#FFFFFF'),
  infoBorder: pair('#1D1B20', '#FFFFFF'),
  infoIcon: pair('#FFFFFF', '#0F172A'),
  infoHoverBg: pair('#334155', 'rgba(255,255,255,0.90)'),
};

const SENTENCE_VIEW_MODAL_THEMES = { dark: variantOf(popup, 'dark'), light: variantOf(popup, 'light') };

export const resolveSentenceViewPalette = (isDark = true) => SENTENCE_VIEW_PALETTES[isDark ? 'dark' : 'light'];
export const resolveSentenceViewModalTheme = (isDark = true) => SENTENCE_VIEW_MODAL_THEMES[isDark ? 'dark' : 'light'];

export const SENTENCE_VIEW_ACCENTS = {
  volumeIcon: '#10B981',
  volumeBg: 'rgba(16,185,129,0.10)',
  volumeBorder: 'rgba(16,185,129,0.20)',
  volumeBgHover: 'rgba(16,185,129,0.20)',
  favIconIdle: '#94A3B8',
  favIconHover: '#FACC15',
  favIconActive: '#FBBF24',
  favActiveBg: 'rgba(234,179,8,0.10)',
  favActiveBorder: 'rgba(234,179,8,0.30)',
  favActiveShadow: '0 8px 24px rgba(234,179,8,0.15)',
  wordHoverGlow: 'rgba(34,211,238,0.20)',
  modalBackdrop: 'rgba(0,0,0,0.6)',
  cardShadowColor: '#000',
  cardShadowWebBox: '0 25px 60px rgba(0,0,0,0.6)',
} as const;

export type SentenceViewWordStyle = { color: string; name: string; bgLight: string };

/** Colours of six hexadecimal digits become see-through; any other is passed on. */
export function withSentenceViewAlpha(color: string, alpha: number): string {
  if (!/^#.{6}$/.test(color)) return color;
  const parts = [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16));
  return `rgba(${[...parts, alpha].join(',')})`;
}

const wordStyle = (color: string, name: string): SentenceViewWordStyle => ({
  color,
  name,
  bgLight: withSentenceViewAlpha(color, 0.15),
});

const SENTENCE_VIEW_POS_MAP: Readonly<Record<string, SentenceViewWordStyle>> = {
  'n.': wordStyle('#F59E0B', '名词'),
  'v.': wordStyle('#F43F5E', '动词'),
  'adj.': wordStyle('#3B82F6', '形容词'),
  'adv.': wordStyle('#A78BFA', '副词'),
  'prep.': wordStyle('#A78BFA', '介词'),
  'pron.': wordStyle('#818CF8', '代词'),
  'conj.': wordStyle('#64748B', '连词'),
  'art.': wordStyle('#64748B', '冠词'),
  'interj.': wordStyle('#EC4899', '感叹词'),
  'num.': wordStyle('#10B981', '数词'),
};

const SENTENCE_VIEW_COLOR_CYCLE = [
  '#F59E0B',
  '#F43F5E',
  '#3B82F6',
  '#A78BFA',
  '#10B981',
  '#22D3EE',
  '#818CF8',
  '#64748B',
];
const SENTENCE_VIEW_DEFAULT_WORD_COLOR = '#22D3EE';
const SENTENCE_VIEW_DEFAULT_BG_LIGHT = 'rgba(100,116,139,0.15)';

/** By part of speech; words without a known one take turns, so that neighbours differ. */
export const resolveSentenceViewWordStyle = (abbreviation = '', index = -1): SentenceViewWordStyle =>
  Object.hasOwn(SENTENCE_VIEW_POS_MAP, abbreviation)
    ? { ...SENTENCE_VIEW_POS_MAP[abbreviation]! }
    : {
        color: SENTENCE_VIEW_COLOR_CYCLE[index % SENTENCE_VIEW_COLOR_CYCLE.length] ?? SENTENCE_VIEW_DEFAULT_WORD_COLOR,
        name: '',
        bgLight: SENTENCE_VIEW_DEFAULT_BG_LIGHT,
      };
