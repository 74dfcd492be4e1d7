/*
 * Holds the colours of the text controls, word inputs, grammar labels, sentence view and word
 * popup, and picks the right ones for a mode or a word. Pairs give the light value first and the
 * dark one second; they are split by mode once, while the module loads, so the palette resolvers
 * just look up a finished object. Word colours of the sentence view take another path: a known
 * part of speech decides the colour, and other words take one from a cycle by their position.
 */
import { pair, variantOf, variantsOf } from '@/app/theme/pairs';

/** Colour of a slider's thumb, and of the track up to it. */
export const SLIDER_ACCENT = '#3b82f6';

/**
 * Index this with 'dark' or 'light' first. Below that the groups keep their shape, so `.preview`
 * holds a plain `border` and `ground` for the mode.
 */
export const textControlColors = variantsOf({
  quiet: pair('#5b6a80', '#94a3b8'),
  currentLevel: pair('#2563eb', '#60a5fa'),
  sliderTrack: pair('#e2e8f0', 'rgba(255,255,255,0.16)'),
  option: {
    label: pair('#475569', '#cbd5e1'),
    border: pair('rgba(0,0,0,0.1)', 'rgba(255,255,255,0.12)'),
    ground: pair('rgba(255,255,255,0.85)', 'rgba(255,255,255,0.05)'),
  },
  selectedOption: {
    label: pair('#1d4ed8', '#ffffff'),
    border: pair('#3b82f6', '#60a5fa'),
    ground: pair('#dbeafe', 'rgba(59,130,246,0.5)'),
  },
  preview: {
    border: pair('rgba(15,23,42,0.08)', 'rgba(148,163,184,0.16)'),
    ground: pair('rgba(255,255,255,0.72)', 'rgba(15,23,42,0.42)'),
  },
});

/** Colours that learners can choose for the English words of a lesson. */
export const wordColors = variantsOf({
  default: pair('#0f172a', '#f8fafc'),
  brandPurple: pair('rgb(124, 58, 237)', 'rgb(124, 58, 237)'),
});

/**
 * `active` and `inactive` have the same keys, so code can switch between them without asking which
 * one it has. Keep them in step when adding a colour. Inactive text is transparent: it takes up
 * its room without being seen.
 */
export const wordInputColors = variantsOf({
  lines: {
    activeColor: pair('#6267c8', '#9da3e6'),
    inactiveColor: pair('rgba(71,85,105,0.42)', 'rgba(148,163,184,0.62)'),
  },
  active: {
    textColor: pair('#4f54b5', '#eef1ff'),
    glassGradientColors: pair(
      ['rgba(255,255,255,1)', 'rgba(98,103,200,0.10)', 'rgba(240,243,255,0.86)'],
      ['rgba(255,255,255,0.16)', 'rgba(157,163,230,0.18)', 'rgba(255,255,255,0.045)'],
    ),
    glassBorderColor: pair('rgba(86,91,184,0.40)', 'rgba(157,163,230,0.70)'),
    bracketBackgroundColor: pair('rgba(98,103,200,0.06)', 'rgba(157,163,230,0.10)'),
  },
  inactive: {
    textColor: pair('transparent', 'transparent'),
    glassGradientColors: pair(
      ['rgba(255,255,255,0.98)', 'rgba(255,255,255,0.94)', 'rgba(240,243,255,0.82)'],
      ['rgba(255,255,255,0.12)', 'rgba(157,163,230,0.13)', 'rgba(255,255,255,0.035)'],
    ),
    glassBorderColor: pair('rgba(86,91,184,0.18)', 'rgba(157,163,230,0.28)'),
    bracketBackgroundColor: pair('transparent', 'transparent'),
  },
});

/**
 * One value for both modes, so it needs no pair.
 */
export const IDLE_INPUT_SHADOW = '#000';

