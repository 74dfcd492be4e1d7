import { pair } from '@/app/theme/pairs';
import { roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

export const FAVORITE_STAR = '#FBBF24';

export const useTipsColors = themedColors({
  ink: pair('#64748B', '#94A3B8'),
  highlight: roles.mainText,
  highlightGround: pair('rgba(124,58,237,0.10)', 'rgba(255,255,255,0.05)'),
  textGround: pair('rgba(124,58,237,0.10)', 'rgba(124,58,237,0.12)'),
  /** For the button that leads to the next question, and the one that expands the collapsed bar. */
  primary: roles.main,
  surface: roles.card,
  border: pair('#E2E8F0', '#334155'),
});
