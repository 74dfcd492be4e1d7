/*
 * Holds the colours of the dictionary page as pairs, light value first, and resolves them into one
 * table per theme. The palette picks a table and hands it to the style sheets. The veil and the
 * star's colours stand apart because they are the same in both themes.
 */
import { pair, variantOf } from '@/app/theme/pairs';
import { dangerColors, roles } from '@/app/theme/roles';

/**
 * The palette spreads these keys next to its `wide` function, so no key here may be called `wide`.
 */
const table = {
  page: roles.page,
  card: roles.card,
  soft: pair('#F5F3FF', 'rgba(139,92,246,0.14)'),
  quiet: pair('#F8FAFC', 'rgba(255,255,255,0.05)'),
  line: pair('#E9E5F8', 'rgba(255,255,255,0.10)'),
  text: pair('#0F172A', '#F1F5F9'),
  softText: pair('#475569', '#CBD5E1'),
  shadow: pair('0 6px 20px rgba(76,29,149,0.06)', '0 6px 20px rgba(0,0,0,0.25)'),
  raised: pair('0 16px 40px rgba(15,23,42,0.16)', '0 16px 40px rgba(0,0,0,0.5)'),
  green: { bg: pair('#ECFDF5', 'rgba(16,185,129,0.14)'), text: pair('#047857', '#6EE7B7') },
  red: { bg: pair('#FEF2F2', 'rgba(239,68,68,0.14)'), text: pair('#B91C1C', '#FCA5A5') },
  /** Colours that views of the dictionary page use outside style sheets. */
  colors: {
    brand: roles.main,
    brandText: roles.mainText,
    muted: pair('#5B6A80', '#CBD5E1'),
    iconStrong: pair('#25324A', '#E2E8F0'),
    iconMuted: pair('#64748B', '#94A3B8'),
    iconDisabled: pair('#CBD5E1', '#64748B'),
    danger: pair(dangerColors.icon.light, dangerColors.icon.light),
    pronunciationIcon: pair('#8B8F9D', '#A78BFA'),
    placeholder: pair('#94A3B8', '#94A3B8'),
  },
};

/**
 * Both tables are built once on loading; a change of theme only selects the other.
 */
export const lookupColors = { light: variantOf(table, 'light'), dark: variantOf(table, 'dark') };

export const CONFIRM_VEIL = 'rgba(15, 23, 42, 0.5)';

/** The star lies on a picture, so it has to be visible on any colour. */
export const STAR = { active: '#FBBF24', ground: 'rgba(15, 23, 42, 0.55)' };
