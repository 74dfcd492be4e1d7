/*
 * Holds the colours of the library pages: fixed ones as plain constants, and those that depend on
 * the theme behind a hook.
 */
import { pair } from '@/app/theme/pairs';
import { roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

/**
 * The light variant is used in both themes, since a constant can't follow the theme.
 */
export const ACCENT = roles.main.light;
export const CHOSEN_LEVEL = 'rgba(124, 58, 237, 0.10)';
export const FILTER_VEIL = 'rgba(0,0,0,0.35)';
export const TOUCHED_BOOK = '#A78BFA';
/**
 * `as const` keeps this a tuple of two colours, so the gradient's type can see its length.
 */
export const RECOMMENDED_SIGN = ['#8E72FF', '#7C5CFC'] as const;

export const useLibraryColors = themedColors({
  page: roles.page,
  card: roles.card,
  bookEdge: pair('#ECE9F7', '#374151'),
  level: pair('#49454E', '#CAC4D0'),
  search: { edge: pair('rgba(126, 92, 255, 0.1)', '#374151'), ground: pair('#F8F7FF', '#1F2937') },
  chosenChip: pair('rgba(126, 92, 255, 0.1)', 'rgba(126, 92, 255, 0.18)'),
  /** The tabs 书库 and 单词库. */
  segment: { ground: pair('#E1D7FF', 'rgba(126, 92, 255, 0.28)'), text: pair('#5B21B6', '#DDD6FE') },
  recommended: {
    types: pair('#E4DCFB', '#111827'),
    chosenType: pair('#FFFFFF', '#374151'),
    identityEdge: pair('#E4DCFB', '#374151'),
  },
});

export type LibraryColors = ReturnType<typeof useLibraryColors>;
