import { neutral } from '@/app/theme/tokens';
import { roles } from '@/app/theme/roles';

/** The tab with the code that is scanned: light in both themes. */
export const CODE_TAB = {
  ground: neutral.white,
  shadow: 'rgba(17, 24, 39, 0.18)',
  grip: '#A78BFA',
  refresh: roles.main.light,
};
