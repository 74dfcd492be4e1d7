/*
 * Two palettes with the same keys, and a hook that hands out one of them according to the theme's
 * `dark` flag. `HomeColors` is derived from `light`, so a new colour starts there and the compiler
 * then asks for it in `dark`. Both are module constants: a component gets the same object on every
 * render until the theme changes.
 */
import { useAppTheme } from '@/app/theme/themes';
import { FOOTPRINT_BADGE_BG_COLORS } from './homeConstants';

/**
 * Left without `as const`, so that each colour has the type `string` and `dark` may hold other
 * values.
 */
const light = {
  pageBg: '#F8F7FF',
  panelBg: '#FFFFFF',
  border: '#E9E5F8',
  divider: '#EFEDF7',
  title: '#1F1B33',
  text: '#3F3A57',
  muted: '#625D78',
  /** The primary colour for letters and signs, and what lies under them. */
  accent: '#7C3AED',
  accentBg: '#F1EDFD',
  accentBlue: '#2563EB',
  recentPurpleBg: '#F5F2FF',
  recentBlueBg: '#EFF6FF',
  badgeCardBg: '#FAFAFC',
  /** A choice and the one taken. */
  tabsBg: '#E9E4FB',
  tabBg: '#FFFFFF',
  emptyPlace: '#FFFFFF',
  heat0: '#E6E3F8',
  heat1: '#B5A7FC',
  heat2: '#8D7AF8',
  heat3: '#6D50F5',
  bookshelfGradient: ['#EBE5FE', '#F8F7FF'] as readonly [string, string],
  footprintHeatmapBg: '#FAF9FF',
  footprintCompletionBg: '#F5F2FF',
  footprintTrendBg: '#F7F9FF',
  footprintBadgeBgColors: FOOTPRINT_BADGE_BG_COLORS as readonly string[],
  footprintRingTrack: '#E2DBFD',
  footprintRingProgress: '#7C3AED',
};

/** The palette of the start page. */
export type HomeColors = typeof light;

/**
 * The annotation makes a missing or misspelt key a compile error.
 */
const dark: HomeColors = {
  pageBg: '#0B1220',
  panelBg: '#111827',
  border: '#263247',
  divider: '#263247',
  title: '#F3F4F6',
  text: '#D7DAE3',
  muted: '#A3ACBD',
  accent: '#C4B5FD',
  accentBg: '#2B2650',
  accentBlue: '#93B8FF',
  recentPurpleBg: '#221E42',
  recentBlueBg: '#172A45',
  badgeCardBg: '#1A2335',
  tabsBg: '#111827',
  tabBg: '#2D3A52',
  emptyPlace: '#232B47',
  heat0: '#2A3449',
  heat1: '#4D428E',
  heat2: '#6656C7',
  heat3: '#8777F5',
  bookshelfGradient: ['#1F1B42', '#0B1220'],
  footprintHeatmapBg: '#172033',
  footprintCompletionBg: '#221E42',
  footprintTrendBg: '#172033',
  footprintBadgeBgColors: ['#302A1E', '#272145', '#17302B', '#172A45'],
  footprintRingTrack: '#3A3560',
  footprintRingProgress: '#A78BFA',
};

/**
 * A hook, since it reads the theme through `useAppTheme`; call it at the top of a component.
 */
export const useHomeColors = (): HomeColors => (useAppTheme().dark ? dark : light);
