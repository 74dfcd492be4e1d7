/*
 * Picks one of two fixed palettes by the `dark` flag of the app's theme. Both are built once, when
 * the module loads, so the hook returns the same object until the theme changes.
 */
import { useAppTheme } from '@/app/theme/themes';
import { FOOTPRINT_BADGE_BG_COLORS } from './homeConstants';

/**
 * This object also defines the type of the palettes. The cast on the gradient makes it a pair;
 * without it the type would be a list of any length.
 */
const light = {
  pageBg: '#F6F6F8',
  panelBg: '#FFFFFF',
  border: '#E9E7F3',
  divider: '#EFEDF7',
  title: '#1F1B33',
  text: '#3F3A57',
  muted: '#68647E',
  accentBlue: '#2563EB',
  recentPurpleBg: '#F5F2FF',
  recentBlueBg: '#EFF6FF',
  badgeCardBg: '#FAFAFC',
  heat0: '#ECEBFB',
  heat1: '#B5A7FC',
  heat2: '#8D7AF8',
  heat3: '#6D50F5',
  bookshelfGradient: ['#FFFFFF', '#F1F1F1'] as readonly [string, string],
  footprintHeatmapBg: '#FAF9FF',
  footprintCompletionBg: '#F5F2FF',
  footprintTrendBg: '#F7F9FF',
  footprintBadgeBgColors: FOOTPRINT_BADGE_BG_COLORS as readonly string[],
  footprintRingTrack: '#E2DBFD',
  footprintRingProgress: '#6D50F5',
};

/** The palette of the start page. */
export type HomeColors = typeof light;

/**
 * Typed by the light palette, so a colour added there and forgotten here doesn't compile.
 */
const dark: HomeColors = {
  pageBg: '#121318',
  panelBg: '#1B1D25',
  border: '#2B2F3B',
  divider: '#2B2F3B',
  title: '#F3F4F6',
  text: '#D7DAE3',
  muted: '#A1A7B5',
  accentBlue: '#93B8FF',
  recentPurpleBg: '#28243E',
  recentBlueBg: '#1E293D',
  badgeCardBg: '#22252F',
  heat0: '#2A2E3B',
  heat1: '#4D428E',
  heat2: '#6656C7',
  heat3: '#8777F5',
  bookshelfGradient: ['#000000', '#1A1C22'],
  footprintHeatmapBg: '#20222C',
  footprintCompletionBg: '#28243E',
  footprintTrendBg: '#1F2330',
  footprintBadgeBgColors: ['#2E2A1C', '#2A2338', '#1C2C24', '#1D2738'],
  footprintRingTrack: '#3A3560',
  footprintRingProgress: '#9D8FF8',
};

export const useHomeColors = (): HomeColors => (useAppTheme().dark ? dark : light);