/** `pos` is a word's part of speech, `role` what it does in the sentence. */
export const grammarColors = variantsOf({
  default: {
    pos: { bg: pair('#D1D5DC', '#1D1B2080'), text: pair('#1D1B20', '#FFFFFF') },
    role: { bg: pair('#F3F4F6', '#36415333'), border: pair('#D1D5DC', '#364153'), text: pair('#364153', '#D1D5DC') },
  },
  blue: {
    pos: { bg: pair('#8EC5FF', '#1447E680'), text: pair('#1D1B20', '#FFFFFF') },
    role: { bg: pair('#DBEAFE', '#1447E633'), border: pair('#8EC5FF', '#1447E6'), text: pair('#1447E6', '#8EC5FF') },
  },
  purple: {
    pos: { bg: pair('#DAB2FF', '#8200DB80'), text: pair('#1D1B20', '#FFFFFF') },
    role: { bg: pair('#F3E8FF', '#8200DB33'), border: pair('#DAB2FF', '#8200DB'), text: pair('#8200DB', '#DAB2FF') },
  },
  green: {
    pos: { bg: pair('#7BF1A8', '#00823680'), text: pair('#1D1B20', '#FFFFFF') },
    role: { bg: pair('#DCFCE7', '#00823633'), border: pair('#7BF1A8', '#008236'), text: pair('#008236', '#7BF1A8') },
  },
  yellow: {
    pos: { bg: pair('#FFD230', '#BB4D0080'), text: pair('#1D1B20', '#FFFFFF') },
    role: { bg: pair('#FEF3C6', '#BB4D0033'), border: pair('#FFD230', '#BB4D00'), text: pair('#BB4D00', '#FFD230') },
  },
  red: {
    pos: { bg: pair('#FFB2B3', '#C6005C80'), text: pair('#1D1B20', '#FFFFFF') },
    role: { bg: pair('#FCE7F3', '#C6005C33'), border: pair('#FDA5D5', '#C6005C'), text: pair('#C6005C', '#FDA5D5') },
  },
});

// Colours of the sentence view and the word popup. In lessons, `labels.ts` chooses the colours.

const view = {
  sentenceText: pair('#1E293B', '#FFFFFF'),
  cyan: pair('#06B6D4', '#22D3EE'),
  wordBg: pair('#F1F5F9', '#0F172A'),
  phoneticBg: pair('#F1F5F9', 'rgba(255,255,255,0.05)'),
  phoneticBorder: pair('rgba(0,0,0,0.05)', 'rgba(255,255,255,0.10)'),
  phoneticText: pair('#5B6A80', '#94A3B8'),
  translation: pair('#334155', '#E2E8F0'),
};

/** `posBorderA` and `posBgA` are opacities. */
const SENTENCE_VIEW_PALETTES = {
  dark: { ...variantOf(view, 'dark'), posBorderA: 0.2, posBgA: 0.08 },
  light: { ...variantOf(view, 'light'), posBorderA: 0.25, posBgA: 0.08 },
};

/**
 * Becomes one theme per mode below. A colour added here reaches both modes through its pair.
 */
const popup = {
  cardBg: pair('#FFFFFF', '#1A1C24'),
  cardBorder: pair('rgba(0,0,0,0.10)', 'rgba(255,255,255,0.10)'),
  badgeGround: pair('#E8EAEE', '#252933'), // opaque, below a badge's transparent grey
  wordTitle: pair('#1D1B20', '#FFFFFF'),
  phonetic: pair('#5B6A80', '#94A3B8'),
  translation: pair('#334155', '#E2E8F0'),
  divider: pair('rgba(0,0,0,0.08)', 'rgba(255,255,255,0.05)'),
  details: pair('#5B6A80', '#94A3B8'),
  closeBg: pair('rgba(0,0,0,0.05)', 'rgba(255,255,255,0.05)'),
  closeBorder: pair('rgba(0,0,0,0.10)', 'rgba(255,255,255,0.10)'),
  closeIcon: pair('#64748B', '#94A3B8'),
  infoBg: pair('#1D1B20', '#FFFFFF'),
  infoBorder: pair('#1D1B20', '#FFFFFF'),
  infoIcon: pair('#FFFFFF', '#0F172A'),
};

/**
 * Built once and shared by all callers of `resolveSentenceViewModalTheme`, so a caller must not
 * change the object it gets.
 */
const SENTENCE_VIEW_MODAL_THEMES = variantsOf(popup);

/**
 * Dark is the default when the mode is left out. The result is the shared palette, not a copy.
 */
