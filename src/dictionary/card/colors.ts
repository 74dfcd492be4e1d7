/*
 * Lists the colours of the word card as pairs, the first value for light mode and the second for
 * dark. `cardTheme.ts` takes one side of them for each mode with `variantOf`, and the components
 * read the result from the theme.
 */
import { pair } from '@/app/theme/pairs';
import type { Scheme } from '../wordDocument';

/**
 * `cardShadow` is a whole `boxShadow` value, not a bare colour. Several dark values, such as
 * `bgMuted`, are white at low opacity, so what is seen depends on the surface behind them.
 */
export const cardTokens = {
  bgPage: pair('#F8F7FF', '#0B0D14'),
  bgCard: pair('#FFFFFF', '#161923'),
  bgMuted: pair('#F8FAFC', 'rgba(255,255,255,0.04)'),
  bgPill: pair('#F1F5F9', 'rgba(255,255,255,0.08)'),
  backdrop: pair('rgba(0,0,0,0.45)', 'rgba(0,0,0,0.60)'),
  cardBorder: pair('#EDE9FE', 'rgba(255,255,255,0.08)'),
  headerBorder: pair('#E2E8F0', 'rgba(255,255,255,0.08)'),
  innerBorder: pair('#E2E8F0', 'rgba(255,255,255,0.10)'),
  closeBg: pair('#F8FAFC', 'rgba(255,255,255,0.06)'),
  closeBorder: pair('#E2E8F0', 'rgba(255,255,255,0.12)'),
  closeIcon: pair('#62748E', '#94A3B8'),
  cardShadow: pair('0 1px 3px rgba(112,8,231,0.06)', '0 1px 3px rgba(0,0,0,0.30)'),

  textAccent: pair('#7008E7', '#8E51FF'),
  textMuted: pair('#62748E', '#94A3B8'),
  textPrimary: pair('#1D1B20', '#FFFFFF'),
  wordTitle: pair('#7008E7', '#FFFFFF'),
  simple: pair('#8E51FF', '#8E51FF'),
  common: pair('#2B7FFF', '#2B7FFF'),
  detailed: pair('#90A1B9', '#90A1B9'),

  american: pair('#7F22FE', '#A78BFA'),
  british: pair('#1447E6', '#60A5FA'),
  headwordBg: pair('#DFF2FE', 'rgba(223,242,254,0.18)'),
  headword: pair('#0069A8', '#60A5FA'),
  dot: pair('#8E8E8E', '#94A3B8'),
};

/**
 * `satisfies` demands an entry for each `Scheme` but doesn't check what is in it. The components
 * read `bg`, `border` and `text`, so a new scheme needs all three. `ACCENT_SCHEMES` borrows
 * `prefix` and `root`: changing them also recolours syllables that are read aloud.
 */
export const itemSchemes = {
  prefix: {
    bg: pair('#EDE9FE', 'rgba(142,81,255,0.16)'),
    border: pair('#DDD6FF', 'rgba(142,81,255,0.36)'),
    text: pair('#7008E7', '#A78BFA'),
  },
  root: {
    bg: pair('#DBEAFE', 'rgba(43,127,255,0.16)'),
    border: pair('#BEDBFF', 'rgba(43,127,255,0.34)'),
    text: pair('#1447E6', '#60A5FA'),
  },
  suffix: {
    bg: pair('#FEF3C6', 'rgba(254,230,133,0.14)'),
    border: pair('#FEE685', 'rgba(254,230,133,0.30)'),
    text: pair('#BB4D00', '#FEE685'),
  },
  green: {
    bg: pair('#D0FAE5', 'rgba(0,122,85,0.22)'),
    border: pair('#A4F4CF', 'rgba(0,122,85,0.42)'),
    text: pair('#007A55', '#34D399'),
  },
  gray: {
    bg: pair('#F8FAFC', 'rgba(255,255,255,0.05)'),
    border: pair('#E2E8F0', 'rgba(255,255,255,0.10)'),
    text: pair('#1D1B20', '#E2E8F0'),
  },
} satisfies Record<Scheme, unknown>;
