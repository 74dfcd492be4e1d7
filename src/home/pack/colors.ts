/*
 * Holds the colours that belong to a pack's page and not to the app's theme. Values that differ by
 * theme are written as pairs, light first and dark second, and components read them through the
 * hook `usePackColors`. `styles.ts` takes them from there to build its style sheet, while the
 * statistics' tones and the plain sign colour are constants that need no hook.
 */
import { pair } from '@/app/theme/pairs';
import { themedColors } from '@/app/theme/themedColors';

/**
 * The foreground is the same in both themes and only the background changes: `practices` has
 * '#6D8BFF' on '#E9EEFF' in light and on '#33446E' in dark.
 */
const tone = (fg: string, light: string, dark: string) => ({ light: { fg, bg: light }, dark: { fg, bg: dark } });

/** Icon and background colours of the statistics in a pack's study panel. */
export const STUDY_TONES = {
  practices: tone('#6D8BFF', '#E9EEFF', '#33446E'),
  units: tone('#4EE0B3', '#E4F8F0', '#254D45'),
  mistakes: tone('#F08286', '#FFECEC', '#5B373A'),
  time: tone('#F3C83E', '#FFF6D8', '#5A5227'),
};

export const PLAIN_SIGN = '#B8BAC7';

/**
 * Groups with `color` and `backgroundColor`, such as `completed` and `vocabulary`, are used whole
 * as styles in `styles.ts`, so any key added to them becomes a style property. The Chinese keys
 * under `description` equal the section titles in `descriptionSections.ts`.
 */
export const usePackColors = themedColors({
  panel: {
    edge: pair('#D1D5DB', 'rgba(124, 58, 237, 0.24)'),
    narrowEdge: pair('#ECEAF7', 'rgba(124, 58, 237, 0.28)'),
    // The dark panel needs `boxShadow`: Android's `elevation` would show through its transparent colour.
    ground: pair('#FFFFFF', 'rgba(17, 24, 39, 0.78)'),
  },
  tile: { edge: pair('transparent', 'rgba(148, 163, 184, 0.16)'), ground: pair('#F8F8FD', 'rgba(30, 41, 59, 0.76)') },
  pageButton: pair('#FFFFFF', 'rgba(30, 41, 59, 0.8)'),
  moreEdge: pair('rgba(126, 92, 255, 0.4)', 'rgba(167, 139, 250, 0.5)'),
  mistakes: pair('#C2303A', '#F08286'),
  lesson: { edge: pair('rgba(124, 58, 237, 0.18)', 'rgba(126, 92, 255, 0.34)'), ground: pair('#FCFAFF', '#111827') },
  begun: {
    color: pair('#6D28D9', '#C4B5FD'),
    backgroundColor: pair('rgba(126, 92, 255, 0.1)', 'rgba(126, 92, 255, 0.2)'),
  },
  completed: {
    color: pair('#047857', '#53D88A'),
    backgroundColor: pair('rgba(16, 185, 129, 0.1)', 'rgba(46, 213, 115, 0.14)'),
  },
  /** Tags on a lesson's card. */
  vocabulary: { color: pair('#1D4ED8', '#7DB7FF'), backgroundColor: pair('#EDF3FF', 'rgba(59, 130, 246, 0.16)') },
  phrases: { color: pair('#047857', '#4ADE80'), backgroundColor: pair('#E9F8F1', 'rgba(16, 185, 129, 0.14)') },
  grammar: { color: pair('#B45309', '#FBBF24'), backgroundColor: pair('#FFF3D8', 'rgba(245, 158, 11, 0.16)') },
  signs: {
    vocabulary: pair('#2F80FF', '#7DB7FF'),
    phrases: pair('#00B983', '#4ADE80'),
    grammar: pair('#F59E0B', '#FBBF24'),
    complexity: pair('#8F76FF', '#B79CFF'),
  },
  description: {
    veil: pair('rgba(0,0,0,0.35)', 'rgba(0,0,0,0.55)'),
    课程介绍: { color: pair('#6D3DF2', '#D5C8FF'), backgroundColor: pair('#F0EEFF', '#3A2A73') },
    学习目标: { color: pair('#047857', '#7AE8C8'), backgroundColor: pair('#E6FBF4', '#17463A') },
    适合谁学: { color: pair('#92400E', '#FFD27A'), backgroundColor: pair('#FFF7E0', '#4A3712') },
  },
});

export type PackColors = ReturnType<typeof usePackColors>;