export const resolveSentenceViewPalette = (isDark = true) => SENTENCE_VIEW_PALETTES[isDark ? 'dark' : 'light'];
/**
 * Has the same dark default as the palette, so a popup and its sentence match when neither is
 * given a mode.
 */
export const resolveSentenceViewModalTheme = (isDark = true) => SENTENCE_VIEW_MODAL_THEMES[isDark ? 'dark' : 'light'];

/**
 * The same in both modes. The volume grounds and border are the icon's colour at lower opacity:
 * '#10B981' is 16, 185, 129. They are written out by hand, so change them together with
 * `volumeIcon`.
 */
export const SENTENCE_VIEW_ACCENTS = {
  volumeIcon: '#10B981',
  volumeBg: 'rgba(16,185,129,0.10)',
  volumeBorder: 'rgba(16,185,129,0.20)',
  volumeBgHover: 'rgba(16,185,129,0.20)',
  favIconIdle: '#94A3B8',
  favIconActive: '#FBBF24',
  favActiveBg: 'rgba(234,179,8,0.10)',
  favActiveBorder: 'rgba(234,179,8,0.30)',
  modalBackdrop: 'rgba(0,0,0,0.6)',
} as const;

/**
 * `name` is empty if the part of speech is missing or unknown. `bgLight` is a translucent ground
 * to go behind `color`.
 */
export type SentenceViewWordStyle = { color: string; name: string; bgLight: string };

/** Colours that aren't written like "#1E293B" are returned unchanged. */
export function withSentenceViewAlpha(color: string, alpha: number): string {
  // Demands "#" and exactly six more characters. A short '#fff' or an existing rgba colour leaves
  // here as it came, and `alpha` has no effect on it.
  if (!/^#.{6}$/.test(color)) return color;
  // Starts at 1 to skip the "#", then reads two hex digits per channel: '#F59E0B' gives F5, 9E and
  // 0B, so 245, 158 and 11.
  const parts = [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16));
  // The opacity joins the channels as the fourth part: 'rgba(245,158,11,0.2)' for an `alpha` of
  // 0.2.
  return `rgba(${[...parts, alpha].join(',')})`;
}

/**
 * Derives the ground from the colour, so the two can't drift apart. It is a constant that the map
 * below calls while the module loads, so it has to stand above the map.
 */
const wordStyle = (color: string, name: string): SentenceViewWordStyle => ({
  color,
  name,
  bgLight: withSentenceViewAlpha(color, 0.15),
});

/**
 * Keys match exactly, with the dot and in lower case: 'n' or 'N.' counts as unknown. The lookup
 * uses `Object.hasOwn`, so an inherited name such as 'constructor' finds nothing, and it returns a
 * copy, which keeps this table intact. Some entries share a colour, so a colour doesn't identify a
 * part of speech.
 */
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

/**
 * The position modulo the length picks the entry, so with eight colours the words at 1 and 9 look
 * alike. The first and last entries must differ too, because they meet where the cycle starts
 * again.
 */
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
/**
 * Used when the position finds no entry. A missing index becomes -1, and -1 % 8 stays -1, which is
 * no place in the list.
 */
const SENTENCE_VIEW_DEFAULT_WORD_COLOR = '#22D3EE';
/**
 * The grey '#64748B' at 0.15. Words without a known part of speech share it, whatever colour the
 * cycle gives them.
 */
const SENTENCE_VIEW_DEFAULT_BG_LIGHT = 'rgba(100,116,139,0.15)';

/** Words without a part of speech get the colours in turn, so that neighbours differ. */
export const resolveSentenceViewWordStyle = (abbreviation = '', index = -1): SentenceViewWordStyle =>
  Object.hasOwn(SENTENCE_VIEW_POS_MAP, abbreviation)
    ? { ...SENTENCE_VIEW_POS_MAP[abbreviation]! }
    : {
        color: SENTENCE_VIEW_COLOR_CYCLE[index % SENTENCE_VIEW_COLOR_CYCLE.length] ?? SENTENCE_VIEW_DEFAULT_WORD_COLOR,
        name: '',
        bgLight: SENTENCE_VIEW_DEFAULT_BG_LIGHT,
      };
